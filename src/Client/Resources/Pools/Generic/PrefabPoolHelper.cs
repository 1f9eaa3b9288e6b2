namespace GenericPool;

/// <summary>Pools of templates by a key of the caller's.</summary>
public static class PrefabPoolHelper
{
    private static readonly Dictionary<string, TemplateObjectPool> prefabPoolDict = [];

    public static Node? GetPrefabObject(PoolManager mgr, string key) => prefabPoolDict.GetValueOrDefault(key)?.Get();

    public static void RegisterPrefabPool(PoolManager mgr, string key, TemplateObjectPool p)
    {
        if (prefabPoolDict.TryGetValue(key, out var known) && known != p)
        {
            Logger.Debug($"exist key:{key}, destroy origin and use new instead");
            known.Destroy();
        }
        p.Node.KeepAcrossScenes();
        prefabPoolDict[key] = p;
    }

    /// <param name="mgr">Not used.</param>
    /// <param name="key">The pool's name.</param>
    /// <param name="prefabPath">A template of the package, below the resource root and without extension.</param>
    public static void RegisterPrefabPool(PoolManager mgr, string key, string prefabPath)
    {
        var pool = new Node("PrefabPool-" + key).Add<TemplateObjectPool>();
        pool.prefabPath = prefabPath;
        pool.Prefab = Client.DefaultResourceLoadProxy.Package.Load(prefabPath) as Node;
        if (pool.Prefab == null)
        {
            Logger.Debug("prefab load failed");
        }
        RegisterPrefabPool(mgr, key, pool);
    }
}
