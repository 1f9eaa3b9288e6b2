/*
 * Carries an actor along a curve through the points of a zipline path and shows him on a lent
 * mount meanwhile. CanEnterSightseeing looks up the route and, through TakePath, already stores
 * the pass, batch and points that EnterState then sends and rides; ReplicateState begins the same
 * ride from a received message. Update moves t from 0 towards 1 along m_curve, which also marks
 * that a ride is on. LeaveState takes the mount away again and, for the hero, restores the camera
 * and reports the task.
 */
using tools.MapData;

namespace Client;

/// <summary>A lent mount carries the actor along the line points of a route. The ride is a task's, which is done when it ends.</summary>
public sealed class SightseeingState : ActorState
{
    private readonly float DefaultSpeed = ConstantsData.GetValue(EnumConstants.Sightseeing_DefaultSpeed);
    private readonly float Accelerate = ConstantsData.GetValue(EnumConstants.Sightseeing_Accelerate);

    private int m_routeId, m_pass, m_batch;
    private ReqMapItem[] m_ZiplinePath = [];

    /// <summary>Null while nobody rides.</summary>
    private TarvoCurve? m_curve;
    private float t, m_speed;

    /// <summary>A death on the way waits for its end.</summary>
    private DeadEvent? _death;

    public override int GetStateType() => ActorStateType.Sightseeing;

    public override void Create()
    {
        StateEnterTransit(EveryState, CanEnterSightseeing);
        StateLeaveTransit(EveryState, CanLeaveSightseeing);
    }

    public override void EnterState(ActorState? preState, IStateEvent? evt)
    {
        SendState(new() { pass = m_pass, batch = m_batch });
        StartSightseeing();
    }

    public override void ReplicateState(object? param)
    {
        // The check of ActiveState comes first, so that a message about a ride already under way
        // neither replaces its path nor starts it again from 0.
        if (m_Owner.ActiveState != this && param is SCActivityViewActState { zipline: { } line } && TakePath(line.pass, line.batch))
        {
            StartSightseeing();
        }
    }

    public override void HandleEvent(IStateEvent evt)
    {
        // PlayMoveAnim chooses by IsRide at the moment of the call, so the choice is made anew
        // when this event comes.
        if (evt is RideMountStateEvent)
        {
            PlayMoveAnim();
        }
        else if (evt is DeadEvent death)
        {
            // The base handler is passed over, so the ride goes on; the killer is kept for the
            // Dead state at its end.
            _death = new() { killer = death.killer };
        }
        else
        {
            base.HandleEvent(evt);
        }
    }

    public override void Update(float deltaTime)
    {
        // With a death kept, IsStateEnded stays false at the end of the line, and this is the way
        // out.
        if (t >= 1)
        {
            m_StateMachine.GotoState(this, m_StateMachine.GetState(ActorStateType.Dead), _death);
            return;
        }
        var factor = m_Owner.attributeComponent.SightseeingAccelerateOn ? Accelerate : 1;
        // The step is a distance: a speed of 10, a factor of 1.5 and a frame of 0.02 s give 0.3.
        // MoveAlongPath writes the new progress back into t.
        m_Owner.viewComponent.position = m_curve!.MoveAlongPath(ref t, factor * m_speed * deltaTime, out var direction);
        // Without Y the rider stays upright where the line climbs or falls.
        m_Owner.viewComponent.Face(direction with { Y = 0 });
    }

    public override bool IsStateEnded() => m_curve == null || (t >= 1 && _death == null);

    public override void LeaveState(ActorState? nextState)
    {
        // Without a curve there is no ride to undo, so no second task report is sent.
        if (m_curve == null)
        {
            return;
        }
        (m_curve, _death) = (null, null);
        m_Owner.SendActorComponentEvent(new ChangeMountEvent(null, playFx: true, updateFollower: false));
        if (m_Owner.m_IsHero)
        {
            // Who rode before stands on his own feet now, also for the server.
            MountSys.Instance.ChangeRideStatePub(false, playFx: true, null);
            SceneDynamicNodeComponent.Instance.EnableCameraCulling = true;
            TaskSys.Instance.SendSightseeingTaskDone(m_routeId);
            EventSys.Instance.AddEvent(Event.UI_Msg_ShowSpeedUpBtn, false, null);
        }
    }

    private static bool CanLeaveSightseeing(ActorState nextState, IStateEvent evt) => IsToIdle(nextState, evt);

    private bool CanEnterSightseeing(ActorState preState, IStateEvent evt)
    {
        // TakePath stands last because it writes fields: a refusal for a ride in progress, a
        // foreign event or an unknown route leaves them untouched.
        if (preState == this || evt is not SightseeingEvent ride
            || TableLoader.Instance.Find<ResSightseeingRoute>(ride.routeId) is not { } route || !TakePath(route.pass, route.batch))
        {
            return false;
        }
        m_routeId = ride.routeId;
        return true;
    }

    /// <summary>False when the points make no line.</summary>
    private bool TakePath(int pass, int batch)
    {
        (m_pass, m_batch, m_ZiplinePath) = (pass, batch, ZiplineState.FindZiplinePointsInPassBatch(pass, batch));
        // One point or none gives no direction to ride in.
        return m_ZiplinePath.Length > 1;
    }

    private void StartSightseeing()
    {
        (m_curve, t, m_speed) = (new([.. m_ZiplinePath.Select(item => item.m_position.GetVector3())]), 0, DefaultSpeed);
        viewModelMount lent = new()
        {
            id = (int)ConstantsData.GetValue(EnumConstants.Sightseeing_MountId),
            adv = (int)ConstantsData.GetValue(EnumConstants.Sightseeing_MountAdv),
        };
        m_Owner.SendActorComponentEvent(new ChangeMountEvent(lent, playFx: true, updateFollower: false));
        PlayMoveAnim();
        if (m_Owner.m_IsHero)
        {
            SceneDynamicNodeComponent.Instance.EnableCameraCulling = false;
            EventSys.Instance.AddEvent(Event.UI_Msg_ShowSpeedUpBtn, true, ActorPlayerComponent.SightseeingKey);
        }
    }

    private void PlayMoveAnim()
    {
        if (m_Owner is PlayerActor { mountComponent: { IsRide: true } mount })
        {
            mount.PlayMountMove(1);
        }
        else
        {
            m_Owner.viewComponent.m_AnimationContext.PlayMove();
        }
    }
}
