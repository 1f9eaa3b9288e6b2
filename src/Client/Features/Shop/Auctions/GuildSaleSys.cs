namespace Client;

/// <summary>The guild's auction: sales of several lots each, whose proceeds are shared. The list is only ever asked for, never pushed.</summary>
[RegisterSystem(typeof(GuildSaleSys), isInitNeed: false)]
public sealed class GuildSaleSys : TCoreSystem<GuildSaleSys>, IInitializeable, IResetable
{
    internal readonly SaleNews News = new(NoticeType.GuildSale, TarvoWindowEnum.paimai_ui_window, ["guild_guild", "world_guild"],
        static () => SaleSys.Instance.ToGuildSale(true));

    /// <summary>The open lots, then the sold ones.</summary>
    private List<_ItemInfo> m_items = [];

    private SCGuildSaleQueryAck? m_GuildSaleData;
    private int m_selectTab;

    private sealed record _ItemInfo(SCGuildSaleQueryData m_sale, SCGuildSaleQueryItemData m_item, int m_saleIndex);

    private IEnumerable<_ItemInfo> Shown => m_items.Where(lot => _CheckItem(lot.m_item.item_id));

    public static HandlePaiMaiUIWindow? GetPaiMaiUIWindow() => TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.paimai_ui_window) as HandlePaiMaiUIWindow;

    public static HandleJinPaiJiLuUIWindow? GetRecordWindow() =>
        TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.guild_sale_record_ui_window) as HandleJinPaiJiLuUIWindow;

    /// <summary>What came of it shows in the next list.</summary>
    public static void ReqGuildBuy(int saleID, int saleIndex, int itemID, int price) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_GUILD_SALE_BUY, new() { guildSaleBuy = new() { sale_id = saleID, index = saleIndex + 1, item_id = itemID, price = price } },
        static _ => { });

    public static void ReqRecords() =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GUILD_SALE_REQ_RECORDS, new(), static answer => GetRecordWindow()?.RefreshMemberScrollView(answer));

    public static void RefreshGuildSale()
    {
        if (GetPaiMaiUIWindow() is not { } window)
        {
            Log.Info("get guild PaiMaiUIWindow error");
        }
        else if (window.m_open)
        {
            window.RefreshMemberScrollView(false);
        }
    }

    public void Init()
    {
        News.Listen(
            CS_CMD.SC_LOGIC_CMD_GUILD_SALE_START, CS_CMD.SC_LOGIC_CMD_GUILD_SALE_END, CS_CMD.SC_LOGIC_CMD_GUILD_SALE_FAILED_NOTICE,
            static body => body.guildSaleFailedNotice);
        EventSys.Instance.AddHandler(Event.Guild_StatusChange, hasGuild =>
        {
            if (!hasGuild)
            {
                Reset();
            }
        });
    }

    public void Reset()
    {
        (m_GuildSaleData, m_items, m_selectTab) = (null, [], 0);
        News.Reset();
    }

    public int GetSelectTab() => m_selectTab;

    public void SetSelectTab(int tab) => m_selectTab = tab;

    public bool _CheckItem(int itemID) => SaleSelectTab.CheckItem(m_selectTab, itemID);

    public int GetItemCount() => Shown.Count();

    public SCGuildSaleQueryItemData? GetGuildSaleItemData(int index, out SCGuildSaleQueryData? sale, out int saleIndex)
    {
        var lot = Shown.ElementAtOrDefault(index);
        (sale, saleIndex) = (lot?.m_sale, lot?.m_saleIndex ?? 0);
        return lot?.m_item;
    }

    /// <summary>The player's share of what has been bid so far.</summary>
    public int MakeBonus() => (int)(m_GuildSaleData?.datas ?? []).Sum(sale => sale.Share());

    public void ReqQuery() => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_GUILD_SALE_QUERY, new() { guildSaleQuery = new() { version = m_GuildSaleData?.version ?? 0 } },
        answer => Take(answer.body?.guildSaleQueryAck), _OnReqQueryFailed);

    private void _OnReqQueryFailed()
    {
        GetPaiMaiUIWindow()?.OnQueryFailed();
        Take(null);
    }

    private void Take(SCGuildSaleQueryAck? list)
    {
        if (list?.version == m_GuildSaleData?.version)
        {
            return;
        }
        m_GuildSaleData = list;
        _SortItems();
        RefreshGuildSale();
        if (m_items.Count == 0)
        {
            m_GuildSaleData = null;
        }
        News.OnListed(GetItemCount());
    }

    /// <summary>Once for each list: the seconds that are left become times.</summary>
    private void _SortItems()
    {
        var (sales, now) = (m_GuildSaleData?.datas ?? [], TimerSys.Instance.GetCurrentDateTime());
        sales.ForEach(sale => sale.end_time += now);
        m_items = [.. sales.SelectMany(sale => sale.items.Select((lot, index) => new _ItemInfo(sale, lot, index))).OrderBy(lot => lot.m_item.sell_out)];
    }
}
