using tarvo;

namespace Client;

/// <summary>The connection to the logic server.</summary>
[Pending]
[RegisterSystem(typeof(CNetSys), isInitNeed: true)]
public sealed class CNetSys : TCoreSystem<CNetSys>, IInitializeable, IResetable, IUpdateable
{
    public NetStateConnectBase? NetStateConnect => null;

    /// <summary>The network is ready before all others ask for it.</summary>
    public override int GetExecuteOrder(SystemModuleType type) =>
        base.GetExecuteOrder(type) - (type == SystemModuleType.Initializeable ? 1 : 0);

    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void Update() { }

    public void SendNetMsg(
        CS_CMD cmd, CSPackageBody? body, NetMsgCallBack? dCallBack, bool is_special_cbk, NetMsgSpecialFailCallBack? failCallBack,
        bool canAbandon = false, bool is_cbk_after_error_window = false, CNetSendOption? op = null, bool needPopErrWindow = true,
        bool needCheckNetConnect = true, NetMsgFailCallBack? notConnectCB = null, int seq = 0)
    {
    }

    public void SendNetMsg(
        CS_CMD cmd, CSPackageBody? body, NetMsgCallBack? dCallBack, NetMsgFailCallBack? failCallBack = null, bool canAbandon = false,
        bool is_cbk_after_error_window = false, CNetSendOption? op = null, bool needPopErrWindow = true, bool needCheckNetConnect = true,
        NetMsgFailCallBack? notConnectCB = null) =>
        failCallBack?.Invoke();

    public void RegisterMsgHandler(CS_CMD Cmd, NetMsgCallBack dCallBack) { }

    public void RemoveHander(object target) { }

    public void SendImportantLog(string[] stringArray) { }

    public bool CheckConnected() => false;

    public void DisConnect() { }

    public void Login() { }

    public void ResetToken(bool resetLoginType) { }

    public void SetBindLogoutStatus(bool status) { }

    public void ClearServers() { }

    public int GetServerIndex() => 1;
}
