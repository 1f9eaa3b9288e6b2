namespace GenericPool;

/// <summary>Its objects come back by themselves.</summary>
public class AutoReturnObjectPool<T> : ObjectPool<T> where T : PooledObject
{
    protected override bool IsAutoReturn => true;
}
