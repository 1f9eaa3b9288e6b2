using tarvo_resource;

namespace Client;

/// <summary>Tells what an item is and where one gets it.</summary>
[Pending]
public sealed class PacksackTipWindow : WindowRoot
{
    /// <summary>What the next opening shows.</summary>
    public static void SetTipsInfo(WeaponBagItem item, bool isTip, bool isSellState = false, bool isEpicEquipState = false) { }

    /// <summary>The ways to more of an item.</summary>
    public static List<Currencyguide> GetCurrencyGuideTableInfo(int itemID, bool hasQuickBuy) => WrapSys.PackSys_GetCurrencyGuideTableInfo(itemID, hasQuickBuy);

    public static void SetTipsInfo(CCardSys.CCard card, TipsEnum tipsEnum) { }
}
