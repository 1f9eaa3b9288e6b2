/*
 * Gathers the first line of each log message in a bounded queue once Init has hooked Keep to
 * Log.Written. Writing, reading and clearing all lock the queue, and Lines hands out a copy, so a
 * reader can walk it while other threads log.
 */
namespace Client;

/// <summary>Keeps the last lines of the log for the console.</summary>
public static class LogUIMgr
{
    private const int MostLines = 100;

    private static readonly Queue<string> s_lines = [];
    private static bool s_isListening;

    /// <summary>An automated test is playing: the guide stands still.</summary>
    public static bool IsAutoTest { get; set; }

    public static string[] Lines
    {
        get
        {
            lock (s_lines)
            {
                return [.. s_lines];
            }
        }
    }

    public static void Init()
    {
        // A second subscription would store each message twice.
        if (!s_isListening)
        {
            s_isListening = true;
            Log.Written += Keep;
        }
    }

    public static void Clear()
    {
        lock (s_lines)
        {
            s_lines.Clear();
        }
    }

    private static void Keep(LogLevel level, string message)
    {
        lock (s_lines)
        {
            // "a\nb" is stored as "a", so one message takes one place.
            s_lines.Enqueue(message.Split('\n')[0]);
            if (s_lines.Count > MostLines)
            {
                s_lines.Dequeue();
            }
        }
    }
}
