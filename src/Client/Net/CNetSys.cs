namespace Client;

/// <summary>
/// The way to the game servers. Systems and windows send their requests here and register for pushes; both reach them on the main
/// thread. Signing in leads from the directory over the router to a logic server.
/// </summary>
[RegisterSystem(typeof(CNetSys), isInitNeed: true)]
public sealed partial class CNetSys : TCoreSystem<CNetSys>, IInitializeable, IUpdateable, IResetable
{
    private const int WaitWindowReconnecting = 2;
    private const int MoneyWindowGold = 100000;

    private readonly HashSet<int> m_luaCmdSet = [];
    private readonly LogicNetStateConnect m_netStateConnect = new("Login");
    private readonly CEasyNetConnection m_RouterConnection = new("router");
    private readonly CProtoNetConnect<tarvo_dir.CSPackage, tarvo_dir.SCPackage> m_DirConnection = new("dir");
    private bool m_hasInit;

    public LogicNetStateConnect NetStateConnect => m_netStateConnect;

    /// <summary>Follows how long the player waits for answers.</summary>
    public BlockCallBack? m_BlockCallBack
    {
        set => m_netStateConnect.m_BlockCallBack = value;
    }

    /// <summary>Everybody else's start may send requests already.</summary>
    public override int GetExecuteOrder(SystemModuleType type) =>
        base.GetExecuteOrder(type) - (type == SystemModuleType.Initializeable ? 1 : 0);

    public void Init()
    {
        if (m_hasInit)
        {
            return;
        }
        m_hasInit = true;
        InitDirectory();
        InitLogin();
    }

    public void Update()
    {
        m_netStateConnect.Update();
        m_RouterConnection.Update();
        m_DirConnection.Update();
    }

    public void Reset() => m_netStateConnect.Reset();

    public void Release()
    {
        m_netStateConnect.DisConnect();
        m_RouterConnection.Disconnect(true);
        m_DirConnection.Disconnect(true);
    }

    /// <summary>Sends a request to the logic server. Exactly one of the two callbacks follows, also across a reconnection.</summary>
    /// <param name="body">With the one field of the request set. It may be filled again after the call.</param>
    /// <param name="dCallBack">Gets the answer when its error number is 0. Its object owns the request, see <see cref="RemoveHander"/>.</param>
    /// <param name="is_special_cbk">Has no effect.</param>
    /// <param name="failCallBack">Gets the answer that tells an error, or error 19 when none will come.</param>
    /// <param name="canAbandon">No answer is expected; without a connection the request fails at once.</param>
    /// <param name="is_cbk_after_error_window">The failure is reported once the player has confirmed the next message box.</param>
    /// <param name="needPopErrWindow">An error that nobody handles is shown as a tip.</param>
    /// <param name="needCheckNetConnect">While the client reconnects, the player sees that this request waits.</param>
    /// <param name="notConnectCB">Called in that case.</param>
    /// <param name="seq">0 for the next number. Scripts number their requests themselves, oddly.</param>
    public void SendNetMsg(
        CS_CMD cmd, CSPackageBody? body, NetMsgCallBack? dCallBack, bool is_special_cbk, NetMsgSpecialFailCallBack? failCallBack,
        bool canAbandon = false, bool is_cbk_after_error_window = false, CNetSendOption? op = null, bool needPopErrWindow = true,
        bool needCheckNetConnect = true, NetMsgFailCallBack? notConnectCB = null, int seq = 0) =>
        m_netStateConnect.SendNetMsg(
            cmd, body, dCallBack, failCallBack, canAbandon, is_cbk_after_error_window, op, needPopErrWindow, needCheckNetConnect,
            () =>
            {
                notConnectCB?.Invoke();
                if (GameStateMgr.Instance.CheckNeedNet())
                {
                    SetWaitWindow(true, WaitWindowReconnecting);
                }
            },
            seq);

    /// <summary>The short form, for senders that need not know why a request has failed.</summary>
    public void SendNetMsg(
        CS_CMD cmd, CSPackageBody? body, NetMsgCallBack? dCallBack, NetMsgFailCallBack? failCallBack = null, bool canAbandon = false,
        bool is_cbk_after_error_window = false, CNetSendOption? op = null, bool needPopErrWindow = true, bool needCheckNetConnect = true,
        NetMsgFailCallBack? notConnectCB = null) =>
        SendNetMsg(
            cmd, body, dCallBack, false, failCallBack == null ? null : _ => failCallBack(), canAbandon, is_cbk_after_error_window, op,
            needPopErrWindow, needCheckNetConnect, notConnectCB);

    /// <summary>The failure callback of whoever only logs a refusal. A player who signs out before the answer is no fault.</summary>
    public static NetMsgSpecialFailCallBack LogRefusal(string text) => answer =>
    {
        if (CDealerCBOP.IsRefusal(answer))
        {
            Log.Error(text);
        }
    };

    /// <summary>Registers for all that the logic server sends under a command. The same method of one object is kept once.</summary>
    public void RegisterMsgHandler(CS_CMD Cmd, NetMsgCallBack dCallBack) => m_netStateConnect.RegisterMsgHandler(Cmd, dCallBack);

    /// <summary>Drops all push handlers and requests of an object. Windows call this when they close, systems when they leave.</summary>
    public void RemoveHander(object target) => m_netStateConnect.RemoveHander(target);

    /// <summary>From now on scripts get what the server sends by itself under this command, its body as it came.</summary>
    public void AddLuaCMD(int cmd)
    {
        lock (m_luaCmdSet)
        {
            m_luaCmdSet.Add(cmd);
        }
    }

    /// <summary>Safe from any thread.</summary>
    public bool IsLuaCMD(int cmd)
    {
        lock (m_luaCmdSet)
        {
            return m_luaCmdSet.Contains(cmd);
        }
    }

    /// <summary>Logs lines here and at the server.</summary>
    public void SendImportantLog(string[]? stringArray)
    {
        if (stringArray is not { Length: > 0 })
        {
            return;
        }
        var log = new CSClientLogReq();
        foreach (var line in stringArray)
        {
            Log.Error(line);
            log.context.Add(line);
        }
        SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_CLIENT_LOG, new() { ClientLogReq = log }, null, canAbandon: true, op: new(false), needPopErrWindow: false);
    }

    /// <summary>Tells the player that the network is gone.</summary>
    /// <param name="needCheck">Only where the game can't go on without it.</param>
    public void ShowErrorWindow(bool needCheck = true) => m_netStateConnect.ShowErrorWindow(needCheck);

    /// <summary>Tells the player that the gold does not suffice.</summary>
    public void ShowYaoqianshuWindow(int times)
    {
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.money_notenough_ui_window, true, MoneyWindowGold);
        const NewPlayerGuideConditionType Condition = NewPlayerGuideConditionType.MoneyLack;
        if (NewPlayerGuideSys.Instance?.IsNeedTrigger(Condition) == true)
        {
            NewPlayerGuideSys.Instance.Trigger(Condition, ["1"]);
        }
    }

    public bool CheckConnected() => m_netStateConnect.CheckConnected();

    /// <summary>Closes the logic connection. It stays closed until someone signs in again.</summary>
    public void DisConnect() => m_netStateConnect.DisConnect();

    public bool IsRetry() => m_netStateConnect.IsRetry();

    public void ResetAutoConnect() => m_netStateConnect.ResetAutoConnect();

    public bool IsOutOfHeatBeatTime() => m_netStateConnect.NetConnection.IsOutOfHeatBeatTime();

    private static void SetWaitWindow(bool open, int state = 0) =>
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.wait_ui_window, RessType.RT_CommonWindow, open, state);
}
