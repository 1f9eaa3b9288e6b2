namespace Client;

/// <summary>The guild's auction, with the share that the player may expect.</summary>
public sealed class HandlePaiMaiUIWindow() : SaleListWindow("guild", TarvoWindowEnum.jinpai_tips_ui_window, TarvoWindowEnum.guild_sale_record_ui_window)
{
    private bool m_queryFailed;

    protected override int SelectedTab { get => Auction.GetSelectTab(); set => Auction.SetSelectTab(value); }

    protected override int LotCount => Auction.GetItemCount();

    private static GuildSaleSys Auction => GuildSaleSys.Instance;

    /// <summary>No more is asked until the window is opened again.</summary>
    public void OnQueryFailed() => m_queryFailed = true;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        m_queryFailed = false;
    }

    public override void RefreshMemberScrollView(bool updateCamera)
    {
        base.RefreshMemberScrollView(updateCamera);
        RefreshBonus();
    }

    public void RefreshBonus()
    {
        var bonus = Auction.MakeBonus();
        SetActive("bottom", bonus >= 1);
        // There is room for one of them, and a click on the grey button tells the reason too.
        SetActive(GetTrans("steps_below", "why"), bonus < 1);
        SetLabel(GetTrans("bottom", "num"), bonus);
        if (bonus < 1)
        {
            SetActive("tips", false);
        }
    }

    protected override SaleLot? LotAt(int row, bool isDrawn)
    {
        var lot = Auction.GetGuildSaleItemData(row, out var sale, out var saleIndex);
        if (lot == null && isDrawn)
        {
            Log.Error("HandlePaiMaiUIWindow RefreshMemberItem failed: item == null");
        }
        return lot == null ? null : SaleLot.Of(sale!, saleIndex, lot);
    }

    protected override void Poll()
    {
        if (!m_queryFailed)
        {
            Auction.ReqQuery();
        }
    }

    protected override void ReqRecords() => GuildSaleSys.ReqRecords();
}
