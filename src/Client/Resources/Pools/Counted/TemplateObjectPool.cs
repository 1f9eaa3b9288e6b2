namespace Dn2Utils.Pool;

/// <summary>Copies of one template, counted.</summary>
public class TemplateObjectPool : GenericPool.TemplateObjectPool, IObjectPool
{
    /// <summary>The inner pool holds one more than it is told.</summary>
    public TemplateObjectPool() => InnerPool.MaxObjectsToRetain = 99;

    public int Count() => InnerPool.PooledObjects.Count();
}
