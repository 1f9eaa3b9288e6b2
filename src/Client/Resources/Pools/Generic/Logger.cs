namespace GenericPool;

/// <summary>What the pools have to say.</summary>
public static class Logger
{
    public static void Debug(string msg) => Log.Info(msg);

    public static void Warning(string msg) => Log.Warning(msg);

    public static void Error(string msg) => Log.Error(msg);
}
