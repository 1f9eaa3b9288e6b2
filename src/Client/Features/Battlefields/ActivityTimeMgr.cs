namespace Client;

/// <summary>When a kind of battle is held: today's hours, and how far they have come. All times are seconds of the server's day.</summary>
public sealed class ActivityTimeMgr
{
    private const int Day = 86400;

    private readonly ResCampaign? m_activityCfg;
    private readonly MatchLeftTimeCalculator m_matchTimeCalculator = new();
    private readonly JingZhouBattleMgr m_jzMgr;

    /// <summary>Seconds between two matches.</summary>
    private int matchTime;

    private Action? m_onActivityStart;
    private bool m_isMonitoring;
    private int m_monitorTimerSeq;

    /// <param name="activityCfg">The calendar's own row, which the server may change.</param>
    public ActivityTimeMgr(ResCampaign? activityCfg, JingZhouBattleMgr mgr)
    {
        (m_activityCfg, m_jzMgr) = (activityCfg, mgr);
        InitStaticData();
        m_matchTimeCalculator.SetMatchTimeList(new(5) { matchTime });
        m_matchTimeCalculator.SetMatchTimeInterval(matchTime);
    }

    public int battleTime { get; private set; }

    public int reviveTime { get; private set; }

    private static int Now => TimerSys.Instance.GetCurrentHMSTime();

    private List<ActTime> Hours => m_activityCfg?.time is [{ startTime: not 0 } or { endTime: not 0 }, ..] hours ? hours : [];

    private ActTime? Current => Hours.Find(static hours => hours.startTime <= Now && Now < hours.endTime);

    public void InitStaticData()
    {
        var battles = JingZhouBattleSys.Instance;
        (battleTime, reviveTime, matchTime) = m_jzMgr.GetJingZhouBattleType() switch
        {
            JingZhouBattleType.NormalJingZhou => (ConstantsData.GetIntValue(EnumConstants.JingZhou_BattleTime),
                ConstantsData.GetIntValue(EnumConstants.JingZhou_BattleReadyTime), ConstantsData.GetIntValue(EnumConstants.JingZhou_MatchTime1)),
            JingZhouBattleType.GuildJingZhou => (battles.battleTime, ConstantsData.GetIntValue(EnumConstants.EC_GuildReadySeconds), battles.matchTime),
            _ => (battleTime, reviveTime, matchTime),
        };
    }

    /// <summary>Seconds in which one can still sign up; 0 or less when it is too late.</summary>
    public int GetApplyLeftTime() => Current is { } hours ? hours.startTime + ConstantsData.GetIntValue(EnumConstants.JingZhou_ApplyTime) - Now : 0;

    public int GetCurrentBattleMatchLeftTime() => Current is { } hours ? m_matchTimeCalculator.GetLeftTimeForMatch(Now - hours.startTime) : 0;

    /// <summary>0 outside the hours.</summary>
    public int GetCurrentBattleStartTime() => Current?.startTime ?? 0;

    /// <param name="round">From 1.</param>
    public int GetBattleRoundStartTime(int round) =>
        (JingZhouBattleSys.Instance.battleTime * (round - 1)) + (round * JingZhouBattleSys.Instance.matchTime) + GetCurrentBattleStartTime();

    /// <summary>0 when it is open, -1 when it does not open again.</summary>
    /// <param name="next">After the last hours of today, those of tomorrow count.</param>
    public int GetLeftTimeForActivityStart(bool next)
    {
        var (hours, now) = (Hours, Now);
        if (hours.Count == 0)
        {
            Log.Error("jingzhou battle start time config invalid");
            return -1;
        }
        return hours.Find(one => now < one.endTime) is { } coming ? Math.Max(coming.startTime - now, 0)
            : next ? hours[0].startTime - now + Day
            : -1;
    }

    public bool OnOpenDay() => m_activityCfg?.ifOpen.ElementAtOrDefault((TimerSys.Instance.GetCurrentWeekOfDay() + 6) % 7) == '1';

    /// <summary>Calls back once when it opens today, at once when it is open.</summary>
    public void StartMonitorActivityStart(Action? onActivityStartCallback)
    {
        StopMonitorActivityStart();
        switch (GetLeftTimeForActivityStart(false))
        {
            case < 0:
                Log.Info("no jingzhou activity for today");
                break;
            case 0:
                Log.Info("jingzhou activity already start");
                onActivityStartCallback?.Invoke();
                break;
            case var left:
                Log.Info("jingzhou activity will start in sec:" + left);
                (m_isMonitoring, m_onActivityStart) = (true, onActivityStartCallback);
                m_monitorTimerSeq = TimerSys.Instance.AddTimerEventByLeftTime(OnStart, left);
                break;
        }
    }

    public void StopMonitorActivityStart()
    {
        if (m_isMonitoring)
        {
            TimerSys.Instance.RemoveTimerEvt(m_monitorTimerSeq);
        }
        (m_monitorTimerSeq, m_onActivityStart, m_isMonitoring) = (0, null, false);
    }

    public void Reset() => StopMonitorActivityStart();

    private void OnStart()
    {
        m_onActivityStart?.Invoke();
        StopMonitorActivityStart();
    }
}
