/*
 * Pairs an event with the state that it leads to.
 */
namespace Client;

public interface ITransition<TState, TEvent>
{
    IInnerState<TState, TEvent>? Source { get; set; }

    IInnerState<TState, TEvent> Target { get; set; }

    TEvent EventToTrigger { get; set; }
}
