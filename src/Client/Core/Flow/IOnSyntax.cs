/*
 * Ends a transition begun with On by naming its target state.
 */
namespace Client;

public interface IOnSyntax<TState, TEvent>
{
    IInSyntax<TState, TEvent> GoTo(TState state);
}
