namespace Client;

/// <summary>Shows gains as lines that float by.</summary>
[Pending]
public sealed class HandleTaskHintWindow : WindowRoot
{
    public static bool m_IsChangeBag;
    public static bool m_isShowItemReward;

    public static void AddTipsItem(RewardItem? item) { }

    public static void AddRewardLabelItem(RewardItem? item) { }

    public static void AddAttrLabelItem(RewardItem? attr) { }

    public static void AddZhaocaimaoTipsItem(FeedRewardInfo item) { }

    /// <summary>Has the lines that were added shown.</summary>
    public static void Show(int state = 0) { }

    internal static void DropWaitingLines() { }

    public void clearZhaocaimaoTipsItem() { }
}
