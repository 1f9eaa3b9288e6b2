namespace Client;

public enum CNetLogLevel
{
    Log = 100,
    LogWarning = 200,
    LogException = 300,
    LogError = 400,
}

/// <summary>Sends what goes wrong on players' machines to the game server. Nothing here ever fails or writes to the local log itself.</summary>
public static class NetLog
{
    /// <summary>Only lines above this level are sent; at first none.</summary>
    public static int m_netLogLevel { get; private set; } = 500;

    public static bool CheckCanSendLog(CNetLogLevel level) => m_netLogLevel < (int)level;

    public static void SetNetLogLevel(int netLogLevel) => m_netLogLevel = netLogLevel;

    public static void Log(object? obj) => Send(CNetLogLevel.Log, "Log:\n", obj);

    public static void LogWarning(object? obj) => Send(CNetLogLevel.LogWarning, "LogWarning:\n", obj);

    public static void LogWarning(object? message, object? context) =>
        Send(CNetLogLevel.LogWarning, "LogWarning:\nmessage :", message, "\n", context);

    public static void LogError(object? obj) => Send(CNetLogLevel.LogError, "LogError:\n", obj);

    public static void LogError(object? message, object? context) =>
        Send(CNetLogLevel.LogError, "LogError:\nmessage :", message, "\n", context);

    public static void LogException(Exception e) => Send(CNetLogLevel.LogException, "LogException:\n", e.StackTrace, " \n", e);

    private static void Send(CNetLogLevel level, params ReadOnlySpan<object?> parts)
    {
        if (!CheckCanSendLog(level))
        {
            return;
        }
        try
        {
            CNetSys.Instance?.SendImportantLog([string.Concat(parts)]);
        }
        catch (Exception)
        {
            // Reporting a fault must not cause another.
        }
    }
}
