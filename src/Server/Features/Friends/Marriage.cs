namespace Server;

/// <summary>A couple; it is kept once, under its number, so nobody is married on one side only.</summary>
[Stored("marriage")]
internal sealed class Marriage
{
    public int Serial, Carat, Time;
    public long Groom, Bride;
    public bool IsCelebrated;

    /// <summary>The points of the parade whose gifts have been thrown.</summary>
    public List<int> Gifts = [];
}
