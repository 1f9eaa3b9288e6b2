namespace Engine;

/// <summary>Work that must not hold up a frame.</summary>
public static class Background
{
    /// <summary>Whether work is done before the call returns, so that nothing depends on how busy the machine is. For tests.</summary>
    public static bool IsAtOnce { get; set; }

    public static Task<T> Run<T>(Func<T> work) => Start(new Task<T>(work));

    public static Task Run(Action work) => Start(new Task(work));

    private static T Start<T>(T task) where T : Task
    {
        if (IsAtOnce)
        {
            task.RunSynchronously(TaskScheduler.Default);
        }
        else
        {
            task.Start(TaskScheduler.Default);
        }
        return task;
    }
}
