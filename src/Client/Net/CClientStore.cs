namespace Client;

/// <summary>
/// Texts under whole numbers that the logic server keeps for the role, and only the client reads. Every call is a request; nothing is
/// remembered here.
/// </summary>
public sealed class CClientStore : TSingleton<CClientStore>
{
    public void CSClientSet(
        int type, string value, NetMsgCallBack? dCallBack = null, NetMsgFailCallBack? failCallBack = null, bool canAbandon = false,
        bool is_cbk_after_error_window = false, CNetSendOption? op = null) =>
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_CLIENT_STORE_SET, new() { clientstoreSetReq = new() { type = type, value = value } }, dCallBack, failCallBack,
            canAbandon, is_cbk_after_error_window, op);

    /// <param name="dCallBack">Finds the text in the answer's <c>clientstoreGetRsp</c>.</param>
    public void CSClientGet(
        int type, NetMsgCallBack? dCallBack, NetMsgFailCallBack? failCallBack = null, bool canAbandon = false,
        bool is_cbk_after_error_window = false, CNetSendOption? op = null) =>
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_CLIENT_STORE_GET, new() { clientstoreGetReq = new() { type = type } }, dCallBack, failCallBack, canAbandon,
            is_cbk_after_error_window, op);
}
