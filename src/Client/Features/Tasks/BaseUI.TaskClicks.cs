/*
 * Turns a press on a task into the hero's next act: a journey, a window, a fight or handing in.
 * OnTaskClicked takes listed tasks and passes the head of a loop to ClickParentTask; what
 * OpenInsteadOfRun does not settle goes on to Run, which hands finished tasks to
 * CommitUnlessShared. RefusesChain, OpenInsteadOfRun and AsksAboutTime return true once they have
 * answered the player themselves, and the caller then stops. The current task, the automatic run
 * and the jump flag are shared through TaskSys, so the order in which they are set matters.
 */
using static Client.TaskStateType;

namespace Client;

/// <summary>What a click on a task does, in any window.</summary>
public partial class BaseUI
{
    private static TaskSys Tasks => TaskSys.Instance;

    /// <summary>Names the goal of the way that the hero is about to take, for the main screen.</summary>
    public static void AddNavTarget(string targetName, string navTitle = "")
    {
        UITempDataPool.InsetData(EnumUITempData.ETD_Nav_Target, targetName);
        UITempDataPool.InsetData(EnumUITempData.ETD_Nav_Title, navTitle);
    }

    /// <param name="taskID">A task of the panel, or the step of a chain.</param>
    /// <param name="useXiaoFeiXie">The hero may jump there.</param>
    public void OnTaskClicked(int taskID, bool useXiaoFeiXie)
    {
        GameAnalyzeSys.Instance.AddDataPacket(3302103);
        Tasks.m_isCurrentTaskUseFeiXie = useXiaoFeiXie;
        var status = Tasks.GetNeedShowTask(taskID);
        if (status == null)
        {
            // A task that GetNeedShowTask does not return is sorted by its table row: a step is
            // looked up in the loop line, a loop's head is handled as a chain, and the rest end in
            // the log.
            switch (Tasks.GetResTaskById(taskID)?.type)
            {
                case null:
                    Log.Error("res is null");
                    return;
                case TaskKind.LoopStep:
                    status = Tasks.GetLoopLine().Find(step => step.Row.ID == taskID);
                    break;
                case TaskKind.Loop:
                    ClickParentTask(taskID);
                    return;
                default:
                    Log.Error("Get error ResTask, taskId = " + taskID);
                    return;
            }
        }
        // A step missing from the loop line leaves status null and ends the press here.
        // OpenInsteadOfRun acts as well as answers, so it is asked once, after the null check.
        if (status?.m_task != null && !OpenInsteadOfRun(status))
        {
            // The menu would hide where he goes, and his fight.
            EventSys.Instance.AddEventNow(Event.CloseAllFunc);
            // Comes after CloseAllFunc, because Run may open a window of its own.
            Run(status, useXiaoFeiXie);
        }
    }

    /// <summary>A click on the head of a chain.</summary>
    public static void ClickParentTask(int taskID)
    {
        if (RefusesChain(taskID))
        {
            return;
        }
        // Without a task to run, the press does nothing, except that the quiz contest is still
        // started as a finished one.
        if (Tasks.GetNeedRunTask(taskID) is not { m_task: { } row } status)
        {
            if (taskID == WrapSys.QuizzSys_CompetitionId)
            {
                StartFinishedQuiz(taskID);
            }
            return;
        }
        // The head of a Parent chain is not a dungeon itself, so its current step is tested; any
        // other row stands for itself.
        if (WaitsForLeader(row.completeType == Completion.Parent ? Tasks.GetChildTask(row) : status))
        {
            ShowTips(EnumText.ET_LeaderOnly);
            return;
        }
        // The hours bind only the taking: a task already accepted passes outside them.
        if (status.m_state < TST_Accepted && !Tasks.IsTaskInTime(row))
        {
            ShowTips(EnumText.ET_ClosedAtThisHour);
            return;
        }
        EventSys.Instance.AddEventNow(Event.CloseAllFunc);
        Tasks.SetAutoTaskState(true);
        if (status.m_state < TST_Accepted && row is { npcID: > 0, isAuto: 0 })
        {
            AddNavTarget(row.taskName);
            Tasks.SetCurrentTask(row);
            // Asked before the transfer begins, so that the callback carries the answer from
            // before the hero was moved.
            var isAfterTrans = Tasks.NeedsTransfer(status, out _, out _);
            Tasks.TransToOtherMap(status, () => Tasks.GotoTaskNpcByCheckFeiXie(row.npcID, row.ID, null, isAfterTrans));
        }
        else if (row.completeType != Completion.Parent || row.type == TaskKind.GuildMain)
        {
            Tasks.RunTask(row);
        }
        else if (Tasks.GetChildTask(row) is { } step && !AsksAboutTime(step, offersQuickFinish: true))
        {
            // Reached when the chain has a current step and AsksAboutTime has opened no window.
            // The goal bears the step's name, not the head's.
            AddNavTarget(step.Row.taskName);
            Tasks.RunTask(step.Row);
        }
    }

    /// <summary>Its next step is a dungeon to which only the leader of the hero's team can lead.</summary>
    private static bool WaitsForLeader(TaskStatus? step) => step is { m_state: TST_Accepted, m_task.completeType: Completion.TeamDungeon } && !step.GetIsFinish()
        && TeamSys.Instance.HasTeam() && !TeamSys.Instance.IsLeader;

    /// <summary>Hands a finished task in: at its townsman, in the window of its reward, or on the spot.</summary>
    public static void OnCommitTaskClick(TaskStatus? task)
    {
        if (task?.m_task is not { } row)
        {
            return;
        }
        // Done before the finish test, so a press on an unfinished task still makes it the current
        // one.
        MakeCurrent(row);
        if (!task.GetIsFinish())
        {
            return;
        }
        UITempDataPool.InsetData(EnumUITempData.ETD_TaskInfo, task);
        if (row.commitNpc > 0)
        {
            // With a null callback the return value decides: true ends the work here, and only
            // false starts the way to the townsman.
            if (!Tasks.TransToOtherMap(task, null))
            {
                Tasks.GotoTaskNpcByCheckFeiXie(row.commitNpc, row.ID, null);
            }
        }
        else if (TaskRewardWindow.IsTaskRewardNeedTimes(row))
        {
            if (Tasks.IsAutoDoubleRewardTask(row))
            {
                Tasks.AutoCommitTask(row.ID, true, null);
            }
            else
            {
                OpenWindow(TarvoWindowEnum.task_reward_ui_window, row.ID);
            }
        }
        else if (row is { type: TaskKind.Chapter, completeTimes: 0 })
        {
            OpenScriptWindow(TarvoWindowEnum.chapter_reward_ui_window, 0, row.ID);
        }
        else
        {
            Tasks.SendReceiveReward(row.ID, null);
        }
    }

    /// <summary>
    /// Lets TransToOtherMap act first and goes on only if it returns false. Then a finished task
    /// with commitNpc 0 opens the task window, an unfinished one outside its hours gets a tip, and
    /// an accepted one goes ahead.
    /// </summary>
    public static void OnManualTaskClick(TaskStatus? task)
    {
        if (task?.m_task is not { } row || Tasks.TransToOtherMap(task, null))
        {
            return;
        }
        if (task.GetIsFinish() && row.commitNpc == 0)
        {
            OpenWindow(TarvoWindowEnum.task_ui_window, Tasks.GetTaskState(row.ID));
        }
        else if (!task.GetIsFinish() && !Tasks.IsTaskInTime(row))
        {
            ShowTips(EnumText.ET_ClosedAtThisHour);
        }
        else if (task.m_state == TST_Accepted)
        {
            GoAhead(task, true, false);
        }
        else if (!task.GetIsFinish() || OnPreCommitTask(task))
        {
            Tasks.GotoTaskNpc(row.npcID, row.ID, null);
        }
    }

    public virtual void TalkTaskGoAhead(Task task)
    {
        if (task.completeType == Completion.Talk)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.task_ui_window, false);
            Tasks.StartWaitGoToNPC(task);
        }
    }

    /// <summary>Asks a question with captions of one's own; 0 keeps the usual one.</summary>
    public static void ShowConfirm(string content, HandleErrorWindow.CallBack? okAction, HandleErrorWindow.CallBack? cancelAction, int okContentId,
        int cancelContentId)
    {
        // The question travels through static fields of HandleErrorWindow, so they are filled
        // before OpenInTurn is called.
        HandleErrorWindow.m_yesTextID = okContentId != 0 ? okContentId : HandleErrorWindow.m_yesTextID;
        HandleErrorWindow.m_noTextID = cancelContentId != 0 ? cancelContentId : HandleErrorWindow.m_noTextID;
        (HandleErrorWindow.m_contentStr, HandleErrorWindow.m_okCallBack, HandleErrorWindow.m_noCallBack) = (content, okAction, cancelAction);
        HandleErrorWindow.OpenInTurn(1);
    }

    /// <summary>Opens a window whose script is named like its id.</summary>
    internal static void OpenScriptWindow(TarvoWindowEnum window, int state = 0, object? parameters = null) =>
        OpenWindow(window, state, parameters, name: window.ToString());

    /// <summary>
    /// A window name that Enum.TryParse can't read opens nothing, and an empty luawindow is passed
    /// on as null.
    /// </summary>
    internal static void OpenWindowOfTask(Task row)
    {
        if (Enum.TryParse(row.window, out TarvoWindowEnum window))
        {
            OpenWindow(window, row.state, row, name: string.IsNullOrEmpty(row.luawindow) ? null : row.luawindow);
        }
    }

    internal static void StartFinishedQuiz(int taskId)
    {
        (WrapSys.QuizzSys_taskstatus, WrapSys.QuizzSys_taskID) = (new(taskId, true), taskId);
        StartQuiz();
    }

    /// <summary>False when the player is asked first whether he would rather gather something better.</summary>
    protected static bool OnPreCommitTask(TaskStatus task)
    {
        const int AskedUpToConstant = 501109, Question = 1100031, HandInText = 1100032, AgainText = 1100033, TooLateText = 64;
        // Only quality 1 to 4, with the hero at or below the level constant, leads to the
        // question. Quality 5 returns true at once, and so does quality 3 above that level.
        if (task.m_task is not { completeType: Completion.Gather } row || Tasks.GetCurTaskItemQuality(row.param_1) is < 1 or > 4
            || CAccMgr.Instance.Level > ConstantsData.GetValue(AskedUpToConstant))
        {
            return true;
        }
        // OK means gathering again and cancel means handing in, so the captions follow that order.
        // After false the caller must stop, since the callbacks carry on from here.
        ShowConfirm(TextData.GetText(Question), GatherAgain, (_, _) => Tasks.GotoTaskNpc(row.commitNpc, row.ID, null), AgainText, HandInText);
        return false;

        void GatherAgain(object? param1, object? param2)
        {
            // Tested when the button is pressed, because the hours may have ended while the
            // question was open.
            if (Tasks.IsTaskInTime(row.ID))
            {
                GoAhead(task, true, false);
            }
            else
            {
                ShowTips(TooLateText);
            }
        }
    }

    /// <summary>What a team does together is handed in by its leader.</summary>
    private protected static void CommitUnlessShared(TaskStatus status)
    {
        const int LeaderOnlyText = 2609062;
        // Only shared tasks outside the Loop kind need the leader. Without a team or a hero actor
        // nothing is sent and no tip is shown.
        if (status.Row is { isShare: 1, type: not TaskKind.Loop })
        {
            if (TeamSys.Instance.TeamInfo is not { } team || ActorManager.Instance.GetHeroActor() is not { } hero)
            {
                return;
            }
            if (hero.m_SerialID != team.leader)
            {
                ShowTips(LeaderOnlyText);
                return;
            }
        }
        OnCommitTaskClick(status);
    }

    /// <summary>True when a task with a time limit has opened a window: that its time is over, or that it can be finished for an item.</summary>
    private protected static bool AsksAboutTime(TaskStatus status, bool offersQuickFinish)
    {
        var (row, isLate) = (status.Row, Tasks.GetTaskRestTime(status) == 0);
        // A row without overTime, or a finished task, never asks. A late one asks even when
        // offersQuickFinish is false; one with time left asks only if the caller offers it and
        // quicklyFinish is 1.
        if (row.overTime == 0 || status.GetIsFinish() || !(isLate || (offersQuickFinish && row.quicklyFinish == 1)))
        {
            return false;
        }
        OpenScriptWindow(isLate ? TarvoWindowEnum.timeout_tips_ui_window : TarvoWindowEnum.quicklyfinish_tips_ui_window, row.ID);
        return true;
    }

    private static void MakeCurrent(Task row)
    {
        Tasks.SetCurrentTask(row);
        // Or-ing can only raise the flag: a jump already chosen stays on, and a row that jumps by
        // itself turns it on.
        Tasks.m_isCurrentTaskUseFeiXie |= TaskSys.JumpsByItself(row);
    }

    /// <summary>True when the week's next stretch has not been taken, and is offered.</summary>
    private static bool OffersWeeklyStretch()
    {
        // A missing id list counts as not taken, since null == true is false, and so the stretch
        // is offered.
        if (Tasks.GetCurWeeklyTask() is not { } stretch || Tasks.GetWeeklyTaskIDList()?.Contains(stretch.ID) == true)
        {
            return false;
        }
        OpenScriptWindow(TarvoWindowEnum.vip_tasks_ui_window, 0, stretch);
        return true;
    }

    /// <summary>
    /// Settles the presses that need no run. The first matching case wins, and a case whose guard
    /// fails leaves the later ones to try.
    /// </summary>
    private static bool OpenInsteadOfRun(TaskStatus status)
    {
        const int NotYetText = 6220034;
        switch (status.Row)
        {
            case { completeType: Completion.Parent, type: TaskKind.GuildMain }:
                TaskSys.OpenGuildTaskWindow();
                return true;
            case { type: TaskKind.Realm, completeType: Completion.RealmCount } when !status.GetIsFinish():
                ShowTips(NotYetText);
                return true;
            case { type: TaskKind.Chapter, completeTimes: > 0 } row:
                OpenScriptWindow(TarvoWindowEnum.chapter_reward_ui_window, 0, row.ID);
                return true;
            // The guard does the work: OffersWeeklyStretch has opened the window by the time it
            // returns true.
            case { hastask: TaskSys.WEEKLYTASK_ID } when OffersWeeklyStretch():
                return true;
            case { type: TaskKind.AtOnce }:
                OpenWindow(TarvoWindowEnum.clearEvil_ui_window);
                return true;
            case { type: TaskKind.ClearEvil } row when status.GetIsFinish():
                OpenWindow(TarvoWindowEnum.clearEvil_ui_window, row.ID);
                return true;
            // A ClearEvil task neither finished nor accepted falls to the default, so it is run
            // like any other.
            case { type: TaskKind.ClearEvil } when status.m_state == TST_Accepted:
                WrapSys.GotoXiulianMonster(status.m_contId);
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Clears the old automatic goal first, then chooses by state: hand in a finished task, fetch
    /// one not yet accepted, or carry out the rest.
    /// </summary>
    private static void Run(TaskStatus status, bool useXiaoFeiXie)
    {
        const int FirstRealTask = 100, WaysToGrow = 2;
        var row = status.Row;
        Tasks.SetAutoTaskState(true);
        EventSys.Instance.AddEventNow(Event.PlayerStopAutoGoal);
        Tasks.SetNextAutoTask(null);
        // Rows with an id up to 99 only clear the automatic goal and the next task; the hero gets
        // no new way.
        if (row.ID < FirstRealTask)
        {
            return;
        }
        ActorManager.Instance.GetHeroActor()?.SendActorComponentEvent(new PlayerTeleportEvent(null));
        // The journey that this has broken off took its jump back.
        Tasks.m_isCurrentTaskUseFeiXie = useXiaoFeiXie;
        if (!Tasks.IstaskOpen(row))
        {
            OpenWindow(TarvoWindowEnum.daily_task_ui_window, 0, WaysToGrow);
            return;
        }
        // A chapter names the main line's task as the goal; if there is none, the goal is left as
        // it was.
        if ((row.type == TaskKind.Chapter ? Tasks.GetMainLine().m_task : row) is { } named)
        {
            AddNavTarget(named.taskName);
        }
        if (status.GetIsFinish())
        {
            // Comes before SetCurrentTask, as OnCommitTaskClick makes the task current itself. A
            // member who is refused as not the leader thus keeps his current task.
            CommitUnlessShared(status);
            return;
        }
        Tasks.SetCurrentTask(row);
        if (status.m_state < TST_Accepted)
        {
            if (!Tasks.TransToOtherMap(status, null))
            {
                Tasks.GotoTaskNpcByCheckFeiXie(row.npcID, row.ID, null);
            }
        }
        else if (row.goahead > 0)
        {
            // For an accepted task goahead wins over window, and GoAhead is used only when neither
            // is set.
            OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(row.goahead);
        }
        else if (string.IsNullOrEmpty(row.window))
        {
            GoAhead(status, true, true);
        }
        else
        {
            OpenWindowOfTask(row);
        }
    }

    /// <summary>True, after telling why, when the chain can't be run now.</summary>
    private static bool RefusesChain(int taskID)
    {
        const int GuildActivity = 10;
        // While IsPVEEScortting is true, the parade and guild tests are skipped, so ET_InEscort
        // below is the one answer.
        if (!PVEEscortSys.Instance.IsPVEEScortting && MarriageSys.Instance.CheckInParade(true))
        {
            return true;
        }
        var (isEscort, isGuild) = (taskID == YaBiaoSys.YaBiaoTaskID, taskID == TaskSys.GuildTask_ID);
        if (!PVEEscortSys.Instance.IsPVEEScortting && isEscort && !GuildSys.Instance.CheckHasJoinGuild())
        {
            GuildSys.Instance.ShowMainGuildWindow(true, true);
            return true;
        }
        // A missing row gives 0, so the level test can't refuse it.
        var (level, needed) = (CAccMgr.Instance.Level, Tasks.GetResTaskById(taskID)?.appearLevel ?? 0);
        // Only the first reason that holds is told: when CheckTaskComp is true for the escort,
        // ET_NoMoreEscorts hides a level that is also too low. 0 stands for no reason.
        var reason = PVEEscortSys.Instance.IsPVEEScortting ? EnumText.ET_InEscort
            : isEscort && YaBiaoSys.Instance.CheckTaskComp() ? EnumText.ET_NoMoreEscorts
            : isEscort && level < needed ? EnumText.ET_LevelTooLow
            : isGuild && MapMgr.Instance.CurrentMapType is not (enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine
                or enPworldMapType.enPworldMapType_GuildLord) ? EnumText.ET_NotFromThisPlace
            : isGuild && DailySys.Instance.CheckIsFinished(GuildActivity) ? EnumText.ET_DoneToday : 0;
        if (reason == EnumText.ET_LevelTooLow)
        {
            ShowLevelTips((int)reason, needed);
        }
        else if (reason != 0)
        {
            ShowTips(reason);
        }
        // The weekly window is tried only when no reason was told, because || stops at the first
        // true side.
        return reason != 0 || (taskID == TaskSys.WEEKLYTASK_ID && OffersWeeklyStretch());
    }
}
