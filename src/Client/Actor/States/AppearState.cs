namespace Client;

/// <summary>A monster makes its entrance.</summary>
[Pending]
public sealed class AppearState : ActorState
{
    public override int GetStateType() => ActorStateType.Appear;
}
