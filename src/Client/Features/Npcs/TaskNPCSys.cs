namespace Client;

/// <summary>What happens when the hero reaches an NPC.</summary>
[Pending]
[RegisterSystem(typeof(TaskNPCSys), isInitNeed: false)]
public sealed class TaskNPCSys : TCoreSystem<TaskNPCSys>
{
    public void HandleNPCNavSuccess(int npcId, int taskId) { }
}
