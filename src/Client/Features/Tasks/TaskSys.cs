using Task = tarvo_resource.Task;

namespace Client;

/// <summary>The player's tasks. There are none yet.</summary>
[Pending]
[RegisterSystem(typeof(TaskSys), isInitNeed: false)]
public sealed partial class TaskSys : TCoreSystem<TaskSys>
{
    public void SetActivityNeedRefreshWindow(bool isNeed) { }

    /// <summary>The item that a jump costs.</summary>
    public const int XIAOFEIXIE_ID = 101412;

    /// <summary>The task being run.</summary>
    public Task? currentTask { get; set; }

    /// <summary>The one to run after it.</summary>
    public Task? nextTask { get; set; }

    /// <summary>The task that waits for the next map; -1 for none.</summary>
    public int m_needRunTaskId { get; set; } = -1;

    /// <summary>The hero jumps to the places of the current task.</summary>
    public bool m_isCurrentTaskUseFeiXie { get; set; }

    /// <summary>Tasks run by themselves.</summary>
    public bool m_isInAutoTask { get; set; }

    /// <summary>The first task of the main story.</summary>
    public TaskStatus? mainLine => null;

    /// <summary>-1: the townsman has nothing to do for the player.</summary>
    public int NPCTaskState(int npcId) => -1;

    /// <summary>Walks to a townsman and talks to him.</summary>
    /// <param name="npcId">The townsman.</param>
    /// <param name="taskId">The task that leads there; -1 for none.</param>
    /// <param name="callback">What to do there; null to talk.</param>
    public void GotoTaskNpc(int npcId, int taskId, Action? callback)
    {
        Log.Info($"GotoTask {taskId} npc {npcId}");
        EventSys.Instance.AddEvent(EEventType.TaskNavEvent, new Vector2(npcId, taskId), callback);
    }

    /// <summary>The lists of activities are old: ask for them anew.</summary>
    public void SetActivityNeedRequest(bool isNeed) { }

    public void InitTask(SCPackage answer) { }

    /// <summary>What the server told last of all tasks.</summary>
    public SCTaskInfoRsp? GetData() => null;

    public bool CheckTaskCanAutoRun(Task? task) => task is { isAutoRun: 1 } or { isAutoCommit: 1 };

    public void RunTask(Task task) { }

    public void SendSightseeingTaskDone(int id) { }

    /// <summary>Goes on with a task, or ends its run, now that the map has changed.</summary>
    public void RunTaskAfterEnterMap(Task? task, enPworldMapType type) { }

    /// <summary>The task that is bound to a level.</summary>
    public Task? GetTaskByMap(int levelId) => null;

    /// <summary>A place is far enough to jump to it.</summary>
    public bool CheckFeiXieDistanceRight(Vector3 target, Vector3 from) => false;

    /// <summary>Jumps to a place of the current map.</summary>
    public void UseFeiXieToSpecificPos(SceneNavRequest request) { }

    /// <summary>Stops tasks that run by themselves.</summary>
    public void ClearAutoTaskState() => m_isInAutoTask = false;

    public void SetAutoTaskState(bool isAuto) => m_isInAutoTask = isAuto;

    /// <summary>A finished task is about to show itself.</summary>
    public bool HasPopTaskWindow() => false;

    public TaskStatus? GetTaskById(int id) => null;

    /// <summary>The task that another one is a part of.</summary>
    public TaskStatus? GetParentTask(Task task) => null;

    /// <summary>The state of the window that lists tasks, where this one stands.</summary>
    public int GetTaskState(int id) => -1;

    /// <summary>Tasks that came from a townsman and are under way.</summary>
    public List<TaskStatus> GetAllAcceptedTaskInfosByNPC(int npcId) => [];

    /// <summary>Tasks that he waits to hear the end of.</summary>
    public List<Task> GetAllNeedCommitTaskInfosByNPC(int npcId) => [];

    public Task? GetNeedCommitTaskInfoByNPC(int npcId) => null;

    /// <summary>Tasks that he has to give.</summary>
    public List<Task> GetAllCanAcceptTaskInfosByNPC(int npcId) => [];

    public Task? GetCanAcceptTaskInfoByNPC(int npcId) => null;

    /// <summary>The task that follows another one, when the player may take it.</summary>
    public Task? GetNextCanAcceptTaskInfo(int taskId) => null;

    /// <summary>Whether a task of a guild can be done in the land where the hero is.</summary>
    public bool CheckGuildLordMapTask(Task task) => true;

    /// <summary>Begins the talk that a task is about.</summary>
    public void TalkToNPC(Task task) => BaseUI.ShowNotOpenYet();

    public void SendTaskAcceptReq(int taskId, Action? callback) => BaseUI.ShowNotOpenYet();

    public void SetTaskProgress(Task task, int count) { }

    /// <summary>Walks to the townsman of a task as soon as that can be done.</summary>
    public void StartWaitGoToNPC(Task task) => GotoTaskNpc(task.param_1, task.ID, null);

    [Pending]
    public void GotoPosByCheckFeiXie(SceneNavRequest request, bool useFeiXie) => EventSys.Instance.AddEvent(EEventType.DORNIK2_PlayerGotoPos, request);

    public List<TaskItemData> GetTaskItemData() => [];

    /// <summary>Something that the hero carries for a task.</summary>
    public readonly record struct TaskItemData(int type, int quality);
}
