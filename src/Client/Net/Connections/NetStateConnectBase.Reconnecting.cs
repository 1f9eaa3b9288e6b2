namespace Client;

/// <summary>What happens when answers stay away: the player is shown that the client waits, then it reconnects, then it asks.</summary>
public partial class NetStateConnectBase
{
    /// <summary>Attempts after the first one, before the player is asked.</summary>
    private const int MAX_AUTO_RECONNECT_TIME = 2;

    /// <summary>Seconds from one attempt to the next.</summary>
    private const float DELTA_RETRY_TIME = 4;

    private static readonly HandleNetTimeOutWindow.CallBack s_backToLogin = () =>
    {
        LoginWindow.m_isVellinLogout = false;
        EventSys.Instance.AddEvent(Event.UI_Msg_LoginOut);
    };

    private int m_stBlockState;
    private int m_mainConnectRetryTimes;
    private double m_lastRetryTimes;
    private bool m_isRetry;
    private bool _hasNewToken;

    /// <summary>The latest try that the player has asked for; 0 once one has worked.</summary>
    private int retrySeq;

    /// <summary>Follows how long the player waits.</summary>
    public BlockCallBack? m_BlockCallBack { get; set; }

    public bool IsRetry() => m_isRetry;

    /// <summary>The connection was lost: starts to reconnect by itself, where that makes sense.</summary>
    public void ResetAutoConnect()
    {
        if (m_isRetry || m_isForceOut || CAccMgr.Instance.m_isKickedOff)
        {
            return;
        }
        if (IsInLogin)
        {
            // Nothing to restore yet. Whoever waits for an answer hears that none will come.
            if (m_mapCallBack.Count > 0)
            {
                FailAll();
                SetWaitWindow(false);
                ShowErrorWindow(false);
            }
            return;
        }
        m_mainConnectRetryTimes = 0;
        _hasNewToken = false;
        m_isRetry = true;
        DisConnect();
        m_lastRetryTimes = Clock.RealTime - DELTA_RETRY_TIME;
    }

    /// <summary>Tells the player that the network is gone and offers to try again.</summary>
    /// <param name="needCheck">Only where the game can't go on without the network.</param>
    public void ShowErrorWindow(bool needCheck)
    {
        // Whoever signs in and reads why it is refused need not hear of the network too.
        if (m_isRetry || (needCheck && !GameStateMgr.Instance.CheckNeedNet()) || (IsInLogin && HandleErrorWindow.m_isOpen))
        {
            return;
        }
        HandleNetTimeOutWindow.AddOkCallBack(m_key, () => HandRetry(0, needCheck));
        // One that has been answered, and only fades out, asks for nobody any more.
        if (!IsInLogin && TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.reconnect_ui_window) is { m_open: true })
        {
            return;
        }
        DisConnect();
        HandleNetTimeOutWindow.m_noCallBack = s_backToLogin;
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.reconnect_ui_window, true, IsInLogin ? 2 : 1);
    }

    /// <summary>The connection is signed in again: everything without an outcome is sent once more, in its old order.</summary>
    public void RetryLoginSuccess()
    {
        if (m_isRetry && m_mainConnectRetryTimes > 1)
        {
            SetWaitWindow(false);
        }
        m_isRetry = false;
        retrySeq = 0;
        HandleNetTimeOutWindow.RemoveOkCallBack(m_key);
        var changesMap = false;
        foreach (var record in m_mapCallBack.Values.OrderBy(record => record.m_req.head!.seq).ToArray())
        {
            if (record.SentOn == NetConnection.Attempt)
            {
                continue;
            }
            var command = (CS_CMD)record.m_req.head!.cmd;
            var isMapChange = MapMgr.CheckIsChangeMapCmd(command);
            // A second change of map would contradict the first, and an old heartbeat tells an old time.
            if (command == CS_CMD.CS_LOGIC_CMD_HEARTBEAT || (isMapChange && changesMap))
            {
                m_mapCallBack.Remove(record.m_req.head.seq);
                _failed.Enqueue(record);
                continue;
            }
            changesMap |= isMapChange;
            Send(record);
        }
    }

    /// <summary>The token was refused: the attempt doesn't count, and the next one follows at once. Only once for each loss.</summary>
    protected void RetryWithNewToken()
    {
        if (m_isRetry && !_hasNewToken)
        {
            _hasNewToken = true;
            m_mainConnectRetryTimes--;
            m_lastRetryTimes = Clock.RealTime - DELTA_RETRY_TIME;
        }
    }

    private static bool IsInLogin => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState && !CAccMgr.Instance.HasPlayer;

    private void WatchRequests()
    {
        var state = 0;
        var isLate = false;
        foreach (var record in m_mapCallBack.Values)
        {
            if (!record.m_op.m_hasRspMsg)
            {
                continue;
            }
            var isSeen = record.m_op.m_startBlock > 0 && record.IsOlderThan(record.m_op.m_startBlock);
            state = Math.Max(state, isSeen ? 2 : 1);
            isLate |= record.SentOn == NetConnection.Attempt && record.IsOlderThan(record.m_op.m_timeout);
        }
        // Once the player has been made to wait, it lasts until nothing is awaited any more.
        if (state == 1 && m_stBlockState == 2)
        {
            state = 2;
        }
        if (state != m_stBlockState)
        {
            (var before, m_stBlockState) = (m_stBlockState, state);
            m_BlockCallBack?.Invoke(before, state);
        }
        if (isLate && !m_isRetry && CheckConnected())
        {
            Log.Warning($"{NetConnection.Name}: no answer in time");
            ResetAutoConnect();
        }
    }

    private void UpdateRetryTimes()
    {
        if (m_isRetry && Clock.RealTime - m_lastRetryTimes >= DELTA_RETRY_TIME)
        {
            TryAutoConnect();
        }
    }

    private void TryAutoConnect()
    {
        if (m_mainConnectRetryTimes > MAX_AUTO_RECONNECT_TIME && GameStateMgr.Instance.CheckNeedNet())
        {
            m_isRetry = false;
            SetWaitWindow(false);
            ShowErrorWindow(true);
            return;
        }
        if (m_mainConnectRetryTimes > 0 && GameStateMgr.Instance.CheckNeedNet())
        {
            // A loss that the first attempt mends is not worth a word.
            SetWaitWindow(true);
        }
        m_mainConnectRetryTimes++;
        m_lastRetryTimes = Clock.RealTime;
        Reconnect();
    }

    private void Reconnect()
    {
        DisConnect();
        m_isReconnect = true;
        m_reLoginCallBack();
    }

    /// <summary>The player wants to try again: two attempts, then the question comes back.</summary>
    private void HandRetry(int times, bool needCheck)
    {
        var retry = ++retrySeq;
        Reconnect();
        if (!needCheck || GameStateMgr.Instance.CheckNeedNet())
        {
            SetWaitWindow(true);
        }
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                if (retry != retrySeq)
                {
                    return;
                }
                if (CheckConnected())
                {
                    SetWaitWindow(false);
                }
                else if (times == 0)
                {
                    HandRetry(1, needCheck);
                }
                else
                {
                    SetWaitWindow(false);
                    ShowErrorWindow(needCheck);
                }
            },
            DELTA_RETRY_TIME);
    }

    protected static void SetWaitWindow(bool open, int state = 2) =>
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.wait_ui_window, RessType.RT_CommonWindow, open, open ? state : 0);
}
