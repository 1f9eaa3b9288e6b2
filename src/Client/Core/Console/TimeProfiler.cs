namespace Client;

/// <summary>Named timings, written to the log for developers.</summary>
public static class TimeProfiler
{
    private static readonly Dictionary<string, long> s_begun = [];

    public static void BeginTimer(string name, bool restart = true)
    {
        if (Developer.IsOn && (restart || !s_begun.ContainsKey(name)))
        {
            s_begun[name] = TimeProvider.System.GetTimestamp();
        }
    }

    public static void Time(string name, Action work)
    {
        BeginTimer(name);
        work();
        EndTimerAndLog(name);
    }

    public static void EndTimerAndLog(string name)
    {
        if (s_begun.Remove(name, out var begun))
        {
            Log.Info($"{name}: {TimeProvider.System.GetElapsedTime(begun).TotalMilliseconds:0.0} ms");
        }
    }
}
