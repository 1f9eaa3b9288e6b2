namespace Client;

/// <summary>How long a request may take, in milliseconds, and what the player sees of it.</summary>
/// <param name="hasRspMsg">False: the request alone never makes the player wait.</param>
/// <param name="startBlock">After this time the waiting window opens; a negative value never opens it.</param>
/// <param name="timeOut">After this time the connection counts as broken: the client reconnects and sends the request again.</param>
public sealed class CNetSendOption(bool hasRspMsg = true, int startBlock = 3000, int timeOut = 8000)
{
    public int m_startBlock = startBlock;
    public int m_timeout = timeOut;
    public bool m_hasRspMsg = hasRspMsg;
}
