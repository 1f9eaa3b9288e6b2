using ContentBuilder;

namespace Protocol.Tests;

public sealed class FigureTests
{
    [Theory]
    [InlineData("man tunic bracers")]
    [InlineData("woman wrap sleeves")]
    public void Nobody_lacks_arms(string clothes)
    {
        var mesh = Figure.Read($"somebody {clothes}").Shape.ToMesh("");
        HashSet<string> moved = [.. mesh.Vertices.Select(corner => mesh.BoneNames[corner.Bones & 255])];
        Assert.Superset(new HashSet<string> { "Bip001 L UpperArm", "Bip001 R UpperArm", "Bip001 L Forearm", "Bip001 R Forearm" }, moved);
    }
}
