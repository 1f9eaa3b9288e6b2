/*
 * Loads single assets by path, either before the call returns or over later frames. Both ways
 * check the path, ask the cache, and then use the bundle that the merged maps name or, without a
 * record, the package's own folder through the load proxy. An asynchronous load is a pending entry
 * in m_LoadingResources plus a job in the queue; the job polls the loader, fills the cache,
 * removes the entry and then runs the callbacks. Init must come first, because it reads the maps
 * and creates that queue.
 */
namespace Client;

public sealed partial class ResourceManager
{
    /// <summary>An asset is about to be loaded at once.</summary>
    public event Action<string>? onLoadResource;

    /// <summary>An asset is about to be loaded at once from a bundle: the bundle's name and the asset's path.</summary>
    public event Action<string, string>? onLoadFromAssetBundle;

    /// <summary>
    /// Keyed by the path exactly as the caller spelled it, so two spellings of one path load
    /// separately. An entry lives from the first request until just before its callbacks run.
    /// </summary>
    private readonly Dictionary<string, CheckResourceLoadingStatusParam> m_LoadingResources = [];
    private CoroutineJobQueue? m_CoroutineJobQueue;
    /// <summary>
    /// Optional; without a cache, Cached finds nothing and each finished load is simply handed
    /// over.
    /// </summary>
    private IResourceCache? m_resCache;
    private IResourceLoadProxy m_resLoadProxy = new DefaultResourceLoadProxy();

    public IResourceCache? GetResourceCache() => m_resCache;

    public void SetResourceCache(IResourceCache? c) => m_resCache = c;

    public void SetResourceLoadProxy(IResourceLoadProxy proxy) => m_resLoadProxy = proxy;

    /// <summary>Asks the queue of asynchronous loads to stop after the running one.</summary>
    public void Release()
    {
        // Init starts the queue again when it finds it no longer running.
        if (m_CoroutineJobQueue?.GetJobCoroutineState() == CoroutineJobQueue.EJobCoroutineState.Running)
        {
            m_CoroutineJobQueue.StopJobCoroutine();
        }
    }

    /// <summary>Loads an asset before the call returns; the callback has run by then, with an error that names a missing asset.</summary>
    public EngineObject? LoadResource(
        string resourcePath, Type resourceType, ResourceLoadedCallback? resourceLoadedCallback = null, object? callbackCustomParam = null)
    {
        if (!IsUsable(resourcePath, "LoadResource"))
        {
            resourceLoadedCallback?.Invoke(null, "The asset path is missing or has no extension.", resourcePath, callbackCustomParam);
            return null;
        }
        var asset = Cached(resourcePath);
        if (asset == null)
        {
            // Raised on a cache miss only, before it is known whether the asset exists.
            onLoadResource?.Invoke(resourcePath);
            asset = LoadNow(resourcePath, resourceType);
            if (asset != null)
            {
                m_resCache?.Add(resourcePath, asset);
            }
        }
        // Success is reported with an empty error here and for cached assets, but with null after
        // a finished asynchronous load, so a callback has to accept both.
        Call(resourceLoadedCallback, asset, asset == null ? $"There is no asset \"{resourcePath}\"." : "", resourcePath, callbackCustomParam);
        return asset;
    }

    /// <summary>
    /// The cache is asked by path alone, so a cached asset of another type comes back as null here.
    /// </summary>
    public T? LoadResource<T>(string resourcePath) where T : EngineObject => LoadResource(resourcePath, typeof(T)) as T;

    /// <summary>
    /// Loads an asset over the next frames. Loads finish one after the other; those of high priority go first. A cached asset is
    /// handed over within the call, and there is no loader then.
    /// </summary>
    public ResourceLoader? LoadResourceAsync(
        string resourcePath, Type resourceType, ResourceLoadedCallback? resourceLoadedCallback = null, object? callbackCustomParam = null,
        CoroutineJobQueue.JobPriority priority = CoroutineJobQueue.JobPriority.Normal)
    {
        if (!IsUsable(resourcePath, "LoadResourceAsync"))
        {
            Call(resourceLoadedCallback, null, "The asset path is missing or has no extension.", resourcePath, callbackCustomParam);
            return null;
        }
        if (Cached(resourcePath) is { } cached)
        {
            Call(resourceLoadedCallback, cached, "", resourcePath, callbackCustomParam);
            return null;
        }
        // A second request for a path under way joins the first; its own type and priority have no
        // effect, because loader and job already exist.
        if (!m_LoadingResources.TryGetValue(resourcePath, out var pending))
        {
            // No loader means that the path lies outside the resource root or the proxy gave no
            // request. Nothing is recorded then, so a later call tries afresh.
            if (NewLoader(resourcePath, resourceType, priority) is not { } loader)
            {
                Call(resourceLoadedCallback, null, $"There is no asset \"{resourcePath}\".", resourcePath, callbackCustomParam);
                return null;
            }
            pending = new() { m_ResourceLoader = loader };
            m_LoadingResources.Add(resourcePath, pending);
            m_CoroutineJobQueue?.PushJob(_JobCheckResourceLoadingStatus, pending, priority);
        }
        // The two lists run in parallel: the job pairs callback i with parameter i. A null
        // callback is therefore added too, or later pairs would shift.
        pending.m_ResourceLoadedCallback.Add(resourceLoadedCallback);
        pending.m_CallbackCustomParam.Add(callbackCustomParam);
        return pending.m_ResourceLoader;
    }

    private static bool IsUsable(string resourcePath, string caller)
    {
        if (string.IsNullOrEmpty(resourcePath))
        {
            Log.Error($"{caller} error: resource path is null " + resourcePath);
            return false;
        }
        if (!PathUtils.HasExtension(resourcePath))
        {
            Log.Error("Resource path must has extension " + resourcePath);
            return false;
        }
        return true;
    }

    /// <summary>
    /// Keeps an exception inside one callback. Without this, a throwing callback would end the
    /// job's loop and the others waiting for the same path would hear nothing.
    /// </summary>
    private static void Call(ResourceLoadedCallback? callback, EngineObject? asset, string? error, string path, object? param)
    {
        try
        {
            callback?.Invoke(asset, error, path, param);
        }
        catch (Exception fault)
        {
            Log.Exception(fault, "after loading " + path);
        }
    }

    /// <summary>
    /// A destroyed asset counts as a miss, so it is loaded again, and the cache's Add can then be
    /// called for a path it still contains.
    /// </summary>
    private EngineObject? Cached(string path) =>
        m_resCache != null && m_resCache.Contains(path) && m_resCache.Get(path) is { IsDestroyed: false } asset ? asset : null;

    private EngineObject? LoadNow(string resourcePath, Type resourceType)
    {
        // The maps are searched in lower case, while the package and the events get the caller's
        // spelling.
        var lower = resourcePath.ToLowerInvariant();
        // The login window must work before any update does, so it always comes from the package.
        if (GetAssetDesc(lower) is not { } entry || lower.Contains("login_ui_window"))
        {
            return GetResourcePath(resourcePath) is { Length: > 0 } path ? m_resLoadProxy.Load(path, resourceType) : null;
        }
        onLoadFromAssetBundle?.Invoke(entry.m_bundleName, resourcePath);
        var bundles = LoadAllAssetBundles(entry.m_bundleName);
        // The name inside the bundle is m_gbBundleName where the record has one, else m_gbName.
        var asset = bundles.m_MainAssetBundle?.Library?.Load(entry.m_gbBundleName ?? entry.m_gbName);
        // An asset of the wrong type is treated as missing.
        return resourceType.IsInstanceOfType(asset) ? asset : null;
    }

    /// <summary>
    /// Prepares a load. For a bundle the request is not made yet: the first reading of isDone makes
    /// it, so a bundle that can't be opened shows up later in the loader's error. A package request
    /// starts right here.
    /// </summary>
    private ResourceLoader? NewLoader(string resourcePath, Type resourceType, CoroutineJobQueue.JobPriority priority)
    {
        ResourceLoader loader = new() { m_ResourcePath = resourcePath, m_ResourceType = resourceType };
        if (GetAssetDesc(resourcePath.ToLowerInvariant()) is { } entry)
        {
            loader.m_ResourceBundles = LoadAllAssetBundles(entry.m_bundleName);
            loader.m_ResourceLoadPath = entry.m_gbBundleName ?? entry.m_gbName;
            return loader;
        }
        loader.m_ResourceLoadPath = GetResourcePath(resourcePath);
        if (loader.m_ResourceLoadPath.Length == 0)
        {
            return null;
        }
        const int First = 1000;
        // High priority becomes 1000 and the others 0, for the package request only; the order of
        // the jobs is set separately when the job is pushed.
        loader.m_ResourceRequest = m_resLoadProxy.LoadAsync(
            loader.m_ResourceLoadPath, resourceType, priority == CoroutineJobQueue.JobPriority.High ? First : 0);
        return loader.m_ResourceRequest == null ? null : loader;
    }

    private IEnumerator _JobCheckResourceLoadingStatus(object? param) => _CheckResourceLoadingStatus((CheckResourceLoadingStatusParam)param!);

    private IEnumerator _CheckResourceLoadingStatus(CheckResourceLoadingStatusParam pending)
    {
        var loader = pending.m_ResourceLoader;
        // Reading isDone also starts a bundle load, so this loop drives the load as well as
        // waiting for it. It ends on a bundle error too.
        while (!loader.isDone)
        {
            yield return null;
        }
        var asset = loader.resource;
        if (asset != null)
        {
            // A synchronous load may have cached the same path meanwhile; that living entry is
            // kept.
            if (m_resCache != null && Cached(loader.m_ResourcePath) == null)
            {
                m_resCache.Add(loader.m_ResourcePath, PrefabDataTools.ApplyPrefabDataForResource(loader.m_ResourcePath, asset, false) ?? asset);
            }
            // During this pause the entry is still pending. With a cache, a new request is
            // answered from it at once, ahead of the callbacks waiting here; without one it joins
            // them.
            yield return null;
        }
        else
        {
            Log.Warning("[ResourceManager loadAsync] get null resource, res:" + loader.m_ResourcePath);
        }
        // Callbacks may ask for the same path again; that is a new load.
        m_LoadingResources.Remove(loader.m_ResourcePath);
        // Callbacks run in the order of the requests, and after a failure too, with a null asset
        // and the loader's error.
        for (var i = 0; i < pending.m_ResourceLoadedCallback.Count; i++)
        {
            Call(pending.m_ResourceLoadedCallback[i], asset, loader.error, loader.m_ResourcePath, pending.m_CallbackCustomParam[i]);
        }
    }
}
