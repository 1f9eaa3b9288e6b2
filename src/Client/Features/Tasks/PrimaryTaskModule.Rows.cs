/*
 * Draws the rows of the task panel and keeps them current. RefreshTask makes the scroll view,
 * RefreshTaskScrollView copies the tasks to show and gives each a drawer, and DrawRow picks one of
 * three layouts. A layout begins with BeginRow, sets pictures and text, and then has UpdateTaskBg
 * measure them, in that order. Countdowns live in m_timeoutTaskDic: ShowCountDown enters them, and
 * updateTimeLabel rewrites their labels and refreshes the list when one ends. Changes of progress
 * or state reach single rows through m_tasksTransDic.
 */
using static Client.TaskStateType;

namespace Client;

/// <summary>The list of tasks. Its rows are used again, so each drawing sets all that any other may have changed.</summary>
public sealed partial class PrimaryTaskModule
{
    private const string TaskRow = "taskitem", Green = "[00ff00]", White = "[ffffff]";
    private const int ChapterRow = 0, UsualRow = 1, CollectRow = 2;
    private const int DoneText = 2215, TimeLeftText = 1600201, TimeOverText = 1600208;

    /// <summary>The room of the picture at the left of a row, and the height of a line of its text.</summary>
    private const int IconWidth = 56, LineHeight = 22;

    /// <summary>The usual room of the word before a task's name, and what is left free after a longer one.</summary>
    private const int KindWidth = 44, KindGap = 6;

    /// <summary>
    /// The drawers hold an index into this list, not a status, so it must change only together with
    /// the scroll view.
    /// </summary>
    private readonly List<TaskStatus> m_tasksData = [];
    private readonly List<CScrollConstruct> m_taskScrollViewCS = [];

    /// <summary>The rows by the id of their listed task, which for a chain is its head.</summary>
    private readonly Dictionary<int, Node> m_tasksTransDic = [];
    /// <summary>
    /// Tasks whose text was higher than one line when last drawn; OnRefreshTaskState picks the
    /// larger glow for them.
    /// </summary>
    private readonly List<int> m_doubleRowTask = [];
    /// <summary>
    /// Running countdowns by task id. An entry goes when the task is drawn as finished, or when
    /// updateTimeLabel finds it run out or no longer accepted.
    /// </summary>
    private readonly Dictionary<int, TimeoutTaskInfo> m_timeoutTaskDic = [];
    private TarvoScollView? m_taskScrollView;
    private float m_tickUpdateTime;

    /// <summary>The next drawing scrolls back to the top.</summary>
    private bool m_isResetCamera = true;

    public static string GetTypeString(int guideType) => TextData.GetText(guideType switch
    {
        2 => 61922,
        3 => 61920,
        4 or 11 => 61923,
        5 => 61924,
        6 => 61925,
        7 => 61921,
        8 => 61928,
        9 => 61929,
        10 => 61930,
        12 => 2680018,
        13 => 6220001,
        _ => 61919,
    });

    private static int KindOfRow(Task row) =>
        row.type == TaskKind.Chapter ? ChapterRow : row is { type: TaskKind.Collection, ifprocessbar: > 0 } ? CollectRow : UsualRow;

    /// <summary>
    /// The hero's level is high enough for the task to appear, but IstaskOpen still refuses it. At
    /// level 25, an appearLevel of 30 gives false.
    /// </summary>
    private static bool WaitsForLevel(Task row) => row.appearLevel <= CAccMgr.Instance.Level && !Tasks.IstaskOpen(row);

    private static string LevelText(Task row) => TextData.GetText(row.tasktitle2, $"{CAccMgr.Instance.Level}");

    /// <summary>
    /// Seconds are cut to a whole number before the division: 125.7 gives 02:05. Minutes wrap at
    /// 60, so only the part within the hour is written.
    /// </summary>
    private static string WithTimeLeft(string text, double seconds) =>
        text + TextData.GetText(TimeLeftText, $"{(int)seconds / 60 % 60:D2}:{(int)seconds % 60:D2}");

    private static ResXiuLian? TrainingOf(TaskStatus status) => TableLoader.Instance.Find<ResXiuLian>(status.m_entryId);

    private static bool IsTraining(TaskStatus status) => status is { Row.type: TaskKind.ClearEvil, m_entryId: not 0 };

    /// <summary>
    /// Does nothing while the panel is closed, so a timer that fires late does no harm. The scroll
    /// view is built on the first call that gets this far and then kept.
    /// </summary>
    private void RefreshTask()
    {
        if (!m_open)
        {
            return;
        }
        if (taskAndTeamInfo == null)
        {
            Log.Error("cannot find node: taskAndTeaminfo");
            return;
        }
        if (m_taskScrollView == null)
        {
            m_taskScrollView = new(m_taskScrollViewRootNode, m_taskScrollViewCS, ScrollViewDirection.SVD_Vertical, isSelfAdapt: true);
            m_isResetCamera = true;
        }
        RefreshTaskScrollView();
    }

    private void RefreshTaskScrollView()
    {
        // Cleared before the null test, so that with nothing to show the handlers find no old row
        // to touch.
        m_tasksTransDic.Clear();
        m_tasksData.Clear();
        if (Tasks.GetNeedShowTasks() is not { } shown)
        {
            SetActive(taskAndTeamInfo, false);
            Log.Info("GetNeedShowTasks failed");
            return;
        }
        m_tasksData.AddRange(shown);
        // A panel that the player has folded away stays so.
        SetActive(taskAndTeamInfo, GetTrans("taskCloseRoot")?.OwnActive != true);
        // Each drawer captures i and reads m_tasksData only when called. KindOfRow is asked here
        // and again in DrawRow, and the answers must agree, since each layout looks for its own
        // nodes.
        m_taskScrollView?.GetScrollView([.. m_tasksData.Select((status, i) => new CScrollGet(KindOfRow(status.Row), 1, (row, _) => DrawRow(row, i)))],
            m_isResetCamera);
        m_isResetCamera = false;
    }

    private void DrawRow(Node row, int index)
    {
        switch (KindOfRow(m_tasksData[index].Row))
        {
            case ChapterRow:
                SetChapterTaskItem(row, index);
                break;
            case CollectRow:
                SetCollectTaskItem(row, index);
                break;
            default:
                SetTaskItem(row, index);
                break;
        }
    }

    /// <summary>
    /// Hides both glows, which a reused row may still show, and enters the row under its listed
    /// task. SetTaskItem may then rename the node to a step, but the key stays the head's id, by
    /// which OnChangeTaskProgress finds it.
    /// </summary>
    private TaskStatus BeginRow(Node row, int index)
    {
        var status = m_tasksData[index];
        row.Name = TaskRow + status.Row.ID;
        SetActive(TryGetTrans(row, "fx_renwushuaxin"), false);
        SetActive(TryGetTrans(row, "fx_renwushuaxin_big"), false);
        m_tasksTransDic[status.Row.ID] = row;
        return status;
    }

    private void SetTaskItem(Node row, int index)
    {
        var status = BeginRow(row, index);
        // Read before the status is swapped for the step's, so the word for the kind is the
        // head's.
        var (guideType, counter) = (status.Row.guideType, "");
        SetActive(GetTrans(row, "bg_big"), false);
        var mask = row.GetOrAdd<TarvoParticleMask>();
        mask.RefreshTargets();
        mask.RefreshPanle();
        // The counter shows the round under way, not those done: m_progress 3 with completeTimes
        // 10 reads (4/10). Without a known step the head itself is drawn, with no counter.
        if (status is { Row.type: TaskKind.Loop, m_state: TST_Unaccept or TST_Accepted } && Tasks.GetChildTask(status.Row) is { m_state: not TST_Unknow } step)
        {
            (counter, status) = ($"({status.m_progress + 1}/{status.Row.completeTimes})", step);
        }
        var task = status.Row;
        row.Name = TaskRow + task.ID;
        ShowFeather(row, task, Version.Instance.CheckIsArabic() ? IconWidth : -IconWidth);
        var (kind, name) = (GetTrans(row, "label_zhu"), GetTrans(row, "label_content"));
        SetLabel(name, Green + ((IsTraining(status) ? TrainingOf(status)?.taskName : null) ?? task.taskName) + counter);
        SetLabel(kind, GetTypeString(guideType));
        // Measured after SetLabel has put the word in. A printed width of 30 gives max(44, 36) =
        // 44; a width of 50.2 is rounded up to 51 and gives 57.
        if (kind?.Get<Label>() is { } word && name != null)
        {
            // A long word keeps its distance.
            name.LocalPosition = name.LocalPosition with { X = kind.LocalPosition.X + Math.Max(KindWidth, MathF.Ceiling(word.PrintedSize.X) + KindGap) };
        }
        // MainText does more than build text: for the weekly chain it may change overTime and show
        // a prize, so it must run before the countdown test and UpdateTaskBg.
        if (MainText(row, status) is not { } text)
        {
            return;
        }
        SetLabel(GetTrans(row, "task_label"), White + text);
        // The countdown goes into the label before UpdateTaskBg measures it, as it can add a line.
        if (status.m_state == TST_Accepted && task.overTime != 0 && !ShowCountDown(GetTrans(row, "task_label"), status, White + text))
        {
            return;
        }
        SetActive(GetTrans(row, "ico_arrow_custom"), task.ID == Tasks.m_arrowTask && NewPlayerGuideSys.Instance.IsExecutingFingerGuide());
        if (Tasks.CheckIsCemaTask(status))
        {
            SetLeftIco_Cemaling(row, PackSys.Instance.GetResItem(ConstantsData.GetIntValue(EnumConstants.EC_StrategyToken)));
            ChildTaskID = Tasks.GetChildTaskID(status);
        }
        UpdateTaskBg(row, task, false);
    }

    /// <summary>
    /// Resets the left side of a reused row, so SetLeftIcon and SetLeftIco_Cemaling must come after
    /// it. Without a feather the text moves by xWithout into the free room.
    /// </summary>
    private void ShowFeather(Node row, Task task, int xWithout)
    {
        SetActive(GetTrans(row, "feixie"), task.quickLoading == 1);
        SetActive(GetTrans(row, "vipreward"), false);
        SetActive(GetTrans(row, "cemaling"), false);
        MoveContent(row, task.quickLoading == 1 ? 0 : xWithout);
    }

    private void MoveContent(Node row, int x)
    {
        if (GetTrans(row, "ContentContainer") is { } content)
        {
            content.LocalPosition = content.LocalPosition with { X = x };
        }
    }

    /// <summary>Null for an escort that has not set out.</summary>
    private string? MainText(Node row, TaskStatus status)
    {
        const int GoToText = 400753, TakeStretchText = 9008;
        var (task, isCounted) = (status.Row, true);
        if (WaitsForLevel(task))
        {
            return LevelText(task);
        }
        // If the giver's row is missing, the text is empty and not null, so SetTaskItem still
        // finishes the row.
        if (status.m_state == TST_Unaccept && task.npcID > 0)
        {
            return TableLoader.Instance.Find<ResNPC>(task.npcID) is { } giver ? TextData.GetText(GoToText, giver.name) : "";
        }
        var text = task.tasktitle;
        if (task.completeType == Completion.GuildEscort)
        {
            text = YaBiaoSys.Instance.GetTaskTitle(text);
        }
        else if (task.completeType == Completion.SoloEscort)
        {
            if (ActorManager.Instance.GetHeroActor()?.attributeComponent.scenePlayerData is not { m_soloEscortRouteId: > 0 })
            {
                return null;
            }
            text = PVEEscortSys.Instance.GetTaskTitle(text);
        }
        else if (status.m_dst_gid > 0)
        {
            text = TextData.GetText(text, status.m_dst_gname);
        }
        else if (IsTraining(status))
        {
            text = TrainingOf(status)?.taskName ?? "";
        }
        else if (task.hastask == TaskSys.WEEKLYTASK_ID && !(isCounted = PrepareWeeklyRow(row, task)))
        {
            // Reached when PrepareWeeklyRow has returned false, which also makes isCounted false:
            // the completeTimes counter and the done word below are then left out.
            text = TextData.GetText(TakeStretchText);
        }
        // These kinds count by the status's own m_complete_times when it is set. The others use
        // the row's completeTimes, and only above 1, so a single deed shows no counter.
        if (status.m_complete_times != 0
            && task is { type: TaskKind.AtOnce or TaskKind.ClearEvil } or { type: TaskKind.Realm, completeType: Completion.RealmCount })
        {
            text += $"{White}({status.m_progress}/{status.m_complete_times})";
        }
        else if (task.completeTimes > 1 && isCounted)
        {
            text += $"{White}({status.m_progress}/{task.completeTimes})";
        }
        if (status.GetIsFinish())
        {
            text += isCounted ? Green + TextData.GetText(DoneText) : "";
            // Otherwise updateTimeLabel would write the old text back or treat the task as run
            // out.
            m_timeoutTaskDic.Remove(task.ID);
        }
        return text;
    }

    /// <summary>False while the step's stretch has not been taken: its time does not run then.</summary>
    private bool PrepareWeeklyRow(Node row, Task task)
    {
        // With no stretch at all the step counts as taken; with a stretch but no id list it does
        // not.
        var isTaken = Tasks.GetWeeklyTaskOnTask() is not { } stretch || Tasks.GetWeeklyTaskIDList()?.Contains(stretch.ID) == true;
        // Parks the limit in the cache and stops the countdown with a 0. With 600, the first
        // untaken drawing caches 600; the next finds overTime 0 and so can't overwrite it; the
        // first drawing after the taking puts 600 back.
        if (!isTaken && task.overTime > 0)
        {
            Tasks.AddToOverTimeCache(task.ID, task.overTime);
            task.overTime = 0;
        }
        else if (isTaken && Tasks.GetOverTimeCacheByID(task.ID) is > 0 and var limit)
        {
            task.overTime = limit;
        }
        if (Tasks.GetNextWeeklyTaskReward() is { special: [var prize, ..] })
        {
            SetLeftIcon(row, PackSys.Instance.GetResItem(prize.id));
        }
        return isTaken;
    }

    /// <summary>False for the guild's escort while its cart stands at home.</summary>
    private bool ShowCountDown(Node? label, TaskStatus status, string text)
    {
        var left = Tasks.GetTaskRestTime(status);
        // No entry is made at 0, so the refresh that follows the end of a countdown does not start
        // it again.
        if (left == 0)
        {
            SetLabel(label, text + TextData.GetText(TimeOverText));
            return true;
        }
        if (status.Row.completeType == Completion.GuildEscort && YaBiaoSys.Instance.GuildEscortInfo is null or { escort_state: default(guildEsortState) })
        {
            return false;
        }
        // Taken off first, so that several timed rows and repeated drawings leave a single
        // registration.
        windowRoot?.UnRegisterUpdate(updateTimeLabel);
        windowRoot?.RegisterUpdate(updateTimeLabel);
        // A redraw may put the task on another node, so a running entry is given the new label.
        if (m_timeoutTaskDic.TryGetValue(status.Row.ID, out var entry))
        {
            (entry.m_contentStr, entry.m_contentLabel) = (text, label);
        }
        else
        {
            m_timeoutTaskDic[status.Row.ID] = entry = new(text, label, new() { IsServerTime = true });
            // Planned only for a new entry. The refresh finds that entry in place and plans no
            // further one.
            TimerSys.Instance.AddTimerEventByLeftTime(RefreshTask, 0.8f);
        }
        entry.m_timeCount.Value = left;
        SetLabel(label, WithTimeLeft(text, left));
        return true;
    }

    private void updateTimeLabel()
    {
        if (GameRoot.m_gameTime - m_tickUpdateTime < 1)
        {
            return;
        }
        m_tickUpdateTime = GameRoot.m_gameTime;
        // The last countdown has gone, so the updates are given up until ShowCountDown registers
        // them again.
        if (m_timeoutTaskDic.Count == 0)
        {
            windowRoot?.UnRegisterUpdate(updateTimeLabel);
        }
        var hasEnded = false;
        foreach (var (id, entry) in m_timeoutTaskDic)
        {
            if (Tasks.GetTaskById(id)?.m_state == TST_Accepted && entry.m_timeCount.Value > 0)
            {
                SetLabel(entry.m_contentLabel, WithTimeLeft(entry.m_contentStr, entry.m_timeCount.Value));
                continue;
            }
            if (m_isopen)
            {
                m_isopen = false;
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.quicklyfinish_tips_ui_window, false);
            }
            // Modern .NET allows Remove during a foreach over a dictionary, but not adding.
            // RefreshTask can enter countdowns, so it waits until the loop is over.
            hasEnded = m_timeoutTaskDic.Remove(id);
        }
        if (hasEnded)
        {
            RefreshTask();
        }
    }

    private void SetChapterTaskItem(Node row, int index)
    {
        var status = BeginRow(row, index);
        var (task, icon) = (status.Row, GetTrans(row, "ico"));
        // A chapter with no steps counts as full, which also avoids dividing by 0.
        var share = task.completeTimes < 1 ? 1 : (float)status.m_progress / task.completeTimes;
        SetLabel(GetTrans(row, "label_zhu"), task.taskName);
        // Rounded up to a whole percent: 1 of 3 gives (100 + 2) / 3 = 34.
        SetLabel(row.Find("label_content"), task.completeTimes < 1 ? "" : $"{((status.m_progress * 100) + task.completeTimes - 1) / task.completeTimes}%");
        SetSlider(GetTrans(row, "Progress_bg"), share);
        SetActive(row.Find("redpoint"), share >= 1);
        // Only the first reward is pictured. Its id is tried as an item first and as a card
        // second.
        if (task.reward is [var prize, ..])
        {
            var (picture, frame, count) = (GetTrans(icon, "ico_pic"), GetTrans(icon, "square_qulity"), GetTrans(icon, "label_content"));
            SetActive(count, prize.num > 0);
            SetLabel(count, GetShowNumber(prize.num, 100000));
            if (PackSys.Instance.GetResItem(prize.id) is { } item)
            {
                SetSprite(picture, item.icon);
                SetItemQulity(frame, item);
                windowRoot?.InitWinClickShowItem(frame, item);
            }
            else if (CCardSys.Instance.GetCardStateById(prize.id) is { } general)
            {
                SetSprite(picture, general.icon);
                TarvoUITools.SetQulity(frame, general.quality);
                windowRoot?.InitToolShowCardModle(frame, general);
            }
        }
        UpdateTaskBg(row, task, false);
    }

    private void SetCollectTaskItem(Node row, int index)
    {
        const int WingConstant = 915609;
        var status = BeginRow(row, index);
        var task = status.Row;
        ShowFeather(row, task, -IconWidth);
        SetLabel(GetTrans(row, "label_zhu"), GetTypeString(task.guideType));
        SetLabel(GetTrans(row, "label_content"), task.taskName);
        SetLabel(GetTrans(row, "task_label"), WaitsForLevel(task) ? LevelText(task)
            : task.tasktitle + (task.completeTimes > 1 ? $"({status.m_progress}/{task.completeTimes})" : "")
                + (status.GetIsFinish() ? Green + TextData.GetText(DoneText) : ""));
        // An unfinished part does not count yet: "3/8" gives 2/8 = 0.25, and 0.375 once finished.
        // Text that is not two numbers, or a total of 0, gives an empty bar.
        var share = task.countbranch?.Split('/') is [var part, var all] && float.TryParse(part, out var current) && float.TryParse(all, out var total)
            && total > 0
            ? (status.GetIsFinish() ? current : current - 1) / total : 0;
        // Both bars are filled, since UpdateTaskBg decides only later, by the number of lines,
        // which one is seen.
        SetSlider(GetTrans(row, "Progress_bg"), share);
        SetSlider(GetTrans(row, "Progress_bg_big"), share);
        if (Tasks.CheckIsHolyWeaponTask(status))
        {
            SetLeftIcon(row, PackSys.Instance.GetResItem(HolySys.Instance.GetHolyWeaponEquipId()));
        }
        else if (Tasks.CheckIsHolyWingTask(status))
        {
            SetLeftIcon(row, PackSys.Instance.GetResItem(ConstantsData.GetIntValue(WingConstant)));
        }
        else if (Tasks.CheckIsCemaTask(status))
        {
            SetLeftIco_Cemaling(row, PackSys.Instance.GetResItem(ConstantsData.GetIntValue(EnumConstants.EC_StrategyToken)));
        }
        UpdateTaskBg(row, task, true);
    }

    private void SetLeftIcon(Node row, ResItem? item)
    {
        if (ShowLeftPicture(row, "vipreward", item) is { } picture)
        {
            SetItemQulity(GetTrans(picture, "frame"), item);
        }
    }

    private void SetLeftIco_Cemaling(Node row, ResItem? item)
    {
        ShowLeftPicture(row, "cemaling", item);
        ShowTokens();
    }

    /// <summary>The picture of the ring's row says how many steps of it the player could settle by a press on it.</summary>
    private void ShowTokens()
    {
        var held = PackSys.Instance.GetItemByID(ConstantsData.GetIntValue(EnumConstants.EC_StrategyToken)).num;
        // Covers the registered rows, not just the one being drawn, which BeginRow has already
        // entered. Rows without the picture drop out, and with none held the number is blank.
        foreach (var picture in m_tasksTransDic.Values.Select(row => TryGetTrans(row, "cemaling")).OfType<Node>())
        {
            SetLabel(GetTrans(picture, "num"), held > 0 ? $"{held}" : "");
        }
    }

    /// <summary>
    /// A null item hides the picture and leaves the text where ShowFeather put it; otherwise the
    /// text moves back to 0 to make room.
    /// </summary>
    private Node? ShowLeftPicture(Node row, string name, ResItem? item)
    {
        var picture = GetTrans(row, name);
        SetActive(picture, item != null);
        if (item == null)
        {
            return null;
        }
        SetSprite(GetTrans(picture, "ico"), item.icon);
        MoveContent(row, 0);
        return picture;
    }

    /// <summary>Fits a row to the lines of its text.</summary>
    private void UpdateTaskBg(Node row, Task task, bool hasProgressBar)
    {
        const int WidthBesideIcon = 208;
        var lines = 1;
        // If the label or either background is missing, no size is changed and the row counts as
        // one line.
        if (TryGetTrans(row, "task_label")?.Get<Label>() is { } label && GetTrans(row, "Bg")?.Get<Widget>() is { } small
            && GetTrans(row, "bg_big")?.Get<Widget>() is { } big)
        {
            // Reads the pictures as they stand, so callers must set them first.
            var hasIcon = Array.Exists(["vipreward", "feixie", "cemaling"], name => TryGetTrans(row, name)?.OwnActive == true);
            // Set before the height is read, since a narrower label wraps into more lines.
            label.Width = hasIcon ? WidthBesideIcon : row.Get<Widget>()!.Width - 10;
            m_doubleRowTask.Remove(task.ID);
            if (label.Height > LineHeight)
            {
                lines = label.Height / LineHeight;
                m_doubleRowTask.Add(task.ID);
            }
            SetActive(big.Node, lines > 1);
            SetActive(small.Node, lines < 2);
            // The big background grows downwards: 3 lines give Y -20 and a height of 60 + 43 =
            // 103.
            big.Node.LocalPosition = big.Node.LocalPosition with { Y = (lines - 1) * -10 };
            big.Height = (lines * 20) + 43;
            if (row.Get<BoxCollider>() is { } box)
            {
                // The area that takes presses follows the visible background. If small is 63 high
                // and big 103, the centre moves to (63 - 103) / 2 = -20.
                box.Size = box.Size with { Y = lines > 1 ? big.Height : small.Height };
                box.Center = new(0, lines > 1 ? (small.Height - big.Height) / 2 : 0, 0);
            }
            if (hasProgressBar)
            {
                SetActive(GetTrans(row, "Progress_bg_big"), lines > 1);
                SetActive(GetTrans(row, "Progress_bg"), lines < 2);
            }
        }
        var isPointedAt = task.ID == Tasks.m_arrowTask;
        SetActive(TryGetTrans(row, "fx_wanchengtishi_ui_weizuo"), isPointedAt && lines < 2);
        if (TryGetTrans(row, "fx_wanchengtishi_ui_weizuo_big") is { } glow)
        {
            SetActive(glow, isPointedAt && lines > 1);
            // The glow stretches with the row: 3 lines give a scale of 1.6, moved by -20 like the
            // background.
            glow.LocalScale = glow.LocalScale with { Y = ((lines - 1) * 0.3f) + 1 };
            glow.LocalPosition = glow.LocalPosition with { Y = (lines - 1) * -10 };
        }
    }

    /// <summary>
    /// A step's row is that of the chain in its hastask, and only that row is redrawn. Steps of
    /// unknown state, those of GetLoopMain's chain and chains not in the list are passed over.
    /// </summary>
    private void OnChangeTaskProgress(List<TaskStatus> changed)
    {
        foreach (var step in changed)
        {
            if (step is { m_state: not TST_Unknow, m_task: { type: TaskKind.LoopStep, hastask: var chain } } && chain != Tasks.GetLoopMain().m_task?.ID
                && m_tasksData.FindIndex(listed => listed.Row.ID == chain) is >= 0 and var index && m_tasksTransDic.TryGetValue(chain, out var row))
            {
                DrawRow(row, index);
            }
        }
    }

    /// <summary>
    /// Plays the glow that fits the row's height. A null status, or a task without a registered
    /// row, changes nothing.
    /// </summary>
    private void OnRefreshTaskState(TaskStatus? status)
    {
        if (status is TaskStatus { m_task.ID: var id } && m_tasksTransDic.TryGetValue(id, out var row))
        {
            Restart(TryGetTrans(row, m_doubleRowTask.Contains(id) ? "fx_renwushuaxin_big" : "fx_renwushuaxin"));
        }
    }
}
