namespace Engine.Drawing;

/// <summary>What a texture keeps for each of its pixels.</summary>
internal enum PixelFormat
{
    Rgba8,
    Rgba16F,

    /// <summary>Two channels: a glyph's fill and its outline.</summary>
    Rg8,
    Red8,
    Depth16,
    Depth24,
}
