namespace Client;

/// <summary>The player's marriage.</summary>
[Pending]
public sealed class MarriageInfo
{
    public long PartnerOf(long rid) => 0;
}
