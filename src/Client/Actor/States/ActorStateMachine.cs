namespace Client;

/// <summary>Decides what an actor does next.</summary>
[Pending]
public abstract class ActorStateMachine
{
    public void SendEvent(IStateEvent stateEvent) { }

    /// <summary>Takes a state over from another client.</summary>
    public void ReplicateState(int stateId, object param) { }

    public ActorState? GetActiveState() => null;
}

/// <summary>The states of players.</summary>
[Pending]
public sealed class FightStateMachine : ActorStateMachine;

/// <summary>The states of all other creatures.</summary>
[Pending]
public sealed class MonsterFightStateMachine : ActorStateMachine;
