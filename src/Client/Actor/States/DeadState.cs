namespace Client;

/// <summary>The actor lies dead.</summary>
[Pending]
public sealed class DeadState : ActorState
{
    public override int GetStateType() => ActorStateType.Dead;
}
