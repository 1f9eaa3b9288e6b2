namespace Client;

/// <summary>The actor rides along a route to see the land.</summary>
[Pending]
public sealed class SightseeingState : ActorState
{
    public override int GetStateType() => ActorStateType.Sightseeing;
}
