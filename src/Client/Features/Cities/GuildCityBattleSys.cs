namespace Client;

/// <summary>
/// The guilds' war for the cities: when it is on, who holds what (Cities), the battle that the hero fights in (Battle) and how it stands
/// (Scores).
/// </summary>
[RegisterSystem(typeof(GuildCityBattleSys), isInitNeed: false)]
public sealed partial class GuildCityBattleSys : TCoreSystem<GuildCityBattleSys>, IResetable
{
    public static readonly int ACTIVITY_ID = 36;

    private ActivityTimeMgr? m_activityTimeMgr;
    private ResCampaign? m_activityCfgData;
    private MutexRule? _rule;

    /// <summary>For trials: the phases follow <see cref="ActivityTimeMgr.simSecList"/>.</summary>
    public bool testBattle;

    /// <summary>The hours that the server has set, which go before those of the table.</summary>
    public ActiveTimeInfo? activeTimeInfo { get; set; }

    /// <summary>The calendar's row with the server's hours in it; null without one.</summary>
    public ResCampaign? ActivityCfgData
    {
        get
        {
            if (m_activityCfgData == null && TableLoader.Instance.Find<ResCampaign>(ACTIVITY_ID) is { } row)
            {
                m_activityCfgData = row;
            }
            if (m_activityCfgData == null)
            {
                Log.Error($"activity cfg not found, id:{ACTIVITY_ID}");
            }
            DailySys.EditResCampaignByActiveTimeInfo(m_activityCfgData, activeTimeInfo);
            return m_activityCfgData;
        }
    }

    /// <summary>What the guilds can do about the cities now.</summary>
    public enum CityBattleState
    {
        Declare = 0,
        Prepare = 1,
        Battle = 2,
        Rest = 3,
    }

    private static bool IsInBattleMap => MapMgr.Instance.IsGuildCityBattle();

    /// <summary>At each sign-in.</summary>
    public void Init()
    {
        const int BusyText = 61027;
        if (_rule == null)
        {
            _rule = new(MutexBehaviour.Block, static flag => IsInBattleMap && flag.HasFlag(MutexFlag.SingleFuben), null, TextData.GetText(BusyText));
            MutexSys.Instance.RegisterMutexRule(_rule);
        }
        EventSys.Instance.AddHandler(Event.EnterMainCityAfterLogin, _Init);
    }

    /// <summary>The player signs out, maybe out of the battle.</summary>
    public void Reset()
    {
        m_activityTimeMgr?.Reset();
        m_battleMgr?.Reset();
        StopScoreRankUpdate();
        StopPlayerCountUpdate();
        HandleExitBattle();
        testBattle = false;
        m_cityDic = null;
        m_result = null;
        m_HistoryList = null;
        HandleCityBattleErrorWindow.Forget();
        HandleCityBattleErrorWindow.m_consumeStr = null;
        CNetSys.Instance.RemoveHander(this);
        EventSys.Instance.RemoveHander(this);
    }

    public void InitActiveTimeInfo(ActiveTimeInfo info)
    {
        activeTimeInfo = info;
        InitActivityTimeMgr();
    }

    public void InitActivityTimeMgr()
    {
        if (ActivityCfgData is not { } row)
        {
            return;
        }
        m_activityTimeMgr ??= new(this);
        m_activityTimeMgr.InitAcitivityTimeMgr(row);
        m_activityTimeMgr.StopMonitorActivityStart();
        m_activityTimeMgr.StartMonitorActivityStart();
        EventSys.Instance.AddEventNow(Event.CityBattleInfoRefresh);
    }

    public ActivityTimeMgr? GetActivityTimeMgr() => m_activityTimeMgr;

    public CityBattleState GetCurrentState() => testBattle && m_activityTimeMgr is { simSecList: [_, var battle, ..] }
        ? TimerSys.Instance.GetCurrentHMSTime() < battle ? CityBattleState.Prepare : CityBattleState.Battle
        : (CityBattleState)(m_activityTimeMgr?.GetCurrentStateByTime() ?? 0);

    public bool InPrepareOrBattleTime() => GetCurrentState() is CityBattleState.Prepare or CityBattleState.Battle;

    private void _Init()
    {
        Log.Info("citybattle init");
        InitCityInfo();
        InitActivityTimeMgr();
        if (m_activityTimeMgr?.GetCurrentStateByTime() is (int)CityBattleState.Prepare or (int)CityBattleState.Battle)
        {
            m_activityTimeMgr.NotifyCityBattleStart();
        }
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_CITY_BATTLE_STATUS_PUSH, HandleScoreRefresh);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_CITY_BATTLE_CLEARING_PANEL, HandleShowResultWindow);
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_AIMONSTER_REFRESH_PUSH, HandleTotemRefresh);
        NoticeSys.Instance.RegisterCBByType(NoticeType.CityBattle, _ => OpenCities(), null, null, true, "", "");
    }

    private static void OpenCities() => BaseUI.OpenWindow(TarvoWindowEnum.guild_citybattle_ui_window);
}
