/*
 * Picks the tasks and daily activities that the main screen shows, puts them in order, and keeps
 * the shared picture of the main line, the chains and the finger's task. GetNeedShowTasks filters
 * Statuses, adds the activities and sorts the lot with CompareShown, refilling one list on each
 * call. UpdateMainWinTask rebuilds mainLine, loopMain, loopLine, m_arrowTask and curVipTask in one
 * pass, and SortTask ends by calling it. The sort and GetTaskByMap read the steps in loopLine, so
 * that pass has to run before their answers can reflect a new step.
 */
using static Client.TaskStateType;

namespace Client;

/// <summary>Which tasks the main screen lists, and in which order.</summary>
public sealed partial class TaskSys
{
    /// <summary>A patron's task has this id plus his rank.</summary>
    private const int PatronTasks = 11006;

    /// <summary>Copies of the first task of the main story and of the first chain; without a row where there is none.</summary>
    public readonly TaskStatus mainLine = new(), loopMain = new();

    /// <summary>Always empty; the scripts get it with the main line.</summary>
    public readonly TaskStatus dailyLine = new();

    /// <summary>The present step of each chain.</summary>
    public readonly List<TaskStatus> loopLine = [];

    /// <summary>
    /// Stays at int.MaxValue until UpdateMainWinTask first runs. That starts it at the patron's
    /// rank plus PatronTasks and lowers it to the smallest task id found strictly between the two:
    /// with rank 5 it starts at 11011, and tasks 11008 and 11009 bring it to 11008.
    /// </summary>
    public int curVipTask = int.MaxValue;

    /// <summary>The most activities that the panel lists.</summary>
    public int m_maxDailyActTask;

    /// <summary>
    /// Both lists are reused and handed out as they are, so a caller that keeps one sees it change
    /// at the next fill. CheckUpdateDailyTaskProgress writes new progress straight into the entries
    /// of _cachedDailyTask.
    /// </summary>
    private readonly List<TaskStatus> m_needShowTasks = [], _cachedDailyTask = [];

    /// <summary>The task that the finger points at; -1 for none.</summary>
    public int m_arrowTask { get; set; }

    public TaskStatus GetMainLine() => mainLine;

    public TaskStatus GetDailyLine() => dailyLine;

    /// <summary>
    /// Hands out the live list: UpdateMainWinTask clears and refills it, and ChangeLoopChildTask
    /// swaps steps in it, so neither may run while a caller loops over it.
    /// </summary>
    public List<TaskStatus> GetLoopLine() => loopLine;

    public TaskStatus GetLoopMain() => loopMain;

    public int GetCurVipTask() => curVipTask;

    /// <summary>Always the same list, filled anew; null before the server has told.</summary>
    public List<TaskStatus>? GetNeedShowTasks()
    {
        const int ActivitiesFromConstant = 501337;
        if (m_data == null)
        {
            return null;
        }
        m_needShowTasks.Clear();
        // Activities are added after this filter and do not pass through CheckNeedShowTask;
        // GetDailyActTask has conditions of its own.
        m_needShowTasks.AddRange(Statuses.Where(status => CheckNeedShowTask(status.Row, status.m_state)));
        if (Level >= ConstantsData.GetIntValue(ActivitiesFromConstant))
        {
            m_needShowTasks.AddRange(GetDailyActTask());
        }
        m_needShowTasks.Sort(CompareShown);
        return m_needShowTasks;
    }

    /// <summary>
    /// The full test for the panel. It is not a pure question: an escort task outside its hours
    /// also resets a flag and raises an event.
    /// </summary>
    public bool CheckNeedShowTask(Task row, TaskStateType state)
    {
        const int ShownWhenDone = 2, EscortActivity = 12;
        // Only the main story is listed before it is accepted. A row with guideType 2 appears only
        // once finished, and two kinds also need their game function switched on.
        if ((state == TST_Unaccept && row.type != TaskKind.Main) || !CheckNeedShowTask(row.ID, row.guideType, state == TST_Finished)
            || (row.guideType == ShownWhenDone && state != TST_Finished)
            || (row.type == TaskKind.AtOnce && !ConstantsData.CheckFunctionIsOn(EnumFunctionID.ClearEvil))
            || (row.type == TaskKind.Realm && !ConstantsData.CheckFunctionIsOn(EnumFunctionID.LimitBreak)))
        {
            return false;
        }
        // Outside the hours of the escort campaign the task is hidden, and the begging flag is
        // dropped with it, with Title_Change raised so that the title can follow. Without a
        // campaign row the hours are not checked.
        if (row.completeType == Completion.GuildEscort && TableLoader.Instance.Find<ResCampaign>(EscortActivity) is { } escort
            && !DailySys.Instance.IsInTime(escort))
        {
            YaBiaoSys.Instance.IsBeging = false;
            Events.AddEvent(Event.Title_Change);
            return false;
        }
        return row.completeType != Completion.Hidden
            && !(row.type == TaskKind.Chapter && (Version.Instance.CheckIsQzPre() || Version.Instance.CheckIsLuskPre()));
    }

    /// <summary>
    /// A guideType of zero or less keeps a task out of the panel.
    /// </summary>
    public bool CheckNeedShowTask(int taskId, int guideType, bool isFinished) => HandleTaskWindow.CheckVipWeekTask(taskId) && guideType > 0;

    /// <summary>
    /// Uses only the short test by id and guideType, so a task that the full test hides, such as an
    /// escort outside its hours, can still be returned here.
    /// </summary>
    public TaskStatus? GetNeedShowTask(int taskId) => GetTask(taskId) is { Row: var row } status
        && (row.type == TaskKind.Main || status.m_state != TST_Unaccept) && CheckNeedShowTask(taskId, row.guideType, status.GetIsFinish()) ? status : null;

    /// <summary>The hero's level is high enough for it.</summary>
    public bool IstaskOpen(Task row) => Level >= row.maplevel;

    /// <summary>
    /// Looks at the list as the last GetNeedShowTasks left it and does not refill it; before the
    /// first fill the answer is true for any id.
    /// </summary>
    public bool CanAddNeedShowTask(int taskId) => !m_needShowTasks.Exists(shown => shown.Row.ID == taskId);

    /// <summary>Today's activities that stand in the panel as if they were tasks.</summary>
    public List<TaskStatus> GetDailyActTask()
    {
        _cachedDailyTask.Clear();
        foreach (var activity in DailySys.Instance.m_pushDatas)
        {
            // Leaves out an activity that cannot be entered now or is not marked for the panel,
            // and one whose taskDisappear task has reached at least the accepted state.
            if (activity is not { m_state: DailyStateType.DST_CanGoahead, m_res: { taskShow: 1 } row } || HasTask(row.taskDisappear) >= TST_Accepted)
            {
                continue;
            }
            // The entry borrows the activity's own id, by which CheckUpdateDailyTaskProgress later
            // finds its progress again.
            _cachedDailyTask.Add(new()
            {
                m_state = TST_Accepted,
                m_progress = activity.m_progress,
                m_task = new()
                {
                    ID = row.ID,
                    taskName = row.name,
                    tasktitle = row.taskTitleStr,
                    completeTimes = row.attentNum,
                    Finger = row.taskArrow,
                    priority = row.priority,
                    guideType = 3,
                    type = TaskKind.GuildMain,
                    finishTims = 1,
                    isAuto = 1,
                },
            });
            // Counted after adding, so a limit of 3 ends the loop with the third entry; later
            // activities are not looked at.
            if (_cachedDailyTask.Count >= m_maxDailyActTask)
            {
                break;
            }
        }
        return _cachedDailyTask;
    }

    /// <summary>
    /// Looks among the tasks under way first, then among those on offer. The escort gets a fresh
    /// status with progress -1 when it is in neither map; the ring only shows a tip and gives null,
    /// as does any other unknown id.
    /// </summary>
    public TaskStatus? GetNeedRunTask(int taskId)
    {
        const int NoRingText = 1600051;
        if (m_tasksMap.TryGetValue(taskId, out var status) || m_canAcceptMap.TryGetValue(taskId, out status))
        {
            return status;
        }
        if (taskId == YaBiaoSys.YaBiaoTaskID)
        {
            return new(taskId, false, -1);
        }
        if (taskId == CEMATIANXIA_ID)
        {
            BaseUI.ShowTips(NoRingText);
        }
        return null;
    }

    /// <summary>The listed task, or else the chain, that is bound to a level.</summary>
    public Task? GetTaskByMap(int levelId)
    {
        bool LeadsThere(TaskStatus status) =>
            status.Row is { completeType: Completion.TeamDungeon or Completion.TeamDungeonGoal } row && row.param_1 == levelId;
        var open = GetNeedShowTasks()?.FindAll(shown => !shown.GetIsFinish()) ?? [];
        // A listed dungeon task for this level wins. Failing that, the last unfinished chain with
        // a fitting step is taken, and the row returned is the chain's, not the step's.
        return (open.Find(LeadsThere)
            ?? open.FindLast(chain => chain.Row.type == TaskKind.Loop
                && loopLine.Exists(step => step.Row.hastask == chain.Row.ID && LeadsThere(step))))?.m_task;
    }

    /// <summary>Finds the main line, the chains and the finger's task anew, and may tell the panel.</summary>
    public void UpdateMainWinTask(bool refresh)
    {
        // These objects are emptied and refilled, never replaced, so references held elsewhere
        // stay valid. The empty m_task also serves the loop below as the sign that no task has
        // been copied yet.
        mainLine.Clear();
        loopMain.Clear();
        loopLine.Clear();
        (m_arrowTask, curVipTask) = (-1, VipSys.Instance.GetVipLv() + PatronTasks);
        var best = int.MaxValue;
        foreach (var status in Statuses)
        {
            var row = status.Row;
            if (row.type == TaskKind.Main && mainLine.m_task == null)
            {
                mainLine.clone(status);
            }
            else if (row.type == TaskKind.Loop && loopMain.m_task == null)
            {
                loopMain.clone(status);
            }
            else if (row.type == TaskKind.LoopStep)
            {
                loopLine.Add(status);
            }
            else if (row.ID > PatronTasks && row.ID < curVipTask)
            {
                curVipTask = row.ID;
            }
            // The lowest priority number wins, and a tie keeps the earlier task: of 30, 10 and 10
            // the second is taken. A task with fingerOnce is passed over while the hero is below
            // its appearLevel.
            if (row.Finger == 1 && IstaskOpen(row) && row.priority < best && !(row.fingerOnce == 1 && Level < row.appearLevel))
            {
                (m_arrowTask, best) = (row.ID, row.priority);
            }
        }
        if (refresh)
        {
            Events.AddEventNow(Event.UI_Msg_UpdateMainWinTask, mainLine, dailyLine);
        }
    }

    public void SortTask()
    {
        // Finished tasks come first, then lower priority numbers. ComparePriority also sets
        // m_isDailyTaskUnlocked when it meets a daily task.
        m_tasksMap.SortByValue((a, b) => First(a.GetIsFinish(), b.GetIsFinish()) ?? ComparePriority(a.Row, b.Row));
        // Records whose task has no row in the tables go to the end, and two such records count as
        // equal.
        m_data?.finished.Sort((a, b) => (GetResTaskById(a.id), GetResTaskById(b.id)) switch
        {
            ({ } one, { } other) => ComparePriority(one, other),
            var (one, other) => First(one != null, other != null) ?? 0,
        });
        UpdateMainWinTask(true);
    }

    public void SetTaskFirst(int taskId)
    {
        // Only the chosen task is told apart; the others compare as equal, so their order among
        // themselves is not guaranteed.
        m_data?.finished.Sort((a, b) => First(a.id == taskId, b.id == taskId) ?? 0);
        CheckRefreshTaskWindow();
    }

    public void CheckRefreshTaskWindow()
    {
        if (IsOpen(TarvoWindowEnum.task_ui_window))
        {
            Events.AddEvent(Event.UI_Msg_RefreshTaskWindow);
        }
    }

    /// <summary>Lets the row of a new task flash once it is drawn.</summary>
    public void RefreshTaskFxState(TaskStatus status)
    {
        if (!status.GetIsFinish())
        {
            // The state is tested before the wait, not after it.
            TimerSys.Instance.AddTimerEventByLeftTime(() => Events.AddEventNow(Event.UI_Msg_UpdateTaskState, status), 0.1f);
        }
    }

    /// <summary>The chapter whose title card follows this task; -1 for none.</summary>
    public int NeedShowChapterId(int taskId) => Array.Find(TableLoader.Instance.All<ResTaskChapter>(), chapter => chapter.taskId == taskId)?.ID ?? -1;

    public void HandleVellinEventStep(Task row)
    {
        // Task ids without a step of their own give 0, which the pattern rejects, so nothing is
        // sent for them.
        if (row.ID switch { 1000030 => 43, 1000040 => 44, 1000050 => 46, 1000060 => 47, 1000070 => 48, 1000080 => 49, _ => 0 } is > 0 and var step)
        {
            VellinEventData.SendOnlyOneTimeEventStepToServer(step);
        }
    }

    /// <summary>Opens what the picture at the left of a row stands for; false when it stands for nothing.</summary>
    public bool OnClickLeftIcon(TaskStatus status)
    {
        if (status.Row.hastask == WEEKLYTASK_ID)
        {
            if (GetWeeklyTaskOnTask() is not { } step)
            {
                return false;
            }
            // The window gets 1 when the step is in the weekly list and 0 when it is not, or when
            // there is no list.
            BaseUI.OpenScriptWindow(TarvoWindowEnum.vip_tasks_ui_window, GetWeeklyTaskIDList()?.Contains(step.ID) == true ? 1 : 0, step);
            return true;
        }
        if (CheckIsHolyWeaponTask(status))
        {
            BaseUI.OpenScriptWindow(TarvoWindowEnum.holyweapon_ui_window);
        }
        else if (CheckIsHolyWingTask(status))
        {
            BaseUI.OpenScriptWindow(TarvoWindowEnum.wing_ui_window);
        }
        // Both checks above demand this same kind and guideType, so the answer is true whenever
        // one of them has opened a window.
        return status.Row is { type: TaskKind.Collection, guideType: HolyGuide };
    }

    /// <summary>Which of two tasks comes first: the one of which something is true; null when that does not tell them apart.</summary>
    private static int? First(bool a, bool b) => a == b ? null : a ? -1 : 1;

    private int ComparePriority(Task a, Task b)
    {
        // Only ever sets the flag, never clears it, so sorting has this side effect on top of the
        // order.
        m_isDailyTaskUnlocked |= a.type == TaskKind.Daily || b.type == TaskKind.Daily;
        return a.priority.CompareTo(b.priority);
    }

    private int CompareShown(TaskStatus a, TaskStatus b)
    {
        // A chain is ranked by its present step, or by itself when loopLine holds none for it.
        TaskStatus StepOf(TaskStatus status) => status.Row.type == TaskKind.Loop ? GetChildTask(status.Row) ?? status : status;
        // Zero means not yet stamped; the first comparison stamps the present time. Activity
        // entries are built anew at each fill, so their stamps do not outlast it.
        static int ShownSince(TaskStatus status) => status.m_showTime != 0 ? status.m_showTime : status.m_showTime = TimerSys.Instance.GetCurrentDateTime();
        (a, b) = (StepOf(a), StepOf(b));
        var (one, other) = (a.Row, b.Row);
        // Between these two kinds only priority counts; none of the later rules apply.
        if ((one.type, other.type) is (TaskKind.AtOnce, TaskKind.ClearEvil) or (TaskKind.ClearEvil, TaskKind.AtOnce))
        {
            return one.priority.CompareTo(other.priority);
        }
        // The first rule that tells the two apart decides: chapters, guideType 1, level reached,
        // finished, holy guide, then the later stamp, so 200 goes before 100. Priority settles
        // what is left, lower first.
        return First(one.type == TaskKind.Chapter, other.type == TaskKind.Chapter) ?? First(one.guideType == 1, other.guideType == 1)
            ?? First(IstaskOpen(one), IstaskOpen(other)) ?? First(a.GetIsFinish(), b.GetIsFinish())
            ?? First(one.guideType == HolyGuide, other.guideType == HolyGuide)
            ?? (ShownSince(b).CompareTo(ShownSince(a)) is not 0 and var later ? later : one.priority.CompareTo(other.priority));
    }
}
