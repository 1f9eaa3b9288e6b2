namespace Client;

/// <summary>Events and packages of the server for scripts. Bodies travel as bytes, which scripts read with the module pb.</summary>
public partial class LuaRootSys
{
    private const int MustDataSeq = 3;
    private const int WeakDataSeq = 5;

    /// <summary>The last number that a script left to the client.</summary>
    private int _seq = WeakDataSeq;

    private LuaFunction? m_handleEventFunction;
    private LuaFunction? m_handleFunc;
    private Action? _awaitingMustData;

    /// <summary>Scripts get this event from now on.</summary>
    public void AddEventHandler(int eventId) => EventSys.Instance?.AddHandler((EEventType)eventId, HandleEvent);

    public void RemoveEventHandle(int eventId) => EventSys.Instance?.RemoveHandleByEventType((EEventType)eventId, HandleEvent);

    public void HandleEvent(EEventType eventId, object? p1, object? p2)
    {
        m_handleEventFunction ??= m_luaMgr?.GetLuaFunction("LuaEvent.HandleEvent");
        m_handleEventFunction?.Run((int)eventId, p1, p2);
    }

    /// <summary>Sends what a script has packed. The answer comes to LuaNetWork.HandleMsg, whatever it is.</summary>
    /// <param name="cmd">The command.</param>
    /// <param name="seq">An odd number, or 0 for the next one.</param>
    /// <param name="iscb">The script waits for the answer.</param>
    /// <param name="data">The packed body.</param>
    /// <param name="isMap">To the area server.</param>
    public void SendNetMsgByLua(int cmd, int seq, bool iscb, byte[]? data, bool isMap)
    {
        CSPackageBody body = new() { data = data };
        seq = seq == 0 ? _seq += 2 : seq;
        if (isMap)
        {
            MapNetSys.Instance.SendMsgToPVPSrv(
                cmd, body, HandleMapLuaSuccCallBack, HandleMapLuaSuccCallBack, null, canAbandon: !iscb, needErrowWindow: false, null, seq);
        }
        else
        {
            CNetSys.Instance.SendNetMsg((CS_CMD)cmd, body, HandleLuaSuccCallBack, false, HandleLuaSuccCallBack, canAbandon: !iscb,
                needCheckNetConnect: false, seq: seq);
        }
    }

    /// <summary>Hands the scripts a package of the logic server.</summary>
    public void HandleLuaSuccCallBack(SCPackage msg) => CallLuaSuccCallBack(msg, false);

    /// <summary>Hands the scripts a package of the area server.</summary>
    public void HandleMapLuaSuccCallBack(SCPackage msg) => CallLuaSuccCallBack(msg, true);

    public void CallLuaSuccCallBack(SCPackage msg, bool isMap)
    {
        m_handleFunc ??= m_luaMgr?.GetLuaFunction("LuaNetWork.HandleMsg");
        if (msg.head is { } head)
        {
            m_handleFunc?.SendNetMessage(head.cmd, (int)head.seq, head.errno, head.errno == 0, msg.body?.data, isMap);
        }
    }

    /// <summary>What scripts must know before the city opens.</summary>
    public void SendLuaMustData(Action? done)
    {
        // Under the same number the new request takes the place of one that is on its way: its answer is for both.
        _awaitingMustData += done;
        Ask(
            CS_CMD.CS_LOGIC_CMD_LUA_INFO_NEW, MustDataSeq,
            () =>
            {
                var all = _awaitingMustData;
                _awaitingMustData = null;
                all?.Invoke();
            },
            null);
    }

    /// <summary>What they can do without.</summary>
    public void SendLuaWeakData(Action? done) => Ask(CS_CMD.CS_LOGIC_CMD_LUA_WEAK_INFO_NEW, WeakDataSeq, done, done);

    public void SendActivityData() => m_luaMgr?.CallLuaFunction("ActivityManager.ReqAllActivityData");

    private void Ask(CS_CMD command, int seq, Action? done, Action? failed) => CNetSys.Instance.SendNetMsg(
        command, null, answer => HandOver(answer, done), false, answer => HandOver(answer, failed), needCheckNetConnect: false, seq: seq);

    /// <summary>A fault of a script with its data doesn't keep the player waiting.</summary>
    private void HandOver(SCPackage answer, Action? next)
    {
        try
        {
            HandleLuaSuccCallBack(answer);
        }
        finally
        {
            next?.Invoke();
        }
    }

    /// <summary>A new day: scripts are told once both answers are there.</summary>
    private void RefreshDataAM5()
    {
        var arrived = 0;
        void Count()
        {
            if (++arrived == 2)
            {
                CallFunction(nameof(RefreshDataAM5));
            }
        }
        SendLuaMustData(Count);
        SendLuaWeakData(Count);
    }
}
