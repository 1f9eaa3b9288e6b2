namespace Client;

/// <summary>Runs the states of one thing.</summary>
public sealed class FSMStateMachine<T>(T owner)
{
    private IFSMBaseState<T>? global_state, pre_state, cur_state;

    /// <summary>This one runs at every update, before the current one.</summary>
    public void SetGlobalState(IFSMBaseState<T>? state) => global_state = state;

    public void Update()
    {
        global_state?.Execute(owner);
        cur_state?.Execute(owner);
    }

    /// <summary>Also begins the current state anew.</summary>
    public void ChangeState(IFSMBaseState<T>? state)
    {
        cur_state?.Exit(owner);
        (pre_state, cur_state) = (cur_state, state);
        state?.Enter(owner);
    }

    public void RevertToPreviousState() => ChangeState(pre_state);

    public bool IsInState(IFSMBaseState<T> state) => cur_state?.Equals(state) == true;
}
