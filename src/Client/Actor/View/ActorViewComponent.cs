namespace Client;

/// <summary>How an actor stands in the scene and looks.</summary>
[Pending]
public sealed partial class ActorViewComponent : SceneActorComponent
{
    private Vector3 m_position;
    private Quaternion m_rotation = Quaternion.Identity;

    public override UpdateType m_UpdateType => UpdateType.Normal;

    public Vector3 position
    {
        get => GetOwner().gameObject?.Position ?? m_position;
        set
        {
            m_position = value;
            if (GetOwner().gameObject is { } model)
            {
                model.Position = value;
            }
        }
    }

    public Quaternion rotation
    {
        get => GetOwner().gameObject?.Rotation ?? m_rotation;
        set
        {
            m_rotation = value;
            if (GetOwner().gameObject is { } model)
            {
                model.Rotation = value;
            }
        }
    }

    /// <summary>The rotation in degrees.</summary>
    public Vector3 EulerAngle
    {
        get => Geometry.Angles(rotation);
        set => rotation = Geometry.Rotation(value);
    }

    public Vector3 forward => Vector3.Transform(Vector3.UnitZ, rotation);

    public int layer { get; set; }

    public CharacterController? characterController => GetOwner().gameObject?.Get<CharacterController>();

    public AnimationContext m_AnimationContext { get; } = new();

    public override void InitData(object data1) => (position, EulerAngle) = data1 switch
    {
        CreatePlayerParam player => (player.m_Position, player.m_Rotation),
        CreateMonsterParam monster => (monster.m_Position, monster.m_Rotation),
        _ => (position, EulerAngle),
    };

    public override void OnActorInst(BaseSceneActor actor) => (position, rotation) = (m_position, m_rotation);

    /// <summary>Takes a correction from the server: false when it was applied at once, true when it is blended in.</summary>
    public bool SetOffsetPos(Vector3 offsetPos)
    {
        position += offsetPos;
        return false;
    }

    /// <summary>Dresses the model in the meshes of another.</summary>
    public void ChangePlayerMeshRender(Node model) { }
}
