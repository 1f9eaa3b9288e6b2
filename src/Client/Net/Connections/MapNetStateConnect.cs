/*
 * Brings the client to an area server and keeps its requests alive over reconnections.
 * ConnectToPVPServer stores the address and feeds an input to the state table, whose handler
 * refreshes the login token and then opens the connection. OnConnected turns the outcome into the
 * next input, and on success onPVPConnected serves the first waiting caller and has unanswered
 * requests sent again. Token and connection answers arrive later through callbacks, so they carry
 * the attempt number they belong to.
 */
namespace Client;

/// <summary>The requests and pushes of the current area server.</summary>
public sealed class MapNetStateConnect(string key) : NetStateConnectBase(key)
{
    /// <summary>
    /// Raised by every connect and every DisConnect; a callback that holds an older number does
    /// nothing. A connect takes 1, a DisConnect makes it 2, and the token answer for 1 then opens
    /// no connection.
    /// </summary>
    private int _attempt;

    public string PVPIP { get; private set; } = "";

    public int PVPPort { get; private set; }

    /// <summary>Someone still waits for the first connection to this server.</summary>
    public bool IsFirstConnect => LoginedCallBack != null;

    /// <param name="cb">Called once the server has accepted the account. Without one, whoever waits already goes on waiting.</param>
    public void ConnectToPVPServer(string ip, int port, ConnectCallBack? cb)
    {
        (PVPIP, PVPPort) = (ip, port);
        if (cb != null)
        {
            LoginedCallBack = (connected, _) => cb(connected);
        }
        // The address and callback must be in place before this input, because the handlers behind
        // it read them.
        NetState.InputData(CNetSys.DNetSysInputPVPConnect);
    }

    public void ReconnectToPVPServer() => ConnectToPVPServer(PVPIP, PVPPort, null);

    /// <summary>
    /// The number goes up before the base class closes anything, so that results still under way
    /// are already outdated.
    /// </summary>
    public override void DisConnect()
    {
        _attempt++;
        base.DisConnect();
    }

    /// <summary>
    /// A connect or a loss is taken without regard to the current state, but PVPConnected only
    /// counts while in PVPConnecting.
    /// </summary>
    protected override void NetStateInit()
    {
        NetState.addTransferAll(CNetSys.DNetSysInputPVPConnect, ENETSYSSTATE.PVPConnecting, onPVPConnect);
        NetState.addTransfer(ENETSYSSTATE.PVPConnecting, CNetSys.DNetSysInputPVPConnected, ENETSYSSTATE.PVPConnected, onPVPConnected);
        NetState.addTransferAll(CNetSys.DNetSysInputDisconnected, ENETSYSSTATE.Disconnected);
    }

    protected override void HandleByScripts(SCPackage msg) => LuaRootSys.Instance.HandleMapLuaSuccCallBack(msg);

    protected override void HandleNetErrInfo(
        SCPackage msg, NetMsgCallBack? dCallBack, NetMsgSpecialFailCallBack? failCallBack, bool is_cbk_after_error_window, bool needPopErrWindow)
    {
        if (msg.head!.errno == (int)CS_ERRNO.ERRNO_AREA_PLAYER_NO_FIGHT)
        {
            OnPVPSvrDisConnect();
        }
        else
        {
            base.HandleNetErrInfo(msg, dCallBack, failCallBack, is_cbk_after_error_window, needPopErrWindow);
        }
    }

    private bool onPVPConnect(ENETSYSSTATE curState, TransferStateInput input, ENETSYSSTATE dstState)
    {
        var attempt = ++_attempt;
        // The outcome of the refresh is not looked at: the connection is tried with whatever token
        // CNetSys holds by then.
        CNetSys.Instance.refreshLoginToken((_, _) =>
        {
            if (attempt == _attempt)
            {
                Connect(CNetSys.Instance.m_Token, attempt);
            }
        });
        return true;
    }

    /// <summary>
    /// The token is handed on to OnConnected rather than read again there, so that a refusal drops
    /// the very token this attempt used.
    /// </summary>
    private void Connect(NetToken? token, int attempt) =>
        NetConnection.ConnectServer(
            PVPIP, null, PVPPort, token, connected => OnConnected(connected, token, attempt), LogicRecvPack,
            new CSPackage
            {
                head = new() { cmd = (int)CS_CMD.CS_LOGIC_CMD_CLIENT_INFO },
                body = new() { ConnectServerReq = CNetSys.MakeConnectRequest(m_isReconnect) },
            });

    private void OnConnected(bool connected, NetToken? token, int attempt)
    {
        if (attempt != _attempt)
        {
            // The next attempt only waits for its token, and would cut off whatever was asked here.
            return;
        }
        if (!connected)
        {
            if (NetConnection.RefusalID != 0)
            {
                // A refused token is dropped first, so the early retry that RetryWithNewToken
                // arranges does not present it again.
                CNetSys.Instance.DropToken(token);
                RetryWithNewToken();
            }
            NetState.InputData(CNetSys.DNetSysInputDisconnected);
            return;
        }
        // Worked out before the input, whose handler clears LoginedCallBack and with it
        // IsFirstConnect. A reconnection during which the first caller still waits counts as a
        // first connection, so m_reconnectSuccessCB stays silent.
        var isRestored = m_isReconnect && !IsFirstConnect;
        NetState.InputData(CNetSys.DNetSysInputPVPConnected);
        SetWaitWindow(false);
        m_isReconnect = false;
        if (isRestored)
        {
            m_reconnectSuccessCB?.Invoke();
        }
    }

    private bool onPVPConnected(ENETSYSSTATE curState, TransferStateInput input, ENETSYSSTATE dstState)
    {
        // The field is emptied before the call, so a callback that connects anew can leave its own
        // callback there without losing it.
        var first = LoginedCallBack;
        LoginedCallBack = null;
        first?.Invoke(true, CNetSys.Instance.UID);
        // Comes after the first caller's callback; requests already sent on this connection are
        // skipped there.
        RetryLoginSuccess();
        return true;
    }

    /// <summary>The hero is no longer in the place that the area server runs: he leaves it, or enters it anew.</summary>
    private static void OnPVPSvrDisConnect()
    {
        switch (MapMgr.Instance.CurrentMapType)
        {
            case enPworldMapType.enPworldMapType_OnlienFuben:
            case enPworldMapType.enPworldMapType_PVP:
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.pause_ui_window, RessType.RT_FightWindow, true);
                EventSys.Instance.AddEvent(Event.UI_Msg_ExitGame);
                break;
            // Applies only while QiecuoState is neither Out nor End. Otherwise the main city and
            // the mine fall to the default branch, which enters the map again.
            case enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine
                when QiecuoSys.Instance is { QiecuoState: not (TarvoQiecuoState.Out or TarvoQiecuoState.End) }:
                QiecuoSys.Instance.QuitFightScene();
                break;
            case enPworldMapType.enPworldMapType_HorseRace:
                RideMatchSys.Instance?.ExitRideMatch();
                break;
            case enPworldMapType.enPworldMapType_SingleClimbeTower:
            case enPworldMapType.enPworldMapType_SingleHorseRace:
                break;
            default:
                SetWaitWindow(true, 3);
                MapMgr.Instance.ReEnterMap(null);
                break;
        }
    }
}
