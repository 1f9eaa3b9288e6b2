namespace Client;

/// <summary>Renaming, giving rename cards away, and gift codes.</summary>
public sealed partial class PortraitSys
{
    public const int RenameCard = 100150;

    private const int NameDeed = 101101, DeedsForName = 931001, RenamePrice = 100, GiftText = 400566;

    /// <summary>How many Name Deeds the hero has: those that others gave, and his own.</summary>
    public static int OwnedDeeds => PackSys.Instance.GetItemByID(RenameCard).num + PackSys.Instance.GetItemByID(NameDeed).num;

    public static bool CheckDiamondEnough(int num) => PackSys.Instance.GetDiamond() >= num;

    public static void ShowExchangeResultWindow(string desStr)
    {
        HandleErrorWindow.m_canClickCollider = true;
        ShowTipsWindow(true, desStr, null, null, 0);
    }

    public void SendRenameInfo(string newName, bool isCard, NetMsgCallBack? onSend) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_RENAME, new() { RenameReq = new() { name = newName, isItem = isCard } }, onSend, () => Log.Info("send new nameinfo failed"));

    public void SendRenameCard(int itemID, List<long> ridNum, NetMsgCallBack? onSend)
    {
        CSBagSendItemReq gift = new() { id = itemID };
        gift.rid.AddRange(ridNum);
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_BAG_SEND_ITEM, new() { bagSendItemReq = gift }, onSend, () => Log.Info("send rename card failed!"));
    }

    public void SendActiveCode(string code, NetMsgCallBack? onSend) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_CHANGE_CODE, new() { ChangeCodeReq = new() { code = code } }, onSend);

    public void ExchangeActiveCode(string code) => SendActiveCode(code, answer => ExchangeSuccess(answer.body));

    /// <summary>A new name takes a deed that somebody gave, or one of the hero's own, which the server takes by itself, or else diamonds.</summary>
    public void OnSureBtnWindow1Clicked(string newName)
    {
        var hasCard = PackSys.Instance.GetItemByID(RenameCard).num > 0;
        var isPaid = hasCard || PackSys.Instance.GetItemByID(NameDeed).num >= ConstantsData.GetValue(DeedsForName);
        AskToPay(TextData.GetText(isPaid ? EnumText.ET_Portrait1150 : EnumText.ET_Portrait1151), isPaid ? 0 : RenamePrice,
            () => SendRenameInfo(newName, hasCard, _ =>
        {
            ShowPortraitRenameWindow(false);
            CAccMgr.Instance.Name = newName;
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshMainWindow);
            OutRefreshPortraitWindow();
        }));
    }

    public void OnSendCardBtnClicked(List<long> ridList)
    {
        var price = ridList.Count * (int)ConstantsData.GetValue(EnumConstants.EC_CardPrice);
        AskToPay(TextData.GetText(EnumText.ET_Portrait1157, $"{ridList.Count}", $"{price}"), price, () => SendRenameCard(RenameCard, ridList, _ =>
        {
            if (renameWindow is { IsDestroyed: false } window)
            {
                window.OnCloseBtn2();
            }
        }));
    }

    private static void AskToPay(string question, int diamonds, Action send) =>
        Ask(question, () => TarvoTools.DiamondIsNeedBuqi(diamonds, (_, _) => send(), 2));

    /// <summary>A gift bag among the rewards opens at once.</summary>
    private static void ExchangeSuccess(SCPackageBody? rspBody)
    {
        if (rspBody?.changeCodeRsp is not { } gift)
        {
            return;
        }
        if (gift.items.Where(item => item.num >= 0).Select(item => PackSys.Instance.GetResItem(item.id))
            .FirstOrDefault(row => row?.Kind == ITEM_TYPE.TYPE_FixBag) is { } bag)
        {
            HandlePriceBagWindow.InitData(bag, null, false, 0, false);
            BaseUI.OpenWindow(TarvoWindowEnum.pricebag_ui_window);
            return;
        }
        if (gift.identity != 1)
        {
            ShowExchangeResultWindow(TextData.GetText(GiftText));
        }
        GetPortraitActiveCodeWindow()?.ClearInputCode();
    }
}
