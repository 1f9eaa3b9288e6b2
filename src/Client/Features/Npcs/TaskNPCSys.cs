using tarvo_resource;

namespace Client;

/// <summary>What happens when the hero reaches a townsman: one thing at once, or a talk with a choice (<see cref="TaskNPCWindow"/>).</summary>
[RegisterSystem(typeof(TaskNPCSys), isInitNeed: false)]
public sealed partial class TaskNPCSys : TCoreSystem<TaskNPCSys>, IInitializeable
{
    /// <summary>The townsman of the present talk.</summary>
    public int gotoNPCid;
    public SceneActor? targetNPC;

    /// <summary>Who shows the mark of being selected.</summary>
    public SceneActor? m_SelectedNPC;

    [Pending]
    public void Init() { }

    public void Release() { }

    /// <summary>The hero has arrived.</summary>
    /// <param name="npcId">The townsman.</param>
    /// <param name="taskId">The task that he came for, or 0.</param>
    [Pending]
    public void HandleNPCNavSuccess(int npcId, int taskId) { }

    /// <summary>The townsman says his line.</summary>
    [Pending]
    public void PlayNPCAudio(int npcID) { }

    /// <summary>Takes over what a townsman says who isn't in the tables.</summary>
    [Pending]
    public void AddNPCDic(int id, ResNPC row) { }
}
