namespace Engine;

/// <summary>What a property of a material can hold: up to four numbers, or a texture with its offset and scale.</summary>
public readonly record struct MaterialValue(Vector4 Numbers, Texture? Texture = null)
{
    /// <summary>Where a texture lies on the surface: scale in x and y, offset in z and w.</summary>
    public static Vector4 WholeTexture => new(1, 1, 0, 0);
}
