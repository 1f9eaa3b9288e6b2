namespace Engine;

/// <summary>What a character controller touched while it moved.</summary>
[Flags]
public enum CollisionFlags
{
    None = 0,
    Sides = 1,
    Above = 2,
    Below = 4,
}
