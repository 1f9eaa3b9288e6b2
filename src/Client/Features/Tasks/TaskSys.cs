namespace Client;

/// <summary>The player's tasks.</summary>
[Pending]
[RegisterSystem(typeof(TaskSys), isInitNeed: false)]
public sealed class TaskSys : TCoreSystem<TaskSys>
{
    /// <summary>The lists of activities are old: ask for them anew.</summary>
    public void SetActivityNeedRequest(bool isNeed) { }
}
