namespace Client;

/// <summary>Sends what went wrong to the server, from a threshold on: 100 for everything, 200 warnings, 300 exceptions, 400 errors.</summary>
public static class NetLog
{
    private const int ExceptionLevel = 300;

    private static int s_threshold = ExceptionLevel;

    public static void SetNetLogLevel(int level) => s_threshold = level;

    public static void LogException(Exception exception)
    {
        Log.Exception(exception);
        if (s_threshold <= ExceptionLevel)
        {
            CNetSys.Instance?.SendImportantLog([$"LogException:\n{exception.StackTrace} \n{exception.Message}"]);
        }
    }
}
