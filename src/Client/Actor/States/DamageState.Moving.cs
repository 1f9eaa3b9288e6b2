namespace Client;

/// <summary>Slides, flights, spins and pulls. They go by time: their steps are those of 30 frames a second.</summary>
public partial class DamageState
{
    /// <summary>Who is pulled to somebody stops so many metres before him, and doesn't stand in him.</summary>
    private const float ArmsLength = 1.1f;

    private const float StepsASecond = 30, SpinDegrees = 5, SpinShare = 0.02f, DriftShare = 0.01f, SinkSpeed = 10;

    /// <summary>How far a flight has tipped the body back, in degrees.</summary>
    private float _tilt;

    private float Height
    {
        get => m_Owner.m_ActorController?.height ?? 0;
        set => m_Owner.m_ActorController?.height = value;
    }

    public float GetAnimationCurve(float process)
    {
        var (curve, time) = process > 1 ? (m_hitAnimation == null ? null : m_hit2Animation, process - 1) : (m_hitAnimation, process);
        var height = curve == null || time > curve.EndTime ? 0 : curve.Evaluate(time);
        return m_isIgnoreHeight && height > 0.05f ? 0.1f : height;
    }

    public void MoveDir(Vector3 moveDir, float distance) => HandleMove(moveDir * distance);

    /// <summary>What is covered in this time by who covers a share of the rest at each step.</summary>
    private static float Eased(float share, float deltaTime) => 1 - MathF.Pow(1 - Math.Clamp(share, 0, 1), deltaTime * StepsASecond);

    private void HandleHitType(float deltaTime)
    {
        var wasSpinning = m_leftRotateTime > 0.01f;
        if (m_leftRotateTime > 0)
        {
            HandleRotate(deltaTime);
        }
        if (m_leftRotateAbsorbDown >= Little)
        {
            HandleRotateAbsorbDown(deltaTime);
        }
        if (m_leftAdsorptionTime >= Little)
        {
            m_leftAdsorptionTime -= deltaTime;
            var ahead = ConstantsData.GetValue(EnumConstants.EC_AdsorptionTime) * Constants.TIME_RATIO;
            Pull(m_targetPlayerTrans?.position + (m_targetPlayerTrans?.forward * ahead), deltaTime / m_adsorptionTime);
        }
        if (m_leftEffectAdsorptionTime >= Little)
        {
            m_leftEffectAdsorptionTime -= deltaTime;
            Pull(m_effectTrans?.position, deltaTime / m_effectAdsorptionTime);
        }
        if (m_animationProcess != Grounded || IsFloating)
        {
            Fly(deltaTime, wasSpinning);
        }
        else if (m_leftMoveDistance >= Little)
        {
            HandleMove(deltaTime);
        }
        HandleFloating(deltaTime);
    }

    /// <summary>Who spins stays up until the spin is over.</summary>
    private void Fly(float deltaTime, bool wasSpinning)
    {
        var height = m_animationProcess == Grounded ? 0 : Rise(deltaTime);
        if (wasSpinning)
        {
            return;
        }
        if (height <= 0)
        {
            (m_damageAnimType, m_leftMoveDistance, m_animationProcess) = (DamageAnimType.None, 0, Grounded);
            StandUpright();
            Animation.PlayAnimator("hitground", 1);
            m_hitGroundTime = m_Owner is NPCActor ? Dice.Shared.Fraction : m_hitGroundTime;
            return;
        }
        if (m_damageAnimType == DamageAnimType.floatingloop && _tilt < m_maxAngle)
        {
            _tilt = Math.Min(m_maxAngle, _tilt + (m_angleVec.X * deltaTime * StepsASecond));
            m_currentView.EulerAngle = new(-_tilt, m_currentView.EulerAngle.Y, 0);
        }
        MoveDir(m_moveDir, m_leftMoveDistance * deltaTime);
    }

    private void StandUpright() => (_tilt, m_currentView.EulerAngle) = (0, new(0, m_currentView.EulerAngle.Y, 0));

    /// <summary>Follows the curves; 0 when the flight is over.</summary>
    private float Rise(float deltaTime)
    {
        var before = m_animationProcess;
        m_animationProcess += m_animationScala * deltaTime;
        if ((int)m_animationProcess != (int)before)
        {
            m_animationProcess = Grounded;
            return 0;
        }
        var height = GetAnimationCurve(m_animationProcess);
        if (m_oldAnimationProcess == Grounded)
        {
            Height += (height - GetAnimationCurve(before)) * m_height;
            return height;
        }
        // Thrown again: the second curve is joined about where it is as high as he.
        var old = GetAnimationCurve(m_oldAnimationProcess) * m_oldHeight;
        for (var i = 1; i == 1 || (i <= 5 && height <= old); i++)
        {
            m_animationProcess = 1 + (0.04f * i);
            height = GetAnimationCurve(m_animationProcess) * m_height;
        }
        Height += height - old;
        m_oldAnimationProcess = m_oldHeight = Grounded;
        return height;
    }

    private void HandleMove(float deltaTime)
    {
        var most = m_leftMoveDistance;
        if (m_attackPos != default)
        {
            var gap = ((m_attackPos - m_currentView.position) with { Y = 0 }).Length() - ArmsLength;
            if (gap < Little)
            {
                (m_attackPos, m_leftMoveDistance) = (default, 0);
                return;
            }
            most = Math.Min(most, gap);
        }
        var step = most * Eased(m_moveSpeed / StepsASecond, deltaTime);
        m_leftMoveDistance -= step;
        MoveDir(m_moveDir, step);
    }

    private void HandleMove(Vector3 movePos)
    {
        m_currentView.AddDeltaPosition(movePos);
        if (m_Owner.IsAuthorizedActor && m_attribute.isSupportNetWork)
        {
            m_Owner.m_ActorCommandComponent.SendCommand(new SendMoveEvent(m_currentView.forward, 0));
        }
    }

    private void HandleRotate(float deltaTime)
    {
        m_leftRotateTime -= deltaTime;
        if (m_skillRotateCenterTransform is not { position: var centre } || m_leftRotateTime < Little)
        {
            return;
        }
        var degrees = SpinDegrees * deltaTime * StepsASecond;
        m_currentView.RotateAround(centre, Vector3.UnitY, degrees);
        m_currentView.position = Vector3.Lerp(m_currentView.position, centre, Eased(SpinShare, deltaTime));
        if (IsMoveHitBox(m_currentView.position, 1))
        {
            m_currentView.RotateAround(centre, Vector3.UnitY, -degrees);
        }
    }

    private void HandleRotateAbsorbDown(float deltaTime)
    {
        m_leftRotateAbsorbDown -= deltaTime;
        if (m_skillRotateAbsorbCenter is { position: var centre })
        {
            Approach(centre, Eased(DriftShare, deltaTime));
        }
    }

    private void Pull(Vector3? target, float shareOfTime)
    {
        if (target is { } place)
        {
            Approach(place, Math.Min(1, ((place - m_currentView.position) with { Y = 0 }).Length() * shareOfTime));
        }
    }

    private void Approach(Vector3 target, float share)
    {
        var way = (target - m_currentView.position) * share;
        if (!IsMoveHitBox(m_currentView.position + way, 0.5f))
        {
            HandleMove(way);
        }
    }

    private static bool IsMoveHitBox(Vector3 place, float radius) => PositionMoveHandle.IsNearWall(place, radius);

    private void HandleFloating(float deltaTime)
    {
        var playing = Animation.GetCurrentAnimatorStateInfo();
        if (playing is { Name: "floatingup" or "floatingup_l" or "floatingup_r", Time: > 0.95f })
        {
            m_damageAnimType = DamageAnimType.floatingloop;
            Animation.PlayAnimator(Sided("floatingloop"), 1);
        }
        else if (playing is { Name: "hitground", Time: > 0.99f })
        {
            m_Owner.m_ActorController?.ResetHeight();
            if ((m_hitGroundTime -= deltaTime) <= 0 || m_isIgnoreHeight)
            {
                Animation.PlayStandUp(1);
            }
        }
        else if (playing.Is("hitground") && Height > SinkSpeed * deltaTime)
        {
            Height -= SinkSpeed * deltaTime;
        }
    }
}
