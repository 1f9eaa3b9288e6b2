namespace Client;

/// <summary>The player's marriage.</summary>
[Pending]
public sealed class MarriageInfo
{
    /// <summary>The title that the couple may wear.</summary>
    public int titleID;

    public MarriagePartner? GetPartner(long rid) => null;
}
