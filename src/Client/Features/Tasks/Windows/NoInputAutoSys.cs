namespace Client;

/// <summary>Minds a player who does nothing: in town it takes a young hero on with the story, in a dungeon it lets him fight by himself.</summary>
[RegisterSystem(typeof(NoInputAutoSys), isInitNeed: false)]
public sealed class NoInputAutoSys : TCoreSystem<NoInputAutoSys>, IInitializeable, IUpdateable, IResetable
{
    private const int StoryConstant = 501318, LevelConstant = 501317;

    private static readonly Event[] s_starts = [Event.PlayerInSceneOver, Event.UI_Msg_SceneTargetComplete, Event.PlotEnd, Event.MovieEnd];
    private static readonly Event[] s_stops = [Event.SingleFubenEnd, Event.PlotStart, Event.MovieStart];

    /// <summary>Idle seconds until the hero fights, and until he goes on with the story.</summary>
    private int waitSeconds;
    private float autoQuestDeadLine;
    private int limitLevel;

    /// <summary>Idle seconds so far.</summary>
    private float timer;

    /// <summary>The player was following the story when something stopped it: a lesson, a pause, the end of a chapter.</summary>
    private bool _isStoryDue;

    /// <summary>Which of the two watches run.</summary>
    private bool isTimer, isHasMainQuest;

    /// <summary>The story was taken up in this idle spell already.</summary>
    private bool isAuto;

    private static bool IsPlayerActive => Input.IsHeld(MouseButton.Left) || FightInput.IsKeyHeld;

    private static bool IsInDungeon => MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_SingleFuben;

    /// <summary>Somebody speaks to the player or is about to, or he reads the title of a chapter.</summary>
    internal static bool IsTalking => TaskNPCSys.Instance.IsTalkDue || CPlotSys.Instance.IsDue || IsListening;

    /// <summary>Somebody speaks to the player now, or he reads the title of a chapter.</summary>
    internal static bool IsListening => CPlotSys.Instance.CheckIsPlayingPlot() || IsSpeechShown;

    /// <summary>As above, and the words stand on the screen: a story that never gets so far doesn't count.</summary>
    internal static bool IsSpeechShown => TarvoWindowMgr.Instance is { } windows
        && (windows.CheckWindowOpen(TarvoWindowEnum.npc_showing_ui_window) || windows.CheckWindowOpen(TarvoWindowEnum.task_npc_ui_window)
            || windows.CheckWindowOpen(TarvoWindowEnum.plot_ui_window) || windows.CheckWindowOpen(TarvoWindowEnum.chapter_ui_window));

    /// <summary>The player has opened a window after the last word: he may read for long, or wait for a battle.</summary>
    private static bool HasOtherPlans => TarvoWindowMgr.Instance?.IsWindowInUse() == true && !IsTalking && !PopupWindowManager.IsCardOpen;

    public void Init()
    {
        (waitSeconds, autoQuestDeadLine, limitLevel) =
            (ConstantsData.GetIntValue(EnumConstants.SingleFuben_NoInputAuto), ConstantsData.GetValue(StoryConstant), ConstantsData.GetIntValue(LevelConstant));
        isTimer = false;
        Array.ForEach(s_starts, id => EventSys.Instance.AddHandler(id, StartTimer));
        Array.ForEach(s_stops, id => EventSys.Instance.AddHandler(id, StopTimer));
        EventSys.Instance.AddHandler(Event.NewPlayerGuideEnd, OnGuideEnd);
        EventSys.Instance.AddHandler(Event.NewGuideTaskBegin, OnGuideBegin);
        EventSys.Instance.AddHandler(Event.SceneChangeFinished, CheckMainQuest);
    }

    public void Release() => EventSys.Instance?.RemoveHander(this);

    public void Reset()
    {
        timer = 0;
        isTimer = false;
        isHasMainQuest = false;
        isAuto = false;
        _isStoryDue = false;
    }

    public void Update()
    {
        if (isHasMainQuest && !LogUIMgr.IsAutoTest)
        {
            WatchTown();
        }
        if (isTimer && !LogUIMgr.IsAutoTest)
        {
            WatchDungeon();
        }
    }

    /// <summary>Takes the story up at once.</summary>
    public void AutoExcuteMissoin(bool start)
    {
        if (start && !IsTalking && ActorManager.Instance.GetHeroActor() != null && MainTask() is { } status)
        {
            TaskSys.Instance.AutoRunTask(status);
            isAuto = true;
        }
    }

    /// <summary>Takes the story up soon, when the hero is in town and idle. False when the player has turned away from it.</summary>
    public void GoOnInTown(bool isWanted) => _isStoryDue = isWanted;

    private static TaskStatus? MainTask() =>
        TaskSys.Instance.GetNeedShowTasks()?.Find(static status => status.m_task is { type: TaskKind.Main } task && task.maplevel <= CAccMgr.Instance.Level);

    private void WatchTown()
    {
        const float SecondsToTurnAway = 4;
        var isIdle = ActorManager.Instance.GetHeroActor()?.ActiveState is IdleState;
        // A phase of the story is no town: he fights there, and whoever took the story up would lead him out of it.
        var isInPhase = MapMgr.Instance.isSinglePlot();
        var isBeginner = CAccMgr.Instance.Level <= limitLevel;
        _isStoryDue = _isStoryDue && (isInPhase || !HandleLoadingWindow.m_loadingOver || (isIdle && (isBeginner || !HasOtherPlans)));
        if (IsPlayerActive || !isIdle)
        {
            (timer, isAuto) = (0, false);
            return;
        }
        timer += Clock.Delta;
        // Whoever looks for something in the menu has turned away for now.
        var isSoon = _isStoryDue && !isInPhase && !HandlePrimaryWindow.IsMenuShown;
        if (isAuto || !(isBeginner || isSoon) || timer < (isSoon ? SecondsToTurnAway : autoQuestDeadLine))
        {
            return;
        }
        // Whoever reads something is left to read it. At any level a chapter that has been told leads to the next.
        if (!TaskSys.IsHeroTaken && TarvoWindowMgr.Instance?.IsWindowInUse() != true && !NewPlayerGuideSys.Instance.IsExecutingGuide()
            && MainTask()?.m_task is { } task && (isBeginner || task.completeType == Completion.Story))
        {
            EventSys.Instance.AddEvent(Event.StartAutoTaskLimit, task.ID);
            isAuto = true;
            return;
        }
        timer = 0;
    }

    private void WatchDungeon()
    {
        timer = IsPlayerActive ? 0 : timer + Clock.Delta;
        if (timer < waitSeconds || !IsInDungeon
            || (TaskCollectionSys.Instance.TargetCollection != null && TaskCollectionSys.TaskWinodw is { isInCollecting: true })
            || ActorManager.Instance.GetHeroActor() is not PlayerActor { mountComponent.IsRide: false } hero)
        {
            return;
        }
        if (hero.GetActorComponent<ActorAIComponent>() != null)
        {
            hero.SendActorComponentEvent(new ActorAIEvent(true));
        }
        timer = 0;
    }

    private void StartTimer() => (timer, isTimer) = (0, IsInDungeon && CAccMgr.Instance.isRealUserInfo);

    private void StopTimer() => (timer, isTimer) = (0, false);

    private void OnGuideEnd()
    {
        StartTimer();
        if (isTimer)
        {
            EventSys.Instance.AddEventNow(Event.GamePause, false);
        }
    }

    private void OnGuideBegin()
    {
        StopTimer();
        if (IsInDungeon && CAccMgr.Instance.isRealUserInfo)
        {
            EventSys.Instance.AddEventNow(Event.GamePause, true);
        }
    }

    private void CheckMainQuest()
    {
        var (before, now) = (MapMgr.Instance.m_LastMapType, MapMgr.Instance.CurrentMapType);
        if (before != enPworldMapType.enPworldMapType_SinglePlot && now != enPworldMapType.enPworldMapType_SinglePlot)
        {
            (timer, isAuto) = (0, false);
            isHasMainQuest = now is 0 or enPworldMapType.enPworldMapType_GuildLord or enPworldMapType.enPworldMapType_MainCity
                or enPworldMapType.enPworldMapType_Mine;
        }
    }
}
