/*
 * Makes the concrete states and transitions behind the interfaces; each call returns a new object
 * and registers it nowhere.
 */
namespace Client;

public sealed class Factory<TState, TEvent> : IFactory<TState, TEvent>
{
    public IInnerState<TState, TEvent> Create(TState stateId) => new InnerState<TState, TEvent>(stateId);

    public ITransition<TState, TEvent> CreateTransition(TEvent evtId, IInnerState<TState, TEvent> target) =>
        new Transition<TState, TEvent>(evtId, target);
}
