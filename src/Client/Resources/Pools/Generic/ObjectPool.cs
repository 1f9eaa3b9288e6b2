namespace GenericPool;

/// <summary>Idle objects of one class, the one that came back first used first.</summary>
public class ObjectPool<T>(Func<T>? createObjectFunc = null) : IObjectPool, IObjectPool<T> where T : class
{
    protected readonly Queue<T> objectQueue = [];

    public int MaxObjectsToRetain { get; set; } = 100;

    public IEnumerable<T> PooledObjects => objectQueue;

    protected virtual bool IsFull => objectQueue.Count > MaxObjectsToRetain;

    /// <summary>Its objects, which are <see cref="PooledObject"/>s, come back by themselves.</summary>
    protected virtual bool IsAutoReturn => false;

    public T Get()
    {
        var taken = objectQueue.TryDequeue(out var idle) ? idle : CreateObject();
        if (taken is PooledObject pooled)
        {
            pooled.IsIdle = false;
        }
        return taken;
    }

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

    /// <summary>An object comes back by itself.</summary>
    /// <param name="objectToReturnToPool">One that this pool has made.</param>
    /// <param name="reRegisterForFinalization">It shall do so again when its next holder loses it.</param>
    public void ReturnObjectToPoolWithRegisterFlag(PooledObject objectToReturnToPool, bool reRegisterForFinalization)
    {
        if (ReturnObjectToPool(objectToReturnToPool as T) && reRegisterForFinalization)
        {
            GC.ReRegisterForFinalize(objectToReturnToPool);
        }
    }

    protected virtual T CreateObject()
    {
        var made = createObjectFunc?.Invoke() ?? Activator.CreateInstance<T>();
        if (IsAutoReturn && made is PooledObject pooled)
        {
            pooled.ReturnToPool = ReturnObjectToPoolWithRegisterFlag;
        }
        return made;
    }

    protected virtual bool ReturnObjectToPool(T? o)
    {
        if (o == null)
        {
            return false;
        }
        if (IsFull)
        {
            DestroyObject(o);
        }
        else
        {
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
        }
        if (o is PooledObject pooled)
        {
            pooled.IsIdle = true;
        }
        return true;
    }

    protected virtual void DestroyObject(T o) { }

    protected virtual void ResetObjectState(T o) { }
}
