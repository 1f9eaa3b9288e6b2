namespace Client;

/// <summary>The actor shows that it has won.</summary>
[Pending]
public sealed class VictoryState : ActorState
{
    public override int GetStateType() => ActorStateType.Victory;
}
