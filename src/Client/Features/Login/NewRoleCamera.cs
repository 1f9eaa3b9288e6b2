namespace Client;

/// <summary>
/// Moves the camera before which a new hero stands: it plays a move for each show, tells when that is over, and lets the player come
/// nearer in between.
/// </summary>
public sealed class NewRoleCamera : Component
{
    public const string IdleState = "male_knife_create_idle";

    private static readonly Vector3 m_orginPos = default;
    private static readonly Vector3 m_maxNearPos = new(0.44f, 0.45f, -1.17f);
    private static readonly Vector3 m_orginRotation = default;
    private static readonly Vector3 m_maxRotation = new(2.75f, -3.94f, 0.3f);

    public float m_maxRadius = 0.39f;
    public float m_orginRadius = 0.75f;
    public float m_PushOrPullSpeed = 1;

    /// <summary>How far the camera has come: from 0, where it begins, to 1, near the hero.</summary>
    private float m_curProcess;

    private bool m_isPlaying;
    private Animator? m_animator;
    private CapsuleCollider? m_capsuleCollider;
    private string m_currentAnimation = "";
    private float m_animationNornal = 1;

    /// <summary>No move is under way.</summary>
    public bool IsIdle
    {
        get
        {
            var status = m_animator?.Status ?? default;
            return (status.Name == IdleState && !m_isPlaying) || (status.Name == m_currentAnimation && status.Time >= m_animationNornal);
        }
    }

    /// <summary>Puts the camera where the progress says, and makes the hero as easy to hit as he looks.</summary>
    public void MoveToRotaion()
    {
        m_curProcess = Math.Clamp(m_curProcess, 0, 1);
        Node.LocalPosition = Vector3.Lerp(m_orginPos, m_maxNearPos, m_curProcess);
        Node.LocalAngles = Vector3.Lerp(m_orginRotation, m_maxRotation, m_curProcess);
        if (m_capsuleCollider is { IsDestroyed: false })
        {
            m_capsuleCollider.Radius = m_orginRadius + ((m_maxRadius - m_orginRadius) * m_curProcess);
        }
    }

    protected override void OnWake()
    {
        m_animator = Node.GetBelow<Animator>(withInactive: true);
        m_capsuleCollider = Scenes.Find("Player_pos")?.Get<CapsuleCollider>();
        EventSys.Instance.AddHandler(Event.PushOrPullCamera, HandlePushOrDrag);
        EventSys.Instance.AddHandler(Event.CameraPlayAnimation, HandlePlayAnimation);
    }

    protected override void OnDestroyed() => EventSys.Instance?.RemoveHander(this);

    protected override void OnFrame()
    {
        if (Input.Wheel != 0)
        {
            EventSys.Instance.AddEventNow(Event.PushOrPullCamera, Input.Wheel * FightInput.WheelStep);
        }
        if (m_isPlaying && IsIdle)
        {
            m_isPlaying = false;
            EventSys.Instance.AddEventNow(Event.NewRole_CameraAnimationFinish);
        }
    }

    private void HandlePlayAnimation(string name, float end)
    {
        m_animator?.Play(name, 0.01f);
        (m_currentAnimation, m_curProcess, m_animationNornal) = (name, 0, end);
        TimerSys.Instance.AddFrameEvtByLeftFrame(() => m_isPlaying = true, 1);
        MoveToRotaion();
    }

    private void HandlePushOrDrag(float amount)
    {
        if (IsIdle)
        {
            m_curProcess += amount * m_PushOrPullSpeed;
            MoveToRotaion();
        }
    }
}
