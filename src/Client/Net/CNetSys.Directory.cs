namespace Client;

/// <summary>
/// Which game servers there are, and which of them is meant. The directory lists them whole, by pages, or those where the account has
/// a role. Page 0 holds the account's own servers, the others follow in the directory's order.
/// </summary>
public sealed partial class CNetSys
{
    private const int ServersPerPageConstant = 802024;
    private const int DefaultServersPerPage = 10;
    private const float DirectoryTimeOut = 10;

    private static (string Address, int Port)? s_directory;

    private readonly List<CServerConfigNode> m_lstServers = [];
    private readonly Dictionary<int, List<tarvo_dir.SCDirServer>> m_pageServerDic = [];
    private tarvo_dir.SCDirGetRsp? m_serverList;
    private tarvo_dir.SCDirServer? m_lastServer;
    private int m_curServerIndex = 1;

    /// <summary>The latest request for a list, and the one that is under way; 0 for none.</summary>
    private int _fetches, _fetch;

    private ulong _listOwner;
    private bool m_hasAllServers;

    public int m_serverPageCount { get; private set; } = DefaultServersPerPage;

    /// <summary>The directory from which the present list came.</summary>
    public string m_lastServerName { get; private set; } = "";

    /// <summary>The server on which the account has played last, as far as the directory knows.</summary>
    public tarvo_dir.SCDirServer? LastServer => m_serverList == null ? null : m_lastServer = m_serverList.lastServer ?? m_lastServer;

    /// <summary>Names the directory to ask in place of the configured ones. Before the client starts, or when it has moved.</summary>
    public static void UseDirectory(string address, int port)
    {
        s_directory = (address, port);
        Instance?.SetReleaseSvr();
    }

    /// <summary>The directory in use: the one that the player chose, else that of the region.</summary>
    public CServerConfigNode getCurServer() =>
        m_lstServers.FindLast(node => node.name == m_stClientData.loginServer)
        ?? m_lstServers[HasRegions ? Math.Min(TimerSys.GetTimeZoneIndex(), m_lstServers.Count) - 1 : 0];

    /// <summary>The names of all directories.</summary>
    public List<string> GetServerGroups() => m_lstServers.ConvertAll(node => node.name);

    /// <summary>Changes to another directory; what was chosen there before is forgotten.</summary>
    public void setCurServer(string name)
    {
        if (name != m_stClientData.loginServer)
        {
            m_stClientData.loginServer = name;
            m_stClientData.zid = -1;
            ClearServers();
            SaveLoginData();
        }
    }

    /// <summary>Adds a directory that has only one address.</summary>
    public void CreateServerNode(string name, string ip, int port1 = CServerConfigNode.DirectoryPort, int port2 = CServerConfigNode.LoginPort) =>
        CreateServerNode(name, ip, ip, port1, port2);

    public void CreateServerNode(
        string name, string ip, string bakip, int port1 = CServerConfigNode.DirectoryPort, int port2 = CServerConfigNode.LoginPort) =>
        CreateServerNodeWithIndex(name, ip, bakip, 1, port1, port2);

    public void CreateServerNodeWithIndex(
        string name, string ip, string bakip, int serverIndex, int port1 = CServerConfigNode.DirectoryPort, int port2 = CServerConfigNode.LoginPort)
    {
        var node = new CServerConfigNode(name, ip, bakip, port1, ip, bakip, port2);
        node.SetServerIndex(serverIndex);
        m_lstServers.Add(node);
    }

    public CServerConfigNode GetSwitchLoginDataByName(string name) => m_lstServers.Find(node => node.name == name) ?? m_lstServers[0];

    public CServerConfigNode? GetSwitchLoginData(string addr) => m_lstServers.Find(node => node.addr == addr || node.ip == addr);

    /// <summary>Chooses the regional set of servers: that of the directory used last, else that of the device's time zone.</summary>
    public void SetLoginServerIndex()
    {
        if (HasRegions)
        {
            m_curServerIndex = m_stClientData.loginServer.Length == 0
                ? TimerSys.GetTimeZoneIndex()
                : GetSwitchLoginDataByName(m_stClientData.loginServer).serverIndex;
        }
    }

    public void SetServerIndex(int index) => m_curServerIndex = index;

    public int GetServerIndex() => m_curServerIndex;

    /// <summary>Signs the account in and fetches the list of servers.</summary>
    /// <param name="p2">How to sign in, a value of <see cref="QVSDKParam"/>; empty for the usual way.</param>
    /// <param name="loginedCallBack">Called when the list is there. Otherwise the player is told,
    /// and <see cref="Event.PlayerLoginFail"/> is raised.</param>
    public void LoginByDebugDir(string name, string p2, NetLoginedCallBack? loginedCallBack)
    {
        m_stClientData.name = name;
        SaveLoginData();
        if (name != m_UserName)
        {
            // Another account needs a token of its own.
            m_Token = null;
        }
        m_UserName = name;
        RefreshServerList(m_stClientData.m_zPage > 0 ? 1 : 0, loginedCallBack, p2);
    }

    /// <param name="reqType">0: all servers; 1: those of the account; 2: one page.</param>
    public void RefreshServerList(int reqType, NetLoginedCallBack? callBack, string p2 = "")
    {
        if (p2.Length > 0)
        {
            m_login_type = p2;
        }
        DoServersPageReq(1, reqType, callBack);
    }

    /// <summary>Hands over all servers, once they are known.</summary>
    public void requestServerList(ServerListCallBack? cb)
    {
        if (m_hasAllServers)
        {
            cb?.Invoke(GetServerList());
        }
        else
        {
            RefreshServerList(2, (_, _) => cb?.Invoke(GetServerList()));
        }
    }

    /// <param name="start">The place of the page's first server, counted from 1; -1 for the servers where the account has a role.</param>
    public void DoServersPageReq(int start, int reqType, NetLoginedCallBack? callBack)
    {
        var fetch = BeginFetch();
        refreshLoginToken((connected, _) =>
        {
            if (fetch != _fetch)
            {
                return;
            }
            if (connected)
            {
                Fetch(start, reqType, callBack);
            }
            else
            {
                FailFetch(fetch, "the account is not signed in");
            }
        });
    }

    public tarvo_dir.SCDirServer? getZoneNode(int zid) => GetServerList()?.Find(server => server.sid == zid);

    public string GetZoneNameByZid(int zid) => getZoneNode(zid)?.name ?? "";

    /// <summary>The server to play on. When the list lacks the chosen one, another is proposed.</summary>
    public tarvo_dir.SCDirServer? getCurZoneNode()
    {
        if (getZoneNode(m_stClientData.zid) is { } zone)
        {
            return zone;
        }
        m_stClientData.zid = RandomZid(m_stClientData.zid);
        return getZoneNode(m_stClientData.zid);
    }

    /// <summary>The server to propose: where the account played last, else where it has a role, else a recommended one.</summary>
    public int RandomZid(int lastZid)
    {
        if (m_serverList?.lastServer is { } last)
        {
            return last.sid;
        }
        var servers = GetServerList() ?? [];
        var candidates = servers.FindAll(HasRole);
        if (candidates.Exists(server => server.sid == lastZid))
        {
            return lastZid;
        }
        if (candidates.Count == 0)
        {
            candidates = servers.FindAll(server => server.stat?.status is tarvo_dir.DirServerDesc.Recommend or tarvo_dir.DirServerDesc.NewSvr);
        }
        if (candidates.Count == 0)
        {
            candidates = servers;
        }
        if (candidates.Count == 0)
        {
            Log.Warning("recommendIDls.Count == 0");
            return 0;
        }
        return candidates[Dice.Shared.Next(candidates.Count)].sid;
    }

    public tarvo_dir.SCDirServer? GetRecommendServer() => getZoneNode(RandomZid(m_stClientData.zid));

    /// <summary>The page on which to show a server; 0 when it is not listed.</summary>
    public int GetServerPageID(int zid)
    {
        if (m_stClientData.m_zPage > 0)
        {
            return m_stClientData.m_zPage;
        }
        var index = GetServerList()?.FindIndex(server => server.sid == zid) ?? -1;
        return index < 0 ? 0 : PageOf(index + 1);
    }

    public tarvo_dir.SCDirServerLogicNode? getLogicNodeByID(int logicID) => getCurZoneNode()?.logic?.nodes.Find(node => node.lid == logicID);

    public List<tarvo_dir.SCDirServer>? GetServerList() => m_serverList?.servers;

    public int GetTotalNumOfServer() => m_serverList?.total ?? 0;

    public int GetRoleCount() => GetServerList()?.FindAll(server => server.role != null).Count ?? 0;

    public List<tarvo_dir.SCDirServer>? GetShowServers(int page) => m_pageServerDic.GetValueOrDefault(page);

    public void ClearServers()
    {
        m_pageServerDic.Clear();
        m_serverList?.servers.Clear();
        m_hasAllServers = false;
    }

    /// <summary>Only this edition has a directory for each region.</summary>
    private static bool HasRegions => Version.Instance.CheckIsEuropeAndAmerica() && !Version.Instance.CheckIsPrePublish();

    private static bool HasRole(tarvo_dir.SCDirServer server) => server.hasRole && server.role?.level > 0;

    private void InitDirectory()
    {
        if (ConstantsData.GetIntValue(ServersPerPageConstant) is > 0 and var count)
        {
            m_serverPageCount = count;
        }
        SetReleaseSvr();
        LoadLoginData();
        SetLoginServerIndex();
    }

    private void SetReleaseSvr()
    {
        const string Only = "正式服务器";
        m_lstServers.Clear();
        if (s_directory is var (address, port))
        {
            CreateServerNode(Only, address, port);
        }
        else if (Version.Instance.CheckIsPrePublish())
        {
            var isIos = Version.Device == DevicePlatform.Ios;
            CreateServerNode(
                Only, isIos ? Constants.PRE_IOS_SVR_DOMAIN : Constants.PRE_ANDROID_SVR_DOMAIN, isIos ? Constants.PRE_IOS_SVR_IP : Constants.PRE_ANDROID_SVR_IP);
        }
        else if (HasRegions)
        {
            CreateServerNodes();
        }
        else
        {
            CreateServerNode(Only, Constants.SVR_DOMAIN_NAME, Constants.SVR_IP);
        }
    }

    private void CreateServerNodes()
    {
        Constants.SetOtherValue();
        CreateServerNode("第一正式服务器", Constants.SVR_DOMAIN_NAME, Constants.SVR_IP);
        if (!Constants.SecServerIsEmpty())
        {
            CreateServerNodeWithIndex("第二正式服务器", Constants.SVR_SECOND_NAME, Constants.SVR_SECOND_IP, 2);
        }
        if (Constants.SVR_THIRD_NAME.Length > 0 && Constants.SVR_THIRD_IP.Length > 0)
        {
            CreateServerNodeWithIndex("第三正式服务器", Constants.SVR_THIRD_NAME, Constants.SVR_THIRD_IP, 3);
        }
    }

    /// <summary>Replaces a fetch that is still under way, and gives this one its time, which begins once there is a server to ask.</summary>
    private int BeginFetch()
    {
        var fetch = _fetch = ++_fetches;
        TimerSys.Instance.AddWaitUntilEvent(
            () => TimerSys.Instance.AddTimerEventByLeftTime(() => FailFetch(fetch, "no answer in time"), DirectoryTimeOut),
            static () => QVSDKMgr.AccountService is not { IsCompleted: false });
        return fetch;
    }

    private int PageOf(int place) => ((place - 1) / m_serverPageCount) + 1;

    private void Fetch(int start, int reqType, NetLoginedCallBack? callBack, bool isWithNewToken = false)
    {
        var node = getCurServer();
        var fetch = _fetch;
        Log.Info($"asking {node.name} for servers");
        m_DirConnection.m_crypte.setKey(m_EnKey);
        m_DirConnection.ConnectServer(
            node.addr, node.ip, node.port, m_Token,
            accepted =>
            {
                if (accepted)
                {
                    return;
                }
                if (m_DirConnection.RefusalID == 0 || isWithNewToken)
                {
                    FailFetch(fetch, "the directory can't be reached");
                    return;
                }
                m_Token = null;
                refreshLoginToken((connected, _) =>
                {
                    if (!connected)
                    {
                        FailFetch(fetch, "the account is not signed in");
                    }
                    else if (fetch == _fetch)
                    {
                        Fetch(start, reqType, callBack, true);
                    }
                });
            },
            msg =>
            {
                m_DirConnection.Disconnect(false);
                if (msg.body?.get is not { } answer)
                {
                    FailFetch(fetch, $"the directory answers without one, error {msg.head?.errno}");
                    return;
                }
                _fetch = 0;
                m_lastServerName = node.name;
                Take(answer, start, reqType);
                callBack?.Invoke(true, UID);
                Constants.RefreshNoticeConfig();
            },
            MakeDirectoryRequest(start, reqType));
    }

    private tarvo_dir.CSPackage MakeDirectoryRequest(int start, int reqType)
    {
        var app = Version.Instance.GetAppName();
        var sdk = QVSDKMgr.Instance;
        var body = new tarvo_dir.CSPackageBody
        {
            ex = new()
            {
                channel_id = Version.Instance.GetCurrentSdkPlatform(),
                cch_id = Version.Instance.GetCChid(),
                md_id = Version.Instance.GetMDid(),
                openid = m_Token?.m_openid ?? "",
                qv_openid = m_Token?.m_qvOpenID ?? "",
                mac = sdk.GetDeviceID(),
                os_version = sdk.GetDeviceModel(),
                phone_version = sdk.GetDeviceModel(),
            },
        };
        if (start == -1)
        {
            body.get_by_user = new() { app = app };
        }
        else
        {
            body.get = reqType switch
            {
                0 => new() { app = app, hasRole = true, start = 1 },
                1 => new() { app = app, hasRole = true },
                2 => new() { app = app, hasRole = true, start = start, num = m_serverPageCount },
                _ => new() { app = app },
            };
        }
        return new() { head = new() { cmd = start == -1 ? tarvo_dir.CS_CMD.CS_DIR_CMD_GET_BY_USER : tarvo_dir.CS_CMD.CS_DIR_CMD_GET }, body = body };
    }

    private void Take(tarvo_dir.SCDirGetRsp answer, int start, int reqType)
    {
        if (_listOwner != UID)
        {
            // Where another account has played is nobody's business.
            (_listOwner, m_lastServer) = (UID, null);
        }
        if (reqType == 2)
        {
            m_pageServerDic[start == -1 ? 0 : PageOf(start)] = answer.servers.FindAll(server => start != -1 || HasRole(server));
        }
        var isFullList = reqType == 0 && start != -1;
        if (!isFullList && m_serverList != null)
        {
            var merged = m_serverList.servers.ToList();
            foreach (var server in answer.servers)
            {
                var index = merged.FindIndex(known => known.sid == server.sid);
                if (index >= 0)
                {
                    merged[index] = server;
                }
                else
                {
                    merged.Add(server);
                }
            }
            answer.servers.Clear();
            answer.servers.AddRange(merged);
            EventSys.Instance.AddEvent(Event.RefreshServerList, merged);
        }
        m_serverList = answer;
        m_hasAllServers |= isFullList;
    }

    /// <summary>Tells the player that no list comes, unless it has come or another one was asked for.</summary>
    private void FailFetch(int fetch, string reason)
    {
        if (fetch != _fetch)
        {
            return;
        }
        Log.Error($"No list of servers: {reason}");
        StopFetch();
        m_netStateConnect.LoginedCallBack = null;
        m_netStateConnect.ShowErrorWindow(true);
    }

    private void StopFetch()
    {
        if (_fetch != 0)
        {
            _fetch = 0;
            m_DirConnection.Disconnect(true);
            SetWaitWindow(false);
            EventSys.Instance.AddEvent(Event.PlayerLoginFail);
        }
    }
}
