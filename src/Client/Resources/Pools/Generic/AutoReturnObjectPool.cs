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

    public void ReturnObjectToPoolWithRegisterFlag(PooledObject objectToReturnToPool, bool reRegisterForFinalization)
    {
        if (!ReturnObjectToPool(objectToReturnToPool as T))
        {
            return;
        }
        objectToReturnToPool.IsIdle = true;
        if (reRegisterForFinalization)
        {
            GC.ReRegisterForFinalize(objectToReturnToPool);
        }
    }

    protected override T CreateObject()
    {
        var made = base.CreateObject();
        made.ReturnToPool = ReturnObjectToPoolWithRegisterFlag;
        return made;
    }
}
