namespace Client;

/// <summary>A cell's name ends in the place of its entry, in the bag or among what is picked for selling.</summary>
public sealed partial class WeaponMainUIWindow
{
    private const string m_StrPackItem = "newPackItem", m_StrSellItem = "sellPackItem";
    private const float LongPressSeconds = 0.5f;

    private Node? _curSelectItemTransform;
    private int mTimerSeq = -1;

    /// <summary>The press has opened a tip, so its end is no click.</summary>
    private bool _wasLongPress;

    /// <summary>While selling, a click picks a cell and a long press opens its tip.</summary>
    public override void HandleWidgetPressed(PressRecord pressObj)
    {
        var cell = pressObj.Node;
        _wasLongPress = false;
        CancelLongPress();
        if (m_bClickSell && EntryOf(cell) != null && (!IsSelectionFull || IsSellCell(cell)))
        {
            mTimerSeq = TimerSys.Instance.AddTimerEventByLeftTime(
                () =>
                {
                    mTimerSeq = -1;
                    if (EntryOf(cell) is { } entry)
                    {
                        _wasLongPress = true;
                        ShowTip(entry);
                    }
                },
                LongPressSeconds);
        }
    }

    public override void HandleWidgetRelease(PressRecord pressObj) => CancelLongPress();

    private static bool IsSellCell(Node cell) => cell.Name.StartsWith(m_StrSellItem, StringComparison.Ordinal);

    private static bool CheckRedPoint(WeaponBagItem entry) =>
        entry.m_equip != null ? EquipSys.Instance.CheckBagEqRedPoint(entry.m_equip) : entry.m_item != null && Bag.CheckItemRedPoint(entry.m_item);

    private WeaponBagItem? EntryOf(Node cell) => IsSellCell(cell)
        ? _picks.ElementAtOrDefault(NumberAfter(m_StrSellItem + "_", cell))?.Entry
        : m_bagItems.ElementAtOrDefault(NumberAfter(m_StrPackItem + "_", cell));

    private void CancelLongPress()
    {
        TimerSys.Instance.RemoveTimerEvt(mTimerSeq);
        mTimerSeq = -1;
    }

    private void SetItem(Node cell, int index)
    {
        var entry = m_bagItems.ElementAtOrDefault(index);
        cell.Name = $"{m_StrPackItem}_{(entry == null ? int.MaxValue : index)}";
        Show(cell, "other", entry != null);
        if (entry == null)
        {
            return;
        }
        entry.m_strSubName = $"{cell.Parent?.Name}_{index}";
        DrawEntry(cell, entry);
        var piece = entry.m_equip;
        bool isAdvised = piece != null && EquipSys.Instance.IsRemindCanEquip(piece), isRed = CheckRedPoint(entry);
        Show(cell, "Banner2", piece != null && !isAdvised && EquipSys.Instance.CheckEquipCanPolish(piece, true));
        Show(cell, "Banner3", isAdvised && piece!.m_bIfPolished && EquipSys.Instance.CheckCanWearEquip(piece, EquipPos.None));
        entry.m_bIfAniUp = piece != null && isRed;
        Show(cell, "new", entry.m_isNewGet);
        Show(cell, "redPoint", isRed && !entry.m_isNewGet);
        Show(cell, "dagou", entry.m_bIfClicked);
        SetGray(GetTrans(cell, "look"), entry.m_bIfClicked, false);
    }

    /// <summary>What the cells of the bag and of the sale have in common.</summary>
    private void DrawEntry(Node cell, WeaponBagItem entry)
    {
        Listener.Of(cell).DragStart ??= _ => CancelLongPress();
        SetGray(GetTrans(cell, "look"), false, false);
        var icon = GetTrans(cell, "icon");
        SetSprite(icon, entry.m_icon);
        SetColor(icon, entry.m_item is { Kind: ITEM_TYPE.TYPE_Gems } gem && CFuWenSys.Instance.m_colorDic.TryGetValue(gem.color, out var tint) ? tint
            : Color.White);
        var corner = entry.Kind switch { ItemTypes.RedPieces => "icon_jbhong", ITEM_TYPE.TYPE_EpicPieces => "icon_jbcheng", _ => null };
        Show(cell, "jiaobiao", corner != null);
        SetSprite(GetTrans(cell, "jiaobiao"), corner);
        if (entry.m_item is { } row)
        {
            SetItemQulity(GetTrans(cell, "level"), row);
            TarvoUITools.CheckGemIsCanShow(icon, row, true, icon, 0, 2);
        }
        var piece = entry.m_equip;
        var stars = piece?.m_awake ?? entry.m_cardEquip?.m_star ?? 0;
        WriteOrHide(cell, "label_star", stars > 0 ? GetEquipStarText(stars) : null);
        WriteOrHide(cell, "num", piece != null ? piece.m_strengthLv > 0 ? $"{ItemColours.Green}+{piece.m_realStrengthLv}" : null
            : entry is { m_cardEquip: null, m_num: > 0 } ? ItemColours.Plain + entry.m_num : null);
        Show(cell, "Banner", piece is { m_bIfPolished: false });
        Show(cell, "hong", entry.m_item?.equiplevel > HeroLevel);
    }

    private void OnClickProcess(Node cell)
    {
        if (EntryOf(cell) is not { } entry || _wasLongPress)
        {
            return;
        }
        if (!IsSellCell(cell))
        {
            ClearNewMark(entry);
            _curSelectItemTransform = cell;
        }
        if (!m_bClickSell)
        {
            ShowTip(entry);
        }
        else if (PickOf(entry) != null)
        {
            OnClickCancelSell(entry);
        }
        else
        {
            AddSellItemToWindow(entry);
        }
        RefreshScrollview(false);
    }

    /// <summary>The thing itself isn't new any more either: the next list takes the mark from there.</summary>
    private static void ClearNewMark(WeaponBagItem entry)
    {
        entry.m_isNewGet = false;
        entry.m_equip?.m_isNewGet = false;
        entry.m_cardEquip?.m_isNewGet = false;
        if (entry is { m_equip: null, m_cardEquip: null, m_item.ID: var id })
        {
            Bag.GetItemByID(id).m_isNew = false;
            AwardItemSys.Instance.ClearNewMark(id);
            CFuWenSys.Instance.SetIsNewBagDicByID(new(id, 0), false);
        }
    }

    private void ShowTip(WeaponBagItem entry)
    {
        var id = entry.m_item?.ID ?? 0;
        switch (entry.Kind)
        {
            case ITEM_TYPE.TYPE_FixBag or ITEM_TYPE.TYPE_TimeLimitAward or ItemTypes.TimeGift:
                HandlePriceBagWindow.InitData(entry.m_item, null, true, entry.m_gettime, false);
                OpenWindow(TarvoWindowEnum.pricebag_ui_window);
                break;
            case ITEM_TYPE.TYPE_WeaPonSLBag:
                HandleOptionalBagWindow.OpenWeaponSelectPriceBagWin(id, false);
                break;
            case ITEM_TYPE.TYPE_ChunjieHongbao:
                break;
            case ITEM_TYPE.TYPE_Tehui or ItemTypes.OfferPackage:
                OpenWindow(TarvoWindowEnum.tehui_present_ui_window, 0, (object?)Bag.GetItemPackage(id) ?? SvrPackageData.Instance.GetPackInfoFromDic(id));
                break;
            case ITEM_TYPE.TYPE_Avatar:
                OpenWindow(TarvoWindowEnum.shizhuang_tip_ui_window, 0, entry.Clone());
                break;
            default:
                PacksackTipWindow.SetTipsInfo(entry, isTip: false, m_bClickSell);
                OpenWindow(TarvoWindowEnum.packsack_tips_ui_window);
                break;
        }
    }
}
