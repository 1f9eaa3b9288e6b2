namespace Engine;

/// <summary>What a camera finds when it begins to draw.</summary>
public enum CameraClear
{
    Sky,
    Color,
    Depth,
    Nothing,
}
