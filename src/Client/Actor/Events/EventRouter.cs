namespace Client;

/// <summary>
/// Brings events to the handlers of exactly their class, before the call returns. Events are small values and nothing is allocated to send
/// one.
/// </summary>
public sealed class EventRouter
{
    private readonly Dictionary<Type, IHandlers> _handlers = [];

    /// <summary>What those of all classes of events have in common.</summary>
    internal interface IHandlers
    {
        void RemoveHander(object target);
    }

    public void Register<T>(Action<T> handler)
    {
        if (!_handlers.TryGetValue(typeof(T), out var handlers))
        {
            _handlers.Add(typeof(T), handlers = new FastEvent<Action<T>>());
        }
        ((FastEvent<Action<T>>)handlers).RegisterHandler(handler);
    }

    public void UnRegister<T>(Action<T> handler) => HandlersOf<T>()?.UnRegisterHandler(handler);

    public void RemoveHander(object target)
    {
        foreach (var handlers in _handlers.Values)
        {
            handlers.RemoveHander(target);
        }
    }

    public void Send<T>(T evt) => HandlersOf<T>()?.Invoke(evt);

    private FastEvent<Action<T>>? HandlersOf<T>() =>
        _handlers.TryGetValue(typeof(T), out var handlers) ? (FastEvent<Action<T>>)handlers : null;
}
