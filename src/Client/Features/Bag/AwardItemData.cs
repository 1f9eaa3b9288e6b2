namespace Client;

/// <summary>What <see cref="AwardItemsTipsWindow"/> shows, and where.</summary>
[ScriptVisible]
public sealed class AwardItemData
{
    /// <summary>Up to four; their owned counts are the counts shown.</summary>
    public List<Item> items = [];
    public Vector2 pos;

    /// <summary>They lie in a box of rewards, which has a caption of its own look.</summary>
    public bool awardBox;
    public int textID;
}
