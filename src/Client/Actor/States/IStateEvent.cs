namespace Client;

/// <summary>Asks an actor's state machine for a state, with what that state needs to start.</summary>
public abstract class IStateEvent
{
    /// <summary>The wanted <see cref="ActorStateType"/>; 0 for none.</summary>
    public virtual int GetStateType() => 0;
}

/// <summary>
/// A state event of one class. All senders share <see cref="Default"/>: set every field that matters, send at once, and copy what is
/// needed after the call.
/// </summary>
public abstract class TStateEvent<T> : IStateEvent
    where T : TStateEvent<T>, new()
{
    public static T Default { get; } = new();
}
