namespace Client;

/// <summary>Lets other players do what their clients say: skills, hits, rides.</summary>
public sealed class SyncAtorState : ActorCommand
{
    public override void Initialize() => m_ActorCommandComponent.RegisterCommandEvent<ReplicateStateEvent>(OnReplicateState);

    public override void UnInitialize() => m_ActorCommandComponent.UnRegisterCommandEvent<ReplicateStateEvent>(OnReplicateState);

    private void OnReplicateState(ReplicateStateEvent evt)
    {
        if (MapMgr.Instance.CurrentMapIsOnlion && !Owner.IsAuthorizedActor)
        {
            Owner.ActiveStateMachine?.ReplicateState(evt.m_State.stateId, evt.m_State);
        }
    }
}
