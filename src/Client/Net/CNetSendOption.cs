namespace Client;

/// <summary>How a request is waited for.</summary>
/// <param name="hasRspMsg">The player waits for the answer.</param>
/// <param name="startBlock">Milliseconds until the wait window shows; negative for none.</param>
/// <param name="timeOut">Milliseconds after which the connection counts as lost, or an abandonable request as failed.</param>
public sealed class CNetSendOption(bool hasRspMsg = true, int startBlock = 3000, int timeOut = 8000)
{
    public int m_startBlock = startBlock;
    public int m_timeout = timeOut;
    public bool m_hasRspMsg = hasRspMsg;
}
