namespace Engine;

/// <summary>The program's log: one line a message, to the console and to whoever listens. Safe to call from any thread.</summary>
public static class Log
{
    private static readonly Lock s_gate = new();
    private static readonly HashSet<string> s_told = [];

    /// <summary>Messages below this level are dropped.</summary>
    public static LogLevel Threshold { get; set; } = LogLevel.Info;

    /// <summary>Receives every message that passes the threshold, on the thread that logged it.</summary>
    public static event Action<LogLevel, string>? Written;

    public static void Info(string message) => Write(LogLevel.Info, message);

    public static void Warning(string message) => Write(LogLevel.Warning, message);

    public static void Error(string message) => Write(LogLevel.Error, message);

    /// <summary>Logs a fault that was caught, with what was being done at the time.</summary>
    public static void Exception(Exception fault, string doing = "") =>
        Write(LogLevel.Exception, doing.Length == 0 ? fault.ToString() : $"{doing}: {fault}");

    /// <summary>A warning that would otherwise repeat each frame or each use: the same text is logged once a run.</summary>
    public static void WarnOnce(string message)
    {
        lock (s_gate)
        {
            if (!s_told.Add(message))
            {
                return;
            }
        }
        Write(LogLevel.Warning, message);
    }

    /// <summary>What was told once is told again.</summary>
    public static void ForgetWarnings()
    {
        lock (s_gate)
        {
            s_told.Clear();
        }
    }

    private static void Write(LogLevel level, string message)
    {
        if (level < Threshold)
        {
            return;
        }
        lock (s_gate)
        {
            (level >= LogLevel.Warning ? Console.Error : Console.Out).WriteLine($"{DateTime.Now:HH:mm:ss.fff} {level,-9} {message}");
        }
        foreach (var listener in Delegate.EnumerateInvocationList(Written))
        {
            try
            {
                listener(level, message);
            }
            catch (Exception fault)
            {
                // Logging it would ask the same listener again.
                Console.Error.WriteLine($"A listener of the log failed: {fault}");
            }
        }
    }
}
