namespace Client;

public sealed partial class PackSys
{
    internal const int WeekCardItemConstant = 1310001, WeekCardCountConstant = 1310002;

    /// <summary>No chain of recipes is longer; a circle in the table ends here.</summary>
    internal const int DeepestRecipe = 16;

    /// <summary>Something can be done with the item now.</summary>
    public bool CheckItemRedPoint(ResItem row) => row.Kind switch
    {
        ITEM_TYPE.TYPE_Pet when !HasRoomForPet() => false,
        ITEM_TYPE.TYPE_Pet or ITEM_TYPE.TYPE_FixBag or ITEM_TYPE.TYPE_RandomBag or ITEM_TYPE.TYPE_WeaPonSLBag or ITEM_TYPE.TYPE_TimeLimitAward
            or ItemTypes.OfferPackage or ItemTypes.TimeGift or ITEM_TYPE.TYPE_Avatar => CAccMgr.Instance.Level >= row.equiplevel,
        ITEM_TYPE.TYPE_MysticBox => row.attr is [_, var key, ..] && GetSPItemCountByID(key) > 0,
        ITEM_TYPE.TYPE_EpicPieces => EpicEquipSys.Instance.CheckCanActivedByMaterial(row.ID),
        ItemTypes.WeaponLesson => true,
        _ when row.ID == ConstantsData.GetIntValue(WeekCardItemConstant) => MakesWeekCard(row.ID, GetSPItemCountByID(row.ID)),
        _ => CheckCanCompose(row.type, row.ID, GetSPItemCountByID(row.ID)),
    };

    public bool CheckRedPoint() => GetResItemList().Exists(CheckItemRedPoint);

    /// <summary>So many are enough of the main material of some recipe.</summary>
    public bool CheckCanCompose(int type, int itemId, int itemNum) =>
        TableLoader.Instance.Find<ResItemsType>(type)?.isCompose == 1
        && Array.Exists(TableLoader.Instance.All<Compose>(), recipe => recipe.cost is [var main, ..] && main.id == itemId && main.num <= itemNum);

    /// <summary>How many could be made, with materials that are made first; the fee isn't counted.</summary>
    public int CheckCanCombainNum(int itemID) => CanMake(itemID, DeepestRecipe);

    internal static bool HasRoomForPet() => LuaRootSys.Instance.GetLuaSystem("PetSys")?.GetLuaBoolData("CheckHasHole") ?? false;

    internal static bool MakesWeekCard(int id, int count) =>
        id == ConstantsData.GetIntValue(WeekCardItemConstant) && count >= ConstantsData.GetIntValue(WeekCardCountConstant)
        && VipSys.Instance.GetWeekCardInfo() == null;

    private int CanMake(int itemID, int depth)
    {
        if (depth == 0 || TableLoader.Instance.Find<Compose>(itemID) is not { } recipe)
        {
            return 0;
        }
        long most = int.MaxValue;
        foreach (var cost in recipe.cost)
        {
            if (cost.id != ConstantsData.GetIntValue(EnumConstants.EC_CoinID) && cost.num > 0)
            {
                most = Math.Min(most, ((long)GetSPItemCountByID(cost.id) + CanMake(cost.id, depth - 1)) / cost.num);
            }
        }
        return (int)most;
    }
}
