namespace Client;

/// <summary>What all connections share: their cipher, their states and the settings of their sockets.</summary>
public abstract class NetConnectionBase
{
    /// <summary>The states of a connection.</summary>
    public static class NETSTATE
    {
        public const int ns_none = 0;
        public const int ns_Connecting = 1;

        /// <summary>The login token was sent; the server's first frame will accept or refuse it.</summary>
        public const int ns_ConnectAuthing = 2;

        public const int ns_ConnectAuthed = 3;
        public const int ns_WaitingLogin = 4;
        public const int ns_Connected = 5;
        public const int ns_DisConnected = 6;
        public const int ns_ConnectServerErro = 7;
        public const int ns_SvrIsFull = 8;
        public const int ns_Waitting = 9;
        public const int ns_reTry = 10;
    }

    public const int TcpClientReceiveBufferSize = 262144;
    public const int TcpClientSendBufferSize = 262144;

    /// <summary>Milliseconds that a connect or one write may take.</summary>
    public const int TcpClientSendTimeout = 10000;

    /// <summary>Seconds without a sign of the server.</summary>
    protected const float HeartBeatTime = 300;

    public NetCrypte m_crypte { get; } = new();

    protected double m_heartBeatTime;
    private uint m_dwMsgSeq;

    /// <summary>A number for a message; each reading takes the next one.</summary>
    public uint MsgSeq
    {
        get => m_dwMsgSeq++;
        set => m_dwMsgSeq = value;
    }

    public bool IsOutOfHeatBeatTime() => Clock.RealTime - m_heartBeatTime > HeartBeatTime;

    public abstract bool IsConnected();

    /// <param name="isHandle">The client wants the end. Otherwise it is a loss, and whoever watches the connection hears of it.</param>
    public abstract void Disconnect(bool isHandle);

    /// <summary>Once per frame: delivers what has arrived since.</summary>
    public abstract void Update();
}
