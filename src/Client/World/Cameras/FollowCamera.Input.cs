/*
 * Turns the wishes of the player and the map into the view that the camera should take. Init runs
 * ReadSettings before RegisterEvents, so speeds and distances are known before the first event
 * arrives. Most handlers write only the wanted view, the static m_OriginDistanceToTarget and
 * m_OriginEulerAngles, while HandleResetCamera copies it onto the present view and so jumps there.
 * m_CurMaxDistanceToTarget remembers the distance that Tilt goes back to after a low angle.
 */
namespace Client;

/// <summary>What the player and the map ask of the camera.</summary>
public partial class FollowCamera
{
    // Degrees for each pixel, and the band of low angles in which tilting also brings the camera nearer.
    private float Camera_XRotateSpeed, Camera_YRotateSpeed, Camera_YRotatePushSpeed, Camera_MaxAngel, Camera_MinAngel, Camera_PushStartAngle;

    // How fast things glide, and the least and largest steps of angles in a frame.
    private float Camera_BackToFixedSpeed, Camera_TouchStartRotateLerpSpeed, Camera_TouchEndRotateLerpSpeed, Camera_PushLerpSpeed;
    private float Camera_NavLerpToFixedAngleMinSpeed, Camera_NavLerpToFixedAngleMaxSpeed;
    private float Camera_LerpToFixedAngleMinSpeed, Camera_LerpToFixedAngleMaxSpeed;
    /// <summary>
    /// Camera_FreeVisualMinDistance is the floor for the distance when Tilt shortens it.
    /// Camera_StartNavRotTime is what navTimeLate is set to by a drag or the start of navigation.
    /// </summary>
    private float Camera_TwoFingerPushSpeed, Camera_FreeVisualMinDistance, Camera_StartNavRotTime;

    // How far away the game's own view is.
    private float m_NormalFixedDistance, m_FightingFixedDistance, m_BossFightFixedDistance;

    /// <summary>Ends all movement of the camera.</summary>
    /// <param name="backDefaltAngle">Take the view that the map gives, or else the wanted one.</param>
    public void HandleResetCamera(bool backDefaltAngle)
    {
        // With false the wanted view is taken as it stands, so a caller has to set it first, as
        // HandleInitCameraAngle does.
        if (backDefaltAngle)
        {
            (m_OriginDistanceToTarget, m_OriginEulerAngles) = (m_FixedDistance, m_FixedEulerAngles);
        }
        (m_CurrentDistance, m_CameraEulerAngles) = (m_OriginDistanceToTarget, m_OriginEulerAngles);
        // Turned here at once, or the new angles would show only after the next OnLateFrame.
        Node.Rotation = Geometry.Rotation(m_CameraEulerAngles);
        // Zoom, shift and shaking that are still under way would otherwise go on from the new
        // view.
        m_Zoom = default;
        m_TranslateDistance = 0;
        m_LeftShakingTime = 0;
        m_State = CameraState.IdleFollow;
    }

    /// <summary>The view at the entry into a map.</summary>
    /// <param name="initType">0 for the map's own, 1 for the one that was saved, 3 and 4 for one behind the hero.</param>
    public void HandleInitCameraAngle(int initType)
    {
        const int Usual = 0, Saved = 1, Battle = 3, Race = 4, RaceDistance = 911109;
        // Pitch and yaw decide alone: (0, 0, 5) counts as no angles. m_FixedEulerAngles is static
        // and then keeps what it had, even from an earlier map.
        if (LoadingState.m_reqmap?.m_CameraEulerAngles is { } angles && (angles.x, angles.y) != (0, 0))
        {
            m_FixedEulerAngles = new(angles.x, angles.y, angles.z);
        }
        switch (initType)
        {
            case Usual:
                HandleResetCamera(true);
                break;
            case Saved:
                // The type of view is restored along with angles and distance. The reset gets
                // false, because true would overwrite them with the fixed view.
                var maps = MapMgr.Instance;
                (m_OriginEulerAngles, m_OriginDistanceToTarget, m_VisualType) =
                    (maps.m_DefaltCamAngles, maps.m_DefaltCamDistance, maps.m_DefaltVisualType);
                HandleResetCamera(false);
                break;
            // CheckTarget takes the hero if nobody is followed yet. Without one the case doesn't
            // match and the wanted view stays, so target is not null below.
            case Battle or Race when CheckTarget():
                if (initType == Race)
                {
                    m_FixedDistance = ConstantsData.GetValue(RaceDistance);
                }
                // Pitch comes from the fixed view and yaw from the target: (41, -136, 0) with a
                // target turned to 90 gives 41 and 90.
                m_OriginEulerAngles = Fold(m_FixedEulerAngles with { Y = target!.EulerAngle.Y });
                m_OriginDistanceToTarget = m_FixedDistance;
                HandleResetCamera(false);
                break;
        }
    }

    /// <summary>Something began or ended that asks for another distance, when the player leaves that to the game.</summary>
    public void HandleDefaultCameraDistance(DefaultCameraDistance type)
    {
        const float Fast = 20, SecondsOfHaste = 3;
        // Leaves before anything is written, so m_FixedDistance keeps its value too.
        if (m_VisualType == VisualType.FreeVisual || MapBase.IsStory(MapMgr.Instance.CurrentMapType))
        {
            return;
        }
        m_FixedDistance = type switch
        {
            DefaultCameraDistance.Boss => m_BossFightFixedDistance,
            DefaultCameraDistance.Fight => m_FightingFixedDistance,
            _ => m_NormalFixedDistance,
        };
        // A fight raises the speed at once. The other types, Boss included, keep the speed in
        // force for three more seconds, so the way back from a fight also begins at 20.
        if (type == DefaultCameraDistance.Fight)
        {
            m_DistanceLerpSpeed = Fast;
        }
        else
        {
            TimerSys.Instance.AddTimerEventByLeftTime(CalmDown, SecondsOfHaste);
        }
        // The remembered distance must change too, or a later tilt above Camera_PushStartAngle
        // would bring the old one back.
        m_CurMaxDistanceToTarget = m_OriginDistanceToTarget = m_FixedDistance;
    }

    /// <summary>The player drags the picture.</summary>
    /// <param name="isDrag">False when he lets go.</param>
    /// <param name="rotation">Pixels to the right and up.</param>
    public void HandleRotationCameraAngle(bool isDrag, Vector2 rotation)
    {
        if (m_VisualType == VisualType.DefaultVisual)
        {
            return;
        }
        // Set before the return below, so that the delay starts afresh on release as well.
        navTimeLate.Value = Camera_StartNavRotTime;
        m_IsMouseDrag = isDrag;
        m_RotateLerpSpeed = isDrag ? Camera_TouchStartRotateLerpSpeed : Camera_TouchEndRotateLerpSpeed;
        // Letting go changes the delay, the flag and the glide speed; the rotation that comes with
        // it is ignored.
        if (!isDrag)
        {
            return;
        }
        var wanted = m_OriginEulerAngles;
        // FixedCurrent lets the player turn but not tilt. In the other types Tilt may also change
        // the wanted distance, besides the pitch that it returns.
        if (m_VisualType != VisualType.FixedCurrent)
        {
            wanted.X = Tilt(wanted.X, rotation.Y);
        }
        // Yaw has no limit and isn't folded here: at 0.2 degrees a pixel, 100 pixels to the right
        // take 350 to 370. Roll becomes 0.
        m_OriginEulerAngles = new(wanted.X, wanted.Y + (rotation.X * Camera_XRotateSpeed), 0);
    }

    /// <summary>Nearer to the hero for a positive step.</summary>
    public void HandlePushOrPullCamera(float deltaAxis)
    {
        // While m_isRayhitPush is set, going farther is refused but coming nearer still works.
        if (m_VisualType is VisualType.DefaultVisual or VisualType.FixedCurrent || (deltaAxis < 0 && m_isRayhitPush))
        {
            return;
        }
        // Both lose the same amount, so a distance shortened by a low tilt keeps its gap to the
        // remembered one. At speed 2, a step of 0.5 takes 12 and 9 to 11 and 8.
        m_CurMaxDistanceToTarget -= Camera_TwoFingerPushSpeed * deltaAxis;
        m_OriginDistanceToTarget -= Camera_TwoFingerPushSpeed * deltaAxis;
    }

    /// <summary>
    /// The start of navigation renews the delay just as a drag does; its end leaves the delay
    /// alone.
    /// </summary>
    public void HandleStartNav(bool isNav)
    {
        if (isNav)
        {
            navTimeLate.Value = Camera_StartNavRotTime;
        }
    }

    /// <summary>The new pitch. Below a certain angle the camera also comes nearer, so that it doesn't sink into the ground.</summary>
    private float Tilt(float pitch, float drag)
    {
        const float Inside = 0.1f;
        // Dragging up lowers the pitch. The speed depends on the pitch before the drag, so one
        // that crosses Camera_PushStartAngle counts wholly at the speed of the side where it
        // began.
        pitch -= drag * (pitch > Camera_PushStartAngle ? Camera_YRotateSpeed : Camera_YRotatePushSpeed);
        if (pitch >= Camera_MaxAngel)
        {
            return Camera_MaxAngel - Inside;
        }
        if (pitch > Camera_PushStartAngle)
        {
            // Above the band the full distance returns in one step, whatever the small steps
            // within the band have left.
            m_OriginDistanceToTarget = m_CurMaxDistanceToTarget;
            return pitch;
        }
        var band = Camera_PushStartAngle - Camera_MinAngel;
        // An empty band would make the share below a division by zero, so the distance is then
        // left as it is.
        if (band > 0)
        {
            // The whole band covers the whole way from the remembered distance to the least one.
            // With a band of 20 degrees and distances of 12 and 4, a drag worth 5 degrees comes
            // nearer by 5 * 8 / 20 = 2. Dragging down lengthens it at the same rate.
            m_OriginDistanceToTarget = Math.Max(
                m_OriginDistanceToTarget - (drag * Camera_YRotatePushSpeed * (m_CurMaxDistanceToTarget - Camera_FreeVisualMinDistance) / band),
                Camera_FreeVisualMinDistance);
        }
        // The pitch stops here, but dragging on still shortens the distance above until it reaches
        // its floor.
        return Math.Max(pitch, Camera_MinAngel + Inside);
    }

    /// <summary>
    /// Called by the timer from HandleDefaultCameraDistance; it ends the haste of a fight.
    /// </summary>
    private void CalmDown() => m_DistanceLerpSpeed = Camera_BackToFixedSpeed;

    /// <summary>
    /// Belongs to Init, once for each entry into a map; OnDestroyed ends it with RemoveHander.
    /// </summary>
    private void RegisterEvents()
    {
        var events = EventSys.Instance;
        events.AddHandler(Event.ResetMainCamera, HandleResetCamera);
        events.AddHandler(Event.SetDefaultCameraDistance, OnDistance);
        events.AddHandler(Event.RotationCameraAngle, OnRotation);
        events.AddHandler(Event.PushOrPullCamera, OnPushOrPull);
        events.AddHandler(Event.UI_Msg_ChangeNavState, HandleStartNav);
        events.AddHandler(Event.InitCameraAngle, OnInitAngle);
        events.AddHandler(Event.MSG_ChangeCameraFollowTarget, OnTarget);
    }

    private void OnDistance(DefaultCameraDistance distance) =>
        HandleDefaultCameraDistance(distance);

    private void OnRotation(bool isDrag, Vector2 way) =>
        HandleRotationCameraAngle(isDrag, way);

    private void OnPushOrPull(float axis) => HandlePushOrPullCamera(axis);

    private void OnInitAngle(int type) => HandleInitCameraAngle(type);

    /// <summary>
    /// CheckTarget looks for the hero only while target is null, so whoever is set here stays
    /// followed in the next frames.
    /// </summary>
    private void OnTarget(ActorViewComponent view) => target = view;

    /// <summary>
    /// Must come early in Init, which right afterwards takes its first glide speed from
    /// Camera_BackToFixedSpeed and its first distance from m_NormalFixedDistance.
    /// </summary>
    private void ReadSettings()
    {
        Camera_XRotateSpeed = ConstantsData.GetValue(EnumConstants.Camera_XRotateSpeed);
        Camera_YRotateSpeed = ConstantsData.GetValue(EnumConstants.Camera_YRotateSpeed);
        Camera_YRotatePushSpeed = ConstantsData.GetValue(EnumConstants.Camera_YRotatePushSpeed);
        Camera_MaxAngel = ConstantsData.GetValue(EnumConstants.Camera_MaxAngel);
        Camera_MinAngel = ConstantsData.GetValue(EnumConstants.Camera_MinAngel);
        Camera_PushStartAngle = ConstantsData.GetValue(EnumConstants.Camera_PushStartAngle);
        Camera_BackToFixedSpeed = ConstantsData.GetValue(EnumConstants.Camera_BackToFixedSpeed);
        // No drag has chosen a speed yet, so turning begins with the one that a drag would set.
        m_RotateLerpSpeed = Camera_TouchStartRotateLerpSpeed = ConstantsData.GetValue(EnumConstants.Camera_TouchStartRotateLerpSpeed);
        Camera_TouchEndRotateLerpSpeed = ConstantsData.GetValue(EnumConstants.Camera_TouchEndRotateLerpSpeed);
        Camera_PushLerpSpeed = ConstantsData.GetValue(EnumConstants.Camera_PushLerpSpeed);
        Camera_NavLerpToFixedAngleMinSpeed = ConstantsData.GetValue(EnumConstants.Camera_NavLerpToFixedAngleMinSpeed);
        Camera_NavLerpToFixedAngleMaxSpeed = ConstantsData.GetValue(EnumConstants.Camera_NavLerpToFixedAngleMaxSpeed);
        Camera_LerpToFixedAngleMinSpeed = ConstantsData.GetValue(EnumConstants.Camera_LerpToFixedAngleMinSpeed);
        Camera_LerpToFixedAngleMaxSpeed = ConstantsData.GetValue(EnumConstants.Camera_LerpToFixedAngleMaxSpeed);
        Camera_TwoFingerPushSpeed = ConstantsData.GetValue(EnumConstants.Camera_TwoFingerPushSpeed);
        Camera_OcclusionAlpha = ConstantsData.GetValue(EnumConstants.Camera_OcclusionAlpha);
        Camera_FreeVisualMinDistance = ConstantsData.GetValue(EnumConstants.Camera_FreeVisualMinDistance);
        Camera_StartNavRotTime = ConstantsData.GetValue(EnumConstants.Camera_StartNavRotTime);
        m_NormalFixedDistance = ConstantsData.GetValue(EnumConstants.Camera_FixedVisualNormalDistance);
        m_FightingFixedDistance = ConstantsData.GetValue(EnumConstants.Camera_FixedVisualFightingDistance);
        m_BossFightFixedDistance = ConstantsData.GetValue(EnumConstants.Camera_FixedVisualBossDistance);
    }
}
