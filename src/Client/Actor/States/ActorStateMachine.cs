namespace Client;

/// <summary>Decides what an actor does next: one state is active, events ask for others, and what has ended falls back to the default.</summary>
public abstract class ActorStateMachine
{
    private readonly List<ActorState> m_States = [];
    private ActorState m_DefualtState = null!;
    private IStateEvent? m_DefualtStateEvent;
    private ActorState? m_ActiveState;

    public SceneActor m_SceneActor { get; internal set; } = null!;

    public ActorStateMachineComponent m_StateMachineComponent { get; internal set; } = null!;

    public virtual void Initialize()
    {
        for (var i = 0; i < m_States.Count; i++)
        {
            m_States[i].Create();
        }
    }

    public virtual void UnInitialize()
    {
        m_States.ForEach(state => state.Destroy());
        m_States.Clear();
        m_ActiveState = null;
    }

    public virtual void Begin()
    {
        m_ActiveState = m_DefualtState;
        Enter(null, m_DefualtStateEvent);
    }

    public virtual void End()
    {
        Leave(null);
        m_ActiveState = null;
    }

    public void Update(float deltaTime)
    {
        if (m_ActiveState is not { } active)
        {
            m_ActiveState = m_DefualtState;
            m_DefualtState.EnterState(null, m_DefualtStateEvent);
        }
        else if (active.IsStateEnded())
        {
            m_StateMachineComponent.m_OnEndStateEvent.Invoke(active);
            GotoState(active, m_DefualtState, m_DefualtStateEvent);
        }
        else
        {
            active.Update(deltaTime);
            m_StateMachineComponent.m_OnUpdateStateEvent.Invoke(active);
        }
    }

    public void AddState(ActorState state)
    {
        if (GetState(state.GetStateType()) != null)
        {
            Log.Error("Register state failed!");
            return;
        }
        state.m_StateMachine = this;
        m_States.Add(state);
    }

    public ActorState? GetState(int type)
    {
        for (var i = 0; i < m_States.Count; i++)
        {
            if (m_States[i].GetStateType() == type)
            {
                return m_States[i];
            }
        }
        return null;
    }

    public void SetDefaultState(int type, IStateEvent evt)
    {
        if (GetState(type) is { } state)
        {
            (m_DefualtState, m_DefualtStateEvent) = (state, evt);
        }
    }

    public ActorState GetDefaultState() => m_DefualtState;

    public ActorState? GetActiveState() => m_ActiveState;

    public bool IsInState<T>() where T : ActorState => m_ActiveState?.GetType() == typeof(T);

    /// <summary>Changes without asking guards.</summary>
    public void GotoState(ActorState? preState, ActorState? nextState, IStateEvent? evt)
    {
        if (preState != nextState)
        {
            Leave(nextState);
            nextState ??= m_DefualtState;
        }
        m_ActiveState = nextState;
        Enter(preState, evt);
    }

    /// <summary>Changes without asking guards, and leaves the active state even for itself.</summary>
    public void SetState(ActorState? nextState, IStateEvent? evt)
    {
        if (nextState != null)
        {
            var before = m_ActiveState;
            Leave(nextState);
            m_ActiveState = nextState;
            Enter(before, evt);
        }
    }

    /// <summary>Takes a state over from another client.</summary>
    public void ReplicateState(int stateId, object? param)
    {
        if (GetState(stateId) is { } state)
        {
            Leave(state);
            state.ReplicateState(param);
            m_StateMachineComponent.m_OnReplicateStateEvent.Invoke(state);
            m_ActiveState = state;
        }
    }

    public void SendEvent(IStateEvent evt) => m_ActiveState?.HandleEvent(evt);

    private void Leave(ActorState? next)
    {
        if (m_ActiveState is { } active)
        {
            m_StateMachineComponent.m_OnPreLeaveStateEvent.Invoke(active, next);
            active.LeaveState(next);
            m_StateMachineComponent.m_OnPostLeaveStateEvent.Invoke(active, next);
        }
    }

    private void Enter(ActorState? before, IStateEvent? evt)
    {
        var active = m_ActiveState!;
        m_StateMachineComponent.m_OnPreEnterStateEvent.Invoke(active, before, evt);
        if (m_ActiveState is IdleState)
        {
            // Whoever has ended what the actor did before, like gathering, has let it stand for a moment.
            m_ActiveState = active;
        }
        active.EnterState(before, evt);
        m_StateMachineComponent.m_OnPostEnterStateEvent.Invoke(active, before, evt);
    }
}
