namespace GenericPool;

/// <summary>Makes itself as good as new when it returns to its pool.</summary>
public interface IPoolable
{
    void ResetState();
}

public interface IObjectPool
{
    object Get();

    bool Return(object? o);

    void Shutdown();

    void PreWarm(int warmCount);
}

public interface IObjectPool<T>
{
    T Get();

    bool Return(T? o);
}

/// <summary>Idle objects of one class, the one that came back first used first.</summary>
public class ObjectPool<T>(Func<T>? createObjectFunc = null) : IObjectPool, IObjectPool<T> where T : class
{
    protected readonly Queue<T> objectQueue = [];

    public int MaxObjectsToRetain { get; set; } = 100;

    public IEnumerable<T> PooledObjects => objectQueue;

    public T Get() => objectQueue.TryDequeue(out var idle) ? idle : CreateObject();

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
        if (objectQueue.Count > MaxObjectsToRetain)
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
            Engine.Log.Error(fault.ToString());
            DestroyObject(o);
            return false;
        }
        objectQueue.Enqueue(o);
        return true;
    }

    protected virtual void DestroyObject(T o) { }

    protected virtual void ResetObjectState(T o) { }
}

/// <summary>Resets each object as it comes back.</summary>
public sealed class ResettableObjectPool<T> : ObjectPool<T> where T : class, IPoolable
{
    protected override void ResetObjectState(T o) => o.ResetState();
}

/// <summary>One pool for each class, made on first use.</summary>
public sealed class PoolManager
{
    private readonly Dictionary<Type, IObjectPool> poolDict = [];

    public static PoolManager Instance { get; } = new();

    public T? GetObject<T>() where T : class => GetObject(typeof(T)) as T;

    public object GetObject(Type t) => GetPool(t).Get();

    /// <summary>Gives an object back to the pool of its exact class.</summary>
    public bool ReturnObject(object o) => GetPool(o.GetType()).Return(o);

    public IObjectPool GetPool(Type t)
    {
        if (!poolDict.TryGetValue(t, out var pool))
        {
            poolDict.Add(t, pool = CreateCommonPool(t));
        }
        return pool;
    }

    public bool ContainsPoolForType(Type t) => poolDict.ContainsKey(t);

    public void RegisterPool(Type t, IObjectPool pool)
    {
        if (ContainsPoolForType(t))
        {
            Engine.Log.Warning($"pool for t:{t.Name} exist, now replace it with {pool.GetType().Name}");
        }
        poolDict[t] = pool;
    }

    public IObjectPool CreateCommonPool<T>() => CreateCommonPool(typeof(T));

    public IObjectPool CreateCommonPool(Type t)
    {
        if (t.IsValueType)
        {
            throw new ArgumentException("Generic ObjetPool cannot create a ValueType Version");
        }
        var resets = typeof(IPoolable).IsAssignableFrom(t);
        Engine.Log.Info(resets
            ? $"type:{t.FullName} implements `IPoolable` interface, create a ResetablePool"
            : $"type:{t.FullName} not implements `IPoolable` interface, create a normal Pool");
        return resets
            ? (IObjectPool)Activator.CreateInstance(typeof(ResettableObjectPool<>).MakeGenericType(t))!
            : (IObjectPool)Activator.CreateInstance(typeof(ObjectPool<>).MakeGenericType(t), [null])!;
    }

    public void ShutdownAllPoolsAndClean()
    {
        foreach (var pool in poolDict.Values)
        {
            pool.Shutdown();
        }
        poolDict.Clear();
    }
}
