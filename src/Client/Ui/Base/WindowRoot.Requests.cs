namespace Client;

public partial class WindowRoot
{
    /// <summary>A window's request is under way; until it is over, no window sends another.</summary>
    public static bool m_hasWaitCall;

    private static WindowRoot? s_waiting;

    /// <summary>The number of the request under way: the late answer to an earlier one, whose window has closed, does not end it.</summary>
    private static int s_request;

    /// <summary>
    /// Sends what a window asks for. One such request is under way at a time, so that a second click buys nothing twice: another one is
    /// refused, and its failure callback runs.
    /// </summary>
    public static void SendNetRequest(
        CS_CMD cmd, CSPackageBody body, NetMsgCallBack? cbk, NetMsgFailCallBack? fail_cbk = null, bool canAbandon = false,
        bool is_cbk_after_error_window = false, bool needErrWin = true) =>
        NetRequest(cmd, body, cbk, _ => fail_cbk?.Invoke(), canAbandon, is_cbk_after_error_window, null, needErrWin);

    public static void SendNetRequest_op(
        CS_CMD cmd, CSPackageBody body, NetMsgCallBack? cbk, NetMsgFailCallBack? fail_cbk = null, bool canAbandon = false,
        bool is_cbk_after_error_window = false, bool needErrWin = true, CNetSendOption? option = null) =>
        NetRequest(cmd, body, cbk, _ => fail_cbk?.Invoke(), canAbandon, is_cbk_after_error_window, option, needErrWin);

    /// <summary>The form whose failure callback gets the answer with its error number.</summary>
    public static void SendNetRequestSpecial(
        CS_CMD cmd, CSPackageBody body, NetMsgCallBack? cbk, NetMsgSpecialFailCallBack? fail_cbk, bool canAbandon = false,
        bool is_cbk_after_error_window = false, bool needErrWin = true) =>
        NetRequest(cmd, body, cbk, fail_cbk, canAbandon, is_cbk_after_error_window, null, needErrWin);

    public static void SendNetLuaRequest(
        CS_CMD cmd, CSClientLuaReq request, NetMsgCallBack? cbk, NetMsgFailCallBack? fail_cbk = null, bool canAbandon = false,
        bool is_cbk_after_error_window = false, bool needErrWin = true) =>
        SendNetRequest(cmd, new() { clientLuaReq = request }, cbk, fail_cbk, canAbandon, is_cbk_after_error_window, needErrWin);

    /// <summary>For scripts: it waits for no other request, and a failure is told by its number.</summary>
    public void SendNetRequest_GetCode(
        CS_CMD cmd, CSClientLuaReq request, NetMsgCallBack? cbk, NetMsgSPCallBackLua? fail_cbk = null, bool canAbandon = false,
        bool is_cbk_after_error_window = false, bool needErrWin = true) =>
        CNetSys.Instance.SendNetMsg(
            cmd, new() { clientLuaReq = request }, cbk, false, answer => fail_cbk?.Invoke(answer.head?.errno ?? 0), canAbandon,
            is_cbk_after_error_window, null, needErrWin);

    /// <summary>Runs for every push of a command until the window is destroyed.</summary>
    public void registerNetMsgDeal(CS_CMD cmd, NetMsgCallBack dCallBack) => CNetSys.Instance.RegisterMsgHandler(cmd, dCallBack);

    /// <summary>Says why the server has refused. It has said nothing of a second click, which waits for the first one's answer.</summary>
    protected static void TellRefusal(SCPackage? answer)
    {
        if (answer?.head?.errno is { } error and not (int)CS_ERRNO.COMMON_ERROR)
        {
            ShowTips(error);
        }
    }

    protected static void NetRequest(
        CS_CMD cmd, CSPackageBody body, NetMsgCallBack? cbk, NetMsgSpecialFailCallBack? fail_cbk, bool canAbandon, bool is_cbk_after_error_window,
        CNetSendOption? option, bool needPopErrWindow)
    {
        if (m_hasWaitCall)
        {
            fail_cbk?.Invoke(new() { head = new() { errno = (int)CS_ERRNO.COMMON_ERROR } });
            return;
        }
        m_hasWaitCall = true;
        var request = ++s_request;
        s_waiting = (cbk?.Target ?? fail_cbk?.Target) as WindowRoot;
        TimerSys.Instance.ResetWaitCallTime();
        CNetSys.Instance.SendNetMsg(
            cmd, body,
            package =>
            {
                m_hasWaitCall &= request != s_request;
                cbk?.Invoke(package);
            },
            false,
            package =>
            {
                m_hasWaitCall &= request != s_request;
                fail_cbk?.Invoke(package);
            },
            canAbandon, is_cbk_after_error_window, option, needPopErrWindow);
    }
}
