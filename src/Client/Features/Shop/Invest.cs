namespace Client;

/// <summary>A plan that is bought once and pays back row by row.</summary>
public sealed class Invest
{
    /// <summary>Its rewards, by index.</summary>
    public readonly TarvoDictionary<int, ResRechargeActivity> resDict = new();

    public bool is_open, is_invest;
    public int keep_day;

    public int Count => resDict.Count;

    /// <summary>The patrons' plan goes by the days that it was held, the other by the hero's level.</summary>
    public bool HasReached(ResRechargeActivity row) =>
        (InvestType)row.ID.type switch
        {
            InvestType.vip => keep_day,
            InvestType.diamond => CAccMgr.Instance.Level,
            _ => (int?)null
        } >= row.param.FirstOrDefault();

    public bool CanPick(ResRechargeActivity row) => is_invest && HasReached(row) && !InvestSys.Instance.CheckRewardPicked(row.ID);
}
