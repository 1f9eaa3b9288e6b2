namespace Engine;

/// <summary>A finger on a touch screen, in pixels from the bottom left.</summary>
public readonly record struct Finger(int Id, Vector2 Position);
