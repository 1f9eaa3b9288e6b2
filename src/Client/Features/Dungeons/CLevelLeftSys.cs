namespace Client;

/// <summary>How often a patron may buy stamina quickly, and what the next time costs.</summary>
[RegisterSystem(typeof(CLevelLeftSys), isInitNeed: false)]
public sealed class CLevelLeftSys : TCoreSystem<CLevelLeftSys>
{
    private const int QuickPurchases = 18;

    public int BUY_TIME { get; set; }

    public int GetTotalTimes() => TableLoader.Instance.Find<VIP>(VipSys.Instance.GetVipLv())?.physicallimitquick ?? 0;

    /// <summary>More than anybody has, when there is no next time.</summary>
    public int GetNeedDiamond() =>
        Array.Find(TableLoader.Instance.All<Buytimes>(), row => row.ID.sys == QuickPurchases && row.ID.num == BUY_TIME + 1)?.coinnum ?? int.MaxValue;
}
