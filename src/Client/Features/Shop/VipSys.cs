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

    public int GetVipLv() => 0;
}
