/*
 * Holds one state's actions, attached object and outgoing transitions. Fire only looks up the
 * target and hands it the parameters; the state machine then calls Exit here and Enter on the
 * target. Actions that were not set are skipped, and each action runs before the attached object's
 * counterpart.
 */
namespace Client;

public sealed class InnerState<TState, TEvent>(TState stateId, IState? attached = null) : IInnerState<TState, TEvent>
{
    private List<ITransition<TState, TEvent>>? transitions;

    public TState StateId { get; } = stateId;

    public IState? AttachedState { get; private set; } = attached;

    public object? Evtparams { get; private set; }

    public Action? ExecuteOnEnterAction { get; set; }

    public Action? ExecuteOnExitAction { get; set; }

    public Action? ExecuteAction { get; set; }

    public Action<object?>? HandleMsgAction { get; set; }

    /// <summary>Of several transitions on the same event the last one leads on; the targets of all of them get the parameters.</summary>
    public TransitionResult<TState, TEvent> Fire(TEvent eventId, object? evtparams)
    {
        // Stays null when no transition matches, which makes the result unfired and leaves the
        // machine where it is.
        IInnerState<TState, TEvent>? target = null;
        if (transitions != null)
        {
            foreach (var transition in transitions)
            {
                if (EqualityComparer<TEvent>.Default.Equals(transition.EventToTrigger, eventId))
                {
                    target = transition.Target;
                    target.SetEvtParams(evtparams);
                }
            }
        }
        return new TransitionResult<TState, TEvent>(target != null, target);
    }

    /// <summary>
    /// The list is made with the first transition, so a state without any keeps null, which Fire
    /// allows for.
    /// </summary>
    public void AddTransition(ITransition<TState, TEvent> tr) => (transitions ??= []).Add(tr);

    public void AttachStateObject(IState? state) => AttachedState = state;

    public void Enter()
    {
        ExecuteOnEnterAction?.Invoke();
        AttachedState?.Enter();
    }

    public void Execute()
    {
        ExecuteAction?.Invoke();
        AttachedState?.Execute();
    }

    public void Exit()
    {
        ExecuteOnExitAction?.Invoke();
        AttachedState?.Exit();
        // Cleared last, so that the exit action and the attached object can still read the
        // parameters.
        Evtparams = null;
    }

    public void SetEvtParams(object? evtparams) => Evtparams = evtparams;

    public void HandleMsg(object? msg) => HandleMsgAction?.Invoke(msg);
}
