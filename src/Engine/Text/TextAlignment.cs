namespace Engine;

public enum TextAlignment
{
    /// <summary>To the side of the label's pivot.</summary>
    Automatic,
    Left,
    Center,
    Right,

    /// <summary>Both edges are straight; the last line is set to the left.</summary>
    Justified,
}
