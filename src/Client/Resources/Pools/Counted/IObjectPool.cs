namespace Dn2Utils.Pool;

/// <summary>A pool that tells how many objects it holds.</summary>
public interface IObjectPool : GenericPool.IObjectPool
{
    int Count();
}
