namespace Engine;

public enum TextureFormat
{
    /// <summary>Four bytes a pixel, multiplied by alpha.</summary>
    Rgba8,

    /// <summary>Two bytes a pixel: how far a glyph covers it, and how far its outline does.</summary>
    Coverage,

    /// <summary>One byte a pixel.</summary>
    R8,

    /// <summary>Four half floats a pixel; only for render textures.</summary>
    Rgba16F,
}
