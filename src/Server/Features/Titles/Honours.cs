namespace Server;

/// <summary>A hero's titles and his rank.</summary>
[Stored("honours")]
public sealed class Honours
{
    /// <summary>When he got each title.</summary>
    public Dictionary<int, int> Titles = [];

    /// <summary>0 for none.</summary>
    public int Worn, Rank;

    public bool IsHidden;

    /// <summary>The title that he wore has run out, and he has put on no other.</summary>
    public bool HasRunOut;
}
