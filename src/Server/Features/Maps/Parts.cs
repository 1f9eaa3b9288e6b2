namespace Server;

/// <summary>
/// Something in memory to which each feature may add a class of its own. None of it is stored, and an action that fails takes its changes back.
/// </summary>
public abstract class Parts
{
    private readonly Dictionary<Type, object> _parts = [];

    private protected abstract World World { get; }

    public T Part<T>() where T : class, new()
    {
        var part = (T)(_parts.TryGetValue(typeof(T), out var known) ? known : _parts[typeof(T)] = new T());
        return World.HasStumbled ? part : World.Keep(part);
    }
}
