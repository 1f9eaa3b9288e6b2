namespace Client;

/// <summary>Portraits, and which notices the player wants.</summary>
[Pending]
[RegisterSystem(typeof(PortraitSys), isInitNeed: false)]
public sealed class PortraitSys : TCoreSystem<PortraitSys>
{
    public void ResetPushData() { }

    public void ShowPortraitSettingWindow(bool open) { }

    public void SendRenameInfo(string name, bool isCard, NetMsgCallBack? callback) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_RENAME, new() { RenameReq = new() { name = name, isItem = isCard } }, callback);
}
