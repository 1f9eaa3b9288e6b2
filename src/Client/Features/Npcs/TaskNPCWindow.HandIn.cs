using Task = tarvo_resource.Task;

namespace Client;

/// <summary>Hands a task in to the townsman.</summary>
public partial class TaskNPCWindow
{
    /// <summary>An offer among the rewards, which opens once they are paid.</summary>
    private ResItem? m_rewardPriceBag;

    /// <summary>Hands a task in without the talk, even while another window waits for an answer.</summary>
    public static void ReceiveTalkTaskRewardSilently(int id)
    {
        m_hasWaitCall = false;
        TaskHandIn.Send(id, answer => HandleSilentlyCommitSuccess(answer, id), refusal => HandleError(refusal, null, id));
    }

    public static void HandleSilentlyCommitSuccess(SCPackage answer, int commitId)
    {
        var (tasks, townsmen) = (TaskSys.Instance, TaskNPCSys.Instance);
        tasks.AddToCommitTask(commitId);
        tasks.RemoveCommittedTask(commitId, false);
        TaskHandIn.FetchSkillPoints(commitId);
        EventSys.Instance.AddEvent(Event.Rarove_Msg_RefreshRedPoint);
        if (townsmen.showRewardWindow && tasks.mainLine is { m_state: not TaskStateType.TST_Unknow })
        {
            townsmen.AfterTaskCommit(null, commitId);
        }
        else if (townsmen.showRewardWindow)
        {
            townsmen.CloseTaskNPCWindow();
        }
        townsmen.showRewardWindow = true;
    }

    public static void HandleError(SCPackage refusal, Action? cb, int id)
    {
        TaskHandIn.TakeBack(refusal, id, null);
        TaskNPCSys.Instance.CloseTaskNPCWindow();
    }

    public void OnCommitClicked()
    {
        var id = CommitTaskID;
        // A second click would be refused, and that would end the talk before the first has its answer.
        if (id < 1 || m_hasWaitCall)
        {
            return;
        }
        var task = TableLoader.Instance.Find<Task>(id);
        if (task == null || !TaskRewardWindow.IsTaskRewardNeedTimes(task))
        {
            List<RateDropItem> shown = [.. curRewardList?.Lines.Select(entry => entry.Line) ?? []];
            SendReceiveReward(id, () => Finish(task, shown));
            return;
        }
        (m_onCloseClicked ?? (() => InitWindow(false, 0)))();
        if (TaskSys.Instance.IsAutoDoubleRewardTask(task))
        {
            TaskSys.Instance.AutoCommitTask(id, true, null);
            return;
        }
        AudioSys.Instance.PlayEffect("UI/UI_effect_2");
        OpenWindow(TarvoWindowEnum.task_reward_ui_window, id);
    }

    /// <param name="id">The task.</param>
    /// <param name="cb">Runs first when it was taken.</param>
    public void SendReceiveReward(int id, Action? cb)
    {
        if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_GuildLord)
        {
            CloseSelf();
        }
        TaskHandIn.Send(
            id,
            answer =>
            {
                HandleCommitSuccess(answer, id, cb);
                TaskSys.Instance.OpenWheelRewardWindow(answer);
            },
            refusal => HandleError(refusal, null, id));
    }

    public void HandleCommitSuccess(SCPackage answer, int commitId, Action? cb)
    {
        m_rewardPriceBag = null;
        cb?.Invoke();
        TaskSys.Instance.AddToCommitTask(commitId);
        if (anim != null && anim.Node.Active)
        {
            anim.Play("guanbi");
        }
        TaskSys.Instance.RemoveCommittedTask(commitId, false);
        TaskHandIn.FetchSkillPoints(commitId);
        TaskHandIn.Offer(m_rewardPriceBag);
    }

    private void Finish(Task? task, List<RateDropItem> shown)
    {
        if (task == null)
        {
            OnCloseClicked();
            return;
        }
        TaskSys.Instance.RemoveTaskItem(task.param_1);
        var lines = shown.ConvertAll(line => CAccMgr.Instance.AsEarned(line.id, line.num));
        m_rewardPriceBag = TaskHandIn.PriceBags(shown).LastOrDefault();
        UITempDataPool.InsetData(EnumUITempData.ETD_RewardData, new RewardData(TextData.GetText((int)EnumText.ET_CompleteTask, task.taskName), lines));
        OnCloseClicked();
        TaskHandIn.Celebrate(task);
    }
}
