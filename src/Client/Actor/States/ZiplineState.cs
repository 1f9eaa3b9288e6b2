namespace Client;

/// <summary>The actor slides down a rope.</summary>
[Pending]
public sealed class ZiplineState : ActorState
{
    public override int GetStateType() => ActorStateType.Zipline;
}
