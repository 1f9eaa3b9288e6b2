using Task = tarvo_resource.Task;

namespace Client;

/// <summary>The steps that all windows share which hand a task in for its plain reward.</summary>
internal static class TaskHandIn
{
    /// <summary>A step of the weekly chain fetches its extra reward, before <paramref name="taken"/> runs.</summary>
    public static void Send(int id, NetMsgCallBack taken, NetMsgSpecialFailCallBack refused)
    {
        var tasks = TaskSys.Instance;
        var weekly = tasks.GetWeeklyTaskOnReward(id);
        if (weekly != null)
        {
            tasks.SetStopAutoRunID(weekly.ID);
        }
        tasks.RemoveNeedCommitTask(id);
        WindowRoot.SendNetRequestSpecial(
            CS_CMD.CS_LOGIC_CMD_TASK_COMMIT, new() { taskCommit = new() { id = id } },
            answer =>
            {
                tasks.FetchWeekReward(weekly);
                taken(answer);
            },
            refused, needErrWin: false);
    }

    /// <summary>The task waits to be handed in again. If the server holds it unfinished, all tasks are fetched anew.</summary>
    public static void TakeBack(SCPackage refusal, int id, Action? fetched)
    {
        TaskSys.Instance.AddNeedCommitTask(id);
        if (refusal.head?.errno == (int)CS_ERRNO.ERRNO_TASK_NO_FINISH)
        {
            WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_TASK_INFO, new(), answer =>
            {
                TaskSys.Instance.InitTask(answer);
                fetched?.Invoke();
            });
        }
    }

    public static void FetchSkillPoints(int taskId)
    {
        const int SkillPoints = 110000;
        if (TableLoader.Instance.Find<Task>(taskId)?.reward.Exists(line => line.id == SkillPoints) == true)
        {
            PSkillSys.Instance.SendGetSkillpointMsg();
        }
    }

    public static IEnumerable<ResItem> PriceBags(IEnumerable<RateDropItem> rewards)
    {
        const int PriceBag = 11;
        return rewards.Select(line => WindowRoot.GetResItem(line.id)).OfType<ResItem>().Where(row => (int)row.type == PriceBag);
    }

    public static void Offer(ResItem? priceBag)
    {
        if (priceBag != null)
        {
            HandlePriceBagWindow.InitData(priceBag, null, false, 0, false);
            BaseUI.OpenWindow(TarvoWindowEnum.pricebag_ui_window);
        }
    }

    public static void Celebrate(Task task)
    {
        EventSys.Instance.AddEventNow(Event.UI_Msg_TaskFinished, task.ID);
        AudioSys.Instance.PlayEffect("UI/UI_effect_1");
        if (task.type == TaskKind.Realm)
        {
            EventSys.Instance.AddEventNow(Event.LimitBreakTaskComplete);
        }
    }
}
