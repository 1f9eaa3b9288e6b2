using GenericPool;

namespace Dn2Utils.Pool;

/// <summary>Resets each object as it comes back.</summary>
public sealed class ResettableObjectPool<T> : ObjectPool<T> where T : class, IPoolable
{
    protected override void ResetObjectState(T o) => o.ResetState();
}
