namespace Client;

/// <summary>The week's chain: it is taken a stretch at a time, and each stretch ends with a reward of its own.</summary>
public sealed partial class TaskSys
{
    private TarvoDictionary<int, int>? _overTimeCache;

    /// <summary>The time limits of steps that have not been taken; their rows have none meanwhile.</summary>
    public TarvoDictionary<int, int> OverTimeCache => _overTimeCache ??= new();

    private int WeeklyProgress => GetTaskById(WEEKLYTASK_ID)?.m_progress ?? 0;

    /// <summary>The steps that were taken.</summary>
    public List<int>? GetWeeklyTaskIDList() => Sorted(m_data?.vip_week_task?.task_id);

    /// <summary>The steps whose reward was collected.</summary>
    public List<int>? GetWeeklyTaskRewardIDList() => Sorted(m_data?.vip_week_task?.reward_id);

    public ResWeeklyTask? GetWeeklyTaskOnTask() => WeeklyRow(WeeklyProgress);

    /// <summary>The step that is reached by handing this task in.</summary>
    public ResWeeklyTask? GetWeeklyTaskOnReward(int taskId) => GetResTaskById(taskId)?.hastask == WEEKLYTASK_ID ? WeeklyRow(WeeklyProgress + 1) : null;

    /// <summary>The step at which the present stretch began.</summary>
    public ResWeeklyTask? GetCurWeeklyTask() => GetWeeklyTaskRewardIDList() is { } collected ? WeeklyRow(collected.LastOrDefault()) : null;

    public ResWeeklyTask? GetNextWeeklyTaskReward() => GetCurWeeklyTask() is { } step ? WeeklyRow(step.ID + step.getTask) : null;

    public void SendGetWeekTask(int loopNum, int funcID) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_VIP_WEEK_TASK_GET, new() { vipTaskAcceptStatus = new() { task_accept_num = loopNum } }, _ =>
        {
            StopAutoRunID = -1;
            AddOnce(m_data?.vip_week_task?.task_id, loopNum);
            if (funcID > 0)
            {
                CallScript(funcID);
            }
            Events.AddEvent(Event.UI_Msg_UpdateMainWinTask, null, null);
            Events.AddEvent(Event.UI_Msg_AcceptWeeklyTask);
            Events.AddEvent(Event.UI_Msg_UpdateTaskState, GetTaskById(WEEKLYTASK_ID));
        });

    public void SendGetWeekReward(int loopNum, Action? callback) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_VIP_WEEK_TASK_REWARD, new() { vipTaskAcceptReward = new() { task_finished_num = loopNum } }, _ =>
        {
            AddOnce(m_data?.vip_week_task?.reward_id, loopNum);
            callback?.Invoke();
            Events.AddEvent(Event.UI_Msg_UpdateMainWinTask, null, null);
        });

    /// <summary>A stretch may end with a reward. The player sees it when he has closed the page that he reads meanwhile.</summary>
    internal void FetchWeekReward(ResWeeklyTask? step)
    {
        if (step is { ifreward: > 0 } && GetWeeklyTaskRewardIDList()?.Contains(step.ID) != true)
        {
            SendGetWeekReward(step.ID,
                () => PopupWindowManager.AfterReading(() => BaseUI.OpenScriptWindow(TarvoWindowEnum.weeklyreward_ui_window, 0, step)));
        }
    }

    public void AddToOverTimeCache(int taskId, int time)
    {
        if (!OverTimeCache.ContainsKey(taskId))
        {
            OverTimeCache.Add(taskId, time);
        }
    }

    /// <summary>Tells it once; 0 for none.</summary>
    public int GetOverTimeCacheByID(int taskId)
    {
        OverTimeCache.TryGetValue(taskId, out var time);
        OverTimeCache.Remove(taskId);
        return time;
    }

    private static ResWeeklyTask? WeeklyRow(int step) => TableLoader.Instance.Find<ResWeeklyTask>(step);

    private static List<int>? Sorted(List<int>? steps)
    {
        steps?.Sort();
        return steps;
    }

    private static void AddOnce(List<int>? steps, int step)
    {
        if (steps?.Contains(step) == false)
        {
            steps.Add(step);
        }
    }

    /// <summary>The rows are the next hero's too.</summary>
    private void GiveBackTimeLimits()
    {
        foreach (var (taskId, time) in OverTimeCache)
        {
            GetResTaskById(taskId)?.overTime = time;
        }
        OverTimeCache.Clear();
    }
}
