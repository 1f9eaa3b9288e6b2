namespace Client;

/// <summary>What it means to use an item, by its type.</summary>
public sealed partial class PacksackTipWindow
{
    private const int ResetChargeText = 2896, NeverBoughtText = 2898;
    private const int HasBubbleText = 6250024;
    private const int PlainTreasureMap = 20100;

    private void OnUseBtnClick(WeaponBagItem entry, ResItem row)
    {
        switch (entry.Kind)
        {
            case ITEM_TYPE.TYPE_Pet when row.attr is [var pet, _, ..]:
                PetSys.Instance.PetSummonReq(pet);
                Close();
                break;
            case ITEM_TYPE.TYPE_FirstChargeResetTicket:
                UseFirstChargeResetTicket(row);
                break;
            case ItemTypes.WeaponLesson:
                WeaponUnlockUIWindow.SetData(SeriesTaughtBy(row));
                GoTo(TarvoWindowEnum.weapon_unlock_ui_window);
                break;
            case ITEM_TYPE.TYPE_LegendWeaponPieces:
                GoTo(TarvoWindowEnum.PassingWeapon_ui_window, 1);
                break;
            case ITEM_TYPE.TYPE_MysticBox or ITEM_TYPE.TYPE_MysticBoxKey:
                Close();
                if ((entry.Kind == ITEM_TYPE.TYPE_MysticBox ? row.ID : row.attr.FirstOrDefault()) is > 0 and var box)
                {
                    TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.box_ui_window, true, 0, "box_ui_window", parameters: box);
                }
                break;
            case ITEM_TYPE.TYPE_MysteryKey:
                GoTo(TarvoWindowEnum.Mystery_ui_window);
                break;
            case ITEM_TYPE.TYPE_BubbleAcitveTicket:
                UseBubbleTicket(row);
                break;
            case var _ when EquipLevelColor:
                ShowTips(EnumText.ET_NeedsLevel, $"{row.equiplevel}");
                break;
            case ITEM_TYPE.TYPE_RandomBag or ITEM_TYPE.TYPE_EvilChange or ITEM_TYPE.TYPE_AdaptLevelBox when entry.m_num > 1:
                Close();
                HandleRandomBagOpenWindow.OpenRandomBagOpenWindow(null, null, row.ID);
                break;
            case ITEM_TYPE.TYPE_RandomBag or ITEM_TYPE.TYPE_AdaptLevelBox:
                Bag.OnOpenRandomBagReq(row.ID, 1);
                Close();
                break;
            case ITEM_TYPE.TYPE_Use or ITEM_TYPE.TYPE_EvilChange:
                Bag.UseItem(row.ID, null);
                Close();
                break;
            case ITEM_TYPE.TYPE_TreasureMap:
                Close();
                ShutWindow(TarvoWindowEnum.packsack_main_ui_window);
                LuaRootSys.Instance.GetLuaSystem("XunBaoSys")?.CallLuaFunc("OpenTreasureMap", row.ID == PlainTreasureMap ? 1 : 2);
                break;
            case ITEM_TYPE.TYPE_RenameCard or ITEM_TYPE.TYPE_GuildRenameCard:
                Close();
                OpenRenameWindow(row.ID, entry);
                break;
            case ITEM_TYPE.TYPE_StoreGive:
                // Only the hero's card takes deeds that others have given.
                Close();
                PortraitSys.Instance.ChangeName();
                break;
            case ITEM_TYPE.TYPE_Exchange:
                GoTo(TarvoWindowEnum.LevelLimit2_ui_window);
                break;
        }
    }

    private static void Confirm(string question, Action yes) => HandleErrorWindow.Ask(question, yes, title: TextData.GetText(EnumText.ET_OneMoment));

    private void GoTo(TarvoWindowEnum window, int state = 0, object? parameters = null)
    {
        Close();
        OpenWindow(window, state, parameters);
    }

    private void UseFirstChargeResetTicket(ResItem ticket)
    {
        if (PackSys.PriceOfTicketsProduct(ticket) is not { } price)
        {
            return;
        }
        Confirm(TextData.GetText(ResetChargeText, price), () =>
        {
            if (VipSys.Instance.CheckProductEverBuy(ticket.attr[0]))
            {
                Bag.UseFirstChargeResetTicket(ticket);
            }
            else
            {
                ShowTips(NeverBoughtText);
            }
            Close();
        });
    }

    private void UseBubbleTicket(ResItem ticket)
    {
        var chat = CChatSys.Instance;
        if (chat.GetResByBubbleId(ticket.attr.FirstOrDefault()) is not { } bubble)
        {
            return;
        }
        if (chat.CheckBubbleIsActived(ticket.attr[0]) && chat.GetBubbleEndTime(ticket.attr[0]) == 0)
        {
            Confirm(TextData.GetText(HasBubbleText, bubble.name, ticket.name), () =>
            {
                FenjieTipWindow.OpenFenjieTipWindow(ticket.ID);
                Close();
            });
            return;
        }
        var lasts = ticket.attr is [_, > 0 and var seconds, ..] ? TarvoTools.GetLeftTimeStrSplitByADay(seconds, false, false)
            : TextData.GetText(EnumText.ET_ForGood);
        Confirm(TextData.GetText(EnumText.ET_UseLook, ticket.name, $"{bubble.name}({lasts})"), () =>
        {
            Bag.UseItem(ticket.ID, () =>
            {
                chat.RefreshChatData();
                ShowTips(EnumText.ET_LookUsed);
            });
            Close();
        });
    }
}
