namespace Client;

/// <summary>A monster makes its entrance.</summary>
public sealed class AppearState : ActorState
{
    private AnimationContext Animation => m_Owner.viewComponent.m_AnimationContext;

    public override int GetStateType() => ActorStateType.Appear;

    public override void Create() => StateLeaveTransit(ActorStateType.Idle | ActorStateType.Damage | ActorStateType.Dead, static (_, _) => true);

    public override void EnterState(ActorState? preState, IStateEvent? evt)
    {
        if (preState != this)
        {
            Animation.PlayAppear(1);
        }
    }

    public override void ReplicateState(object? param) => Animation.PlayAppear(1);

    /// <summary>The model's animations may still be on their way. Who has no entrance among them would stand there for good.</summary>
    public override bool IsStateEnded() =>
        m_Owner.m_animatorReady && (!Animation.GetCurrentAnimatorStateInfo().Is("appear") || Animation.GetNormalizedTime() >= 0.99f);
}
