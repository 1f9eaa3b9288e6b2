namespace Client;

/// <summary>How the hero goes from one task to the next by himself. The panel of the main screen takes each step.</summary>
public sealed partial class TaskSys
{
    /// <summary>The task being run, and the one to run after it.</summary>
    public Task? currentTask, nextTask;

    /// <summary>The step of the week after which the run stops once; -1 for none.</summary>
    public int StopAutoRunID = -1;

    /// <summary>Tasks and chains that take the larger reward without asking.</summary>
    public readonly List<int> m_autoDoubleRewardTasks = [];

    /// <summary>The task that the hero is at. Who just opens a menu ends the run, but is at it still.</summary>
    public Task? AtHand { get; private set; }

    /// <summary>The next task begins as soon as hero and player are free.</summary>
    private bool _isWaiting;

    /// <summary>He has opened the menu while it waited.</summary>
    private bool _isMenuRead;

    /// <summary>Tasks run by themselves.</summary>
    public bool m_isInAutoTask { get; set; }

    /// <summary>A task is about to begin.</summary>
    public bool IsNextDue => _isWaiting && nextTask != null;

    /// <summary>
    /// A talk, a story or a journey has the hero, or the run is about to send him on, which it never does in a level: nothing else may begin with him.
    /// </summary>
    public static bool IsHeroTaken => !MapMgr.Instance.CanSendMapReq || NoInputAutoSys.IsTalking || CPlotSys.Instance.CheckIsPlayingPlot()
        || IsSettingOut || (Instance is { m_isInAutoTask: true, _isWaiting: true } && !GameStateMgr.Instance.CheckNowIsInFight());

    /// <inheritdoc cref="ActorDealForHeroComponent.IsSettingOut"/>
    internal static bool IsSettingOut => Hero?.GetActorComponent<ActorDealForHeroComponent>() is { IsSettingOut: true };

    private static bool IsReading => TarvoWindowMgr.Instance?.IsWindowInUse() == true;

    /// <summary>He has come for a contest of his own. A task that runs by itself goes on when he is back.</summary>
    private static bool IsContest(enPworldMapType type) => type is enPworldMapType.enPworldMapType_SingleArena
        or enPworldMapType.enPworldMapType_SingleClimbeTower or enPworldMapType.enPworldMapType_GuoGuanZhanJiang
        or enPworldMapType.enPworldMapType_SingleHorseRace or enPworldMapType.enPworldMapType_SingleJingZhou or enPworldMapType.enPworldMapType_Mystery;

    public void AutoRunTask(TaskStatus status)
    {
        if (status is { m_state: TaskStateType.TST_Unaccept, m_task: { type: not TaskKind.Main, hastask: <= 0 } })
        {
            // Nobody has asked for it yet.
            return;
        }
        if (MapMgr.Instance.CurrentMapInstance is ContestMap)
        {
            // What he does there may further a task, but doesn't end the contest.
            return;
        }
        if (status.m_task is not { } row || GuildSys.Instance.IsInXiwu() || row.type == TaskKind.GuildMain
            || (m_curWheelRewardTaskId > 0 && row.type != TaskKind.Loop))
        {
            return;
        }
        if (row.hastask == WEEKLYTASK_ID && GetTaskById(WEEKLYTASK_ID)?.m_progress == StopAutoRunID)
        {
            StopAutoRunID = -1;
            return;
        }
        if (needDelayRefresh || (MapMgr.Instance.IsInGuildLord() && WrapSys.GuildSys_Kaohuo_IsInTime()))
        {
            return;
        }
        nextTask = row;
        if (!string.IsNullOrEmpty(row.window))
        {
            BaseUI.OpenWindowOfTask(row);
            return;
        }
        if (status.GetIsFinish())
        {
            ShutDownAi(Hero);
            if (row.completeType == Completion.Kill)
            {
                GameActorManager.ThisInstance.ResetAllRTMonsterHostility();
            }
        }
        MapMgr.Instance.StopCurContinueTaskTimer();
        RunNextWhenReady();
    }

    /// <summary>
    /// Waits until the hero neither strikes nor staggers, is in no level or contest, and nothing is explained to the player, who reads no window. Only
    /// a ring that he has begun goes on behind one, as far as it can. A dungeon, into which he falls at once, lets him see first that he has risen a
    /// level, and waits until a new general has taken his place beside him.
    /// </summary>
    public IEnumerator CheckReadyAutoTask()
    {
        _isWaiting = true;
        do
        {
            // The title of a chapter comes with the same news.
            yield return null;
            if (m_data == null || nextTask == null)
            {
                _isWaiting = _isMenuRead = false;
                yield break;
            }
        }
        while (Hero is null or { StateType: ActorStateType.Skill or ActorStateType.Damage } || NewPlayerGuideSys.Instance.IsInLesson
            || PopupWindowManager.IsCardOpen || PopupWindowManager.IsInLevel || IsContest(MapMgr.Instance.CurrentMapType)
            || (IsReading && !GoesOnUnseen(nextTask))
            || (_isMenuRead &= HandlePrimaryWindow.IsMenuShown)
            || (nextTask.completeType == Completion.Dungeon
                && (PopupWindowManager.getinstance().IsShowingLevel || CCardSys.Instance.m_hasNewCardWindowWait)));
        if (!YaBiaoSys.Instance.IsFllowing)
        {
            // What goes on after an arrival would begin it once more. It also takes up a guild's cart again.
            MapMgr.Instance.StopCurContinueTaskTimer();
        }
        (_isWaiting, m_isInAutoTask) = (false, true);
        Events.AddEventNow(Event.UI_Msg_AcceptTask, nextTask);
    }

    /// <summary>The player opens or shuts the menu: what is about to begin waits until it is shut.</summary>
    /// <returns>Whether there is something that can wait. A journey that has begun can't.</returns>
    public bool WaitForMenu() => _isMenuRead = IsNextDue && !IsSettingOut;

    /// <summary>What would lie over the menu, in which the player looks now, waits until it is shut.</summary>
    internal void RunAfterMenu(Task next)
    {
        nextTask = next;
        RunNextWhenReady();
        _isMenuRead = true;
    }

    /// <summary>The player opens a page. Who has only looked into the menu until then has plans of his own now.</summary>
    public void LeaveForPage()
    {
        if (_isMenuRead)
        {
            ClearAutoTaskState();
        }
    }

    /// <summary>Goes on with what was halted, unless something else has begun: the story, a chain, or a single task.</summary>
    public void GoOnWith(int taskId)
    {
        if (m_isInAutoTask || IsNextDue)
        {
            return;
        }
        var status = GetResTaskById(taskId) switch
        {
            null => null,
            { type: TaskKind.Main } => GetMainLine(),
            { hastask: > 0 and var chain } => GetChildTask(chain),
            _ => GetTask(taskId),
        };
        if (status != null && CheckCanBeNextTask(status))
        {
            AutoRunTask(status);
        }
    }

    /// <summary>The player has plans of his own.</summary>
    public void EndRun()
    {
        m_isInAutoTask = false;
        SetCurrentTask(null);
    }

    /// <summary>A ring goes on while the player reads, but not to another land, as that closes his window, and not past a wheel.</summary>
    private bool GoesOnUnseen(Task row) =>
        row.hastask > 0 && (GetTask(row.ID) is not { } status || !(status.GetIsFinish() ? EarnsSpin(row) : NeedsTransfer(status, out _, out _)));

    /// <summary>
    /// True when this task got on by what the hero beats or gathers for another. He stays with that one; what is finished on the way waits for a click.
    /// </summary>
    private bool IsOnTheWay(TaskStatus status)
    {
        static bool IsInTheFields(Task row) => row.completeType is Completion.Kill or Completion.Hunt or Completion.Gather;
        return AtHand is { } task && task.ID != status.Row.ID && IsInTheFields(task) && IsInTheFields(status.Row)
            && (status.m_progress > 0 || status.GetIsFinish())
            && GetTask(task.ID) is { m_state: TaskStateType.TST_Accepted or TaskStateType.TST_Finished };
    }

    private void RunNextWhenReady()
    {
        if (!_isWaiting)
        {
            GameRoot.StartMonoCoroutine(CheckReadyAutoTask());
        }
    }

    public void RunTask(Task task)
    {
        nextTask = task;
        Events.AddEvent(Event.UI_Msg_AcceptTask, task);
    }

    /// <summary>
    /// It goes on behind a page that has come back with the hero. Whoever reads a card, sees his new realm or looks into the menu is left to that first.
    /// </summary>
    internal void RunAfterArrival(Task next)
    {
        if (_isMenuRead || PopupWindowManager.IsCardOpen || LimitBreakSys.Instance.IsBreakingThrough)
        {
            RunNextWhenReady();
        }
        else
        {
            RunTask(next);
        }
    }

    public void SetNextAutoTask(Task? task) => nextTask = task;

    public void SetCurrentTask(Task? task) => (nextTask, currentTask, AtHand) = (null, task, task);

    public void SetAutoTaskState(bool isAuto) => m_isInAutoTask = isAuto;

    public void SetStopAutoRunID(int step) => StopAutoRunID = step;

    public bool CheckTaskCanAutoRun(TaskStatus? status) => status?.m_task is { } row && (status.GetIsFinish() ? row.isAutoCommit : row.isAutoRun) == 1;

    public bool CheckTaskCanAutoRun(Task? task) => task is { isAutoRun: 1 } or { isAutoCommit: 1 };

    public bool CheckCanBeNextTask(TaskStatus? status)
    {
        if (status?.m_task is not { } row)
        {
            return false;
        }
        var isFinished = status.GetIsFinish();
        // A chain does not begin by itself.
        if (row is { hastask: > 0, completeType: not Completion.Quiz } && status.m_progress == 0 && GetParentTask(row) is { m_progress: 0 }
            && !(row.hastask == WEEKLYTASK_ID && isFinished))
        {
            return false;
        }
        var waits = row.type == TaskKind.Loop || (row is { type: TaskKind.Guild, completeType: Completion.Gather } && status.m_progress <= 0);
        return (isFinished || !waits) && !IsOnTheWay(status) && CheckTaskCanAutoRun(status);
    }

    /// <summary>Goes on with a task, or ends its run, now that the map has changed.</summary>
    public void RunTaskAfterEnterMap(Task? task, enPworldMapType type)
    {
        switch (type)
        {
            case var _ when task == null:
                break;
            case var _ when IsContest(type):
                break;
            case >= enPworldMapType.enPworldMapType_OnlienFuben and <= enPworldMapType.enPworldMapType_SinglePlot:
                if (task.isAutoRun == 1)
                {
                    SwitchAi(Hero, true);
                    SetCurrentTask(null);
                }
                break;
            case >= enPworldMapType.enPworldMapType_WeaponKingWaiting and <= enPworldMapType.enPworldMapType_WeaponKingArena:
                SetCurrentTask(null);
                break;
            default:
                if (Hero?.attributeComponent?.IsNav != true)
                {
                    RunTask(task);
                }
                if (task.completeType != Completion.Phase)
                {
                    (nextTask, currentTask) = (null, null);
                }
                break;
        }
    }

    /// <summary>Stops the run, and a journey that is about to begin.</summary>
    public void ClearAutoTaskState()
    {
        (m_isInAutoTask, nextTask, currentTask) = (false, null, null);
        Hero?.SendActorComponentEvent(new PlayerTeleportEvent(null));
    }

    public void CloseAutoRunTask()
    {
        ClearAutoTaskState();
        ShutDownAi(Hero);
    }

    public void ShutDownAi(SceneActor? actor) => SwitchAi(actor, false);

    public bool IsAutoDoubleRewardTask(Task task) => m_autoDoubleRewardTasks.Contains(task.hastask) || m_autoDoubleRewardTasks.Contains(task.ID);

    /// <summary>Begins the talk that a task is about.</summary>
    public void TalkToNPC(Task task) => CPlotSys.Instance.InitNPCTalkPlot(task.param_1, false);

    /// <summary>Lets somebody who can fight by himself begin or stop.</summary>
    internal static void SwitchAi(SceneActor? actor, bool isOn)
    {
        if (actor?.GetActorComponent<ActorAIComponent>() != null)
        {
            actor.SendActorComponentEvent(new ActorAIEvent(isOn));
        }
    }
}
