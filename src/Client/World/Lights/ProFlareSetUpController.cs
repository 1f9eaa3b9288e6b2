/*
 * Collects the flares, their batch and their camera below the node at start and puts them on one
 * layer. ShowEffectNum chooses the flare that shows, OpenEffect switches the whole node, and
 * SetFlareAlpha fades the batch and switches the camera. Other code reaches the controller through
 * Instance, which is set on waking, before Init has filled the list.
 */
namespace Client;

/// <summary>A scene's lens flares, of which one shows. They have a camera of their own, which is off while the sun is hidden.</summary>
public sealed class ProFlareSetUpController : Component
{
    /// <summary>Seconds between two looks whether the sun is hidden.</summary>
    public float m_updateInterval = 0.2f;

    public float m_appearSpeed = 0.8f;

    /// <summary>Which one shows; -1 for none.</summary>
    public int m_curWorkIndex;

    private List<Flare> m_proFlaers = [];
    private Camera? m_proFlareCamera;
    private FlareBatch? m_proFlareBatch;
    private bool m_enabled = true, m_cameraEnabled = true;

    public static ProFlareSetUpController? Instance { get; private set; }

    public bool CameraEnabled => m_cameraEnabled;

    public int CurWorkIndex => m_curWorkIndex;

    public void Init()
    {
        m_proFlareCamera = Node.GetBelow<Camera>(withInactive: true);
        m_proFlareBatch = Node.GetBelow<FlareBatch>(withInactive: true);
        m_proFlaers = Node.GetAllBelow<Flare>(withInactive: true);
        // The mask has one bit per layer, so this camera draws that layer alone.
        m_proFlareCamera?.LayerMask = 1 << LayerConstants.TDName;
        m_proFlareBatch?.Node.Layer = LayerConstants.TDName;
        m_proFlaers.ForEach(flare => (flare.Node.Layer, flare.UsesReach) = (LayerConstants.TDName, false));
        m_proFlaers.FirstOrDefault()?.Node.Parent?.Layer = LayerConstants.TDName;
        // Must be forced: the number equals the stored one, and the flares would otherwise keep
        // the state they were loaded with.
        ShowEffectNum(m_curWorkIndex, true);
        OpenEffect(true, true);
    }

    public void ShowEffectNum(int num, bool force)
    {
        // With -1 no index matches and all flares go dark. A number past the end leaves them as
        // they are, but is still stored.
        for (var i = 0; (force || num != m_curWorkIndex) && num < m_proFlaers.Count && i < m_proFlaers.Count; i++)
        {
            m_proFlaers[i].Node.SetActive(i == num);
        }
        m_curWorkIndex = num;
    }

    public void OpenEffect(bool isOpen, bool forceRefresh)
    {
        if (isOpen != m_enabled)
        {
            Node.SetActive(m_enabled = isOpen);
        }
        // Opening alone doesn't rebuild the batch; the caller has to ask for it.
        if (isOpen && forceRefresh)
        {
            m_proFlareBatch?.Rebuild();
        }
    }

    /// <summary>Shows the next one; none after the last.</summary>
    public void TestEffect() => ShowEffectNum(m_curWorkIndex < m_proFlaers.Count - 1 ? m_curWorkIndex + 1 : -1, false);

    /// <summary>
    /// Without a camera the right side isn't evaluated, so m_cameraEnabled keeps its old value.
    /// </summary>
    public void OpenFlareCamera(bool enabled) => m_proFlareCamera?.Enabled = m_cameraEnabled = enabled;

    public void SetFlareAlpha(float alpha)
    {
        if (m_proFlareBatch?.SharedMaterials is [var material, ..])
        {
            // At 0 the camera goes off and the material keeps its last alpha; without a batch
            // material neither changes.
            OpenFlareCamera(alpha > 0);
            if (alpha > 0)
            {
                material.SetFloat("_Alpha", alpha);
            }
        }
    }

    protected override void OnWake() => Instance = this;

    protected override void OnStart() => Init();

    /// <summary>
    /// Clears the reference only if it is still this one, since another controller may have woken
    /// in the meantime.
    /// </summary>
    protected override void OnDestroyed() => Instance = ReferenceEquals(Instance, this) ? null : Instance;
}
