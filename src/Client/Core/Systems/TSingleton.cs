namespace Client;

/// <summary>A single object of a plain class, made on first use. The first use must happen on one thread before any other reads it.</summary>
public abstract class TSingleton<T>
    where T : TSingleton<T>, new()
{
    private static T? s_instance;

    public static T Instance => s_instance ??= new T();
}
