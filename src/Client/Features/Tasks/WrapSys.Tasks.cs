/*
 * Gives scripts static methods that pass their calls on to the one TaskSys instance, which holds
 * the state of the tasks. Many are plain forwards, some of which fill in an argument that scripts
 * don't choose. Others join several steps: going on after the wheel, setting out to gather, and
 * handling the answers to guild requests. The quiz methods work instead on two values of this
 * class, TalkRightOrWrongID and QuizzSys_Seq, and reset them once they are used.
 */
namespace Client;

/// <summary>What scripts may ask of the tasks.</summary>
public static partial class WrapSys
{
    public static void TaskSys_PetExpItem(int id, int num, int kind) => TaskSys.Instance.PetExpItem(id, num, kind);

    public static TaskStatus? TaskSys_GetTaskById(int id) => TaskSys.Instance.GetTaskById(id);

    public static List<TaskStatus> TaskSys_GetTaskByTaskType(int taskType) => TaskSys.Instance.GetTaskByTaskType(taskType);

    public static void TaskSys_SendReceiveReward(int taskId, int funcId) => TaskSys.Instance.SendReceiveReward(taskId, funcId);

    public static int TaskSys_GetMaxActivePointNum() => TaskSys.Instance.GetMaxActivePointNum();

    public static bool TaskSys_GetIfActivityNeedRequest() => TaskSys.Instance.GetIfActivityNeedRequest();

    public static void TaskSys_SetActivityNeedRequest(bool isNeed) => TaskSys.Instance.SetActivityNeedRequest(isNeed);

    public static bool TaskSys_GetIfActivityNeedRefreshWindow() => TaskSys.Instance.GetIfActivityNeedRefreshWindow();

    /// <summary>
    /// Opens no window, whatever its name says: it sets the flag that
    /// TaskSys_GetIfActivityNeedRefreshWindow reads.
    /// </summary>
    public static void TaskSys_ShowSignInResultWindow(bool isNeed) => TaskSys.Instance.SetActivityNeedRefreshWindow(isNeed);

    public static void TaskSys_ShowPackageWindow(int actID, int actIndex, int bagId) => TaskSys.Instance.ShowPackageWindow(actID, actIndex, bagId);

    public static bool TaskSys_CheckHasNewTask() => TaskSys.Instance.CheckHasNewTask();

    public static TaskStatus TaskSys_GetMainLine() => TaskSys.Instance.GetMainLine();

    public static TaskStatus TaskSys_GetDailyLine() => TaskSys.Instance.GetDailyLine();

    public static int TaskSys_GetTaskState(int id) => TaskSys.Instance.GetTaskState(id);

    public static void TaskSys_GoToSys(Task task) => TaskSys.Instance.GoToSys(task);

    /// <summary>
    /// Takes the NPC from the task's own row; the overload below lets a script name another one.
    /// </summary>
    public static void TaskSys_GoToNPC(Task task) => TaskSys_GoToNPC(task.npcID, task.ID);

    public static void TaskSys_GoToNPC(int npcId, int taskId) => TaskSys.Instance.GotoTaskNpc(npcId, taskId, null);

    public static void TaskSys_TalkToNPC(Task task) => TaskSys.Instance.TalkToNPC(task);

    public static wheelReward? TaskSys_GetWheelReward() => TaskSys.Instance.getWheelRewardById();

    public static SCTaskWheelRewards? TaskSys_GetSCWheelReward() => TaskSys.Instance.GetSCWheelReward();

    public static bool TaskSys_GetWheelNeedCountDown() => TaskSys.Instance.m_wheelNeedCountDown;

    public static void TaskSys_setWheelReward(int id, int itemId, int itemNum) => TaskSys.Instance.SetWheelReward(id, itemId, itemNum);

    /// <summary>
    /// Goes on with the tasks once the wheel's reward is done. A task with a hastask leads to the
    /// next step of the task named there, and a main task leads to the current main line. Neither
    /// is started unless CheckCanBeNextTask agrees and the player is on a fitting map.
    /// </summary>
    public static void TaskSys_RunTaskAfterWheelReward(int taskId)
    {
        var (tasks, map) = (TaskSys.Instance, MapMgr.Instance.CurrentMapType);
        // Cleared before anything can return, so the wheel lets go of its task even if the ID is
        // unknown.
        tasks.SetCurWheelRewardTaskId(0);
        if (tasks.GetResTaskById(taskId) is not { } row)
        {
            return;
        }
        // The value of hastask is itself a task ID: its row is looked up first, and then the child
        // step of that row.
        if (row.hastask > 0)
        {
            if (tasks.GetChildTask(tasks.GetResTaskById(row.hastask)) is not { } step)
            {
                // Leaves the whole method, so the main line isn't tried either.
                return;
            }
            // The pattern binds tighter than the &&, so the check of the step applies in the city
            // and in the mine alike.
            if (map is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine && tasks.CheckCanBeNextTask(step))
            {
                tasks.AutoRunTask(step);
            }
        }
        // Here the city alone will do: a main task finished in the mine doesn't start the next
        // one.
        if (row.type == TaskKind.Main && map == enPworldMapType.enPworldMapType_MainCity && tasks.CheckCanBeNextTask(tasks.GetMainLine()))
        {
            tasks.AutoRunTask(tasks.GetMainLine());
        }
    }

    public static void TaskSys_SendQuickFinishReq(int taskId) => TaskSys.Instance.SendQuickFinishReq(taskId);

    public static void TaskSys_SendResetTaskReq(int taskId) => TaskSys.Instance.SendResetTaskReq(taskId);

    public static void TaskSys_CloseAutoRunTask() => TaskSys.Instance.CloseAutoRunTask();

    public static void TaskSys_LeaveForPage() => TaskSys.Instance.LeaveForPage();

    public static void TaskSys_SetAutoTaskState(bool isAuto) => TaskSys.Instance.SetAutoTaskState(isAuto);

    /// <summary>
    /// Scripts can't choose the third argument, which is fixed at 0.
    /// </summary>
    public static void TaskSys_GettedItemNotify(int itemID, int itemNum) => TaskSys.Instance.GettedItemNotify(itemID, itemNum, 0);

    public static void TaskSys_SendTaskAcceptReq(int taskId) => TaskSys.Instance.SendTaskAcceptReq(taskId, null);

    public static int TaskSys_GetCommitedTime(int taskId) => TaskSys.Instance.GetTaskCommitTimes(taskId);

    public static void TaskSys_RunTask(Task task) => TaskSys.Instance.RunTask(task);

    public static void TaskSys_SendGetWeekTask(int loopNum, int funcID) => TaskSys.Instance.SendGetWeekTask(loopNum, funcID);

    /// <summary>
    /// Gives 0 where the task has no child step, so a script gets a plain number and never null.
    /// </summary>
    public static int TaskSys_GetChildTaskID(int taskID) => TaskSys.Instance.GetChildTask(taskID)?.Row.ID ?? 0;

    public static void TaskSys_RefreshTaskInfo() => TaskSys.Instance.RefreshTaskInfo();

    public static void TaskSys_RemoveCommittedTask(int taskID) => TaskSys.Instance.RemoveCommittedTask(taskID, false);

    public static void ClearCurTask() => TaskSys.Instance.SetCurrentTask(null);

    public static bool IsTaskFinish(TaskStatus task) => task.GetIsFinish();

    public static int GetItemNumInPack(int id) => TaskSys.Instance.GetItemNumInPack(id);

    public static ResTaskItem? GetTaskItem(int taskId) => TaskSys.Instance.GetTaskItem(taskId);

    /// <summary>
    /// Searches by kind and quality without a task at hand, through a static method, while the
    /// overload above starts from a task ID.
    /// </summary>
    public static ResTaskItem? GetTaskItem(int taskType, int quality) => TaskSys.FindTaskItem(taskType, quality);

    /// <summary>
    /// Closes the open windows, turns automatic running on and makes the task the current one,
    /// whatever its kind. Only a task that is completed by gathering then also sets out through
    /// GoAhead. A task the player no longer has changes nothing.
    /// </summary>
    public static void GoToCollect(int taskId)
    {
        if (TaskSys.Instance.GetTaskById(taskId) is not { } status)
        {
            // The new day has just taken it.
            return;
        }
        EventSys.Instance.AddEventNow(Event.CloseAllFunc);
        TaskSys.Instance.SetAutoTaskState(true);
        TaskSys.Instance.SetCurrentTask(status.Row);
        if (status.Row.completeType == Completion.Gather)
        {
            BaseUI.GoAhead(status, true, false);
        }
    }

    /// <summary>Tells the story that follows an answer in a quiz.</summary>
    public static void OpenNPC()
    {
        // 0 means that no story is waiting.
        if (TalkRightOrWrongID != 0)
        {
            // The ID is laid down before the window is opened, so that it is there when the window
            // starts.
            UITempDataPool.InsetData(EnumUITempData.ETD_PlotTalkID, TalkRightOrWrongID);
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.plot_ui_window, RessType.RT_FightWindow, true);
            // Reset so that a second call doesn't tell the same story again.
            TalkRightOrWrongID = 0;
        }
    }

    public static void QuizzSys_RemoveTimerEvt()
    {
        // -1 stands for no timer, while 0 is a valid number. Setting it back to -1 keeps a second
        // call from removing a timer by a stale number.
        if (QuizzSys_Seq >= 0)
        {
            TimerSys.Instance.RemoveTimerEvt(QuizzSys_Seq);
            QuizzSys_Seq = -1;
        }
    }

    public static List<TaskStatus> GetGuildTaskList() => TaskSys.Instance.GetGuildTasks();

    public static RewardData? GetGuildTaskReward(int finishTimes) => TaskSys.Instance.GetGuildTaskRewards(finishTimes);

    public static string GetPlayerName(int rid) => TaskSys.Instance.GetGuildMemberName(rid);

    public static void ChangeTaskHelpState(int taskId, bool isHelped) => TaskSys.Instance.ChangeTaskHelpState(taskId, isHelped);

    public static void ClearGuildTasks() => TaskSys.Instance.ClearGuildTasks();

    public static void AddNewGuildTask(int id) => TaskSys.Instance.AddNewGuildTask(id);

    public static void RemoveGuildMainTask() => TaskSys.Instance.RemoveGuildMainTask();

    public static int GetGuildMainTaskId() => TaskSys.Instance.GetGuildMainTaskId();

    public static void GetAskHelpTasks(int roleId) => TaskSys.Instance.GetAskHelpTasks(roleId, answer =>
    {
        var canHelp = TaskSys.Instance.CanGuildHelpWindowOpen(answer);
        // The event goes out in either case. If the help window can't open, both of its arguments
        // are null, and listeners must be ready for that.
        EventSys.Instance.AddEventNow(Event.RefreshAskHelpWindow, canHelp ? answer.body?.guildHelpTaskListRsp : null, canHelp ? roleId : null);
    });

    /// <summary>
    /// The steps in the callback wait until TaskSys calls back for the commit. The ID is recorded
    /// first, so the window that is told to refresh afterwards finds the task among the committed
    /// ones.
    /// </summary>
    public static void CommitGuildTask(int id, bool isDoubleReward) => TaskSys.Instance.AutoCommitTask(id, isDoubleReward, () =>
    {
        TaskSys.Instance.AddCommittedGuildTask(id);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshGuildTaskWindow);
        EventSys.Instance.AddEvent(Event.SaveCommittedGuildTasks, id, false);
    });
}
