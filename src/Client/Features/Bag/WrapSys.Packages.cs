/*
 * Passes calls on to the singletons that do the work, mainly PackSys and AwardItemSys. Lua
 * functions become C# delegates and Lua tables become lists on the way; the wrappers keep no
 * state.
 */
namespace Client;

/// <summary>Using things, and the packages that run out.</summary>
public static partial class WrapSys
{
    public static void UseItem(int id) => PackSys.Instance.UseItem(id, null);

    /// <summary>
    /// The functions are first touched when a callback runs, so a null one fails then and not at
    /// this call.
    /// </summary>
    public static void UseItem(int id, int num, LuaFunction luaSucFunc, LuaFunction luaFailFunc) =>
        PackSys.Instance.UseItem(id, () => luaSucFunc.Call(), num, () => luaFailFunc.Call());

    public static List<Item> GetItemList(Item[] items) => [.. items];

    /// <summary>
    /// Takes the table's values as ids and ignores its keys; one entry comes back per value.
    /// </summary>
    public static List<Item?> GetItemListForLua(LuaTable itemIds) =>
        [.. itemIds.ToList().Select(pair => PackSys.Instance.GetItem(Convert.ToInt32(pair.Value, null)))];

    public static void FashionSys_DecomposeItem(int itemID, int num) => PackSys_DecomposeItem(itemID, num);

    public static void FashionSys_FenjieFashion(int itemID, int num) => PackSys_DecomposeItem(itemID, num);

    /// <summary>
    /// SvrPackageData is asked only when GetItem gives null.
    /// </summary>
    public static ResItem? MallSys_GetGMResItem(int id) => GetItem(id) ?? SvrPackageData.Instance.GetGMMallResItem(id);

    public static int AwardItemSys_GetAwardItemLeftTime(int id) => AwardItemSys.Instance.GetAwardItemLeftTime(id);

    public static int AwardItemSys_GetAwardItemCDTime(int id) => AwardItemSys.Instance.GetAwardItemCDTime(id);

    public static int AwardItemSys_GetAwardItemGetTime(int id) => AwardItemSys.Instance.GetAwardItemGetTime(id);

    public static void AwardItemSys_SendOpenPackage(int id) => AwardItemSys.Instance.SendOpenPackage(id);
}
