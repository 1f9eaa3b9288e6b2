namespace Client;

/// <summary>What an edge of a panel does on a screen narrower than the one that it was drawn for.</summary>
public enum AdaptType
{
    /// <summary>Stays.</summary>
    none = 1,

    /// <summary>Follows the screen's edge; the panel changes its size.</summary>
    normal = 2,

    /// <summary>Follows it and takes the whole panel along.</summary>
    rigid = 3,
}
