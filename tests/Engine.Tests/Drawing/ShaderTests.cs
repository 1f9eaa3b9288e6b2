/*
 * Checks shader lookup by name, the assembly of shader source text, and the culling of boxes by a
 * view frustum, none of which needs a window here.
 */
using Engine.Drawing;

namespace EngineTests.Drawing;

public sealed class ShaderTests
{
    /// <summary>
    /// Case counts, and the prefix "Dornik2/UI" is known alone or before a known name, with or
    /// without a slash between, but not before an unknown one.
    /// </summary>
    [Theory]
    [InlineData("Tarvo/Transparent", true)]
    [InlineData("Dornik2/UITarvo/Glow", true)]
    [InlineData("Dornik2/UI/Tarvo/Glow", true)]
    [InlineData("Dornik2/UI", true)]
    [InlineData("Hidden/MobileBlur", true)]
    [InlineData("tarvo/transparent", false)]
    [InlineData("Dornik2/UINoSuchShader", false)]
    public void Names_stand_for_shaders_and_their_clipped_twins(string name, bool known) => Assert.Equal(known, Shaders.Has(name));

    [Fact]
    public void Sources_bring_in_their_parts_and_keywords()
    {
        // Keywords that a shader does not know are dropped, so it must know those of its parts.
        Assert.Contains("SKINNED", ShaderSource.Read("mesh"));
        var text = ShaderSource.Prepare(ShaderSource.Read("mesh"), "VERTEX", ["SKINNED"]);
        Assert.StartsWith("#version 330 core\n#define VERTEX\n#define SKINNED\n", text);
        Assert.DoesNotContain("#include", text);
        Assert.Contains("float fogAt(", text);
    }

    [Fact]
    public void A_frustum_sees_what_lies_before_the_camera_and_not_what_lies_beside_it()
    {
        // The view opens along +z. At z = 3 it reaches 3 * tan 30° = 1.73 up, so the box at y = 2
        // still dips in with its lower side at 1.5.
        Frustum frustum = new(Geometry.Perspective(60, 1.5f, 0.3f, 100));
        Vector3 half = new(0.5f);
        Assert.True(frustum.Sees(new(0, 0, 5), half) && frustum.Sees(new(0, 0, 0), half) && frustum.Sees(new(0, 2, 3), half));
        Assert.False(frustum.Sees(new(0, 0, -2), half) || frustum.Sees(new(0, 0, 101), half) || frustum.Sees(new(9, 0, 5), half));
    }
}
