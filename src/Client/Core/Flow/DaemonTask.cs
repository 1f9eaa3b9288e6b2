namespace Client;

/// <summary>A task of the <see cref="DaemonSys"/>. Poll <see cref="IsDone"/>; one that failed never gets done.</summary>
public sealed class DaemonTask(Action task)
{
    private volatile bool m_isDone;

    public bool IsDone => m_isDone;

    public void Execute()
    {
        task();
        m_isDone = true;
    }

    public void EndExecute() => m_isDone = true;
}
