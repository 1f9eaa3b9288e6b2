namespace Client;

/// <summary>Holds at most one object of an <see cref="ObjectsPool{T}"/> and gives it back when told to, or when it is finalised.</summary>
public sealed class ObjectPoolRef<T>
    where T : class, IDisposable, new()
{
    private readonly ObjectsPool<T>? pool;
    private ObjectsPool<T>.ObjectPoolInstance? instance;

    public ObjectPoolRef() => GC.SuppressFinalize(this);

    public ObjectPoolRef(ObjectsPool<T> objPool) =>
        pool = objPool ?? throw new ArgumentException("pool is null when calling the constructor in ObjectPoolRef!");

    // What the object lets go of may belong to the main thread.
    ~ObjectPoolRef() => MainThread.Post(ReturnToPool);

    public T? Value => instance?.Value;

    public bool IsInvalid() => Value == null;

    public T? FetchFromPool()
    {
        instance ??= pool?.Fetch();
        return Value;
    }

    public void ReturnToPool()
    {
        if (instance is not { } entry)
        {
            return;
        }
        instance = null;
        entry.Made?.Dispose();
        if (entry.IsFromPool)
        {
            pool!.Return(entry);
        }
    }
}
