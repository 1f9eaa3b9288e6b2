namespace Server;

/// <summary>Something in memory to which each feature may add a class of its own. None of it is stored.</summary>
public abstract class Parts
{
    private readonly Dictionary<Type, object> _parts = [];

    public T Part<T>() where T : class, new() => (T)(_parts.TryGetValue(typeof(T), out var part) ? part : _parts[typeof(T)] = new T());
}
