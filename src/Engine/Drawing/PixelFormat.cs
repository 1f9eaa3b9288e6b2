namespace Engine.Drawing;

/// <summary>What a texture keeps for each of its pixels.</summary>
internal enum PixelFormat
{
    Rgba8,
    Rgba16F,
    Rgba32F,

    /// <summary>One channel; shaders read it as (1, 1, 1, r).</summary>
    Alpha8,

    /// <summary>Two channels: a glyph's fill and its outline.</summary>
    Rg8,
    Red8,
    Depth16,
    Depth24,
}
