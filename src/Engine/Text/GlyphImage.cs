namespace Engine;

/// <summary>A drawn letter on a texture. Pixels count from the pen on the base line, y down.</summary>
internal sealed record GlyphImage(Texture? Texture, int Left, int Top, int Width, int Height, Vector2 UvMin, Vector2 UvMax);
