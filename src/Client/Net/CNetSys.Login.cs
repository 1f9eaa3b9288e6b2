/*
 * Takes an account from a missing or expired token to an open logic connection by feeding inputs
 * to the state machine in m_netStateConnect.NetState. LoginByDebug raises the login input;
 * onConnectRouter gets a token through refreshLoginToken and asks the zone's router,
 * onRouterGetRsp connects to the node named in the answer, and onLogicConnected calls whoever
 * started the login. InitLogin has to run first, since it creates the main connection and
 * registers these transitions. The directory code shares m_Token and m_EnKey and signs in through
 * the same refreshLoginToken. Counters, copied when a step starts and compared in its callback,
 * discard overtaken answers.
 */
using System.Text.Json;

namespace Client;

/// <summary>
/// Signing in to a game server: the account's token, the router of the chosen server, the logic node that the router names. Each step
/// ends in the next one or in <see cref="ENETSYSSTATE.Disconnected"/>.
/// </summary>
public sealed partial class CNetSys
{
    public static readonly TransferStateInputEnum<ENNetSysInput> DNetSysInputDebugLogin = new(ENNetSysInput.LoginConnect);
    public static readonly TransferStateInputEnum<ENNetSysInput> DNetSysInputLogicConnected = new(ENNetSysInput.LogicConnected);
    public static readonly TransferStateInputEnum<ENNetSysInput> DNetSysInputDisconnected = new(ENNetSysInput.Disconnected);
    public static readonly TransferStateInputEnum<ENNetSysInput> DNetSysInputPVPConnect = new(ENNetSysInput.PVPConnect);
    public static readonly TransferStateInputEnum<ENNetSysInput> DNetSysInputPVPConnected = new(ENNetSysInput.PVPConnected);
    /// <summary>
    /// Holds just the command, as the pattern for the transition registered in InitLogin. For an
    /// actual answer onConnectRouter builds a new input of this type with the message inside.
    /// </summary>
    public static readonly TransferStateInputCmdMsg<int, SCPackage> DNetSysInputRouterGetRsp = new((int)CS_CMD.CS_LOGIC_CMD_ROUTER_GET);

    private string m_UserName = "";
    /// <summary>
    /// Empty means the automatic way. RefreshServerList overwrites it only with a non-empty value,
    /// so a chosen way also holds for later sign-ins.
    /// </summary>
    private string m_login_type = "";
    /// <summary>
    /// MD5 of the token's text, replaced in OnSDKLogin with each new token. The directory, router
    /// and logic connections are given it through setKey before they connect.
    /// </summary>
    private string m_EnKey = "";
    private bool m_bindLogoutStatus;

    // What an older sign-in or login still brings no longer counts.
    private int _signIn;
    /// <summary>
    /// Raised by each pass through onConnectRouter and by ResetToken. If pass 3 still waits for a
    /// token when pass 4 begins, the callback that holds 3 finds 4 here and returns without
    /// connecting.
    /// </summary>
    private int _login;
    /// <summary>
    /// True once this login has replaced a refused token. LoginByDebug clears it, but the retry in
    /// OnStep feeds the state machine directly and leaves it set, which limits a login to one such
    /// retry.
    /// </summary>
    private bool _hasNewToken;
    /// <summary>
    /// The account and way of the latest request to the account service. It says something about a
    /// running sign-in only while _awaitingToken has entries.
    /// </summary>
    private (string Name, string Type) _signingIn;

    /// <summary>Who waits for the sign-in that is under way.</summary>
    private readonly List<NetLoginedCallBack> _awaitingToken = [];

    /// <summary>The login token of the account; null until it is signed in.</summary>
    public NetToken? m_Token { get; private set; }

    /// <summary>The account's user id, or 0.</summary>
    public ulong UID => m_Token?.m_UID ?? 0;

    /// <summary>The device was seen in a local network.</summary>
    public bool CheckWifiEnv { get; private set; }

    public string? GetLoginChannel() => m_Token?.m_loginChannel;

    public int getChannel() => Version.Instance.GetCurrentSdkPlatform();

    /// <summary>The next change of account comes from binding it to another way of signing in.</summary>
    public void SetBindLogoutStatus(bool status) => m_bindLogoutStatus = status;

    public bool GetBindLogoutStatus() => m_bindLogoutStatus;

    /// <summary>
    /// Once set, the flag stays set: a later check outside a local network doesn't clear it.
    /// </summary>
    public void NotifyWifiEnv() => CheckWifiEnv |= Network.State == Reachability.LocalNetwork;

    /// <summary>Signs in to a game server.</summary>
    /// <param name="loginedCallBack">Called once the logic server has let the account in. Not called when a step fails.</param>
    /// <param name="callBack">Has no effect, nor has the last parameter.</param>
    public void LoginByDebug(int zid, NetLoginedCallBack? loginedCallBack, NetMsgCallBack? callBack, bool isReconnect, bool isConnectLogic)
    {
        if (zid != m_stClientData.zid)
        {
            m_stClientData.zid = zid;
            Log.Info($"LoginByDebug, m_stClientData.zid: {zid}");
            SaveLoginData();
        }
        // A reconnect keeps the account data, because RetryConnectLogin only refreshes it after
        // the connection is back. A fresh login starts without it.
        if (!isReconnect)
        {
            m_netStateConnect.Leave();
            m_netStateConnect.m_isForceOut = false;
            CAccMgr.Instance.Reset();
        }
        _hasNewToken = false;
        m_netStateConnect.m_isReconnect = isReconnect;
        m_netStateConnect.LoginedCallBack = loginedCallBack;
        // Goes last, because the steps that it starts read the server id, the reconnect flag, the
        // callback and _hasNewToken set above.
        m_netStateConnect.NetState.InputData(DNetSysInputDebugLogin);
    }

    /// <summary>Signs in again where the account was, and sends again what was left unanswered.</summary>
    public void Login() => LoginByDebug(m_stClientData.zid, RetryConnectLogin, null, true, false);

    /// <summary>Makes sure that there is a valid token, and calls back with whether there is.</summary>
    public void refreshLoginToken(NetLoginedCallBack cb)
    {
        // With an unexpired token cb runs before this method returns; otherwise it runs from
        // OnSDKLogin. Callers must cope with both orders. A missing token compares as null, not
        // false, and so leads to a sign-in.
        if (m_Token?.isExpired() == false)
        {
            cb(true, m_Token.m_UID);
            return;
        }
        var type = m_login_type.Length > 0 ? m_login_type : QVSDKParam.m_strLoginAuto;
        // A second request for the same account and the same way joins the running sign-in instead
        // of starting another.
        var isUnderWay = _awaitingToken.Count > 0 && _signingIn == (m_UserName, type);
        if (!isUnderWay)
        {
            // Those who waited for a different account or way are dropped without a call, since
            // the coming token isn't the one they asked for.
            _awaitingToken.Clear();
        }
        // Queued before the account service is asked, so that an answer arriving during the Login
        // call already finds it.
        _awaitingToken.Add(cb);
        if (isUnderWay)
        {
            return;
        }
        Log.Info("QVSDKMgr Login");
        _signingIn = (m_UserName, type);
        // Each request keeps its own number, so the answer to a replaced one can't hand its token
        // to callers who now wait for another account.
        var signIn = ++_signIn;
        QVSDKMgr.Instance.Login(
            data =>
            {
                if (signIn == _signIn)
                {
                    OnSDKLogin(data);
                }
            },
            OnSwitchAccount, new() { [eLoginInfo.Login_Type] = type }, m_UserName);
    }

    /// <summary>A server has refused a token: tokens end with the account service that issued them.</summary>
    public void DropToken(NetToken? refused)
    {
        // Compared with the present token, so that a late refusal of an older one doesn't discard
        // its successor.
        if (m_Token == refused)
        {
            m_Token = null;
        }
    }

    /// <summary>Forgets the account's token and signs out.</summary>
    /// <param name="resetLoginType">The player may choose another way of signing in.</param>
    public void ResetToken(bool resetLoginType)
    {
        m_Token = null;
        // The waiting callers are not told. Raising both counters afterwards makes a sign-in
        // answer or a router step still on its way fail its comparison, so neither can bring the
        // account back.
        _awaitingToken.Clear();
        _signIn++;
        _login++;
        // Raises Event.PlayerLoginFail, but only if a list of servers was being fetched.
        StopFetch();
        ClearLogicMsg();
        m_netStateConnect.ResetToken();
        var version = Version.Instance;
        if (resetLoginType && (version.CheckIsEuropeAndAmerica() || version.CheckIsThailand() || version.CheckIsArabic()))
        {
            QVSDKMgr.Instance.ResetPlayerLoginType();
        }
    }

    /// <summary>Whatever the router may still answer no longer counts.</summary>
    public void ClearLogicMsg() => m_RouterConnection.Disconnect(true);

    /// <summary>What every server is told first about this client.</summary>
    public static CSConnectServerReq MakeConnectRequest(bool isReconnect) => new()
    {
        sid = Instance.getCurZoneNode()?.sid ?? 0,
        is_reconnect = isReconnect,
        is_pre = Version.Instance.CheckIsPrePublish(),
        ver = Version.Instance.GetVersion(Constants.APP_VERSION),
    };

    private void InitLogin()
    {
        var connection = new CEasyNetConnection("main", m_netStateConnect.IsForScripts)
        {
            m_fnDisconnectedCB = () =>
            {
                m_netStateConnect.NetState.InputData(DNetSysInputDisconnected);
                m_netStateConnect.ResetAutoConnect();
            },
        };
        m_netStateConnect.Init(connection, Login, IsLuaCMD);
        var state = m_netStateConnect.NetState;
        // Accepted from whatever state the machine is in, because a login may restart midway:
        // OnStep feeds this input again while the router is still being connected. The router's
        // answer and the logic connection, by contrast, count only in the one state named for
        // each.
        state.addTransferAll(DNetSysInputDebugLogin, ENETSYSSTATE.RouterConnectiong, onConnectRouter);
        state.addTransfer(ENETSYSSTATE.RouterConnectiong, DNetSysInputRouterGetRsp, ENETSYSSTATE.LogicConnecting, onRouterGetRsp);
        state.addTransfer(ENETSYSSTATE.LogicConnecting, DNetSysInputLogicConnected, ENETSYSSTATE.Logined, onLogicConnected);
        state.addTransferAll(DNetSysInputDisconnected, ENETSYSSTATE.Disconnected);
    }

    private bool onConnectRouter(ENETSYSSTATE curState, TransferStateInput input, ENETSYSSTATE dstState)
    {
        var login = ++_login;
        refreshLoginToken((connected, _) =>
        {
            if (login != _login)
            {
                return;
            }
            // getCurZoneNode may put another server in m_stClientData.zid when the chosen one
            // isn't listed, so the login can go to a different server than requested. It gives
            // null only if the list offers none.
            if (!connected || getCurZoneNode() is not { } zone)
            {
                Fail(connected ? "no such game server is listed" : "the account is not signed in");
                return;
            }
            m_RouterConnection.m_crypte.setKey(m_EnKey);
            // No next input is passed to OnStep here: being accepted by the router changes nothing
            // yet, and the step ends only when its message arrives.
            m_RouterConnection.ConnectServer(
                zone.ip, null, zone.port, m_Token, accepted => OnStep(m_RouterConnection, accepted),
                msg =>
                {
                    m_RouterConnection.Disconnect(false);
                    m_netStateConnect.NetState.InputData(new TransferStateInputCmdMsg<int, SCPackage>(msg.head!.cmd, msg));
                },
                new CSPackage
                {
                    head = new() { cmd = (int)CS_CMD.CS_LOGIC_CMD_ROUTER_GET },
                    body = new() { RouterGetReq = new() { sid = zone.sid } },
                });
        });
        // The step counts as started even though the token or the router's answer may still be
        // pending; later failures arrive as a Disconnected input.
        return true;
    }

    private bool onRouterGetRsp(ENETSYSSTATE curState, TransferStateInput input, ENETSYSSTATE dstState)
    {
        var msg = ((TransferStateInputCmdMsg<int, SCPackage>)input).m_sMsg!;
        var errno = msg.head!.errno;
        Log.Info($"recv router info:{errno}");
        if (errno == (int)CS_ERRNO.ERRNO_NOT_IN_WHITELIST)
        {
            ShowZoneNotice();
        }
        // The index is matched against the lid of the current zone's logic nodes, not used as a
        // position: index 3 picks the node whose lid is 3. An answer without a body counts as
        // index 0, which fails unless a node has that lid.
        if (errno != 0 || getLogicNodeByID(msg.body?.RouterGetRsp?.index ?? 0) is not { } node)
        {
            Fail(errno != 0 ? $"the router answers error {errno}" : "the router names no node that is listed");
            return false;
        }
        Log.Info($"VersionPlatformInClientInfo:{getChannel()}");
        m_netStateConnect.NetConnection.m_crypte.setKey(m_EnKey);
        // The client info goes along as the first message. Once the node accepts, OnStep feeds
        // LogicConnected, which leads to onLogicConnected.
        m_netStateConnect.NetConnection.ConnectServer(
            node.ip, null, node.port, m_Token, accepted => OnStep(m_netStateConnect.NetConnection, accepted, DNetSysInputLogicConnected),
            m_netStateConnect.LogicRecvPack, MakeClientInfo());
        return true;
    }

    private bool onLogicConnected(ENETSYSSTATE curState, TransferStateInput input, ENETSYSSTATE dstState)
    {
        m_netStateConnect.LoginedCallBack?.Invoke(true, UID);
        return true;
    }

    private void OnStep(CNetConnection connection, bool accepted, TransferStateInput? next = null)
    {
        if (!accepted)
        {
            // A RefusalID other than 0 means that the server turned the token down, so it is
            // dropped. With 0 the token is kept for the next attempt.
            var needsNewToken = connection.RefusalID != 0;
            if (needsNewToken)
            {
                m_Token = null;
            }
            // The first refusal by the router repeats the login, and refreshLoginToken signs in
            // anew because m_Token is null. A second refusal finds _hasNewToken set and ends in
            // Disconnected, as does a refusal by the logic node.
            if (needsNewToken && !_hasNewToken && connection == m_RouterConnection)
            {
                _hasNewToken = true;
                m_netStateConnect.NetState.InputData(DNetSysInputDebugLogin);
                return;
            }
            m_netStateConnect.NetState.InputData(DNetSysInputDisconnected);
        }
        else if (next != null)
        {
            m_netStateConnect.NetState.InputData(next);
        }
    }

    private void Fail(string reason)
    {
        Log.Error($"Signing in to server {m_stClientData.zid} failed: {reason}");
        m_netStateConnect.NetState.InputData(DNetSysInputDisconnected);
    }

    private CSPackage MakeClientInfo()
    {
        var sdk = QVSDKMgr.Instance;
        var version = Version.Instance;
        var info = new CSClientInfoReq
        {
            mac = DataEyeSys.Instance.GetIDFA(),
            openid = m_Token?.m_openid ?? "",
            os_version = sdk.GetDeviceOS(),
            phone_version = sdk.GetDeviceModel(),
            cch_id = version.GetCChid(),
            md_id = version.GetMDid(),
            channel_id = version.GetCurrentSdkPlatform(),
            device = sdk.GetDeviceModel(),
            idfa = sdk.GetDeviceID(),
        };
        if (version.CheckIsEuropeAndAmerica() && FacebookShare.m_inviteData is var invitation && !invitation.IsEmpty())
        {
            info.invitor = new() { rid = invitation.rid, sid = invitation.sid, time = invitation.time };
        }
        var connect = MakeConnectRequest(m_netStateConnect.m_isReconnect);
        // Added here because MakeConnectRequest leaves dll_ver and reload_ver unset.
        connect.dll_ver = version.GetVersion(VersionType.PackageVersion) + version.GetVersion(VersionType.App) + Constants.CDN_DOWNLOAD_TEST_NUM;
        connect.reload_ver = version.GetVersion(VersionType.Resource);
        CSPackageBody body = new() { ClientInfoReq = info, ConnectServerReq = connect };
        if (DataEyeSys.Instance.CheckLegal())
        {
            dataeye_ui_Info user = new();
            DataEyeSys.Instance.InitUserMsg(ref user);
            body.dataeyeinfoReq = new() { dataeye_ui = user };
        }
        return new() { head = new() { cmd = (int)CS_CMD.CS_LOGIC_CMD_CLIENT_INFO, sn = m_netStateConnect.Heard }, body = body };
    }

    /// <summary>The server is closed to this account; its notice says why.</summary>
    private void ShowZoneNotice()
    {
        LoginWindow.m_whiteLimit = true;
        GameRoot.StartWWW(
            $"{Constants.NOTICE_URL}zoneNotice/{m_stClientData.zid}.json",
            static text =>
            {
                try
                {
                    using var notice = JsonDocument.Parse(text);
                    // TryGetProperty throws on anything but an object, hence the check of the kind
                    // first. {"context":"Closed"} shows Closed; a list, a missing context, a
                    // number in it or unreadable text all end in the general message for the error
                    // code.
                    if (notice.RootElement.ValueKind == JsonValueKind.Object
                        && notice.RootElement.TryGetProperty("context", out var context) && context.ValueKind == JsonValueKind.String)
                    {
                        BaseUI.ShowTips(context.GetString()!);
                        return;
                    }
                }
                catch (JsonException)
                {
                    Log.Warning("The server's notice can't be read.");
                }
                BaseUI.ShowTips((int)CS_ERRNO.ERRNO_NOT_IN_WHITELIST);
            });
        SetWaitWindow(false);
    }

    private void RetryConnectLogin(bool bConnected, ulong UID)
    {
        // An earlier attempt may have asked already.
        RemoveHander(this);
        // Sent without a wait window, as the start value is negative, and without an error window;
        // the time-out stays at the default 8000 ms. Errors go to OnNotSignedInAgain.
        SendNetMsg(CS_CMD.CS_LOGIC_CMD_GET_ACC, null, OnSignedInAgain, false, OnNotSignedInAgain, op: new(true, -1), needPopErrWindow: false);
    }

    private void OnNotSignedInAgain(SCPackage msg)
    {
        // Who is still making a hero has none to restore. After any other error the next attempt follows.
        if (msg.head!.errno == (int)CS_ERRNO.ERRNO_NO_CREATE_USER)
        {
            // The error code is still set, so OnSignedInAgain skips restoring the account but
            // reports the reconnect as successful.
            OnSignedInAgain(msg);
        }
    }

    private void OnSignedInAgain(SCPackage msg)
    {
        if (msg.head!.errno == 0 && msg.body?.accInfoRsp is { } account)
        {
            // The account is restored before the reconnect is announced, so that listeners to
            // NetReconnectSuccess find the new data.
            CAccMgr.Instance.InitInfo(account, true, true);
        }
        m_netStateConnect.RetryLoginSuccess();
        SetWaitWindow(false);
        EventSys.Instance.AddEventNow(Event.NetReconnectSuccess);
    }

    private void OnSDKLogin(TarvoTokenData data)
    {
        // Copied and cleared before anyone is called, because a callback may call
        // refreshLoginToken again and must then start a new sign-in rather than join this finished
        // one.
        NetLoginedCallBack[] waiting = [.. _awaitingToken];
        _awaitingToken.Clear();
        NetToken? token = null;
        try
        {
            token = new(data, Clock.Calendar);
        }
        catch (FormatException)
        {
            // No token then.
        }
        // Data that can't be parsed, a user id of 0 and an empty token text all count as a failed
        // sign-in.
        if (token is not { m_UID: not 0, m_Token.Length: > 0 })
        {
            Log.Error($"QVSDK Login Failed: {data.m_strErrorInfo}");
            SetWaitWindow(false);
            if (!string.IsNullOrEmpty(data.m_strErrorInfo))
            {
                if (GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState)
                {
                    HandleErrorWindow.Tell(data.m_strErrorInfo);
                }
                else
                {
                    BaseUI.ShowTips(data.m_strErrorInfo);
                }
            }
            Array.ForEach(waiting, tell => tell(false, 0));
            return;
        }
        m_Token = token;
        // The key must be in place before the callbacks run, since they open connections that use
        // it.
        m_EnKey = TarvoTools.GetMD5(token.m_Token);
        Array.ForEach(waiting, tell => tell(true, token.m_UID));
        if (GameStateMgr.Instance.GetCurStateType() != EGameStateType.LoginState)
        {
            // Only the token was renewed.
            return;
        }
        const string FirstTimeKey = "IsFirstTimeClickLoginBtn", FirstTime = "首次点击进入游戏或游客登录";
        // The stored flag limits these two reports to the first successful sign-in in the login
        // state.
        if (Settings.GetInt(FirstTimeKey) == 0)
        {
            DataEyeSys.Instance.SendCustomEventBeforeLogin(FirstTime);
            DataEyeSys.Instance.SendTarvoEventDataBeforeLogin(DataEyeSys.Newcomer, FirstTime);
            Settings.Set(FirstTimeKey, 1);
        }
        GoogleMgr.GooglePlayGameServiceLogin();
    }

    /// <summary>The account was changed or signed out at the account service.</summary>
    private void OnSwitchAccount(string str)
    {
        // Used up by one call: the change that follows a binding is ignored, and the next one is
        // handled normally again.
        if (m_bindLogoutStatus)
        {
            m_bindLogoutStatus = false;
            return;
        }
        const string SignedOut = "2";
        var isChoosing = TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.SelectServer_ui_window) == true;
        // While the server selection is open the token is kept and no logout event is raised; only
        // the logout flag of the login window is set.
        if (str == SignedOut && !isChoosing)
        {
            m_Token = null;
        }
        LoginWindow.m_isVellinLogout = true;
        if (!isChoosing)
        {
            EventSys.Instance.AddEvent(Event.UI_Msg_LoginOut);
        }
        Log.Info($"SwitchAccountCallBack: {str}");
    }
}
