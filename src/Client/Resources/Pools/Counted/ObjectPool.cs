namespace Dn2Utils.Pool;

/// <summary>Never holds more than its limit, and tells of each return.</summary>
public class ObjectPool<T> : GenericPool.ObjectPool<T>, IObjectPool where T : class
{
    public ObjectPool() { }

    public ObjectPool(Func<T> createObjectFunc, int maxCapacity) : base(createObjectFunc) => MaxObjectsToRetain = maxCapacity;

    /// <summary>Before it is known whether there is room.</summary>
    public event Action<T>? onTryReturnObjectToPool;

    protected override bool IsFull => objectQueue.Count >= MaxObjectsToRetain;

    public int Count() => objectQueue.Count;

    protected override bool ReturnObjectToPool(T? o)
    {
        if (o != null)
        {
            onTryReturnObjectToPool?.Invoke(o);
        }
        return base.ReturnObjectToPool(o);
    }
}
