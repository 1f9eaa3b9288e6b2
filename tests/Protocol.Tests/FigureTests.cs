/*
 * Checks figures built by ContentBuilder: that clothed bodies have corners bound to arm bones, and
 * that the cape stays behind the skirt in several poses.
 */
using System.Numerics;
using ContentBuilder;
using Engine;

namespace Protocol.Tests;

public sealed class FigureTests
{
    [Theory]
    [InlineData("man tunic bracers")]
    [InlineData("woman wrap sleeves")]
    public void Nobody_lacks_arms(string clothes)
    {
        var mesh = Figure.Read($"somebody {clothes}").Shape.ToMesh("");
        // The lowest byte of Bones is an index into BoneNames.
        HashSet<string> moved = [.. mesh.Vertices.Select(corner => mesh.BoneNames[corner.Bones & 255])];
        Assert.Superset(new HashSet<string> { "Bip001 L UpperArm", "Bip001 R UpperArm", "Bip001 L Forearm", "Bip001 R Forearm" }, moved);
    }

    /// <summary>Angles of a leg and of the chest.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(-34, 0)]
    [InlineData(-34, 28)]
    [InlineData(20, 28)]
    public void Cape_hangs_behind_the_skirt(float leg, float chest)
    {
        var bones = new BonePose[Humans.Skeleton.Bones.Count];
        new Pose { [Joint.RLeg] = new(leg, 0, 0), [Joint.Chest] = new(chest, 0, 0) }.Solve(bones);
        // Behind means a smaller Z, so the skirt's hem is the upper limit.
        Assert.InRange(HemOf(Humans.CapeEnd), -2, HemOf(Humans.Back));

        float HemOf(string name)
        {
            var bone = Humans.Skeleton.IndexOf(name);
            // Starts as the offset from the bone's joint to its end. The loop then turns and
            // shifts it by the bone and its parents in turn, until a negative parent marks the
            // root.
            var hem = Humans.Skeleton.Bones[bone].End - Humans.Skeleton.Bones[bone].At;
            for (; bone >= 0; bone = Humans.Skeleton.Bones[bone].Parent)
            {
                hem = bones[bone].Position + Vector3.Transform(hem, bones[bone].Rotation);
            }
            return hem.Z;
        }
    }
}
