namespace Client;

/// <summary>One asset on its way, from the package or from a bundle.</summary>
public sealed class ResourceLoader
{
    public string m_ResourcePath = "";
    public Type m_ResourceType = typeof(EngineObject);

    /// <summary>The asset's name in the package or in its bundle.</summary>
    public string m_ResourceLoadPath = "";

    /// <summary>None for assets of the package.</summary>
    public ResourceBundleSet? m_ResourceBundles;

    public AssetRequest? m_AssetBundleRequest;
    public AssetRequest? m_ResourceRequest;

    private string? _bundleError;

    private AssetRequest? Request => m_ResourceBundles == null ? m_ResourceRequest : m_AssetBundleRequest;

    public EngineObject? resource => Request?.Asset is { } asset && m_ResourceType.IsInstanceOfType(asset) ? asset : null;

    /// <summary>Asking is also what starts the load from a bundle, once all its bundles are open.</summary>
    public bool isDone
    {
        get
        {
            if (m_ResourceBundles != null && m_AssetBundleRequest == null && _bundleError == null)
            {
                StartFromBundle(m_ResourceBundles);
            }
            return _bundleError != null || Request is null or { IsDone: true };
        }
    }

    /// <summary>What went wrong; none while the load runs and when it succeeded.</summary>
    public string? error =>
        _bundleError ?? (Request is { IsDone: false } || resource != null ? null
            : m_ResourceBundles == null ? $"The package has no asset \"{m_ResourcePath}\"."
            : $"The bundle {m_ResourceBundles.m_MainAssetBundle?.m_Name} has no asset \"{m_ResourcePath}\".");

    private void StartFromBundle(ResourceBundleSet bundles)
    {
        foreach (var dependency in bundles.m_ArrayDependentAssetBundles ?? [])
        {
            if (dependency.Library == null)
            {
                Log.Error("Dependency bundles is not loaded! " + m_ResourcePath);
                _bundleError ??= $"The bundle {dependency.m_Name}, which \"{m_ResourcePath}\" needs, can't be opened.";
            }
        }
        if (bundles.m_MainAssetBundle?.Library == null)
        {
            Log.Error("Main bundle is not loaded! " + m_ResourcePath);
            _bundleError ??= $"The bundle {bundles.m_MainAssetBundle?.m_Name} of \"{m_ResourcePath}\" can't be opened.";
        }
        if (_bundleError != null)
        {
            Log.Error("Load bundles error! " + m_ResourcePath);
            return;
        }
        m_AssetBundleRequest = bundles.m_MainAssetBundle!.Library!.LoadAsync(m_ResourceLoadPath);
    }
}
