namespace Client;

/// <summary>A thread that serves one attempt of a connection and ends with it.</summary>
public abstract class NetThread(string name, NetTcpClient tcpClient)
{
    protected readonly NetTcpClient m_tcpClient = tcpClient;
    private volatile bool m_terminateFlag;

    protected bool IsTerminateFlagSet => m_terminateFlag;

    public void Run()
    {
        if (!m_tcpClient.IsPolled)
        {
            new Thread(Main) { IsBackground = true, Name = name }.Start();
        }
    }

    /// <summary>On a line without threads, does what can be done without waiting.</summary>
    public void Poll()
    {
        if (m_tcpClient.IsPolled)
        {
            Main();
        }
    }

    public virtual void SetTerminateFlag() => m_terminateFlag = true;

    protected abstract void Main();
}
