namespace Client;

/// <summary>Holds an actor's state machines, runs the active one and brings it the state events of the actor's bus.</summary>
public sealed class ActorStateMachineComponent : ActorComponent
{
    public readonly FastEvent<Action<ActorState>> m_OnEndStateEvent = new();

    /// <summary>Told the state that is entered, the one before and the event.</summary>
    public readonly FastEvent<Action<ActorState, ActorState?, IStateEvent?>> m_OnPreEnterStateEvent = new();
    public readonly FastEvent<Action<ActorState, ActorState?, IStateEvent?>> m_OnPostEnterStateEvent = new();

    /// <summary>Told the state that is left and the next one.</summary>
    public readonly FastEvent<Action<ActorState, ActorState?>> m_OnPreLeaveStateEvent = new();
    public readonly FastEvent<Action<ActorState, ActorState?>> m_OnPostLeaveStateEvent = new();
    public readonly FastEvent<Action<ActorState>> m_OnUpdateStateEvent = new();
    public readonly FastEvent<Action<ActorState>> m_OnReplicateStateEvent = new();

    /// <summary>Told a machine, and whether it begins or ends.</summary>
    public readonly FastEvent<Action<ActorStateMachine, bool>> m_OnStateMachineChanged = new();

    private readonly List<ActorStateMachine> m_StateMachines = [];
    private ActorStateMachine? m_ActiveStateMachine;

    public override UpdateType m_UpdateType => UpdateType.Normal;

    public ActorState? ActiveState => m_ActiveStateMachine?.GetActiveState();

    /// <summary>An <see cref="ActorStateType"/>; 0 without an active state.</summary>
    public int StateType => ActiveState?.GetStateType() ?? 0;

    public void AddStateMachine(ActorStateMachine stateMachine)
    {
        (stateMachine.m_StateMachineComponent, stateMachine.m_SceneActor) = (this, (SceneActor)GetBaseOwner());
        m_StateMachines.Add(stateMachine);
    }

    public override void Initialize()
    {
        m_StateMachines.ForEach(machine => machine.Initialize());
        GetBaseOwner().RegisterComponentEvent<ActorComponentToStateEvent>(HandleComponentToState);
    }

    public override void UnInitialize()
    {
        // Or the next owner's would count as begun.
        m_ActiveStateMachine = null;
        m_StateMachines.ForEach(machine => machine.UnInitialize());
        GetBaseOwner().UnRegisterComponentEvent<ActorComponentToStateEvent>(HandleComponentToState);
    }

    public override void Update(float deltaTime) => m_ActiveStateMachine?.Update(deltaTime);

    /// <summary>Runs the machine of a class in place of the active one; none for null.</summary>
    public void SetActiveStateMachine(Type? type)
    {
        var next = type == null ? null : m_StateMachines.Find(machine => machine.GetType() == type);
        if (next == m_ActiveStateMachine || (next == null && type != null))
        {
            return;
        }
        if (m_ActiveStateMachine is { } before)
        {
            before.End();
            m_OnStateMachineChanged.Invoke(before, false);
        }
        m_ActiveStateMachine = next;
        if (next != null)
        {
            next.Begin();
            m_OnStateMachineChanged.Invoke(next, true);
        }
    }

    public ActorStateMachine? GetActiveStateMachine() => m_ActiveStateMachine;

    public T? GetStateMachine<T>() where T : ActorStateMachine => m_StateMachines.Find(machine => machine.GetType() == typeof(T)) as T;

    private void HandleComponentToState(ActorComponentToStateEvent evt) => m_ActiveStateMachine?.SendEvent(evt.m_stateEvent);
}
