namespace Client;

public delegate void MoveCameraEndCallBack();

/// <summary>
/// The camera that rides with the hero and shows scripted moves: shots of stories, the flight of the strongest skills. While it plays, the
/// camera behind the hero is off. All is asked for by events.
/// </summary>
public sealed class MoveCameraEvent : ScriptedCamera
{
    /// <summary>Moves with this in their names are skills: they have a speed of their own, and end when something else begins.</summary>
    private const string SkillMove = "wushuang";

    private const float End = 0.99f;

    /// <summary>Skills are used in a throng: whoever stands so near to their camera is not drawn, or he would hide the hero.</summary>
    private const float Elbowroom = 2.5f;

    /// <summary>So near, a skill's camera looks into the hero's face, and whoever fights him stands between them: the others are not drawn.</summary>
    private const float CloseUp = 6.5f;

    private const int Others = 1 << LayerConstants.Player | 1 << LayerConstants.Enemy | 1 << LayerConstants.Weapon;

    /// <summary>What stays to be seen when a skill hides the scene.</summary>
    private const int Fighters = Others | 1 << LayerConstants.Fx | 1 << LayerConstants.SafeArea;

    private const int Widgets = 1 << LayerConstants.UI | 1 << LayerConstants.Hidden;

    private static Camera? m_currentCamera;
    private static Node? m_currentTransform;
    private static MoveCameraEvent? m_moveCamera;
    private static MoveCameraEndCallBack? s_callBack;

    private int m_mainCameraCullMask;
    private int m_startCameraCullMask;
    private float m_startFieldOfView;

    /// <summary>How near the camera sees otherwise, while a skill's move plays.</summary>
    private float? _otherNear;

    private PostprocessChainBehavior? m_PostprocessChainBehavior;
    private bool m_resetOnEnd = true;
    private float m_playAnimSpeed = 1;

    /// <summary>The others know that a move is under way.</summary>
    private bool m_isStartCameraAnim;

    private bool m_isPlayingCameraAnim;

    /// <summary>How a move ends.</summary>
    /// <param name="needSmooth">The picture glides back to the camera behind the hero.</param>
    /// <param name="resetOnEnd">That camera takes over; or else the last picture stays until somebody ends it.</param>
    public readonly record struct CameraMoveParams(bool needSmooth, bool resetOnEnd);

    /// <summary>Runs once at the end of the present move. Another one in its place lets the first run at once.</summary>
    public static MoveCameraEndCallBack? m_callBack
    {
        get => s_callBack;
        set
        {
            var last = s_callBack;
            s_callBack = null;
            last?.Invoke();
            s_callBack = value;
        }
    }

    private static Camera? Follower => FollowCamera.m_Camera is { IsDestroyed: false } camera ? camera : null;

    public static Camera? GetCurrentCamera() => m_currentCamera;

    public static Node? GetCurrentTransform() => m_currentTransform;

    public static MoveCameraEvent? GetCurrentMoveCameraEvent() => m_moveCamera;

    /// <summary>Gets ready, as soon as there is a camera to take over from.</summary>
    public void Init(Node? player)
    {
        if (Camera.Main != null)
        {
            InitData();
        }
        else
        {
            GameRoot.StartMonoCoroutine(InitLater());
        }
        m_currentTransform = Node;
    }

    public void ResetCamera() => Init(null);

    /// <summary>Plays a move.</summary>
    /// <param name="animName">The state of the animator; empty to go back to the camera behind the hero.</param>
    /// <param name="cameraMoveParams">A <see cref="CameraMoveParams"/>, or a bool for its first part alone.</param>
    public void MoveCamera(string animName, object? cameraMoveParams)
    {
        if (m_currentAnimName.Contains(SkillMove) && m_animator?.Status.Is(m_currentAnimName) == true)
        {
            m_callBack = null;
            m_camera?.Node.GetBelow<ActorEffectController>()?.SetUnActiveParticle();
        }
        Reset();
        if (m_camera == null || m_animator == null)
        {
            return;
        }
        m_camera.Node.Tag = "MainCamera";
        if (animName.Length > 0)
        {
            Begin(animName, m_camera, m_animator);
            (m_needSmooth, m_resetOnEnd) = cameraMoveParams switch
            {
                bool needSmooth => (needSmooth, true),
                CameraMoveParams wish => (wish.needSmooth, wish.resetOnEnd),
                _ => (false, true),
            };
        }
        InitSunShare();
    }

    /// <summary>Skips the rest of a move, if it is still the present one.</summary>
    public void MoveCameraToEnd(string name)
    {
        if (name == m_currentAnimName)
        {
            Reset();
        }
    }

    /// <summary>How fast the moves of skills play.</summary>
    public void SetMoveCameraSpeed(float animSpeed) => m_playAnimSpeed = animSpeed;

    public void SceneTriggerClearCaemra()
    {
        EventSys.Instance?.AddEvent(Event.MoveCameraEnd, m_currentAnimName);
        Reset();
    }

    /// <summary>A skill has ended that had hidden the scene.</summary>
    public void HandleCullingCameraEnd()
    {
        if (m_camera != null)
        {
            m_camera.Clear = CameraClear.Sky;
        }
        Reset();
    }

    protected override void OnWake()
    {
        m_moveCamera = this;
        if (EventSys.Instance is not { } events)
        {
            InitData();
            return;
        }
        events.AddHandler(Event.CameraReset, OnCameraReset);
        events.AddHandler(Event.MoveCamera, OnMoveCamera);
        events.AddHandler(Event.MoveCamera_ToEnd, MoveCameraToEnd);
        events.AddHandler(Event.GamePause, HandlePause);
        events.AddHandler(Event.CullingCameraStart, OnCullingStart);
        events.AddHandler(Event.CullingCameraEnd, HandleCullingCameraEnd);
        events.AddHandler(Event.MoveCameraPlayAnimSpeed, OnSpeed);
        events.AddHandler(Event.UI_Msg_PeerlessEnd, OnPeerlessEnd);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // The hero may go in the middle of a move, and his camera before this; the player must still see something.
        if (m_camera is not null && Follower is { } follower)
        {
            (follower.Enabled, follower.LayerMask) = (true, m_mainCameraCullMask);
        }
    }

    protected override void OnLateFrame()
    {
        if (_otherNear != null && m_camera != null)
        {
            var isCloseUp = Vector3.Distance(m_camera.Node.Position, Node.Position + Vector3.UnitY) < CloseUp;
            m_camera.LayerMask = isCloseUp ? m_camera.LayerMask & ~Others : m_camera.LayerMask | Others;
        }
        if (m_animator == null || Camera.Main == null || m_animator.Status is var move && (move.Is(IdleState) || move.Time < End))
        {
            return;
        }
        m_callBack = null;
        if (m_needSmooth)
        {
            GlideBack();
        }
        else if (m_isPlayingCameraAnim)
        {
            m_isPlayingCameraAnim = false;
            if (m_resetOnEnd)
            {
                Reset();
            }
            EventSys.Instance?.AddEvent(Event.MoveCameraEnd, m_currentAnimName);
        }
    }

    /// <summary>The light shafts of the scene belong to the camera that shows it.</summary>
    private void InitSunShare()
    {
        if ((m_PostprocessChainBehavior ??= m_camera?.Node.Get<PostprocessChainBehavior>()) is { m_PostprocessChain: not null } lens)
        {
            var glows = QualitySys.Instance.CheckEnableCameraEffect(CameraEffectType.Bloom);
            lens.Enabled = m_camera!.Enabled;
            lens.ShareSun(glows);
            lens.TogglePostprocess<BloomPostprocess>(glows);
        }
    }

    private IEnumerator InitLater()
    {
        while (Camera.Main == null)
        {
            yield return null;
        }
        if (!IsDestroyed)
        {
            InitData();
        }
    }

    private void InitData()
    {
        m_animator = Node.GetBelow<Animator>(withInactive: true);
        m_currentCamera = m_camera = Node.GetBelow<Camera>(withInactive: true);
        m_playAnimSpeed = 1;
        if (m_camera != null)
        {
            m_startCameraCullMask = m_camera.LayerMask & ~Widgets;
            m_startFieldOfView = m_camera.FieldOfView;
        }
        if (Follower is { } follower)
        {
            m_mainCameraCullMask = follower.LayerMask;
        }
        Reset();
    }

    private void Reset()
    {
        BackToIdle();
        s_callBack = null;
        m_isPlayingCameraAnim = false;
        if (m_camera != null)
        {
            (m_camera.LayerMask, m_camera.FieldOfView, m_camera.Near) = (m_startCameraCullMask, m_startFieldOfView, _otherNear ?? m_camera.Near);
            _otherNear = null;
        }
        if (Follower is { } follower)
        {
            follower.Enabled = true;
        }
        if (m_isStartCameraAnim)
        {
            m_isStartCameraAnim = false;
            EventSys.Instance?.AddEvent(Event.MoveCameraState, true);
        }
        m_PostprocessChainBehavior?.Enabled = true;
    }

    private void Begin(string animName, Camera camera, Animator animator)
    {
        m_isStartCameraAnim = m_isPlayingCameraAnim = true;
        EventSys.Instance?.AddEvent(Event.MoveCameraState, false);
        m_currentAnimName = animName;
        Log.Info($"[Anim Name]{animName}");
        if (animName.Contains(SkillMove))
        {
            (_otherNear, camera.Near) = (camera.Near, Elbowroom);
        }
        else
        {
            m_playAnimSpeed = 1;
        }
        camera.Enabled = true;
        animator.Speed = m_playAnimSpeed;
        animator.Play(animName);
        if (Follower is { } follower)
        {
            follower.Enabled = false;
        }
    }

    private void OnCameraReset()
    {
        m_callBack = null;
        Reset();
    }

    private void OnMoveCamera(string? name, object? end) => MoveCamera(name ?? "", end);

    private void OnCullingStart()
    {
        if (m_camera != null)
        {
            (m_camera.Clear, m_camera.LayerMask) = (CameraClear.Color, Fighters);
        }
    }

    private void OnSpeed(float? speed) => SetMoveCameraSpeed(speed ?? 1);

    private void OnPeerlessEnd() => SetMoveCameraSpeed(1);
}
