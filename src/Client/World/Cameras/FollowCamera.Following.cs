/*
 * FollowUpdate works out the place for a frame: Turn settles the angles and the wanted distance,
 * the distance is smoothed and gives the height of the focus, and m_CameraPosition goes a share of
 * the way to m_OriginPosition. HandleRaysHitPush starts from m_CameraPosition and leaves a place
 * in front of walls in m_OcclusionAvoidPosition. UpdateNavRot and CameraStateUpdate supply
 * m_BeginNavRotation and m_State, on which the turning and the share depend. The target must be
 * there before these run.
 */
namespace Client;

/// <summary>Where the camera goes in each frame.</summary>
public partial class FollowCamera
{
    private const string WallTag = "CameraCollider";
    /// <summary>
    /// A follow speed: a frame of one millisecond already makes it a share of 1, the whole way.
    /// </summary>
    private const float AtOnce = 1000;

    /// <summary>Behind a hero who runs by himself, or rides a race, the camera swings round to look where he goes.</summary>
    private void UpdateNavRot() => m_BeginNavRotation = navTimeLate.Value <= 0
        && target!.GetOwner() is SceneActor runner && !IsDrivenByAi(runner)
        && (runner.attributeComponent.IsNav || (RideMatchSys.IsOnCourse && runner.StateType == ActorStateType.Move));

    private void CameraStateUpdate()
    {
        var state = (target!.GetOwner() as SceneActor)?.StateType ?? 0;
        if (state == m_lastStateInt)
        {
            return;
        }
        m_lastStateInt = state;
        m_State = state switch
        {
            ActorStateType.Idle => CameraState.IdleFollow,
            ActorStateType.Move => CameraState.RunFollow,
            _ => CameraState.SkillFollow,
        };
        if (m_State == CameraState.IdleFollow)
        {
            // Turn raises the speed to AtOnce for its glides; coming to rest brings the usual one
            // back.
            m_FollowLerpSpeed = UsualFollowSpeed;
        }
    }

    private void FollowUpdate()
    {
        var time = Clock.Delta;
        m_CurMaxDistanceToTarget = Math.Clamp(m_CurMaxDistanceToTarget, m_MinDistanceToTargetFree, m_MaxDistanceToTargetFree);
        m_OriginDistanceToTarget = Math.Clamp(m_OriginDistanceToTarget, m_MinDistanceToTargetFree, m_CurMaxDistanceToTarget);
        // Done once per request: it keeps the present view for the way back, and looks against the
        // hero's forward to get the view of his face. It has to come before Turn, which glides to
        // these angles.
        if (saveOriginCameraPara)
        {
            (saveOriginCameraPara, m_looksAtFace) = (false, true);
            (m_OriginDistanceToTarget_2, m_OriginEulerAngles_2) = (m_OriginDistanceToTarget, Fold(Geometry.Angles(Node.Rotation)));
            var ahead = ActorManager.Instance.GetHeroActor()?.viewComponent.forward ?? Vector3.UnitZ;
            m_FixedEulerAngles_2 = Fold(Geometry.Angles(Geometry.Look(-ahead)));
        }
        Turn(time);
        // Only after Turn, which compares the two to notice a change to DefaultVisual.
        m_LastVisualType = m_VisualType;
        m_CurrentDistance = Geometry.Lerp(m_CurrentDistance, m_OriginDistanceToTarget, time * Camera_PushLerpSpeed);
        var range = m_MaxDistanceToTargetFree - m_MinDistanceToTargetFree;
        // At the greatest distance the share is 0, at the least it is 1, so the focus moves to
        // m_MaxtargetCenterHight as the camera comes near. Equal limits give 0 instead of a
        // division by zero.
        m_targetCenterHight = Geometry.Lerp(
            m_MintargetCenterHight, m_MaxtargetCenterHight, range > 0 ? (m_MaxDistanceToTargetFree - m_CurrentDistance) / range : 0);

        m_OriginPosition = Focus - (m_CurrentDistance * Vector3.Transform(Vector3.UnitZ, Geometry.Rotation(m_CameraEulerAngles))) + m_Zoom + m_Translate;
        const float FarAway = 30;
        if (Vector3.DistanceSquared(Node.Position, target!.position) > FarAway * FarAway)
        {
            // From more than 30 away the camera is set down near the target, instead of gliding
            // all the way.
            m_CameraPosition = target.position - (m_OriginDistanceToTarget * Node.Forward);
        }
        const float RunningSpeed = 50;
        // The order matters. A runner in DefaultVisual is followed even during a shift, with a
        // share of 0.5 for 0.01 seconds. Otherwise a shift gives 0, because TranslateUpdate moves
        // m_CameraPosition itself, and the player's own views give 1, so they don't lag.
        var share = m_State == CameraState.RunFollow && m_VisualType == VisualType.DefaultVisual ? time * RunningSpeed
            : m_IsTranslating ? 0
            : m_IsMouseDrag || m_VisualType is VisualType.FreeVisual or VisualType.FixedCurrent ? 1
            : time * m_FollowLerpSpeed;
        m_CameraPosition = Geometry.Lerp(m_CameraPosition, m_OriginPosition, share);
    }

    private Vector3 Focus => target!.position + (Vector3.UnitY * m_targetCenterHight);

    /// <summary>
    /// The first case that fits wins. m_OriginEulerAngles is the wanted turn and
    /// m_CameraEulerAngles the one in use; the glides and the run set both, so no turn is left over
    /// when they end.
    /// </summary>
    private void Turn(float time)
    {
        if (m_VisualType == VisualType.DefaultVisual)
        {
            if (m_LastVisualType != VisualType.DefaultVisual)
            {
                m_FollowLerpSpeed = AtOnce;
            }
            // This view has a place of its own, and doesn't go back to where the wardrobe found it.
            recoverFollowCamera = m_looksAtFace = false;
            GlideTo(m_FixedEulerAngles, m_FixedDistance, time);
        }
        else if (m_VisualType == VisualType.LockWaiguanVisual)
        {
            m_FollowLerpSpeed = AtOnce;
            GlideTo(m_FixedEulerAngles_2, m_FixedDistance_2, time);
            if (Arrived(m_FixedEulerAngles_2, m_FixedDistance_2))
            {
                m_VisualType = VisualType.FreeVisual;
            }
        }
        else if (recoverFollowCamera)
        {
            m_FollowLerpSpeed = AtOnce;
            GlideTo(m_OriginEulerAngles_2, m_OriginDistanceToTarget_2, time);
            recoverFollowCamera = m_looksAtFace = !Arrived(m_OriginEulerAngles_2, m_OriginDistanceToTarget_2);
            if (!recoverFollowCamera)
            {
                // It has turned sooner than it has moved away.
                m_CurMaxDistanceToTarget = m_OriginDistanceToTarget = m_OriginDistanceToTarget_2;
            }
        }
        else if (m_BeginNavRotation)
        {
            // In a race the player steers by it: W with A or D rides a wide curve, A or D alone a narrow one.
            const float RaceTurnSpeed = 0.8f;
            var present = Geometry.Angles(Node.Rotation);
            var yaw = TarvoTools.LerpAngleClamp(present.Y, target!.EulerAngle.Y,
                time * (RideMatchSys.IsOnCourse ? RaceTurnSpeed : Camera_BackToFixedSpeed - 0.5f),
                Camera_NavLerpToFixedAngleMinSpeed, Camera_NavLerpToFixedAngleMaxSpeed);
            m_CameraEulerAngles = m_OriginEulerAngles = Fold(present with { Y = yaw });
        }
        else if (Partner is { } partner)
        {
            StepAside(partner, time);
        }
        else
        {
            m_CameraEulerAngles = Geometry.Lerp(m_CameraEulerAngles, m_OriginEulerAngles, time * m_RotateLerpSpeed);
        }
    }

    private void GlideTo(Vector3 angles, float distance, float time)
    {
        m_CameraEulerAngles = m_OriginEulerAngles = Fold(TarvoTools.LerpAngle(Geometry.Angles(Node.Rotation), angles,
            time * Camera_BackToFixedSpeed, Camera_LerpToFixedAngleMinSpeed, Camera_LerpToFixedAngleMaxSpeed));
        m_OriginDistanceToTarget = Geometry.Lerp(m_OriginDistanceToTarget, distance, time * m_DistanceLerpSpeed);
        if (m_OriginDistanceToTarget != distance)
        {
            // The limit goes along, or FollowUpdate would cut the distance back: with a limit of
            // 5, a glide to 10 that had reached 5.5 would be at 5 again in the next frame.
            m_CurMaxDistanceToTarget = m_OriginDistanceToTarget;
        }
    }

    /// <summary>
    /// On the way out the distance passes at once, as 3 - 8 = -5 is less than 1, and only the turn
    /// is waited for.
    /// </summary>
    private static bool Arrived(Vector3 angles, float distance) =>
        m_OriginDistanceToTarget - distance < 1 && Vector3.Distance(m_OriginEulerAngles, angles) < 1;

    /// <summary>Moves the camera in front of walls between it and the hero.</summary>
    private void HandleRaysHitPush()
    {
        m_isRayhitPush = false;
        // Set before the return below, since ShakingUpdate swings around it in DefaultVisual too.
        m_OcclusionAvoidPosition = m_CameraPosition;
        if (m_VisualType == VisualType.DefaultVisual || m_Camera == null)
        {
            return;
        }
        // However near the wall: a camera inside it would show nothing else.
        const float Nearest = 0.5f;
        // The lower corners of the picture are the first to dip into a wall.
        var side = m_BottomEdgeOffset * m_Camera.Aspect;
        var wall = WallBehind(new(side, -m_BottomEdgeOffset, 0));
        if (WallBehind(new(-side, -m_BottomEdgeOffset, 0)) is var other && other.Distance < wall.Distance)
        {
            wall = other;
        }
        // Right in front of a house the hero would fill the picture. The house fades instead.
        const float TooNear = 3;
        // A wall at 4 and a near plane of 0.3 give 3.7. Without a wall the distance is infinite
        // and the next test fails, so the camera stays.
        var distance = Math.Max(wall.Distance - m_Camera.Near, Nearest);
        if (distance < m_OriginDistanceToTarget && !(distance < TooNear && wall.CanFade))
        {
            m_OcclusionAvoidPosition = Focus - (Node.Forward * distance);
            // CanFade reads this, so that FadeUpTo doesn't fade a house while walls push the
            // camera.
            m_isRayhitPush = true;
        }
    }

    private (float Distance, bool CanFade) WallBehind(Vector3 corner)
    {
        const int Solid = 1 << LayerConstants.Ground | 1 << LayerConstants.Building;
        var start = Focus + Vector3.Transform(corner, Node.Rotation);
        // Looks backwards from the focus, moved to the corner. The first hit with the tag counts,
        // and ground without it is passed over. Only the Building layer can fade, because FadeUpTo
        // looks at no other.
        var count = Physics.RayAll(start, -Node.Forward, _walls, m_MaxDistanceToTargetFree, Solid, triggers: false);
        for (var i = 0; i < count; i++)
        {
            if (_walls[i].Node.Tag == WallTag)
            {
                return (_walls[i].Distance, _walls[i].Node.Layer == LayerConstants.Building);
            }
        }
        return (float.PositiveInfinity, false);
    }

    private static bool IsDrivenByAi(SceneActor actor) => actor.GetActorComponent<ActorAIComponent>() is { EnableAI: true };

    /// <summary>
    /// Takes each angle as its difference from 0, so that Arrived compares angles of one form.
    /// </summary>
    private static Vector3 Fold(Vector3 angles) =>
        new(Geometry.AngleDifference(0, angles.X), Geometry.AngleDifference(0, angles.Y), Geometry.AngleDifference(0, angles.Z));
}
