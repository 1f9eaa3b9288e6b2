/*
 * Offers the chat system to Lua scripts as static methods with plain arguments. Each one hands its
 * call to CChatSys.Instance and at most changes the form of what passes through: numbers become
 * enum values, loose texts become a list, and Lua functions become delegates. No state is kept
 * here.
 */
namespace Client;

public static partial class WrapSys
{
    public static bool CChatSys_NameHaveBannedWord(string name) => CChatSys.Instance.NameHaveBannedWord(name);

    /// <summary>
    /// Lua numbers arrive as double, and the cast through int drops any fraction. The order of the
    /// five texts is part of the contract with the receiver.
    /// </summary>
    public static void CChatSys_AddWorldOtherSysMsgItem(double ty, BaseLuaCallBack? cb, string fight, string rid, string senderName, string level,
        string viplv) =>
        CChatSys.Instance.AddWorldOtherSysMsgItem((SystemMsgType)(int)ty, () => cb?.Invoke(), [fight, rid, senderName, level, viplv]);

    /// <summary>
    /// The text is looked up and filled in here, so the item carries finished words and not an id.
    /// </summary>
    public static void CChatSys_AddSystemGMMsgItem(int msgID, int interval, int time_begin, int time_end, string[] paras) =>
        CChatSys.Instance.AddSystemGMMsgItem(new()
        {
            interval = interval,
            msg = CChatSys.GetText(msgID, [.. paras]),
            time_begin = time_begin,
            time_end = time_end
        }, 0);

    /// <summary>
    /// Only the exact number of SystemOnly selects it; any other value ends up in ChatSystem.
    /// </summary>
    public static void CChatSys_AddChatSysMsgItem(string tips, int type) =>
        CChatSys.Instance.AddChatSysMsgItem(tips, type == (int)ChatMessageType.SystemOnly ? ChatMessageType.SystemOnly : ChatMessageType.ChatSystem);

    /// <summary>
    /// Only the first result of the filter counts, and it must be the boolean true. No result, nil
    /// or a number such as 1 means no match.
    /// </summary>
    public static void CChatSys_AddSystemMsgDelayer(string key, LuaFunction filter) =>
        CChatSys.Instance.AddNewSystemDelayer(key, line => filter.Call1Args(line) is [true, ..]);

    public static void CChatSys_UnleashDelayedSystemMsg(string key) => CChatSys.Instance.UnleashDelayedSystemMsg(key);

    public static int CChatSys_GetCurrBubbleId() => CChatSys.Instance.GetCurrBubbleId();

    public static int CChatSys_GetCurrFontId() => CChatSys.Instance.GetCurrFontId();

    public static bool CChatSys_CheckBubbleIsActived(int id) => CChatSys.Instance.CheckBubbleIsActived(id);

    public static bool CChatSys_CheckFontIsActived(int id) => CChatSys.Instance.CheckFontIsActived(id);

    /// <summary>
    /// The lambda is passed even when the script gives no callback, so the chat system receives an
    /// action it can call.
    /// </summary>
    public static void CChatSys_ReqActiveBubble(int id, LuaFunction? callback) => CChatSys.Instance.ReqActiveBubble(id, () => callback?.Call());

    public static void CChatSys_ReqSetBubble(int id, LuaFunction? callback) => CChatSys.Instance.ReqSetBubble(id, () => callback?.Call());

    public static void CChatSys_ReqSetFont(int id, LuaFunction? callback) => CChatSys.Instance.ReqSetFont(id, () => callback?.Call());

    public static int CChatSys_GetBubbleState(int id) => CChatSys.Instance.GetBubbleState(id);

    public static int CChatSys_GetBubbleEndTime(int id) => CChatSys.Instance.GetBubbleEndTime(id);

    public static int CChatSys_GetBubbleActiedCount() => CChatSys.Instance.GetBubbleActiedCount();

    public static int CChatSys_GetCanAddDaysBySearchBag(int id) => CChatSys.Instance.GetCanAddDaysBySearchBag(id);
}
