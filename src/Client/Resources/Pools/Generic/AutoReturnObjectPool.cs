namespace GenericPool;

/// <summary>Its objects come back by themselves.</summary>
public class AutoReturnObjectPool<T> : ObjectPool<T> where T : PooledObject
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
}
