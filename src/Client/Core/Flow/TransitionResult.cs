/*
 * Tells whether an event matched; without a match, ToState is null.
 */
namespace Client;

public readonly record struct TransitionResult<TState, TEvent>(bool IsFired, IInnerState<TState, TEvent>? ToState);
