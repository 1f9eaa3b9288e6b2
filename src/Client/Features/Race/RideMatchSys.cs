namespace Client;

/// <summary>Horse races, against players or robots: the kinds, the modules that run them, and the way onto the course and back.</summary>
[RegisterSystem(typeof(RideMatchSys), isInitNeed: false)]
public sealed partial class RideMatchSys : TCoreSystem<RideMatchSys>, IInitializeable, IUpdateable, IResetable
{
    private const int PeopleConstant = 911003, SkillTimeConstant = 911007, FullMeterConstant = 911008;

    public float ConstantData_skillTime;
    public int ConstantData_MaxPropCatchNum;
    public int ConstantData_MatchPeopleNum;

    private readonly SystemModuleMgr m_modulMgr = new();
    private readonly SortedDictionary<int, MatchSysInfo> m_matchTypeInfoDic = [];
    private readonly List<ResBattlePrize> m_rankRewards = [];
    private bool m_OpenSystem = true;
    private RideMatchCountTimeType m_curRideMatchTimeType = RideMatchCountTimeType.None;
    private RideMatchBaseLogicModule? m_logicModuleInstance;
    private RideMatchNetModule? m_netModuleInstance;
    private RideMatchSinglePlayModule? m_singleModuleInstance;
    private bool m_isInSinglePlay;

    public enum RideMatchType
    {
        None,
        Speed,
        Prop,
        SingleSpeed,
        Max,
    }

    /// <summary>The chosen kind. It stays when its race is left.</summary>
    public RideMatchType m_curMatchType { get; private set; }

    public ResSaimaMap? m_curSelectMapInfo { get; private set; }

    public RideMatchNetModule NetModuleInstance => m_netModuleInstance ??= m_modulMgr.GetModule<RideMatchNetModule>()!;

    public RideMatchSinglePlayModule? SingleModuleInstance => m_singleModuleInstance ??= m_modulMgr.GetModule<RideMatchSinglePlayModule>();

    /// <summary>Null outside a race.</summary>
    public RideMatchBaseLogicModule? LogicModuleInstance => m_logicModuleInstance ??=
        IsSpeedKind ? m_modulMgr.GetModule<RideMatchSpeedLogicModule>() : m_modulMgr.GetModule<RideMatchPropLogicModule>();

    public RideMatchRobotLogicModule? RobotLogicModuleInstance => m_modulMgr.GetModule<RideMatchRobotLogicModule>();

    /// <summary>Null while no kind is chosen.</summary>
    public MatchSysInfo? CurActiveMatch => InfoOf(m_curMatchType);

    public IReadOnlyDictionary<int, MatchSysInfo> MatchTypeInfoDic => m_matchTypeInfoDic;

    /// <summary>What the race screen has shown last.</summary>
    public RideMatchCountTimeType RideMatchTimeType { get => m_curRideMatchTimeType; set => m_curRideMatchTimeType = value; }

    public bool IsInSinglePlay => m_isInSinglePlay;

    public List<ResBattlePrize> RankRewards => m_rankRewards;

    /// <summary>The laps of the chosen kind.</summary>
    public int Laps => m_curSelectMapInfo?.circleNum ?? 0;

    public static bool IsOnCourse =>
        MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_SingleHorseRace;

    private bool IsSpeedKind => m_curMatchType is RideMatchType.Speed or RideMatchType.SingleSpeed;

    public void Init()
    {
        ConstantData_MatchPeopleNum = ConstantsData.GetIntValue(PeopleConstant);
        ConstantData_skillTime = ConstantsData.GetValue(SkillTimeConstant);
        ConstantData_MaxPropCatchNum = ConstantsData.GetIntValue(FullMeterConstant);
        InitSystemInfo();
        InitRankRewardData();
        InitOpenTimeData();
        m_modulMgr.SetParent(this);
        if (m_OpenSystem)
        {
            RegisterAll();
        }
        EventSys.Instance.AddHandler(Event.RideMatch_ResetSystem, InitSystemInfo);
        EventSys.Instance.AddHandler(Event.UI_Msg_ChangePhotoMode, OnSwitchPhotoMode);
    }

    public void Reset()
    {
        ModuleReset();
        InitSystemInfo();
        m_isEnterRideScene = false;
        UnRegsiterLogciModule();
        GiveSettingsBack();
        _wasOnCourse = false;
        _ridesLentHorse = false;
        _cameOnFoot = false;
        m_curRideMatchTimeType = RideMatchCountTimeType.None;
        EnterOrLeaveSinglePlayMode(false);
    }

    public void Release()
    {
        m_modulMgr.UnRegsiter<RideMatchNetModule>();
        m_modulMgr.UnRegsiter<RideMatchTimeModule>();
        m_modulMgr.UnRegsiter<RideMatchSinglePlayModule>();
        UnRegsiterLogciModule();
        FreeSkillKeys();
        EventSys.Instance?.RemoveHander(this);
    }

    public void Update()
    {
        m_modulMgr.ModuleUpdate();
        WatchTheWay();
    }

    public void RegisterAll()
    {
        m_OpenSystem = true;
        m_modulMgr.RegisterModule<RideMatchNetModule>();
        m_modulMgr.RegisterModule<RideMatchTimeModule>();
        m_modulMgr.RegisterModule<RideMatchSinglePlayModule>();
    }

    public void ModuleReset() => m_modulMgr.ModuleReset();

    public void InitSystemInfo()
    {
        m_matchTypeInfoDic.Clear();
        for (var kind = RideMatchType.Speed; kind < RideMatchType.Max; kind++)
        {
            m_matchTypeInfoDic.Add((int)kind, new(kind));
        }
    }

    public MatchSysInfo? InfoOf(RideMatchType kind) => m_matchTypeInfoDic.GetValueOrDefault((int)kind);

    public void SelectMatchType(RideMatchType kind)
    {
        UnRegsiterLogciModule();
        m_curMatchType = kind;
        if (IsSpeedKind)
        {
            m_modulMgr.RegisterModule<RideMatchSpeedLogicModule>();
        }
        else if (kind == RideMatchType.Prop)
        {
            m_modulMgr.RegisterModule<RideMatchPropLogicModule>();
        }
        m_curSelectMapInfo = GetResSaimaMap((int)kind);
    }

    public void UnRegsiterLogciModule()
    {
        if (IsSpeedKind)
        {
            m_modulMgr.UnRegsiter<RideMatchSpeedLogicModule>();
        }
        else if (m_curMatchType == RideMatchType.Prop)
        {
            m_modulMgr.UnRegsiter<RideMatchPropLogicModule>();
        }
        m_logicModuleInstance = null;
    }

    public void EnterOrLeaveSinglePlayMode(bool isEnter)
    {
        m_isInSinglePlay = isEnter;
        RegisterOrUnRegisterRobotLogicModule(isEnter);
        ResetSinglePlayModule(isEnter);
    }

    public void RegisterOrUnRegisterRobotLogicModule(bool isEnter)
    {
        if (isEnter)
        {
            m_modulMgr.RegisterModule<RideMatchRobotLogicModule>();
        }
        else
        {
            m_modulMgr.UnRegsiter<RideMatchRobotLogicModule>();
        }
    }

    public void ResetSinglePlayModule(bool isEnter)
    {
        if (!isEnter)
        {
            SingleModuleInstance?.Reset();
        }
    }

    public ResBattlePrize? GetResRideMatchePrize(int rank) =>
        TableLoader.Instance.Find<ResBattlePrize>(new BattlePrizeID { type = RaceRules.PrizeType, rank = rank });

    /// <summary>-1 for an item that does not exist.</summary>
    public int GetResItemQuality(int itemId)
    {
        if (WindowRoot.GetResItem(itemId) is { } item)
        {
            return item.quality;
        }
        Log.Error("Items is null");
        return -1;
    }

    public ResSaimaMap? GetResSaimaMap(int kind) => TableLoader.Instance.Find<ResSaimaMap>(kind);

    public ResSaimaBuff? GetResSaimaBuff(int propId) => TableLoader.Instance.Find<ResSaimaBuff>(propId);

    /// <summary>The riders still gather at the start.</summary>
    public bool IsInRideMatchActivityArea() => CurActiveMatch?.IsInSign() == true && MapMgr.Instance.CurrentMapType
        == (m_isInSinglePlay ? enPworldMapType.enPworldMapType_SingleHorseRace : enPworldMapType.enPworldMapType_HorseRace);

    public void OnSwitchPhotoMode(bool isEnter)
    {
        if (m_curMatchType == RideMatchType.None || m_curRideMatchTimeType == RideMatchCountTimeType.None)
        {
            return;
        }
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.saima_ui_window, !isEnter);
        if (m_curRideMatchTimeType != RideMatchCountTimeType.Game && m_curMatchType != RideMatchType.SingleSpeed)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.waiting_ui_window, !isEnter && IsInRideMatchActivityArea());
        }
    }

    private void InitRankRewardData()
    {
        m_rankRewards.Clear();
        m_rankRewards.AddRange(TableLoader.Instance.All<ResBattlePrize>().Where(row => row.ID.type == RaceRules.PrizeType).OrderBy(row => row.ID.rank));
    }
}
