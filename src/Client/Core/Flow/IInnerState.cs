namespace Client;

/// <summary>One state as its <see cref="StateMachine{TState, TEvent}"/> sees it.</summary>
public interface IInnerState<TState, TEvent>
{
    TState StateId { get; }

    TransitionResult<TState, TEvent> Fire(TEvent eventId, object? evtparams);

    void AddTransition(ITransition<TState, TEvent> tr);

    void AttachStateObject(IState? state);

    IState? AttachedState { get; }

    Action? ExecuteOnEnterAction { set; }

    Action? ExecuteOnExitAction { set; }

    Action? ExecuteAction { set; }

    Action<object?>? HandleMsgAction { set; }

    /// <summary>What came with the event that led here; cleared when the state is left.</summary>
    object? Evtparams { get; }

    void Enter();

    void Execute();

    void Exit();

    void SetEvtParams(object? evtparams);

    void HandleMsg(object? msg);
}
