namespace tarvo;

public partial class SCGuildSaleQueryData
{
    /// <summary>Bids for no player, and so pays nothing that could be shared.</summary>
    public const long MadeUpBidder = -1;

    /// <summary>What the player gets of the bids so far: the window shows it, and the server pays it.</summary>
    public long Share() => is_involve && role_count > 0
        ? items.Where(lot => lot.rid != MadeUpBidder).Sum(lot => Math.Max(lot.price, 0L)) / role_count
        : 0;
}
