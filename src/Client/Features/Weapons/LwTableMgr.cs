namespace Client;

/// <summary>The legend weapons of the game, in the order in which they are shown.</summary>
public sealed class LwTableMgr
{
    public int WeaponCount => TableLoader.Instance.All<tarvo_resource.LegendWeapon>().Length;

    public tarvo_resource.LegendWeapon? GetInfo(int id) => TableLoader.Instance.Find<tarvo_resource.LegendWeapon>(id);

    /// <summary>After the last comes the first again.</summary>
    public tarvo_resource.LegendWeapon? GetInfoBySortIndex(int index) =>
        TableLoader.Instance.All<tarvo_resource.LegendWeapon>().OrderBy(row => row.order).ElementAtOrDefault(index % Math.Max(WeaponCount, 1));
}
