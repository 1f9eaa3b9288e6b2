namespace Client;

/// <summary>Describes one state. Setting an action again replaces it; each <see cref="On"/> adds a transition.</summary>
public interface IInSyntax<TState, TEvent>
{
    IInSyntax<TState, TEvent> ExecuteOnEnter(Action action);

    IInSyntax<TState, TEvent> Execute(Action action);

    IInSyntax<TState, TEvent> ExecuteOnExit(Action action);

    IInSyntax<TState, TEvent> HandleMsgAction(Action<object?> action);

    IOnSyntax<TState, TEvent> On(TEvent evt);

    IInSyntax<TState, TEvent> Attach(IState state);
}
