namespace Client;

/// <summary>A thread that serves one attempt of a connection and ends with it.</summary>
public abstract class NetThread(string name, NetTcpClient tcpClient)
{
    protected readonly NetTcpClient m_tcpClient = tcpClient;
    private volatile bool m_terminateFlag;

    protected bool IsTerminateFlagSet => m_terminateFlag;

    public void Run() => new Thread(Main) { IsBackground = true, Name = name }.Start();

    public virtual void SetTerminateFlag() => m_terminateFlag = true;

    protected abstract void Main();
}
