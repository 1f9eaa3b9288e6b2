namespace Engine;

/// <summary>A run of quads that are drawn together. Glyphs lie on textures of the format <see cref="TextureFormat.Coverage"/>.</summary>
/// <param name="Texture">None draws plain colour.</param>
/// <param name="Material">None for the usual drawing of widgets.</param>
/// <param name="FirstQuad">Four vertices a quad: top left, top right, bottom right, bottom left.</param>
/// <param name="QuadCount">How many.</param>
public readonly record struct UiBatch(Texture? Texture, Material? Material, int FirstQuad, int QuadCount);
