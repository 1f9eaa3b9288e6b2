namespace GenericPool;

/// <summary>Lets an object of any class return to a pool by itself.</summary>
public class PooledObjectWrapper<T>(T resource) : PooledObject where T : class
{
    public T InternalResource { get; } = resource ?? throw new ArgumentException("resource cannot be null");

    public Action<T>? WrapperReleaseResourcesAction { get; set; }

    public Action<T>? WrapperResetStateAction { get; set; }

    protected override void OnResetState() => WrapperResetStateAction?.Invoke(InternalResource);

    protected override void OnReleaseResources() => WrapperReleaseResourcesAction?.Invoke(InternalResource);
}
