/*
 * Keeps up to three lamps of a figure's materials in place around an anchor node, and flashes the
 * rim light on a hit. LoadMeshInfo picks the renderer, reads the lamps' layout and saves the rims;
 * OnFrame then moves the lamps and ends a flash whose time is up. HitLightOn overwrites the rims
 * and HitLightOff puts back those saved in _rims. That list runs parallel to m_materials, so the
 * two must be refreshed together, and only while no flash is on.
 */
namespace Client;

/// <summary>How a figure takes the light: up to three lamps of its material go with it, and a hit makes its edges flash.</summary>
public sealed class ShaderController : Component
{
    public static readonly Color RimLightColor = new(1, 0.82f, 0.57f);

    private const string Rim = "_RIMLIGHT_ON", Hit = "_HITLIGHT_ON";
    private const float HitScale = 3, HitPower = 3;

    private static readonly string[] s_local = ["_LocalPointLightInfo1", "_LocalPointLightInfo2", "_LocalPointLightInfo3"];
    private static readonly string[] s_placed = ["_PointLightInfo1", "_PointLightInfo2", "_PointLightInfo3"];

    public float m_highLightTime = 0.2f;

    /// <summary>The rim light that each material has between hits.</summary>
    private readonly List<(bool IsOn, float Scale, float Power, Color Color)> _rims = [];

    private readonly Quaternion[] _lampTurns = new Quaternion[3];
    private Vector4 m_LocalPointLightDistance;
    private SkinnedRenderer? m_skinnedMeshRenderer;
    private MeshRenderer? m_meshRenderer;
    private Material[] m_materials = [];
    private Node? m_RootNode;
    private double m_startTime;

    public bool isHighLightOn { get; private set; }

    /// <summary>Looks again for what it lights, after the meshes have changed.</summary>
    public void LoadMeshInfo(bool forceReload = true)
    {
        // Must come first, while m_materials and _rims still belong together. Otherwise the old
        // materials would keep the flash, and its values could be saved as the normal rim.
        HitLightOff();
        m_meshRenderer = Node.GetBelow<MeshRenderer>(withInactive: true);
        // Without forceReload, as on waking, a MeshRenderer on this very node means that no
        // skinned one is looked for, and HitLightOn then does nothing.
        m_skinnedMeshRenderer = forceReload || Node.Get<MeshRenderer>() == null ? Node.GetBelow<SkinnedRenderer>(withInactive: true) : null;
        var face = (Renderer?)m_skinnedMeshRenderer ?? m_meshRenderer;
        (m_materials, m_RootNode) = (face?.Materials ?? [], face?.Node.Parent?.Find("Root_node"));
        // The first material that has lamps speaks for all of them.
        if (Array.Find(m_materials, material => material.Has(s_local[0])) is { } lit)
        {
            for (var i = 0; i < s_local.Length; i++)
            {
                _lampTurns[i] = lit.GetVector(s_local[i]).AsQuaternion();
            }
            m_LocalPointLightDistance = lit.GetVector("_LocalPointLightDistance");
        }
        UpdateSpotLightPosition();
        GetRimLightInfo();
    }

    public void UpdateSpotLightPosition()
    {
        foreach (var material in m_materials)
        {
            // The lamps hang from Root_node if there is one under the mesh's parent, else from the
            // plain mesh, and only then from the skinned one.
            if (material.Has(s_placed[0]) && (m_RootNode ?? m_meshRenderer?.Node ?? m_skinnedMeshRenderer?.Node) is { } anchor)
            {
                for (var i = 0; i < s_placed.Length; i++)
                {
                    // The lamp's own turn applies first and the anchor's second, so the lamps turn
                    // with the figure. With no turns, an anchor at (1, 0, 0) and a distance of 2
                    // put the lamp at (1, 0, 2).
                    var way = Vector3.Transform(Vector3.UnitZ, anchor.Rotation * _lampTurns[i]);
                    material.SetVector(s_placed[i], new(anchor.Position + (way * m_LocalPointLightDistance[i]), 0));
                }
            }
        }
    }

    public void GetRimLightInfo()
    {
        _rims.Clear();
        foreach (var material in m_materials)
        {
            _rims.Add((material.HasKeyword(Rim), material.GetFloat("_RimLightScale"), material.GetFloat("_RimLightPower"),
                material.GetColor("_RimLightColor")));
        }
    }

    /// <summary>A flash of a fifth of a second, however slowly the game runs. Only what bends with bones flashes.</summary>
    public void HitLightOn()
    {
        // A second hit during a flash neither restarts nor prolongs it. This also keeps
        // GetRimLightInfo below from saving the flash as the normal rim.
        if (isHighLightOn || m_skinnedMeshRenderer == null)
        {
            return;
        }
        // A monster may have got its rim since the last hit.
        m_materials = m_skinnedMeshRenderer.Materials;
        GetRimLightInfo();
        foreach (var material in m_materials)
        {
            Set(material, (true, HitScale, HitPower, RimLightColor), true);
        }
        (isHighLightOn, m_startTime) = (true, Clock.RealTime);
    }

    public void HitLightOff()
    {
        // With no flash on, the loop does not run, so this may be called at any time.
        for (var i = 0; isHighLightOn && i < m_materials.Length; i++)
        {
            // A material without a saved rim gets the default, whose IsOn is false, so its rim is
            // switched off.
            Set(m_materials[i], _rims.ElementAtOrDefault(i), false);
        }
        isHighLightOn = false;
    }

    // Fights add it in the moment of the first hit.
    protected override void OnWake() => LoadMeshInfo(false);

    protected override void OnFrame()
    {
        UpdateSpotLightPosition();
        if (isHighLightOn && Clock.RealTime - m_startTime >= m_highLightTime)
        {
            HitLightOff();
        }
    }

    protected override void OnDisabled() => HitLightOff();

    private static void Set(Material material, (bool IsOn, float Scale, float Power, Color Color) rim, bool isHit)
    {
        material.SetKeyword(Rim, rim.IsOn);
        material.SetKeyword(Hit, isHit);
        if (rim.IsOn)
        {
            material.SetFloat("_RimLightScale", rim.Scale);
            material.SetFloat("_RimLightPower", rim.Power);
            material.SetColor("_RimLightColor", rim.Color);
        }
    }
}
