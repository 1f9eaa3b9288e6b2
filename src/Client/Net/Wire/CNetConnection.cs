using System.Collections.Concurrent;

namespace Client;

/// <summary>The login token was accepted (true), or this attempt has failed (false).</summary>
public delegate void ConnectCallBack(bool bConnected);

public delegate void ConnectRecvPack(IPack pack);

/// <summary>The connection was lost.</summary>
public delegate void DisconnectCallBack();

/// <summary>
/// One TCP connection to a server. It opens with the login token and the first message; when the server accepts the token, messages
/// flow both ways. All calls and callbacks belong to the main thread and none waits: connecting, reading and writing have threads of
/// their own, whose results <see cref="Update"/> delivers.
/// </summary>
public abstract class CNetConnection : NetConnectionBase
{
    public enum ENNetStateInput
    {
        Connect,
        Auth,
        Authed,
        Disconnect,
        HandleDisconnect,
    }

    private enum EQuequeEnetry
    {
        data,
        close,
        connected,
    }

    /// <summary>Something that a thread tells the main thread about one attempt.</summary>
    private readonly record struct CQueueEnry(int Attempt, EQuequeEnetry m_eType, IPack? data = null, string? Reason = null);

    private static readonly TransferStateInputEnum<ENNetStateInput> DNetStateInputConnect = new(ENNetStateInput.Connect);
    private static readonly TransferStateInputEnum<ENNetStateInput> DNetStateInputAuth = new(ENNetStateInput.Auth);
    private static readonly TransferStateInputEnum<ENNetStateInput> DNetStateInputAuthed = new(ENNetStateInput.Authed);
    private static readonly TransferStateInputEnum<ENNetStateInput> DNetStateInputDisconnect = new(ENNetStateInput.Disconnect);
    private static readonly TransferStateInputEnum<ENNetStateInput> DNetStateInputHandleDisconnect = new(ENNetStateInput.HandleDisconnect);
    private static readonly TransferStateInputData DNetStateInputData = new(null);

    private readonly ConcurrentQueue<CQueueEnry> m_queRecvPack = new();
    private readonly Queue<byte[]> m_queSendPack = new();
    private readonly TransferState<int> m_stNetState = new(NETSTATE.ns_none);
    private readonly string m_name;
    private ConnectCallBack? m_fnConnectedCB;
    private ConnectRecvPack? m_fnRecvCB;
    private ReceiverThread? m_thRecv;
    private SenderThread? m_thSend;
    private NetTcpClient? m_tcpClient;
    private NetToken m_stToken = new();

    /// <summary>The first message, until it was sent.</summary>
    private byte[]? m_cpkg;
    private int m_seq;
    private string m_sNetAddr = "";
    private string? m_sNetIp;
    private int m_nPort;

    protected CNetConnection(string name)
    {
        m_name = name;
        m_stNetState.addTransfer(NETSTATE.ns_Connecting, DNetStateInputAuth, NETSTATE.ns_ConnectAuthing, DealTcpConnected);
        m_stNetState.addTransfer(NETSTATE.ns_ConnectAuthing, DNetStateInputData, NETSTATE.ns_Connected, DealAuthResult);
        m_stNetState.addTransfer(NETSTATE.ns_Connected, DNetStateInputAuthed, NETSTATE.ns_Connected, NotifyConnected);
        m_stNetState.addTransfer(NETSTATE.ns_Connected, DNetStateInputData, NETSTATE.ns_Connected, DealRecvPack);
        m_stNetState.addTransferAll(DNetStateInputConnect, NETSTATE.ns_Connecting, StartConnect);
        m_stNetState.addTransferAll(DNetStateInputDisconnect, NETSTATE.ns_DisConnected, DealDisconnect);
        m_stNetState.addTransferAll(DNetStateInputHandleDisconnect, NETSTATE.ns_DisConnected, DealHandleDisconnect);
    }

    /// <summary>Called when the connection was lost, or could not be made, unless the client has closed it itself.</summary>
    public DisconnectCallBack? m_fnDisconnectedCB { get; set; }

    /// <summary>The connection and the number of its attempt, as it stands in the log.</summary>
    public string Name => m_name + "_" + m_seq;

    /// <summary>Counts the attempts to connect, from 1.</summary>
    public int Attempt => m_seq;

    public int State => m_stNetState.m_curState;

    /// <summary>The error number with which the server has refused the login token of the last attempt, or 0.</summary>
    public int RefusalID { get; private set; }

    public override bool IsConnected() => State == NETSTATE.ns_Connected;

    public override void Disconnect(bool isHandle) =>
        m_stNetState.InputData(isHandle ? DNetStateInputHandleDisconnect : DNetStateInputDisconnect);

    public override void Update()
    {
        m_thSend?.Poll();
        m_thRecv?.Poll();
        while (m_queRecvPack.TryDequeue(out var entry))
        {
            if (entry.Attempt != m_seq)
            {
                continue;
            }
            try
            {
                Deliver(entry);
            }
            catch (Exception fault)
            {
                Log.Exception(fault, Name);
            }
        }
        if (State == NETSTATE.ns_ConnectAuthing && (Clock.RealTime - m_heartBeatTime) * 1000 > TcpClientSendTimeout)
        {
            Log.Warning($"{Name}: {m_sNetAddr}:{m_nPort}: the server does not greet");
            Disconnect(false);
        }
    }

    /// <summary>Forgets what has arrived and what was not sent yet.</summary>
    public void clearQueue()
    {
        m_queRecvPack.Clear();
        lock (m_queSendPack)
        {
            m_queSendPack.Clear();
        }
    }

    /// <summary>Ends the threads when the program ends.</summary>
    public void CloseThread() => CloseConnect();

    /// <summary>Connects once more to the same server, with the same token.</summary>
    public void TryReConnect()
    {
        m_seq++;
        m_stNetState.InputData(DNetStateInputConnect);
    }

    /// <summary>Starts a new attempt; what came of an older one no longer counts.</summary>
    /// <param name="strIP">Where to connect when the name <paramref name="strAddr"/> can't be resolved.</param>
    /// <param name="pkg">The first message; it travels with the token.</param>
    protected void ConnectServer(
        string strAddr, string? strIP, int nPort, NetToken? token, ConnectCallBack? ConnetCallback, ConnectRecvPack? connectRecvPack, IPack? pkg)
    {
        m_seq++;
        Log.Info($"{Name}:ConnectServer IP = {strAddr}; Port ={nPort}");
        (m_sNetAddr, m_sNetIp, m_nPort) = (strAddr, strIP, nPort);
        (m_fnConnectedCB, m_fnRecvCB) = (ConnetCallback, connectRecvPack);
        RefusalID = 0;
        // What an older attempt did not send is sent again by whoever waits for the answer.
        clearQueue();
        m_stNetState.clearDelayInput();
        (m_stToken, m_cpkg) = (token ?? new(), pkg?.PackMsg());
        m_stNetState.InputData(DNetStateInputConnect);
    }

    /// <summary>Sends a message, or keeps it until the server has accepted the token. The message may be changed afterwards.</summary>
    /// <exception cref="WireException">It is too long for a frame.</exception>
    protected void SendMsg(IPack pack)
    {
        var message = pack.PackMsg();
        lock (m_queSendPack)
        {
            m_queSendPack.Enqueue(message);
            Monitor.Pulse(m_queSendPack);
        }
        m_thSend?.Poll();
    }

    /// <summary>An empty pack for a frame that has arrived. Called on the receive thread.</summary>
    protected abstract IPack GetPack();

    private void Deliver(in CQueueEnry entry)
    {
        m_heartBeatTime = Clock.RealTime;
        switch (entry.m_eType)
        {
            case EQuequeEnetry.data:
                m_stNetState.InputData(new TransferStateInputData(entry.data));
                break;
            case EQuequeEnetry.connected:
                m_stNetState.InputData(DNetStateInputAuth);
                break;
            case EQuequeEnetry.close when State != NETSTATE.ns_DisConnected:
                Log.Warning($"{Name}: {m_sNetAddr}:{m_nPort}: {entry.Reason}");
                Disconnect(false);
                break;
        }
    }

    private bool StartConnect(int curState, TransferStateInput input, int dstState)
    {
        CloseConnect();
        m_tcpClient = new();
        var attempt = m_seq;
        var opening = new NetBinaryWriter();
        m_stToken.Pack(opening);
        if (m_cpkg != null)
        {
            opening.PushData(m_cpkg);
        }
        m_tcpClient.BeginConnect(m_sNetAddr, m_sNetIp, m_nPort, opening.getBytes(), error => m_queRecvPack.Enqueue(
            new(attempt, error == null ? EQuequeEnetry.connected : EQuequeEnetry.close, Reason: error)));
        return true;
    }

    private bool DealTcpConnected(int curState, TransferStateInput input, int dstState)
    {
        m_cpkg = null;
        var attempt = m_seq;
        m_thRecv = new(Name + " receive", m_tcpClient!, GetPack,
            pack => m_queRecvPack.Enqueue(new(attempt, EQuequeEnetry.data, pack)), reason => ReportClosed(attempt, reason));
        m_thRecv.Run();
        return true;
    }

    private bool DealAuthResult(int curState, TransferStateInput input, int dstState)
    {
        var pack = ((TransferStateInputData)input).m_sData!;
        if (pack.ErrorID != 0)
        {
            RefusalID = pack.ErrorID;
            Log.Error($"{Name}: the server refuses the login token, error {pack.ErrorID}");
            m_stNetState.InputData(DNetStateInputDisconnect);
            return false;
        }
        var attempt = m_seq;
        m_thSend = new(Name + " send", m_tcpClient!, m_queSendPack, reason => ReportClosed(attempt, reason));
        m_thSend.Run();
        m_stNetState.InputData(DNetStateInputAuthed);
        if (pack.HasData)
        {
            m_stNetState.InputData(input);
        }
        return true;
    }

    private bool NotifyConnected(int curState, TransferStateInput input, int dstState)
    {
        m_fnConnectedCB?.Invoke(true);
        return true;
    }

    private bool DealRecvPack(int curState, TransferStateInput input, int dstState)
    {
        m_fnRecvCB?.Invoke(((TransferStateInputData)input).m_sData!);
        return true;
    }

    private bool DealDisconnect(int curState, TransferStateInput input, int dstState)
    {
        CloseConnect();
        if (curState is NETSTATE.ns_Connecting or NETSTATE.ns_ConnectAuthing)
        {
            m_fnConnectedCB?.Invoke(false);
        }
        if (curState != NETSTATE.ns_DisConnected)
        {
            m_fnDisconnectedCB?.Invoke();
        }
        return true;
    }

    private bool DealHandleDisconnect(int curState, TransferStateInput input, int dstState)
    {
        CloseConnect();
        return true;
    }

    private void CloseConnect()
    {
        m_thRecv?.SetTerminateFlag();
        m_thSend?.SetTerminateFlag();
        m_tcpClient?.Close();
        (m_thRecv, m_thSend, m_tcpClient) = (null, null, null);
    }

    private void ReportClosed(int attempt, string reason) => m_queRecvPack.Enqueue(new(attempt, EQuequeEnetry.close, Reason: reason));
}
