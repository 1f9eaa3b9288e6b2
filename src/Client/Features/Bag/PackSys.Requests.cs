namespace Client;

/// <summary>An answer only says that the server agreed: the counts come by push.</summary>
public sealed partial class PackSys
{
    private const int TicketUsedText = 2897;

    public void UseItem(int id, Action? ac, int num = 1, Action? failAC = null) =>
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_BAG_USE_ITEM, new() { bagItem = new() { id = id, num = num } }, _ => ac?.Invoke(),
            () => failAC?.Invoke());

    public void OnOpenRandomBagReq(int itemId, int itemNum) =>
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_BAG_GIFT_USE, new() { bagGiftUseReq = new() { id = itemId, num = itemNum } }, null);

    public void DecomposeItem(int itemID, int num) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_BAG_DECOMPOSE_ITEM, new() { bagDecomposeItemReq = new() { id = itemID, num = num } }, null);

    public void SendItemComposeReq(int targetItemID, bool composeAll, int num, Action? cb) => WindowRoot.SendNetRequest(
        CS_CMD.CS_LOGIC_CMD_BAG_COMPOSE, new() { bagComposeReq = new() { id = targetItemID, is_all = composeAll, num = num } }, _ => cb?.Invoke());

    /// <summary>Makes a product count as never bought.</summary>
    public void UseFirstChargeResetTicket(ResItem row) =>
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_DIAMOND_FCHARGE_RESET_COUPON, new() { useFchargeResetCoupon = new() { item_id = row.ID } }, _ =>
        {
            if (PriceOfTicketsProduct(row) is { } price)
            {
                BaseUI.ShowTips(TicketUsedText, price);
            }
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_DIAMOND_UIINFO, new(), VipSys.Instance.InitDiamondChargeInfo);
        });

    /// <summary>Null when there is no such product.</summary>
    internal static string? PriceOfTicketsProduct(ResItem ticket) =>
        ticket.attr is [var id, ..] && CIAPSys.GetDiamondInfoByID(id) is { } product
            ? Version.Instance.CheckIsEuropeAndAmerica() || Version.Instance.CheckIsArabic() ? $"{product.RMB / 100.0}" : $"{product.RMB}"
            : null;
}
