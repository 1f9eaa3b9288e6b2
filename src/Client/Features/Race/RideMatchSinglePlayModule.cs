using RideMatchType = Client.RideMatchSys.RideMatchType;

namespace Client;

/// <summary>Stands in for the server in the race against robots: it makes them, ranks all riders, and ends the race.</summary>
public sealed class RideMatchSinglePlayModule : ISystemModule
{
    private const int RobotsConstant = 911105, GuideCatchesConstant = 930001;
    private const int HeroKey = 0, RobotsInAFrame = 4, TaskDone = 2;

    /// <summary>The best comes first.</summary>
    public readonly List<PassDoorData> RankInfo = [];

    /// <summary>The hero has passed a gate.</summary>
    public bool hero_hasStart;

    private readonly List<SpeedUpData> speedUpList = [];
    private readonly Dictionary<int, Robot> robot_dic = [];
    private readonly Dictionary<long, int> robot_SerialToKey = [];
    private readonly List<int> robot_finishList = [];
    private int robot_max_num, unfinishTime, m_catchNum;
    private bool isGameStart, isGameOver, isGameEarly;
    private RideMatchSys m_parentInstance = null!;
    private Routine? _creation;

    /// <summary>The task that the race is run for.</summary>
    public Task? curTask { get; set; }

    /// <summary>True from the start until the course is left.</summary>
    public bool IsGameStart => isGameStart;

    /// <summary>The result is out.</summary>
    public bool IsGameOver => isGameOver;

    private static double Now => TimerSys.Instance.GetCurrenLocaltDateTime();

    public override void Init()
    {
        (robot_max_num, unfinishTime) = (ConstantsData.GetIntValue(RobotsConstant), ConstantsData.GetIntValue(EnumConstants.EC_SingleRaceSeconds));
        speedUpList.AddRange(TableLoader.Instance.All<ResSaimaRobotSpeedUp>().Select(row => new SpeedUpData(row)));
        var events = EventSys.Instance;
        events.AddHandler(Event.SingleRideMatch_CreateRobots, HandleInitRobots);
        events.AddHandler(Event.SingleRideMatch_StartGame, HandleGameStart);
        events.AddHandler(Event.SingleRideMatch_EndGame, HandleGameOver);
        events.AddHandler(Event.SingleRideMatch_Robot_PassDoor, HandleRobotPassDoor);
        events.AddHandler(Event.SingleRideMatch_Robot_End, HandleRobotEnd);
        events.AddHandler(Event.RideMatch_ReachEarly, HandleGameEndTimeWhenPlayerFinish);
    }

    public override void SetParent(object? instance) => m_parentInstance = (RideMatchSys)instance!;

    public override void Reset()
    {
        if (isGameStart)
        {
            NewPlayerGuideSys.Instance?.ResetHorseMatchGuide();
        }
        UnActiveAllRobots();
        ForgetRiders();
        isGameStart = false;
        isGameOver = false;
        isGameEarly = false;
        hero_hasStart = false;
        m_catchNum = 0;
        curTask = null;
    }

    public override void Release()
    {
        UnActiveAllRobots();
        DestroyAllRobots();
        Reset();
        speedUpList.Clear();
        EventSys.Instance?.RemoveHander(this);
    }

    public void SingleRideMatchStart(RideMatchType type)
    {
        // A second click on the task, while the riders gather, would take the gates from the race.
        if (!RideMatchSys.IsOnCourse)
        {
            m_parentInstance.SelectMatchType(type);
            m_parentInstance.EnterSingleRideMatch();
        }
    }

    public void HandleInitSingleRideMatchLogicInfo() => m_parentInstance.LogicModuleInstance?.InitSingleRideMatchLogicInfo();

    /// <summary>0 for whoever is no robot.</summary>
    public int GetRobotKeyBySerial(long serial) => robot_SerialToKey.GetValueOrDefault(serial);

    public int GetCircleNumBySerail(long serial) => GetCircleNumByRobotkey(GetRobotKeyBySerial(serial));

    public int GetCircleNumByRobotkey(int key) => robot_dic.GetValueOrDefault(key)?.Circle ?? m_parentInstance.LogicModuleInstance?.CurCircleNum ?? 0;

    public int GetHeroIndexInRankInfo() => RankInfo.FindIndex(record => record.robotKey == HeroKey);

    public int GetRobotRidByRobotKey(int key) => key == HeroKey ? (int)CAccMgr.Instance.RID : 0;

    public string GetRobotNameByRobotKey(int key) => (robot_dic.GetValueOrDefault(key)?.robot ?? ActorManager.Instance.GetHeroActor())?.name ?? "";

    public bool IsAnyOneReachDest(PassDoorData? data) => data != null && GetCircleNumByRobotkey(data.robotKey) > m_parentInstance.Laps;

    public bool IsAllReachDest() => robot_finishList.Count > robot_max_num;

    public void ActiveRobots(PlayerActor? actor, bool isActive) => actor?.SendActorComponentEvent(new ActorAIEvent(isActive));

    public void UnActiveAllRobots() => Present().ForEach(actor => ActiveRobots(actor, false));

    public void DestroyAllRobots() => Present().ForEach(actor => ActorManager.Instance.Destroy(actor.m_SerialID, false));

    /// <summary>Somebody has passed a gate.</summary>
    public void UpdateSingleRank(PassDoorData? data)
    {
        if (data == null)
        {
            return;
        }
        RankInfo.Find(record => record.robotKey == data.robotKey)?.Set(data);
        RankInfo.Sort(PassDoorData.CompareData);
        var (heroIndex, isHero) = (GetHeroIndexInRankInfo(), data.robotKey == HeroKey);
        if (heroIndex < 0)
        {
            Log.Error("英雄的排名出问题了！");
            return;
        }
        if (isHero && (data.doorID, m_parentInstance.LogicModuleInstance?.CurCircleNum) != (1, 1))
        {
            HandleSpeedUpRobots(heroIndex);
        }
        m_parentInstance.LogicModuleInstance?.SelfRank = heroIndex + 1;
        EventSys.Instance.AddEventNow(Event.UI_RideMatch_UpdateSelfRank, heroIndex + 1, isHero);
        if (IsAnyOneReachDest(data) && !robot_finishList.Contains(data.robotKey))
        {
            robot_finishList.Add(data.robotKey);
            if (isHero && !isGameOver)
            {
                // Nobody can pass him any more, and he need not wait for the others.
                HandOver();
            }
        }
        if (IsAllReachDest())
        {
            GameOver(RideMatchType.SingleSpeed);
        }
    }

    /// <summary>Keeps the field together.</summary>
    public void HandleSpeedUpRobots(int heroIndex)
    {
        foreach (var (index, record) in RankInfo.Index())
        {
            if (index == heroIndex || speedUpList.Find(entry => entry.isInRange(index - heroIndex)) is not { info: { } row } help
                || !robot_dic.TryGetValue(record.robotKey, out var robot))
            {
                continue;
            }
            TimerSys.Instance.AddTimerEventByLeftTime(
                () =>
                {
                    if (m_parentInstance.IsInSinglePlay && isGameStart && !isGameOver && robot_dic.ContainsValue(robot))
                    {
                        robot.TriggerBuf(help.GetBuffID());
                    }
                },
                row.time);
        }
    }

    public void HeroCatchProp()
    {
        if (++m_catchNum == ConstantsData.GetValue(GuideCatchesConstant))
        {
            EventSys.Instance.AddEvent(Event.CatchEnoughProp);
        }
    }

    public void GameOver(RideMatchType type)
    {
        if (!isGameStart || isGameOver || type != RideMatchType.SingleSpeed || MapMgr.Instance.CurrentMapType != enPworldMapType.enPworldMapType_SingleHorseRace
            || m_parentInstance.LogicModuleInstance is not { } logic)
        {
            return;
        }
        logic.RideMatchEndPushMsg = CreateRankResult();
        logic.HandleClientGameEnd();
        UnActiveAllRobots();
        isGameOver = true;
        if (!robot_finishList.Contains(HeroKey))
        {
            HandOver();
        }
        // The clock would say so only when its time is over, which need not be yet.
        m_parentInstance.LogGameOver();
        NewPlayerGuideSys.Instance.ResetHorseMatchGuide();
    }

    public SCHorseRaceRankPush CreateRankResult()
    {
        var start = (TimerSys.Instance.GetCurrentDateTimeLong() + RideMatchSys.SecondsUntil(m_parentInstance.CurActiveMatch?.m_startEndTime ?? 0)) * 1000;
        SCHorseRaceRankPush result = new();
        result.ranks.AddRange(RankInfo.Select((record, index) => new HorseRaceRankInfo
        {
            rank = index + 1,
            name = GetRobotNameByRobotKey(record.robotKey),
            rid = GetRobotRidByRobotKey(record.robotKey),
            isFinished = GetCircleNumByRobotkey(record.robotKey) > 1 || record.doorID >= 1,
            time = IsAnyOneReachDest(record) ? (int)((record.curTime - start) / 1000) : unfinishTime,
        }));
        return result;
    }

    public void HandleCommitTask()
    {
        if (curTask != null)
        {
            TaskSys.Instance.SetTaskProgress(curTask, TaskDone);
        }
    }

    public void HandleSendRewardMsg() => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_SIGNAL_RACE_REWARD,
        new() { signalRaceReward = new() { self_rank = GetHeroIndexInRankInfo() + 1, is_finish = hero_hasStart } }, null);

    /// <summary>His task and his prize, once in a race.</summary>
    private void HandOver()
    {
        HandleCommitTask();
        HandleSendRewardMsg();
    }

    /// <summary>The robots' actors that the scene still has.</summary>
    private List<PlayerActor> Present() =>
        [.. robot_dic.Values.Select(robot => robot.robot).Where(actor => ReferenceEquals(ActorManager.Instance?.GetActorByID(actor.m_SerialID), actor))];

    private void ForgetRiders()
    {
        _creation?.Stop();
        robot_dic.Clear();
        robot_SerialToKey.Clear();
        robot_finishList.Clear();
        RankInfo.Clear();
    }

    private IEnumerator CreateRobots()
    {
        var (now, count) = (Now, 0);
        foreach (var row in TableLoader.Instance.All<ResSaimaRobot>().Take(robot_max_num))
        {
            long serial = SceneSys.Instance.GetSerailID(-1);
            robot_SerialToKey.TryAdd(serial, row.ID);
            GameActorManager.ThisInstance.OnCreatePlayer(new(row, serial));
            if (ActorManager.Instance.GetActorByID(serial) is PlayerActor actor)
            {
                robot_dic.Add(row.ID, new(actor));
                RankInfo.Add(new(row.ID, 0, now, 0));
                ActiveRobots(actor, false);
            }
            if (++count % RobotsInAFrame == 0)
            {
                yield return null;
            }
        }
        yield return null;
    }

    private void HandleInitRobots()
    {
        ForgetRiders();
        // A finish among players may have set it.
        isGameEarly = false;
        RankInfo.Add(new(HeroKey, 0, Now, 0));
        _creation = GameRoot.StartMonoCoroutine(CreateRobots());
    }

    private void HandleGameStart()
    {
        m_parentInstance.LogGameStart();
        if (isGameStart)
        {
            return;
        }
        foreach (var robot in robot_dic.Values)
        {
            robot.Start();
            ActiveRobots(robot.robot, true);
        }
        isGameStart = true;
        NewPlayerGuideSys.Instance.InitHorseMatchGuide();
    }

    private void HandleGameOver(RideMatchSys.RideMatchType type)
    {
        GameOver(type);
        m_parentInstance.LogGameOver();
        NewPlayerGuideSys.Instance.ResetHorseMatchGuide();
    }

    private void HandleRobotPassDoor(PassDoorData data)
    {
        robot_dic.GetValueOrDefault(data.robotKey)?.PassDoorByID(data);
    }

    private void HandleRobotEnd(int robotKey) => ActiveRobots(robot_dic.GetValueOrDefault(robotKey)?.robot, false);

    private void HandleGameEndTimeWhenPlayerFinish()
    {
        var seconds = ConstantsData.GetIntValue(EnumConstants.EC_AfterRaceFinish);
        if (!isGameEarly && m_parentInstance.CurActiveMatch is { } race && seconds < RideMatchSys.SecondsUntil(race.m_gameEndTime))
        {
            race.m_gameEndTime = RideMatchSys.TimeIn(seconds);
        }
        isGameEarly = true;
    }
}
