namespace Client;

/// <summary>The auction for all. The server hands out its list in pages, one for each kind of lot.</summary>
[RegisterSystem(typeof(CrossSaleSys), isInitNeed: false)]
public sealed class CrossSaleSys : TCoreSystem<CrossSaleSys>, IInitializeable, IResetable
{
    internal readonly SaleNews News = new(NoticeType.CrossSale, TarvoWindowEnum.cross_sale_ui_window, ["world_world", "guild_world"],
        static () => SaleSys.Instance.ToCrossSale(true));

    private readonly Dictionary<int, SCCrossSaleQueryAckKind> m_datas = [];

    /// <summary>The row, from 1, at which the next page is to begin.</summary>
    private int m_start = 1;

    private int m_selectTab;
    private bool m_initData;

    private int Kind => SaleSelectTab.ToSaleType(m_selectTab);

    public static HandleCrossSaleUIWindow? GetSaleWindow() =>
        TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.cross_sale_ui_window) as HandleCrossSaleUIWindow;

    public static HandleCrossSaleRecordWindow? GetRecordWindow() =>
        TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.cross_sale_record_ui_window) as HandleCrossSaleRecordWindow;

    public static void ReqBuy(long guid, int price) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_CROSS_SALE_BUY, new() { crossSaleBuy = new() { guid = guid, price = price } }, static _ => { });

    public static void ReqRecords() =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_CROSS_SALE_REQ_RECORDS, new(), static answer => GetRecordWindow()?.RefreshMemberScrollView(answer));

    public static void RefreshSale()
    {
        if (GetSaleWindow() is not { } window)
        {
            Log.Info("get cross ui window error");
        }
        else if (window.m_open)
        {
            window.RefreshMemberScrollView(false);
        }
    }

    public void Init() => News.Listen(
        CS_CMD.SC_LOGIC_CMD_CROSS_SALE_START, CS_CMD.SC_LOGIC_CMD_CROSS_SALE_END, CS_CMD.SC_LOGIC_CMD_CROSS_SALE_FAILED_NOTICE,
        static body => body.crossSaleFailedNotice);

    public void Reset()
    {
        (m_start, m_selectTab, m_initData) = (1, 0, false);
        m_datas.Clear();
        News.Reset();
    }

    public int GetSelectTab() => m_selectTab;

    public void SetSelectTab(int tab)
    {
        if (tab != m_selectTab)
        {
            (m_start, m_selectTab) = (1, tab);
            ReqQuery();
        }
    }

    public bool _CheckItem(int itemID) => SaleSelectTab.CheckItem(m_selectTab, itemID);

    public int GetItemCount() => m_datas.TryGetValue(Kind, out var page) ? page.start + page.datas.Count - 1 : 0;

    /// <summary>Null for a row outside the page that is held.</summary>
    public SCCrossSaleQueryData? GetItemData(int index) =>
        m_datas.TryGetValue(Kind, out var page) ? page.datas.ElementAtOrDefault(index + 1 - page.start) : null;

    public void ResetStart(int index)
    {
        const int RowsAbove = 11;
        m_start = Math.Max(index - RowsAbove, 1);
    }

    public void ReqQuery()
    {
        const int AllKinds = -1;
        CSCrossSaleQuery query = new() { start = m_start, kind = m_initData ? Kind : AllKinds };
        m_initData = true;
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_CROSS_SALE_QUERY, new() { crossSaleQuery = query }, _CS_LOGIC_CMD_CROSS_SALE_QUERY);
    }

    private void _CS_LOGIC_CMD_CROSS_SALE_QUERY(SCPackage answer)
    {
        if (answer.body?.crossSaleQueryAck is not { } list)
        {
            m_datas.Clear();
            RefreshSale();
            return;
        }
        var now = TimerSys.Instance.GetCurrentDateTime();
        foreach (var page in list.kinds)
        {
            m_datas[page.kind] = page;
            page.datas.ForEach(lot => lot.end_time += now);
            if (page.kind == Kind)
            {
                RefreshSale();
            }
        }
        News.OnListed(GetItemCount());
    }
}
