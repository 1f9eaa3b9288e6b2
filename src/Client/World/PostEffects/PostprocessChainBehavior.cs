namespace Client;

/// <summary>Runs a copy of a chain on the camera of its node.</summary>
public sealed class PostprocessChainBehavior : Component
{
    /// <summary>Names the chain, where <see cref="m_PostprocessChainResource"/> can't be given.</summary>
    public string Chain = "";

    public PostprocessChain? m_PostprocessChainResource;

    /// <summary>Works on the shared chain itself.</summary>
    public bool m_EditorMode;

    private PostprocessChain? m_PostprocessChainClone;

    public Camera? MainCamera => field ??= Node.Get<Camera>();

    /// <summary>Made at the first use: a map sets up its effects before the camera's first frame.</summary>
    public PostprocessChain? m_PostprocessChain
    {
        get
        {
            if (m_PostprocessChainClone == null && (m_PostprocessChainResource ??= Chain.Length > 0 ? PostprocessChain.Load(Chain) : null) is { } asset)
            {
                (m_PostprocessChainClone = m_EditorMode ? asset : asset.Clone()).Init(MainCamera);
            }
            return m_PostprocessChainClone;
        }
    }

    public void TogglePostprocess<T>(bool value) where T : PostprocessBase => m_PostprocessChain?.TogglePostprocess<T>(value);

    /// <summary>Gives the light shafts the scene's sun, or switches them off.</summary>
    public void ShareSun(bool isAllowed)
    {
        var scene = SceneShaderController.Instance;
        if (m_PostprocessChain?.GetPostprocess<LightShaftPostprocess>() is { } shafts && (shafts.IsEnabled = isAllowed && scene is { m_enableRayLight: true }))
        {
            ref var sun = ref shafts.m_Settings;
            (sun.m_MaxRadius, sun.m_SunColor, sun.m_SunThreshold) = (scene!.m_MaxRadius, scene.m_SunColor, scene.m_SunThreshold);
            (sun.m_SunShaftBlurRadius, sun.m_SunShaftIntensity) = (scene.m_SunShaftBlurRadius, scene.m_SunShaftIntensity);
        }
    }

    protected override void OnFrame() => m_PostprocessChain?.Update();

    protected override void OnBeforeRender() => m_PostprocessChain?.PreRender(MainCamera!);

    protected override void OnAfterRender() => m_PostprocessChain?.PostRender(MainCamera!);

    protected override void OnDestroyed() => m_PostprocessChainClone?.Destroy();
}
