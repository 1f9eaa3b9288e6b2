namespace Client;

/// <summary>The player's tasks.</summary>
[Pending]
[RegisterSystem(typeof(TaskSys), isInitNeed: false)]
public sealed class TaskSys : TCoreSystem<TaskSys>
{
    /// <summary>The lists of activities are old: ask for them anew.</summary>
    public void SetActivityNeedRequest(bool isNeed) { }

    public void InitTask(SCPackage answer) { }

    /// <summary>Goes on with the task at hand, now that the map has changed.</summary>
    public void ContinueInNewMap(enPworldMapType type) { }

    /// <summary>Tasks run by themselves.</summary>
    public bool IsAutoTask { get; set; }

    /// <summary>Walks to an NPC of the current map.</summary>
    public void GotoTaskNpc(int npcID, int taskID, Action? callback) { }
}
