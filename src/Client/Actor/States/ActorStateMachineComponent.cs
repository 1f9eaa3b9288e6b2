namespace Client;

/// <summary>Holds an actor's state machines and runs the active one.</summary>
[Pending]
public sealed class ActorStateMachineComponent : ActorComponent
{
    private readonly List<ActorStateMachine> m_StateMachines = [];
    private ActorStateMachine? m_ActiveStateMachine;

    public override UpdateType m_UpdateType => UpdateType.Normal;

    public ActorState? ActiveState => m_ActiveStateMachine?.GetActiveState();

    /// <summary>An <see cref="ActorStateType"/>; 0 without an active state.</summary>
    public int StateType => ActiveState?.GetStateType() ?? 0;

    public void AddStateMachine(ActorStateMachine machine) => m_StateMachines.Add(machine);

    /// <summary>Runs the machine of a class; none for null.</summary>
    public void SetActiveStateMachine(Type? type) => m_ActiveStateMachine = m_StateMachines.Find(machine => machine.GetType() == type);

    public ActorStateMachine? GetActiveStateMachine() => m_ActiveStateMachine;
}
