namespace Client;

/// <summary>Something that an actor can be doing.</summary>
[Pending]
public abstract class ActorState
{
    /// <summary>Its <see cref="ActorStateType"/>.</summary>
    public abstract int GetStateType();
}
