namespace Client;

/// <summary>Lets other players do what their clients say: skills, hits, rides.</summary>
public sealed class SyncAtorState : ActorCommand
{
    public override void Initialize() => m_ActorCommandComponent.RegisterCommandEvent<ReplicateStateEvent>(OnReplicateState);

    public override void UnInitialize() => m_ActorCommandComponent.UnRegisterCommandEvent<ReplicateStateEvent>(OnReplicateState);

    private static bool IsOnFoot(int state) => state is ActorStateType.Idle or ActorStateType.Move;

    private void OnReplicateState(ReplicateStateEvent evt)
    {
        // The figure is still on its way: SyncMove knows when it walks and when it stands.
        var isLate = IsOnFoot(evt.m_State.stateId) && IsOnFoot(Owner.StateType);
        // So is word of a blow that he struck before he fell.
        isLate |= Owner.attributeComponent.creatureData.m_currentHP < 1 && evt.m_State.stateId != ActorStateType.Dead;
        if (MapMgr.Instance.CurrentMapIsOnlion && !Owner.IsAuthorizedActor && !isLate && Owner.ActiveStateMachine is { } machine
            && (machine.GetState(ActorStateType.Skill) as SkillState)?.ReplayArtifact(evt.m_State) != true)
        {
            machine.ReplicateState(evt.m_State.stateId, evt.m_State);
        }
    }
}
