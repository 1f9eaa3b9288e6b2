/*
 * Applies server pushes to the task store: tasks that changed, finished or ran out of time.
 * TaskChange updates known tasks and adds new ones, TaskComplete marks tasks finished and lets the
 * hero go on, and TaskTimeOut turns a late task back into an offer. A told progress of zero or
 * more means taken, a negative one means offered, and m_canAcceptMaps must follow that. For a
 * gathering task that finishes during a gathering game, TaskComplete sets needDelayRefresh, clears
 * nextTask and leaves the follow-up to GoOnAfterGathering and DelayReferesh.
 */
using static Client.TaskStateType;

namespace Client;

/// <summary>What the server tells of tasks that change, finish or run out of time.</summary>
public sealed partial class TaskSys
{
    private const NewPlayerGuideConditionType TaskTakenGuide = NewPlayerGuideConditionType.CompleteTask;
    private const string DoneSound = "UI/UI_effect_1";

    /// <summary>The hero gathers what is a game of its own.</summary>
    private static bool IsInGatheringGame => TaskCollectionSys.Instance.IsAtWork
        && TaskCollectionSys.Instance.TargetCollection is { collType: 1 } or { actType: TaskCollectionSys.DrawnByServer };

    /// <summary>
    /// Runs each told task through ChangeKnownTask or AddNewTask and then AfterChange; the windows
    /// are refreshed once, after the loop. A push without taskChange, or one that comes while
    /// m_data is null, is dropped.
    /// </summary>
    public void TaskChange(SCPackage push)
    {
        if (m_data == null || push.body?.taskChange is not { } change)
        {
            return;
        }
        List<TaskStatus> changed = [];
        // Covers the whole push: a single taken or offered task is enough to choose the sort below
        // over the mere progress update.
        var added = false;
        foreach (var told in change.tasks)
        {
            if (GetTask(told.id) is { } status)
            {
                // The |= operator calls the method even when added is already true, so later tasks
                // in the push are still updated.
                added |= ChangeKnownTask(status, told);
            }
            else if ((status = new(told)).m_task != null)
            {
                AddNewTask(status, told);
                added = true;
            }
            else
            {
                // An id without a task row gives no m_task to work from, so it is neither stored
                // nor passed to AfterChange.
                continue;
            }
            // The list is used only when nothing was added, so filling it stops at the first
            // addition. With A changed, B new and C changed it holds only A, and the event that
            // carries it is not sent.
            if (!added)
            {
                changed.Add(status);
            }
            AfterChange(status);
        }
        if (added)
        {
            SortTask();
        }
        else
        {
            UpdateMainWinTask(false);
            Events.AddEventNow(Event.UI_Msg_UpdateTaskProgress, changed);
        }
        CheckRefreshTaskWindow();
        Events.AddEvent(Event.UI_Msg_TaskChange);
    }

    /// <summary>
    /// Finish records each task, then GoOnAfterFinish decides what the hero does next. Nothing
    /// happens without taskFinish or while m_data is null.
    /// </summary>
    public void TaskComplete(SCPackage push)
    {
        if (m_data == null || push.body?.taskFinish is not { } finish)
        {
            return;
        }
        // One task that is put off skips the final refresh for the whole push; the others still go
        // on inside the loop.
        var isPutOff = false;
        foreach (var done in finish.tasks)
        {
            if (Finish(done) is not { Row: var row } status)
            {
                continue;
            }
            if (row.completeType == Completion.Gather)
            {
                // The gathering points go off before the test for a running game, so this happens
                // whether or not the follow-up is put off.
                TaskCollectionSys.Instance.EnableTypeOfCollections(row.param_1, false);
                if (IsInGatheringGame)
                {
                    (needDelayRefresh, isPutOff, nextTask) = (true, true, null);
                    // GoOnAfterFinish is left out here. GoOnAfterGathering finds the task again by
                    // its finished status, its kind and its param_1.
                    continue;
                }
            }
            GoOnAfterFinish(status);
        }
        if (!isPutOff)
        {
            DelayReferesh();
            Events.AddEvent(Event.UI_Msg_RefreshGuildTaskWindow);
        }
    }

    /// <summary>The refresh after a finish; a gathering game asks for it when it ends.</summary>
    public void DelayReferesh()
    {
        UniqueTask();
        CheckRefreshTaskWindow();
        UpdateMainWinTask(false);
        SortTask();
        Events.AddEvent(Event.KZT_UPDATE_LAST_MAINLINE);
        Events.AddEvent(Event.UI_Msg_RefreshMainUIRedPoint);
    }

    /// <summary>The player has seen a gathering game to its end: the task that it finished goes on.</summary>
    internal void GoOnAfterGathering(int type)
    {
        bool IsItsTask(TaskStatus status) => status.GetIsFinish() && status.Row.completeType == Completion.Gather && status.Row.param_1 == type;
        // False sorts before true, so a finished task that IsOnTheWay denies is picked ahead of
        // one that it confirms. Only one task goes on even if several match, and without a match
        // nothing happens.
        if (Statuses.Where(IsItsTask).OrderBy(IsOnTheWay).FirstOrDefault() is { } finished)
        {
            GoOnAfterFinish(finished);
        }
    }

    /// <summary>
    /// A task goes back when the server calls it over or when IsTaskInTime denies its row. For a
    /// known task the event goes out either way and carries is_over, so listeners can tell the
    /// cases apart. An unknown id does nothing.
    /// </summary>
    public void TaskTimeOut(SCPackage push)
    {
        if (push.body?.taskTimeoutRsp is not { } late || GetTask(late.task_id) is not { } status)
        {
            return;
        }
        if (late.is_over || !IsTaskInTime(status.Row))
        {
            TimeOutHandle(status);
        }
        Events.AddEvent(Event.TaskTimeOut, late.task_id, late.is_over);
    }

    /// <summary>The task is given back to its townsman.</summary>
    public void TimeOutHandle(TaskStatus? status)
    {
        if (status?.m_task is not { } row)
        {
            return;
        }
        // A progress of -1 lies below the zero that counts as taken. It is set first, so that
        // Offer and the label updates after it already work with a task that is not taken.
        status.SetProgress(-1);
        m_tasksMap.Remove(row.ID);
        Offer(status);
        OnGetCanAcceptTask(status);
        UpdateNpcStateByTask(status);
        CheckRefreshTaskWindow();
        UpdateMainWinTask(true);
    }

    /// <summary>
    /// Called here once a task has been taken. The kind picks the first step: a level check, the
    /// handling of time limits, going ahead at once, or a label for the townsman in param_2. Then
    /// the giver's label is renewed, unless HoldBackByLevel returns true for the row.
    /// </summary>
    public void OnGetTask(TaskStatus status)
    {
        var row = status.Row;
        switch (row.completeType)
        {
            case Completion.Gather:
            // The condition belongs to this label alone; a Gather task comes here whatever its
            // param_1 is.
            case Completion.HeldBack when row.param_1 == 3:
                HoldBackByLevel(row);
                break;
            case Completion.TimeWindow or Completion.Hunt:
                DealTimeLimitTasks(status);
                break;
            case Completion.Sightseeing:
                BaseUI.GoAhead(status, true, false);
                break;
            case Completion.Talk:
                ChangeNPCTaskLabel(row.param_2);
                break;
        }
        if (row.npcID > 0 && !HoldBackByLevel(row))
        {
            ChangeNPCTaskLabel(row.npcID);
        }
    }

    public void OnGetCanAcceptTask(TaskStatus status) => MarkGiver(status.Row);

    /// <summary>
    /// Called by Finish after the status is marked or stored. Kinds that the switch doesn't name
    /// get only the steps below it, which renew the labels of the townsman who takes the task back
    /// and of the giver.
    /// </summary>
    public void OnFinishedTask(TaskStatus status)
    {
        const int HastenedChainConstant = 901304, HastenedText = 61480;
        var row = status.Row;
        switch (row.completeType)
        {
            case Completion.Talk:
                TaskNPCSys.Instance.m_sendedReq = -1;
                MarkGiver(row);
                break;
            case Completion.Visit:
                AnnounceFinished(row.ID);
                if (row.npcID > 0)
                {
                    MarkGiver(row);
                }
                TellRealm(row);
                break;
            case Completion.Unoffered:
                AnnounceFinished(row.ID);
                break;
        }
        if (row.commitNpc > 0 && !HoldBackByLevel(row))
        {
            ChangeNPCTaskLabel(row.commitNpc);
            ChangeNPCTaskLabel(row.npcID);
        }
        // The test for more than zero keeps a task with a hastask of zero from matching a constant
        // that reads as zero.
        if (row.hastask > 0 && row.hastask == ConstantsData.GetIntValue(HastenedChainConstant))
        {
            BaseUI.ShowTips(HastenedText, $"{row.accelerateTime}");
        }
        HandleVellinEventStep(row);
    }

    /// <summary>
    /// Returns whether a tip was shown. With completeTimes 5, a progress of 2 ends the text in 2/5,
    /// while a finished task ends in 5/5 whatever m_progress holds. A progress of zero or less, an
    /// empty text or a completeTimes of zero shows nothing.
    /// </summary>
    public bool ShowTaskProgressTips(TaskStatus status)
    {
        if (status is not { m_progress: > 0, m_task: { progressTips.Length: > 0, completeTimes: > 0 } row })
        {
            return false;
        }
        BaseUI.ShowPlaceTips($"{row.progressTips}{(status.GetIsFinish() ? row.completeTimes : status.m_progress)}/{row.completeTimes}");
        return true;
    }

    private static void AnnounceFinished(int id)
    {
        Events.AddEventNow(Event.UI_Msg_TaskFinished, id);
        AudioSys.Instance.PlayEffect(DoneSound);
    }

    private static void TellRealm(Task row)
    {
        if (row.type == TaskKind.Realm)
        {
            Events.AddEventNow(Event.LimitBreakTaskComplete);
        }
    }

    private static void TellGuide(int id)
    {
        if (NewPlayerGuideSys.Instance.IsNeedTrigger(TaskTakenGuide))
        {
            NewPlayerGuideSys.Instance.Trigger(TaskTakenGuide, [$"{id}"]);
        }
    }

    /// <summary>
    /// Only a row that is both open and within its time gets the label; any other is passed to
    /// HoldBack by its ID.
    /// </summary>
    private void MarkGiver(Task row)
    {
        if (IstaskOpen(row) && IsTaskInTime(row))
        {
            ChangeNPCTaskLabel(row.npcID);
        }
        else
        {
            HoldBack(row.ID);
        }
    }

    /// <summary>True when it was taken or offered by this change.</summary>
    private bool ChangeKnownTask(TaskStatus status, TaskStat told)
    {
        var (row, added) = (status.Row, false);
        status.SetAcceptTime(told.accept_time);
        if (row.type == TaskKind.Guild)
        {
            // Runs before the told progress is stored below, so the tests in there on finish and
            // progress read the earlier values.
            ChangeGuildTask(status, told);
        }
        if (row.completeType == Completion.Gather && IsInGatheringGame)
        {
            (needDelayRefresh, nextTask) = (true, null);
        }
        // An offer that now has a progress of zero or more has been taken: it leaves the offers,
        // is remembered and gets the same OnGetTask steps as a new task.
        if (status.m_state == TST_Unaccept && told.progress >= 0)
        {
            status.SetProgress(told.progress);
            m_canAcceptMaps.Remove(row.ID);
            Remember(status);
            OnGetTask(status);
            added = true;
        }
        status.SetProgress(told.progress);
        Events.AddEvent(Event.UI_Msg_UpdateMainWinTask, null, null);
        // Kill tasks and the two named chains don't run on by themselves from here, even when they
        // could be next.
        if (row.hastask is not (CEMATIANXIA_ID or MarriageTask_ID) && row.completeType != Completion.Kill && CheckCanBeNextTask(status))
        {
            AutoRunTask(status);
        }
        KeepOneChild(status);
        // The key check keeps a task that is already among the offers from being offered again and
        // from counting as added with every push.
        if (status.m_state == TST_Unaccept && !m_canAcceptMaps.ContainsKey(row.ID))
        {
            Offer(status);
            OnGetCanAcceptTask(status);
            added = true;
        }
        // In these three fields zero means that the server told nothing, so the held value stays.
        // With 7 held, a told 0 leaves 7 and a told 9 gives 9.
        status.SetEntryID(told.entry_id != 0 ? told.entry_id : status.m_entryId);
        status.SetContID(told.cond_id != 0 ? told.cond_id : status.m_contId);
        status.SetCompleteTimes(told.complete_times != 0 ? told.complete_times : status.m_complete_times);
        return added;
    }

    private void ChangeGuildTask(TaskStatus status, TaskStat told)
    {
        (status.m_isAskHelp, status.m_helpRoleId) = (told.is_ask_help, told.rid);
        if (told.progress == 0)
        {
            status.m_state = TST_Accepted;
        }
        // A finished task with a helper is filed as handed in. Otherwise a gathering task that has
        // begun is run on.
        if (status.GetIsFinish() && status.m_helpRoleId > 0)
        {
            SaveCommittedGuildTask(status);
            Events.AddEvent(Event.UI_Msg_RefreshGuildTaskWindow);
        }
        else if (status is { Row.completeType: Completion.Gather, m_progress: > 0 })
        {
            AutoRunTask(status);
        }
    }

    /// <summary>
    /// Call this only when GetTask has found nothing for the id, as TaskChange does. Taken and
    /// offered tasks both enter m_tasksMap; an offer is also put into m_canAcceptMaps, and TryAdd
    /// lets the giver be marked only if it was not there yet.
    /// </summary>
    private void AddNewTask(TaskStatus status, TaskStat told)
    {
        Remember(status);
        RvxSDKMgr.Instance.SendEvent(RvxEventType.AcceptTask, told.id);
        m_tasksMap.Add(told.id, status);
        if (told.progress >= 0)
        {
            m_canAcceptMaps.Remove(told.id);
            OnGetTask(status);
        }
        else if (m_canAcceptMaps.TryAdd(told.id, status.Row))
        {
            OnGetCanAcceptTask(status);
        }
        TellGuide(told.id);
        KeepOneChild(status);
        if (CheckCanBeNextTask(status))
        {
            AutoRunTask(status);
        }
        RefreshTaskFxState(status);
    }

    private void KeepOneChild(TaskStatus status)
    {
        if (status.Row.type is not (TaskKind.Guild or TaskKind.ClearEvil))
        {
            ChangeLoopChildTask(status);
        }
    }

    /// <summary>
    /// Runs last for new and known tasks alike. The gathering points of param_1 are on while the
    /// task is unfinished and go off when it is finished.
    /// </summary>
    private void AfterChange(TaskStatus status)
    {
        var row = status.Row;
        if (IsWeekly(row))
        {
            DealTimeLimitTasks(status);
        }
        ShowTaskProgressTips(status);
        if (row.completeType == Completion.Gather)
        {
            TaskCollectionSys.Instance.EnableTypeOfCollections(row.param_1, !status.GetIsFinish());
            TaskCollectionSys.Instance.EnableCollectionTrigger(row.param_2);
        }
        UpdateNpcStateByTask(status);
        if (row.type == TaskKind.Realm)
        {
            LimitBreakSys.Instance.UpdateDataAfterTaskFinished();
            Events.AddEvent(Event.RefreshTopModule);
            Events.AddEvent(Event.LimitBreakTaskComplete);
        }
    }

    /// <summary>Null for a task without a row.</summary>
    private TaskStatus? Finish(TaskFinishRsp done)
    {
        const int TaskOffer = 5;
        var id = done.id;
        // This and the removal from the offers come before the lookup, so they also run for an id
        // that turns out to have no row.
        WrapSys.PushStoreSys_AddHeroPushStore(TaskOffer, id);
        m_canAcceptMaps.Remove(id);
        if (GetTask(id) is { } status)
        {
            status.SetFinished();
        }
        else if (Store(status = new(id, true, dst_gid: done.dst_gid, dst_gname: done.dst_gname)))
        {
            // The client first hears of this task through its finish, so the taking is reported
            // along with it.
            RvxSDKMgr.Instance.SendEvent(RvxEventType.AcceptTask, id);
            RvxSDKMgr.Instance.SendEvent(RvxEventType.FinishTask, id);
        }
        else
        {
            return null;
        }
        var row = status.Row;
        if (row.type == TaskKind.ClearEvil)
        {
            BaseUI.OpenWindow(TarvoWindowEnum.clearEvil_ui_window, id);
        }
        UpdateNpcStateByTask(status);
        ShowTaskProgressTips(status);
        KeepForCommitNpc(row);
        Events.AddEventNow(Event.DataEyeTaskComplete, row);
        OnFinishedTask(status);
        if (id == ConstantsData.GetIntValue(EnumConstants.EC_FirstPetTask) || id == ConstantsData.GetIntValue(EnumConstants.EC_SecondPetTask))
        {
            PetSys.Instance.PetUpShow = true;
            PetSys.Instance.checkPetCanUp(id);
        }
        if (row.type == TaskKind.Guild)
        {
            FinishGuildTask(status);
        }
        AddFinishRecord(id);
        return status;
    }

    /// <summary>
    /// A gathering task is noted once in m_latestFinishGuildTask and brings up the guild window if
    /// that is closed. Any other kind is filed as handed in, but only when it has a helper.
    /// </summary>
    private void FinishGuildTask(TaskStatus status)
    {
        if (status.Row.completeType != Completion.Gather)
        {
            if (status.m_helpRoleId > 0)
            {
                SaveCommittedGuildTask(status);
            }
            return;
        }
        if (!m_latestFinishGuildTask.Contains(status.Row.ID))
        {
            m_latestFinishGuildTask.Add(status.Row.ID);
        }
        if (!IsOpen(TarvoWindowEnum.guild_task_ui_window))
        {
            // Read before it is cleared, because OpenGuildTaskWindow still needs the former value.
            var wasOneKey = TaskCollectionSys.Instance.isOneKeyToCollect;
            TaskCollectionSys.Instance.isOneKeyToCollect = false;
            OpenGuildTaskWindow(wasOneKey, animated: false);
        }
    }

    private void GoOnAfterFinish(TaskStatus status)
    {
        var (row, windows) = (status.Row, TarvoWindowMgr.Instance);
        if (row.completeType == Completion.Shopping)
        {
            windows?.SetWindowStatus(TarvoWindowEnum.npc_shopping_ui_window, false);
        }
        var canBeNext = CheckCanBeNextTask(status);
        var leadsToRealm = row.completeType == Completion.HandIn && LimitBreakSys.Instance.IsLastBeforeBreak(row.param_1);
        // The hero waits when param_1 is the last before a break, when a window blocks, or in one
        // of these four map types. The ImperialExaminationTask_ID chain is exempt from all three.
        // Without a window manager, no window counts as blocking.
        var mustWait = row.hastask != ImperialExaminationTask_ID && (leadsToRealm || windows?.HasInteractionBlockWindow() == true
            || MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_OnlienFuben or enPworldMapType.enPworldMapType_SingleFuben
                or enPworldMapType.enPworldMapType_SinglePlot or enPworldMapType.enPworldMapType_Mystery);
        // If the task can be next but must wait, it is only noted here and not run below. If it
        // must wait and can't be next, it is noted unless IsOnTheWay confirms it. In the remaining
        // case nextTask keeps its value.
        if (canBeNext || (mustWait && !IsOnTheWay(status)))
        {
            nextTask = row;
        }
        if (canBeNext && !mustWait)
        {
            if (row is { type: TaskKind.Main, completeType: Completion.Quiz })
            {
                // After a quiz of the main story the run starts with a delay of
                // QuizzSys_LeftTimeClose instead of at once.
                TimerSys.Instance.AddTimerEventByLeftTime(() => AutoRunTask(status), WrapSys.QuizzSys_LeftTimeClose);
            }
            else
            {
                AutoRunTask(status);
            }
        }
        if (NeedShowChapterId(row.ID) is > 0 and var chapter)
        {
            windows?.SetWindowStatus(TarvoWindowEnum.chapter_ui_window, true, chapter);
        }
        if (row.type == TaskKind.AtOnce || row.completeType == Completion.SoloEscort)
        {
            BaseUI.OnCommitTaskClick(status);
        }
    }
}
