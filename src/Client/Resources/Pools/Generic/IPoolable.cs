namespace GenericPool;

/// <summary>Makes itself as good as new when it returns to its pool.</summary>
public interface IPoolable
{
    void ResetState();
}
