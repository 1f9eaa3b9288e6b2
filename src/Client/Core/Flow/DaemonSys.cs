namespace Client;

/// <summary>One background thread that runs tasks in the order added. It ends after ten idle seconds; the next task starts another.</summary>
public sealed class DaemonSys
{
    private const int NapMilliseconds = 10;
    private const int MaxNaps = 1000;

    private static readonly Lazy<DaemonSys> m_instance = new(() => new DaemonSys());

    private readonly Lock lockObj = new();
    private readonly Queue<DaemonTask> m_queue = [];
    private Thread? m_daemonThread;
    private bool m_terminateFlagMutex;

    private DaemonSys() { }

    public static DaemonSys Instance => m_instance.Value;

    /// <summary>No task is waiting; the last one may still be running.</summary>
    public bool isDone
    {
        get
        {
            lock (lockObj)
            {
                return m_queue.Count == 0;
            }
        }
    }

    /// <summary>Queues a task. After <see cref="Close"/> it is handed back but never runs.</summary>
    public DaemonTask? AddDaemonTask(Action? action)
    {
        if (action == null)
        {
            return null;
        }
        var task = new DaemonTask(action);
        if (Background.IsAtOnce)
        {
            Run(task);
            return task;
        }
        lock (lockObj)
        {
            if (m_terminateFlagMutex)
            {
                return task;
            }
            m_queue.Enqueue(task);
            if (m_daemonThread == null)
            {
                m_daemonThread = new Thread(Execute)
                {
                    Name = "DaemonSys_thread",
                    Priority = ThreadPriority.AboveNormal,
                    IsBackground = true,
                };
                m_daemonThread.Start();
            }
        }
        return task;
    }

    public void SetTerminateFlag()
    {
        lock (lockObj)
        {
            m_terminateFlagMutex = true;
        }
    }

    /// <summary>Runs no further task. The one under way is left to end with the process.</summary>
    public void Close() => SetTerminateFlag();

    private void Execute()
    {
        var naps = 0;
        while (true)
        {
            DaemonTask? task;
            lock (lockObj)
            {
                // Decided under the lock: a task added from now on finds no thread and starts one.
                if (m_terminateFlagMutex || (m_queue.Count == 0 && naps >= MaxNaps))
                {
                    m_daemonThread = null;
                    return;
                }
                m_queue.TryDequeue(out task);
            }
            if (task == null)
            {
                naps++;
                Thread.Sleep(NapMilliseconds);
                continue;
            }
            naps = 0;
            Run(task);
        }
    }

    private static void Run(DaemonTask task)
    {
        try
        {
            task.Execute();
        }
        catch (Exception fault)
        {
            Log.Exception(fault, "a background task");
        }
    }
}
