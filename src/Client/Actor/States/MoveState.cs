/*
 * Moves an actor in a given direction or along a path, with m_InNavigation telling the two apart.
 * For a NavEvent, CanEnterMove looks for the way and may refuse; EnterState then copies the event
 * into the fields, and Update has Navigate follow the path until it arrives, fails or turns to the
 * next destination. For a MoveEvent, Update itself turns and shifts the actor. StopNav ends a
 * navigation and tells the result, whether it arrived, failed or was broken off.
 */
namespace Client;

/// <summary>
/// The actor goes: in a direction as long as it is told to, or along a path to a destination, and then tells whether it got there.
/// </summary>
public sealed class MoveState : ActorState
{
    /// <summary>In how many seconds a walk must get on.</summary>
    private static readonly float[] s_patience = [2, 6];

    /// <summary>No number: the creature's own speed.</summary>
    private float m_MoveSpeed = float.NaN;
    private Vector3 m_MoveDir;
    /// <summary>
    /// Once false, the state counts as ended, except for other clients' players (see IsStateEnded).
    /// </summary>
    private bool m_IsMoving;
    /// <summary>
    /// When false, a direction is good for one Update only, and the sender has to repeat the
    /// MoveEvent to keep the actor going.
    /// </summary>
    private bool m_KeepMoving;
    private bool m_InNavigation;
    private SceneNavType m_navType;
    private Vector3 m_desPos;
    private float m_stopDis = 0.5f;

    /// <summary>Where a walk was last seen to go on, and the seconds since: for who stands still, and for who goes to and fro.</summary>
    private readonly (Vector3 Spot, float Seconds)[] _halts = new (Vector3, float)[s_patience.Length];

    /// <summary>The event of a way with several destinations.</summary>
    private NavEvent? m_multiPosNavEvent;

    private ActorViewComponent View => m_Owner.viewComponent;

    public override void Create()
    {
        // CanEnterMove does more than answer: it sets the destination and tells results, so asking
        // has effects even when the move is refused.
        StateEnterTransit(ActorStateType.Idle | ActorStateType.Move | ActorStateType.Skill | ActorStateType.Damage, CanEnterMove);
        StateLeaveTransit(ActorStateType.Skill, (_, _) => !IsSilenced);
    }

    public override int GetStateType() => ActorStateType.Move;

    /// <summary>Another client's player goes on until its client says otherwise.</summary>
    public override bool IsStateEnded() =>
        !m_IsMoving && (m_Owner.IsAuthorizedActor || !m_Owner.attributeComponent.isSupportNetWork || m_Owner is not PlayerActor);

    /// <summary>
    /// NaN equals nothing, not even itself, hence IsNaN. The creature's speed is worked out on each
    /// call, 4 times 1.5 giving 6, so a change of either factor takes effect in the middle of a
    /// walk.
    /// </summary>
    public float CurrentSpeed() =>
        float.IsNaN(m_MoveSpeed) && m_Owner.attributeComponent.creatureData is { } data ? data.m_moveSpeed * data.m_moveSpeedAdd : m_MoveSpeed;

    public override void EnterState(ActorState? preState, IStateEvent? evt)
    {
        m_IsMoving = true;
        if (evt is MoveEvent move)
        {
            (m_MoveSpeed, m_MoveDir, m_KeepMoving) = (move.m_MoveSpeed, move.m_MoveDir, move.m_keepMoving);
            // A direct order breaks off a running navigation, which is then reported as failed.
            if (m_InNavigation)
            {
                StopNav(false);
            }
        }
        else if (evt is NavEvent nav)
        {
            m_MoveSpeed = nav.m_MoveSpeed;
            m_desPos = nav.GetCurDesPos();
            m_stopDis = nav.m_stopDis;
            Array.Clear(_halts);
            m_multiPosNavEvent = nav.m_desPosList == null ? null : nav;
            m_InNavigation = true;
            // CurrentSpeed reads m_MoveSpeed, so this has to come after the event's speed is
            // stored.
            View.NavSpeed = CurrentSpeed();
            m_MoveDir = View.forward;
        }
        // A new order during a walk leaves the animation running; only the new direction is sent
        // below.
        if (preState != this)
        {
            SendState();
            PlayMoveAnimAndSound();
        }
        SendMovePkg(false, m_MoveDir);
    }

    public override void LeaveState(ActorState? nextState)
    {
        // Still navigating here means that something else cut the way short, so it is told as a
        // failure. After an arrival Navigate has already cleared the flag, and no second result
        // goes out.
        if (m_InNavigation)
        {
            StopNav(false);
        }
        SendMovePkg(true, View.forward);
        (m_multiPosNavEvent, m_IsMoving, m_KeepMoving) = (null, false, false);
        if (m_Owner.m_IsHero)
        {
            AudioSys.Instance?.StopHeroMoveSound();
        }
    }

    public override void Update(float deltaTime)
    {
        // The walk is suspended, not ended: the actor does not move, and the time does not count
        // towards being held up either.
        if (m_Owner.attributeComponent.IsInPeerless)
        {
            return;
        }
        if (m_IsMoving)
        {
            PlayHeroMoveSound(false);
        }
        if (m_InNavigation)
        {
            Navigate(deltaTime);
        }
        else if (m_MoveDir != Vector3.Zero)
        {
            // Turning comes first, because the step follows View.forward. The length of m_MoveDir
            // therefore has no effect on the speed.
            View.Face(m_MoveDir);
            View.AddDeltaPosition(View.forward * (CurrentSpeed() * deltaTime));
            if (!m_KeepMoving)
            {
                (m_MoveDir, m_IsMoving) = (Vector3.Zero, false);
            }
        }
    }

    public override void ReplicateState(object? param)
    {
        PlayMoveAnimAndSound();
        m_IsMoving = true;
    }

    public override void HandleEvent(IStateEvent evt)
    {
        // Mounting or dismounting on the way does not change the state, so the matching animation
        // has to be started here.
        if (evt is RideMountStateEvent)
        {
            PlayMoveAnimAndSound();
        }
        else
        {
            base.HandleEvent(evt);
        }
    }

    /// <summary>A way is looked for before the actor starts; one that can't be found, or is behind it already, is no move.</summary>
    private bool CanEnterMove(ActorState preState, IStateEvent evt)
    {
        if (evt is not NavEvent nav)
        {
            return true;
        }
        // The old navigation is told as failed while m_navType still holds its type; after the
        // assignment below, listeners would get the new type instead.
        if (m_InNavigation && nav.m_navType != m_navType)
        {
            // Another one leads the actor from here on.
            TellResult(false);
        }
        m_navType = nav.m_navType;
        var destination = nav.GetCurDesPos();
        if (!View.SetDestination(destination))
        {
            TellResult(false);
            return false;
        }
        var progress = View.IsReachedDestination(destination, nav.m_stopDis, out var remaining);
        if (progress != ActorNavState.Moving)
        {
            // An actor already within the stop distance is told of success, yet the state is
            // refused, as there is nowhere to go.
            StopNav(progress == ActorNavState.Reached);
            return false;
        }
        // Set as soon as the way is accepted, and taken back by StopNav.
        m_Owner.attributeComponent.IsNav = true;
        if (m_Owner is PlayerActor { m_IsHero: true } hero)
        {
            if (remaining > ConstantsData.NAV_RIDEMOUNT_DISTANCE && MountSys.CanRideMountInMap(MapMgr.Instance.CurrentMapType)
                && !hero.actorAIComponent.EnableAI)
            {
                MountSys.Instance?.ChangeRideState(true, true, null);
            }
            if (remaining > ConstantsData.NAV_SHOWTARGETNAME_DISTANCE)
            {
                EventSys.Instance.AddEventNow(Event.UI_Msg_ShowNavTargetUI, true, nav.m_navType);
            }
        }
        return true;
    }

    private void Navigate(float deltaTime)
    {
        var progress = View.IsReachedDestination(m_desPos, m_stopDis, out _);
        // The order of the tests matters: the hold-up timers run only while the path is still
        // being followed, not on the frame of arrival.
        if (progress == ActorNavState.Moving && IsHeldUp(deltaTime))
        {
            progress = ActorNavState.Failed;
        }
        if (progress == ActorNavState.Moving)
        {
            View.NavSpeed = CurrentSpeed();
            m_IsMoving = true;
            // A path can bend and the speed can change, so both are sent again on each Update.
            SendMovePkg(false, View.forward);
        }
        else if (m_multiPosNavEvent?.MoveNext() == true)
        {
            // A point that can't be reached is skipped.
            m_desPos = m_multiPosNavEvent.GetCurDesPos();
            View.SetDestination(m_desPos);
        }
        else
        {
            // Reached only when no destination is left, so the last one alone decides the result:
            // with three points, a skipped second and a reached third still give success.
            StopNav(progress == ActorNavState.Reached);
            m_IsMoving = false;
        }
    }

    /// <summary>
    /// Ways know nothing of shut gates, and the hero would run against one for ever. Nor of railings: before one, each new way begins with
    /// some steps back, and ends there again.
    /// </summary>
    private bool IsHeldUp(float deltaTime)
    {
        // Units per second, multiplied by each patience: the hero must get more than 0.5 units
        // away within 2 seconds, and more than 1.5 within 6.
        const float LeastPace = 0.25f;
        if (!m_Owner.m_IsHero || View.IsPause || m_navType is SceneNavType.PVEEscort or SceneNavType.WeddingParade)
        {
            return false;
        }
        var isHeldUp = false;
        for (var i = 0; i < _halts.Length; i++)
        {
            var (spot, seconds) = _halts[i];
            // Someone pressed against a gate stays within 0.5 units, and the first entry runs out
            // after 2 seconds. Someone pacing to and fro over 1 unit keeps resetting that entry,
            // but never gets 1.5 units from the second spot, which runs out after 6. Entries
            // cleared by EnterState hold the zero point, so the first check usually replaces them
            // with the current position.
            var goesOn = TarvoTools.Get2DDistance(View.position, spot, TarvoTools.AxleType.y) > LeastPace * s_patience[i];
            _halts[i] = goesOn ? (View.position, 0) : (spot, seconds + deltaTime);
            isHeldUp |= _halts[i].Seconds > s_patience[i];
        }
        return isHeldUp;
    }

    private void StopNav(bool isSuccess)
    {
        View.NavSpeed = 0;
        // Cleared before any listener is told, so that one who asks for a new move from within the
        // event finds this navigation over.
        m_InNavigation = false;
        m_Owner.attributeComponent.IsNav = false;
        if (m_Owner.m_IsHero)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_ShowNavTargetUI, false, m_navType);
        }
        TellResult(isSuccess);
    }

    private void TellResult(bool isSuccess)
    {
        // The global event is for the hero alone; the actor's own components hear of the result
        // for every actor.
        if (m_Owner.m_IsHero)
        {
            EventSys.Instance.AddEventNow(Event.KZT_CHECK_NAV_SUCCESSFUL, isSuccess, m_navType);
        }
        m_Owner.SendActorComponentEvent(new ActorNavResultEvent(isSuccess, true));
    }

    private void SendMovePkg(bool isStop, Vector3 direction)
    {
        // Only the client in charge of the actor reports its moves; for others nothing is sent.
        if (m_Owner.IsAuthorizedActor && m_Owner.attributeComponent.isSupportNetWork)
        {
            m_Owner.m_ActorCommandComponent.SendCommand(new SendMoveEvent(direction, isStop ? 0 : CurrentSpeed()));
        }
    }

    private void PlayMoveAnimAndSound()
    {
        if (m_Owner is PlayerActor { mountComponent: { IsRide: true } mount })
        {
            mount.PlayMountMove(1);
        }
        else
        {
            View.m_AnimationContext.PlayMove();
        }
        PlayHeroMoveSound(true);
    }

    private void PlayHeroMoveSound(bool isNeedReset)
    {
        if (m_Owner.m_IsHero)
        {
            AudioSys.Instance?.PlayHeroMoveSound(m_Owner, isNeedReset);
        }
    }
}
