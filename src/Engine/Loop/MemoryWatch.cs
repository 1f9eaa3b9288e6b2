namespace Engine;

/// <summary>A desktop sends no notice when memory runs low, so this looks for itself, after each larger collection.</summary>
public static class MemoryWatch
{
    private const long TooMuch = 1L << 30;
    private const double Pause = 60;

    private static int s_collections;
    private static double s_quietUntil;

    /// <summary>The game or the whole machine is short of memory; once a minute at most.</summary>
    public static event Action? Low;

    /// <summary>The window calls it once a frame.</summary>
    internal static void Look()
    {
        if (s_collections == GC.CollectionCount(1) || Clock.RealTime < s_quietUntil)
        {
            return;
        }
        s_collections = GC.CollectionCount(1);
        var memory = GC.GetGCMemoryInfo();
        if (Environment.WorkingSet > TooMuch || memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes)
        {
            s_quietUntil = Clock.RealTime + Pause;
            GameLoop.Guarded(static () => Low?.Invoke(), "the notice of low memory");
        }
    }
}
