/*
 * Sets the _LowCompute float of its meshes' materials to 1 where they lie farther from the hero
 * than m_distanceLimit, and to 0 elsewhere. OnFrame looks once per m_updateInteval, and refreshes
 * only if the hero has moved far enough from m_lastPos, his place at the last refresh. A change of
 * EnableScript refreshes without that wait.
 */
namespace Client;

/// <summary>Lets things that stand far from the hero be drawn more cheaply.</summary>
public sealed class SceneObjectMaterialController : Component
{
    public bool m_enableChild;
    public float m_distanceLimit = 50, m_updateInteval = 1;

    /// <summary>How far the hero must have gone before it looks again.</summary>
    public float m_heroDistanceRange = 5;

    private List<MeshRenderer>? _meshes;
    private bool m_enableScript = true;
    private float m_updateTime;
    private Vector3 m_lastPos;

    /// <summary>The last one that woke up.</summary>
    public static SceneObjectMaterialController? Instance { get; private set; }

    public bool EnableScript
    {
        get => m_enableScript;
        set
        {
            if (m_enableScript != value)
            {
                m_enableScript = value;
                if (Hero?.gameObject is { } model)
                {
                    // Once switched off, CheckLowCompute is false for every mesh, so this pass is
                    // what puts the materials back to 0.
                    UpdateMeshInfo(model);
                }
            }
        }
    }

    private static SceneActor? Hero => ActorManager.Instance?.GetHeroActor();

    /// <summary>
    /// The list is filled only while it is null, so meshes added later go unnoticed.
    /// </summary>
    public void LoadMeshInfo() => _meshes ??= m_enableChild ? Node.GetAllBelow<MeshRenderer>() : [.. Node.Components.OfType<MeshRenderer>()];

    public bool CheckCanUpdate(SceneActor? hero) => hero?.gameObject is { } model && Vector3.Distance(model.Position, m_lastPos) > m_heroDistanceRange;

    /// <summary>
    /// Height is left out: a mesh 60 above the hero and 10 aside counts as 10 away, which is within
    /// a limit of 50.
    /// </summary>
    public bool CheckLowCompute(Node trans, Node heroTrans) =>
        m_enableScript && ((trans.Position - heroTrans.Position) with { Y = 0 }).Length() > m_distanceLimit;

    public void UpdateMeshInfo(Node heroTrans)
    {
        LoadMeshInfo();
        m_lastPos = heroTrans.Position;
        foreach (var mesh in _meshes!)
        {
            foreach (var material in mesh.Materials)
            {
                material.SetFloat("_LowCompute", CheckLowCompute(mesh.Node, heroTrans) ? 1 : 0);
            }
        }
    }

    protected override void OnWake() => Instance = this;

    protected override void OnStart() => LoadMeshInfo();

    protected override void OnFrame()
    {
        if ((m_updateTime += Clock.Delta) < m_updateInteval)
        {
            return;
        }
        m_updateTime = 0;
        if (CheckCanUpdate(Hero))
        {
            UpdateMeshInfo(Hero!.gameObject!);
        }
    }

    protected override void OnDestroyed() => _meshes = null;
}
