namespace Client;

/// <summary>The player's tasks.</summary>
[Pending]
[RegisterSystem(typeof(TaskSys), isInitNeed: false)]
public sealed class TaskSys : TCoreSystem<TaskSys>
{
    /// <summary>Walks the hero to a townsman, who then talks.</summary>
    public void GotoTaskNpc(int npcId, int taskId, Action<bool>? callback) { }

    /// <summary>The lists of activities are old: ask for them anew.</summary>
    public void SetActivityNeedRequest(bool isNeed) { }
}
