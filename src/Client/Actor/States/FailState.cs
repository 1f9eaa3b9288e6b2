namespace Client;

/// <summary>The actor has lost a duel, and kneels until he is told to stand.</summary>
public sealed class FailState : ActorState
{
    public override int GetStateType() => ActorStateType.Fail;

    public override void Create() => StateLeaveTransit(EveryState, IsToIdle);

    public override void EnterState(ActorState? preState, IStateEvent? evt)
    {
        SendState();
        Kneel(preState);
    }

    public override void ReplicateState(object? param) => Kneel(m_Owner.ActiveState);

    public override bool IsStateEnded() => false;

    private void Kneel(ActorState? before)
    {
        if (before != this)
        {
            m_Owner.viewComponent.m_AnimationContext.PlayFail(1);
        }
    }
}
