namespace Client;

public delegate void OnMemoryWarningHandler();

/// <summary>Tells whoever can let go of something that memory runs low.</summary>
public static class MemoryWarnReporter
{
    private static readonly HashSet<OnMemoryWarningHandler> s_handlers = [];

    public static void Register(OnMemoryWarningHandler handler) => s_handlers.Add(handler);

    public static void UnRegister(OnMemoryWarningHandler handler) => s_handlers.Remove(handler);

    public static void Report()
    {
        foreach (var handler in s_handlers.ToArray())
        {
            handler();
        }
    }
}
