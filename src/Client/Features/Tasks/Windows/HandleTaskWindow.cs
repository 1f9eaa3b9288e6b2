using Task = tarvo_resource.Task;

namespace Client;

/// <summary>
/// The player's tasks in three views, by its state: the story and what lies beside it (.MainLine.cs), the activities of the day (.Daily.cs),
/// and tasks as cards (.Cards.cs).
/// </summary>
public sealed partial class HandleTaskWindow : WindowRoot
{
    private const int MainView = 0, DailyView = 1, CardView = 2;
    private const int OpenedPacket = 1905001, ClosedPacket = 1905002, TabPacket = 1905101, GoPacket = 1905201;
    private const string m_taskPrefabName = "task_card";

    private readonly SCTaskInfoRsp?[] m_data = new SCTaskInfoRsp?[1];
    private int m_state;
    private Node? m_taskGB;
    private int m_updateCount;
    private bool is_already_refresh;

    protected override bool IsSystemWindow => true;

    protected override bool IsFullCoverage => true;

    /// <summary>False for the weekly gifts of other patrons' ranks.</summary>
    public static bool CheckVipWeekTask(int id) => id is < 11007 or > 11026 || id == VipSys.Instance.GetVipLv() + 11006;

    /// <summary>The task belongs to the view that shows.</summary>
    public bool IsTaskStateRight(int id) =>
        TableLoader.Instance.Find<Task>(id)?.tasktype switch { null => -1, 0 or 1 => MainView, 2 => DailyView, 3 => CardView, var other => other } == m_state;

    protected override void Opened(int state)
    {
        GameAnalyzeSys.Instance.AddDataPacket(OpenedPacket);
        m_curTaskStatus = null;
        ShowView();
        TriggerNewPlayerGuideUIWindow();
        if (m_state == MainView)
        {
            GameAnalyzeSys.Instance.AddDataPacket(TabPacket);
            m_curShowTab = StoryTab;
            InitTab();
        }
    }

    protected override void Closed(int state)
    {
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshMainWindow);
        (m_data[0], m_state) = (null, 0);
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_abandon":
                GoToSelected();
                break;
            case "btn_goahead" when m_state == DailyView:
                GoToActivity(obj.Parent?.Parent);
                break;
            case "btn_goahead" when TaskOfCard(obj) is { } task:
                GoToCard(task);
                break;
            case "btn_goteam":
                TeamSys.Instance.OpenTeamWindow(0);
                break;
            case "btn_receive" when TaskOfCard(obj) is { } task:
                ShowResultWindow(task.ID);
                break;
            case "task" or "daily" or "award" or "mainline":
                ShowView();
                break;
            case "daily_all" or "daily_exp" or "daily_gold" or "daily_others":
                ClickDailyButton(obj);
                break;
            case ['b', 'o', 'x', '_', ..]:
                OpenBox(obj);
                break;
            case ['t', 'a', 'b', .. var number] when int.TryParse(number, out var tab):
                GameAnalyzeSys.Instance.AddDataPacket(tab == 0 ? TabPacket : TabPacket + 1);
                OnTabClick(tab + 1);
                break;
            case var name when name.Contains(taskItemStr):
                OnScrollItemClick(obj);
                break;
        }
    }

    public override void HandleClickBtnClose()
    {
        GameAnalyzeSys.Instance.AddDataPacket(ClosedPacket);
        CloseSelf();
        EventSys.Instance.AddEventNow(Event.UI_Msg_InMainCityWindow);
    }

    public override void CloseWindowDelayProcess() => SetActive(TryGetTrans("normal_root"), false);

    public override void SetScrollViewCanDrag(bool canDrag)
    {
        base.SetScrollViewCanDrag(canDrag);
        m_taskScrollView?.SetCanDrag(canDrag);
    }

    public void RefreshData()
    {
        const int Notice = 3;
        var tasks = TaskSys.Instance;
        SetActive(GetTrans("mainline", "redpoint"), tasks.GetHasTaskCompleteByType(TaskKind.Main, 0));
        SetActive(GetTrans("task", "redpoint"), Tasks.Any(status => status.GetIsFinish() && status.m_task!.tasktype == Notice));
        EventSys.Instance.AddEvent(Event.Rarove_Msg_RefreshRedPoint);
        (is_already_refresh, m_data[0]) = (false, tasks.GetData());
        m_transDic.Clear();
        if (m_data[0] == null)
        {
            Log.Error("The task window has no tasks to show.");
            return;
        }
        switch (m_state)
        {
            case DailyView:
                RefreshDaily(false);
                break;
            case CardView:
                var shown = Tasks.Where(status => CheckVipWeekTask(status.m_task!.ID) && IsTaskStateRight(status.m_task.ID))
                    .ToLookup(status => status is { m_state: TaskStateType.TST_Finished, m_task.completeType: not Completion.Visit });
                RefreshCards([.. shown[true]], [.. shown[false].Where(status => status.m_task!.completeType != Completion.TimeWindow)]);
                break;
            default:
                InitTab();
                break;
        }
    }

    protected override void PreCreateWindow()
    {
        base.PreCreateWindow();
        RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_dailyGroup = new(GetTrans("navigation"));
        m_taskGB = ResourceMgr.InitAsset(RessType.RT_UIItem, m_taskPrefabName, RessStorgeType.RST_Never) as Node;
        if (Version.Instance.CheckIsPrePublish())
        {
            SetActive(TryGetTrans("menu", "award"), false);
        }
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshTaskWindow, CallRefresh);
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshDailyWindow, OnDailyChanged);
        EventSys.Instance.AddHandler(Event.SetRewardBox, OnDailyChanged);
    }

    protected override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        if (m_updateCount++ <= 4)
        {
            return;
        }
        m_updateCount = 0;
        if (TaskSys.Instance.UpdateData())
        {
            RefreshData();
        }
    }

    private static IEnumerable<TaskStatus> Tasks => InOrder(TaskSys.Instance.GetTasks()).Where(status => status.m_task != null);

    private static IEnumerable<T> InOrder<T>(TarvoDictionary<int, T> map) => map.m_keys.Select(key => map[key]);

    private void ShowView()
    {
        const int MainText = 3017, CardText = 3018, DailyText = 3019;
        (m_dailyState, m_state) = (-1, m_selfOpenState is DailyView or CardView ? m_selfOpenState : MainView);
        SetActive("mainline_task", m_state == MainView);
        SetActive("daily_task", m_state == DailyView);
        SetActive("task_task", m_state == CardView);
        SetLabel(GetTrans("tab_name"), TextData.GetText(m_state switch { DailyView => DailyText, CardView => CardText, _ => MainText }));
        m_task3ScrollView?.ResetScrollView(true);
        RefreshData();
    }

    /// <summary>Several changes in a row make one refresh.</summary>
    private void CallRefresh()
    {
        if (is_already_refresh || !m_open)
        {
            return;
        }
        is_already_refresh = true;
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                is_already_refresh = false;
                if (!IsDestroyed && m_open)
                {
                    RefreshData();
                }
            },
            0.5f);
    }
}
