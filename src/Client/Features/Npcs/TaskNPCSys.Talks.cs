using Task = tarvo_resource.Task;

namespace Client;

/// <summary>What goes on after a story has been told or a task handed in.</summary>
public partial class TaskNPCSys
{
    private const int NoRequest = -1;

    /// <summary>The story that was begun last.</summary>
    public static int m_currentTalkID;

    /// <summary>A request whose answer must be fetched again after a lost connection; -1 for none.</summary>
    public int m_sendedReq = NoRequest;

    /// <summary>The talk goes on after a silent hand-in.</summary>
    public bool showRewardWindow = true;

    /// <summary>Goes on with what the townsman has next, after a task was handed in to him.</summary>
    /// <param name="p1">Not used.</param>
    /// <param name="p2">The task, when it is known.</param>
    public void AfterTaskCommit(object? p1, object? p2)
    {
        const int Dungeon = 17, SinglesEnd = 101, Hundred = 100;
        if (targetNPC?.attributeComponent.sceneTableData is not { Id: var id })
        {
            return;
        }
        // Those who look alike share a hundred.
        var family = id < SinglesEnd ? id : id - (id % Hundred);
        var next = (p2 is int handedIn ? TaskSys.Instance.GetNextCanAcceptTaskInfo(handedIn) : null)
            ?? (TaskSys.Instance.mainLine is { m_state: not TaskStateType.TST_Unknow } main ? main.m_task : null);
        if (next?.param_2 != family)
        {
            CloseTaskNPCWindow();
        }
        else if (TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.tip_unlock_ui_window) == true)
        {
            OpenFunctionAdvanceSys.m_closeUnlockTipCB = () => HandleNPCNavSuccess(id, 0);
            CloseTaskNPCWindow();
        }
        else if (next.completeType == Dungeon)
        {
            HandleNPCNavSuccess(id, 0);
        }
    }

    /// <summary>Calls back as soon as the player has seen that he has risen a level.</summary>
    public void ShowAfterTaskCommit(object? p1, object? p2, Action<object?, object?> callback)
    {
        GameRoot.StartMonoCoroutine(Wait());

        IEnumerator Wait()
        {
            var hero = CAccMgr.Instance.RID;
            yield return Engine.Wait.FrameEnd;
            while (PopupWindowManager.getinstance().IsShowingLevel)
            {
                yield return Engine.Wait.FrameEnd;
            }
            if (CAccMgr.Instance is { HasPlayer: true } player && player.RID == hero)
            {
                callback(p1, p2);
            }
        }
    }

    /// <summary>Tells the server that the story has been heard.</summary>
    public void TalkTaskFinishReqWork()
    {
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TASK_TALKED, new() { taskTalked = new() { talk_id = m_currentTalkID } }, null);
        m_sendedReq = (int)CS_CMD.CS_LOGIC_CMD_TASK_TALKED;
    }

    /// <summary>Tells of a talk and hands its task in, all without a window.</summary>
    public void TalkTaskFinishReqWorkSilent(int id) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_TASK_TALKED, new() { taskTalked = new() { talk_id = id } },
        _ =>
        {
            showRewardWindow = false;
            TaskNPCWindow.ReceiveTalkTaskRewardSilently(id);
            EventSys.Instance.AddEvent(Event.Rarove_Msg_RefreshRedPoint);
        },
        is_cbk_after_error_window: true);

    private static bool IsInTown => MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine;

    private void RegisterEvents()
    {
        var events = EventSys.Instance;
        events.AddHandler(Event.KZT_NPC_TALK_START, HandleTalkStart);
        events.AddHandler(Event.NPC_TALK_FINISH, HandleTalkFinish);
        events.AddHandler(Event.KZT_UPDATE_LAST_MAINLINE, HandleFinishedTasks);
        events.AddHandler(Event.LoadingStateFinish, HandleFinishedTasks);
        events.AddHandler(Event.NetReconnectSuccess, HandleReconnected);
        events.AddHandler(Event.BeginEnterMap, () => _gate = 0);
    }

    /// <summary>The story needs the whole picture.</summary>
    private void HandleTalkStart(int id)
    {
        DropDueTalk();
        if (IsInTown)
        {
            m_currentTalkID = id;
            if (taskNPCWindow != null)
            {
                CloseTaskNPCWindowAndReshowPlayUI(false);
            }
        }
    }

    private void HandleTalkFinish()
    {
        if (IsInTown)
        {
            TalkTaskFinishReqWork();
            if (taskNPCWindow != null)
            {
                CloseTaskNPCWindow();
            }
            NoInputAutoSys.Instance.GoOnInTown(true);
        }
    }

    /// <summary>A finished task may have a story to tell once the hero is back in town.</summary>
    private void HandleFinishedTasks()
    {
        const int StoryAfterwards = 64;
        if (GameStateMgr.Instance.GetCurStateType() != EGameStateType.MainCityState)
        {
            return;
        }
        var task = TaskSys.Instance.GetData()?.finished.Select(done => TableLoader.Instance.Find<Task>(done.id))
            .FirstOrDefault(row => row?.completeType == StoryAfterwards);
        if (task != null && showRewardTaskTypeSet.Contains(StoryAfterwards))
        {
            CPlotSys.Instance.InitNPCTalkPlot(task.param_2, false);
        }
    }

    private void HandleReconnected()
    {
        if (m_sendedReq is not ((int)CS_CMD.CS_LOGIC_CMD_TASK_TALKED or (int)CS_CMD.CS_LOGIC_CMD_TASK_INFO))
        {
            m_sendedReq = NoRequest;
            return;
        }
        m_sendedReq = (int)CS_CMD.CS_LOGIC_CMD_TASK_INFO;
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TASK_INFO, new(), answer =>
        {
            m_sendedReq = NoRequest;
            TaskSys.Instance.InitTask(answer);
            HandleFinishedTasks();
        });
    }
}
