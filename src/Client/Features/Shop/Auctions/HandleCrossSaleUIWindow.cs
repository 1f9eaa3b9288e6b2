namespace Client;

/// <summary>The auction for all. The row that was drawn last decides which page is asked for next.</summary>
public sealed class HandleCrossSaleUIWindow() : SaleListWindow("world", TarvoWindowEnum.cross_sale_tips_ui_window, TarvoWindowEnum.cross_sale_record_ui_window)
{
    protected override int SelectedTab { get => Auction.GetSelectTab(); set => Auction.SetSelectTab(value); }

    protected override int LotCount => Auction.GetItemCount();

    private static CrossSaleSys Auction => CrossSaleSys.Instance;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        if (open)
        {
            // Only now, as the list has been drawn from its top.
            Poll();
        }
    }

    protected override SaleLot? LotAt(int row, bool isDrawn)
    {
        if (isDrawn)
        {
            Auction.ResetStart(row);
        }
        return Auction.GetItemData(row) is { } lot ? SaleLot.Of(lot) : null;
    }

    protected override void Poll() => Auction.ReqQuery();

    protected override void ReqRecords() => CrossSaleSys.ReqRecords();
}
