using Task = tarvo_resource.Task;

namespace Client;

/// <summary>The view of one task: its words, the button that takes it or hands it in, and the countdown on that button.</summary>
public partial class TaskNPCWindow
{
    private const int TakenPacket = 3306102, HandedInPacket = 3306101;
    private const int GoOnText = 301633, DoneText = 301634;

    /// <summary>Seconds until the next step is taken by itself.</summary>
    private int m_leftCoundDownTime;

    private Node? m_countDownTrans;
    private int m_runningTaskID = None, m_acceptTaskID = None, m_commitTaskID = None;
    private string m_countDownStr = "";

    /// <summary>The click that is being handled was made by the countdown.</summary>
    private bool autoTask;

    /// <summary>The task that the talk was opened for; -1 for none. Like the next two, it is set once for each talk.</summary>
    public int RunningTaskID
    {
        get => m_runningTaskID;
        set => m_runningTaskID = m_runningTaskID < 0 ? value : m_runningTaskID;
    }

    /// <summary>The task that is offered.</summary>
    public int AcceptTaskID
    {
        get => m_acceptTaskID;
        set => m_acceptTaskID = m_acceptTaskID < 0 ? value : m_acceptTaskID;
    }

    /// <summary>The task that can be handed in.</summary>
    public int CommitTaskID
    {
        get => m_commitTaskID;
        set => m_commitTaskID = m_commitTaskID < 0 ? value : m_commitTaskID;
    }

    /// <summary>Offers a task.</summary>
    /// <param name="taskName">Who speaks.</param>
    /// <param name="taskChat">What he says.</param>
    /// <param name="appearLvl">Not used.</param>
    /// <param name="needCount">Counts down.</param>
    public void SetupTalkInfo(string taskName, string taskChat, int appearLvl, bool needCount)
    {
        Say(taskName, taskChat);
        TurnOnMainBtn();
        StartCountdown("btn_main", GoOnText, needCount);
    }

    /// <summary>Says what a townsman says to a task that is done, and offers to hand it in.</summary>
    public void SetupCommitTalkInfo(string taskName, string taskChat, int appearLvl, bool needCount)
    {
        Say(taskName, taskChat);
        SetActive("btn_commit", true);
        TurnOffMainBtn();
        StartCountdown("btn_commit", DoneText, needCount);
    }

    public void OnMainLineTaskClicked()
    {
        const int Escort = 91, LonelyEscort = 93, Talk = 62, Dungeon = 17;
        var (tasks, townsmen) = (TaskSys.Instance, TaskNPCSys.Instance);
        if (AcceptTaskID >= 1)
        {
            switch (TableLoader.Instance.Find<Task>(AcceptTaskID)?.completeType)
            {
                case Escort:
                    YaBiaoSys.Instance.ShowYaBiaoMainWindow();
                    townsmen.CloseTaskNPCWindow();
                    break;
                case LonelyEscort:
                    TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.pveEscort_ui_window, true);
                    townsmen.CloseTaskNPCWindow();
                    break;
                default:
                    tasks.SendTaskAcceptReq(AcceptTaskID, null);
                    break;
            }
            return;
        }
        if (tasks.mainLine is not { m_state: not TaskStateType.TST_Unknow and var state, m_task: { } task })
        {
            return;
        }
        if (task.completeType == Talk)
        {
            tasks.TalkToNPC(task);
        }
        else if (task.completeType == Dungeon && state == TaskStateType.TST_Finished)
        {
            townsmen.CloseTaskNPCWindowOnNextTaskFinished();
        }
        else if (task.completeType == Dungeon)
        {
            townsmen.CloseTaskNPCWindow();
        }
        else
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.task_ui_window, true, tasks.GetTaskState(task.ID));
        }
    }

    protected override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        if (m_leftCoundDownTime < 0)
        {
            return;
        }
        m_leftCoundDownTime = Math.Max(m_leftCoundDownTime - 1, 0);
        SetLabel(m_countDownTrans, $"{m_countDownStr} ({m_leftCoundDownTime})");
        SetLabel(m_curChoiceTrans, $"{m_curChoiceName} ({m_leftCoundDownTime})");
        if (m_leftCoundDownTime > 0)
        {
            return;
        }
        if (RunningTaskID > 0 && dialogBtMap.Count > 0)
        {
            dialogBtMap.Values.FirstOrDefault(choice => choice.taskId == RunningTaskID)?.action();
        }
        else if (m_countDownTrans?.Parent is { } button)
        {
            autoTask = true;
            HandleWidgetClick(button);
            autoTask = false;
        }
    }

    private void StartCountdown(string button, int textId, bool needCount)
    {
        m_countDownTrans = GetTrans(button)?.Find("txt");
        m_countDownStr = "[f9f8ec]" + TextData.GetText(textId);
        m_leftCoundDownTime = needCount ? ConstantsData.GetIntValue(EnumConstants.EC_TalkCountdown) : -1;
        SetLabel(m_countDownTrans, needCount ? $"{m_countDownStr} ({m_leftCoundDownTime})" : m_countDownStr);
    }
}
