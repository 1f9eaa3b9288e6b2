namespace Client;

/// <summary>Getting, dyeing and wearing the chosen costume.</summary>
public sealed partial class ShizhuangMainWindow
{
    private const int CostumeShop = 4;
    private const int CannotDyeText = 2622000, DyeTimedText = 2622001, BuyText = 2622026, BuyDyeText = 2622027, NeedsBaseText = 2622028, NoWayText = 2622030;

    /// <summary>Activates it, or makes it last longer.</summary>
    public void JihuoFashion()
    {
        if (Chosen is not { } fs || !FashionSys.CheckCanDress(fs, FashionSys.NeedsSeriesText))
        {
            return;
        }
        if (fs.IsOrig && !Fashion.isEnoughItem(fs.avatar.itemid, 1))
        {
            HuoquFashion();
        }
        else if (fs is { IsOrig: false, IsUnlockEnable: false })
        {
            ShowTips(CannotDyeText);
        }
        else
        {
            Fashion.JihuoFashion(fs.m_avatarID, false);
        }
    }

    /// <summary>Buys it, or tells where it is to be had.</summary>
    public void HuoquFashion()
    {
        if (Chosen is not { } fs || !FashionSys.CheckCanDress(fs, FashionSys.BuyNeedsSeriesText))
        {
            return;
        }
        if (WrapSys.GetMallItem(fs.avatar.mallID) is { } offer)
        {
            AskToBuy(fs, offer.item_id, 1, BuyText, WrapSys.GetItem(offer.item_id)?.name ?? fs.avatar.name);
        }
        else if (WrapSys.GetItem(fs.avatar.itemid) is { } item && WrapSys.PackSys_GetCurrencyGuideTableInfo(item.ID, false).Count > 0)
        {
            OpenWindow(TarvoWindowEnum.shizhuang_tip_ui_window, 2, new WeaponBagItem { m_item = item });
        }
        else
        {
            ShowTips(NoWayText);
        }
    }

    public void RanseFashion()
    {
        if (Chosen is not { } fs)
        {
            return;
        }
        var head = HeadOf(fs);
        head.RefreshLockType(false);
        fs.RefreshLockType(false);
        if (!head.IsUnlock)
        {
            ShowTips(NeedsBaseText, fs.avatar.name);
        }
        else if (fs.IsUnlockEnable && head.time == Client.FashionState.ForGood)
        {
            Fashion.JihuoFashion(fs.m_avatarID, false);
        }
        else if (fs.IsUnlockEnable)
        {
            HandleErrorWindow.Ask(TextData.GetText(DyeTimedText), () => Fashion.JihuoFashion(fs.m_avatarID, false));
        }
        else if (WrapSys.PackSys_GetItem(fs.avatar.costID) is { } dye && dye.m_own < fs.avatar.costnum)
        {
            AskToBuy(fs, fs.avatar.costID, fs.avatar.costnum - dye.m_own, BuyDyeText, dye.m_resItem.name);
        }
        else
        {
            ShowTips(CannotDyeText);
        }
    }

    public void WearFashion()
    {
        if (Chosen is { } fs)
        {
            Fashion.WearFashion(fs.avatar);
        }
    }

    public void DemountFashion()
    {
        if (Chosen is { } fs)
        {
            Fashion.DemountFashion(fs.mFashionType, fs.avatar.weapon_set);
        }
    }

    /// <summary>What the shop's script asks for one of an item; null when it has no answer.</summary>
    private static (int Amount, int Currency)? MallPrice(int item) =>
        LuaRootSys.Instance.GetLuaSystem("MallSys")?.GetLuaStringData("GetMallPriceByItemIDAndType", item, CostumeShop)
            .Split(',') is [var first, var second, ..]
        && int.TryParse(first, out var amount) && int.TryParse(second, out var currency) ? (amount, currency) : null;

    private static void AskToBuy(FashionState fs, int item, int count, int question, string what)
    {
        if (MallPrice(item) is not { } price)
        {
            return;
        }
        var cost = count * price.Amount;
        HandleErrorWindow.Ask(
            TextData.GetText(question, what, $"{cost}"),
            () => TarvoTools.DiamondIsNeedBuqi(cost, (_, _) => Fashion.JihuoFashion(fs.m_avatarID, true), 2, price.Currency == ItemIds.Diamonds));
    }
}
