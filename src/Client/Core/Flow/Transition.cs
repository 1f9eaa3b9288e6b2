/*
 * Plain data: whoever holds the transition compares its event with the fired one and then goes to
 * its target.
 */
namespace Client;

public sealed class Transition<TState, TEvent>(TEvent eventToTrigger, IInnerState<TState, TEvent> target) : ITransition<TState, TEvent>
{
    public IInnerState<TState, TEvent>? Source { get; set; }

    public IInnerState<TState, TEvent> Target { get; set; } = target;

    public TEvent EventToTrigger { get; set; } = eventToTrigger;
}
