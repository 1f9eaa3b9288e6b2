namespace Client;

/// <summary>The actor has lost a duel.</summary>
[Pending]
public sealed class FailState : ActorState
{
    public override int GetStateType() => ActorStateType.Fail;
}
