/*
 * Draws the tabs for the pages and the servers of the present page. DoRefreshServerScrAndTab is
 * the way in once m_pageID and m_servers are set: it sorts, builds the tabs, fills the list, and
 * takes the waiting window away. Page 0 and the numbered pages have a scroll view each, made on
 * first use, and only the one that fits is active. The items' names carry a page number or a
 * server id, which Click reads back.
 */
using tarvo_dir;

namespace Client;

/// <summary>How pages and servers look.</summary>
public sealed partial class SelectServerWindow
{
    private const int MyServersText = 7216;
    private const int PageText = 171238;
    private const int ServerText = 171240;
    private const int LastVisitText = 2800000;

    private TarvoLimitScrollView? m_tabScroll;
    private TarvoLimitScrollView? m_serverScrollView;
    private TarvoLimitScrollView? m_myServerScrollView;
    /// <summary>
    /// True until the tabs are first built; after that they are refreshed without a reset, so the
    /// player's place among them is kept.
    /// </summary>
    private bool m_needReCamForTab = true;
    private int m_totalZoneCount;
    /// <summary>
    /// Counts the tabs, and so is one more than PageCount, for the account's own servers.
    /// </summary>
    private int m_pageCount;

    /// <summary>Draws a server into an item.</summary>
    public static void InitSvrItem(Node? node, SCDirServer? server)
    {
        if (server == null)
        {
            Log.Error("InitSvrItem Null");
            return;
        }
        Node? Part(string name) => TarvoUITools.GetTrans(node, name);
        // Two layouts are served: one with a single name label, and one with a number label in
        // each of its selected and unselected looks.
        if (Part("svrName") is { } name)
        {
            SetLabel(name, server.name);
        }
        else
        {
            // Only a name with exactly one dash is shown as it is: "A-B" splits into 2 parts and
            // stays, while "A" and "A-B-C" are replaced by the text with the server's id.
            var text = server.name.Split('-').Length == 2 ? server.name : TextData.GetText(ServerText, server.sid.ToString());
            SetLabel(TarvoUITools.GetTrans(Part("select"), "server_num"), text);
            SetLabel(TarvoUITools.GetTrans(Part("unselect"), "server_num"), text);
        }
        // Every drawing starts unselected, so a caller has to mark the selection after this call
        // and not before.
        ShowSelected(node, false);
        // The pattern also proves that role isn't null, which the use of role below relies on.
        var hasHero = server is { hasRole: true, role.level: not 0 };
        TarvoUITools.SetActive(Part("player_info"), hasHero);
        if (hasHero)
        {
            SetLabel(TarvoUITools.GetTrans(Part("player_info"), "lv_label"), server.role!.level);
            SetSprite(TarvoUITools.GetTrans(Part("player_info"), "ico_head"), GetHeadByAvatar_Static(server.role.model, false));
        }
        var stat = server.stat ?? new();
        // Sets all four marks together, so none stays lit from a server drawn earlier into the
        // same item.
        void Mark(bool isFixed, bool isNew, bool isHot, bool isIdle)
        {
            TarvoUITools.SetActive(Part("fixed"), isFixed);
            TarvoUITools.SetActive(Part("new"), isNew);
            TarvoUITools.SetActive(Part("huo"), isHot);
            TarvoUITools.SetActive(Part("idle"), isIdle);
        }
        // Maintenance goes before the status: the load marks stay off, and only "new" may appear
        // beside "fixed".
        if (stat.load == DirServerLoad.maintenance)
        {
            Mark(true, stat.status == DirServerDesc.NewSvr, false, false);
            return;
        }
        switch (stat.status)
        {
            case DirServerDesc.Normal or DirServerDesc.Recommend:
                Mark(false, false, false, true);
                break;
            case DirServerDesc.Hot:
                Mark(false, false, true, false);
                break;
            case DirServerDesc.NewSvr:
                // A new server carries the hot mark too.
                Mark(false, true, true, false);
                break;
        }
    }

    /// <summary>Draws the present list again, from its start.</summary>
    public void RefreshDetailServerScr() => InitServerScrollView(true);

    private static void ShowSelected(Node? item, bool isSelected)
    {
        TarvoUITools.SetActive(TarvoUITools.GetTrans(item, "select"), isSelected);
        TarvoUITools.SetActive(TarvoUITools.GetTrans(item, "unselect"), !isSelected);
    }

    private static void SelectItem(Node item, int index) => ShowSelected(item, true);

    private static void UnSelectItem(Node item, int index) => ShowSelected(item, false);

    private void DoRefreshServerScrAndTab()
    {
        // Sorted before anything is drawn, because items and the selection refer to servers by
        // their index in this list.
        m_servers.Sort(static (a, b) => a.sid.CompareTo(b.sid));
        m_baseIndex = m_pageID;
        InitSeverTabScr();
        InitServerScrollView(true);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.wait_ui_window, false);
    }

    private void InitSeverTabScr()
    {
        // Read before the tabs are filled, as SetDataToTabItem caps the last page's range with it.
        m_totalZoneCount = CNetSys.Instance.GetTotalNumOfServer();
        m_pageCount = PageCount + 1;
        m_tabScroll ??= NewList("tabScrollview", "tab_item", SetDataToTabItem, m_tabItemGab, new(1, 7));
        m_tabScroll?.InitItemCount(m_pageCount, m_needReCamForTab);
        m_needReCamForTab = false;
        if (m_tabScroll != null)
        {
            // Turns a page into its tab place. With 5 pages m_pageCount is 6: page 5 is at 6 - 5 =
            // 1, page 1 at 5, and page 0 stays at 0.
            m_tabScroll.SelectIndex = m_baseIndex == 0 ? 0 : m_pageCount - m_baseIndex;
        }
    }

    /// <summary>Below the account's own servers the newest page comes first.</summary>
    private void SetDataToTabItem(Node item, int index)
    {
        // The same reversal the other way round: with m_pageCount 6, index 1 gives page 5.
        var page = index == 0 ? 0 : m_pageCount - index;
        item.Name = TabPrefix + page;
        var size = CNetSys.Instance.m_serverPageCount;
        // With 10 to a page and 47 servers, page 5 reads from 10 * 4 + 1 = 41 to the smaller of 50
        // and 47.
        var text = page == 0 ? TextData.GetText(MyServersText)
            : TextData.GetText(PageText, ((size * (page - 1)) + 1).ToString(), Math.Min(size * page, m_totalZoneCount).ToString());
        SetLabel(GetTrans(item, "select"), text);
        SetLabel(GetTrans(item, "unselect"), text);
        SetActive(GetTrans(item, "new"), false);
    }

    private void InitServerScrollView(bool reset)
    {
        var isFirst = m_pageID == 0;
        // NewList gives null when a node is missing, so a view that couldn't be made is tried
        // again at the next refresh.
        m_serverScrollView ??= NewList("server_scrollview", "server_item", InitServerItem, Vector2.One, new(2, 5));
        m_myServerScrollView ??= NewList("myServer_scrollview", "server_item", InitServerItem, Vector2.One, new(2, 5));
        SetActive(m_serverScrollView?.Node, !isFirst);
        SetActive(m_myServerScrollView?.Node, isFirst);
        var list = isFirst ? m_myServerScrollView : m_serverScrollView;
        list?.InitItemCount(m_servers.Count, reset);
        // Page 0 marks the last visit, the other pages the current zone.
        InitLastServer(list, isFirst ? CNetSys.Instance.LastServer : CNetSys.Instance.getCurZoneNode());
    }

    private void InitLastServer(TarvoLimitScrollView? list, SCDirServer? server)
    {
        // Stays -1 when there is no such server or it isn't on this page; on a numbered page that
        // value is handed on as the selection.
        var index = server == null ? -1 : m_servers.FindIndex(other => other.sid == server.sid);
        SetActive(m_myServerTran, m_pageID == 0);
        if (m_pageID == 0)
        {
            SetLabel(GetTrans(GetTrans(m_myServerTran, "denglu"), "mun"), TextData.GetText(LastVisitText));
            // The last visit has its own entry above the list, hidden when that server isn't among
            // the account's servers.
            SetActive(m_lastLoginServerTran, index >= 0);
            if (index < 0)
            {
                return;
            }
            InitSvrItem(m_lastLoginServerTran, m_servers[index]);
            ShowSelectedOnFirstPage();
        }
        if (list != null && !(m_pageID == 0 && m_isSelectLastLogin))
        {
            // Skipped while the last visit is the selected one, so that two entries don't look
            // chosen at once.
            list.SelectIndex = index;
        }
    }

    /// <summary>Either the last visit or one of the list.</summary>
    private void ShowSelectedOnFirstPage()
    {
        ShowSelected(m_lastLoginServerTran, m_isSelectLastLogin);
        if (m_isSelectLastLogin && m_myServerScrollView?.GetItem(m_myServerScrollView.SelectIndex) is { } item)
        {
            // Changes only the look of the item; the list's SelectIndex stays as it was.
            ShowSelected(item, false);
        }
    }

    private void InitServerItem(Node item, int index)
    {
        // Guards against an item whose index lies past the present page's servers; it is left as
        // it is.
        if (index < m_servers.Count)
        {
            var server = m_servers[index];
            item.Name = ServerPrefix + server.sid;
            InitSvrItem(item, server);
            SetActive(TryGetTrans(item, "ico_attack"), server.hasRole);
        }
    }

    private TarvoLimitScrollView? NewList(string root, string template, InitItemCall fill, Vector2 cell, Vector2 seen)
    {
        if (GetTrans(root) is not { } node || GetTrans(template) is not { } item)
        {
            // Callers keep the null and use the view through null checks, so a layout without this
            // list still opens.
            return null;
        }
        var list = TarvoLimitScrollView.GetOrAddLimitScr(node);
        list.Init(node, item, fill, SelectItem, UnSelectItem, cell, seen, LimitScrollViewDirection.SVD_Vertical);
        return list;
    }
}
