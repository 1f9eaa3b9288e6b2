namespace Client;

/// <summary>Offers the reward of a new level for a while.</summary>
[Pending]
public sealed class HandleLevelUpRewardWindow : WindowRoot
{
    public static int m_lv;

    /// <summary>Seconds for which the offer still stands; -1 without one.</summary>
    public static int m_leftTime = -1;
}
