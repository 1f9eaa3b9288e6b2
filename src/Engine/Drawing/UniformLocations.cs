namespace Engine.Drawing;

/// <summary>Where a shader keeps what drawing itself sets. Textures have their unit here.</summary>
internal sealed class UniformLocations(ShaderProgram program)
{
    public readonly int Matrix = program.Find("uMatrix");
    public readonly int Pixels = program.Find("uPixels");
    public readonly int Clip = program.Find("uClip");
    public readonly int ClipSoft = program.Find("uClipSoft");
    public readonly int ClipMask = program.Find("uClipMask");
    public readonly int Alpha = program.Find("uAlpha");
    public readonly int Glyph = program.Find("uGlyph");
}
