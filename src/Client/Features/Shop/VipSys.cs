namespace Client;

/// <summary>Ranks and gifts of paying players.</summary>
[Pending]
[RegisterSystem(typeof(VipSys), isInitNeed: false)]
public sealed class VipSys : TCoreSystem<VipSys>
{
    /// <summary>A gift waits.</summary>
    public bool CheckRedPoint() => false;

    public void InitDiamondChargeInfo(SCPackage answer) { }

    public void SetIsBoudTel(SCPackage answer) { }

    /// <summary>The gift for the first purchase.</summary>
    public int FFPriceBagId => -1;

    public int GetVipLv() => GetCurrentVip()?.ID ?? 0;

    /// <summary>The highest rank that the player's points reach.</summary>
    public VIP? GetCurrentVip()
    {
        var points = PackSys.Instance.GetItemByID(ConstantsData.GetIntValue(EnumConstants.EC_VIPPointsID)).num;
        return TableLoader.Instance.All<VIP>().LastOrDefault(rank => rank.pointneed <= points);
    }

    /// <summary>The rank that gives the first skill of patrons, or the second.</summary>
    public int GetVIPSkilllv(bool second) => TableLoader.Instance.All<VIP>().FirstOrDefault(rank => second ? rank.VIPskill > 1 : rank.VIPskill == 1)?.ID ?? 0;

    public int GetVipGiftID(VIP rank) => 0;

    public void AddVipPriceBag(int vipLv) { }

    public void RemoveVipPriceBag(int vipLv) { }

    public void RefreshMainVipGiftBtn() { }

    public SCZhoukaInfo? GetWeekCardInfo() => null;

    public bool CheckProductEverBuy(int id) => false;

    /// <summary>The lowest rank that has a right.</summary>
    public static int GetFunctionOpenLv(EnumText right) => 0;
}
