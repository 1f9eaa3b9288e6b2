namespace Client;

/// <summary>Gifts in the bag: what may be in them, and how they are opened.</summary>
public sealed partial class PackSys
{
    /// <summary>A gift that the hero may open now, and that holds or may hold one of the wanted things, if need be in another gift.</summary>
    public ResItem? FindGift(Func<int, bool> isWanted) =>
        FindGiftWith(isWanted) ?? FindGiftWith(id => GetResItem(id) is { } inner && ContentsOf(inner).Any(isWanted));

    /// <summary>Shows what a gift holds, or lets the player choose. Surprise bags open at once, and of several as many as he says.</summary>
    public void OpenGift(ResItem gift)
    {
        switch (gift.Kind)
        {
            case ITEM_TYPE.TYPE_FixBag:
                HandlePriceBagWindow.InitData(gift, null, true, GetItemByID(gift.ID).gettime, false);
                BaseUI.OpenWindow(TarvoWindowEnum.pricebag_ui_window);
                break;
            case ITEM_TYPE.TYPE_WeaPonSLBag:
                HandleOptionalBagWindow.OpenWeaponSelectPriceBagWin(gift.ID, false);
                break;
            case var _ when GetSPItemCountByID(gift.ID) > 1:
                HandleRandomBagOpenWindow.OpenRandomBagOpenWindow(null, null, gift.ID);
                break;
            default:
                OnOpenRandomBagReq(gift.ID, 1);
                break;
        }
    }

    private ResItem? FindGiftWith(Func<int, bool> isWanted) => m_packItemList.Where(static entry => entry.num > 0).Select(entry => GetResItem(entry.id))
        .FirstOrDefault(gift => gift != null && CAccMgr.Instance.Level >= gift.equiplevel && ContentsOf(gift).Any(isWanted));

    private static IEnumerable<int> ContentsOf(ResItem gift) => gift.Kind switch
    {
        ITEM_TYPE.TYPE_FixBag or ITEM_TYPE.TYPE_WeaPonSLBag => TableLoader.Instance.Find<AwardItem>(gift.ID)?.item.Select(static line => line.id) ?? [],
        ITEM_TYPE.TYPE_RandomBag => Drawn(gift.attr.FirstOrDefault()),
        ITEM_TYPE.TYPE_AdaptLevelBox => Drawn(gift.attr.Chunk(2).LastOrDefault(static pair => pair[0] <= CAccMgr.Instance.Level)?[^1] ?? 0),
        _ => [],
    };

    private static IEnumerable<int> Drawn(int row) => TableLoader.Instance.Find<ValueDrop>(row)?.items.Select(static line => line.id) ?? [];
}
