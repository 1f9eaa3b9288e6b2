namespace Client;

/// <summary>How far the player is with a task.</summary>
[Pending]
[ScriptVisible]
public sealed class TaskStatus
{
    public tarvo_resource.Task? m_task;
    public TaskStateType m_state = TaskStateType.TST_Unknow;
    public int m_progress;
}
