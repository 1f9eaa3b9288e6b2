namespace Engine;

public enum SpriteKind
{
    /// <summary>The picture is stretched over the widget.</summary>
    Simple,

    /// <summary>The borders keep their size, the middle is stretched.</summary>
    Sliced,

    /// <summary>Only a part shows, as a bar or a clock.</summary>
    Filled,
}
