/*
 * Fills the task panel with cards and hands finished tasks in. RefreshCards sizes the scroll view
 * and calls SetTaskInfo for the finished tasks and then the open ones; m_transDic records which
 * task each card holds, so TaskOfCard can trace a button back to its task. ShowResultWindow picks
 * out the price bag and sends the request, and OnReceived later updates TaskSys, redraws the cards
 * and offers that bag. The alias makes Task mean the table row here.
 */
using Task = tarvo_resource.Task;

namespace Client;

/// <summary>Tasks as cards, the finished ones first, each with a button that leads to it or pays for it.</summary>
public partial class HandleTaskWindow
{
    private const int ForPatrons = 25, PatronsGift = 11005;

    private static readonly Vector2 m_taskScale = new(900, 100);

    private readonly Dictionary<Node, int> m_transDic = [];
    private TarvoScollView? m_task3ScrollView;
    private List<Node> m_taskTransList = [];
    private ResItem? m_rewardPriceBag;

    private enum CardKind
    {
        Open = 1,
        Finished = 2,
        Over = 3,
    }

    /// <summary>
    /// At least 1, so that the offset in ShowResultWindow can't turn negative.
    /// </summary>
    private static int PatronsRank => Math.Max(VipSys.Instance.GetVipLv(), 1);

    /// <summary>Hands a task in.</summary>
    public void ShowResultWindow(int id)
    {
        // The patrons' gift takes its rewards from a drop row shifted by rank: with a first reward
        // id of 500 and rank 3 it reads row 502. Other patrons' tasks use the first id unshifted,
        // and the rest use their own reward list.
        var rewards = TableLoader.Instance.Find<Task>(id) switch
        {
            { completeType: ForPatrons, reward: [var first, ..] } => Drops(first.id + (id == PatronsGift ? PatronsRank - 1 : 0)),
            var task => task?.reward ?? [],
        };
        // Kept in a field because OnReceived needs it once the reply arrives.
        m_rewardPriceBag = TaskHandIn.PriceBags(rewards).FirstOrDefault();
        SendReceiveReward(id);
    }

    public void SendReceiveReward(int id) => TaskHandIn.Send(id, _ => OnReceived(id), refusal => TaskHandIn.TakeBack(refusal, id, RefreshIfOpen));

    private static List<RateDropItem> Drops(int id)
    {
        var row = TableLoader.Instance.Find<RateDrop>(id);
        if (row == null)
        {
            Log.Error($"{id} drop_info is null");
        }
        return row?.items ?? [];
    }

    /// <summary>
    /// Buttons sit two levels below the card, inside its body, hence the two parents.
    /// </summary>
    private Task? TaskOfCard(Node button) =>
        button.Parent?.Parent is { } card && m_transDic.TryGetValue(card, out var id) ? TableLoader.Instance.Find<Task>(id) : null;

    private void GoToCard(Task task)
    {
        if (OpenFunctionAdvanceSys.Instance.GetFunctionByID(task.goahead) != null)
        {
            AchieveGoTaskAhead(task.ID);
            return;
        }
        GoAhead(task.completeType, task.param_1, task.param_2, true);
        TalkTaskGoAhead(task);
    }

    /// <summary>
    /// A reply can come after the window was closed or destroyed, so the cards are redrawn only
    /// while it is open.
    /// </summary>
    private void RefreshIfOpen()
    {
        if (!IsDestroyed && m_open)
        {
            RefreshData();
        }
    }

    private void OnReceived(int id)
    {
        const int GuidedTask = 10011;
        // The commit is recorded before the row is looked up, so it happens even for an id with no
        // row.
        TaskSys.Instance.AddToCommitTask(id);
        TaskSys.Instance.RemoveCommittedTask(id, false);
        if (TableLoader.Instance.Find<Task>(id) is not { } task)
        {
            return;
        }
        TaskHandIn.FetchSkillPoints(id);
        RefreshIfOpen();
        var guide = NewPlayerGuideSys.Instance;
        if (id == GuidedTask)
        {
            guide.CancelGuide(NewPlayerGuideModuleType.Module40, false);
        }
        if (guide.IsNeedTrigger(NewPlayerGuideConditionType.ReceiveTaskReward))
        {
            guide.Trigger(NewPlayerGuideConditionType.ReceiveTaskReward, [$"{id}"]);
        }
        TaskHandIn.Offer(m_rewardPriceBag);
        TaskHandIn.Celebrate(task);
    }

    private void RefreshCards(List<TaskStatus> finished, List<TaskStatus> open)
    {
        m_task3ScrollView ??= new(GetTrans("task_scroll_root"), m_taskGB!, m_taskScale, ScrollViewDirection.SVD_Vertical);
        m_taskTransList = m_task3ScrollView.GetScrollView(finished.Count + open.Count);
        SetActive(GetTrans("task_task", "empty"), m_taskTransList.Count == 0);
        // Starts at -1 because SetTaskInfo advances it before use; both passes share it, so open
        // tasks follow on from the finished ones.
        var index = -1;
        finished.ForEach(status => SetTaskInfo(status.m_task!.ID, 0, CardKind.Finished, ref index));
        open.ForEach(status => SetTaskInfo(status.m_task!.ID, status.m_progress, CardKind.Open, ref index));
    }

    private void SetTaskInfo(int id, int progress, CardKind kind, ref int index)
    {
        if (TableLoader.Instance.Find<Task>(id) is not { } task)
        {
            Log.Error("[TASK] wrong task ID!!!");
            return;
        }
        // The state check comes first, so a task that fails it uses up no card.
        if (!IsTaskStateRight(id) || m_taskTransList.ElementAtOrDefault(++index) is not { } card)
        {
            return;
        }
        (card.Name, m_transDic[card]) = ($"task_card_{id}", id);
        var body = GetTrans(card, "task_card_0");
        SetActive(body, true);
        SetActive(GetTrans(card, "task_card_1"), false);
        // Below VIP level 1 a patrons' task is shown as open even when finished, which hides its
        // receive button.
        kind = task.completeType == ForPatrons && VipSys.Instance.GetVipLv() < 1 ? CardKind.Open : kind;
        SetActive(TryGetTrans(body, "fx_lingjiangli_ui"), false);
        SetActive(GetTrans(body, "accomplished"), kind == CardKind.Finished);
        SetActive(GetTrans(body, "btn_receive"), kind == CardKind.Finished);
        SetActive(GetTrans(body, "reward_title"), kind != CardKind.Over);
        SetActive(GetTrans(body, "btn_goahead"), kind == CardKind.Open && task.goahead != 0);
        SetGray(GetTrans(body, "btn_goahead"), false);
        SetActive(GetTrans(body, "bg_finished"), kind == CardKind.Over);

        // An open task with 3 of 5 done shows a red 3/5, and the progress turns green at 5. A
        // finished one shows 5/5 from the target alone, since RefreshCards passes 0 as its
        // progress.
        var count = task.completeType is Completion.TimeWindow or Completion.MonthCard or ForPatrons ? ""
            : kind != CardKind.Open ? $"  [0eef48]{task.completeTimes}/{task.completeTimes}"
            : $"  {(progress < task.completeTimes ? "[f82b2b]" : "[0eef48]")}{progress}[ffffff]/{task.completeTimes}";
        SetLabel(GetTrans(body, "label_name"), "[ffffff]" + task.taskName + count);
        SetLabel(GetTrans(body, "label_task"), "[f8f4cc]" + task.completeType switch
        {
            Completion.MonthCard => task.taskInformation.Replace("#STR0#", $"{VipSys.Instance.GetYueKaState()}"),
            ForPatrons when id == PatronsGift => task.taskInformation.Replace("#STR0#", $"{PatronsRank}"),
            _ => task.taskInformation,
        });
        ShowReward(GetTrans(body, "frame_mission1"), "ico_mission", "bg", task, 0);
        ShowReward(GetTrans(body, "frame_mission2"), "ico_mission", "bg", task, 1);
    }
}
