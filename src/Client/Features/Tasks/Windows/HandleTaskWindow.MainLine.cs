namespace Client;

/// <summary>Two lists that fold, of the story and of what lies beside it, and the words and rewards of the chosen task.</summary>
public partial class HandleTaskWindow
{
    private const int Tabs = 2, StoryTab = 1, FirstTabText = 2209, RewardSlots = 3, panelHeight = 350, Gap = 8;
    private const string taskItemStr = "taskItem";

    private static readonly Vector2 Const_Left_Rect = new(270, 81);

    private TarvoScollView? m_taskScrollView;
    private float m_titleHeight;

    /// <summary>The list that is unfolded, from 1.</summary>
    private int m_curShowTab = StoryTab;
    private Node? m_taskScrollViewRootTrans, m_curSelectTaskTrans, m_lastSelectTaskTrans;
    private TaskStatus? m_curTaskStatus;

    private List<TaskStatus> Listed => [.. Tasks.Where(status => status.m_task!.tasktype + 1 == m_curShowTab)];

    private float ListHeight => Math.Min(Listed.Count * Const_Left_Rect.Y, panelHeight);

    public void InitTab()
    {
        m_titleHeight = GetTrans("tab0")?.Get<Widget>()?.Height ?? 0;
        for (var tab = 1; tab <= Tabs; tab++)
        {
            InitTabItem(tab, tab == m_curShowTab, TextData.GetText(FirstTabText + tab - 1));
        }
        InitTitleScrollView();
        m_curTaskStatus = null;
        OnScrollItemClick(m_curSelectTaskTrans);
    }

    public void OnTabClick(int tab)
    {
        if (tab != m_curShowTab)
        {
            m_curShowTab = tab;
            InitTab();
        }
    }

    public void OnScrollItemClick(Node? entry)
    {
        const int NothingText = 4021516, StoryToldText = 4021541;
        if (entry != null && int.TryParse(entry.Name.Replace(taskItemStr, ""), out var id))
        {
            m_curTaskStatus = TaskSys.Instance.GetTask(id) ?? m_curTaskStatus;
            m_lastSelectTaskTrans?.Find("bg_select")?.SetActive(false);
            m_lastSelectTaskTrans = entry;
            SetActive(GetTrans(entry, "bg_select"), true);
        }
        var details = GetTrans("mainline_task", "right");
        SetActive(details, m_curTaskStatus != null);
        // The story always has a next task, until it is told.
        SetLabelActive(GetTrans("mainline_task", "empty"),
            m_curTaskStatus != null ? null : TextData.GetText(m_curShowTab == StoryTab ? StoryToldText : NothingText));
        if (m_curTaskStatus?.m_task is not { } task)
        {
            return;
        }
        var count = task.completeTimes > 1 ? $" {(m_curTaskStatus.GetIsFinish() ? task.completeTimes : m_curTaskStatus.m_progress)}/{task.completeTimes}" : "";
        SetLabel(GetTrans(details, "title"), task.taskName);
        var target = task.completeType == Completion.GuildEscort ? YaBiaoSys.Instance.GetTaskTitle(task.tasktitle) : task.tasktitle;
        SetLabel(GetTrans(GetTrans(details, "target"), "task_content"), GetNoColorStr(target) + count);
        SetLabel(GetTrans(GetTrans(details, "describe"), "task_information"), "[ffffff]" + task.taskInformation);
        SetActive(TryGetTrans(details, "btn_leave"), task.can_giveup == 1);
        var awards = GetTrans(details, "award");
        SetActive(TryGetTrans(awards, "money_label"), false);
        for (var i = 0; i < RewardSlots; i++)
        {
            ShowReward(GetTrans(awards, $"award_{i + 1}"), "icon", "level", task, i);
        }
    }

    private void ShowReward(Node? slot, string icon, string frame, tarvo_resource.Task task, int index)
    {
        var reward = (TaskNPCSys.RewardsByLevel(task) ?? task.reward.ConvertAll(line => new Reward { id = line.id, num = line.num }))
            .ElementAtOrDefault(index) is { } line ? ServerLevelBreakthroughSys.Instance.AsPaid(line.id, line.num) : null;
        var row = reward == null ? null : GetResItem(reward.m_id);
        SetActive(slot, row != null);
        if (row != null)
        {
            SetSprite(GetTrans(slot, icon), row.icon);
            SetItemQulity(GetTrans(slot, frame), row);
            SetLabelActive(GetTrans(slot, "num"), reward!.m_num > 0 ? RewardSlot.Shorten(reward.m_num) : "");
            InitWinClickShowItem(slot, row);
        }
    }

    /// <summary>Heads below the unfolded list leave room for it.</summary>
    private void InitTabItem(int tab, bool isUnfolded, string text)
    {
        if (GetTrans("tab0") is not { Parent: { } column } first)
        {
            return;
        }
        var name = $"tab{tab - 1}";
        var head = column.Find(name) ?? first.Copy(column);
        (head.Name, head.LocalScale) = (name, Vector3.One);
        head.LocalPosition = first.LocalPosition - new Vector3(0, ((tab - 1) * m_titleHeight) + (tab > m_curShowTab ? ListHeight + Gap : 0), 0);
        SetLabel(head.Find("label"), text);
        head.Find("symbol")?.LocalRotation = Geometry.Rotation(0, 0, isUnfolded ? 0 : 90);
    }

    /// <summary>The chosen task stays chosen as long as it is listed, and the list where it is; else both begin anew.</summary>
    private void InitTitleScrollView()
    {
        if ((m_taskScrollViewRootTrans ??= GetTrans("task_title_scroll_root")) is not { } root || GetTrans("item_root", taskItemStr) is not { } template)
        {
            return;
        }
        m_taskScrollView ??= new(root, template, Const_Left_Rect, ScrollViewDirection.SVD_Vertical) { m_noClickWhileDrag = false };
        root.Parent?.LocalPosition = (GetTrans("tab0")?.LocalPosition ?? default)
            - new Vector3(0, (m_titleHeight * (m_curShowTab - 0.5f)) + (panelHeight / 2f), 0);
        var listed = Listed;
        var chosen = listed.FindIndex(status => status.m_task!.ID == m_curTaskStatus?.m_task?.ID);
        var entries = m_taskScrollView.GetScrollView(listed.Count, chosen < 0);
        m_curSelectTaskTrans = entries.ElementAtOrDefault(Math.Max(chosen, 0));
        foreach (var (entry, task) in entries.Zip(listed.Select(status => status.m_task!)))
        {
            entry.Name = taskItemStr + task.ID;
            SetActive(GetTrans(entry, "bg_select"), false);
            SetLabel(GetTrans(GetTrans(entry, "ico_title"), "label"),
                TextData.GetText(task.tasktype switch { 0 => 61908, 1 => 61912, _ => 61909 }, task.taskName));
        }
        m_taskScrollView.SetClipPanelHight(ListHeight, panelHeight);
    }

    private void GoToSelected()
    {
        GameAnalyzeSys.Instance.AddDataPacket(GoPacket);
        CloseSelf();
        if (m_curTaskStatus?.m_task is { } task)
        {
            ClickParentTask(task.ID);
        }
    }
}
