using static Client.RideMatchSys;

namespace Client;

/// <summary>The race's clock: it counts down, starts the race, tells of its end, and takes the hero away some time after.</summary>
public sealed class RideMatchTimeModule : ISystemModule
{
    private const int Grace = 10;

    private readonly int RideMatchQuitWaitTime = ConstantsData.GetIntValue(EnumConstants.EC_LeaveRaceWait);

    /// <summary>How many last seconds are counted down.</summary>
    private readonly float ConstantData_EndTime = 20;

    private RideMatchSys m_parentInstance = null!;
    private float m_secCountTime;

    public override void Init() => Reset();

    public override void SetParent(object? instance) => m_parentInstance = (RideMatchSys)instance!;

    public override void Reset() => m_secCountTime = 0;

    public override void Update() => UpdateTime();

    /// <summary>Only for the race that is ridden: the end of one that is held elsewhere must not take the hero off this course.</summary>
    public void UpdateTime()
    {
        if (!IsOnCourse || m_parentInstance.CurActiveMatch is not { } race)
        {
            return;
        }
        m_secCountTime += Clock.Delta;
        var isSecond = m_secCountTime >= 1;
        if (isSecond)
        {
            m_secCountTime = 0;
            UpdateSignTime(race);
            UpdateStarTime(race);
        }
        // By the clock that tells the whole seconds: with another, the time would jump back now and then.
        UpdateGameTime(race, (float)(TimerSys.Instance.GetCurrentDoubleTime() % 1), isSecond);
    }

    public void UpdateSignTime(MatchSysInfo record)
    {
        if (SecondsUntil(record.m_signEndTime) is >= 0 and var left)
        {
            EventSys.Instance.AddEventNow(Event.UI_RideMatch_CountTime, RideMatchCountTimeType.Sign, left);
        }
    }

    public void UpdateStarTime(MatchSysInfo record)
    {
        if (SecondsUntil(record.m_startEndTime) is >= 0 and var left && SecondsUntil(record.m_signEndTime) <= 0)
        {
            EventSys.Instance.AddEventNow(Event.UI_RideMatch_CountTime, RideMatchCountTimeType.Start, left);
            if (left == 0)
            {
                StartGame();
            }
        }
    }

    /// <param name="singleSys">The race.</param>
    /// <param name="useTime">What has passed of this second.</param>
    /// <param name="isSecUpate">A second is full in this frame.</param>
    public void UpdateGameTime(MatchSysInfo singleSys, float useTime, bool isSecUpate)
    {
        if (singleSys.m_gameEndTime < 1)
        {
            return;
        }
        var (events, left) = (EventSys.Instance, SecondsUntil(singleSys.m_gameEndTime));
        if (left < 0 || singleSys.IsInSign())
        {
            if (isSecUpate && left < -RideMatchQuitWaitTime - Grace)
            {
                CheckGameEndProcess(singleSys);
            }
            if (left <= 0)
            {
                events.AddEventNow(Event.SingleRideMatch_EndGame, singleSys.m_matchType);
            }
            return;
        }
        if (isSecUpate)
        {
            if (left <= ConstantData_EndTime)
            {
                events.AddEvent(Event.UI_RideMatch_CountTime, RideMatchCountTimeType.End, left);
            }
            CheckSceneConfigLegal(singleSys);
        }
        events.AddEvent(Event.UI_RideMatch_CountTime, RideMatchCountTimeType.Game, (int)((useTime - SecondsUntil(singleSys.m_startEndTime)) * 100));
    }

    /// <summary>Who came late, or whose second of the start was lost, starts now.</summary>
    public void CheckSceneConfigLegal(MatchSysInfo record)
    {
        if (record.IsInGame() && m_parentInstance.LogicModuleInstance is { CurCircleNum: 0 })
        {
            StartGame();
        }
    }

    public void CheckGameEndProcess(MatchSysInfo record)
    {
        if (!record.IsInMatchTimeZone() && IsOnCourse)
        {
            m_parentInstance.ExitRideMatch();
        }
    }

    public void StartGame()
    {
        if (m_parentInstance.LogicModuleInstance is not { CurCircleNum: not 1 } logic)
        {
            return;
        }
        logic.CurCircleNum = 1;
        (logic as RideMatchSpeedLogicModule)?.ClearCatchPropList();
        EventSys.Instance.AddEventNow(Event.RideMatch_NewCircleStart, 1, null);
        EventSys.Instance.AddEventNow(m_parentInstance.IsInSinglePlay ? Event.SingleRideMatch_StartGame : Event.RideMatch_StartGame);
    }
}
