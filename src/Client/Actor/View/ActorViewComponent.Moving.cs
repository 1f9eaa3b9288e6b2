namespace Client;

/// <summary>
/// How the figure moves. States, skills and wills hand over a step, a turn, a destination or a correction; each frame applies them through the
/// body, with its weight.
/// </summary>
public partial class ActorViewComponent
{
    private const float Weight = 20;
    private const float Nowhere = int.MaxValue;
    private const int BlendSpeedConstant = 903111;
    private const float LongestBlend = 0.2f;
    private const float Blended = 0.001f;
    private const float TurnedTo = 0.99f;

    /// <summary>Whoever has fallen so far below the last ground has left the land.</summary>
    private const float Abyss = 50;

    /// <summary>The steps that wait for the next frame.</summary>
    private Vector3 m_DeltaPosition;
    private Vector3 m_lastPos;
    private Vector3 m_lastGround;

    /// <summary>What is left of a correction from the server.</summary>
    private Vector3 m_offsetPos;

    /// <summary>Squared; corrections from here on are not blended.</summary>
    private float m_forceSetPosDistance;
    private Vector3 m_destinationPos;
    private Quaternion toQuat;
    private float rotateSpeed;
    private bool animateRotation;

    /// <summary>Steps go through walls.</summary>
    public bool MoveWithoutCharactorController { get; set; }

    /// <summary>What the last step touched.</summary>
    public CollisionFlags CollisionFlags { get; private set; }

    public bool IsCollider => (CollisionFlags & CollisionFlags.Sides) != 0;

    public Vector3 LastPosition => m_lastPos;

    /// <summary>The body that moves, if it is switched on.</summary>
    public CharacterController? characterController =>
        m_MountCharacterController is { Node.Active: true } mount ? mount : m_PlayerCharacterController is { Node.Active: true } own ? own : null;

    public NavAgent? navAgent => m_mountTrans != null ? m_mountNavAgent : m_playerNavAgent ??= m_playerTrans?.Get<NavAgent>();

    /// <summary>0 switches the walk along a path off.</summary>
    public float NavSpeed
    {
        set
        {
            if (navAgent is { } agent)
            {
                agent.Speed = value;
                agent.Enabled &= MathF.Abs(value) >= 0.000001f;
            }
        }
    }

    public float radius => characterController is { } body ? body.Radius * m_currentTrans!.LocalScale.Z : 0;

    public override void Update(float deltaTime)
    {
        var way = m_DeltaPosition;
        m_DeltaPosition = default;
        if (attachView is { } followed)
        {
            (position, rotation) = (followed.position, followed.rotation);
            return;
        }
        Step(way, deltaTime);
        Turn(deltaTime);
        Correct(deltaTime);
        m_AnimationContext.Update(deltaTime);
        StayOnGround();
    }

    /// <summary>A step for the next frame.</summary>
    public void AddDeltaPosition(Vector3 deltaPos) => m_DeltaPosition += deltaPos;

    /// <summary>Moves there now, as far as nothing is in the way.</summary>
    public void TryMoveTo(Vector3 pos)
    {
        if (characterController is { IsRunning: true } body)
        {
            body.Move(pos - position);
        }
    }

    /// <summary>Switches the volumes of the figure.</summary>
    public void IsEnableCollider(bool isEnableTrigger)
    {
        foreach (var collider in characterController?.Node.Components.OfType<Collider>() ?? [])
        {
            collider.Enabled = isEnableTrigger;
        }
    }

    public void LookAt(Node trans)
    {
        if (m_currentTrans != null)
        {
            rotation = Geometry.Look(trans.Position - position);
        }
    }

    /// <param name="pos">The place to look to, on the level.</param>
    /// <param name="rotationSpeed">Degrees a second; infinite to face it at once.</param>
    public void LookAt(Vector3 pos, float rotationSpeed = float.PositiveInfinity)
    {
        var way = pos - position;
        if (m_currentTrans == null || (way with { Y = 0 }).LengthSquared() < 1e-6f)
        {
            return;
        }
        if (float.IsPositiveInfinity(rotationSpeed))
        {
            Face(way);
        }
        else
        {
            (toQuat, rotateSpeed, animateRotation) = (Geometry.Look(way with { Y = 0 }), rotationSpeed, true);
        }
    }

    /// <summary>Turns into a direction, on the level, also without a model.</summary>
    public void Face(Vector3 direction)
    {
        if (direction.X != 0 || direction.Z != 0)
        {
            rotation = Geometry.Look(direction with { Y = 0 });
        }
    }

    /// <summary>Upright again.</summary>
    public void SetActorStand() => EulerAngle = new(0, EulerAngle.Y, 0);

    public void RotateAround(Vector3 point, Vector3 axis, float angle)
    {
        if (m_currentTrans != null)
        {
            var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), float.DegreesToRadians(angle));
            (position, rotation) = (point + Vector3.Transform(position - point, turn), turn * rotation);
        }
    }

    /// <summary>Takes a correction from the server: false when it was applied at once, true when it is blended in.</summary>
    public bool SetOffsetPos(Vector3 offsetPos)
    {
        var isSnapped = offsetPos.LengthSquared() >= m_forceSetPosDistance;
        position += isSnapped ? offsetPos : default;
        m_offsetPos = isSnapped ? default : offsetPos;
        return !isSnapped;
    }

    /// <summary>Looks for a way. False when there is none, or no model to walk it.</summary>
    public bool SetDestination(Vector3 pos)
    {
        if (navAgent is not { } agent)
        {
            return false;
        }
        // A pause may have stopped it on an earlier walk, or under an earlier rider.
        (agent.Enabled, agent.IsStopped) = (true, IsPause);
        if (agent.SetDestination(pos))
        {
            m_destinationPos = pos;
            return true;
        }
        agent.Enabled = false;
        return false;
    }

    public ActorNavState IsReachedDestination(Vector3 destPos, float stopDistance, out float remainingDistance)
    {
        remainingDistance = TarvoTools.Get2DDistance(position, destPos, TarvoTools.AxleType.y);
        return remainingDistance < stopDistance ? ActorNavState.Reached
            : navAgent is { IsOnMesh: true, HasPath: true } ? ActorNavState.Moving
            : ActorNavState.Failed;
    }

    /// <summary>From a point ahead of the actor to a place, without the actor's own girth.</summary>
    public float GetDistanceToView(Vector3 pposition, float offsetDistance) =>
        TarvoTools.Get2DDistance(position + (forward * offsetDistance), pposition, TarvoTools.AxleType.y) - radius;

    /// <summary>To another actor, without that one's girth.</summary>
    public float GetDistanceToView(ActorViewComponent? viewActor, float offsetDistance) => viewActor == null
        ? Nowhere
        : TarvoTools.Get2DDistance(position + (forward * offsetDistance), viewActor.position, TarvoTools.AxleType.y) - viewActor.radius;

    /// <summary>Steps that nobody can take now are dropped: they would gather, and all be made at once later.</summary>
    private void Step(Vector3 way, float deltaTime)
    {
        var start = position;
        CollisionFlags = CollisionFlags.None;
        if (MoveWithoutCharactorController && way != default)
        {
            position += way;
        }
        else if (MapMgr.Instance.m_ChangeMapEnd && characterController is { IsRunning: true } body && GetOwner().StateType != ActorStateType.Zipline
            && (way != default || m_lastPos != start || GetOwner().StateType == ActorStateType.Damage))
        {
            if (!IsHeroAmongMany)
            {
                way.Y -= Weight * deltaTime;
            }
            CollisionFlags = body.Move(way);
            ReturnFromAbyss();
        }
        m_lastPos = start;
    }

    /// <summary>Nobody falls for ever: he stands again where he last did.</summary>
    private void ReturnFromAbyss()
    {
        if ((CollisionFlags & CollisionFlags.Below) != 0)
        {
            m_lastGround = position;
        }
        else if (RiseFromGround())
        {
            return;
        }
        else if (position.Y < m_lastGround.Y - Abyss)
        {
            position = m_lastGround;
            if (GetOwner() is PlayerActor { m_IsHero: true } hero)
            {
                // The server has followed him down.
                hero.m_ActorCommandComponent.SendCommand(new SendMoveEvent(forward, 0, true));
            }
        }
    }

    /// <summary>Where others are is told or reckoned without regard to hills; in one, they would fall through the land. False when they aren't.</summary>
    private bool RiseFromGround()
    {
        var place = position;
        if (GetOwner().m_IsHero || characterController == null || Unburied(place) is var ground && ground == place)
        {
            return false;
        }
        position = ground;
        return true;
    }

    private bool IsHeroAmongMany => GetOwner().m_IsHero && MapMgr.Instance.IsOnlineMultiPVP();

    private void Turn(float deltaTime)
    {
        if (animateRotation)
        {
            animateRotation = Quaternion.Dot(rotation, toQuat) < TurnedTo;
            rotation = animateRotation ? Geometry.RotateTowards(rotation, toQuat, rotateSpeed * deltaTime) : rotation;
        }
    }

    private void Correct(float deltaTime)
    {
        if (m_offsetPos.LengthSquared() <= Blended || GetOwner().StateType is not (ActorStateType.Move or ActorStateType.Skill))
        {
            return;
        }
        var step = m_offsetPos * (1 - Math.Clamp(deltaTime, 0, 1));
        var most = ConstantsData.GetValue(BlendSpeedConstant) * deltaTime;
        if (step.LengthSquared() >= most * most)
        {
            // Never past the goal, however short the way.
            step = Vector3.Normalize(step) * MathF.Min(LongestBlend, m_offsetPos.Length());
        }
        position += step;
        m_offsetPos -= step;
    }

    /// <summary>Where many fight, the hero follows the ground without falling.</summary>
    private void StayOnGround()
    {
        if (IsHeroAmongMany && GetOwner().StateType != ActorStateType.Zipline
            && TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.moive_ui_window) != true
            && TarvoTools.GetRayCastGroundPositionForHero(position) is var ground && ground != default)
        {
            position = ground;
        }
    }
}
