namespace Client;

/// <summary>Chat. What it says is looked at by <c>CChatSys.BannedWords.cs</c>.</summary>
[RegisterSystem(typeof(CChatSys), isInitNeed: false)]
public sealed partial class CChatSys : TCoreSystem<CChatSys>, IInitializeable, IResetable
{
    public void Init()
    {
        if (xingStr.Length == 0)
        {
            productXingStrLisg();
        }
    }

    public void Release() { }

    public void Reset() { }

    [Pending]
    public void saveNetData(SCChatInfoRsp? chat) { }

    [Pending]
    public void setCurSelectRoleInfoFromOther(CRoleInfo info) { }

    [Pending]
    public void AddChatSysMsgItem(
        string str, ChatMessageType chatItemType, Action? action = null, SystemMsgType systemType = default, ChatTargetType secondTargetType = default,
        DateTime recTime = default)
    { }

    public ResChatFont? GetResByFontId(int id) => TableLoader.Instance.Find<ResChatFont>(id);

    public ResChatBubble? GetResByBubbleId(int id) => TableLoader.Instance.Find<ResChatBubble>(id);

    [Pending]
    public bool CheckBubbleIsActived(int id) => false;

    /// <summary>0 for a bubble that lasts.</summary>
    [Pending]
    public int GetBubbleEndTime(int id) => 0;

    [Pending]
    public void RefreshChatData() { }

    [Pending]
    public int unreadPrivateChatCount => 0;

    [Pending]
    public string TranslateMsgToBubble(string msg) => msg.Replace("[u]", "").Replace("[/u]", "");

    [Pending]
    public string ReplaceEmotionBySpace(string msg, int FontSizeHeight) => msg;

    [Pending]
    public void ShowChatContent_ContainEmotion(Node trans, string msg, string msg_space, int RowNumPixel) => BaseUI.SetLabel(trans.FindDeep("txt_content"), msg_space, false);

    [Pending]
    public void AddRedPacketMsg(object message, RedPacketSys.RPMsgType type) { }

    public void AddPrivateChatRole(CRoleInfo role) { }

    [Pending]
    public int GetRoleIndexInList(long rid) => -1;

    [Pending]
    public void AddWorldOtherSysMsgItem(SystemMsgType systemType, Action? action, string[] strs) { }
}
