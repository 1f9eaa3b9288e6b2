namespace Client;

/// <summary>What happens when the hero reaches an NPC.</summary>
[Pending]
[RegisterSystem(typeof(TaskNPCSys), isInitNeed: false)]
public sealed class TaskNPCSys : TCoreSystem<TaskNPCSys>
{
    public void HandleNPCNavSuccess(int npcId, int taskId) { }

    /// <summary>Someone who appears with a task.</summary>
    public void AddOpenByTaskNpc(ResNPC npc) { }

    /// <summary>Whether he is there: some come and go with tasks and levels.</summary>
    public bool CanNpcShow(ResNPC npc) => npc.openType == 0;

    public void PlayNPCAudio(int npcID) { }

    /// <summary>Whether he is to be shown off before he talks; then the action waits until that is over.</summary>
    public bool CheckCanNpcShowing(int npcID, Action then) => false;
}
