namespace Client;

/// <summary>A camera that rides with somebody other than the hero, for moves that show him.</summary>
public sealed class NPCMoveCameraEvent : ScriptedCamera
{
    private const float FieldOfView = 29;

    private double m_currentAnimStartTime;

    /// <summary>Runs once at the end of a move.</summary>
    public static MoveCameraEndCallBack? m_callBack { get; set; }

    /// <summary>The last one that was made ready.</summary>
    public static Camera? m_currentCamera { get; private set; }

    /// <summary>Rides with an actor's model from now on.</summary>
    public void Init(Node player)
    {
        Node.SetParent(player, keepWorld: false);
        (Node.LocalPosition, Node.LocalRotation) = (default, Quaternion.Identity);
        m_animator = Node.Get<Animator>();
        m_currentCamera = m_camera = Node.GetBelow<Camera>(withInactive: true);
        EventSys.Instance.AddHandler(Event.NPCMoveCamera, OnMoveCamera);
        EventSys.Instance.AddHandler(Event.GamePause, HandlePause);
        Reset();
    }

    /// <summary>Plays a move; an empty name ends the present one.</summary>
    public void MoveCamera(string animName, bool needSmooth)
    {
        if (animName.Length == 0 || m_camera == null || m_animator == null)
        {
            Reset();
            return;
        }
        (m_currentAnimName, m_currentAnimStartTime) = (animName, Clock.Time);
        Log.Info($"[Anim Name]{animName}");
        m_animator.Enabled = true;
        m_animator.Play(animName);
        m_camera.Enabled = true;
        m_needSmooth = needSmooth;
    }

    protected override void OnLateFrame()
    {
        if (m_animator == null || Camera.Main == null || m_animator.Status is var move && move.Is(IdleState)
            || Clock.Time - m_currentAnimStartTime < move.Length)
        {
            return;
        }
        if (m_needSmooth)
        {
            GlideBack();
            return;
        }
        var callback = m_callBack;
        Reset();
        callback?.Invoke();
    }

    private void Reset()
    {
        BackToIdle();
        m_callBack = null;
        if (m_camera != null)
        {
            m_camera.Node.LocalRotation = Geometry.Rotation(0, -90, 0);
            m_camera.FieldOfView = FieldOfView;
        }
    }

    private void OnMoveCamera(string? name, bool needSmooth) => MoveCamera(name ?? "", needSmooth);
}
