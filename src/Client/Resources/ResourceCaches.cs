using GenericPool;

namespace Client;

public interface ICache<TKey, TValue>
{
    bool Contains(TKey key);

    void Add(TKey key, TValue val);

    TValue? Get(TKey key);

    void Remove(TKey key);

    void Clear();
}

/// <summary>Loaded assets by their path.</summary>
public interface IResourceCache : ICache<string, EngineObject>;

/// <summary>How long a cached asset stays.</summary>
public enum CacheType
{
    /// <summary>Until the cache is cleared.</summary>
    Normal,

    /// <summary>Until it is removed by name.</summary>
    Permanent,

    /// <summary>Like <see cref="Normal"/>.</summary>
    Temp,
}

/// <summary>The cache of the running game. Low memory and leaving a level clear it, but for what is permanent.</summary>
public sealed class Dn2ResourceCache : IResourceCache
{
    private readonly Dictionary<string, CacheItem> cacheDict = new(500);
    private readonly List<string> m_keysToRemove = new(500);

    public void Add(string key, EngineObject? val) => Add(key, val, CacheType.Normal);

    /// <summary>A live asset stays under its path; adding it again can only make it permanent. A dead one is replaced.</summary>
    public void Add(string key, EngineObject? val, CacheType t)
    {
        if (EngineObject.IsGone(val))
        {
            Log.Warning("resource not exist, path:" + key);
            return;
        }
        if (!cacheDict.TryGetValue(key, out var item))
        {
            item = PoolManager.Instance.GetObject<CacheItem>()!;
            (item.cacheObj, item.cacheType) = (val, t);
            cacheDict.Add(key, item);
            return;
        }
        if (EngineObject.IsGone(item.cacheObj))
        {
            item.cacheObj = val;
        }
        if (t == CacheType.Permanent)
        {
            item.cacheType = t;
        }
    }

    public bool Contains(string key) => cacheDict.TryGetValue(key, out var item) && !EngineObject.IsGone(item.cacheObj);

    public EngineObject? Get(string key) => cacheDict.GetValueOrDefault(key)?.cacheObj;

    public void Remove(string key)
    {
        if (cacheDict.Remove(key, out var item))
        {
            (item.cacheObj, item.cacheType) = (null, CacheType.Normal);
            PoolManager.Instance.ReturnObject(item);
        }
    }

    public void Clear()
    {
        foreach (var (key, item) in cacheDict)
        {
            if (item.cacheType != CacheType.Permanent)
            {
                m_keysToRemove.Add(key);
            }
        }
        m_keysToRemove.ForEach(Remove);
        m_keysToRemove.Clear();
    }

    public sealed class CacheItem
    {
        public EngineObject? cacheObj;
        public CacheType cacheType;
    }
}

/// <summary>A plain cache that keeps everything until it is cleared.</summary>
public sealed class DefaultResourceCache : IResourceCache
{
    private readonly Dictionary<string, EngineObject> cacheDict = [];

    public bool Contains(string key) => cacheDict.ContainsKey(key);

    public void Add(string key, EngineObject val) => cacheDict.Add(key, val);

    public EngineObject? Get(string key) => cacheDict.GetValueOrDefault(key);

    public void Remove(string key) => cacheDict.Remove(key);

    public void Clear() => cacheDict.Clear();
}
