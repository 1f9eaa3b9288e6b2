namespace Client;

/// <summary>The battle for Jing Province against robots, which the client runs itself. The hero fights on side 2, and a task brings him here.</summary>
[RegisterSystem(typeof(SingleJingZhouBattleSys), isInitNeed: false)]
public sealed partial class SingleJingZhouBattleSys : TCoreSystem<SingleJingZhouBattleSys>, IInitializeable, IResetable
{
    private const int HeroSide = 2;

    private readonly BattleInfo m_battleInfo = new();
    private readonly PlayerScoreInfo m_scoreInfo = new();
    private readonly BattleResult m_result = new();
    private readonly Dictionary<long, AIRobot> m_robotDic = [];
    private int killsCombo, killScore, winScore;
    private List<PlayerScoreInfo> m_rankInfo = [];
    private Task? m_task;
    private bool needSortRankInfo, _isUnderWay;

    /// <summary>The second of the day at which the battle began; 0 before.</summary>
    public int m_startTime { get; internal set; }

    /// <summary>The second of the day at which the battle began; before that the end of time, so that nobody strikes yet.</summary>
    public int StartTime => m_startTime == 0 ? int.MaxValue : m_startTime;

    private static SceneActor? Hero => ActorManager.Instance?.GetHeroActor();

    public void Init() { }

    /// <summary>Whoever signs out in the middle of it gets his picture back.</summary>
    public void Reset() => End();

    public void StartSingleJingZhou(Task? task)
    {
        const int OnlyMap = 1;
        (m_task, needSortRankInfo, m_startTime) = (task, false, 0);
        Begin();
        InitData();
        InitBattleInfo();
        InitPlayerScoreInfo();
        InitRankInfo();
        if (Hero is { attributeComponent.IsRideMount: true })
        {
            MountSys.Instance.ExecuteChangeMount(false, false, null);
        }
        MapMgr.Instance.GoToMap(new(enPworldMapType.enPworldMapType_SingleJingZhou, OnlyMap), HandleEnterSingleJingzhou, false);
    }

    public void InitData()
    {
        killsCombo = ConstantsData.GetIntValue(EnumConstants.JingZhou_1stComboKillNum);
        killScore = ConstantsData.GetIntValue(EnumConstants.SingleJingZhou_Score);
        winScore = ConstantsData.GetIntValue(EnumConstants.JingZhou_WinnerScoreAdd);
    }

    public void InitBattleInfo()
    {
        m_battleInfo.name = TextData.GetText(EnumText.ET_BattleOfJing);
        m_battleInfo.teamName1 = TextData.GetText(EnumText.ET_RedSide);
        m_battleInfo.teamName2 = TextData.GetText(EnumText.ET_BlueSide);
        m_battleInfo.leftTime = ConstantsData.GetIntValue(EnumConstants.SingleJingZhou_BattleTime);
        (m_battleInfo.readyLeftTime, m_battleInfo.myTeamId) = (0, HeroSide);
        m_battleInfo.finishTime = TimerSys.Instance.GetCurrentDateTimeLong() + m_battleInfo.leftTime;
        m_battleInfo.myInfo = new() { myRank = 1, info = m_scoreInfo };
        m_battleInfo.teamInfo = new();
    }

    public void InitPlayerScoreInfo()
    {
        var line = m_scoreInfo;
        line.rank = 1;
        line.playerId = Hero?.m_SerialID ?? CAccMgr.Instance.RID;
        line.playerName = CAccMgr.Instance.Name;
        line.teamId = HeroSide;
        line.isHero = true;
        line.score = 0;
        line.killsCombo = 0;
        line.kills = 0;
        line.maxCombo = 0;
        line.roleInfo = new(GetHeroLevel(), GetHeroIcon());
    }

    public void InitRankInfo() => m_rankInfo = [m_scoreInfo];

    /// <summary>The scene is there, and now its robots come.</summary>
    public void InitAIRobt()
    {
        m_robotDic.Clear();
        List<ScenePlayerData> robots = [];
        foreach (var row in TableLoader.Instance.All<ResJingZhouRobot>())
        {
            long rid = SceneSys.Instance.GetSerailID(-1);
            m_robotDic.Add(rid, new(row, InitAIScoreInfo(rid, row)));
            robots.Add(new(row, rid));
        }
        GameActorManager.ThisInstance.CreatePlayerList(robots);
    }

    public PlayerScoreInfo InitAIScoreInfo(long rid, ResJingZhouRobot robot)
    {
        PlayerScoreInfo line = new()
        {
            rank = m_rankInfo.Count + 1,
            playerId = rid,
            playerName = robot.name,
            teamId = robot.camp,
            roleInfo = PlayerRoleInfo.Of(robot.level, robot.fashion),
        };
        m_rankInfo.Add(line);
        return line;
    }

    /// <summary>The hero is there too: he runs, and fights by himself from the start.</summary>
    public void HandleEnterSingleJingzhou()
    {
        Begin();
        m_startTime = TimerSys.Instance.GetCurrentHMSTime();
        // Loading took some of the time.
        m_battleInfo.finishTime = TimerSys.Instance.GetCurrentDateTimeLong() + m_battleInfo.leftTime;
        AddSpeedBuff();
        EnableAI(Hero, true);
    }

    public void AddSpeedBuff()
    {
        const int SecondWind = 301016;
        if (Hero is { } hero)
        {
            hero.SendActorComponentEvent(new ActorAddLoclBuffEvent(
                new() { m_buffId = SecondWind, m_causeType = BuffCauseType.Other, m_targetActor = hero, m_fromActor = hero }));
        }
    }

    public void EnableAI(SceneActor? actor, bool isOn) => actor?.GetActorComponent<ActorAIComponent>()?.SetAIEnable(isOn);

    /// <summary>For a robot outside the common start.</summary>
    public SceneActor? CreateAIRobot(long rid, ResJingZhouRobot robot) => GameActorManager.ThisInstance.CreatePlayer(new()
    {
        m_SerialID = rid,
        m_PrefabID = (uint)robot.fashion,
        m_Position = Vector3Util.Vector3(robot.bornPos),
        m_Rotation = new(0, robot.bornRotY, 0),
        m_playerData = new PlayerData(robot.name, robot.level, true),
        m_pointType = PointType.PT_Player,
        m_name = robot.name,
        m_SyncLoading = true,
    });

    /// <summary>A robot is one of the hero's side; the hero himself is none.</summary>
    public bool IsTeamMate(SceneActor actor) => IsTeamMate(GetResRobotByRid(actor.m_SerialID));

    public bool IsTeamMate(ResJingZhouRobot? robot) => robot?.camp == HeroSide;

    public ResJingZhouRobot? GetResRobotByRid(long rid) => m_robotDic.GetValueOrDefault(rid)?.res;

    /// <summary>1 for the red side, 2 for the blue one, on which the hero is.</summary>
    public int GetTeamIDByRid(long rid) => GetResRobotByRid(rid)?.camp ?? HeroSide;

    public int GetHeroLevel() => CAccMgr.Instance.Level;

    public string GetHeroIcon() => TableLoader.Instance.Find<ResAvatar>(FashionSys.Instance.getCurAvatarID())?.head1 ?? "";

    public BattleInfo GetBattleInfoOnStart() => m_battleInfo;

    public BattleResult GetBattleResult() => m_result;

    /// <param name="res">Where it starts, and how strong it is.</param>
    public sealed record AIRobot(ResJingZhouRobot res, PlayerScoreInfo scoreInfo);
}
