namespace Client;

/// <summary>How much a figure can do.</summary>
public enum PlayerAnimatorType
{
    All,

    /// <summary>What a preview in a window needs.</summary>
    Simple,
}
