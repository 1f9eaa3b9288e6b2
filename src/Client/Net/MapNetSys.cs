namespace Client;

/// <summary>
/// The way to the area server, which runs the scenes, fights and battles that players share. The map system connects it and allows
/// requests once the area server has let the hero in.
/// </summary>
[RegisterSystem(typeof(MapNetSys), isInitNeed: true)]
public sealed class MapNetSys : TCoreSystem<MapNetSys>, IInitializeable, IUpdateable, IResetable
{
    /// <summary>Seconds between heartbeats.</summary>
    private const float PVP_HEARTBEAT_TIME = 10;

    private const int ConnectionRestoredText = 1600043;

    private readonly MapNetStateConnect m_netStateConnect = new("MapNet");
    private readonly CNetSendOption _heartbeatOption = new(true, -1, 10000);
    private bool m_isInWar;
    private double m_lastSendTime;
    private bool m_isSendHeartBeatIng;

    /// <summary>The area server has let the hero in: requests are sent.</summary>
    public bool m_canSendMsg { get; set; }

    public void Init()
    {
        var connection = new CEasyNetConnection("pvp", m_netStateConnect.IsForScripts)
        {
            m_fnDisconnectedCB = () =>
            {
                m_netStateConnect.NetState.InputData(CNetSys.DNetSysInputDisconnected);
                m_netStateConnect.ResetAutoConnect();
            },
        };
        m_netStateConnect.Init(connection, Reconnect, CNetSys.Instance.IsLuaCMD, OnReconnectSuccess);
    }

    public void Release() => CloseConnect();

    public void Reset() => CloseConnect();

    public void Update()
    {
        m_netStateConnect.Update();
        UpdateHeartBeatTime();
    }

    /// <summary>Connects to an area server. When that fails it is tried again, and the player is asked at last.</summary>
    /// <param name="connectCallBack">Called with true once the area server has accepted the account.</param>
    /// <param name="reqNetMsg">Called at once.</param>
    public void CreateConnect(string ip, int port, ConnectCallBack? connectCallBack, Action? reqNetMsg = null)
    {
        m_netStateConnect.m_isReconnect = false;
        m_netStateConnect.FailAll();
        m_netStateConnect.ConnectToPVPServer(ip, port, connected =>
        {
            m_isInWar = true;
            m_lastSendTime = Clock.RealTime;
            connectCallBack?.Invoke(connected);
        });
        reqNetMsg?.Invoke();
    }

    public bool CheckIsConnected() => m_netStateConnect.CheckConnected();

    /// <summary>Leaves the area server for good.</summary>
    public void CloseConnect()
    {
        m_netStateConnect.Leave();
        m_netStateConnect.LoginedCallBack = null;
        m_canSendMsg = false;
        m_isInWar = false;
        m_isSendHeartBeatIng = false;
    }

    /// <summary>Sends a request to the area server. While the hero is not let in, only forced ones go; others fail.</summary>
    /// <param name="needErrowWindow">An error that nobody handles is shown as a tip.</param>
    public void SendMsgToPVPSrv(
        CS_CMD cmd, CSPackageBody? body, NetMsgCallBack? sucCB = null, NetMsgSpecialFailCallBack? failCB = null,
        NetMsgFailCallBack? notConnectCB = null, bool canAbandon = false, bool needErrowWindow = true, CNetSendOption? op = null,
        bool isForceSend = false)
    {
        if (m_canSendMsg || isForceSend)
        {
            m_netStateConnect.SendNetMsg(cmd, body, sucCB, failCB, canAbandon, false, op, needErrowWindow, false, notConnectCB, 0);
        }
        else
        {
            failCB?.Invoke(CDealerCBOP.Failure((int)cmd, 0));
        }
    }

    /// <summary>Sends a script's request to the area server; scripts number their requests themselves.</summary>
    public void SendMsgToPVPSrv(
        int cmd, CSPackageBody? body, NetMsgCallBack? sucCB, NetMsgSpecialFailCallBack? failCB, NetMsgFailCallBack? notConnectCB,
        bool canAbandon, bool needErrowWindow, CNetSendOption? op, int seq)
    {
        if (m_canSendMsg)
        {
            m_netStateConnect.SendNetMsg((CS_CMD)cmd, body, sucCB, failCB, canAbandon, false, op, needErrowWindow, false, notConnectCB, seq);
        }
        else
        {
            failCB?.Invoke(CDealerCBOP.Failure(cmd, seq));
        }
    }

    /// <summary>Registers for all that the area server sends under a command.</summary>
    public void RegPvpPush(CS_CMD cmd, NetMsgCallBack cb) => m_netStateConnect.RegisterMsgHandler(cmd, cb);

    /// <summary>Drops all push handlers and requests of an object.</summary>
    public void RemoveByTarget(object target) => m_netStateConnect.RemoveHander(target);

    /// <summary>Whether the place may still be entered after a lost connection: a race that is over may not.</summary>
    public bool IsCanReEnter() =>
        MapMgr.Instance.CurrentMapType != enPworldMapType.enPworldMapType_HorseRace
        || RideMatchSys.Instance?.CurActiveMatch?.IsInMatchTimeZone() == true;

    private void Reconnect()
    {
        if (CNetSys.Instance.NetStateConnect.m_isForceOut)
        {
            return;
        }
        var map = MapMgr.Instance;
        if (!string.IsNullOrEmpty(map.CurrentNetIP) && !m_netStateConnect.IsFirstConnect)
        {
            m_netStateConnect.ConnectToPVPServer(map.CurrentNetIP, map.CurrentPort, null);
        }
        else
        {
            m_netStateConnect.ReconnectToPVPServer();
        }
    }

    private void OnReconnectSuccess()
    {
        m_isSendHeartBeatIng = false;
        var map = MapMgr.Instance;
        if (map.CurrentMapType is enPworldMapType.enPworldMapType_OnlienFuben or enPworldMapType.enPworldMapType_AcrossBoss)
        {
            // The fight went on without this player.
            BaseUI.ShowTips(ConnectionRestoredText);
            SceneSys.Instance?.curSceneController?.GiveupAndQuitFuben();
            return;
        }
        if (!IsCanReEnter())
        {
            return;
        }
        if (map.CurrentMapIsOnlion && map.CurrentMapType is not (enPworldMapType.enPworldMapType_WeaponKingWaiting
            or enPworldMapType.enPworldMapType_WeaponKingTangle or enPworldMapType.enPworldMapType_WeaponKingArena
            or enPworldMapType.enPworldMapType_Jingzhou))
        {
            map.ReEnterMap(null);
        }
        EventSys.Instance.AddEvent(Event.MapNetReconnectSuccess);
    }

    private void UpdateHeartBeatTime()
    {
        var idle = Clock.RealTime - m_lastSendTime;
        if (idle >= PVP_HEARTBEAT_TIME && !m_isSendHeartBeatIng)
        {
            SendPVPHeartBeat();
        }
        else if (idle >= PVP_HEARTBEAT_TIME * 2)
        {
            // When the answer puts the hero out of the place, nobody hears of the heartbeat itself.
            (m_isSendHeartBeatIng, m_lastSendTime) = (false, Clock.RealTime);
        }
    }

    private void SendPVPHeartBeat()
    {
        if (!m_isInWar || !m_canSendMsg)
        {
            return;
        }
        m_isSendHeartBeatIng = true;
        SendMsgToPVPSrv(
            CS_CMD.CS_LOGIC_CMD_HEARTBEAT, new() { heartbeat = TimerSys.Instance.GetTimeHeart() }, OnHeartBeat, OnHeartBeat,
            needErrowWindow: false, op: _heartbeatOption);
    }

    private void OnHeartBeat(SCPackage msg)
    {
        m_isSendHeartBeatIng = false;
        m_lastSendTime = Clock.RealTime;
    }
}
