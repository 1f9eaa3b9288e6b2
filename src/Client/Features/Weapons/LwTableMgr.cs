using LegendWeaponRow = tarvo_resource.LegendWeapon;

namespace Client;

/// <summary>The legend weapons of the game, in the order in which they are shown.</summary>
public sealed class LwTableMgr
{
    private readonly Dictionary<int, LegendWeaponRow> weaponIdInfoDic = [];

    public LwTableMgr()
    {
        foreach (var row in TableLoader.Instance.All<LegendWeaponRow>())
        {
            weaponIdInfoDic[row.ID] = row;
            SortedLegendWeaponList.Add(row);
        }
        WeaponCount = SortedLegendWeaponList.Count;
        SortLegendWeaponList(SortedLegendWeaponList);
    }

    public int WeaponCount { get; set; }

    public List<LegendWeaponRow> SortedLegendWeaponList { get; } = [];

    public static void SortLegendWeaponList(List<LegendWeaponRow> list) => list.Sort((a, b) => a.order.CompareTo(b.order));

    public LegendWeaponRow? GetInfo(int id) => weaponIdInfoDic.GetValueOrDefault(id);

    /// <summary>A weapon by its place in the list. After the last comes the first again, and before the first the last.</summary>
    public LegendWeaponRow? GetInfoBySortIndex(int order) =>
        WeaponCount == 0 ? null : SortedLegendWeaponList[((order % WeaponCount) + WeaponCount) % WeaponCount];
}
