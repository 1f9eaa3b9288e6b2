using LevelState = Client.GameState.ELevelStateType;

namespace Client;

/// <summary>The rules of a level that the player plays alone.</summary>
public abstract class CBaseGameType
{
    protected readonly GameStateTool m_gameTool = new();

    /// <summary>The hero's entrance is over.</summary>
    public static bool m_insceneOver { get; private set; }

    public state m_state { get; } = new(1, 1);

    internal GameStateTool GameTool => m_gameTool;

    protected static SceneActor? Hero => ActorManager.Instance.GetHeroActor();

    public state getCurrentState() => m_state;

    public virtual void Enter()
    {
        AddEvtHander();
        m_gameTool.InitReqMapItem();
        if (CFightInfoSys.Instance.getFightType() == FightType.TYPE_None)
        {
            CFightInfoSys.Instance.setFightType(FightType.TYPE_Fuben);
        }
    }

    public virtual void AddEvtHander()
    {
        EventSys.Instance.AddHandler(Event.PlayerInSceneOver, HandleInSceneOver);
        EventSys.Instance.AddHandler(Event.LevelLimitOver, LimitTimeOver);
    }

    public void InitGameData()
    {
        m_gameTool.Clear();
        m_insceneOver = false;
        m_gameTool.GetAutoAddRoot()?.Destroy();
        CPlotSys.Instance.InitPlot();
        if (Hero is { } hero)
        {
            EquipSys.Instance.RefreshEquipBuff();
            hero.SendActorComponentEvent(new ActorAddCardBuffEvent(CCardSys.Instance.GetCurrentFightCardInstance()));
        }
        LegendWeaponSys.Instance.AddBuff();
        InitGameTypeData();
    }

    public virtual void InitGameTypeData() => GameState.SetLevelStateType(LevelState.Level_InsceneAnim, true);

    public virtual void InitGameScene()
    {
        m_gameTool.InitCamera();
        (m_state.m_pass, m_state.m_batch) = (1, 1);
        if (!MapMgr.Instance.CurrentMapIsOnlion && !MapMgr.Instance.isSinglePlot())
        {
            m_gameTool.InitNewPlayer();
        }
    }

    public virtual void HandleActorFall(SceneActor actor) { }

    public virtual void HandlePlayerFall(PlayerActor player) => GameState.SetLevelStateType(LevelState.Level_PlayerDie, true);

    public virtual void InSceneOver()
    {
        if (EquipSys.Instance.GetMainWeapon(WeaponSwapType.Normal)?.m_tableData is { } weapon)
        {
            CFightInfoSys.Instance.addUsedWeaponID(weapon.set);
        }
        GameState.SetLevelStateType(LevelState.Level_MonsterStandBy, true);
        EventSys.Instance.AddEventNow(Event.UI_Msg_PlayInsceneAnim, true);
        EventSys.Instance.AddEventNow(Event.UI_Msg_ShowPlayUIWindow, true);
        TimerSys.Instance.AddTimerEventByLeftTime(TriggerNewPlayerGuide, 0.1f);
        m_insceneOver = true;
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.msgeverywhere_ui_window, true, 1);
    }

    public void HandleInscenePlot()
    {
        if (CPlotSys.Instance.HasCurrentTypeTrigger(CPlotSys.PlotTriggerType.PTT_PlayerInscene))
        {
            EventSys.Instance.AddEventNow(Event.CheckPlotTrigger, CPlotSys.PlotTriggerType.PTT_PlayerInscene);
        }
    }

    public void TriggerNewPlayerGuide() => SingleFubenMap.TriggerNewPlayerGuide();

    /// <summary>The level is loaded, and the hero's model is there.</summary>
    public virtual void FinishLoadScene() { }

    public virtual void HandleLimitTimeOver()
    {
        EventSys.Instance.AddEventNow(Event.GamePause, true);
        GameState.SetLevelStateType(LevelState.Level_TimeOver, true);
        EventSys.Instance.AddEventNow(Event.UI_Msg_BoomTimeUI);
        OpenLoseWindow(LoseCause.TimeOut);
        EventSys.Instance.AddEventNow(Event.LevelFail, LevelFailReason.ELTE_TimeOut);
    }

    public virtual void Leave()
    {
        GameState.SetLevelStateType(LevelState.Level_InsceneAnim, true);
        Clock.TimeScale = 1;
        m_insceneOver = false;
        (m_state.m_pass, m_state.m_batch) = (1, 1);
        FriendSys.Instance.ResetFriendHelp();
        EventSys.Instance.RemoveHander(this);
        CNetSys.Instance.RemoveHander(this);
    }

    internal static void OpenLoseWindow(LoseCause cause) =>
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.lose_ui_window, RessType.RT_FightWindow, true, (int)cause);

    /// <summary>All stands still while a fallen hero thinks what to do.</summary>
    protected static void LoseIfHero(PlayerActor player)
    {
        if (player.m_IsHero)
        {
            EventSys.Instance.AddEventNow(Event.GamePause, true);
            GameState.SetLevelStateType(LevelState.Level_PlayerDie, true);
            OpenLoseWindow(LoseCause.GetKilled);
        }
    }

    protected static void AnnounceTimeLimit()
    {
        if (CFuBenSys.Instance.getCurrentFightLevelData() is { } level)
        {
            EventSys.Instance.AddEvent(Event.UI_Msg_LevelLimitTime, (float)level.m_timeLimit, 0);
        }
    }

    private void HandleInSceneOver()
    {
        InSceneOver();
        HandleInscenePlot();
    }

    private void LimitTimeOver()
    {
        if (GameState.GetLevelStateType() is not (LevelState.Level_Complete or LevelState.Level_PlayerDie or LevelState.Level_NPCDie))
        {
            HandleLimitTimeOver();
        }
    }

    /// <summary>How far a level is: its section, and the wave within it. A level advances its own in place:
    /// copy it to keep it, or to use it as a key.</summary>
    public sealed record state(int m_pass, int m_batch) : IComparable<state>
    {
        public int m_pass = m_pass, m_batch = m_batch;

        public static bool operator <(state left, state right) => left.CompareTo(right) < 0;

        public static bool operator <=(state left, state right) => left.CompareTo(right) <= 0;

        public static bool operator >(state left, state right) => left.CompareTo(right) > 0;

        public static bool operator >=(state left, state right) => left.CompareTo(right) >= 0;

        public state Copy() => new(m_pass, m_batch);

        public override int GetHashCode() => (m_pass << 10) | m_batch;

        public int CompareTo(state? other) => other == null ? 1 : GetHashCode().CompareTo(other.GetHashCode());

        public override string ToString() => $"state(pass:{m_pass},batch:{m_batch})";
    }
}
