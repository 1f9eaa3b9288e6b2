namespace Client;

/// <summary>The player's tasks.</summary>
[Pending]
[RegisterSystem(typeof(TaskSys), isInitNeed: false)]
public sealed class TaskSys : TCoreSystem<TaskSys>
{
    /// <summary>-1: the townsman has nothing to do for the player.</summary>
    public int NPCTaskState(int npcId) => -1;

    /// <summary>Walks to a townsman and talks to him.</summary>
    public void GotoTaskNpc(int npcId, int taskId, Action? callback) =>
        EventSys.Instance.AddEvent(EEventType.TaskNavEvent, new Vector2(npcId, taskId), callback);

    /// <summary>The lists of activities are old: ask for them anew.</summary>
    public void SetActivityNeedRequest(bool isNeed) { }

    public void InitTask(SCPackage answer) { }

    /// <summary>Goes on with the task at hand, now that the map has changed.</summary>
    public void ContinueInNewMap(enPworldMapType type) { }

    /// <summary>Stops tasks that run by themselves.</summary>
    public void ClearAutoTaskState() => IsAutoTask = false;

    /// <summary>Tasks run by themselves.</summary>
    public bool IsAutoTask { get; set; }
}
