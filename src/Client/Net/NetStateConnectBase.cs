namespace Client;

/// <summary>The state of one server connection: requests under way, push handlers, reconnection.</summary>
[Pending]
public class NetStateConnectBase
{
    /// <summary>The server forced the player out.</summary>
    public bool m_isForceOut;
}
