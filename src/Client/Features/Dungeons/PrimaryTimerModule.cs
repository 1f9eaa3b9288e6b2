namespace Client;

/// <summary>The corner of the main screen that pauses a level and shows its clocks: the level's, a story phase's, and the next wave's.</summary>
public sealed class PrimaryTimerModule : ModuleRoot
{
    private const int SkipText = 73202, SkipTitle = 73203, BerserkText = 1600052, TimeText = 1600053, Berserk = 2, Expired = -1, HurrySeconds = 20;

    private bool m_isPause;

    /// <summary>The time that is left of a story phase; 0 before it has begun.</summary>
    private float m_leftTime;

    private int m_StartTimeByNet;
    private int? _shownSeconds;

    /// <summary>Seconds; kept for scripts.</summary>
    public float m_limitTime { get; set; }

    /// <param name="timeType">0 shows the sign of a clock.</param>
    public void setLevelLimitTimePara(float limitTime, int timeType)
    {
        limitTimeLabelActionScaleBig(false);
        if (limitTime > 0)
        {
            m_limitTime = limitTime;
            SetActive("TimerIcon", timeType == 0);
        }
        else
        {
            SetActive("timer", false);
        }
    }

    /// <summary>Lets the clock throb, or stops it.</summary>
    public void limitTimeLabelActionScaleBig(bool isPlay)
    {
        var label = GetTrans("timer", "label");
        if (isPlay)
        {
            PlayTweenAnim(label);
        }
        else if (label?.Get<TweenScale>() is { } throb)
        {
            (throb.Enabled, label.LocalScale) = (false, Vector3.One);
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "abandon_pause_btn" or "guide_zone_pause_btn" or "common_pause" or "btn_pause" or "btn_pause1")
        {
            OnClickPause();
        }
    }

    protected override void CreateModule()
    {
        var events = EventSys.Instance;
        events.AddHandler(Event.GamePause, isPaused => m_isPause = isPaused);
        events.AddHandler(Event.UI_Msg_NextWaveCountDown, ShowNextWave);
        events.AddHandler(Event.SceneMoveToNextState, () => ShowNextWave(0, null));
        events.AddHandler(Event.UI_Msg_OnClickPause, OnClickPause);
        events.AddHandler(Event.LeaveSinglePlot, ForgetPhase);
    }

    protected override void InitModule(bool isOpen, int state)
    {
        ShowNextWave(0, null);
        windowRoot?.UnRegisterUpdate(ShowLevelClock);
        windowRoot?.UnRegisterUpdate(CountPhase);
        if (!isOpen)
        {
            return;
        }
        var isReal = CAccMgr.Instance.isRealUserInfo;
        var isTimedPhase = isReal && MapMgr.Instance.isSinglePlot() && SinglePlotMap.Instance.m_LimitTime != 0;
        SetActive("guide_zone_pause_btn", !isReal);
        SetActive("single_plot_pause", isTimedPhase);
        SetActive("common_pause", isReal && !isTimedPhase && MapMgr.Instance.IsNeedPauseBtn());
        SetActive("timer", false);
        _shownSeconds = null;
        windowRoot?.RegisterUpdate(ShowLevelClock);
        if (isTimedPhase)
        {
            ShowPhase();
        }
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_TEAM_PVE_NEXT_TIMER_TRIGGER, OnNextTimer);
    }

    private static void SkipPrologue()
    {
        EventSys.Instance.AddEventNow(Event.GamePause, false);
        ActorManager.Instance.ClearAll(true);
        HandleBlackWindow.m_animationLength = 0.05f;
        TarvoWindowMgr.Instance?.InitWindowDic(TarvoWindowEnum.black_ui_window, RessType.RT_FightWindow, RessStorgeType.RST_Always);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.black_ui_window, RessType.RT_FightWindow, true, 1);
        LoginAuthSys.Instance.GotoCreateRole();
        var step = DataEyeSys.Instance.m_lastEvent + "之后跳过";
        DataEyeSys.Instance.SendCustomEvent(step);
        DataEyeSys.Instance.SendTarvoEventData(DataEyeSys.Newcomer, step);
        VellinEventData.SendEventStepToServerForSkip();
        EventSys.Instance.AddEventNow(Event.DT_SkipNewPlaySceneSuccess);
    }

    private void OnClickPause()
    {
        var events = EventSys.Instance;
        if (!IsWindowActive())
        {
            return;
        }
        if (!CAccMgr.Instance.isRealUserInfo)
        {
            events.AddEventNow(Event.GamePause, true);
            events.AddEventNow(Event.DT_SkipNewPlayScene);
            HandleErrorWindow.m_cancelCallBack = (_, _) => events.AddEventNow(Event.GamePause, false);
            HandleErrorWindow.Ask(TextData.GetText(SkipText), SkipPrologue, () => events.AddEventNow(Event.GamePause, false), TextData.GetText(SkipTitle));
            return;
        }
        if (GameState.GetLevelStateType() != GameState.ELevelStateType.Level_Pause)
        {
            if (QiecuoSys.Instance.QiecuoState != TarvoQiecuoState.Out)
            {
                QiecuoSys.Instance.AskForSurrender();
            }
            else
            {
                events.AddEventNow(Event.GamePause, true);
                events.AddEventNow(Event.SingleFubenEnd);
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.pause_ui_window, RessType.RT_FightWindow, true);
            }
        }
        (GetModuleByType(ModuleType.PlaySkillModuleType) as PlaySkillModule)?.SetAttackFalse();
        TimerSys.Instance.SendPauseTimeReq(1);
        if (TaskSys.Instance.m_isInAutoTask)
        {
            NoInputAutoSys.Instance.GoOnInTown(true);
        }
        TaskSys.Instance.SetAutoTaskState(false);
    }

    private void ShowLevelClock()
    {
        if ((QiecuoSys.Instance.SecondsLeft ?? LevelClock.Instance.SecondsLeft) is var left && left != _shownSeconds)
        {
            _shownSeconds = left;
            SetActive("timer", left != null);
            limitTimeLabelActionScaleBig(left <= HurrySeconds);
            SetLabel(GetTrans("timer", "label"), (left <= HurrySeconds ? "[ff6a50]" : "") + TarvoTools.GetTimeStrMinSec(left ?? 0));
        }
    }

    private void ShowPhase()
    {
        m_leftTime = m_leftTime == 0 ? SinglePlotMap.Instance.m_LimitTime : m_leftTime;
        SetLabel(GetTrans("single_plot_pause", "title"), TableLoader.Instance.Find<Task>(SinglePlotMap.Instance.taskID)?.taskName ?? "");
        SetLabel(GetTrans("kuangbaoLabel"), TextData.GetText(BerserkText));
        SetLabel(GetTrans("timeLable"), TextData.GetText(TimeText));
        windowRoot?.RegisterUpdate(CountPhase);
    }

    private void ForgetPhase()
    {
        windowRoot?.UnRegisterUpdate(CountPhase);
        m_leftTime = 0;
    }

    private void CountPhase()
    {
        if (m_isPause || m_leftTime == Expired)
        {
            return;
        }
        var isBerserk = m_leftTime <= 0 && SinglePlotMap.Instance.m_LimitType == Berserk;
        SetActive("kuangbaoLabel", isBerserk);
        SetActive("timeLable", !isBerserk);
        if (m_leftTime > 0)
        {
            SetLabel(GetTrans("timeLable", "time"), TarvoTools.GetTimeStrMinSec((long)m_leftTime));
            m_leftTime -= Clock.Delta;
            return;
        }
        m_leftTime = Expired;
        EventSys.Instance.AddEvent(Event.SinglePlotTimeOut);
    }

    private void ShowNextWave(int seconds, string? title)
    {
        SetActive("nextWave", seconds >= 1);
        if (seconds < 1)
        {
            windowRoot?.UnRegisterUpdate(CountNextWave);
            return;
        }
        SetLabel(GetTrans("nextWave", "num"), $"{seconds / 60:D2} : {seconds % 60:D2}");
        if (title != null)
        {
            SetLabel(GetTrans("lebel"), title);
        }
    }

    private void OnNextTimer(SCPackage msg)
    {
        if (msg.body?.teamPveNextTimerTrigger is { } timer)
        {
            m_StartTimeByNet = timer.start_time;
            windowRoot?.RegisterUpdate(CountNextWave);
        }
    }

    private void CountNextWave() => ShowNextWave(m_StartTimeByNet - TimerSys.Instance.GetCurrentDateTime(), null);
}
