namespace Client;

/// <summary>
/// Hands out instances of templates and takes them back for reuse. Idle ones wait, hidden, below a root of the pool's own. Templates
/// stay loaded while any of their instances exists.
/// </summary>
public sealed class InstancePool<T> : IInstancePool where T : InstanceObject, new()
{
    public int m_nMaxCachedInstance = 20;
    public float m_fInstanceMaxCacheTime = 30;
    public float m_fResourceCheckInterval = 1;
    public float m_fResourceMaxCacheTime = 30;

    /// <summary>Idle instances and templates also go by age; the owner calls <see cref="LateUpdate"/> each frame then.</summary>
    public bool m_destroyByTime;

    /// <summary>Logs templates that can't be loaded.</summary>
    public bool m_IsPrintDebugInfo;

    private readonly List<string> m_ToUnloadResourceList = [];
    private readonly List<T> m_tempInstanceList = new(160);
    private readonly Dictionary<string, InstanceResource> m_MapResources = [];
    private readonly KeyObjectPool<string, T> m_InstanceObjectPool = new();
    private readonly Stack<InstanceInitParam> _spareRequests = [];
    private float m_fResourceLazyUpdateTime;
    private Node? m_CachedRootGameObj;

    /// <summary>A loaded template.</summary>
    public sealed class InstanceResource
    {
        public required Node m_Prefab;

        /// <summary>Instances that exist, idle ones included.</summary>
        public int m_nRefCount;

        public float m_fUnusedTime;
        public bool m_bManuallyUnload;
    }

    private sealed class InstanceInitParam
    {
        public InitializeInstanceCallback? m_InitCallback;
        public ReuseInstanceCallback? m_ReuseCallback;
        public ObtainInstanceCallback? ObtainCallback;
        public InitializeInstanceFailCallback? m_FailCallBack;
        public object? m_Param;
        public bool m_bSyncLoad;
        public CoroutineJobQueue.JobPriority m_priority;

        public void Made(InstanceObject? instance, string? error, string path)
        {
            m_InitCallback?.Invoke(instance, error, path, m_Param);
            ObtainCallback?.Invoke(instance, error, path, m_Param, false);
        }
    }

    public void Initialize(
        string cachedRootNodeName, int nMaxCachedInstance, float fInstanceMaxCacheTime, float fResourceCheckInterval,
        float fResourceMaxCacheTime, bool isDestroybyTime)
    {
        m_CachedRootGameObj = new Node(cachedRootNodeName);
        m_CachedRootGameObj.KeepAcrossScenes();
        m_nMaxCachedInstance = nMaxCachedInstance;
        m_fInstanceMaxCacheTime = fInstanceMaxCacheTime;
        m_fResourceCheckInterval = fResourceCheckInterval;
        m_fResourceMaxCacheTime = fResourceMaxCacheTime;
        m_destroyByTime = isDestroybyTime;
        m_InstanceObjectPool.Initialize(
            nMaxCachedInstance, _CreateInstanceCallback, _DestroyInstanceCallback, _ReuseInstanceCallback, _RecycleInstanceCallback);
    }

    /// <summary>
    /// Returns a record at once. Its node is there when the call returns if an idle instance or the template is at hand, or with
    /// <paramref name="bSyncLoad"/>; else it follows with the callback.
    /// </summary>
    public T CreateInstance(
        string resourcePath, InitializeInstanceCallback? initCallback, ReuseInstanceCallback? reuseCallback, object? param, bool bSyncLoad,
        InitializeInstanceFailCallback? failCallBack, CoroutineJobQueue.JobPriority priority = CoroutineJobQueue.JobPriority.Normal)
    {
        var request = NewRequest(param, bSyncLoad, failCallBack, priority);
        (request.m_InitCallback, request.m_ReuseCallback) = (initCallback, reuseCallback);
        return Serve(resourcePath, request);
    }

    /// <summary>Hands out an instance, with one callback that is told whether it was used before.</summary>
    public T CreateInstance(string resPath, ObtainInstanceCallback? obCb, object? p, bool sync, InitializeInstanceFailCallback? failCb = null)
    {
        var request = NewRequest(p, sync, failCb, CoroutineJobQueue.JobPriority.Normal);
        request.ObtainCallback = obCb;
        return Serve(resPath, request);
    }

    /// <param name="instanceObject">The instance that is no longer used.</param>
    /// <param name="param">Not used.</param>
    /// <param name="needClearWhenLoad">The next <see cref="Clear"/> destroys it.</param>
    public void DestroyInstance(T? instanceObject, object? param = null, bool needClearWhenLoad = true)
    {
        if (instanceObject == null || instanceObject.m_eState is InstanceObject.State.Recycled)
        {
            return;
        }
        if (EngineObject.IsGone(instanceObject.m_GameObject))
        {
            if (instanceObject.m_eState == InstanceObject.State.Instantiated)
            {
                LetGoOfResource(instanceObject.m_ResourcePrefabPath);
            }
            instanceObject.m_eState = InstanceObject.State.Destroyed;
            return;
        }
        m_InstanceObjectPool.UnloadObject(instanceObject.m_ResourcePrefabPath, instanceObject, param, needClearWhenLoad);
    }

    public void DestroyInstanceObject(object? instanceObject, object? param) => DestroyInstance(instanceObject as T, param);

    /// <summary>Loads a template without an instance. True when a load was started.</summary>
    public bool PrefetchResource(string resourcePrefabPath, bool bSyncLoad, ResourceLoadedCallback? callBack)
    {
        if (string.IsNullOrEmpty(resourcePrefabPath))
        {
            Log.Error("指定预取的资源路径为空。");
            callBack?.Invoke(null, "path is null or empty", resourcePrefabPath, null);
            return false;
        }
        if (m_MapResources.TryGetValue(resourcePrefabPath, out var known))
        {
            callBack?.Invoke(known.m_Prefab, "success", resourcePrefabPath, null);
            return false;
        }
        Load(resourcePrefabPath, bSyncLoad, CoroutineJobQueue.JobPriority.Normal, (asset, error, path, param) =>
        {
            _OnResourceLoaded(asset, error, path);
            callBack?.Invoke(asset, error, path, param);
        });
        return true;
    }

    /// <summary>Sees to it that so many instances are idle.</summary>
    public void PreWarmInstance(string resPath, int num, bool needClearWhenLoad)
    {
        if (num > 100)
        {
            Log.Error("num > 100 in not supported now. use 100");
            num = 100;
        }
        if (Version.Device == DevicePlatform.Ios && Constants.SYSTEM_MEMORY < 1501)
        {
            needClearWhenLoad = true;
        }
        for (var missing = num - CaculateNoUseInstanceCount(resPath); missing > 0; missing--)
        {
            m_tempInstanceList.Add(MakeNew(resPath));
        }
        foreach (var instance in m_tempInstanceList)
        {
            DestroyInstance(instance, null, needClearWhenLoad);
        }
        m_tempInstanceList.Clear();
    }

    public bool IsResourceLoaded(string resourcePrefabPath) => m_MapResources.ContainsKey(resourcePrefabPath);

    /// <summary>Exempts a template from going by age and from clears that do not name such templates.</summary>
    public void SetResourceManuallyUnload(string resourcePrefabPath, bool bIsManuallyUnload)
    {
        if (m_MapResources.TryGetValue(resourcePrefabPath, out var resource))
        {
            resource.m_bManuallyUnload = bIsManuallyUnload;
        }
    }

    public InstanceResource? GetCachedResource(string resPath) => m_MapResources.GetValueOrDefault(resPath);

    public int CaculateNoUseInstanceCount(string resourcePath) => m_InstanceObjectPool.CaculateObjectCount(resourcePath);

    public int GetResourceCount() => m_MapResources.Count;

    /// <summary>How many templates have idle instances.</summary>
    public int GetCachedInstanceCount() => m_InstanceObjectPool.GetObjectCount();

    public void Clear(bool bClearManuallyUnloadResources)
    {
        m_InstanceObjectPool.Clear();
        foreach (var (path, resource) in m_MapResources)
        {
            if (resource.m_nRefCount < 1 && (bClearManuallyUnloadResources || !resource.m_bManuallyUnload))
            {
                m_MapResources.Remove(path);
            }
        }
    }

    public void LateUpdate()
    {
        if (!m_destroyByTime)
        {
            return;
        }
        m_InstanceObjectPool.DestroyObjectsByTime(Clock.Delta, m_fInstanceMaxCacheTime);
        m_fResourceLazyUpdateTime += Clock.Delta;
        if (m_fResourceLazyUpdateTime <= m_fResourceCheckInterval)
        {
            return;
        }
        foreach (var (path, resource) in m_MapResources)
        {
            if (resource.m_nRefCount <= 0)
            {
                resource.m_fUnusedTime += m_fResourceLazyUpdateTime;
                if (!resource.m_bManuallyUnload && resource.m_fUnusedTime >= m_fResourceMaxCacheTime)
                {
                    m_ToUnloadResourceList.Add(path);
                }
            }
        }
        m_fResourceLazyUpdateTime = 0;
        m_ToUnloadResourceList.ForEach(path => m_MapResources.Remove(path));
        m_ToUnloadResourceList.Clear();
    }

    private static void Load(string path, bool sync, CoroutineJobQueue.JobPriority priority, ResourceLoadedCallback loaded)
    {
        if (sync)
        {
            ResourceManager.Instance.LoadResource(path, typeof(Node), loaded);
        }
        else
        {
            ResourceManager.Instance.LoadResourceAsync(path, typeof(Node), loaded, null, priority);
        }
    }

    private InstanceInitParam NewRequest(
        object? param, bool sync, InitializeInstanceFailCallback? failed, CoroutineJobQueue.JobPriority priority)
    {
        var request = _spareRequests.TryPop(out var spare) ? spare : new();
        request.m_Param = param;
        request.m_bSyncLoad = sync;
        request.m_FailCallBack = failed;
        request.m_priority = priority;
        return request;
    }

    private void Free(InstanceInitParam request)
    {
        request.m_InitCallback = null;
        request.m_ReuseCallback = null;
        request.ObtainCallback = null;
        request.m_FailCallBack = null;
        request.m_Param = null;
        _spareRequests.Push(request);
    }

    private T Serve(string path, InstanceInitParam request)
    {
        // Idle instances whose node was destroyed elsewhere are of no use to anyone.
        while (true)
        {
            var instance = m_InstanceObjectPool.LoadObject(path, request);
            // One that is idle and whole was served, and given back by its callback at once.
            if (instance.m_eState != InstanceObject.State.Recycled || !EngineObject.IsGone(instance.m_GameObject))
            {
                return instance;
            }
            instance.m_eState = InstanceObject.State.Destroyed;
            LetGoOfResource(path);
        }
    }

    private T MakeNew(string path) => _CreateInstanceCallback(path, NewRequest(null, true, null, CoroutineJobQueue.JobPriority.Normal));

    private T _CreateInstanceCallback(string path, object? param)
    {
        var request = (InstanceInitParam)param!;
        T instance = new() { m_InstancePool = this, m_ResourcePrefabPath = path };
        if (m_MapResources.TryGetValue(path, out var resource))
        {
            _InstantiateObject(instance, resource, null, request);
            return instance;
        }
        Load(path, request.m_bSyncLoad, request.m_priority, (asset, error, _, _) =>
        {
            if (_OnResourceLoaded(asset, error, path) is { } loaded)
            {
                _InstantiateObject(instance, loaded, error, request);
            }
            else if (instance.m_eState == InstanceObject.State.OnResourceLoading)
            {
                if (request.m_FailCallBack != null)
                {
                    request.m_FailCallBack(error, path, request.m_Param);
                }
                else
                {
                    request.Made(null, error, path);
                }
            }
        });
        return instance;
    }

    private InstanceResource? _OnResourceLoaded(EngineObject? asset, string? error, string path)
    {
        if (asset is not Node { IsDestroyed: false } template)
        {
            if (m_IsPrintDebugInfo)
            {
                Log.Error(asset == null ? $"InstancePool: {path} can't be loaded: {error}" : $"InstancePool: {path} is no template.");
            }
            return null;
        }
        if (!m_MapResources.TryGetValue(path, out var resource))
        {
            m_MapResources.Add(path, resource = new() { m_Prefab = template });
        }
        return resource;
    }

    private void _InstantiateObject(T instance, InstanceResource resource, string? error, InstanceInitParam request)
    {
        // It may have been given back while its template was loading.
        if (instance.m_eState != InstanceObject.State.OnResourceLoading)
        {
            return;
        }
        resource.m_nRefCount++;
        resource.m_fUnusedTime = 0;
        instance.m_GameObject = resource.m_Prefab.Copy();
        instance.m_eState = InstanceObject.State.Instantiated;
        request.Made(instance, error, instance.m_ResourcePrefabPath);
        Free(request);
    }

    private void _ReuseInstanceCallback(T instance, object? param)
    {
        if (EngineObject.IsGone(instance.m_GameObject))
        {
            return;
        }
        var (request, node) = ((InstanceInitParam)param!, instance.m_GameObject!);
        instance.m_eState = InstanceObject.State.Instantiated;
        // It is as large as a new one, whatever it hung on before.
        node.LocalScale = m_MapResources.GetValueOrDefault(instance.m_ResourcePrefabPath)?.m_Prefab.LocalScale ?? node.LocalScale;
        node.OwnActive = true;
        request.m_ReuseCallback?.Invoke(instance, null, instance.m_ResourcePrefabPath, request.m_Param);
        request.ObtainCallback?.Invoke(instance, null, instance.m_ResourcePrefabPath, request.m_Param, true);
        Free(request);
    }

    private void _RecycleInstanceCallback(T instance, object? param)
    {
        instance.m_eState = InstanceObject.State.Recycled;
        if (instance.m_GameObject is { IsDestroyed: false } node)
        {
            node.OwnActive = false;
            node.SetParent(m_CachedRootGameObj);
            node.LocalPosition = default;
            node.LocalRotation = System.Numerics.Quaternion.Identity;
        }
    }

    private void _DestroyInstanceCallback(T instance)
    {
        instance.m_GameObject?.Destroy();
        instance.m_GameObject = null;
        instance.m_eState = InstanceObject.State.Destroyed;
        LetGoOfResource(instance.m_ResourcePrefabPath);
    }

    private void LetGoOfResource(string path)
    {
        if (m_MapResources.TryGetValue(path, out var resource) && --resource.m_nRefCount < 1 && !m_destroyByTime)
        {
            m_MapResources.Remove(path);
        }
    }
}
