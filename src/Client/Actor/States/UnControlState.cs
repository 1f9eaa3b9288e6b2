namespace Client;

/// <summary>Others move the actor, or nobody does.</summary>
public sealed class UnControlState : ActorState
{
    public override void Create() => StateLeaveTransit(ActorStateType.Move | ActorStateType.Skill, (_, _) => !m_Owner.m_IsHero);

    public override bool IsStateEnded() => false;

    public override int GetStateType() => ActorStateType.UnControl;
}
