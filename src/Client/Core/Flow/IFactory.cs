namespace Client;

/// <summary>Makes the states and transitions of a <see cref="StateMachine{TState, TEvent}"/>.</summary>
public interface IFactory<TState, TEvent>
{
    IInnerState<TState, TEvent> Create(TState stateId);

    ITransition<TState, TEvent> CreateTransition(TEvent evtId, IInnerState<TState, TEvent> target);
}
