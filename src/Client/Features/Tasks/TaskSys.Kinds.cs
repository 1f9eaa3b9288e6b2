using static Client.TaskStateType;

namespace Client;

/// <summary>The rules that depend on a task's kind and on the clock.</summary>
public sealed partial class TaskSys
{
    /// <summary>What <see cref="CheckTimeLimitTask"/> answers.</summary>
    private const int NoWindow = 1, OutsideWindow = 2, InsideWindow = 3, MonthCardTask = 4;

    private const int ActivityTiers = 5, HolyGuide = 11, RingConstant = 1331502;

    /// <summary>All daily tasks that give points of activity.</summary>
    public readonly List<int> m_actTaskIDs = [];

    /// <summary>The points that each tier of rewards needs.</summary>
    public readonly List<int> m_actValueList = [];

    /// <summary>Tasks that finish by themselves at a time of day: those that have, and those that wait.</summary>
    public readonly List<TaskStatus> m_finishedTimeLimitTasks = [], m_acceptedTimeLimitTasks = [];

    /// <summary>Tasks under way that end with their hours, and steps of the week that have a time limit.</summary>
    public readonly List<TaskStatus> m_timeLimitTasks = [], m_weekTimeLimitTasks = [];

    /// <summary>Tasks that wait for a higher level or for their hours.</summary>
    public readonly List<int> m_highLevelTasks = [];

    /// <summary>Tasks on offer that have hours, and are inside them.</summary>
    private readonly HashSet<int> _openNow = [];

    /// <summary>The quality of what the hero carries, by its kind.</summary>
    public readonly Dictionary<int, int> m_taskItemMaps = [];

    public int m_yuekaTaskID;
    public int CeMaProgress;
    private int m_maxActiveNum;

    public void DealTimeLimitTasks(TaskStatus status)
    {
        static void File(List<TaskStatus> list, TaskStatus status)
        {
            if (!list.Contains(status))
            {
                list.Add(status);
            }
        }
        var row = status.Row;
        switch (CheckTimeLimitTask(row))
        {
            case InsideWindow:
                status.SetFinished();
                AddFinishRecord(row.ID);
                File(m_finishedTimeLimitTasks, status);
                break;
            case OutsideWindow:
                File(m_acceptedTimeLimitTasks, status);
                break;
        }
        if (row.completeType == Completion.GuildEscort && IsTaskInTime(row) && status.m_state == TST_Accepted)
        {
            File(m_timeLimitTasks, status);
        }
        if (IsWeekly(row) && GetTaskRestTime(status) > 0)
        {
            File(m_weekTimeLimitTasks, status);
        }
    }

    public int CheckTimeLimitTask(Task row)
    {
        if (row.completeType != Completion.TimeWindow)
        {
            return row.completeType == Completion.MonthCard ? MonthCardTask : NoWindow;
        }
        var now = TimerSys.Instance.GetCurrentDate();
        var time = (now.Hour * 100) + now.Minute;
        return row.param_1 <= time && time < row.param_2 ? InsideWindow : OutsideWindow;
    }

    /// <summary>Its hours are open, or it has none.</summary>
    public bool IsTaskInTime(Task row)
    {
        var second = (int)TimerSys.Instance.GetCurrentDate().TimeOfDay.TotalSeconds;
        return row.activeTime.Count == 0 || row.activeTime.Exists(hours => hours.startTime <= second && second < hours.endTime);
    }

    public bool IsTaskInTime(int id) => GetResTaskById(id) is { } row && IsTaskInTime(row);

    /// <summary>In seconds.</summary>
    public int GetTaskRestTime(TaskStatus status) => (int)Math.Max(status.m_acceptTime + status.Row.overTime - TimerSys.Instance.GetCurrentDateTime(), 0);

    public bool CheckTaskTimeOut(int id) => GetTaskById(id) is not { } status || GetTaskRestTime(status) < 1;

    /// <summary>Looks at the clock. True when a task has finished or lapsed by its time of day.</summary>
    public bool UpdateData()
    {
        var hasChanged = m_finishedTimeLimitTasks.Count > 0 ? DropLapsedWindows() : FinishOpenWindows();
        for (var i = m_timeLimitTasks.Count - 1; i >= 0; i--)
        {
            if (m_timeLimitTasks[i] is var status && !IsTaskInTime(status.Row) && CheckTaskTimeOut(status.Row.ID))
            {
                m_timeLimitTasks.RemoveAt(i);
                TimeOutHandle(status);
            }
        }
        for (var i = m_weekTimeLimitTasks.Count - 1; i >= 0; i--)
        {
            const int LateOffer = 4;
            if (m_weekTimeLimitTasks[i] is var status && CheckTaskTimeOut(status.Row.ID))
            {
                if (WrapSys.PushStoreSys_GetHeroResPushStore(LateOffer, 0) is { param: [var step, ..] } offer && step < status.m_progress + 1)
                {
                    WrapSys.PushStoreSys_AddHeroPushStore(offer);
                }
                m_weekTimeLimitTasks.RemoveAt(i);
            }
        }
        MarkOpenHours();
        if (hasChanged)
        {
            Events.AddEventNow(Event.UI_Msg_RefreshMainUIRedPoint);
        }
        return hasChanged;
    }

    /// <summary>Lets the tasks go that were waiting for this level.</summary>
    public void OnPlayerLevelUp()
    {
        foreach (var id in m_highLevelTasks.ToArray())
        {
            var status = GetTask(id);
            if (status != null && !IstaskOpen(status.Row))
            {
                continue;
            }
            m_highLevelTasks.Remove(id);
            switch (status?.m_state)
            {
                case TST_Finished:
                    OnFinishedTask(status);
                    break;
                case TST_Accepted:
                    OnGetTask(status);
                    break;
                case TST_Unaccept:
                    OnGetCanAcceptTask(status);
                    break;
            }
        }
        // The story may have waited for this level: its row is marked from now on.
        UpdateMainWinTask(true);
        if (mainLine.m_task?.maplevel == Level)
        {
            RefreshTaskFxState(mainLine);
        }
    }

    /// <summary>A chain's new step takes the place of its last one.</summary>
    public void ChangeLoopChildTask(TaskStatus status)
    {
        var row = status.Row;
        if (row.hastask == 0 || Statuses.FirstOrDefault(other => other.Row.ID != row.ID && other.Row.hastask == row.hastask) is not { } sibling)
        {
            return;
        }
        loopLine.Remove(sibling);
        m_tasksMap.Remove(sibling.Row.ID);
        OnCommitTask(sibling);
        if (Store(status))
        {
            RvxSDKMgr.Instance.SendEvent(RvxEventType.AcceptTask, row.ID);
        }
        if (!loopLine.Contains(status))
        {
            loopLine.Add(status);
        }
    }

    public TaskStatus? GetChildTask(Task? parent) => parent == null ? null : GetChildTask(parent.ID);

    public TaskStatus? GetChildTask(int parentId) => loopLine.Find(step => step.Row.hastask == parentId);

    /// <summary>The task that another one is a part of, when the panel lists it.</summary>
    public TaskStatus? GetParentTask(Task task) =>
        GetNeedShowTasks()?.Find(shown => shown.Row.completeType == Completion.Parent && shown.Row.ID == task.hastask);

    public void SetActValueList()
    {
        m_actValueList.Clear();
        m_actValueList.AddRange(Enumerable.Range(1, ActivityTiers).Select(tier => TableLoader.Instance.Find<ActiveReward>(tier)).OfType<ActiveReward>()
            .Select(tier => tier.num));
    }

    public void GetActTaskIDs()
    {
        var rows = TableLoader.Instance.All<Task>();
        m_actTaskIDs.AddRange(rows.Where(GivesActivity).Select(row => row.ID));
        m_yuekaTaskID = Array.FindLast(rows, row => row.completeType == Completion.MonthCard)?.ID ?? m_yuekaTaskID;
    }

    public bool CheckActReceived(int tier) => m_data?.activeAward.Contains(tier) == true;

    public void ReceiveActAward(int tier)
    {
        m_data?.activeAward.Add(tier);
        SortTask();
    }

    /// <summary>A tier of rewards has been reached and not taken.</summary>
    public bool GetHasActivityEnough()
    {
        var points = Statuses.Where(status => GivesActivity(status.Row) && status.Row.active > 0).Sum(status => status.Row.active * status.m_progress)
            + m_actTaskIDs.Where(id => !m_tasksMap.ContainsKey(id)).Select(GetResTaskById)
                .Sum(row => row is { dtype: 1 } && Level >= row.appearLevel ? row.active * row.completeTimes : 0);
        return m_actValueList.Take(ActivityTiers).TakeWhile(needed => points >= needed).Where((_, i) => !CheckActReceived(i + 1)).Any();
    }

    public bool GetHasTaskCompleteByType(int type, int sub_type) => m_data != null && (((type, sub_type) is (TaskKind.Daily, 1) && GetHasActivityEnough())
        || m_data.finished.Select(done => GetResTaskById(done.id)).TakeWhile(row => row != null)
            .Any(row => row!.type == type && row.dtype == sub_type && row.completeType != Completion.Visit));

    public int GetMaxActivePointNum() =>
        m_maxActiveNum != 0 ? m_maxActiveNum : m_maxActiveNum = TableLoader.Instance.All<ActiveReward>().Select(tier => tier.num).DefaultIfEmpty().Max();

    /// <summary>The panel's entries for activities follow the calendar.</summary>
    public void CheckUpdateDailyTaskProgress()
    {
        if (DailySys.Instance.GetAllData() is not { } activities)
        {
            return;
        }
        List<TaskStatus> changed = [];
        foreach (var entry in _cachedDailyTask)
        {
            if (activities.TryGetValue(entry.Row.ID, out var activity) && activity.m_progress != entry.m_progress)
            {
                entry.m_progress = activity.m_progress;
                changed.Add(entry);
            }
        }
        if (changed.Count > 0)
        {
            Events.AddEventNow(Event.UI_Msg_UpdateTaskProgress, changed);
        }
    }

    public void SaveTaskItem(int type, int quality)
    {
        m_taskItemMaps[type] = quality;
        ShowTaskItems();
    }

    public void RemoveTaskItem(int type)
    {
        m_taskItemMaps.Remove(type);
        ShowTaskItems();
    }

    public int GetCurTaskItemQuality(int type) => m_taskItemMaps.GetValueOrDefault(type);

    public List<TaskItemData> GetTaskItemData() => [.. m_taskItemMaps.Where(item => item.Value > 0).Select(item => new TaskItemData(item.Key, item.Value))];

    /// <summary>What the hero carries for a gathering task of the guild.</summary>
    public ResTaskItem? GetTaskItem(int taskId) => GetResTaskById(taskId) is { type: TaskKind.Guild, completeType: Completion.Gather } row
        ? FindTaskItem(row.param_1, Math.Max(GetCurTaskItemQuality(row.param_1), 0)) : null;

    /// <summary>The kind in the tables of rewards that a reward line's "numFix" stands for.</summary>
    public int GetIdTypeByType(int numFix) => TaskRewards.KindOf(numFix);

    public int FixnumToTaskItemType(int numFix) => numFix < 10 ? -1 : TaskRewards.KindOf(numFix);

    /// <summary>The price of the larger reward; the largest number where there is none.</summary>
    public int GetDoubleRewardTaskDiamond(Task? row)
    {
        if (row is not { reward: [var line, ..] })
        {
            return int.MaxValue;
        }
        var quality = GetCurTaskItemQuality(row.param_1);
        if (quality < 1 && GetTask(row.hastask) is { } parent)
        {
            quality = parent.m_progress + 1;
        }
        return FindTaskItem(GetIdTypeByType(line.numFix), quality) is { } item ? (int)MathF.Ceiling(item.costFix * row.rewardUpgradeNum) : int.MaxValue;
    }

    public bool CheckIsHolyWeaponTask(TaskStatus status) => IsHolyTask(status, firstConstant: 915605, lastConstant: 915606);

    public bool CheckIsHolyWingTask(TaskStatus status) => IsHolyTask(status, firstConstant: 915607, lastConstant: 915608);

    /// <summary>It is the ring that tokens can finish, or a step of it.</summary>
    public bool CheckIsCemaTask(TaskStatus status) =>
        status.m_task is { } row && ConstantsData.GetIntValue(RingConstant) is var ring && (row.ID == ring || row.hastask == ring);

    public int GetChildTaskID(TaskStatus status) => CheckIsCemaTask(status) ? status.Row.ID : -1;

    public int GetCemaProgress() => CeMaProgress = GetTask(ConstantsData.GetIntValue(RingConstant))?.m_progress ?? CeMaProgress;

    internal static ResTaskItem? FindTaskItem(int type, int quality) =>
        TableLoader.Instance.Find<ResTaskItem>(new TaskItemID { type = type, quality = quality });

    internal static ResLevelReward? FindLevelReward(int type) => TableLoader.Instance.Find<ResLevelReward>(new ResLevelRewardID { type = type, level = Level });

    private static bool IsWeekly(Task row) => row.reward is [{ numFix: TaskRewards.Weekly }, ..];

    private static bool GivesActivity(Task row) => row is { type: TaskKind.Daily, dtype: 1 };

    private static bool IsHolyTask(TaskStatus status, int firstConstant, int lastConstant) =>
        status.m_task is { type: TaskKind.Collection, guideType: HolyGuide } row
        && ConstantsData.GetIntValue(firstConstant) <= row.ID && row.ID <= ConstantsData.GetIntValue(lastConstant);

    private static void ShowTaskItems()
    {
        if (Hero is { } hero)
        {
            Events.AddEvent(Event.UI_Msg_TaskItemSet, hero, hero.viewComponent.m_playerTrans?.Active != true);
        }
    }

    /// <summary>True when the hero's level is too low for it.</summary>
    private bool HoldBackByLevel(Task row)
    {
        if (!IstaskOpen(row))
        {
            HoldBack(row.ID);
        }
        return !IstaskOpen(row);
    }

    /// <summary>Once only: the task's hook runs for each entry.</summary>
    private void HoldBack(int id)
    {
        if (!m_highLevelTasks.Contains(id))
        {
            m_highLevelTasks.Add(id);
        }
    }

    /// <summary>A townsman's mark comes and goes with the hours of what he offers.</summary>
    private void MarkOpenHours()
    {
        foreach (var row in m_canAcceptMaps.Values.Where(row => row.activeTime.Count > 0).ToArray())
        {
            if (IsTaskInTime(row) ? _openNow.Add(row.ID) : _openNow.Remove(row.ID))
            {
                ChangeNPCTaskLabel(row.npcID);
            }
        }
    }

    private bool DropLapsedWindows()
    {
        var lapsed = m_finishedTimeLimitTasks.FindAll(status => CheckTimeLimitTask(status.Row) != InsideWindow && status.Row.type != TaskKind.Guild);
        foreach (var status in lapsed)
        {
            m_tasksMap.Remove(status.Row.ID);
            RemoveFinishRecord(status.Row.ID);
            m_finishedTimeLimitTasks.Remove(status);
        }
        return lapsed.Count > 0;
    }

    private bool FinishOpenWindows()
    {
        var due = m_acceptedTimeLimitTasks.FindAll(status => CheckTimeLimitTask(status.Row) == InsideWindow);
        foreach (var status in due)
        {
            DealTimeLimitTasks(status);
            m_acceptedTimeLimitTasks.Remove(status);
            m_isDailyTaskUnlocked = true;
        }
        return due.Count > 0;
    }
}
