/*
 * Runs a ride on a rope as a small machine inside the actor's state: wait for the handle, slide,
 * drop, land. The entry check CanEnterZipline loads the points into m_ZiplinePath and EnterState
 * counts on them, while ReplicateState loads them itself. StartZipline then resets the ride, and
 * Update moves the actor and advances innerState, whose setter starts the animations and shows or
 * removes the handle. m_curve is null until a ride starts and again after LeaveState; Update and
 * IsStateEnded go by that.
 */
using tools.MapData;

namespace Client;

/// <summary>The actor grips a handle, slides down a rope through the line points of a level, lets go and lands.</summary>
public sealed class ZiplineState : ActorState
{
    /// <summary>He slides without a handle that takes longer to come.</summary>
    private const float SecondsForHandle = 1;
    private const string Handle = "Assets/Dornik/Resources/Prefab/MapElement/handle_wood.prefab";

    private int m_pass, m_batch;
    private ReqMapItem[] m_ZiplinePath = [];
    private TarvoCurve? m_curve;
    private float t, m_speed, m_dropSpeed, m_dropG, m_acceleration, m_maxSpeed;
    private Vector3 prePos;
    private InstanceObject? m_handlewoodInstance;
    private float _waited;

    /// <summary>A death on the rope waits for the ground.</summary>
    private DeadEvent? _death;

    public enum State
    {
        preparing = 0,
        Zipping = 1,
        Droping = 2,
        Landing = 3,
    }

    /// <summary>
    /// An assignment runs SwitchToState even when the value stays the same. StartZipline depends on
    /// it: a new state object already holds preparing, the zero value, and must still play the
    /// animation and fetch the handle.
    /// </summary>
    public State innerState
    {
        get;
        private set => SwitchToState(field = value);
    }

    private ActorViewComponent View => m_Owner.viewComponent;

    /// <summary>
    /// Leaving does not reset innerState, so it can still say preparing when the actor is busy with
    /// something else. The look at ActiveState turns down a handle that arrives then.
    /// </summary>
    private bool IsPreparing => m_Owner.ActiveState == this && innerState == State.preparing;

    /// <summary>
    /// The curve runs through the points in the order in which they are returned here. Without a
    /// scene controller the array is empty, which TakePath refuses.
    /// </summary>
    public static ReqMapItem[] FindZiplinePointsInPassBatch(int pass, int batch) =>
        [.. SceneSys.Instance.curSceneController?.MapItemsAtState(new(pass, batch)).Where(item => item.m_pointType == (int)PointType.PT_LinePoint) ?? []];

    public override int GetStateType() => ActorStateType.Zipline;

    public override void Create()
    {
        StateEnterTransit(EveryState, CanEnterZipline);
        StateLeaveTransit(EveryState, CanLeaveZipline);
        m_dropG = ConstantsData.GetValue(EnumConstants.EC_ZiplineDefaultDropG);
        m_acceleration = ConstantsData.GetValue(EnumConstants.EC_ZiplineDefaultAcceleration);
        m_maxSpeed = ConstantsData.GetValue(EnumConstants.EC_ZiplineMaxSpeed);
    }

    public override void EnterState(ActorState? preState, IStateEvent? evt)
    {
        // Without a ZiplineEvent no curve is made, so IsStateEnded is true at once.
        if (evt is not ZiplineEvent line)
        {
            return;
        }
        (m_pass, m_batch) = (line.pass, line.batch);
        SendState(new() { pass = m_pass, batch = m_batch });
        m_Owner.SendActorComponentEvent(ClearAttackEvent.Default);
        StartZipline();
        Tell(Event.ZipLineStart);
    }

    public override void ReplicateState(object? param)
    {
        // A ride that is under way keeps its points, since Update still reads their count.
        if (m_Owner.ActiveState != this && param is SCActivityViewActState { zipline: { } line } && TakePath(line.pass, line.batch))
        {
            StartZipline();
        }
    }

    public override void HandleEvent(IStateEvent evt)
    {
        if (evt is DeadEvent death)
        {
            // CanLeaveZipline lets through only what IsToIdle accepts, so the killer is kept here
            // until Update finds the actor landed.
            _death = new() { killer = death.killer };
        }
        base.HandleEvent(evt);
    }

    public override void Update(float deltaTime)
    {
        if (innerState is State.preparing or State.Landing || m_curve == null)
        {
            prePos = default;
            if (innerState == State.preparing && (_waited += deltaTime) > SecondsForHandle)
            {
                innerState = State.Zipping;
            }
            else if (innerState == State.Landing && _death != null)
            {
                m_StateMachine.GotoState(this, m_StateMachine.GetState(ActorStateType.Dead), _death);
            }
            return;
        }
        var place = m_curve.MoveAlongPath(ref t, m_speed * deltaTime, out var direction);
        if (innerState == State.Zipping)
        {
            if (m_speed < m_maxSpeed)
            {
                // The sum is not capped: with a maximum of 10, a speed of 9.9 and a gain of 0.5
                // end at 10.4 and stay there. The new speed counts from the next frame, as the
                // place is already worked out.
                m_speed += m_acceleration * deltaTime;
                Log.Info($"zipline speed: {m_speed}");
            }
            View.SetZiplinePos(place);
            View.Face(direction);
            // He lets go on the last stretch. Five points make four stretches, so the drop begins
            // past 0.75; with two points the bound is 0, and it begins as soon as t has grown.
            if (t > 1 - (1f / (m_ZiplinePath.Length - 1)))
            {
                innerState = State.Droping;
            }
        }
        else
        {
            m_dropSpeed += m_dropG * deltaTime;
            // He still follows the curve's step of this frame while the growing fall is taken off
            // its height. Touching ground ends the drop, and so does a missing controller, because
            // null is not false.
            if (View.characterController?.Move(place - prePos - new Vector3(0, m_dropSpeed * deltaTime, 0)).HasFlag(CollisionFlags.Below) != false)
            {
                innerState = State.Landing;
            }
            AudioSys.Instance.StopUniqueEffect();
        }
        // Kept while sliding too, so that the first step of the drop is measured from the last
        // place on the rope and not from the origin.
        prePos = place;
    }

    /// <summary>
    /// A waiting death keeps the state from ending, so that Update can lead from the landing to the
    /// dead state.
    /// </summary>
    public override bool IsStateEnded() => m_curve == null || (innerState == State.Landing && _death == null && View.m_AnimationContext.IsStop(0));

    public override void LeaveState(ActorState? nextState)
    {
        (m_curve, _death) = (null, null);
        ShowHandleWood(false);
        m_Owner.SendActorComponentEvent(new ActorHideWeaponEvent(false));
        Tell(Event.ZipLineFinish);
    }

    private static bool CanLeaveZipline(ActorState nextState, IStateEvent evt) => IsToIdle(nextState, evt);

    /// <summary>
    /// TakePath overwrites m_ZiplinePath, so it comes last, after the checks that this is a new
    /// ride and a ZiplineEvent.
    /// </summary>
    private bool CanEnterZipline(ActorState preState, IStateEvent evt) => preState != this && evt is ZiplineEvent line && TakePath(line.pass, line.batch);

    /// <summary>False when the points make no line.</summary>
    private bool TakePath(int pass, int batch) => (m_ZiplinePath = FindZiplinePointsInPassBatch(pass, batch)).Length > 1;

    private void Tell(Event<int, int> what)
    {
        if (m_Owner.m_IsHero)
        {
            EventSys.Instance.AddEventNow(what, m_pass, m_batch);
        }
    }

    private void StartZipline()
    {
        m_curve = new([.. m_ZiplinePath.Select(item => item.m_position.GetVector3())]);
        t = 0;
        prePos = default;
        _waited = 0;
        m_speed = ConstantsData.GetValue(EnumConstants.EC_ZiplineDefaultSpeed);
        m_dropSpeed = ConstantsData.GetValue(EnumConstants.EC_ZiplineDropInitialSpeed);
        innerState = State.preparing;
        m_Owner.SendActorComponentEvent(new ActorHideWeaponEvent(true));
        AudioSys.Instance.PlayUniqueEffect("Amblence/fuben_huasuo");
    }

    private void SwitchToState(State newState)
    {
        if (newState == State.preparing)
        {
            View.m_AnimationContext.playStrop(1);
            ShowHandleWood(true);
        }
        else if (newState == State.Droping)
        {
            ShowHandleWood(false);
            // Only the heading survives the slope of the rope: (20, 90, 5) becomes (0, 90, 0).
            View.EulerAngle = View.EulerAngle with { X = 0, Z = 0 };
            View.m_AnimationContext.playStropDown(1);
        }
        else if (newState == State.Landing)
        {
            View.m_AnimationContext.playStropEnd(1);
        }
    }

    private void ShowHandleWood(bool show)
    {
        // Only a handle that has already arrived is known here. One still on its way is dealt with
        // by InitHandleWood.
        m_handlewoodInstance?.Destroy();
        m_handlewoodInstance = null;
        if (show)
        {
            GameActorManager.ThisInstance.OtherInstancePool.CreateInstance(Handle, InitHandleWood, null, false);
        }
    }

    /// <summary>A frame later the hands are where the handle belongs.</summary>
    private void InitHandleWood(InstanceObject? instance, string? error, string path, object? param, bool isReuse) => TimerSys.Instance.AddFrameEvtByLeftFrame(
        () =>
        {
            // The ride may have gone on without the handle, or be over; then it is given up below.
            // If none could be made, the waiting time in Update starts the slide.
            if (IsPreparing && instance?.m_GameObject is { } handle)
            {
                m_handlewoodInstance = instance;
                View.AddHandleWood(handle);
                innerState = State.Zipping;
            }
            else
            {
                instance?.Destroy();
            }
        },
        1);
}
