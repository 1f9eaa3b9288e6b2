namespace Client;

/// <summary>Which buttons a thing has. They stack up from the bottom, and an arrow marks what is worth doing now.</summary>
public sealed partial class PacksackTipWindow
{
    private const int StrengthenFunction = 61, StarUpFunction = 63, MakeFunction = 64, DevourFunction = 66, DevourText = 3400009;
    private const int FirstLesson = 42000, LateLesson = 42004, LateLessonLevel = 55, HeroicQuality = 10;

    private int _buttons;

    /// <summary>The thing can't be used now.</summary>
    private bool EquipLevelColor;

    private static bool HasLevelFor(int function) => HeroLevel >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(function);

    internal static int SeriesTaughtBy(ResItem lesson) => (lesson.ID % FirstLesson) + 1;

    /// <summary>True when it can't be used now.</summary>
    private static bool CheckRedPoint(WeaponBagItem entry) => (entry.Kind == ITEM_TYPE.TYPE_Pet && !PackSys.HasRoomForPet())
        || (entry.Kind is ITEM_TYPE.TYPE_Pet or ITEM_TYPE.TYPE_RandomBag or ITEM_TYPE.TYPE_AdaptLevelBox && HeroLevel < entry.m_item?.equiplevel);

    private static bool HasUse(WeaponBagItem entry) => entry.Kind switch
    {
        ITEM_TYPE.TYPE_Pet or ITEM_TYPE.TYPE_RandomBag or ITEM_TYPE.TYPE_EvilChange or ITEM_TYPE.TYPE_Use or ITEM_TYPE.TYPE_TreasureMap
            or ITEM_TYPE.TYPE_AdaptLevelBox or ITEM_TYPE.TYPE_MysticBox or ITEM_TYPE.TYPE_MysticBoxKey or ITEM_TYPE.TYPE_RenameCard
            or ITEM_TYPE.TYPE_GuildRenameCard or ITEM_TYPE.TYPE_Exchange or ITEM_TYPE.TYPE_LegendWeaponPieces or ITEM_TYPE.TYPE_FirstChargeResetTicket
            or ITEM_TYPE.TYPE_MysteryKey or ITEM_TYPE.TYPE_BubbleAcitveTicket => true,
        ItemTypes.WeaponLesson => entry.m_item is { } row && !Equipment.CheckHasUnlockWeapon(SeriesTaughtBy(row))
            && (row.ID != LateLesson || HeroLevel >= LateLessonLevel),
        ITEM_TYPE.TYPE_StoreGive => entry.m_item?.ID == PortraitSys.RenameCard,
        _ => false,
    };

    /// <summary>The window that shows what an item grants, and that mount, pet or pair of wings.</summary>
    private static (TarvoWindowEnum Window, int Id) Granted(WeaponBagItem entry) => (entry.Kind, entry.m_item?.attr) switch
    {
        (ITEM_TYPE.TYPE_MountItem, [_, var mount, ..]) => (TarvoWindowEnum.card_tips_ui_zuoqi_window, mount),
        (ITEM_TYPE.TYPE_MountGift, [var mount, ..]) => (TarvoWindowEnum.card_tips_ui_zuoqi_window, mount),
        (ITEM_TYPE.TYPE_Pet or ITEM_TYPE.TYPE_PetFragment, [var pet, ..]) => (TarvoWindowEnum.card_tips_ui_chongwu_window, pet),
        (ITEM_TYPE.TYPE_WingJihuo, [_, var wings, ..]) => (TarvoWindowEnum.card_tips_ui_shenyi_window, wings),
        _ => default,
    };

    private void HideAllBtn()
    {
        _buttons = 0;
        SetActive(m_TabBg, false);
        foreach (var button in GetTrans("Buttons")?.Children ?? [])
        {
            button.SetActive(false);
        }
    }

    private void AddButton(string name, bool when = true, bool marked = false)
    {
        if (when && GetTrans("Buttons", name) is { } button)
        {
            button.SetActive(true);
            Show(button, "arrow", marked);
            SetBtnPosition(button, _buttons++);
        }
    }

    private void SetBtnPosition(Node button, int slot)
    {
        button.LocalPosition = button.LocalPosition with { X = 274, Y = (56 * slot) - 309 };
        SetActive(m_TabBg, true);
        m_TabBg?.Get<Widget>()?.Height = (57 * slot) + 104;
    }

    private void RefreshBtns()
    {
        HideAllBtn();
        if (m_isHideAllBtn || m_Item is not { } entry)
        {
            return;
        }
        if (m_isSellState)
        {
            AddButton("buttonTipRetrieve", entry.m_bIfClicked);
            SetSellBtn(entry, !entry.m_bIfClicked);
            SetGetBtn();
            SetComposeBtn(entry);
            return;
        }
        const int PackText = 4030953;
        // Food is packed, not worn.
        SetLabel(GetTrans(GetTrans("Buttons", "buttonTipPutOn"), "label"),
            TextData.GetText(entry.Kind is ITEM_TYPE.TYPE_TravelFood or ITEM_TYPE.TYPE_TravelItem ? PackText : (int)EnumText.ET_CardEquip));
        AddButton("buttonTipShare");
        switch (entry)
        {
            case { Kind: ITEM_TYPE.TYPE_Weapon, m_equip.m_tableData: null }:
                return;
            case { Kind: ITEM_TYPE.TYPE_Weapon, m_equip: { } piece }:
                SetPieceBtns(entry, piece);
                break;
            case { Kind: ITEM_TYPE.TYPE_CardEquip, m_cardEquip: { } gear }:
                var isOwn = gear.m_owner != 0 && gear.m_owner == m_curCardID;
                AddButton("buttonTipPutOff", gear.m_owner != 0);
                AddButton("buttonTipPutOn", !isOwn);
                AddButton("buttonTipReplace", isOwn, gear.m_IsReplaced);
                AddButton("buttonTipStarUp", isOwn && !gear.m_isMaxStar, gear.m_IsCanStarUp);
                break;
            case { Kind: ITEM_TYPE.TYPE_TravelFood or ITEM_TYPE.TYPE_TravelItem }:
                AddButton("buttonTipPutOn", entry.m_travelEquip?.belongRid > 0);
                break;
            default:
                EquipLevelColor = CheckRedPoint(entry);
                AddButton("buttonTipUse", HasUse(entry), !EquipLevelColor);
                break;
        }
        var id = entry.m_item?.ID ?? 0;
        AddButton(
            "buttonTipDecompose",
            entry.Kind is ITEM_TYPE.TYPE_WingJihuo or ITEM_TYPE.TYPE_Eternal or ItemTypes.WeaponLesson or ITEM_TYPE.TYPE_CardRune
                || entry.m_item?.deequip is [{ id: not 0 }, ..],
            // Who can still learn from it is not led to destroy it.
            entry is { Kind: ItemTypes.WeaponLesson, m_item: { } lesson } && Equipment.CheckHasUnlockWeapon(SeriesTaughtBy(lesson)));
        SetSellBtn(entry, entry.Kind != ITEM_TYPE.TYPE_CardEquip || m_curCardID == 0);
        SetGetBtn();
        AddButton("buttonTipActivate", entry.Kind == ITEM_TYPE.TYPE_EpicPieces && EpicEquipSys.Instance.CheckIsActivedByMaterial(id));
        if (entry.m_fuwen != null)
        {
            SetRuneBtn(null);
        }
        else
        {
            SetComposeBtn(entry);
        }
        AddButton("buttonTipWatch", entry.Kind == ITEM_TYPE.TYPE_WeddingPaper);
        AddButton("buttonTipGoCompose", id != 0 && PackSys.MakesWeekCard(id, entry.m_num), marked: true);
        AddButton("buttonTipBrowse", Granted(entry).Id != 0);
    }

    private void SetPieceBtns(WeaponBagItem entry, EquipData piece)
    {
        if (piece.m_equipID.case_id == 0)
        {
            AddButton("buttonTipPutOff");
            AddButton("buttonTipPhage", HasLevelFor(DevourFunction), piece.m_tableData!.quality == HeroicQuality && Equipment.CheckCanPhage(piece));
            Write(Node, "buttonTipPhage", TextData.GetText(DevourText));
            SetRuneBtn(piece);
            AddButton("buttonTipDazao", OpenFunctionAdvanceSys.Instance.CheckConditionFitById(MakeFunction));
            AddButton("buttonTipEnhance", HasLevelFor(StrengthenFunction), Equipment.CheckIfEnhanceEquip(piece));
            AddButton("buttonTipStarUp", HasLevelFor(StarUpFunction) && Equipment.CheckCanAwakeInConfig(piece), Equipment.CheckIfStarUpEquip(piece));
        }
        else
        {
            if (piece.m_bIfPolished && piece.m_tableData!.pos == (int)EquipPos.MainWeapon)
            {
                AddButton("buttonTipPutOn2", Equipment.CheckCanWearSecondaryWeapon(piece), Equipment.CheckIsBetter(piece, EquipPos.SecondaryWeapon));
                AddButton("buttonTipPutOn1", Equipment.CheckCanWearMainWeapon(piece), Equipment.CheckIsBetter(piece, EquipPos.MainWeapon));
            }
            else if (piece.m_bIfPolished)
            {
                AddButton("buttonTipPutOn", marked: Equipment.CheckIsBetter(piece, EquipPos.None));
            }
            AddButton("buttonTipSmelt", SmeltSys.Instance.CheckEquipCanSmelt(entry));
            AddButton("buttonTipCheckUp", !piece.m_bIfPolished);
        }
        AddButton("buttonTipPolish", Equipment.CheckEquipCanPolish(piece, false), Equipment.CheckEquipCanPolish(piece, true));
    }

    private void RefreshBtnsByMountEquip()
    {
        HideAllBtn();
        if (m_Item is not { m_item.ID: var id } entry)
        {
            return;
        }
        if (Bag.GetSPItemCountByID(id) > 0)
        {
            AddButton("buttonTipFit", marked: entry.Kind == ITEM_TYPE.TYPE_MountEquip);
            return;
        }
        if (TableLoader.Instance.Find<Compose>(id) != null)
        {
            SetComposeBtn(entry);
        }
        SetGetBtn();
    }

    private void SetRuneBtn(EquipData? piece) => AddButton(
        "buttonTipRune", OpenFunctionAdvanceSys.Instance.CheckConditionFitById((int)EnumFunctionID.BaoShi),
        piece != null && CFuWenSys.Instance.CheckFuwenRedPoint((EquipPos)piece.m_pos));

    private void SetSellBtn(WeaponBagItem entry, bool when) => AddButton(
        "buttonTipSell",
        when && entry.m_item?.IsForSale != false && entry.m_cardEquip is not { m_owner: > 0 }
            && (entry.Kind != ITEM_TYPE.TYPE_Weapon || EquipSys.CheckCanSell(entry.m_equip)));

    private void SetGetBtn() => AddButton("buttonTipGet", !Version.Instance.CheckIsPrePublish() && CheckCurrencyguideNum());

    private void SetComposeBtn(WeaponBagItem entry)
    {
        var id = entry.m_item?.ID ?? 0;
        AddButton(
            "buttonTipCompose", m_State == MountGear || GetCanComposeItemIdList(id).Count > 0,
            m_State == MountGear && entry.Kind == ITEM_TYPE.TYPE_MountEquip ? WrapSys.PackSys_ComposeItemMaxNum(id) > 0
                : Bag.CheckCanCompose(entry.m_type, id, entry.m_num));
    }
}
