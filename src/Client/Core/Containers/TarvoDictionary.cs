/*
 * Pairs a hash map with a list of its keys, so that entries can be reached by key or by position.
 * Adding and removing change both and then call the optional callbacks; Clear calls the remove
 * callback first, while the entries are still there. Sorting touches the key list alone. Members
 * that walk the key list look each key up in the map, so a listed key must have an entry there.
 */
using System.Diagnostics.CodeAnalysis;

namespace Client;

/// <summary>
/// A map that also keeps its keys in the order of their first addition: reach entries by key or by position. Enumeration
/// follows the map's own order. Writing a new key through the indexer leaves it out of the key order.
/// </summary>
[ScriptVisible]
public sealed class TarvoDictionary<TKey, TValue> : IEnumerable<KeyValuePair<TKey, TValue>>, IOrderedMap
    where TKey : notnull
{
    private readonly Action<TKey, TValue>? m_addCB;
    private readonly Action<TKey, TValue>? m_removeCB;

    public TarvoDictionary(Action<TKey, TValue>? addCB = null, Action<TKey, TValue>? removeCB = null)
    {
        m_addCB = addCB;
        m_removeCB = removeCB;
    }

    /// <summary>Shares the given map: later changes show on both sides.</summary>
    public TarvoDictionary(Dictionary<TKey, TValue> map)
    {
        m_dict = map;
        m_keys = [.. map.Keys];
    }

    public Dictionary<TKey, TValue> m_dict { get; set; } = [];

    public List<TKey> m_keys { get; set; } = [];

    IList IOrderedMap.OrderedKeys => m_keys;

    IDictionary IOrderedMap.Map => m_dict;

    public int Count => m_dict.Count;

    public TValue this[TKey key]
    {
        get => m_dict[key];
        set => m_dict[key] = value;
    }

    public void Add(TKey key, TValue value)
    {
        if (ContainsKey(key))
        {
            // A known key gets the new value but keeps its position, and no callback runs.
            m_dict[key] = value;
            return;
        }
        m_dict.Add(key, value);
        m_keys.Add(key);
        m_addCB?.Invoke(key, value);
    }

    public void Add(Dictionary<TKey, TValue> map)
    {
        // The keys are copied first, so that an add callback may add to the given map while the
        // loop runs.
        foreach (var key in map.Keys.ToArray())
        {
            Add(key, map[key]);
        }
    }

    public void Remove(TKey key)
    {
        m_keys.Remove(key);
        if (m_dict.Remove(key, out var value))
        {
            m_removeCB?.Invoke(key, value);
        }
    }

    public void RemoveAt(int index)
    {
        var key = m_keys[index];
        m_keys.RemoveAt(index);
        m_dict.Remove(key, out var value);
        m_removeCB?.Invoke(key, value!);
    }

    public void Clear()
    {
        if (m_removeCB != null)
        {
            // The callback must not add or remove entries here, since changing the list would
            // break the enumeration.
            foreach (var key in m_keys)
            {
                m_removeCB(key, m_dict[key]);
            }
        }
        m_dict.Clear();
        m_keys.Clear();
    }

    /// <summary>
    /// Equal counts are taken to mean that both sides hold the same keys, which spares the linear
    /// search. With 3 entries in the map and 2 listed keys, the list is searched, and the unlisted
    /// key counts as absent.
    /// </summary>
    public bool ContainsKey(TKey key) => m_dict.ContainsKey(key) && (m_dict.Count == m_keys.Count || m_keys.Contains(key));

    public bool ContainsValue(TValue value) => m_dict.ContainsValue(value);

    public TKey GetKey(int index)
    {
        if (index < m_keys.Count)
        {
            return m_keys[index];
        }
        Log.Error($"TarvoDictionary index {index}error");
        return default!;
    }

    public TValue GetValue(int index) => this[GetKey(index)];

    public void CopyTo([NotNull] ref TarvoDictionary<TKey, TValue>? toDict)
    {
        // A new target has no callbacks; an existing one keeps its own, which hear the clearing
        // and each addition.
        toDict ??= new TarvoDictionary<TKey, TValue>();
        toDict.Clear();
        foreach (var key in m_keys)
        {
            toDict.Add(key, m_dict[key]);
        }
    }

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        if (ContainsKey(key))
        {
            value = m_dict[key];
            return true;
        }
        value = default;
        return false;
    }

    /// <summary>Reorders the keys so that their values ascend; equal values keep their order.</summary>
    public void SortByValue(Comparison<TValue> comparison)
    {
        // The sort is stable and finishes in ToArray before the list is cleared. Keys a, b, c with
        // values 2, 1, 2 become b, a, c.
        var sorted = m_keys.Order(Comparer<TKey>.Create((a, b) => comparison(m_dict[a], m_dict[b]))).ToArray();
        m_keys.Clear();
        m_keys.AddRange(sorted);
    }

    public List<KeyValuePair<TKey, TValue>> ToList() => [.. m_dict];

    public Dictionary<TKey, TValue>.Enumerator GetEnumerator() => m_dict.GetEnumerator();

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => m_dict.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => m_dict.GetEnumerator();
}
