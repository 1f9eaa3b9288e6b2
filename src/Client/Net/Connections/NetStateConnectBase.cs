using System.Collections.Concurrent;

namespace Client;

/// <summary>
/// Stands between those who send requests and one connection to a server: numbers the requests, gives each its answer, hands pushes
/// to their handlers, and reconnects. Every request ends in exactly one outcome: its answer, its failure, or the end of its owner.
/// What a lost connection left unanswered is sent again with its old number, and no server carries out a number twice.
/// </summary>
public abstract partial class NetStateConnectBase(string key)
{
    private readonly string m_key = key;
    private readonly CDealerMap<int, CDealerCB> m_mapDealer = new();

    /// <summary>All requests without an outcome, by number.</summary>
    private readonly Dictionary<int, CDealerCBOP> m_mapCallBack = [];

    /// <summary>The numbers of those among them that scripts have sent.</summary>
    private readonly ConcurrentDictionary<int, bool> m_scriptSeqs = new();

    /// <summary>Requests that have failed. Their senders hear of it in the next frame, so that they may send again at once.</summary>
    private readonly Queue<CDealerCBOP> _failed = new();

    private LuaCMDCheckDelegate m_isLuaCMDCheck = _ => false;
    private LoginSvrDelegate m_reLoginCallBack = () => { };
    private int m_Seq;

    /// <summary>The next connect is a reconnection. The server is told.</summary>
    public bool m_isReconnect;

    /// <summary>The player was signed out by force: nothing reconnects by itself until he signs in again.</summary>
    public bool m_isForceOut;

    /// <summary>The serial number of the last push or answer. Who reconnects tells it, and gets what came after.</summary>
    public int Heard { get; private set; }

    /// <summary>How many packages have come.</summary>
    public int Received { get; private set; }

    public CEasyNetConnection NetConnection { get; private set; } = null!;

    /// <summary>The steps of connecting. The owner adds their transitions.</summary>
    public TransferState<ENETSYSSTATE> NetState { get; } = new(ENETSYSSTATE.None);

    /// <summary>Called when the connection has been signed in.</summary>
    public NetLoginedCallBack? LoginedCallBack { get; set; }

    protected LoginSvrDelegate? m_reconnectSuccessCB { get; private set; }

    public void Init(
        CEasyNetConnection netConnection, LoginSvrDelegate loginCB, LuaCMDCheckDelegate luaCMDCheck, LoginSvrDelegate? reconnectSucCB = null)
    {
        NetConnection = netConnection;
        m_reLoginCallBack = loginCB;
        m_isLuaCMDCheck = luaCMDCheck;
        m_reconnectSuccessCB = reconnectSucCB;
        NetState.m_transfer = static (pre, aft) => Log.Info($"NetSys:{pre} transfer to {aft}");
        NetStateInit();
    }

    /// <summary>The requests whose answers have not come yet.</summary>
    public IEnumerable<CS_CMD> Awaited => m_mapCallBack.Values.Where(record => record.m_op.m_hasRspMsg).Select(record => (CS_CMD)record.m_req.head!.cmd);

    /// <summary>Whether scripts read an answer or push: they have asked, or want all that comes under its command. Safe from any thread.</summary>
    public bool IsForScripts(SCPackageHead head) => m_scriptSeqs.ContainsKey(head.seq) || m_isLuaCMDCheck(head.cmd);

    public bool CheckConnected() => NetConnection.IsConnected();

    public virtual void DisConnect() => NetConnection.Disconnect(true);

    /// <summary>Sends a request. What the arguments mean stands at <see cref="CNetSys"/>'s method of this name.</summary>
    public void SendNetMsg(
        CS_CMD cmd, CSPackageBody? body, NetMsgCallBack? dCallBack, NetMsgSpecialFailCallBack? failCallBack, bool canAbandon,
        bool is_cbk_after_error_window, CNetSendOption? op, bool needPopErrWindow, bool needCheckNetConnect, NetMsgFailCallBack? notConnectCB,
        int seq)
    {
        var connected = CheckConnected();
        if (!connected && !m_isForceOut)
        {
            WindowRoot.m_hasWaitCall = false;
            if (needCheckNetConnect && m_isRetry)
            {
                notConnectCB?.Invoke();
            }
        }
        var head = new CSPackageHead { cmd = (int)cmd, seq = seq == 0 ? m_Seq += 2 : seq, mask = canAbandon ? 1 : 0 };
        if (canAbandon)
        {
            if (!connected || !TrySend(new() { head = head, body = body }))
            {
                failCallBack?.Invoke(CDealerCBOP.Failure(head.cmd, head.seq));
            }
            return;
        }
        var record = new CDealerCBOP(
            reply => HandleNetErrInfo(reply, dCallBack, failCallBack, is_cbk_after_error_window, needPopErrWindow), failCallBack, op ?? new(),
            new() { head = head, body = Encode(body) }, dCallBack?.Target ?? this);
        // What waits at the login screen would meet another role, and a heartbeat would tell an old time.
        if (!connected && (m_isForceOut || IsInLogin || cmd == CS_CMD.CS_LOGIC_CMD_HEARTBEAT || IsWaitingToBeSent(record.m_req)))
        {
            _failed.Enqueue(record);
            return;
        }
        if (m_mapCallBack.Remove(head.seq, out var replaced))
        {
            _failed.Enqueue(replaced);
        }
        m_mapCallBack.Add(head.seq, record);
        if (seq != 0)
        {
            // Only scripts bring a number of their own.
            m_scriptSeqs[seq] = true;
        }
        if (connected)
        {
            Send(record);
        }
    }

    /// <summary>Adds a handler for what the server sends under a command: pushes, and answers too.</summary>
    public void RegisterMsgHandler(CS_CMD Cmd, NetMsgCallBack dCallBack) => m_mapDealer.AddHandle((int)Cmd, new(dCallBack));

    public void RemoveMsgHandle(CS_CMD Cmd, NetMsgCallBack dCallBack) => m_mapDealer.RemoveHandleById((int)Cmd, new(dCallBack));

    /// <summary>Drops the push handlers and the requests of an object that goes away.</summary>
    public void RemoveHander(object target)
    {
        m_mapDealer.RemoveHandleByTarget(target);
        foreach (var (seq, record) in m_mapCallBack)
        {
            if (record.EqualsTarget(target))
            {
                m_mapCallBack.Remove(seq);
            }
        }
        for (var left = _failed.Count; left > 0; left--)
        {
            if (_failed.Dequeue() is var record && !record.EqualsTarget(target))
            {
                _failed.Enqueue(record);
            }
        }
    }

    /// <summary>Signs out by force.</summary>
    public void ResetToken()
    {
        m_isForceOut = true;
        Leave();
    }

    /// <summary>Closes the connection and gives up everything that waits for it.</summary>
    public void Leave()
    {
        m_isRetry = false;
        retrySeq = 0;
        Heard = 0;
        if (!IsInLogin)
        {
            // There the player still reads why he is not let in.
            HandleNetTimeOutWindow.RemoveOkCallBack(m_key);
        }
        DisConnect();
        FailAll();
    }

    /// <summary>Gives up all requests: the role that sent them has gone.</summary>
    public void FailAll()
    {
        foreach (var record in m_mapCallBack.Values)
        {
            _failed.Enqueue(record);
        }
        m_mapCallBack.Clear();
    }

    /// <summary>Once per frame: delivers what came, watches the time of the requests, and reconnects.</summary>
    public void Update()
    {
        // A callback may take others away, by closing their window.
        for (var left = _failed.Count; left > 0 && _failed.TryDequeue(out var record); left--)
        {
            try
            {
                record.Fail();
            }
            catch (Exception fault)
            {
                Report(fault);
            }
        }
        NetConnection.Update();
        WatchRequests();
        UpdateRetryTimes();
    }

    public void Reset()
    {
        if (!CheckConnected())
        {
            FailAll();
        }
    }

    /// <summary>Takes a package that the connection delivers.</summary>
    public void LogicRecvPack(SCPackage msg)
    {
        if (msg.head is not { } head)
        {
            return;
        }
        Heard = head.sn == 0 ? Heard : head.sn;
        Received++;
        if (head.errno == (int)CS_ERRNO.COMMON_DISPATCHER_NO_SUCH_CMD)
        {
            Log.WarnOnce($"Nobody answers the request {(CS_CMD)head.cmd}.");
        }
        var handled = HandlePush(head.cmd, msg);
        if (m_mapCallBack.Remove(head.seq, out var record))
        {
            m_scriptSeqs.TryRemove(head.seq, out _);
            Call(record.Answer, msg);
        }
        else if (!handled && m_isLuaCMDCheck(head.cmd))
        {
            Call(HandleByScripts, msg);
        }
    }

    /// <summary>Hands a message to the scripts.</summary>
    protected abstract void HandleByScripts(SCPackage msg);

    /// <summary>Adds the transitions of <see cref="NetState"/>, unless the owner does.</summary>
    protected virtual void NetStateInit() { }

    private static CSPackageBody? Encode(CSPackageBody? body)
    {
        if (body == null || body.data != null)
        {
            return body;
        }
        var encoded = new CSPackageBody { data = Wire.Encode(body) };
        body.m_isUnused = true;
        return encoded;
    }

    private static void Call(NetMsgCallBack callBack, SCPackage msg)
    {
        try
        {
            callBack(msg);
        }
        catch (Exception fault)
        {
            Report(fault);
        }
    }

    private static void Report(Exception fault) => CNetSys.Instance.SendImportantLog(["[Exception]" + fault]);

    private bool HandlePush(int cmd, SCPackage msg)
    {
        if (!m_mapDealer.BeginWalk(cmd))
        {
            return false;
        }
        while (m_mapDealer.NextOfWalk() is { } handler)
        {
            Call((NetMsgCallBack)handler.cb, msg);
        }
        m_mapDealer.EndWalk();
        return true;
    }

    /// <summary>Pressing a button again while the connection is down must not do everything twice later.</summary>
    private bool IsWaitingToBeSent(CSPackage request)
    {
        foreach (var record in m_mapCallBack.Values)
        {
            if (record.SentOn == 0 && record.m_req.head!.cmd == request.head!.cmd
                && record.m_req.body?.data.AsSpan().SequenceEqual(request.body?.data) != false)
            {
                return true;
            }
        }
        return false;
    }

    private void Send(CDealerCBOP record)
    {
        record.m_sendTime = Clock.RealTime;
        record.SentOn = NetConnection.Attempt;
        if (!TrySend(record.m_req))
        {
            m_mapCallBack.Remove(record.m_req.head!.seq);
            _failed.Enqueue(record);
        }
    }

    private bool TrySend(CSPackage request)
    {
        try
        {
            NetConnection.SendMsg(request);
            return true;
        }
        catch (WireException fault)
        {
            Log.Error($"Request {request.head!.cmd} can't be sent: {fault.Message}");
            return false;
        }
    }
}
