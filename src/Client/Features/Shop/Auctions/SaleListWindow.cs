namespace Client;

/// <summary>The lots of an auction, asked for anew each second.</summary>
/// <param name="own">Its own button among "guild" and "world"; the other leads to the other auction.</param>
public abstract class SaleListWindow(string own, TarvoWindowEnum bidWindow, TarvoWindowEnum recordWindow) : WindowRoot
{
    private const string Guild = "guild", World = "world", Row = "member_sale_", Tab = "member_tab_";

    private readonly Dictionary<Node, _ItemButton> m_itemButtons = [];
    private TarvoLimitScrollView m_scroll_view_root = null!, m_tab_scroll_view = null!;

    private sealed record _ItemButton(bool m_is_buy, SaleLot m_item);

    protected override bool IsFullCoverage => true;

    protected override bool IsSystemWindow => true;

    protected abstract int SelectedTab { get; set; }

    protected abstract int LotCount { get; }

    public static string LeftTime(int time) => time < 1 ? "00:00:00" : $"{time / 3600:D02}:{time / 60 % 60:D02}:{time % 60:D02}";

    protected override void Opened(int state)
    {
        const int OpenedPoint = 3502001;
        GameAnalyzeSys.Instance.AddDataPacket(OpenedPoint);
        SetActive("tips", false);
        RefreshMemberScrollView(true);
        _RefreshTabScroll();
        SetActive("step1", !Version.Instance.CheckIsVietnam());
        foreach (var auction in new[] { World, Guild })
        {
            RedPointSys.Instance.BindGraphNodeTrans(RedPointSys.MainGraph, $"{own}_{auction}", GetTrans(auction, "redPoint"), true);
        }
    }

    protected override void Closed(int state)
    {
        SelectedTab = 0;
        NewsOf(own).HaveSeen();
    }

    public virtual void RefreshMemberScrollView(bool updateCamera)
    {
        var count = LotCount;
        m_itemButtons.Clear();
        m_scroll_view_root.InitItemCount(count, count < 1 || updateCamera);
        SetActive(GetTrans("center", "model1"), count >= 1);
        SetActive(GetTrans("center", "model2"), count < 1);
    }

    public override void HandleClickBtnClose()
    {
        const int Closed = 3502002;
        GameAnalyzeSys.Instance.AddDataPacket(Closed);
        base.HandleClickBtnClose();
    }

    public override void Click(Node gb)
    {
        const int NoMarketText = 2610919;
        switch (gb.Name)
        {
            case "btn_record":
                OpenWindow(recordWindow);
                ReqRecords();
                break;
            case Guild or World when gb.Name != own:
                Action<bool> open = gb.Name == World ? SaleSys.Instance.ToCrossSale : SaleSys.Instance.ToGuildSale;
                CloseSelf(animated: false);
                open(false);
                break;
            case "step1":
                ShowTips(NoMarketText);
                break;
            case "btn_bonus_tip" or "bg_bonus_tips":
                SetActive("tips", gb.Name == "btn_bonus_tip" && GetTrans("tips")?.OwnActive == false);
                break;
            case var _ when m_itemButtons.TryGetValue(gb, out var button):
                (button.m_is_buy ? (Action<SaleLot>)_OnBuy : _OnOffer)(button.m_item);
                break;
            case var _ when TarvoUITools.NumberAfter(gb, Tab) is >= 0 and var tab && tab != SelectedTab:
                SelectedTab = tab;
                _RefreshTabScroll();
                RefreshMemberScrollView(true);
                break;
        }
    }

    /// <param name="isDrawn">Its row is about to be shown.</param>
    protected abstract SaleLot? LotAt(int row, bool isDrawn);

    protected abstract void Poll();

    protected abstract void ReqRecords();

    protected override void CreateWindow()
    {
        base.CreateWindow();
        foreach (var auction in new[] { Guild, World })
        {
            ShowChosen(GetTrans(auction), auction == own, other: "unSelect");
            SetActive(GetTrans(auction, "redPoint"), false);
        }
        SetActive("bottom", false);
        ShowChosen(GetTrans("step2"), true);
        m_tab_scroll_view = TarvoLimitScrollView.Column(GetTrans("tab_scroll_view")!, GetTrans("tap1")!, _RefreshTabItem);
        m_scroll_view_root = TarvoLimitScrollView.Column(GetTrans("scroll_view_root")!, GetTrans("title_item")!, RefreshMemberItem);
    }

    protected override void UpdatePerSecond()
    {
        Poll();
        for (var row = m_scroll_view_root.curStartIndex; row <= m_scroll_view_root.curEndIndex; row++)
        {
            _RefreshTime(m_scroll_view_root.GetItem(row), LotAt(row, false));
        }
    }

    private static SaleNews NewsOf(string auction) => auction == Guild ? GuildSaleSys.Instance.News : CrossSaleSys.Instance.News;

    private static void _OnBuy(SaleLot lot)
    {
        const int NoText = 52, QuestionText = 2610907;
        if (lot.Item is not { saleMaxPrice: > 0 } item)
        {
            Log.Error($"Item[{lot.ItemId}] cfg is null!");
        }
        else if (PackSys.Instance.GetActDiamond() < item.saleMaxPrice)
        {
            Mall.OfferDiamonds();
        }
        else
        {
            (HandleErrorWindow.m_yesTextID, HandleErrorWindow.m_noTextID) = ((int)EnumText.ET_ErrSure, NoText);
            HandleErrorWindow.Ask(TextData.GetText(QuestionText, $"{item.saleMaxPrice}", item.name), () => lot.Offer(item.saleMaxPrice));
        }
    }

    private void _OnOffer(SaleLot lot) => (TarvoWindowMgr.Instance?.SetWindowStatus(bidWindow, true) as SaleBidWindow)?.OnShow(lot);

    private void _RefreshTabScroll() => m_tab_scroll_view.InitItemCount(SaleSelectTab.Count);

    private void _RefreshTabItem(Node cell, int tab)
    {
        cell.Name = Tab + tab;
        SetActive(GetTrans(cell, "redPoint"), false);
        ShowChosen(cell, tab == SelectedTab, other: "unSelect");
        SetLabel(GetTrans(GetTrans(cell, tab == SelectedTab ? "select" : "unSelect"), "label"), SaleSelectTab.CaptionOf(tab));
    }

    private void RefreshMemberItem(Node cell, int row)
    {
        if (LotAt(row, true) is not { } lot)
        {
            return;
        }
        var (icon, offer, buy) = (GetTrans(cell, "item"), GetTrans(cell, "offer"), GetTrans(cell, "buy"));
        cell.Name = Row + row;
        SetActive(GetTrans(cell, "my"), false);
        SetActive(GetTrans(cell, "soldout"), lot.IsSoldOut);
        SetActive(icon, lot.Item != null);
        _RefreshTime(cell, lot);
        if (lot.Item is not { } item)
        {
            return;
        }
        var isAhead = lot.Bidder == CAccMgr.Instance.RID && !lot.IsSoldOut;
        SetItemIcon_colorName(icon, "ico2", "quality", GetTrans(icon, "name"), item.ID, 0);
        InitWinClickShowItem(icon, item);
        SetLabel(GetTrans(offer, "label"), lot.Price < 1 ? item.saleMinPrice : lot.Price);
        SetLabel(GetTrans(buy, "label"), item.saleMaxPrice);
        SetActive(GetTrans(offer, "offerlabel"), isAhead);
        SetActive(GetTrans(offer, "btn"), !isAhead);
        foreach (var part in new[] { offer, buy })
        {
            var button = GetTrans(part, "btn")!;
            SetGray(button, lot.IsSoldOut);
            m_itemButtons[button] = new(part == buy, lot);
        }
    }

    private void _RefreshTime(Node? line, SaleLot? lot) =>
        SetLabel(GetTrans(line, "time"), LeftTime(lot is { IsSoldOut: false } ? lot.EndTime - TimerSys.Instance.GetCurrentDateTime() : 0));
}
