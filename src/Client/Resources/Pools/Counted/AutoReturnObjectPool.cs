using GenericPool;

namespace Dn2Utils.Pool;

/// <summary>Its objects come back by themselves, and are reset.</summary>
public class AutoReturnObjectPool<T>(Func<T> createObjectFunc, int maxCapacity) : ObjectPool<T>(createObjectFunc, maxCapacity) where T : PooledObject
{
    public override T Get()
    {
        var taken = base.Get();
        taken.IsIdle = false;
        return taken;
    }

    public void ReturnObjectToPoolWithRegisterFlag(PooledObject objectToReturnToPool, bool reRegisterForFinalization) =>
        objectToReturnToPool.HandleReturned(ReturnObjectToPool(objectToReturnToPool as T), reRegisterForFinalization);

    protected override T CreateObject()
    {
        var made = base.CreateObject();
        made.ReturnToPool = ReturnObjectToPoolWithRegisterFlag;
        return made;
    }

    protected override void ResetObjectState(T o) => o.ResetState();
}
