namespace Client;

/// <summary>Shows gains as lines that float by.</summary>
[Pending]
public sealed class HandleTaskHintWindow : WindowRoot
{
    public static void AddAttrLabelItem(RewardItem? attr) { }
}
