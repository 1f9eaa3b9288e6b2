namespace Client;

/// <summary>What a legend weapon gives at each step of its growth. Grades begin at 1, stars at 0.</summary>
public sealed class LwUpgradeTableMgr
{
    /// <summary>The steps of growth, by weapon, grade and star.</summary>
    private readonly Dictionary<int, Dictionary<int, Dictionary<int, LegendWeaponUpgrade>>> upgradeInfoDic = TableLoader.Instance.All<LegendWeaponUpgrade>()
        .GroupBy(row => row.ID.type).ToDictionary(weapon => weapon.Key, weapon => weapon
            .GroupBy(row => row.ID.grade).ToDictionary(grade => grade.Key, grade => grade.ToDictionary(row => row.ID.star)));

    public LegendWeaponUpgrade? GetInfo(int id, int grade, int star) =>
        TableLoader.Instance.Find<LegendWeaponUpgrade>(new ResLegendWeaponUpgradeID { type = id, grade = grade, star = star });

    public int GetMaxGrade(int weaponId) => upgradeInfoDic.GetValueOrDefault(weaponId)?.Count ?? 0;

    public int GetMaxStar(int weaponId, int grade) => (upgradeInfoDic.GetValueOrDefault(weaponId)?.GetValueOrDefault(grade)?.Count ?? 0) - 1;

    /// <summary>The first step that takes more experience than this.</summary>
    public LegendWeaponUpgrade? GetInfoByExp(int id, int exp) =>
        Array.Find(TableLoader.Instance.All<LegendWeaponUpgrade>(), row => row.ID.type == id && row.exp > exp);
}
