namespace Client;

public partial class BaseUI
{
    /// <summary>The layout of item tips that tells of a lack.</summary>
    private const int Lack = 10;

    /// <summary>Shows a line that floats up and fades.</summary>
    public static void ShowTips(string tip) => ShowTips(tip, 0);

    public static void ShowTips(EnumText text, params string[]? args) => ShowTips((int)text, args);

    /// <param name="textId">The text's id; the arguments fill its gaps.</param>
    public static void ShowTips(int textId, params string[]? args) => ShowTips(TextData.GetText(textId, args ?? []));

    /// <summary>A refusal for too low a level, and the level that it takes.</summary>
    public static void ShowLevelTips(int textId, int level)
    {
        const int NeededText = 991060;
        ShowTips($"{TextData.GetText(textId)} {TextData.GetText(NeededText, $"{level}")}");
    }

    /// <summary>A message about what goes on around the hero: nobody misses it who reads a page, and it goes when one opens.</summary>
    public static void ShowPlaceTips(string tip)
    {
        if (TarvoWindowMgr.Instance?.IsWindowInUse() != true)
        {
            ShowTips(tip);
            HandleErrTipsWindow.m_isAboutPlace = true;
        }
    }

    public static void ShowPlaceTips(int textId) => ShowPlaceTips(TextData.GetText(textId));

    /// <summary>A message at the foot of the screen.</summary>
    public static void ShowFootTips(string tip) => ShowTips(tip, 3);

    public static void ShowFootTips(int textId, params string[]? args) => ShowFootTips(TextData.GetText(textId, args ?? []));

    /// <summary>Tells that this edition doesn't have something.</summary>
    public static void ShowNotOpenYet()
    {
        const int NotOpenYet = 1130003;
        ShowTips(NotOpenYet);
    }

    /// <summary>Tells what an item is.</summary>
    public static void ShowItemTips(int itemId) => ShowItemTips(itemId, 1, 1);

    /// <summary>Tells how many of an item the player lacks to have so many.</summary>
    public static void ShowItemTips(int itemId, int itemNum)
    {
        if (PackSys.Instance.GetItem(itemId) is { } item)
        {
            ShowItemTips(itemId, itemNum - item.m_own, Lack);
        }
    }

    /// <param name="itemId">The item.</param>
    /// <param name="needNum">How many are wanted.</param>
    /// <param name="state">The layout; 10 tells of a lack, and offers to buy at once what can be bought so.</param>
    public static void ShowItemTips(int itemId, int needNum, int state)
    {
        const int QuickBuy = 1010;
        if (TableLoader.Instance.Find<ResItem>(itemId) is not { } item)
        {
            return;
        }
        if (state == Lack && PacksackTipWindow.GetCurrencyGuideTableInfo(itemId, false).Exists(guide => guide.openLevelID == QuickBuy))
        {
            OpenWindow(TarvoWindowEnum.quicktobuy_ui_window, 0, new object[] { itemId, Math.Max(needNum, 1) });
            return;
        }
        if (state == Lack && PacksackTipWindow.GetCurrencyGuideTableInfo(itemId, false).Count == 0 && CMoneyNotEnoughSys.Instance.GetShowList(itemId).Count > 0)
        {
            OpenWindow(TarvoWindowEnum.money_notenough_ui_window, itemId);
            return;
        }
        PacksackTipWindow.SetTipsInfo(new() { m_item = item, m_num = needNum, m_type = item.type }, isTip: true);
        OpenWindow(TarvoWindowEnum.packsack_tips_ui_window, state, null);
    }

    /// <summary>Whether the player has reached the level of a function; else the window that tells of it finds the function's row.</summary>
    public static bool CheckHasOpen(EnumFunctionID id) => WindowRoot.CheckHasOpenNoTip(id);

    /// <summary>Lets the player use items for a task.</summary>
    public static void ShowUseItem(int ChildTaskID, int UseItemID, int HasItemNum, int MaxUseTime) =>
        OpenWindow(TarvoWindowEnum.cema_tips_ui_window, 0, new[] { ChildTaskID, UseItemID, HasItemNum, MaxUseTime });

    /// <summary>Lets the player use a card that changes a name.</summary>
    public static void OpenRenameWindow(int itemId, WeaponBagItem? bagItem = null)
    {
        var item = TableLoader.Instance.Find<ResItem>(itemId);
        bagItem ??= new() { m_item = item, m_type = item?.type ?? 0 };
        OpenWindow(TarvoWindowEnum.renamecard_ui_window, bagItem.m_type, bagItem, animated: false);
    }

    /// <summary>Offers stamina for diamonds.</summary>
    public static void HandleAddWood()
    {
        PhysicalPower.Instance.getMaxByTime();
        BuyDiamondWindow.InitWindowType(DiamondPopUpWindowType.TYPE_CanBuy);
        OpenWindow(TarvoWindowEnum.BuyDiamond_ui_window);
    }

    /// <summary>Opens a window that the player asked for; false, after a tip, when this edition doesn't have it.</summary>
    public static bool OpenWindow(TarvoWindowEnum window, int state = 0, object? parameters = null, bool animated = true, string? name = null)
    {
        if (TarvoWindowMgr.Instance?.HasWindow(window, name) != true)
        {
            ShowNotOpenYet();
            return false;
        }
        TarvoWindowMgr.Instance.SetWindowStatus(window, true, state, name, animated, parameters);
        return true;
    }

    private static void ShowTips(string tip, int state)
    {
        if (tip.Length > 0)
        {
            HandleErrTipsWindow.m_contentStr = tip;
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.err_tips_ui_window, RessType.RT_CommonWindow, true, state);
        }
    }
}
