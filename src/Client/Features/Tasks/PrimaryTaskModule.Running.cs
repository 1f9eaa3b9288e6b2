/*
 * Turns clicks on task rows and their buttons, and events that need no click, into the next step
 * of a task. A click passes the checks in ClickTask and ends in OnTaskClicked. The automatic way
 * is OnAutoTask, which picks the step from the task's state and kind and reports whether it has
 * begun. Rows are known by their node names, from which IdOfRow reads the task's number.
 */
namespace Client;

/// <summary>Starts tasks: by a click on their row, or by themselves.</summary>
public sealed partial class PrimaryTaskModule
{
    private const int Lack = 10;

    /// <summary>The ring's step that tokens would finish, how far the ring is, and how long.</summary>
    private int ChildTaskID, tasktime, Alltime;

    /// <summary>This panel has opened the offer to finish a task at once.</summary>
    private bool m_isopen;

    private static TaskSys Tasks => TaskSys.Instance;

    /// <summary>
    /// Without a window manager this is false: a finished task is then committed at once, and
    /// TakeUnseen does nothing.
    /// </summary>
    private static bool IsReading => TarvoWindowMgr.Instance?.IsWindowInUse() == true;

    /// <summary>True when the task's next step has begun.</summary>
    public static bool OnAutoTask(int taskId)
    {
        if (!Tasks.m_isInAutoTask)
        {
            return false;
        }
        // Sent before the task is looked up, so it goes out even when no step follows.
        EventSys.Instance.AddEventNow(Event.Rarove_Msg_StopSearchPath, 1);
        if (Tasks.GetNeedRunTask(taskId) is not { m_task: { } row } status)
        {
            return false;
        }
        if (!Tasks.IstaskOpen(row))
        {
            ShowTips(LevelText(row));
            return false;
        }
        AddNavTarget(row.taskName);
        if (status.GetIsFinish())
        {
            if (TaskRewardWindow.IsTaskRewardNeedTimes(row) && IsReading)
            {
                // The reward would lie over the window that he reads. It comes when that is closed, or is taken unseen.
                TimerSys.Instance.AddTimerEventByLeftTime(() => TakeUnseen(row.ID), ConstantsData.GetIntValue(TaskRewardWindow.SecondsConstant));
                // False tells HandleAcceptTask that nothing has begun, so it keeps the task in
                // nextTask.
                return false;
            }
            CommitUnlessShared(status);
            return true;
        }
        if (row.hastask > 0 && AsksAboutTime(status, offersQuickFinish: false))
        {
            // He has read for too long, and what he does now would not count.
            return true;
        }
        // This only marks the phase task as the current one; the step itself is still chosen
        // below.
        if (row.completeType == Completion.Phase)
        {
            Tasks.SetCurrentTask(row);
        }
        // Tested before the guild case, so a guild task that is not yet accepted leads to its NPC
        // and not to the guild window.
        if (status.m_state == TaskStateType.TST_Unaccept)
        {
            Tasks.GotoTaskNpc(row.npcID, row.ID, null);
        }
        else if (row is { completeType: Completion.Parent, type: TaskKind.GuildMain })
        {
            TaskSys.OpenGuildTaskWindow();
        }
        else
        {
            GoAhead(status, true, false);
        }
        return true;
    }

    /// <summary>
    /// Cuts off as many characters as the prefix has and parses the rest: after a prefix of 8
    /// characters, the number starts at the ninth. A name no longer than the prefix, or a rest that
    /// is no int, gives null.
    /// </summary>
    private static int? IdOfRow(string rowName) => rowName.Length > TaskRow.Length && int.TryParse(rowName.AsSpan(TaskRow.Length), out var id) ? id : null;

    /// <summary>
    /// Runs when the timer fires, so all conditions are tested again: meanwhile he may have closed
    /// his window, opened the reward, left the automatic mode or handed the task in.
    /// </summary>
    private static void TakeUnseen(int taskId)
    {
        if (IsReading && TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.task_reward_ui_window) == false && Tasks.m_isInAutoTask
            && Tasks.GetTaskById(taskId)?.GetIsFinish() == true)
        {
            Tasks.CommitUnseen(taskId);
        }
    }

    private static TaskStatus? TaskOfRow(string rowName) => IdOfRow(rowName) is { } id ? Tasks.GetTask(id) : null;

    private static bool CheckUseFeiXie(string rowName)
    {
        if (TaskOfRow(rowName) is not { } status)
        {
            return false;
        }
        // A high enough VIP level passes before the task's own setting and the item are looked at,
        // so neither matters then.
        if (VipSys.Instance.GetVipLv() >= ConstantsData.GetIntValue(EnumConstants.EC_FreeJumps))
        {
            return true;
        }
        if (status.Row.quickLoading != 1)
        {
            return false;
        }
        if (PackSys.Instance.GetItemByID(TaskSys.XIAOFEIXIE_ID).num < 1)
        {
            ShowItemTips(TaskSys.XIAOFEIXIE_ID, 1, Lack);
            return false;
        }
        return true;
    }

    private void HandleAcceptTask(Task? task)
    {
        // A waiting nextTask goes before the task that the event brings. It is cleared only if it
        // was the one started and is still the same afterwards, so a successor set meanwhile is
        // kept.
        if ((Tasks.nextTask ?? task) is { } row && OnAutoTask(row.ID) && Tasks.nextTask == row)
        {
            Tasks.nextTask = null;
            Tasks.m_canAcceptMap.Remove(row.ID);
        }
    }

    private void OnStartAutoTaskLimit(int id)
    {
        // Goes past the checks of ClickTask.
        OnTaskClicked(id, false);
    }

    private void ClickTask(string rowName, bool jumps, bool isLeftIcon)
    {
        if (IsInFightWindow || IsLedAway() || TaskOfRow(rowName) is not { Row: var row } status)
        {
            return;
        }
        jumps |= TaskSys.JumpsByItself(row);
        // The icon gets the click first; if it handles it, the access check and its tip are left
        // out.
        if ((isLeftIcon && Tasks.OnClickLeftIcon(status)) || !ResourceAccessLimitSys.Instance.CheckTaskAccessableAndTipIfNot(row.ID))
        {
            return;
        }
        if (!status.GetIsFinish() && row.breakGuide == 1)
        {
            PopupWindowManager.getinstance().Clear();
            NewPlayerGuideSys.Instance.FinishCurGuide(true);
            TriggerNewPlayerGuideBtn(rowName);
        }
        // A click that jumps is not offered the quick finish.
        if (AsksAboutTime(status, offersQuickFinish: !jumps))
        {
            m_isopen |= Tasks.GetTaskRestTime(status) > 0;
            return;
        }
        OnTaskClicked(row.ID, jumps);
    }

    private void ClickToken(string rowName)
    {
        const int NotInDungeonText = 6252002;
        if (MapMgr.Instance.isOnlineleFuben())
        {
            ShowTips(NotInDungeonText);
            return;
        }
        WrapSys.SetIdle();
        CheckUseCeMaLing(rowName);
    }

    private void CheckUseCeMaLing(string rowName)
    {
        if (IdOfRow(rowName) == null)
        {
            return;
        }
        // Alltime keeps its last value when the ring's task is not found. With 20 steps in all and
        // 12 done, the offer to use a token is given the remaining 8; with 20 done, the click goes
        // to the row instead.
        var token = ConstantsData.GetIntValue(EnumConstants.EC_StrategyToken);
        (Alltime, tasktime) = (Tasks.GetResTaskById(TaskSys.CEMATIANXIA_ID)?.completeTimes ?? Alltime, Tasks.GetCemaProgress());
        if (tasktime >= Alltime)
        {
            // Nothing is left to settle: he is paid for the ring.
            ClickTask(rowName, jumps: false, isLeftIcon: false);
        }
        else if (PackSys.Instance.GetItemByID(token).num is > 0 and var held)
        {
            ShowUseItem(ChildTaskID, token, held, Alltime - tasktime);
        }
        else
        {
            ShowItemTips(token, 1, Lack);
        }
    }
}
