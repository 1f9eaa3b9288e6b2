namespace Client;

/// <summary>
/// A state machine driven by events. Describe the states once with <see cref="In"/>, then <see cref="Initialize"/>,
/// <see cref="Start"/> and <see cref="Fire"/>. Whatever an action fires happens at once, inside the action.
/// </summary>
public class StateMachine<TState, TEvent>
    where TState : notnull
{
    private readonly Factory<TState, TEvent> factory = new();
    private readonly StateDictionary<TState, TEvent> stateDict;
    private readonly List<ITransition<TState, TEvent>> m_globalTrans = [];
    private bool isRuning;
    private bool isInitialized;

    public StateMachine() => stateDict = new StateDictionary<TState, TEvent>(factory);

    public IInnerState<TState, TEvent>? CurrentState { get; private set; }

    public IInnerState<TState, TEvent>? InitialState { get; private set; }

    /// <summary>Valid once the machine has been started.</summary>
    public TState CurrentStateId => CurrentState!.StateId;

    public IState? CurrentStateObject => CurrentState!.AttachedState;

    /// <summary>What came with the event that led to the current state.</summary>
    public object? CurrentStateEvtParams => CurrentState?.Evtparams;

    public bool IsStarted => isRuning;

    public IInSyntax<TState, TEvent> In(TState state) => new StateBuilder<TState, TEvent>(state, stateDict, factory);

    /// <summary>A transition that is taken from every state, before the state's own ones. It hands on no parameters.</summary>
    public void AddGlobalTransition(TEvent evt, TState state) => m_globalTrans.Add(factory.CreateTransition(evt, stateDict[state]));

    public void Initialize(TState stateId)
    {
        isInitialized = true;
        InitialState = stateDict[stateId];
    }

    public void Start()
    {
        isRuning = true;
        if (CurrentState == null)
        {
            SwitchTo(InitialState);
        }
    }

    /// <summary>Leaves the current state, which stays current: starting again does not enter it.</summary>
    public void Stop()
    {
        isRuning = false;
        CurrentState?.Exit();
    }

    /// <summary>Goes to the initial state, whether the machine runs or not.</summary>
    public void ResSet() => SwitchTo(InitialState);

    public virtual void Execute()
    {
        Check_StateMachineHasInitializedAndIsRunning();
        if (CurrentState == null)
        {
            SwitchTo(InitialState);
        }
        CurrentState?.Execute();
    }

    public void Fire(TEvent evtId, object? evtparams = null)
    {
        Check_StateMachineHasInitializedAndIsRunning();
        foreach (var transition in m_globalTrans)
        {
            if (EqualityComparer<TEvent>.Default.Equals(transition.EventToTrigger, evtId))
            {
                SwitchTo(transition.Target);
                return;
            }
        }
        if (CurrentState?.Fire(evtId, evtparams) is { IsFired: true } result)
        {
            SwitchTo(result.ToState);
        }
    }

    /// <summary>Hands a message to the current state; with <paramref name="needAccordant"/> only if that is <paramref name="stateID"/>.</summary>
    public void SendMsg(object? msg, bool needAccordant = false, TState? stateID = default)
    {
        if (CurrentState != null && (!needAccordant || EqualityComparer<TState>.Default.Equals(CurrentState.StateId, stateID)))
        {
            CurrentState.HandleMsg(msg);
        }
    }

    public void Check_StateMachineHasInitializedAndIsRunning()
    {
        if (!isInitialized)
        {
            throw new InvalidOperationException("Cannot execute before state machine is initialized");
        }
        if (!isRuning)
        {
            throw new InvalidOperationException("Cannot execute before state machine is running");
        }
    }

    private void SwitchTo(IInnerState<TState, TEvent>? state)
    {
        CurrentState?.Exit();
        CurrentState = state;
        state?.Enter();
    }
}
