namespace Client;

public sealed partial class TimerSys
{
    private const int HeartbeatTimeOut = 8000;

    /// <summary>The server starts a new day at 05:20; each client asks some seconds later.</summary>
    private const int DailyResetTime = (5 * 3600) + (20 * 60);

    private readonly SCHeartBeat ms_heartbeat_p = new();
    private readonly CSPackageBody ms_body_p = new();
    private readonly CNetSendOption _heartbeatOption = new(true, -1, HeartbeatTimeOut);
    private int m_seq;
    private int m_random5AMOffsetTime = 1;
    private int m_normalSendHeartDeltaTime = 10000;
    private double _lastHeartbeat;
    private double _heartbeatSent;
    private bool m_beginSendHeart, _hasNewDay;
    private DateTime m_lastResetSysData5AMTime = UTC_Start;

    public void BeginSendHeart() => m_beginSendHeart = true;

    /// <summary>Asks the server for its time with the next frame: its clock may have been set.</summary>
    public void AskForTime() => _lastHeartbeat = double.MinValue;

    /// <summary>The shared heartbeat message, stamped with the local clock.</summary>
    public SCHeartBeat GetTimeHeart()
    {
        ms_heartbeat_p.smtime = (long)m_currentLocalTime;
        return ms_heartbeat_p;
    }

    /// <summary>The server's number for the kind of the fight under way; 0 for one that it doesn't time.</summary>
    public Func<int>? KindOfFight { get; set; }

    /// <summary>Tells the server that a fight pauses (1) or goes on (2).</summary>
    public void SendPauseTimeReq(int isPause)
    {
        var pause = new CSPworldPauseReq { status = isPause, type = KindOfFight?.Invoke() ?? 0 };
        CNetSys.Instance?.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_PWORLD_PAUSE, new CSPackageBody { pworldPauseReq = pause },
            static _ => Log.Info("sendPauseFightReq Rec Success"), canAbandon: true, op: new CNetSendOption(true, -1, HeartbeatTimeOut));
    }

    /// <summary>Plans the next daily reset; an earlier plan is void.</summary>
    public void Add5AMEvent()
    {
        // Who has just signed in gets the data of this day. After a lost line he may still have those of the last.
        m_lastResetSysData5AMTime = m_lastResetSysData5AMTime == UTC_Start ? GetCurrentDate() : m_lastResetSysData5AMTime;
        var generation = ++m_seq;
        var day = SecondsOfServerDay();
        var target = DailyResetTime + m_random5AMOffsetTime;
        var destination = GetCurrentDateTimeLong() - day + target + (target >= day ? 0 : SecondsOfDay);
        AddTimerEventByDestTime(
            () =>
            {
                if (m_seq == generation)
                {
                    HandleResetSysData5AM();
                    AddTimerEventByLeftTime(Add5AMEvent, 1);
                }
            },
            destination);
    }

    private void SendDueHeartbeat()
    {
        if (!m_beginSendHeart || m_currentLocalTime - _lastHeartbeat < m_normalSendHeartDeltaTime)
        {
            return;
        }
        _lastHeartbeat = m_currentLocalTime;
        ms_body_p.heartbeat = GetTimeHeart();
        _heartbeatSent = GetLocalMilliseconds();
        CNetSys.Instance?.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_HEARTBEAT, ms_body_p, OnHeartbeat, true, OnHeartbeat, op: _heartbeatOption, needPopErrWindow: false);
    }

    private void OnHeartbeat(SCPackage msg)
    {
        if (msg.body?.heartbeat is { } beat)
        {
            var now = GetLocalMilliseconds();
            m_currentDateTime = beat.smtime + (long)((now - _heartbeatSent) / 2);
            m_currentDateTimeOffset = m_currentDateTime - now;
            m_beginSendHeart = true;
            if (_hasNewDay)
            {
                _hasNewDay = false;
                AddTimerEventByLeftTime(HandleResetSysData5AM, m_random5AMOffsetTime);
            }
        }
    }

    /// <summary>The server has begun a new day. This clock may be behind, so it is set first.</summary>
    private void OnClearEnd(SCPackage msg)
    {
        _hasNewDay = true;
        AskForTime();
    }

    private void HandleResetSysData5AM()
    {
        var now = GetCurrentDate();
        if (DayOf(now) == DayOf(m_lastResetSysData5AMTime) || m_lastResetSysData5AMTime == UTC_Start)
        {
            return;
        }
        m_lastResetSysData5AMTime = now;
        AddWaitUntilEvent(
            () =>
            {
                if (m_lastResetSysData5AMTime == now)
                {
                    AskForDailyData();
                }
            },
            () => m_lastResetSysData5AMTime != now || CNetSys.Instance?.CheckConnected() == true);

        static DateTime DayOf(DateTime time) => time.AddHours(-5).Date;
    }

    private void AskForDailyData()
    {
        var answers = new Dictionary<int, SCPackage>();
        Ask(CS_CMD.CS_LOGIC_CMD_INFO_NEW);
        Ask(CS_CMD.CS_LOGIC_CMD_WEAK_INFO_NEW);

        void Ask(CS_CMD command) =>
            CNetSys.Instance?.SendNetMsg(
                command, null,
                msg =>
                {
                    answers[(int)command] = msg;
                    if (answers.Count == 2)
                    {
                        EventSys.Instance.AddEventNow(Event.SysResetEvt5AM, answers);
                    }
                },
                needPopErrWindow: false, needCheckNetConnect: false);
    }

    private void OnGamePause(bool pauses)
    {
        SendPauseTimeReq(pauses ? 1 : 2);
    }
}
