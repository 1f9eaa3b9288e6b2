namespace GenericPool;

public interface IObjectPool
{
    object Get();

    bool Return(object? o);

    void Shutdown();

    void PreWarm(int warmCount);
}

public interface IObjectPool<T>
{
    T Get();

    bool Return(T? o);
}
