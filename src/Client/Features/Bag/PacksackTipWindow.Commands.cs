namespace Client;

/// <summary>What the buttons do. The requests are those of the systems that own the things.</summary>
public sealed partial class PacksackTipWindow
{
    private const int NotInFightText = 1100026, WornAlreadyText = 61473;
    private const int GemInText = 185036, NothingWornText = 185046, IdentifiedText = 2610207, OnlyReplacedText = 4014101;
    private const int TakeGearText = 6100010, MoveGearText = 6100011;
    private const int StrengthenPage = 10, StarUpPage = 20, DevourPage = 40;

    public override void Click(Node obj)
    {
        if (obj.Name is "buttonTipClose" or "buttonClose" or "bg_blk")
        {
            mCurrencyguides.Clear();
            Close();
        }
        else if (m_Item is { } entry && !HandlePanelClick(obj, entry) && !HandOver(obj.Name, entry))
        {
            Act(obj.Name, entry);
        }
    }

    private static bool RefusedInFight()
    {
        var isFighting = GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState;
        if (isFighting)
        {
            ShowTips(NotInFightText);
        }
        return isFighting;
    }

    private static void RestoreEntry(WeaponBagItem entry)
    {
        if (m_bag_item is { } kept)
        {
            (entry.m_equip, entry.m_cardEquip, entry.m_type) = (kept.m_equip, kept.m_cardEquip, kept.m_type);
            m_bag_item = null;
        }
    }

    private static void OnUpgradeClicked(WeaponBagItem entry, int page)
    {
        if (entry is { Kind: ITEM_TYPE.TYPE_Weapon, m_equip: { } piece })
        {
            EnhanceEquipWindow.m_ForgeItemData = new(piece) { m_iNum = entry.m_num };
            OpenWindow(TarvoWindowEnum.qianghua_ui_window, page);
        }
        else if (entry is { Kind: ITEM_TYPE.TYPE_CardEquip, m_cardEquip: { } gear })
        {
            OpenWindow(TarvoWindowEnum.card_equip_star_ui_window, 0, (int)gear.m_pos + (100 * gear.m_owner), animated: false);
        }
    }

    private static void onClickGoToPolish(WeaponBagItem entry)
    {
        RestoreEntry(entry);
        if (entry is { Kind: ITEM_TYPE.TYPE_Weapon, m_equip: { } piece })
        {
            PolishEquipWindow.m_ChoseItemDataPolish = new(piece);
            OpenWindow(TarvoWindowEnum.xilian_ui_window);
        }
    }

    /// <summary>The buttons that close the tip and leave the thing to another window.</summary>
    private bool HandOver(string button, WeaponBagItem entry)
    {
        Action? next = button switch
        {
            "buttonTipEnhance" => () => OnUpgradeClicked(entry, StrengthenPage),
            "buttonTipStarUp" => () => OnUpgradeClicked(entry, StarUpPage),
            "buttonTipPhage" => () => OnUpgradeClicked(entry, DevourPage),
            "buttonTipPolish" => () => onClickGoToPolish(entry),
            "buttonTipGoCompose" => () => OpenWindow(TarvoWindowEnum.vip_weekcard_ui_window),
            "buttonTipRune" => () => OpenWindow(TarvoWindowEnum.rune_main_ui_window, entry.m_fuwen == null ? entry.m_equip?.m_pos ?? 0 : 0),
            "buttonTipSmelt" => () => OpenWindow(TarvoWindowEnum.yuxi_ronglian_ui_window, 0, entry),
            "buttonTipDazao" when GuildSys.Instance.CheckHasJoinGuild() => () => OpenWindow(TarvoWindowEnum.dazao_ui_window, 0, entry.m_equip?.m_tableData),
            "buttonTipDecompose" => () => FenjieTipWindow.OpenFenjieTipWindow(entry.m_item?.ID ?? 0),
            "buttonTipSell" => () => Bag.GetWeaponMainUIWindow()?.OfferForSale(entry),
            "buttonTipRetrieve" => () => Bag.GetWeaponMainUIWindow()?.OnClickCancelSell(entry),
            "buttonTipReplace" => () => EventSys.Instance.AddEvent(Event.CardEquip_UI_OpenSelectEquipWindow),
            "buttonTipActivate" => Activate,
            _ => null,
        };
        if (next != null)
        {
            Close();
            next();
        }
        return next != null;

        void Activate()
        {
            OpenWindow(TarvoWindowEnum.epic_ui_window, 0, entry.m_item?.attr.FirstOrDefault());
            ShutWindow(TarvoWindowEnum.packsack_main_ui_window);
        }
    }

    private void Act(string button, WeaponBagItem entry)
    {
        switch (button)
        {
            case "buttonTipUse" when entry.m_item is { } row:
                OnUseBtnClick(entry, row);
                break;
            case "buttonTipFit" when entry.m_item is { Kind: ITEM_TYPE.TYPE_MountEquip } gear:
                MountSys.Instance.MountEquipSet(gear.ID, Close);
                break;
            case "buttonTipPutOn":
                onClickPutOn(entry);
                break;
            case "buttonTipPutOn1" or "buttonTipPutOn2" when !RefusedInFight():
                RestoreEntry(entry);
                equipProcess(entry.m_equip!, button == "buttonTipPutOn1" ? EquipPos.MainWeapon : EquipPos.SecondaryWeapon);
                break;
            case "buttonTipPutOff" when !RefusedInFight():
                onClickPutOff(entry);
                break;
            case "buttonTipCheckUp":
                Equipment.ReqCheckupEquip(entry.m_equip, _ => OnIdentified(), entry.m_type);
                break;
            case "buttonTipShare":
                ShutWindow(TarvoWindowEnum.packsack_main_ui_window);
                ShutWindow(TarvoWindowEnum.packsack_tips_ui_window);
                OpenWindow(TarvoWindowEnum.chat_ui_window);
                EventSys.Instance.AddEvent(Event.SendShareProMsg, entry);
                break;
            case "buttonTipDazao":
                ShowTips(EnumText.ET_NeedsGuild);
                break;
            case "buttonTipBrowse" when Granted(entry) is (var window, not 0 and var id):
                OpenWindow(window, id);
                break;
            case "buttonTipWatch" when entry.m_item?.Kind == ITEM_TYPE.TYPE_WeddingPaper:
                UITempDataPool.InsetData(EnumUITempData.ETD_Marriage_Paper, MarriageSys.Instance.GetCurMarriage());
                OpenWindow(TarvoWindowEnum.marriage_book_ui_window);
                break;
            case "btn_taskCommit":
                CommitTask();
                break;
        }
    }

    private void onClickPutOn(WeaponBagItem entry)
    {
        RestoreEntry(entry);
        switch (entry)
        {
            case { Kind: ITEM_TYPE.TYPE_Weapon, m_equip: { m_tableData: { } row } piece }:
                putOnNormalEqu(piece, (EquipPos)row.pos);
                break;
            case { Kind: ITEM_TYPE.TYPE_CardEquip, m_cardEquip: { } gear }:
                PutOnGear(gear, m_curCardID);
                break;
            case { Kind: ITEM_TYPE.TYPE_TravelFood or ITEM_TYPE.TYPE_TravelItem }:
                EventSys.Instance.AddEvent(Event.MiniHeroEquipItem, entry);
                Close();
                break;
            case { Kind: ITEM_TYPE.TYPE_FuWen, m_fuwen: { m_baseData: { } kind } gem }:
                PutInGem(gem, kind.m_attrType, CFuWenSys.Instance.m_select_pos);
                break;
        }
    }

    private void putOnNormalEqu(EquipData piece, EquipPos slot)
    {
        if (Equipment.CheckCanWearEquip(piece, slot) && Equipment.HasEquiped(piece, slot))
        {
            ShowTips(WornAlreadyText);
        }
        else
        {
            equipProcess(piece, slot);
        }
    }

    private void equipProcess(EquipData piece, EquipPos slot)
    {
        var level = OpenFunctionAdvanceSys.Instance.GetConditionLevelByID((int)EnumFunctionID.SecondWeapon);
        if (Equipment.CheckCanWearEquip(piece, slot))
        {
            Equipment.ReqWearEquip(piece, slot, _ => Close(), checkInherit: true);
        }
        else if (HeroLevel < level)
        {
            ShowTips(EnumText.ET_MainCityFunctionNotOpen, $"{level}");
        }
        else
        {
            HandleErrorWindow.m_yesTextID = (int)EnumText.ET_LearnIt;
            HandleErrorWindow.Ask(TextData.GetText(EnumText.ET_WeaponNotLearnt), () =>
            {
                WeaponUnlockUIWindow.SetData(piece, slot);
                OpenWindow(TarvoWindowEnum.weapon_unlock_ui_window);
                Close();
            });
        }
    }

    private void PutOnGear(CardEquip gear, int generalId)
    {
        if (!CCardSys.Instance.IsOpenCardEquip())
        {
            ShowTips(EnumText.ET_GearClosed);
            return;
        }
        Close();
        if (generalId == 0)
        {
            OpenWindow(TarvoWindowEnum.CardSys_ui_window);
        }
        else if (gear.m_owner == 0)
        {
            CCardSys.Instance.WearCardEquip(generalId, gear);
        }
        else if (CCardSys.Instance.GetMyCardByID(gear.m_owner) is { } owner && CCardSys.Instance.GetMyCardByID(generalId) is { } general)
        {
            HandleErrorWindow.Ask(TextData.GetText(MoveGearText, gear.m_resItem?.name, owner.m_name, general.m_name),
                () => CCardSys.Instance.WearCardEquip(generalId, gear));
        }
    }

    private void PutInGem(CFuWenSys.CFuWenData gem, int attrType, EquipPos slot)
    {
        if (!CFuWenSys.Instance.CheckHoleOpenByPosAndType(slot, attrType))
        {
            ShowTips(EnumText.ET_HoleClosed);
        }
        else if (Equipment.GetEquipedEquip(slot)?.m_tableData == null)
        {
            ShowTips(NothingWornText);
        }
        else
        {
            CFuWenSys.Instance.SendFuWenEquipOneReq(slot, attrType, gem, () =>
            {
                EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFuWenMainWindow);
                Close();
                ShowTips(GemInText);
            });
        }
    }

    private void onClickPutOff(WeaponBagItem entry)
    {
        const string Sound = "UI/UI_equip";
        switch (entry)
        {
            case { Kind: ITEM_TYPE.TYPE_Weapon, m_equip.m_pos: (int)EquipPos.MainWeapon }:
                ShowTips(OnlyReplacedText);
                break;
            case { Kind: ITEM_TYPE.TYPE_Weapon, m_equip: { } piece }:
                Equipment.ReqTakeOffEquip((EquipPos)piece.m_pos, _ =>
                {
                    Equipment.CheckHasBetterEquip(false);
                    Equipment.RefreshEquipBuff();
                    AudioSys.Instance.PlayEffect(Sound);
                    Close();
                    EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, true, true);
                    EventSys.Instance.AddEvent(Event.WeaponChange);
                });
                break;
            case { Kind: ITEM_TYPE.TYPE_CardEquip, m_cardEquip: { } gear }:
                TakeOffGear(gear, gear.m_owner);
                break;
            case { m_fuwen.m_baseData: { } gem }:
                CFuWenSys.Instance.SendFuWenUnEquipOne(CFuWenSys.Instance.m_select_pos, gem.m_attrType, () =>
                {
                    AudioSys.Instance.PlayEffect(Sound);
                    Close();
                    EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFuWenMainWindow);
                });
                break;
        }
    }

    private void TakeOffGear(CardEquip gear, int ownerId)
    {
        if (m_curCardID == 0)
        {
            TakeOff();
        }
        else if (CCardSys.Instance.GetMyCardByID(ownerId) is { } owner)
        {
            HandleErrorWindow.Ask(TextData.GetText(TakeGearText, gear.m_resItem?.name, owner.m_name), TakeOff);
        }

        void TakeOff()
        {
            Close();
            CCardSys.Instance.DemountCardEquip(ownerId, gear.m_pos);
        }
    }

    private void OnIdentified()
    {
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, null, null);
        ShowTips(IdentifiedText);
        if (m_open && !IsDestroyed)
        {
            m_showPolishFx = true;
            initWindowDetail();
        }
    }
}
