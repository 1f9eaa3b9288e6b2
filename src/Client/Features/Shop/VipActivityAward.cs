namespace Client;

/// <summary>What patrons get on top of some activities' rewards.</summary>
public sealed class VipActivityAward
{
    private static VipActivityAward? s_instance;

    /// <summary>Each entry is two constants: a rank and its bonus.</summary>
    private readonly Dictionary<int, VipSysBonusInfo> bonuses = new() { [0] = Read(80038, 80040, 80042), [1] = Read(80054) };

    /// <param name="bonusValue">In percent.</param>
    public sealed record BonusItem(int vip, float bonusValue);

    private sealed record VipSysBonusInfo(List<BonusItem> bonuses);

    public static VipActivityAward CreatInstance() => s_instance ??= new();

    /// <summary>The best that the player has reached, or else the first to reach.</summary>
    public BonusItem? GetAwardBaseBySysEnum(int system) => bonuses.GetValueOrDefault(system)?.bonuses is { } all
        ? all.Where(bonus => bonus.vip <= VipSys.Instance.GetVipLv() && bonus.bonusValue >= 0).MaxBy(bonus => bonus.bonusValue) ?? all.MinBy(bonus => bonus.vip)
        : null;

    private static VipSysBonusInfo Read(params int[] ranks) =>
        new([.. ranks.Select(rank => new BonusItem(ConstantsData.GetIntValue(rank), ConstantsData.GetValue(rank + 1)))]);
}
