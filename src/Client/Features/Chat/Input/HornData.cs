namespace Client;

/// <summary>A kind of horn, and how many of it the player has.</summary>
public sealed record HornData(int num, ResItem horn)
{
    public const int Small = 20001, Great = 20002, ItemType = 21, NoneText = 62045;
}
