namespace Client;

public static partial class WrapSys
{
    /// <inheritdoc cref="ServerLevelBreakthroughSys.AsPaid"/>
    public static RewardItem ServerLevelBreakthroughSys_AsPaid(int id, int amount) => ServerLevelBreakthroughSys.Instance.AsPaid(id, amount);
}
