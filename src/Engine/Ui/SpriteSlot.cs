namespace Engine;

/// <summary>A drawn sprite on a texture.</summary>
internal sealed record SpriteSlot(Texture Texture, Vector2 UvMin, Vector2 UvMax);
