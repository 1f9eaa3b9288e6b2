using GenericPool;

namespace Dn2Utils.Pool;

/// <summary>One counted pool for each class, made on first use.</summary>
public sealed class PoolManager : GenericPool.PoolManager
{
    public static new PoolManager Instance { get; } = new();

    protected override GenericPool.IObjectPool MakePool(Type t, bool resets) =>
        (IObjectPool)Activator.CreateInstance((resets ? typeof(ResettableObjectPool<>) : typeof(ObjectPool<>)).MakeGenericType(t))!;
}
