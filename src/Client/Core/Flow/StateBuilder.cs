/*
 * Turns a chain of calls into settings on one state. Each call writes straight to the state in the
 * shared dictionary and returns this same builder, so there is no final build step. On only
 * remembers the event; GoTo then adds the transition.
 */
namespace Client;

public sealed class StateBuilder<TState, TEvent>(TState state, StateDictionary<TState, TEvent> stateDict, IFactory<TState, TEvent> factory)
    : IInSyntax<TState, TEvent>, IOnSyntax<TState, TEvent>
    where TState : notnull
{
    /// <summary>
    /// The lookup creates the state if it is new, so naming a state is enough to make it exist.
    /// </summary>
    private readonly IInnerState<TState, TEvent> CurrentState = stateDict[state];
    private TEvent CurrentEvent = default!;

    public IInSyntax<TState, TEvent> ExecuteOnEnter(Action action)
    {
        CurrentState.ExecuteOnEnterAction = action;
        return this;
    }

    public IInSyntax<TState, TEvent> Execute(Action action)
    {
        CurrentState.ExecuteAction = action;
        return this;
    }

    public IInSyntax<TState, TEvent> ExecuteOnExit(Action action)
    {
        CurrentState.ExecuteOnExitAction = action;
        return this;
    }

    public IInSyntax<TState, TEvent> HandleMsgAction(Action<object?> action)
    {
        CurrentState.HandleMsgAction = action;
        return this;
    }

    public IInSyntax<TState, TEvent> Attach(IState state)
    {
        CurrentState.AttachStateObject(state);
        return this;
    }

    public IOnSyntax<TState, TEvent> On(TEvent evt)
    {
        CurrentEvent = evt;
        return this;
    }

    public IInSyntax<TState, TEvent> GoTo(TState state)
    {
        // The target may be described later, as the lookup yields the same object then.
        CurrentState.AddTransition(factory.CreateTransition(CurrentEvent, stateDict[state]));
        return this;
    }
}
