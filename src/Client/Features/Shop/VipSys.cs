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

    public int GetVipLv() => 0;

    public int GetVipGiftID(VIP rank) => 0;

    public void AddVipPriceBag(int vipLv) { }

    public void RemoveVipPriceBag(int vipLv) { }

    public void RefreshMainVipGiftBtn() { }

    public SCZhoukaInfo? GetWeekCardInfo() => null;

    public bool CheckProductEverBuy(int id) => false;

    /// <summary>The lowest rank that has a right.</summary>
    public static int GetFunctionOpenLv(EnumText right) => 0;
}
