namespace Engine;

public enum MouseButton
{
    Left,
    Right,
    Middle,
    Side,
    Extra,
}
