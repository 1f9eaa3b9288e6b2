namespace Client;

/// <summary>
/// The main camera: behind and above the hero, turned by the player (FollowCamera.Input.cs), in front of walls. Others steer it by events.
/// What the player has chosen is kept from scene to scene.
/// </summary>
public sealed partial class FollowCamera : Component
{
    public static Camera? m_Camera;
    public static VisualType m_VisualType = VisualType.FreeVisual;

    /// <summary>Where the camera wants to be.</summary>
    public static Vector3 m_OriginPosition;
    public static float m_OriginDistanceToTarget;

    /// <summary>The nearest and the farthest that the player may see the hero from, and how far he went out last.</summary>
    public static float m_MaxDistanceToTargetFree, m_MinDistanceToTargetFree, m_CurMaxDistanceToTarget;

    /// <summary>The distance on its way to the wanted one.</summary>
    public static float m_CurrentDistance;

    /// <summary>The view that the map gives.</summary>
    public static float m_FixedDistance;
    public static Vector3 m_FixedEulerAngles = new(41, -136, 0);

    /// <summary>The view of the hero's face: ask for it, and for the way back.</summary>
    public static bool saveOriginCameraPara, recoverFollowCamera;
    public static float m_FixedDistance_2 = 3;
    public static Vector3 m_FixedEulerAngles_2;

    private static bool m_isInit;

    /// <summary>Whom it follows.</summary>
    public ActorViewComponent? target;

    /// <summary>The height of the point that it looks at, above the target's feet: the nearer, the higher.</summary>
    public float m_MintargetCenterHight = 0.5f;
    public float m_MaxtargetCenterHight = 1.5f;

    private readonly TimeCount navTimeLate = new();
    private readonly RayHit[] _walls = new RayHit[3];
    private float m_targetCenterHight = 0.5f;
    private Vector3 m_CameraPosition;
    private Vector3 m_OcclusionAvoidPosition;
    private Vector3 m_CameraEulerAngles;
    private VisualType m_LastVisualType;
    private CameraState m_State;
    private int m_lastStateInt;
    private float m_FollowLerpSpeed = UsualFollowSpeed;
    private float m_DistanceLerpSpeed;
    private float m_RotateLerpSpeed;
    private float m_BottomEdgeOffset;
    private bool m_BeginNavRotation;
    private bool m_IsMouseDrag;
    private bool m_isRayhitPush;
    private bool m_looksAtFace;
    private float m_OriginDistanceToTarget_2;
    private Vector3 m_OriginEulerAngles_2;

    private const float UsualFollowSpeed = 4;

    /// <summary>The wanted angles: pitch, yaw and roll.</summary>
    public static Vector3 m_OriginEulerAngles { get; set; } = new(41, -136, 0);

    public static void AddCullingMask(int mask) => SetCullingMask(m_Camera?.LayerMask | mask);

    /// <param name="mask">What stays.</param>
    public static void RemoveCullingMask(int mask) => SetCullingMask(m_Camera?.LayerMask & mask);

    public static void SetCullingMask(int mask) => SetCullingMask((int?)mask);

    /// <summary>Shows or hides the layers of small decorations; on the lowest quality they stay hidden.</summary>
    public static void ProccessEmptyLayer(bool show)
    {
        const int Decorations = 200;
        if (!show)
        {
            RemoveCullingMask(~Decorations);
        }
        else if (QualitySys.Instance?.GetQualityLevelByType(QualityType.SceneQuality) > 0)
        {
            AddCullingMask(Decorations);
        }
    }

    /// <summary>Makes it ready for a map. Once for each entry.</summary>
    public void Init()
    {
        recoverFollowCamera = false;
        m_Camera = Node.GetBelow<Camera>();
        if (m_Camera != null)
        {
            m_BottomEdgeOffset = MathF.Tan(m_Camera.FieldOfView * MathF.PI / 360) * m_Camera.Near;
            m_Camera.LayerMask = (m_Camera.LayerMask | 1 << LayerConstants.SafeArea) & ~(1 << LayerConstants.UI | 1 << LayerConstants.Hidden);
        }
        ReadSettings();
        m_DistanceLerpSpeed = Camera_BackToFixedSpeed;
        m_FixedDistance = m_NormalFixedDistance;
        if (!m_isInit)
        {
            m_CurrentDistance = m_OriginDistanceToTarget = m_CurMaxDistanceToTarget = m_NormalFixedDistance;
            m_MaxDistanceToTargetFree = ConstantsData.GetValue(EnumConstants.Camera_FreeVisualMaxDistance);
            m_MinDistanceToTargetFree = Camera_FreeVisualMinDistance;
        }
        ActorManager.Instance?.ActorInstEvent.RegisterHandler(OnSceneActorInst);
        RegisterEvents();
        InitEffects();
        navTimeLate.Value = Camera_StartNavRotTime;
        m_isInit = true;
    }

    /// <summary>Finds the hero when it follows nobody.</summary>
    public bool CheckTarget()
    {
        target ??= ActorManager.Instance?.GetHeroActor()?.viewComponent;
        return target != null;
    }

    public void OnSceneActorInst(BaseSceneActor actor)
    {
        if (actor is SceneActor { m_IsHero: true } hero)
        {
            target = hero.viewComponent;
        }
    }

    public void ChangeCameraFollowTarget(ActorViewComponent view) => target = view;

    protected override void OnWake() =>
        (m_CameraPosition, m_OcclusionAvoidPosition, m_CameraEulerAngles) = (m_OriginPosition, m_OriginPosition, m_OriginEulerAngles);

    protected override void OnStart()
    {
        if (!m_isInit)
        {
            Init();
        }
        CheckTarget();
    }

    protected override void OnDestroyed()
    {
        if (m_looksAtFace)
        {
            // The next scene's camera begins where this one would have gone back to.
            m_CurMaxDistanceToTarget = m_OriginDistanceToTarget = m_OriginDistanceToTarget_2;
            m_OriginEulerAngles = m_OriginEulerAngles_2;
        }
        ActorManager.Instance?.ActorInstEvent.UnRegisterHandler(OnSceneActorInst);
        EventSys.Instance?.RemoveHander(this);
    }

    protected override void OnLateFrame()
    {
        if (!CheckTarget())
        {
            return;
        }
        UpdateDOF();
        UpdateNavRot();
        CameraStateUpdate();
        FollowUpdate();
        TranslateUpdate();
        Node.Rotation = Geometry.Rotation(m_CameraEulerAngles);
        HandleRaysHitPush();
        if (!isShaking)
        {
            Node.Position = m_OcclusionAvoidPosition;
        }
        ShakingUpdate();
        UpdateLightFlare();
        HandleRaysHitAlpha();
        EventSys.Instance.AddEventNow(Event.CameraLateUpdate, Node);
    }

    private static void SetCullingMask(int? mask)
    {
        if (m_Camera != null && mask is { } layers)
        {
            m_Camera.LayerMask = layers;
        }
    }
}
