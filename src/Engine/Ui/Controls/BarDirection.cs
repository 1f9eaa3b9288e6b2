namespace Engine;

/// <summary>Which way a bar grows.</summary>
public enum BarDirection
{
    Right,
    Left,
    Up,
    Down,
}
