/*
 * Takes a signed-in player from the choice of a game server to his hero. Init hooks the login
 * events: OnLogined proposes the recommended server, SelectServer replaces it, and
 * PlayerLoginToSvr connects to whatever m_selServer then holds. Once the connection answers, the
 * account is requested; OnAccount prepares the map and announces the login, while OnNoAccount
 * either starts the way to a new hero or shows why there is no entry. Both proposal and selection
 * end in SetLoginedWindow, which needs the login window to be open already.
 */
using SCDirServer = tarvo_dir.SCDirServer;

namespace Client;

/// <summary>Which game server is proposed and chosen, the way into it, and what its answer about the account leads to.</summary>
public sealed class AuthServer
{
    /// <summary>Where a player starts whose own map is not there yet.</summary>
    private const int SafeMap = 112;

    private const int ServerFullText = 10100005;
    private const int EnteredServerStep = 7;
    private const int FirstFightSwitch = 3000020;

    /// <summary>
    /// The recommended server of the latest sign-in. Only OnLogined writes it, and SelectServer
    /// falls back to it.
    /// </summary>
    private SCDirServer? m_lastServer;
    private SCDirServer? m_selServer;
    private TarvoWindowEnum m_curWindow = TarvoWindowEnum.login_ui_window;
    /// <summary>
    /// Cleared by the first successful SetLoginedWindow and not set again, so the server of an
    /// earlier session takes precedence once per instance.
    /// </summary>
    private bool m_isFirstLogin = true;

    /// <summary>The server that will be entered; none until one was proposed.</summary>
    public SCDirServer? Chosen => m_selServer;

    public void Init()
    {
        EventSys.Instance.AddHandler(Event.PlayerLoginSuc, OnLogined);
        EventSys.Instance.AddHandler(Event.PlayerLoginToSvr, PlayerLoginToSvr);
        EventSys.Instance.AddHandler(Event.OnSelectServer, SelectServer);
    }

    /// <summary>
    /// Takes this object's handlers off the event system, so Init must run again before login
    /// events arrive here.
    /// </summary>
    public void Reset() => EventSys.Instance.RemoveHander(this);

    public void Release() => EventSys.Instance.RemoveHander(this);

    private void OnLogined()
    {
        m_curWindow = TarvoWindowEnum.login_ui_window;
        TarvoWindowMgr.Instance?.SetWindowStatus(m_curWindow, RessType.RT_CommonWindow, true, LoginWindow.SignedIn);
        m_lastServer = m_selServer = CNetSys.Instance.GetRecommendServer();
        SetLoginedWindow(CNetSys.Instance.GetServerPageID(m_selServer?.sid ?? 0));
    }

    private void SelectServer(int sid, int pageID)
    {
        if (CNetSys.Instance.GetServerList() is not { Count: > 0 })
        {
            // He has signed out meanwhile, and the list went with the account.
            return;
        }
        // Starting from the recommendation means that -1, or an id that is not in the list, brings
        // back the proposal and not the previous choice.
        m_selServer = m_lastServer;
        if (sid is int id and not -1)
        {
            m_selServer = CNetSys.Instance.GetServerList()?.FindLast(server => server.sid == id) ?? m_selServer;
        }
        TarvoWindowMgr.Instance?.SetWindowStatus(m_curWindow, RessType.RT_CommonWindow, true, LoginWindow.SignedIn);
        SetLoginedWindow(pageID);
    }

    private void SetLoginedWindow(int pageID)
    {
        // Both callers show the window just before this. When it is not found, the page is not
        // saved and m_isFirstLogin stays set for the next attempt.
        if (TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.login_ui_window) is not LoginWindow window)
        {
            Log.Error("loginedwindow null");
            return;
        }
        var net = CNetSys.Instance;
        net.m_stClientData.m_zPage = pageID;
        net.SaveLoginData();
        // A server remembered from before beats the recommendation, but only while the list still
        // has it; otherwise the present choice stands.
        if (m_isFirstLogin && net.LastServer is { } last)
        {
            m_selServer = net.GetServerList()?.Find(server => server.sid == last.sid) ?? m_selServer;
        }
        m_isFirstLogin = false;
        window.InitServerView(m_selServer);
    }

    /// <summary>
    /// Without a chosen server the id sent is 0. The account answer does not come through
    /// NetCallBack, which ignores its messages, but through the request made in OnConnected.
    /// </summary>
    private void PlayerLoginToSvr() =>
        CNetSys.Instance.LoginByDebug(m_selServer?.sid ?? 0, OnConnected, NetCallBack, false, true);

    private static void NetCallBack(SCPackage msg) { }

    private void OnConnected(bool connected, ulong uid)
    {
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GET_ACC, null, OnAccount, true, OnNoAccount);
        VellinEventData.SendOnlyOneTimeEventStepToServer(EnteredServerStep);
    }

    private void OnAccount(SCPackage msg)
    {
        if (msg.body?.accInfoRsp is not { } account)
        {
            return;
        }
        CAccMgr.Instance.InitInfo(account, false, true);
        var map = MapMgr.Instance;
        // A hero may have been left in a scene that cannot be accessed now. He then starts on map
        // 112 at the default scene position, and his stored area and position are not used.
        if (ResourceAccessLimitSys.Instance.CanAccessScene(account.area_id))
        {
            (map.m_PreMapID, map.m_PrePossition) = (account.area_id, account.position);
        }
        else
        {
            Possition safe = new();
            safe.Set(ResourceAccessLimitSys.Instance.GetDefaultScenePos());
            (map.m_PreMapID, map.m_PrePossition) = (SafeMap, safe);
        }
        map.m_FirstEnterFubenMap = account.pworld_id;
        EventSys.Instance.AddEventNow(Event.DataEyeLogin);
        CSvrConfigSys.Instance.InitData(msg);
        // PlayerLoginToSvrSuc is raised inside the callback, so whatever waits for it starts only
        // after the reported events were asked for and the reconnect window was closed.
        DataEyeSys.Instance.UpdateReportedEvtDataFromSvr(static () =>
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.reconnect_ui_window, false);
            ReportLogin();
            EventSys.Instance.AddEventNow(Event.PlayerLoginToSvrSuc);
        });
    }

    private void OnNoAccount(SCPackage msg)
    {
        // An answer without a head counts as error 0, which matches no case below and only closes
        // the waiting window.
        var error = (CS_ERRNO)(msg.head?.errno ?? 0);
        // True for each error except the missing hero, a full server included.
        LoginWindow.m_whiteLimit = error != CS_ERRNO.ERRNO_NO_CREATE_USER;
        switch (error)
        {
            // Not a failure: the account exists on this server but has no hero yet, so the login
            // is reported like a successful one.
            case CS_ERRNO.ERRNO_NO_CREATE_USER:
                ReportLogin();
                EventSys.Instance.AddEventNow(Event.DataEyeLogin);
                GoOnWithoutHero();
                CAccMgr.Instance.UID = msg.body?.accInfoRsp?.uid ?? 0;
                CSvrConfigSys.Instance.InitData(msg);
                ServerUserDataMgr.Instance.GetUserDatas();
                break;
            case CS_ERRNO.ERRNO_SERVER_FULL:
                BaseUI.ShowTips(ServerFullText);
                break;
        }
        // Stands after the switch so that the waiting window also goes away for errors that have
        // no case.
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.loadwaiting_ui_window, false);
    }

    /// <summary>The first fight where the edition has one, else straight to the making of a hero.</summary>
    private void GoOnWithoutHero()
    {
        var login = LoginAuthSys.Instance;
        Action next;
        if (!Version.Instance.CheckIsPrePublish() && ConstantsData.CheckConstantIsOn(FirstFightSwitch) && !LogUIMgr.IsAutoTest)
        {
            // The first fight starts at once and leaves the method, without asking for the
            // reported events. With hero creation disabled, the login window is closed instead and
            // creation follows through the common call below.
            if (!Constants.DISABLE_CREATE_CHARACTER)
            {
                login.GoToFirstFight();
                CAccMgr.Instance.m_firstLogin = true;
                return;
            }
            TarvoWindowMgr.Instance?.SetWindowStatus(m_curWindow, false);
            next = login.GotoCreateRole;
        }
        else
        {
            // Creation needs the systems of GameRoot. If they are not initialised yet,
            // StartInitNeedSys runs first and gets GotoCreateRole as its continuation; with no
            // GameRoot, or one that is ready, creation is called directly.
            next = GameRoot.Instance is { m_initSysDone: false } root ? () => root.StartInitNeedSys(login.GotoCreateRole) : login.GotoCreateRole;
        }
        DataEyeSys.Instance.UpdateReportedEvtDataFromSvr(next);
    }

    private static void ReportLogin()
    {
        var loginType = QVSDKMgr.Instance.GetPlayerLoginType();
        EventSys.Instance.AddEventNow(Event.DT_LoginSuccess, loginType);
        if (Version.Instance.CheckIsPersia())
        {
            EventSys.Instance.AddEventNow(Event.DT_FirstLoginSuccess, loginType);
        }
    }
}
