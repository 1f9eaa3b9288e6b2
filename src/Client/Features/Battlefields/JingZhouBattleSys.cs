namespace Client;

/// <summary>The battles for Jing Province that the server holds: for everybody, and for guilds.
/// Each kind has its manager; most questions go to that of the current one.</summary>
[RegisterSystem(typeof(JingZhouBattleSys), isInitNeed: false)]
public sealed partial class JingZhouBattleSys : TCoreSystem<JingZhouBattleSys>, IResetable, IUpdateable
{
    /// <summary>The rows of the calendar.</summary>
    public const int NCAMPAIGNID = 20, GCAMPAIGNID = 50;

    private MutexRule? m_mutexRule;

    /// <summary>Null until a kind was chosen.</summary>
    public JingZhouBattleMgr? m_curJZMgr { get; private set; }

    public NormalJingZhouBattleMgr? m_nJZMgr { get; private set; }

    public GuildJingZhouBattleMgr? m_gJZMgr { get; private set; }

    public JingZhouBattleType m_curType { get; private set; } = JingZhouBattleType.none;

    /// <summary>The grades of guilds, and the levels in each.</summary>
    public int gradeCount { get; } = 3;

    public int g1levelCount { get; } = ConstantsData.GetIntValue(1240051);

    public int g2levelCount { get; } = ConstantsData.GetIntValue(1240052);

    public int g3levelCount { get; } = ConstantsData.GetIntValue(1240053);

    public int roundCount { get; } = 5;

    /// <summary>The guilds in a ranking.</summary>
    public int rankCount { get; } = 10;

    /// <summary>Seconds of a round between guilds.</summary>
    public int battleTime { get; } = ConstantsData.GetIntValue(EnumConstants.EC_GuildBattleSeconds);

    /// <summary>Seconds of the pause before each.</summary>
    public int matchTime { get; } = ConstantsData.GetIntValue(EnumConstants.EC_GuildMatchSeconds);

    /// <summary>Begins anew for the player who has just signed in.</summary>
    public void Init()
    {
        const int BusyText = 6113110;
        // The first managers are made before anybody has signed in, and nobody signs out of them.
        Reset();
        m_nJZMgr = new();
        m_nJZMgr.Init();
        m_gJZMgr = new();
        m_gJZMgr.Init();
        (m_curJZMgr, m_curType) = (null, JingZhouBattleType.none);
        if (m_mutexRule == null)
        {
            MutexSys.Instance.RegisterMutexRule(m_mutexRule = new(MutexBehaviour.Block, MutexDetect, null, TextData.GetText(BusyText)));
        }
        EventSys.Instance.AddHandler(Event.EnterMainCityAfterLogin, _OnEnterMainCityAfterLogin);
    }

    public void _OnEnterMainCityAfterLogin()
    {
        m_nJZMgr?.OnActivityStart();
        m_gJZMgr?.OnActivityStart();
    }

    public void Update()
    {
        m_nJZMgr?.Update();
        m_gJZMgr?.Update();
    }

    public void Reset()
    {
        m_nJZMgr?.Reset();
        m_gJZMgr?.Reset();
    }

    public void SetJingZhouBattle(JingZhouBattleType type)
    {
        m_curType = type;
        m_curJZMgr = ManagerOf(type) ?? m_curJZMgr;
    }

    public JingZhouBattleType GetCurJingZhouType() => m_curType;

    public NormalJingZhouBattleMgr? GetNromalJZMgr() => m_nJZMgr;

    public GuildJingZhouBattleMgr? GetGuildJZMgr() => m_gJZMgr;

    /// <summary>Signs up, once the team and all that excludes a battle were left. The callback is the manager's.</summary>
    public void RequestApply(JingZhouBattleType type, Action<int>? onErrorCallback)
    {
        if (TeamSys.Instance.HasTeam())
        {
            BaseUI.LeaveTeamAndEnterSingle(() => RequestApplyOnResolve(type, onErrorCallback));
            return;
        }
        RequestApplyOnResolve(type, onErrorCallback);
    }

    public void RequestApplyOnResolve(JingZhouBattleType type, Action<int>? onErrorCallback)
    {
        if (ManagerOf(type) is { } manager)
        {
            MutexSys.Instance.ResolveSysMutex(type == JingZhouBattleType.GuildJingZhou ? MutexFlag.GuildJingZhou : MutexFlag.OnlineFuben, () =>
            {
                SetJingZhouBattle(type);
                manager.RequestApply(onErrorCallback);
            });
        }
    }

    /// <summary>A battle between guilds excludes everything else.</summary>
    public bool MutexDetect(MutexFlag flag) => flag != MutexFlag.GuildJingZhou && m_gJZMgr?.IsInBattle() == true;

    private JingZhouBattleMgr? ManagerOf(JingZhouBattleType type) => type switch
    {
        JingZhouBattleType.NormalJingZhou => m_nJZMgr,
        JingZhouBattleType.GuildJingZhou => m_gJZMgr,
        _ => null,
    };
}
