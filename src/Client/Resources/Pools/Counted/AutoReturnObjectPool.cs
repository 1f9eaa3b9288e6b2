using GenericPool;

namespace Dn2Utils.Pool;

/// <summary>Its objects come back by themselves, and are reset.</summary>
public class AutoReturnObjectPool<T>(Func<T> createObjectFunc, int maxCapacity) : ObjectPool<T>(createObjectFunc, maxCapacity) where T : PooledObject
{
    protected override bool IsAutoReturn => true;

    protected override void ResetObjectState(T o) => o.ResetState();
}
