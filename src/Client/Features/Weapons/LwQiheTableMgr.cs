using QiheRow = tarvo_resource.LegendWeaponQihe;

namespace Client;

/// <summary>The affinities between legend weapons and generals. A weapon's types count from 1; each has several levels.</summary>
public sealed class LwQiheTableMgr
{
    /// <summary>The bonds by weapon and type, from the lowest level.</summary>
    private readonly Dictionary<int, Dictionary<int, List<QiheRow>>> qiheInfoDic = TableLoader.Instance.All<QiheRow>()
        .GroupBy(row => row.weapon).ToDictionary(weapon => weapon.Key,
            weapon => weapon.GroupBy(row => row.type).ToDictionary(type => type.Key, type => type.ToList()));

    public QiheRow? GetInfo(int qiheId) => TableLoader.Instance.Find<QiheRow>(qiheId);

    public QiheRow? GetInfo(int weaponId, int type, int level) => GetQiheList(weaponId, type).Find(row => row.level == level);

    public List<QiheRow> GetQiheList(int weaponId, int type) => GetQiheDic(weaponId)?.GetValueOrDefault(type) ?? [];

    public Dictionary<int, List<QiheRow>>? GetQiheDic(int weaponId) => qiheInfoDic.GetValueOrDefault(weaponId);

    public int GetMaxQiheLevel(int weaponId, int type) => GetQiheList(weaponId, type).Count;
}
