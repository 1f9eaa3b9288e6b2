namespace GenericPool;

/// <summary>One pool for each class, made on first use.</summary>
public class PoolManager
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
            Logger.Warning($"pool for t:{t.Name} exist, now replace it with {pool.GetType().Name}");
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
        Logger.Debug(resets
            ? $"type:{t.FullName} implements `IPoolable` interface, create a ResetablePool"
            : $"type:{t.FullName} not implements `IPoolable` interface, create a normal Pool");
        return MakePool(t, resets);
    }

    public void ShutdownAllPoolsAndClean()
    {
        foreach (var pool in poolDict.Values)
        {
            pool.Shutdown();
        }
        poolDict.Clear();
    }

    protected virtual IObjectPool MakePool(Type t, bool resets) => resets
        ? (IObjectPool)Activator.CreateInstance(typeof(ResettableObjectPool<>).MakeGenericType(t))!
        : (IObjectPool)Activator.CreateInstance(typeof(ObjectPool<>).MakeGenericType(t), [null])!;
}
