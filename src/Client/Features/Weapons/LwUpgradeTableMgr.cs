using tarvo_resource;

namespace Client;

/// <summary>What a legend weapon gives at each step of its growth.</summary>
public sealed class LwUpgradeTableMgr
{
    public LegendWeaponUpgrade? GetInfo(int id, int grade, int star) =>
        TableLoader.Instance.Find<LegendWeaponUpgrade>(new ResLegendWeaponUpgradeID { type = id, grade = grade, star = star });
}
