using System.Collections.Concurrent;

namespace Engine;

/// <summary>The way back to the main thread for sockets, loaders and workers.</summary>
public static class MainThread
{
    private static readonly ConcurrentQueue<Action> s_posted = new();
    private static int s_id = Environment.CurrentManagedThreadId;

    public static bool IsCurrent => Environment.CurrentManagedThreadId == s_id;

    /// <summary>Runs the action early in the next frame. Safe from any thread.</summary>
    public static void Post(Action action) => s_posted.Enqueue(action);

    internal static void Drain()
    {
        s_id = Environment.CurrentManagedThreadId;
        for (var left = s_posted.Count; left > 0 && s_posted.TryDequeue(out var action); left--)
        {
            GameLoop.Guarded(action, "a posted action");
        }
    }
}
