/*
 * Sends the player's task requests to the server and keeps the local books of hand-ins. The
 * hand-ins go through Commit, which takes the task off m_needCommitTasks before it asks, puts it
 * back on a refusal and passes a good answer to the caller's callback. The callbacks here then
 * call CountAndDrop, which raises the counts and removes the finished task from the store. Counts
 * and store therefore change only on the server's answer. The ways to hand in differ in the reward
 * they ask for and in what they show.
 */
using static Client.TaskStateType;

namespace Client;

/// <summary>What the player asks of the server, and the books of what he has handed in.</summary>
public sealed partial class TaskSys
{
    private const int TooFewDiamondsText = 1600210;

    /// <summary>Tasks that a townsman takes back.</summary>
    public readonly Dictionary<int, Task> m_needCommitTasks = [];

    /// <summary>How often each task was handed in: today, and ever.</summary>
    public readonly List<TaskCommitTimes> m_commitTask = [], m_historyCommitTask = [];

    /// <summary>
    /// While isInConfirm is set for the team, only a tip is shown: no request goes out and callback
    /// is not called. Otherwise callback runs last, after the answer has been dealt with and the
    /// townsman's window closed.
    /// </summary>
    public void SendTaskAcceptReq(int taskId, Action? callback)
    {
        const int TeamIsAskedText = 5193;
        if (TeamSys.Instance.isInConfirm)
        {
            BaseUI.ShowTips(TeamIsAskedText);
            return;
        }
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TASK_ACCEPT, new() { taskAccept = new() { id = taskId } }, _ =>
        {
            var status = GetTaskById(taskId);
            // A missing status fails this pattern as well, so it leads to a refresh just like a
            // task that is still not accepted. Visit tasks pass in any state.
            if (status is not ({ m_state: TST_Accepted } or { Row.completeType: Completion.Visit }))
            {
                RefreshTaskInfo();
            }
            TellGuide(taskId);
            if (status?.Row.type == TaskKind.GuildMain)
            {
                OpenGuildTaskWindow();
            }
            TaskNPCSys.Instance.CloseTaskNPCWindow();
            callback?.Invoke();
        });
    }

    /// <summary>Hands a task in for its plain reward.</summary>
    public void SendReceiveReward(int taskId, Action? callback)
    {
        // Read before the request goes out, since the shared temporary data may hold something
        // else by the time the answer comes.
        var handedOver = UITempDataPool.GetData(EnumUITempData.ETD_TaskInfo) as TaskStatus;
        WindowRoot.m_hasWaitCall = false;
        Commit(taskId, isUpgrade: false, showsError: false, answer =>
        {
            OfferAnotherRing(taskId);
            if (LimitBreakSys.Instance.IsLastBeforeBreak(taskId))
            {
                LimitBreakSys.Instance.SendLimitBreakReq();
            }
            else
            {
                LimitBreakSys.TellOfSection(taskId);
            }
            OpenWheelRewardWindow(answer);
            // Must come before ReportEscort, which reads the new count through GetTaskCommitTimes.
            CountAndDrop(taskId);
            if (GetResTaskById(taskId) is not { } row)
            {
                // Without a row the hand-in has been counted all the same, but callback and the
                // announcements are left out.
                return;
            }
            callback?.Invoke();
            AnnounceFinished(taskId);
            TellRealm(row);
            if (row.completeType == Completion.SoloEscort)
            {
                ReportEscort(row);
            }
            if (handedOver?.m_task?.ID == WrapSys.QuizzSys_CompetitionId)
            {
                BaseUI.StartFinishedQuiz(handedOver.Row.ID);
            }
        });
    }

    /// <summary>Hands a task in for its plain reward, for a script whose function of that number is called afterwards.</summary>
    public void SendReceiveReward(int taskId, int funcid) => Commit(taskId, isUpgrade: false, showsError: false, _ =>
    {
        // Books and store are brought up to date first, so the script finds the state after the
        // hand-in.
        CountAndDrop(taskId);
        CallScript(funcid);
    });

    /// <summary>Hands a task in without a window; plainly, when the diamonds for the larger reward are lacking.</summary>
    public void AutoCommitTask(int taskId, bool isDoubleReward, Action? callback)
    {
        if (isDoubleReward)
        {
            // The row is needed for the price of the larger reward. An unknown task therefore
            // stops the hand-in only when that reward was asked for; a plain one is sent
            // regardless.
            if (GetTaskById(taskId)?.m_task is not { } row)
            {
                return;
            }
            isDoubleReward = CanPayDoubleReward(row, showsTip: true);
        }
        Commit(taskId, isDoubleReward, showsError: false, answer =>
        {
            // By now the flag holds the result of CanPayDoubleReward, so the report names the
            // reward that was really requested.
            SendDailyTaskDataeyeEvent(isDoubleReward);
            OpenWheelRewardWindow(answer);
            CountAndDrop(taskId);
            callback?.Invoke();
        });
    }

    /// <summary>Hands a task in without a window and without the wheel. What that stops at is paid anyway.</summary>
    public void CommitUnseen(int taskId)
    {
        (nextTask, m_isWheelUnseen) = (null, true);
        // No tip about missing diamonds, as this hand-in is meant to stay unseen. An unknown task
        // or one not marked for the larger reward is handed in plainly.
        var isDoubleReward = GetTaskById(taskId)?.m_task is { } row && IsAutoDoubleRewardTask(row) && CanPayDoubleReward(row, showsTip: false);
        // Passed on for the answer and for a refusal alike; otherwise m_isWheelUnseen would stay
        // set after a refused hand-in.
        void SeeAgain() => m_isWheelUnseen = false;
        Commit(taskId, isDoubleReward, showsError: false, _ =>
        {
            SeeAgain();
            CountAndDrop(taskId);
        }, SeeAgain);
    }

    /// <summary>Finishes a task at once for an item; without one, shows where it is sold.</summary>
    public void SendQuickFinishReq(int taskId)
    {
        const int ShopPageConstant = 908728, SpentText = 1600203;
        if (GetTask(taskId) is not { Row: var row })
        {
            return;
        }
        // A null item and one with none left both fail the pattern and lead to the shop.
        if (PackSys.Instance.GetItem(row.overTimeItem) is not { m_own: > 0, m_resItem: var item })
        {
            // The last argument is the constant times 100 plus 3, so a constant of 12 gives 1203.
            BaseUI.OpenWindow(TarvoWindowEnum.shopping_ui_window, 0, (ConstantsData.GetIntValue(ShopPageConstant) * 100) + 3);
            return;
        }
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_TASK_ONEKEY_FINISH, new() { taskOneKeyFinishReq = new() { id = taskId } }, answer =>
        {
            if (answer.body?.taskQuicklyFinish is { flag: 0 })
            {
                BaseUI.ShowTips(SpentText, BaseUI.GetQualityColorByQuality(item.quality) + item.name);
            }
        });
    }

    public void SendResetTaskReq(int taskId) => WindowRoot.SendNetRequest(
        CS_CMD.CS_LOGIC_CMD_TASK_RESET, new() { taskResetReq = new() { id = taskId } }, _ => Events.AddEvent(Event.TaskReset, taskId));

    /// <summary>Reports what only the client can judge.</summary>
    public void SetTaskProgress(Task task, int count) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_TASK_PROGRESS, new() { taskProgress = new() { type = task.completeType, times = count, @params = { task.param_1 } } }, null);

    public void SendSightseeingTaskDone(int taskId) =>
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_TASK_SIGHTSEEING, new() { tasksightseeing = new() { id = taskId } }, null);

    /// <summary>
    /// Replaces an entry that is already there. An id without a row adds nothing. Commit uses it to
    /// undo its early removal when the server refuses.
    /// </summary>
    public void AddNeedCommitTask(int taskId)
    {
        if (GetResTaskById(taskId) is { } row)
        {
            m_needCommitTasks[taskId] = row;
        }
    }

    public void RemoveNeedCommitTask(int taskId) => m_needCommitTasks.Remove(taskId);

    /// <summary>Counts a hand-in. The list of all times counts only the first of a day.</summary>
    public void AddToCommitTask(int taskId)
    {
        // Raises the count of a known task and returns false, or starts one at 1 and returns true.
        bool IsFirstIn(List<TaskCommitTimes> list)
        {
            if (list.Find(entry => entry.id == taskId) is { } known)
            {
                known.times++;
                return false;
            }
            list.Add(new() { id = taskId, times = 1 });
            return true;
        }
        // The second call runs only if the first returns true. Three hand-ins of a task that is in
        // neither list leave 3 in m_commitTask and 1 in m_historyCommitTask, and the event goes
        // out for the first alone.
        if (IsFirstIn(m_commitTask) && IsFirstIn(m_historyCommitTask))
        {
            Events.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.touxian);
        }
    }

    /// <param name="taskId">The task.</param>
    /// <param name="forceDel">Also when it is not finished; otherwise it stays, as it has begun anew.</param>
    public void RemoveCommittedTask(int taskId, bool forceDel)
    {
        // The finish record goes in every case, even when the task itself stays in the store.
        RemoveFinishRecord(taskId);
        if (GetTask(taskId) is { } status && (forceDel || status.GetIsFinish()))
        {
            m_tasksMap.Remove(taskId);
            OnCommitTask(status);
        }
        Events.AddEvent(Event.UI_Msg_RefreshTaskWindow);
        Events.AddEvent(Event.UI_Msg_RefreshMainUIRedPoint);
        UpdateMainWinTask(true);
    }

    /// <summary>Tidies up after a task that has left the store.</summary>
    public void OnCommitTask(TaskStatus status)
    {
        var row = status.Row;
        m_canAcceptMap.Remove(row.ID);
        // This and nextTask are cleared only if they name the same task, so a hand-in doesn't
        // disturb another one under way.
        currentTask = currentTask?.ID == row.ID ? null : currentTask;
        nextTask = nextTask?.ID == row.ID ? null : nextTask;
        switch (row.completeType)
        {
            case Completion.Gather:
                SaveTaskItem(row.param_1, 0);
                break;
            case Completion.Talk:
                ChangeNPCTaskLabel(row.param_2);
                break;
            case Completion.TimeWindow:
                // The task may stand among the finished or the accepted ones, so both lists are
                // cleared of its ID.
                m_finishedTimeLimitTasks.RemoveAll(filed => filed.Row.ID == row.ID);
                m_acceptedTimeLimitTasks.RemoveAll(filed => filed.Row.ID == row.ID);
                break;
        }
        ChangeNPCTaskLabel(row.commitNpc);
        ChangeNPCTaskLabel(row.npcID);
    }

    public bool CheckIDCommitted(int taskId) => m_commitTask.Exists(entry => entry.id == taskId);

    public int GetTaskCommitTimes(int taskId) => m_commitTask.Find(entry => entry.id == taskId)?.times ?? 0;

    public int GetTaskHistoryCommitTimes(int taskId) => m_historyCommitTask.Find(entry => entry.id == taskId)?.times ?? 0;

    /// <summary>
    /// The task is found by its name, so taskName must equal this text exactly; without a match
    /// nothing is sent. A progress of 3 with the larger reward gives 每日悬赏通过第3关选择1.5倍奖励.
    /// AutoCommitTask calls this before CountAndDrop, while the finished task is still in the
    /// store.
    /// </summary>
    public void SendDailyTaskDataeyeEvent(bool isDoubleReward)
    {
        const string Bounty = "每日悬赏";
        if (GetNeedShowTasks()?.Find(shown => shown.Row.taskName == Bounty) is { } bounty)
        {
            var name = $"每日悬赏通过第{bounty.m_progress}{(isDoubleReward ? "关选择1.5倍奖励" : "关选择普通奖励")}";
            DataEyeSys.Instance.SendCustomEvent(name);
            DataEyeSys.Instance.SendTarvoEventData(Bounty, name);
        }
    }

    /// <summary>When the diamonds are too few, no task takes the larger reward by itself any more.</summary>
    internal bool CanPayDoubleReward(Task row, bool showsTip)
    {
        // Owning exactly the price is enough: 50 diamonds pay a price of 50.
        if (PackSys.Instance.GetDiamond() >= GetDoubleRewardTaskDiamond(row))
        {
            return true;
        }
        if (showsTip)
        {
            BaseUI.ShowTips(TooFewDiamondsText);
        }
        m_autoDoubleRewardTasks.Clear();
        return false;
    }

    /// <summary>What all ways to hand a task in have in common.</summary>
    internal void Commit(int taskId, bool isUpgrade, bool showsError, NetMsgCallBack done, Action? failed = null)
    {
        // Taken off the list while the answer is pending; Refused puts it back.
        RemoveNeedCommitTask(taskId);
        // Looked up before the request, because done may drop the task that it is found by.
        // Without a weekly step StopAutoRunID keeps its value.
        var step = GetWeeklyTaskOnReward(taskId);
        StopAutoRunID = step?.ID ?? StopAutoRunID;
        void Answered(SCPackage answer)
        {
            FetchWeekReward(step);
            done(answer);
        }
        // The answer may be null. Then no error number is known and no refresh is asked for, but
        // the task still returns to the list and failed still runs.
        void Refused(SCPackage? answer)
        {
            AddNeedCommitTask(taskId);
            // The server holds the task to be unfinished although it was handed in here, so the
            // local tasks are out of step and are refreshed.
            if (answer?.head?.errno == (int)CS_ERRNO.ERRNO_TASK_NO_FINISH)
            {
                RefreshTaskInfo();
            }
            failed?.Invoke();
        }
        CSPackageBody body = new() { taskCommit = new() { id = taskId, is_upgrade_reward = isUpgrade } };
        // Both ways send the same body and use the same two callbacks; they differ in whether an
        // error window may appear.
        if (showsError)
        {
            WindowRoot.SendNetRequestSpecial(CS_CMD.CS_LOGIC_CMD_TASK_COMMIT, body, Answered, Refused);
        }
        else
        {
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TASK_COMMIT, body, Answered, true, Refused, needPopErrWindow: false);
        }
    }

    internal void CountAndDrop(int taskId)
    {
        AddToCommitTask(taskId);
        RemoveCommittedTask(taskId, false);
    }

    private static void CallScript(int funcid) => LuaScriptMgr.Instance?.CallLuaFunction("LuaClientFuncSys.CallFunc", funcid);

    /// <summary>The leader of a team is asked whether it rides once more.</summary>
    private static void OfferAnotherRing(int taskId)
    {
        const int RingActivity = 3, AgainText = 1600048;
        // Only the leader is asked, and only while rides are left: with an activeNum of 10, a
        // progress of 9 still asks and 10 doesn't.
        if (taskId == CEMATIANXIA_ID && TeamSys.Instance.IsLeader && WrapSys.DailySys_GetDataByID(RingActivity) is { m_res: { } row } ring
            && ring.m_progress < row.activeNum)
        {
            HandleErrorWindow.Ask(TextData.GetText(AgainText), () => WrapSys.DailySys_OnItemClick(RingActivity));
        }
    }

    private void ReportEscort(Task row)
    {
        static void Report(string count)
        {
            DataEyeSys.Instance.SendCustomEvent("单人货运护送成功" + count);
            DataEyeSys.Instance.SendTarvoEventData("单人货运", "护送成功" + count);
        }
        Report("");
        // The var pattern always matches and just names the count. With finishTims at 3, the first
        // two escorts send the plain report, and the third also sends one ending in 3次.
        if (GetTaskCommitTimes(row.ID) is var times && times >= row.finishTims)
        {
            Report($"{times}次");
        }
    }
}
