namespace Engine;

/// <summary>What a label does with a text that doesn't fit.</summary>
public enum TextOverflow
{
    /// <summary>Sets the text smaller until it fits: for names and the like, which players choose.</summary>
    Shrink,

    /// <summary>Leaves out what doesn't fit.</summary>
    Clamp,

    /// <summary>Takes the size of the text.</summary>
    Grow,

    /// <summary>Keeps its width, wraps, and takes the height of the text.</summary>
    GrowHeight,

    /// <summary>The text is known to fit. If it doesn't, that's a fault, and it is set smaller so that it can be read.</summary>
    Fits,
}
