namespace Client;

/// <summary>What the player owns, as the lists that windows show. Their entries come from the pool.</summary>
public sealed partial class EquipSys
{
    public delegate bool CheckBagItemType(int type);

    public delegate bool CheckPackItemType(int type, int tabIndex);

    public static bool CheckTypeIsItem(int type) => type is 2 or 4 or 15 or 17 or 26 or 27 or 40 or 90 || CheckTypeIsOtherItem(type);

    public static bool CheckTypeIsOtherItem(int type) => type is 5 or 7 or 8 or 11 or 12 or 13 or 14 or 23 or 24 or 25 or 31;

    public static bool CheckTypeIsDebrisItem(int type) => (ITEM_TYPE)type is ITEM_TYPE.TYPE_WeaponDebris or ITEM_TYPE.TYPE_17;

    /// <summary>Whether a tab of the bag shows a type. The first one shows all that any does.</summary>
    public static bool CheckItemType(int type, int tabIndex) =>
        TableLoader.Instance.Find<ResItemsType>(type) is { displayPos: not 0 } row && (tabIndex == 1 || row.displayPos == DisplayPosOf(tabIndex));

    public static int CheckTypeOrder(int type) => TableLoader.Instance.Find<ResItemsType>(type)?.typeOrder ?? -1;

    public void GetBagItems(List<WeaponBagItem> list, CheckBagItemType filter) => AddOwned(list, row => filter(row.type));

    /// <summary>Lists the useful things of the bag that the hero has not outgrown.</summary>
    public void GetUsuallyBagItems(List<WeaponBagItem> list, CheckBagItemType filter) =>
        AddOwned(list, row => filter(row.type) && row.commonseUseMaxLv > CAccMgr.Instance.Level);

    public void GetPackItems(List<WeaponBagItem> list, int tabIndex, CheckPackItemType filter) =>
        AddOwned(list, row => filter(row.type, tabIndex) && row.Kind is not (ITEM_TYPE.TYPE_TravelFood or ITEM_TYPE.TYPE_TravelItem), markNew: true);

    public List<WeaponBagItem> GetPackItemsByType(int type)
    {
        List<WeaponBagItem> list = [];
        GetPackItems(list, -1, (other, _) => other == type);
        return list;
    }

    public bool hasSpecifiedType(int type) =>
        PackSys.Instance.GetResItemList().Exists(row => row.type == type && PackSys.Instance.GetSPItemCountByID(row.ID) > 0);

    /// <summary>The pieces that aren't worn, from a quality on.</summary>
    public List<WeaponBagItem> GetEquipByQuality(int quality) => SparePieces(quality).ConvertAll(WeaponBagItem.Take);

    public bool hasSpecifiedQualityEquip(int quality) => SparePieces(quality).Count > 0;

    /// <summary>The first weapon of a series, as it is new.</summary>
    public EquipData? GetWeaponBySet(int set) =>
        Array.Find(TableLoader.Instance.All<ResItem>(), row => row.Kind == ITEM_TYPE.TYPE_Weapon && row.set == set) is { } weapon ? new(weapon.ID) : null;

    public void TidyBagItems(List<WeaponBagItem> list) => list.Sort(static (a, b) => PlaceOf(a).CompareTo(PlaceOf(b)));

    internal static int DisplayPosOf(int tabIndex) => tabIndex switch { 2 => 2, 3 => 1, 4 => 3, _ => 0 };

    private static (int Type, bool IsItem, int First, int Second, int Third) PlaceOf(WeaponBagItem entry) => entry.m_equip is { } piece
        ? (CheckTypeOrder(entry.m_type), false, -piece.m_tableData?.quality ?? 0, -piece.m_equipID.equip_id, -piece.m_strengthLv)
        : (CheckTypeOrder(entry.m_type), true, -entry.m_item?.commonseUsePriority ?? 0, -entry.m_item?.quality ?? 0, -entry.m_item?.ID ?? 0);

    private static void AddOwned(List<WeaponBagItem> list, Predicate<ResItem> wanted, bool markNew = false)
    {
        foreach (var row in PackSys.Instance.GetResItemList())
        {
            if (wanted(row) && PackSys.Instance.GetItemByID(row.ID) is { num: > 0 } owned)
            {
                list.Add(WeaponBagItem.Take(row, owned.num, markNew && owned.m_isNew));
            }
        }
    }

    private List<EquipData> SparePieces(int quality)
    {
        List<EquipData> pieces = [];
        ForeachEquip(piece =>
        {
            if (CheckEquipAvailable(piece) && piece.m_equipID.case_id != 0 && piece.m_tableData!.quality >= quality)
            {
                pieces.Add(piece);
            }
        });
        return pieces;
    }
}
