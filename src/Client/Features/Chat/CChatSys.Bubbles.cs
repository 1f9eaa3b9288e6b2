namespace Client;

/// <summary>The frames and colours in which the player's lines are drawn.</summary>
public sealed partial class CChatSys
{
    /// <summary>The states of a bubble.</summary>
    public const int BubbleOwned = 0, BubbleInUse = 1, BubbleReady = 2, BubbleLocked = 3;

    private const int ByVip = 1, ByItems = 2;

    public BubbleInfo? NetBubbleInfo { get; private set; }

    public FontInfo? NetFontInfo { get; private set; }

    public ResChatFont? GetResByFontId(int fontId) => TableLoader.Instance.Find<ResChatFont>(fontId);

    public ResChatBubble? GetResByBubbleId(int bubbleId) => TableLoader.Instance.Find<ResChatBubble>(bubbleId);

    public int GetCurrBubbleId() => NetBubbleInfo?.cur_bubble_id ?? 0;

    public int GetCurrFontId() => NetFontInfo?.cur_font_id ?? 0;

    public bool CheckBubbleIsActived(int bubbleId) => Owned(bubbleId) != null;

    public bool CheckFontIsActived(int fontId) => NetFontInfo?.fonts.Exists(font => font.font_id == fontId) == true;

    public int GetBubbleActiedCount() => NetBubbleInfo?.bubbles.Count ?? 0;

    /// <summary>0 for a bubble that lasts.</summary>
    public int GetBubbleEndTime(int bubbleId) => (int)(Owned(bubbleId)?.end_time ?? 0);

    public int GetBubbleState(int bubbleId)
    {
        if (bubbleId == NetBubbleInfo?.cur_bubble_id)
        {
            return BubbleInUse;
        }
        if (NetBubbleInfo?.bubbles.Exists(bubble => bubble.bubble_id == bubbleId && (bubble.end_time == 0 || bubble.end_time > Now)) == true)
        {
            return BubbleOwned;
        }
        return GetResByBubbleId(bubbleId) switch
        {
            { type: ByVip, condition: [{ param: [var level, ..] }, ..] } when VipSys.Instance.GetVipLv() >= level => BubbleReady,
            { type: ByItems } row when row.condition.Exists(IsInBag) => BubbleReady,
            _ => BubbleLocked,
        };
    }

    /// <summary>For how many days the bag could pay a bubble: 0 for good, -1 not at all.</summary>
    public int GetCanAddDaysBySearchBag(int bubbleId)
    {
        const int Day = 86400;
        var spans = GetResByBubbleId(bubbleId) is { type: ByItems } row
            ? row.condition.FindAll(IsInBag).ConvertAll(way => way.param.ElementAtOrDefault(2)) : [];
        return spans.Count == 0 ? -1 : spans.Contains(0) ? 0 : spans.Max() / Day;
    }

    public bool CheckShowEntryRedPoint() => TableLoader.Instance.All<ResChatBubble>().Any(row => GetBubbleState(row.ID) == BubbleReady);

    public void ReqActiveBubble(int bubbleId, Action? callback) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_CHAT_BUBBLE_ACTIVE_BUBBLE, new() { chatBubbleActive = new() { bubble_id = bubbleId } }, _ => OnLooksChanged(callback),
        needPopErrWindow: false);

    public void ReqSetBubble(int bubbleId, Action? callback) => ReqSet(bubbleId, 1, callback);

    public void ReqSetFont(int fontId, Action? callback) => ReqSet(fontId, 2, callback);

    public void ReqSet(int id, int type, Action? callback) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_CHAT_BUBBLE_SET, new() { chatBubbleSet = new() { id = id, type = type } }, _ => OnLooksChanged(callback), true,
        refusal => Log.Error($"The bubble or font was refused: {refusal?.head?.errno}"));

    private static bool IsInBag(ChatBubbleCond way) => way.param is [var item, var count, ..] && PackSys.Instance.GetItemByID(item).num >= count;

    private ActivedBubbles? Owned(int bubbleId) => NetBubbleInfo?.bubbles.Find(bubble => bubble.bubble_id == bubbleId);

    private void OnLooksChanged(Action? callback)
    {
        RefreshChatData();
        callback?.Invoke();
    }
}
