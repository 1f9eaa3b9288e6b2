namespace Client;

/// <summary>
/// Something that an actor can be doing. In <see cref="Create"/> a state names the guards that let others in and itself out; without a guard
/// the way is free.
/// </summary>
public abstract class ActorState
{
    /// <summary>Asked for by events that want no change.</summary>
    public const int UnknownStateType = 0;

    protected const int EveryState = 0xFFFF;

    private readonly StateEnterTransitDelegate?[] m_StateEnterTransit = new StateEnterTransitDelegate?[ActorStateType.Count];
    private readonly StateLeaveTransitDelegate?[] m_StateLeaveTransit = new StateLeaveTransitDelegate?[ActorStateType.Count];

    /// <summary>Whether an event may lead from another state here. It may prepare the entry.</summary>
    public delegate bool StateEnterTransitDelegate(ActorState preState, IStateEvent evt);

    /// <summary>Whether it may lead from here to another state.</summary>
    public delegate bool StateLeaveTransitDelegate(ActorState nextState, IStateEvent evt);

    public ActorStateMachine m_StateMachine { get; internal set; } = null!;

    public SceneActor m_Owner => m_StateMachine.m_SceneActor;

    protected bool IsSilenced => m_Owner.attributeComponent.m_damageState == DamageStateType.CGS_Silence;

    /// <summary>Once, when the machine has all its states.</summary>
    public virtual void Create() { }

    public virtual void Destroy() { }

    /// <summary>An event for the state that is active enters it again, with itself as the previous one.</summary>
    public virtual void EnterState(ActorState? preState, IStateEvent? evt) { }

    public virtual void LeaveState(ActorState? nextState) { }

    /// <summary>The actor falls back to standing.</summary>
    public virtual bool IsStateEnded() => true;

    public virtual void Update(float deltaTime) { }

    /// <summary>Another client's actor is in this state.</summary>
    public virtual void ReplicateState(object? param) { }

    /// <summary>Its <see cref="ActorStateType"/>.</summary>
    public abstract int GetStateType();

    /// <summary>Goes to the state that an event asks for, if all guards agree.</summary>
    public virtual void HandleEvent(IStateEvent evt)
    {
        var type = evt.GetStateType();
        if (type == UnknownStateType)
        {
            return;
        }
        if (m_StateMachine.GetState(type) is not { } next)
        {
            Log.Error("Relative state is null!");
        }
        else if (TryTransitState(next, evt))
        {
            m_StateMachine.GotoState(this, next, evt);
        }
    }

    public bool TryTransitState(ActorState nextState, IStateEvent evt) =>
        m_StateLeaveTransit[Bit(nextState.GetStateType())]?.Invoke(nextState, evt) != false
        && nextState.m_StateEnterTransit[Bit(GetStateType())]?.Invoke(this, evt) != false;

    /// <summary>The guard of a state that nothing interrupts.</summary>
    protected static bool IsToIdle(ActorState nextState, IStateEvent evt) => nextState.GetStateType() == ActorStateType.Idle;

    /// <param name="stateFlags">The states from which the guard decides; one guard for each.</param>
    /// <param name="transit">The guard.</param>
    protected void StateEnterTransit(int stateFlags, StateEnterTransitDelegate transit) => Set(m_StateEnterTransit, stateFlags, transit);

    /// <param name="stateFlags">The states to which the guard decides; one guard for each.</param>
    /// <param name="transit">The guard.</param>
    protected void StateLeaveTransit(int stateFlags, StateLeaveTransitDelegate transit) => Set(m_StateLeaveTransit, stateFlags, transit);

    /// <summary>Tells other clients of the hero's state. The message names nobody, so it can be about nobody else.</summary>
    protected void SendState(ZiplineStateInfo? zipline = null)
    {
        if (m_Owner is { m_IsHero: true, attributeComponent.isSupportNetWork: true })
        {
            MapNetSys.Instance.SendMsgToPVPSrv(
                CS_CMD.CS_LOGIC_CMD_ACT_STATE, new() { viewActStateReq = new() { stateId = GetStateType(), zipline = zipline } },
                canAbandon: true, needErrowWindow: false);
        }
    }

    private static int Bit(int type) => BitOperations.TrailingZeroCount(type);

    private static void Set<T>(T?[] guards, int flags, T guard)
    {
        for (var i = 0; i < guards.Length; i++)
        {
            if ((flags & (1 << i)) != 0)
            {
                guards[i] = guard;
            }
        }
    }
}
