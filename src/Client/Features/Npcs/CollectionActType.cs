namespace Client;

/// <summary>The states of <see cref="TaskCollectionWindow"/>.</summary>
public enum CollectionActType
{
    CAT_NON = -1,

    /// <summary>A light runs over five qualities.</summary>
    CAT_DIALOG = 0,

    /// <summary>A bar fills.</summary>
    CAT_COLLECT = 1,

    /// <summary>The button that begins it.</summary>
    CAT_ACTBTN = 2,
}
