/*
 * OnFrame turns the held keys into a heading and a state, and OnLateFrame turns and moves the
 * figure by them. The two meet in m_quaternion and m_creatureGameState; m_animState holds the
 * state that was played last, so an animation starts only on a change. OnStart fetches the
 * animator and the body, and a figure without one of them goes without animation or stays in its
 * place.
 */
namespace Client;

/// <summary>A figure that artists walk through a scene with W, A, S and D, without any of the game.</summary>
public sealed class ArtPlayerController : Component
{
    public const string NodeName = "ArtPlayer";

    public float m_speed = 6.525f;

    /// <summary>
    /// m_animState begins as CGS_None, which OnFrame never chooses, so the first frame with an
    /// animator always starts an animation.
    /// </summary>
    private CreatureGameState m_creatureGameState = CreatureGameState.CGS_Idle, m_animState;
    private Quaternion m_quaternion;
    private Animator? _animator;
    private CharacterController? _body;

    public enum CreatureGameState
    {
        CGS_None,
        CGS_Idle,
        CGS_Move,
    }

    public static Node? GetTrans(Node parent, string name) => parent.FindDeep(name);

    /// <summary>Puts a node on the ground below it.</summary>
    public static void CorrectHeight(Node node, float deltaHeight)
    {
        // The ray starts 0.7 above the node, so slightly higher ground counts too: a node at 5
        // over ground at 5.5 is lifted. With nothing hit within 100, the node stays.
        if (Physics.Ray(node.Position + new Vector3(0, 0.7f, 0), -Vector3.UnitY, out var hit, 100, Layers.Mask("Ground", "Building")))
        {
            node.Position = node.Position with { Y = hit.Point.Y + deltaHeight };
        }
    }

    public void HandleMove(Vector3 motion) => _body?.Move(motion);

    protected override void OnStart()
    {
        // The fog areas know this figure by its name, and blend as they do for the hero.
        QualitySys.Instance.InitFogSetup();
        (_animator, _body, FollowPlayerOffset.target) = (Node.Get<Animator>(), Node.Get<CharacterController>(), Node);
        if (GetTrans(Node, "weaponNodeRight") is { } m_weaponNodeTrans)
        {
            TarvoUITools.SetParent(m_weaponNodeTrans, ResourceMgr.GetInstantiateAsset(RessType.RT_Weanpon, "dadao_00") as Node);
        }
        if (_animator != null && TarvoTools.MovesOf(ResourceMgr.InitAsset(RessType.RT_WeanponController, "male_dadao")) is { } moves)
        {
            TarvoTools.ReplaceAnimator(_animator, moves);
            _animator.RootMotion = false;
        }
    }

    protected override void OnFrame()
    {
        // A wins over D, and S over W. W with D gives (1, 0, -1), which serves only as a heading,
        // so slanting steps are no faster than straight ones.
        Vector3 way = new(Input.IsHeld(Key.A) ? -1 : Input.IsHeld(Key.D) ? 1 : 0, 0, Input.IsHeld(Key.S) ? 1 : Input.IsHeld(Key.W) ? -1 : 0);
        m_creatureGameState = CreatureGameState.CGS_Idle;
        if (way != default && Camera.Main is { } camera)
        {
            (m_quaternion, m_creatureGameState) = (Geometry.Look(Vector3.TransformNormal(way, camera.CameraToWorld) with { Y = 0 }),
                CreatureGameState.CGS_Move);
        }
        if (m_creatureGameState != m_animState && _animator != null)
        {
            _animator.Play((m_animState = m_creatureGameState) == CreatureGameState.CGS_Move ? "run" : "idle");
        }
    }

    protected override void OnLateFrame()
    {
        if (m_creatureGameState == CreatureGameState.CGS_Move)
        {
            Node.Rotation = m_quaternion;
            // The steady 20 downwards holds the body to ground that falls away; in 0.02 seconds it
            // goes 0.13 ahead and up to 0.4 down.
            HandleMove(((Node.Forward * m_speed) + new Vector3(0, -20, 0)) * Clock.Delta);
        }
    }
}
