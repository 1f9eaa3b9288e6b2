namespace Client;

/// <summary>What the list of a reward shows, and where.</summary>
public sealed class AwardItemData
{
    public List<Item> items = [];
    public Vector2 pos;
    public bool awardBox;
    public int textID;
}
