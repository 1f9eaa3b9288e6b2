/*
 * Decides which page of servers to show, fetches it when it isn't known yet, and reports the
 * server that was picked. Opening leads through InitWindowDetail, which chooses the page, to
 * InitServerListPage, which draws known servers at once or asks through RequestPage and draws when
 * the answer comes. m_pageID and m_servers describe the present page and must be set before
 * drawing. m_isChoosePageFlag asks for a new choice of page, and also tells a waiting request that
 * the list has changed. A pick closes the window and raises OnSelectServer; a change of region
 * signs in anew.
 */
using tarvo_dir;

namespace Client;

/// <summary>
/// Lists the game servers page by page, and on a first page those where the account has a hero. The opener hands over the id of the
/// server that is chosen at the moment. Page 0 stands for the account's servers.
/// </summary>
public sealed partial class SelectServerWindow : WindowRoot
{
    /// <summary>
    /// Written into node names when items are drawn and read back in Click, so both sides must use
    /// the same constants.
    /// </summary>
    private const string TabPrefix = "tab_";
    private const string ServerPrefix = "ServerListItem_";

    private const int RegionGroup = 1;

    private static readonly Vector2 m_tabItemGab = new(181, 50);

    /// <summary>
    /// The servers of the present page only, not of the whole directory.
    /// </summary>
    private List<SCDirServer> m_servers = [];
    private Node? m_myServerTran;
    private Node? m_lastLoginServerTran;
    private List<Node> m_serverCheckTrans = [];
    /// <summary>
    /// The page whose tab is marked; it is taken from m_pageID at each redraw.
    /// </summary>
    private int m_baseIndex = -1;
    /// <summary>
    /// 0 for the account's own servers, otherwise counted from 1 with the lowest server ids first.
    /// </summary>
    private int m_pageID = 1;
    private int m_selectServerSid;

    /// <summary>The next refresh goes to the page of the chosen server, and does not stay where it is.</summary>
    private bool m_isChoosePageFlag = true;

    /// <summary>On the first page the entry of the last visit is the selected one, and none of the list.</summary>
    private bool m_isSelectLastLogin;

    /// <summary>
    /// Anything but an int, null included, keeps the id from before.
    /// </summary>
    public override void InitParams(object? parameters) => m_selectServerSid = parameters as int? ?? m_selectServerSid;

    protected override void Opened(int state)
    {
        TarvoTools.SetRadioButtonGroup(m_serverCheckTrans, CNetSys.Instance.GetServerIndex());
        // Each opening looks up the chosen server's page again, whatever page was open last.
        m_isChoosePageFlag = true;
        InitWindowDetail();
    }

    public override void Click(Node obj)
    {
        var name = obj.Name;
        if (name.Contains(TabPrefix))
        {
            if (NumberAfter(name, TabPrefix) is { } page)
            {
                InitServerListPage(page);
            }
        }
        else if (name == "head")
        {
            OnCloseClicked();
        }
        else if (name == "lastLogin_server_item")
        {
            if (CNetSys.Instance.LastServer is { } last)
            {
                m_isSelectLastLogin = true;
                ShowSelectedOnFirstPage();
                // Builds the same kind of name a list item has, so that OnServerClicked reads the
                // id in one way.
                OnServerClicked(ServerPrefix + last.sid);
            }
        }
        else if ((name == "icon" ? obj.Parent : obj) is { } box && NumberAfter(box.Name, "checkbox_") is { } group)
        {
            // A press on the icon counts as one on its box: the parent's name is read, and
            // "checkbox_2" gives region 2.
            SwitchServerList(group);
        }
        else if (name.Contains(ServerPrefix))
        {
            if (m_pageID == 0)
            {
                // A pick from the list on page 0 takes the selected look away from the last visit.
                m_isSelectLastLogin = false;
                ShowSelectedOnFirstPage();
            }
            OnServerClicked(name);
        }
    }

    public void OnCloseClicked() => CloseSelf();

    /// <summary>Tells the login screen which server was picked, and closes.</summary>
    public void OnServerClicked(string nodeName)
    {
        // Reads after the first underscore: "ServerListItem_1203" gives 1203. The value -1 goes
        // out for "svrItemLast" and for a name without a number.
        var id = nodeName == "svrItemLast" ? -1 : NumberAfter(nodeName, "_") ?? -1;
        CloseSelf();
        EventSys.Instance.AddEvent(Event.OnSelectServer, id, m_pageID);
    }

    /// <summary>Goes to another region, counted from 1.</summary>
    public void SwitchServerList(int serverIndex)
    {
        var address = serverIndex switch
        {
            1 => Constants.SVR_DOMAIN_NAME,
            2 => Constants.SVR_SECOND_NAME,
            3 => Constants.SVR_THIRD_NAME,
            _ => null,
        };
        // A number outside 1 to 3 has no address and changes nothing.
        if (address != null)
        {
            CNetSys.Instance.SetServerIndex(serverIndex);
            HandleSwitchServer(address);
        }
    }

    /// <summary>Signs in anew with the directory at an address.</summary>
    public void HandleSwitchServer(string address)
    {
        var net = CNetSys.Instance;
        // No login data for the address means an error in the log, with the present session left
        // alone.
        if (net.GetSwitchLoginData(address) is not { } group)
        {
            Log.Error("error IP:" + address);
            return;
        }
        // Choosing the group that is already in use must not sign the player out.
        if (group.name == net.m_lastServerName)
        {
            return;
        }
        MapMgr.Instance?.ResetSendingCMD();
        net.ClearServers();
        QVSDKMgr.Instance.Logout();
        // The new group has to be current before PlayerLogin is raised, and the old servers and
        // SDK session are dropped before that.
        net.setCurServer(group.name);
        EventSys.Instance.AddEvent(Event.PlayerLogin, net.m_stClientData.name, QVSDKParam.m_strLoginAuto);
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_myServerTran = GetTrans("myServer");
        m_lastLoginServerTran = GetTrans(m_myServerTran, "lastLogin_server_item");
        // Hidden until InitLastServer shows it for page 0.
        SetActive(m_myServerTran, false);
        InitServerGroups();
        // After signing out, the page that was open may mean nothing to the next account, so it is
        // chosen anew.
        EventSys.Instance.AddHandler(Event.UI_Msg_LoginOut, () => m_isChoosePageFlag = true);
        EventSys.Instance.AddHandler(Event.OnRefreshSelectServerWindow, () =>
        {
            // A closed window needs no refresh, since Opened sets the flag and draws anyway.
            if (m_open)
            {
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.wait_ui_window, RessType.RT_CommonWindow, true, 1);
                m_isChoosePageFlag = true;
                InitWindowDetail();
            }
        });
    }

    /// <summary>
    /// Gives null when the mark is missing or the rest isn't wholly a number: "tab_12" gives 12,
    /// while "tab_" and "tab_1x" give null.
    /// </summary>
    private static int? NumberAfter(string name, string mark) =>
        name.IndexOf(mark, StringComparison.Ordinal) is >= 0 and var at
        && int.TryParse(name.AsSpan(at + mark.Length), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;

    /// <summary>Only one edition has regions, and not always more than one.</summary>
    private void InitServerGroups()
    {
        var hasGroups = Version.Instance.CheckIsEuropeAndAmerica() && !Constants.SecServerIsEmpty();
        SetActive("radioBtnGroup", hasGroups);
        if (hasGroups)
        {
            // Boxes missing from the layout are left out. Without regions the list stays empty.
            m_serverCheckTrans = [.. new[] { "checkbox_1", "checkbox_2", "checkbox_3" }.Select(name => GetTrans("radioBtnGroup", name)).OfType<Node>()];
            TarvoTools.InitRadioButtonGroup(m_serverCheckTrans, "ico", RegionGroup);
        }
    }

    private void InitWindowDetail()
    {
        if (!m_isChoosePageFlag)
        {
            InitServerListPage(m_pageID);
            return;
        }
        var net = CNetSys.Instance;
        m_isSelectLastLogin = net.LastServer != null;
        var servers = net.GetServerList() ?? [];
        // Pages follow the order of ids, so the place found below is only right in a sorted list.
        servers.Sort(static (a, b) => a.sid.CompareTo(b.sid));
        var place = servers.FindIndex(server => server.sid == m_selectServerSid);
        var isPlayed = place >= 0 && servers[place] is { hasRole: true, role.level: >= 1 };
        // A chosen server with a hero opens page 0, provided a last visit is known. One that isn't
        // found (-1) opens the newest page. Otherwise, with 10 to a page, place 23 gives 23 / 10 +
        // 1 = 3.
        InitServerListPage(isPlayed && m_isSelectLastLogin ? 0 : place < 0 ? PageCount : (place / net.m_serverPageCount) + 1);
    }

    /// <summary>
    /// Division rounded up: with 10 to a page, 47 servers give 56 / 10 = 5, 50 also give 5, and
    /// none give 0.
    /// </summary>
    private static int PageCount => (CNetSys.Instance.GetTotalNumOfServer() + CNetSys.Instance.m_serverPageCount - 1) / CNetSys.Instance.m_serverPageCount;

    public void InitServerListPage(int page)
    {
        var net = CNetSys.Instance;
        // Cleared before the request, so that finding it true in the answer means a refresh was
        // asked for in between.
        m_isChoosePageFlag = false;
        // Caps only the upper end: 47 servers with 10 to a page allow at most 47 / 10 + 2 = 6.
        m_pageID = Math.Min(page, (net.GetTotalNumOfServer() / net.m_serverPageCount) + 2);
        m_servers = net.GetShowServers(m_pageID) ?? [];
        if (m_servers.Count > 0)
        {
            DoRefreshServerScrAndTab();
            return;
        }
        RequestPage(() =>
        {
            var known = net.GetShowServers(m_pageID);
            if (known is not { Count: > 0 } && m_isChoosePageFlag)
            {
                // The list was made anew meanwhile.
                m_pageID++;
                // Tries the following page once; this second answer goes straight to ShowPage, so
                // the retry can't repeat itself.
                RequestPage(ShowPage);
            }
            else
            {
                ShowPage();
            }
        });
    }

    private void RequestPage(Action then)
    {
        // Held for the answer, because m_pageID may have moved on by then.
        var page = m_pageID;
        // Asks from the page's first place, counted from 1: page 3 with 10 to a page starts at 21.
        // Page 0 asks with -1.
        CNetSys.Instance.DoServersPageReq(page > 0 ? (CNetSys.Instance.m_serverPageCount * (page - 1)) + 1 : -1, 2, (_, _) =>
        {
            // An answer for a page the player has left, or for a destroyed window, is dropped;
            // otherwise it would draw over the present page.
            if (page == m_pageID && !IsDestroyed)
            {
                then();
            }
        });
    }

    private void ShowPage()
    {
        // Null leaves the earlier list in place, while an empty list is drawn as an empty page.
        if (CNetSys.Instance.GetShowServers(m_pageID) is { } servers)
        {
            m_servers = servers;
            DoRefreshServerScrAndTab();
        }
    }
}
