using static Client.TaskStateType;

namespace Client;

/// <summary>
/// The player's tasks as the server tells them. A task is taken, then finished (the server decides), then handed in, which pays and removes it.
/// This file holds the store; its neighbours the pushes, the requests, the run that carries the hero on, the ways, the list and the rewards.
/// </summary>
[ScriptVisible]
[RegisterSystem(typeof(TaskSys), isInitNeed: false)]
public sealed partial class TaskSys : TCoreSystem<TaskSys>, IInitializeable, IUpdateable, IResetable
{
    /// <summary>The item that a jump costs.</summary>
    public const int XIAOFEIXIE_ID = 101412;

    /// <summary>The heads of chains: the ring of bounties, the week's, the guild's, the wedding's and the examination's.</summary>
    public const int CEMATIANXIA_ID = 3090001, WEEKLYTASK_ID = 3010001, GuildTask_ID = 3020001, MarriageTask_ID = 400001, ImperialExaminationTask_ID = 3006001;

    private const int CountryTaskConstant = 501330, MostActivitiesConstant = 501338;
    private const float SecondsBetweenChecks = 10;

    public static int CountryTaskId = 20000000;

    /// <summary>What the server told last of all tasks, kept up to date; null before it has.</summary>
    public SCTaskInfoRsp? m_data;

    /// <summary>Every task that is offered, under way or finished.</summary>
    public readonly TarvoDictionary<int, TaskStatus> m_tasksMap = new();

    /// <summary>What may be taken now.</summary>
    public readonly Dictionary<int, Task> m_canAcceptMaps = [];

    /// <summary>What was offered or came new since signing in.</summary>
    public readonly TarvoDictionary<int, TaskStatus> m_canAcceptMap = new();

    /// <summary>Kept for the scripts.</summary>
    public int m_curKillRTMonsterId, m_taskNavFubenId = -1;

    public bool m_activityNeedRequestForData, m_activityNeedRefreshWindow;

    /// <summary>A gathering game is on the screen: the panel waits for its end.</summary>
    public bool needDelayRefresh;

    private float m_lastUpdateTime;

    public bool m_isDailyTaskUnlocked { get; set; }

    private static int Level => CAccMgr.Instance.Level;

    private static EventSys Events => EventSys.Instance;

    private static SceneActor? Hero => ActorManager.Instance?.GetHeroActor();

    private IEnumerable<TaskStatus> Statuses => m_tasksMap.Select(pair => pair.Value);

    public void Init()
    {
        (m_isInAutoTask, m_isDailyTaskUnlocked) = (false, true);
        var net = CNetSys.Instance;
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_TASK_CHANGE, TaskChange);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_TASK_FINISH, TaskComplete);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_TASK_WHEEL_REWARD_PUSH, OpenWheelRewardWindow);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_GUILD_TASK_HELP_NOTIFY, RecvGuildTaskAskHelp);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_TASK_TIMEOUT_PUSH, TaskTimeOut);
        Events.AddHandler(Event.UI_Msg_VipLvUp, () => UpdateMainWinTask(true));
        Events.AddHandler(Event.NetReconnectSuccess, RefreshTaskInfo);
        Events.AddHandler(Event.SysResetEvt5AM, HandleNewDay);
        Events.AddHandler(Event.WheelRewardStorage, HandleWheelRewardStorage);
        Events.AddHandler(Event.PlayerLevelUp, OnPlayerLevelUp);
        Events.AddHandler(Event.UI_Msg_TaskFinished, HandleTaskFinished);
        Events.AddHandler(Event.Team_UI_MSG, HandleTeamChange);
        Events.AddHandler(Event.UI_Msg_CloseWindow, HandleWindowClose);
        CountryTaskId = ConstantsData.GetIntValue(CountryTaskConstant);
        m_maxDailyActTask = ConstantsData.GetIntValue(MostActivitiesConstant);
    }

    public void Reset()
    {
        foreach (var list in (System.Collections.IList[])[
            m_actTaskIDs, m_finishedTimeLimitTasks, m_acceptedTimeLimitTasks, m_timeLimitTasks, m_weekTimeLimitTasks, m_actValueList, m_highLevelTasks,
            m_autoDoubleRewardTasks, npcTask, loopLine, m_needShowTasks, _cachedDailyTask])
        {
            list.Clear();
        }
        ClearStore();
        m_canAcceptMap.Clear();
        _openNow.Clear();
        m_taskItemMaps.Clear();
        mainLine.Clear();
        loopMain.Clear();
        GiveBackTimeLimits();
        m_data = null;
        m_SCWheelreward = null;
        nextTask = null;
        currentTask = null;
        AtHand = null;
        waitTask = null;
        m_yuekaTaskID = 0;
        m_curWheelRewardTaskId = 0;
        CeMaProgress = 0;
        m_needRunTaskId = -1;
        StopAutoRunID = -1;
        m_wheelNeedCountDown = false;
        m_isWheelUnseen = false;
        isBlock = false;
        needDelayRefresh = false;
        m_isInAutoTask = false;
        currentTaskUseFeiXie = false;
        IsSendingHero = false;
        m_activityNeedRequestForData = true;
    }

    public void Update()
    {
        if (GameRoot.m_gameTime - m_lastUpdateTime < SecondsBetweenChecks)
        {
            return;
        }
        m_lastUpdateTime = GameRoot.m_gameTime;
        if (needDelayRefresh && !IsInGatheringGame)
        {
            // It ended in another way than by its window: with the map, or with a refusal.
            needDelayRefresh = false;
            DelayReferesh();
        }
        if (m_curWheelRewardTaskId > 0 && !IsOpen(TarvoWindowEnum.choujiang_ui_window))
        {
            m_curWheelRewardTaskId = 0;
        }
        // The task window looks every second.
        if (!IsOpen(TarvoWindowEnum.task_ui_window))
        {
            UpdateData();
        }
    }

    public void RefreshTaskInfo() => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TASK_INFO, new(), InitTask);

    public void InitTask(SCPackage answer)
    {
        if (answer.body?.taskInfo is not { } info)
        {
            return;
        }
        m_data = info;
        SetActValueList();
        SetTasksData(info);
        m_taskItemMaps.Clear();
        (m_taskItemMaps[1], m_taskItemMaps[2], m_taskItemMaps[3]) = (info.intelligence_qua, info.letter_qua, info.steal_book_qua);
        info.item_quality.ForEach(item => m_taskItemMaps[item.type] = item.quality);
        UniqueTask();
        SortTask();
        if (m_actTaskIDs.Count == 0)
        {
            GetActTaskIDs();
        }
    }

    public void SetTasksData(SCTaskInfoRsp info)
    {
        ClearStore();
        var taken = info.finished.ConvertAll(done => new TaskStatus(
            done.id, true, 0, 0, done.is_hold_help, 0, done.dst_gid, done.dst_gname, 0, done.entry_id, done.cond_id, done.complete_times));
        foreach (var status in taken.Concat(info.accepted.Select(told => new TaskStatus(told))).Where(Store))
        {
            KeepForCommitNpc(status.Row);
            DealTimeLimitTasks(status);
            HoldBackByLevel(status.Row);
            UpdateNpcStateByTask(status);
        }
        foreach (var status in info.canAccept.Select(id => new TaskStatus(id, false, -1)).Where(Store))
        {
            Offer(status);
            HoldBackByLevel(status.Row);
        }
        m_commitTask.AddRange(info.committed);
        foreach (var row in info.committed.Select(times => GetResTaskById(times.id)))
        {
            if (row is { type: TaskKind.Guild })
            {
                SaveCommittedGuildTask(new(row.ID, true, row.completeTimes));
            }
        }
        m_historyCommitTask.AddRange(info.history_committed);
    }

    /// <summary>Leaves one bare record for each finished task that is still there.</summary>
    public void UniqueTask()
    {
        if (m_data is { finished: var finished })
        {
            List<int> ids = [.. finished.Select(done => done.id).Distinct().Where(m_tasksMap.ContainsKey)];
            finished.Clear();
            finished.AddRange(ids.Select(id => CreateFinishInfo(id, false)));
        }
    }

    public TaskFinishInfo CreateFinishInfo(int id, bool isHoldHelp) => new() { id = id, is_hold_help = isHoldHelp };

    public SCTaskInfoRsp? GetData() => m_data;

    public TarvoDictionary<int, TaskStatus> GetTasks() => m_tasksMap;

    public TaskStatus? GetTask(int id) => m_tasksMap.TryGetValue(id, out var status) ? status : null;

    /// <summary>The task, or else the step of the chain of that id.</summary>
    public TaskStatus? GetTaskById(int id) => GetTask(id) ?? GetChildTask(id);

    public Task? GetResTaskById(int id) => TableLoader.Instance.Find<Task>(id);

    /// <summary>Unknown also while the hero's level is too low for it.</summary>
    public TaskStateType HasTask(int id) => GetTask(id) is { } status && IstaskOpen(status.Row) ? status.m_state : TST_Unknow;

    public bool CheckIDComplete(int id) => HasTask(id) == TST_Finished;

    /// <summary>True while it is under way.</summary>
    public bool CheckIDFinished(int id) => AcceptTaskContainsID(id);

    public bool AcceptTaskContainsID(int id) => HasTask(id) == TST_Accepted;

    /// <summary>The achievements, whatever is asked for.</summary>
    public List<TaskStatus> GetTaskByTaskType(int taskType) => [.. Statuses.Where(status => status.Row.tasktype == 5)];

    /// <summary>The group in which the task window lists a task; -1 for an unknown one.</summary>
    public int GetTaskState(int id) => GetResTaskById(id) is { } row ? GetTaskState(row.type, row.dtype) : -1;

    public int GetTaskState(int type, int dtype) => (type, dtype) is (1, 3) or (2, 2) ? 3 : type;

    public bool CheckIsShowInTaskWindow(int id) => GetTaskState(id) is 1 or 3 or 4;

    /// <summary>False for what an edition under review leaves out.</summary>
    public bool CheckIsInvalid(Task row) => !Version.Instance.CheckIsPrePublish() || GetTaskState(row.type, row.dtype) != 3;

    /// <summary>A finished task is about to show itself.</summary>
    public bool HasPopTaskWindow() =>
        m_data?.finished.Exists(done => GetResTaskById(done.id)?.completeType is Completion.Talk or Completion.Dungeon or Completion.Story) == true;

    public bool CheckHasNewTask() =>
        m_data?.finished.Exists(done => GetResTaskById(done.id) is { completeType: not Completion.Visit } && CheckIsShowInTaskWindow(done.id)) == true;

    public bool GetIfActivityNeedRequest() => m_activityNeedRequestForData;

    /// <summary>The lists of activities are old: the scripts ask for them anew.</summary>
    public void SetActivityNeedRequest(bool isNeed) => m_activityNeedRequestForData = isNeed;

    public bool GetIfActivityNeedRefreshWindow() => m_activityNeedRefreshWindow;

    public void SetActivityNeedRefreshWindow(bool isNeed) => m_activityNeedRefreshWindow = isNeed;

    private static bool IsOpen(TarvoWindowEnum window) => TarvoWindowMgr.Instance?.CheckWindowOpen(window) == true;

    private void ClearStore()
    {
        m_tasksMap.Clear();
        m_needCommitTasks.Clear();
        m_canAcceptMaps.Clear();
        m_commitTask.Clear();
        m_historyCommitTask.Clear();
        m_committedGuildTask.Clear();
        m_latestFinishGuildTask.Clear();
    }

    /// <summary>False for one without a row, or that is there already.</summary>
    private bool Store(TaskStatus status)
    {
        if (status.m_task is not { } row || m_tasksMap.ContainsKey(row.ID))
        {
            return false;
        }
        m_tasksMap.Add(row.ID, status);
        return true;
    }

    private void Offer(TaskStatus status)
    {
        m_canAcceptMaps.TryAdd(status.Row.ID, status.Row);
        Remember(status);
    }

    private void Remember(TaskStatus status)
    {
        if (!m_canAcceptMap.ContainsKey(status.Row.ID))
        {
            m_canAcceptMap.Add(status.Row.ID, status);
        }
    }

    private void KeepForCommitNpc(Task row)
    {
        if (row.commitNpc > 0)
        {
            m_needCommitTasks.TryAdd(row.ID, row);
        }
    }

    private void AddFinishRecord(int id)
    {
        if (m_data?.finished.Exists(done => done.id == id) == false)
        {
            m_data.finished.Add(CreateFinishInfo(id, false));
        }
    }

    private void RemoveFinishRecord(int id) => m_data?.finished.RemoveAll(done => done.id == id);

    private void HandleNewDay(Dictionary<int, SCPackage> day)
    {
        if (TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.lua_ui_window, "activity_base_ui_window") != true)
        {
            m_activityNeedRequestForData = true;
        }
        m_committedGuildTask.Clear();
        m_latestFinishGuildTask.Clear();
        if (day.TryGetValue((int)CS_CMD.CS_LOGIC_CMD_INFO_NEW, out var answer))
        {
            InitTask(answer);
        }
    }

    private void HandleTeamChange(TeamEvent change)
    {
        if (change is TeamEvent.SelfJoinTeam)
        {
            CloseAutoRunTask();
        }
    }

    private void HandleWindowClose(TarvoWindowEnum window)
    {
        if (m_isInAutoTask && nextTask is { } next && MapMgr.Instance.CheckIsPublicMap()
            && TarvoWindowMgr.Instance is { } windows && windows.IsInteractionBlockWindow(window)
            && !windows.HasInteractionBlockWindow() && !LimitBreakSys.Instance.IsBreakingThrough && CheckTaskCanAutoRun(next))
        {
            RunNextWhenReady();
        }
    }

    /// <summary>What publishers want done after certain tasks.</summary>
    private static void HandleTaskFinished(int task)
    {
        const int RatingTaskConstant = 3001001, TutorialTaskConstant = 3000905;
        if (Version.Instance.CheckIsPersia() && task == ConstantsData.GetIntValue(RatingTaskConstant))
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.loadwaiting_ui_window, true);
            Log.Error("##弹出SDK");
            RvxSDKMgr.Instance.SendCommentGameEvent();
            return;
        }
        if (Version.Instance.CheckIsVietnam() && task == ConstantsData.GetIntValue(TutorialTaskConstant))
        {
            VietNamSDKMgr.VnEventTrackCompletion();
        }
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.msgeverywhere_ui_window, true, 3);
    }
}
