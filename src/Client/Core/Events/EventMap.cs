namespace Client;

/// <summary>One multicast event per key.</summary>
public sealed class EventMap<TKey, TEvent>
    where TKey : notnull
    where TEvent : Delegate
{
    private readonly Dictionary<TKey, FastEvent<TEvent>> m_EventMap = [];

    public void AddEvent(TKey key, TEvent evt)
    {
        if (!m_EventMap.TryGetValue(key, out var handlers))
        {
            m_EventMap.Add(key, handlers = new FastEvent<TEvent>());
        }
        handlers.RegisterHandler(evt);
    }

    public void RemoveEvent(TKey key, TEvent evt) => GetEvent(key)?.UnRegisterHandler(evt);

    /// <summary>Calls the handlers of the key that stands first in <paramref name="args"/> with the whole array.</summary>
    public void Invoke(object[] args) => GetEvent((TKey)args[0])?.Invoke(args);

    public void Remove(TKey key) => m_EventMap.Remove(key);

    public void Clear() => m_EventMap.Clear();

    private FastEvent<TEvent>? GetEvent(TKey key) => m_EventMap.GetValueOrDefault(key);
}
