namespace Client;

/// <summary>Something that is auctioned, as the windows of both auctions see it.</summary>
/// <param name="Price">The highest bid; 0 without one.</param>
/// <param name="Offer">Sends a bid; the item's highest price buys it at once.</param>
public sealed record SaleLot(int ItemId, int Price, bool IsSoldOut, long Bidder, int EndTime, Action<int> Offer)
{
    public ResItem? Item => WindowRoot.GetResItem(ItemId);

    public static SaleLot Of(SCGuildSaleQueryData sale, int saleIndex, SCGuildSaleQueryItemData lot) =>
        new(lot.item_id, lot.price, lot.sell_out, lot.rid, sale.end_time, price => GuildSaleSys.ReqGuildBuy(sale.sale_id, saleIndex, lot.item_id, price));

    public static SaleLot Of(SCCrossSaleQueryData lot) =>
        new(lot.item_id, lot.price, lot.sell_out, lot.rid, lot.end_time, price => CrossSaleSys.ReqBuy(lot.guid, price));
}
