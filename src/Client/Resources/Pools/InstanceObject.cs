namespace Client;

/// <summary>An instance of a template that belongs to a pool.</summary>
public class InstanceObject
{
    public enum State
    {
        OnResourceLoading,
        Instantiated,
        Recycled,
        Destroyed,
    }

    /// <summary>The template's path; the pool keeps idle instances under it.</summary>
    public string m_ResourcePrefabPath = "";

    /// <summary>None while the template is loading.</summary>
    public Node? m_GameObject;

    public State m_eState;
    public IInstancePool? m_InstancePool;

    /// <summary>Gives the instance back to its pool.</summary>
    public void Destroy()
    {
        if (m_eState == State.Instantiated)
        {
            m_InstancePool?.DestroyInstanceObject(this, null);
        }
    }
}

public delegate void InitializeInstanceCallback(InstanceObject? instanceObject, string? error, string resourcePath, object? param);

public delegate void ReuseInstanceCallback(InstanceObject instanceObject, string? error, string resourcePath, object? param);

public delegate void ObtainInstanceCallback(InstanceObject? instanceObject, string? error, string resourcePath, object? param, bool isReuse);

public delegate void InitializeInstanceFailCallback(string? error, string resourcePath, object? param);

/// <summary>How instances reach the pool that made them.</summary>
public interface IInstancePool
{
    void Initialize(
        string cachedRootNodeName, int nMaxCachedInstance, float fInstanceMaxCacheTime, float fResourceCheckInterval,
        float fResourceMaxCacheTime, bool isDestroybyTime);

    void LateUpdate();

    bool PrefetchResource(string resourcePrefabPath, bool bSyncLoad, ResourceLoadedCallback? callBack);

    void PreWarmInstance(string resPath, int num, bool needClearWhenLoad);

    bool IsResourceLoaded(string resourcePrefabPath);

    void DestroyInstanceObject(object? instanceObject, object? param);
}
