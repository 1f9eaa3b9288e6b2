namespace GenericPool;

/// <summary>Idle objects of one class, the one that came back first used first.</summary>
public class ObjectPool<T>(Func<T>? createObjectFunc = null) : IObjectPool, IObjectPool<T> where T : class
{
    protected readonly Queue<T> objectQueue = [];

    public int MaxObjectsToRetain { get; set; } = 100;

    public IEnumerable<T> PooledObjects => objectQueue;

    protected virtual bool IsFull => objectQueue.Count > MaxObjectsToRetain;

    public virtual T Get() => objectQueue.TryDequeue(out var idle) ? idle : CreateObject();

    object IObjectPool.Get() => Get();

    public bool Return(T? o) => ReturnObjectToPool(o);

    bool IObjectPool.Return(object? o) => Return(o as T);

    public virtual void Shutdown() => objectQueue.Clear();

    public virtual void PreWarm(int warmCount)
    {
        for (var i = 0; i < warmCount; i++)
        {
            Return(CreateObject());
        }
    }

    protected virtual T CreateObject() => createObjectFunc?.Invoke() ?? Activator.CreateInstance<T>();

    protected virtual bool ReturnObjectToPool(T? o)
    {
        if (o == null)
        {
            return false;
        }
        if (IsFull)
        {
            DestroyObject(o);
            return true;
        }
        try
        {
            ResetObjectState(o);
        }
        catch (Exception fault)
        {
            Logger.Error(fault.ToString());
            DestroyObject(o);
            return false;
        }
        objectQueue.Enqueue(o);
        return true;
    }

    protected virtual void DestroyObject(T o) { }

    protected virtual void ResetObjectState(T o) { }
}
