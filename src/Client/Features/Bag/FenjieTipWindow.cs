namespace Client;

/// <summary>Takes things apart.</summary>
public sealed class FenjieTipWindow : ItemCountWindow
{
    private const int TitleText = 2619055, GivesText = 2619056, NeededText = 4014103;

    private protected override EnumUITempData HandOver => EnumUITempData.ETD_FenjieTipsID;

    public static void OpenFenjieTipWindow(int itemId)
    {
        UITempDataPool.InsetData(EnumUITempData.ETD_FenjieTipsID, itemId);
        OpenWindow(TarvoWindowEnum.fenjie_tips_ui_window);
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        Write(Node, "title", TextData.GetText(TitleText));
    }

    private protected override void Confirm(ResItem item)
    {
        var (id, count) = (item.ID, m_chooseNum);
        if (IsNeeded(item))
        {
            HandleErrorWindow.Ask(TextData.GetText(NeededText, item.name), () => Bag.DecomposeItem(id, count));
        }
        else
        {
            Bag.DecomposeItem(id, count);
        }
    }

    private protected override void ShowCount(ResItem item)
    {
        base.ShowCount(item);
        Write(Node, "de_label", GetDecompositionProduction(item) is [var (product, factor), ..]
            ? $"{TextData.GetText(GivesText)} {product.ColouredName} x{(long)m_chooseNum * factor}"
            : "");
    }

    /// <summary>The hero lacks the weapon, general, wings or bubble that it leads to.</summary>
    private static bool IsNeeded(ResItem item) => (item.Kind, item.attr) switch
    {
        (ItemTypes.WeaponLesson, _) => !EquipSys.Instance.CheckHasUnlockWeapon(PacksackTipWindow.SeriesTaughtBy(item)),
        (ITEM_TYPE.TYPE_Eternal, _) => CCardSys.Instance.GetCardIdByEternal(item.ID) is { } general && !CCardSys.Instance.CheckCardHasOwnedByID(general.ID),
        (ITEM_TYPE.TYPE_WingJihuo, [_, var wings, ..]) => WingSys.Instance.GetWingByType(wings)?.m_isLocked == true,
        (ITEM_TYPE.TYPE_BubbleAcitveTicket, [var bubble, ..]) =>
            !CChatSys.Instance.CheckBubbleIsActived(bubble) || CChatSys.Instance.GetBubbleEndTime(bubble) > 0,
        _ => false,
    };

    private static List<DecompositionInfo> GetDecompositionProduction(ResItem item) =>
        [.. item.deequip.Where(part => Bag.GetResItem(part.id) != null).Select(part => new DecompositionInfo(Bag.GetResItem(part.id)!, part.num))];

    private sealed record DecompositionInfo(ResItem decompositionItem, int decompositionFactor);
}
