using Task = tarvo_resource.Task;

namespace Client;

/// <summary>Opens the talk, fills it and ends it.</summary>
public partial class TaskNPCSys
{
    private const float SecondsBack = 0.48f;

    private static TaskNPCWindow? taskNPCWindow =>
        TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.task_npc_ui_window) as TaskNPCWindow;

    /// <summary>Opens the talk a moment later, or ends it.</summary>
    /// <param name="show">Whether to open it.</param>
    /// <param name="buttons">The choices.</param>
    /// <param name="reshowPlayUIOnDisapear">Bring the main screen back at the end.</param>
    /// <param name="taskID">The task that it is about, or 0.</param>
    public void ShowTaskNPCWindow(bool show, List<TaskNPCWindow.NPCDialogButton>? buttons, bool reshowPlayUIOnDisapear, int taskID)
    {
        if (!show)
        {
            EndTalk(reshowPlayUIOnDisapear);
        }
        else if (!MapMgr.Instance.IsGuildCityBattle())
        {
            Later(talk =>
            {
                talk.RunningTaskID = taskID;
                SetupTaskWindow(talk, false, gotoNPCid);
                talk.SetupMultiChoices(buttons);
            });
        }
    }

    /// <summary>Offers a task to the player.</summary>
    public void ShowCanAcceptTaskNPCWindow(Task task) => Later(talk =>
    {
        talk.AcceptTaskID = task.ID;
        talk.ShowTaskWindow();
        talk.EnableTaskRewardSection();
        talk.SetupTalkInfo(SpeakerOf(task.npcID, task), task.taskDialog, 0, task.CountDown == 1);
        SetupRewardSection(task, false);
    });

    /// <summary>Lets the player hand in a task.</summary>
    public void ShowCommitTaskNPCWindow(Task task) => Later(talk =>
    {
        talk.CommitTaskID = task.ID;
        talk.ShowTaskWindow();
        talk.EnableTaskRewardSection();
        SetupRewardSection(task, true);
        talk.SetupCommitTalkInfo(SpeakerOf(task.commitNpc, task), task.taskDialogCommit, 0, task.CountDown == 1);
    });

    /// <summary>Offers the first task that a townsman has; false when he has none.</summary>
    public bool HandleCanAcceptTask(int npcID)
    {
        const int NeverOffered = 88;
        if (TaskSys.Instance.GetCanAcceptTaskInfoByNPC(npcID) is not { completeType: not NeverOffered } task)
        {
            return false;
        }
        ShowCanAcceptTaskNPCWindow(task);
        TweenInNPC();
        return true;
    }

    /// <summary>Lets the player hand in the first task that a townsman waits for; false when he waits for none.</summary>
    public bool HandleCommitTask(int npcID)
    {
        if (TaskSys.Instance.GetNeedCommitTaskInfoByNPC(npcID) is not { } task)
        {
            return false;
        }
        ShowCommitTaskNPCWindow(task);
        TweenInNPC();
        return true;
    }

    public void CloseTaskNPCWindow() => CloseTaskNPCWindowAndReshowPlayUI(true);

    public void CloseTaskNPCWindowOnNextTaskFinished() => CloseTaskNPCWindow();

    public void CloseTaskNPCWindowAndReshowPlayUI(bool reshowPlayUI)
    {
        TweenOutNPC();
        ShowTaskNPCWindow(false, null, reshowPlayUI, 0);
    }

    /// <summary>Lets a townsman say his usual line, or tells of the main story's task.</summary>
    public void SetupTaskWindow(TaskNPCWindow window, bool isTalkTask, int npcID)
    {
        if (isTalkTask)
        {
            SetupTaskMainRewardSection();
        }
        else if (npcDic.TryGetValue(npcID, out var content))
        {
            window.DefaultTaskInfo(content.npcName, content.npcChat);
        }
    }

    public void SetupTaskMainRewardSection()
    {
        if (taskNPCWindow is not { } talk || TaskSys.Instance.mainLine?.m_task is not { } task)
        {
            return;
        }
        talk.ShowTaskWindow();
        talk.EnableTaskRewardSection();
        talk.SetupTalkInfo(SpeakerOf(task.npcID, task), task.taskDialog, 0, task.CountDown == 1);
        SetupRewardSection(task, false);
    }

    /// <summary>The camera goes near, except in town, where the player keeps his own view.</summary>
    public void TweenInNPC()
    {
        if (CameraForTalk() is { } tween)
        {
            tween.StartFromHere();
            tween.Restart();
            EventSys.Instance.AddEvent(Event.Rarove_Msg_HidenAllLabel, true);
        }
    }

    public void TweenOutNPC()
    {
        if (CameraForTalk() is { } tween)
        {
            tween.StartFromHere();
            tween.To = tween.Node.Parent;
            tween.Restart();
            TimerSys.Instance.AddTimerEventByLeftTime(
                static () => EventSys.Instance.AddEvent(Event.Rarove_Msg_HidenAllLabel, false), SecondsBack);
        }
    }

    /// <summary>The reward action of the window: the talk is over in the next frame.</summary>
    public void ReceiveReward() => TimerSys.Instance.AddFrameEvtByLeftFrame(() => ShowTaskNPCWindow(false, null, true, 0), 1);

    private static TweenTransform? CameraForTalk() => IsInTown ? null : BaseUI.GetMainCamera()?.Node.GetOrAdd<TweenTransform>();

    private string SpeakerOf(int npcID, Task task) => npcDic.GetValueOrDefault(npcID)?.npcName ?? task.taskName;

    /// <summary>Opens the window a moment later, in place of the main screen, and lets it be filled.</summary>
    private void Later(Action<TaskNPCWindow> fill)
    {
        DropDueTalk();
        _due = TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                _due = 0;
                // A card that is closed may show the way to what it told of.
                _waitsForCard = TimerSys.Instance.AddWaitUntilEvent(Open, static () => !IsSomethingRead());
            },
            delayTime);

        void Open()
        {
            _waitsForCard = 0;
            if (!HandleLoadingWindow.m_loadingOver)
            {
                // A journey has taken the card away, and the hero.
                return;
            }
            var windows = TarvoWindowMgr.Instance;
            if (windows?.SetWindowStatus(TarvoWindowEnum.task_npc_ui_window, true) is not TaskNPCWindow talk)
            {
                return;
            }
            windows.SetWindowStatus(MapMgr.Instance.GetCurrentMapUIType(), false);
            talk.SetupMultiChoices(null);
            talk.DisableAddtionalSection();
            fill(talk);
            (talk.m_onCloseClicked, talk.m_onReceiveRewardClicked) = (CloseTaskNPCWindow, ReceiveReward);
        }
    }

    private void DropDueTalk()
    {
        TimerSys.Instance.RemoveTimerEvt(_due);
        TimerSys.Instance.RemoveWaitUntilEvent(_waitsForCard);
        (_due, _waitsForCard) = (0, 0);
    }

    private static void EndTalk(bool reshowPlayUI)
    {
        if (taskNPCWindow is { } talk)
        {
            talk.SetupMultiChoices(null);
            talk.ClearDelegate();
        }
        var windows = TarvoWindowMgr.Instance;
        windows?.SetWindowStatus(TarvoWindowEnum.task_npc_ui_window, false);
        // A window that hides the main screen brings it back itself.
        if (reshowPlayUI && windows?.GetOpenedWindowLs().Exists(window => window.m_open && window.HidesMainWindow) == false)
        {
            windows.SetWindowStatus(MapMgr.Instance.GetCurrentMapUIType(), true);
        }
    }
}
