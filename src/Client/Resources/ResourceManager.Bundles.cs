namespace Client;

public sealed partial class ResourceManager
{
    public const int m_AssetBundlePoolNum = 128;

    private readonly KeyObjectPool<string, Bundle> m_AssetBundlePool = new();
    private readonly Dictionary<string, ResourceBundle> m_MapAssetBundle = [];
    private bool _poolReady;

    /// <summary>Takes a reference on a bundle, which opens it unless it is open.</summary>
    public ResourceBundle _LoadAssetBundle(string assetBundleName)
    {
        if (!m_MapAssetBundle.TryGetValue(assetBundleName, out var bundle))
        {
            bundle = new() { m_Name = assetBundleName, m_Bundle = m_AssetBundlePool.LoadObject(assetBundleName, null) };
            m_MapAssetBundle.Add(assetBundleName, bundle);
        }
        bundle.m_nRefCount++;
        return bundle;
    }

    /// <summary>Gives a reference back. Without any, a bundle stays open among the pool's unused ones.</summary>
    public void _UnloadAssetBundle(ResourceBundle bundle)
    {
        if (bundle.m_nRefCount < 1)
        {
            Log.Error($"Call Bundle.Release() of asset bundle '{bundle.m_Name}' with reference count 0.");
            return;
        }
        if (--bundle.m_nRefCount == 0)
        {
            m_AssetBundlePool.UnloadObject(bundle.m_Name, bundle.m_Bundle!, null, true);
            bundle.m_Bundle = null;
            m_MapAssetBundle.Remove(bundle.m_Name);
        }
    }

    /// <summary>Takes a reference on all that a bundle depends on, and then on the bundle.</summary>
    public ResourceBundleSet LoadAllAssetBundles(string assetBundleName)
    {
        var dependencies = m_abDependeciesDic.GetValueOrDefault(assetBundleName)?.m_dependenciesAb;
        return new()
        {
            m_ArrayDependentAssetBundles = dependencies is { Count: > 0 } ? [.. dependencies.Select(_LoadAssetBundle)] : null,
            m_MainAssetBundle = _LoadAssetBundle(assetBundleName),
        };
    }

    public void _UnloadResourceBundleSet(ResourceBundleSet? resourceBundleSet)
    {
        foreach (var bundle in resourceBundleSet?.m_ArrayDependentAssetBundles ?? [])
        {
            _UnloadAssetBundle(bundle);
        }
        if (resourceBundleSet?.m_MainAssetBundle is { } main)
        {
            _UnloadAssetBundle(main);
        }
    }

    public Bundle _LoadAssetBundleCallback(string assetBundleName, object? param)
    {
        var file = _GetAssetBundlePath(assetBundleName, m_abDependeciesDic.GetValueOrDefault(assetBundleName));
        return new() { m_AssetBundle = BundlePack.Open(file) is { } pack ? new AssetLibrary(pack) : null };
    }

    /// <summary>Closes the file; the assets taken from it live on.</summary>
    public void _UnloadAssetBundleCallback(Bundle? bundle) => bundle?.m_AssetBundle?.Dispose();
}
