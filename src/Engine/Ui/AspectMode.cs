namespace Engine;

/// <summary>Which side of a widget follows the other, so that it keeps its shape.</summary>
public enum AspectMode
{
    Free,
    HeightFollowsWidth,
    WidthFollowsHeight,
}
