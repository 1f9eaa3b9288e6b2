namespace Client;

/// <summary>The bag, its recipes and its packages.</summary>
public static partial class WrapSys
{
    public static bool PackSys_IsNeedDelayRefresh
    {
        set => PackSys.Instance.m_isNeedDelayRefresh = value;
    }

    public static ResItem? PackSys_GetResItem(int id) => PackSys.Instance.GetResItem(id);

    public static Item? PackSys_GetItem(int id) => PackSys.Instance.GetItem(id);

    public static int PackSys_GetDiamond() => PackSys.Instance.GetDiamond();

    public static int PackSys_GetActDiamond() => PackSys.Instance.GetActDiamond();

    public static int PackSys_GetMoney() => PackSys.Instance.GetMoney();

    public static void PackSys_SubDiamond(int cost) => PackSys.Instance.SubDiamond(cost);

    public static void PackSys_showDelayBagChangeData() => PackSys.Instance.showDelayBagChangeData();

    public static CardState? PackSys_GetCardState(int id) => PackSys.Instance.GetCCardState(id);

    public static ResAvatar? PackSys_GetAvatar(int id) => PackSys.Instance.GetAvatar(id);

    public static int PackSys_GetSPItemCountByID(int id) => PackSys.Instance.GetSPItemCountByID(id);

    public static int PackSys_GetItemTypeByID(int id) => PackSys.Instance.GetItemTypeByID(id);

    public static AwardItem? PackSys_GetItemPackage(int id) => PackSys.Instance.GetItemPackage(id);

    public static List<Item> PackSys_GetItemByType(int type) => PackSys.Instance.GetItemByType(type);

    public static List<Item> PackSys_GetXlsItemByType(int type) => PackSys.Instance.GetXlsItemByType(type);

    public static Compose? PackSys_GetComposeByCostID(int costID) => PackSys.Instance.GetComposeByCostID(costID);

    public static BagItem PackSys_GetBagItemByID(int itemID) => PackSys.Instance.GetItemByID(itemID);

    public static void PackSys_DecomposeItem(int itemID, int num) => PackSys.Instance.DecomposeItem(itemID, num);

    public static void PackSys_ShowItemTips(int itemId) => BaseUI.ShowItemTips(itemId);

    public static void PackSys_ShowItemTips(int itemId, int needNum, int state) => BaseUI.ShowItemTips(itemId, needNum, state);

    public static packInfo? AwardItemSys_GetPackInfo(int costID) => SvrPackageData.Instance.GetPackInfoFromDic(costID);

    public static ResItem? AwardItemSys_GetResItem(int id) => SvrPackageData.Instance.GetResItem(id);

    public static WeaponBagItem AwardItemSys_GetWeaponBagItem(int ID) => AwardItemSys.Instance.GetWeaponBagItemByID(ID);

    public static WeaponBagItem? AwardItemSys_ModifyWeaponBagItemDesc(WeaponBagItem? bi, string desc) =>
        AwardItemSys.Instance.ModifyWeaponBagItemDescrible(bi, desc);

    /// <summary>How many the player has or could compose, whatever it costs.</summary>
    public static int PackSys_ComposeItemMaxNum(int itemID) => ComposeCount.Most(itemID);

    public static int[] PackSys_ComposeMaxItem(int itemID) => PackSys_ComposeItem(itemID, PackSys_ComposeItemMaxNum(itemID));

    /// <summary>How many of those wanted can be had, the fees for it, and 1 when something has to be composed.</summary>
    public static int[] PackSys_ComposeItem(int itemID, int costNum)
    {
        var (count, fee, composes) = ComposeCount.For(itemID, costNum);
        return [(int)count, (int)fee, composes ? 1 : 0];
    }

    /// <summary>The ways to more of an item.</summary>
    /// <param name="itemID">The item.</param>
    /// <param name="hasQuickBuy">The caller offers to buy it himself.</param>
    public static List<Currencyguide> PackSys_GetCurrencyGuideTableInfo(int itemID, bool hasQuickBuy)
    {
        const int ForItems = 3, QuickBuy = 1010;
        return [.. TableLoader.Instance.All<Currencyguide>().Where(way =>
            way.ID.type == ForItems && way.lackitemid == itemID && !(hasQuickBuy && way.openLevelID == QuickBuy)
            && !(way.openLevelID == (int)EnumFunctionID.CardLuckyDraw && Version.Instance.CheckIsPrePublish()))];
    }

    public static List<Currencyguide> GetCurrencyGuildeTableInfo(int itemID) => PackSys_GetCurrencyGuideTableInfo(itemID, false);

    /// <summary>Picks an entry for selling in the open bag.</summary>
    public static void Pack_SellItem(WeaponBagItem bagitem)
    {
        if (PackSys.Instance.GetWeaponMainUIWindow() is { } window && window.GetWeaponItemById(bagitem.m_item?.ID ?? 0) is { } entry)
        {
            window.OfferForSale(entry.Clone());
        }
    }

    public static void TaskSys_ShowGettedRewardItems(RewardItem item, bool showSysMsg) => TaskSys.Instance.ShowGettedRewardItems([item], showSysMsg);

    public static void HandleTaskHintWindow_AddTipsItem(int itemID, int itemNum) => HandleTaskHintWindow.AddTipsItem(new(itemID, itemNum));

    public static void AwardItemSys_SendGiftIdMsg(LuaFunction? func, double id) =>
        HandlePriceBagWindow.SendGiftIdMsg(func == null ? null : answer => func.Call(answer), (int)id);

    /// <summary>Only says what the window of an item will show.</summary>
    public static void EquipDescribWindow_OpenDiamondChargeWindow(EquipType type, int itemID, int count) =>
        EquipDescribWindow.InitWindowItemForLua(type, itemID, count);

    public static void OpenPriceBagWindow(int id, string luaFuncPath, bool canclose, int time, bool is_tips)
    {
        var gift = PackSys.Instance.GetResItem(id) ?? throw new ArgumentException($"there is no item {id}");
        HandlePriceBagWindow.InitData(gift, luaFuncPath.Length == 0 ? null : () => LuaScriptMgr.Instance?.CallLuaFunction(luaFuncPath), canclose,
            time, is_tips);
        WindowRoot.OpenWindow(TarvoWindowEnum.pricebag_ui_window);
    }
}
