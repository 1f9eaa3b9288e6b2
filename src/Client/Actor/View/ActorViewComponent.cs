namespace Client;

/// <summary>
/// How an actor stands in the scene and looks. Everyone else talks to the view, never to the model, which comes and goes: the view keeps the
/// last place and pose and gives them to the next model.
/// </summary>
public sealed partial class ActorViewComponent : SceneActorComponent
{
    private Vector3 m_position;
    private Vector3 m_scale = Vector3.One;
    private Quaternion m_rotation = Quaternion.Identity;
    private Node? m_parent;

    public override UpdateType m_UpdateType => UpdateType.Normal;

    public AnimationContext m_AnimationContext { get; } = new();

    /// <summary>The root of the model.</summary>
    public Node? m_playerTrans { get; private set; }

    /// <summary>What moves: the mount while the actor rides, else the model.</summary>
    public Node? m_currentTrans => m_mountTrans ?? m_playerTrans;

    public Vector3 position
    {
        get => m_position = m_currentTrans?.Position ?? m_position;
        set
        {
            m_position = value;
            if (m_currentTrans is { } trans)
            {
                trans.Position = value;
            }
        }
    }

    public Quaternion rotation
    {
        get => m_rotation = m_currentTrans?.Rotation ?? m_rotation;
        set
        {
            m_rotation = value;
            if (m_currentTrans is { } trans)
            {
                trans.Rotation = value;
            }
        }
    }

    /// <summary>The rotation in degrees.</summary>
    public Vector3 EulerAngle
    {
        get => Geometry.Angles(rotation);
        set => rotation = Geometry.Rotation(value);
    }

    public Vector3 localScale
    {
        get => m_scale = m_currentTrans?.LocalScale ?? m_scale;
        set
        {
            m_scale = value;
            if (m_currentTrans is { } trans)
            {
                trans.LocalScale = value;
            }
        }
    }

    public Node? parent
    {
        get => m_parent = m_currentTrans == null ? m_parent : m_currentTrans.Parent;
        set
        {
            m_parent = value;
            m_currentTrans?.SetParent(value);
        }
    }

    public Vector3 forward => Vector3.Transform(Vector3.UnitZ, rotation);

    public Vector3 right => Vector3.Transform(Vector3.UnitX, rotation);

    /// <summary>Of the figure itself, not of its mount.</summary>
    public Vector3 playerPosition => m_playerTrans?.Position ?? m_position;

    /// <summary>The place as the area server wants it.</summary>
    public Possition srvPosition
    {
        get
        {
            Possition place = new() { dir = TarvoTools.CompressMoveDir(forward) };
            place.Set(position);
            return place;
        }
    }

    /// <summary>The top of the head above the feet.</summary>
    public float height => HeightAbove(m_actorController?.height ?? 0, m_mountTrans != null);

    /// <summary>Where the name stands; on a mount it sinks with the rider.</summary>
    public float playerNameHeight => HeightAbove(
        (m_actorController?.height ?? 0) - ((GetOwner() as PlayerActor)?.mountComponent.m_curMountInfo?.DownOffset ?? 0), false);

    /// <summary>Whether there is a model, and whether it can play.</summary>
    public ActorLoadState LoadState =>
        GetOwner().gameObject == null ? ActorLoadState.None : m_AnimationContext.IsAnimatorFinish ? ActorLoadState.Ready : ActorLoadState.Model;

    public Vector3 TransformDirection(Vector3 direction) => m_currentTrans?.DirectionToWorld(direction) ?? default;

    public void SetActive(bool isActive) => GetOwner().gameObject?.SetActive(isActive);

    /// <summary>A part of the figure, or of its mount while it rides; the whole for no name.</summary>
    public Node? GetTrans(string bonesName) => bonesName.Length == 0 ? m_currentTrans : TarvoUITools.GetTrans(m_currentTrans, bonesName);

    public Node? GetTransByPlayerTrans(string bonesName) => bonesName.Length == 0 ? m_playerTrans : TarvoUITools.GetTrans(m_playerTrans, bonesName);

    /// <summary>Hangs something on a part, or on the whole when there is no such part.</summary>
    public void SetParent(Node? trans, string bonesName) => Hang(trans, GetTrans(bonesName) ?? m_currentTrans);

    public void SetParentByPlayerTrans(Node? trans, string bonesName) => Hang(trans, GetTransByPlayerTrans(bonesName) ?? m_playerTrans);

    /// <summary>Puts something on its own before the actor.</summary>
    public void SetFoward(Node? trans, float dis)
    {
        if (trans != null && m_currentTrans != null)
        {
            trans.SetParent(null);
            (trans.Position, trans.Rotation) = (position + (forward * dis), Quaternion.Identity);
        }
    }

    private static void Hang(Node? trans, Node? on)
    {
        if (trans != null && on != null)
        {
            trans.SetParent(on, keepWorld: false);
            (trans.LocalPosition, trans.LocalRotation) = (default, Quaternion.Identity);
        }
    }

    private float HeightAbove(float extra, bool isPlain)
    {
        const float Unknown = 2;
        if (characterController is { } body)
        {
            return m_currentTrans!.LocalScale.Y * (extra + body.Center.Y + (body.Height / 2));
        }
        return !isPlain && m_playerTrans?.Get<BoxCollider>() is { } box
            ? (extra + box.Center.Y + (box.Size.Y / 2)) * m_playerTrans.LocalScale.Y
            : extra + Unknown;
    }
}
