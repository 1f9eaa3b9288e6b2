namespace Engine;

/// <summary>The part of a panel that shows, in the panel's own space, with the clips of the panels above it already applied.</summary>
/// <param name="Min">Bottom left.</param>
/// <param name="Max">Top right.</param>
/// <param name="Softness">Units over which the left, bottom, right and top edges fade.</param>
/// <param name="Mask">A picture over the whole clip whose alpha lets the panel through; none lets all through.</param>
public readonly record struct UiClip(Vector2 Min, Vector2 Max, Vector4 Softness, Texture? Mask = null);
