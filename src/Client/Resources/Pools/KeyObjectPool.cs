namespace Client;

/// <summary>
/// Idle objects by key, with one limit over all keys. The object that became idle last is used again first; the one that has been
/// idle longest, of any key, is the first to go.
/// </summary>
public sealed class KeyObjectPool<K, V> where K : notnull
{
    public delegate V TCreateObjectCallback(K key, object? param);

    public delegate void TDestroyObjectCallback(V obj);

    public delegate void TReuseObjectCallback(V obj, object? param);

    public delegate void TRecycleObjectCallback(V obj, object? param);

    /// <summary>For each key its newest idle object; older ones follow by <see cref="ObjectNode.m_NextDictNode"/>.</summary>
    private readonly Dictionary<K, LinkedListNode<ObjectNode>> m_ObjectDict = [];

    /// <summary>All idle objects, the oldest first.</summary>
    private readonly LinkedList<ObjectNode> m_UnusedObjectList = [];

    private readonly Stack<LinkedListNode<ObjectNode>> _spare = [];
    private int m_MaxCachedObjects;
    private TCreateObjectCallback? m_CreateObjectCallback;
    private TDestroyObjectCallback? m_DestroyObjectCallback;
    private TReuseObjectCallback? m_ReuseObjectCallback;
    private TRecycleObjectCallback? m_RecycleObjectCallback;

    public void Initialize(
        int maxCachedObjects, TCreateObjectCallback? createObjectCallback, TDestroyObjectCallback? destroyObjectCallback,
        TReuseObjectCallback? reuseObjectCallback, TRecycleObjectCallback? recycleObjectCallback)
    {
        m_MaxCachedObjects = maxCachedObjects;
        m_CreateObjectCallback = createObjectCallback;
        m_DestroyObjectCallback = destroyObjectCallback;
        m_ReuseObjectCallback = reuseObjectCallback;
        m_RecycleObjectCallback = recycleObjectCallback;
    }

    public V LoadObject(K key, object? param)
    {
        Refuse(key, nameof(LoadObject));
        if (!m_ObjectDict.TryGetValue(key, out var node))
        {
            return m_CreateObjectCallback!(key, param);
        }
        var obj = _RemoveObjectFromUnusedList(node);
        m_ReuseObjectCallback?.Invoke(obj, param);
        return obj;
    }

    /// <param name="key">The key to find it under.</param>
    /// <param name="obj">The object that is no longer used.</param>
    /// <param name="param">Handed to the recycle callback.</param>
    /// <param name="needClearWhenLoad">The next <see cref="Clear"/> destroys it.</param>
    public void UnloadObject(K key, V obj, object? param, bool needClearWhenLoad)
    {
        if (m_MaxCachedObjects <= 0)
        {
            m_DestroyObjectCallback?.Invoke(obj);
            return;
        }
        while (m_UnusedObjectList.Count >= m_MaxCachedObjects)
        {
            Destroy(m_UnusedObjectList.First!);
        }
        m_RecycleObjectCallback?.Invoke(obj, param);
        var node = _spare.TryPop(out var spare) ? spare : new(default);
        node.Value = new() { m_Object = obj, m_Key = key, m_RecycleTime = Clock.RealTime, m_needCleared = needClearWhenLoad };
        _AddObjectToUnusedList(key, node);
    }

    public void UnLoadAllObject(K key)
    {
        Refuse(key, nameof(UnLoadAllObject));
        while (m_ObjectDict.TryGetValue(key, out var node))
        {
            Destroy(node);
        }
    }

    /// <summary>Destroys what has been idle for at least the given real seconds.</summary>
    public void DestroyObjectsByTime(float deltaTime, float destroyThresholdTime)
    {
        while (m_UnusedObjectList.First is { } node && Clock.RealTime - node.Value.m_RecycleTime >= destroyThresholdTime)
        {
            Destroy(node);
        }
    }

    public void Clear()
    {
        for (var node = m_UnusedObjectList.First; node != null;)
        {
            var next = node.Next;
            if (node.Value.m_needCleared)
            {
                Destroy(node);
            }
            node = next;
        }
    }

    public void Release()
    {
        Clear();
        Initialize(0, null, null, null, null);
    }

    /// <summary>How many keys have idle objects.</summary>
    public int GetObjectCount() => m_ObjectDict.Count;

    public int CaculateObjectCount(K? key)
    {
        var count = 0;
        for (var node = key == null ? null : m_ObjectDict.GetValueOrDefault(key); node != null; node = node.Value.m_NextDictNode)
        {
            count++;
        }
        return count;
    }

    private static void Refuse(K key, string operation)
    {
        if (key == null)
        {
            Log.Error($"KeyObjectPool.{operation}: key is null");
            throw new ArgumentNullException(nameof(key));
        }
    }

    private void _AddObjectToUnusedList(K key, LinkedListNode<ObjectNode> node)
    {
        if (m_ObjectDict.TryGetValue(key, out var older))
        {
            older.ValueRef.m_PrevDictNode = node;
            node.ValueRef.m_NextDictNode = older;
        }
        m_ObjectDict[key] = node;
        m_UnusedObjectList.AddLast(node);
    }

    private V _RemoveObjectFromUnusedList(LinkedListNode<ObjectNode> node)
    {
        var obj = node.Value.m_Object;
        var key = node.Value.m_Key;
        var newer = node.Value.m_PrevDictNode;
        var older = node.Value.m_NextDictNode;
        if (newer != null)
        {
            newer.ValueRef.m_NextDictNode = older;
        }
        if (older != null)
        {
            older.ValueRef.m_PrevDictNode = newer;
        }
        if (newer == null && older == null)
        {
            m_ObjectDict.Remove(key);
        }
        else if (newer == null)
        {
            m_ObjectDict[key] = older!;
        }
        m_UnusedObjectList.Remove(node);
        node.Value = default;
        _spare.Push(node);
        return obj;
    }

    private void Destroy(LinkedListNode<ObjectNode> node)
    {
        var obj = _RemoveObjectFromUnusedList(node);
        m_DestroyObjectCallback?.Invoke(obj);
    }

    private struct ObjectNode
    {
        public V m_Object;
        public K m_Key;
        public double m_RecycleTime;
        public bool m_needCleared;

        /// <summary>The next newer and the next older idle object of the same key.</summary>
        public LinkedListNode<ObjectNode>? m_PrevDictNode, m_NextDictNode;
    }
}
