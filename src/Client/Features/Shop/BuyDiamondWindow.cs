using static Client.DiamondPopUpWindowType;

namespace Client;

/// <summary>Sells one more of something. Whoever opens it says first of what.</summary>
public sealed class BuyDiamondWindow : WindowRoot
{
    private const int DetailsText = 1073, ShuraPrices = 4, MakeUpState = 2;

    public static DiamondPopUpWindowType m_WindowType = TYPE_CanBuy;
    public static string? desTitle, desContent, cost_name;
    public static int num, last_num, fish_cost_money;

    private static int m_moneyCost;
    private static CCardSys.CCard? m_card;

    private static Buytimes? NextStamina => Buytimes.OfStamina(TableLoader.Instance, PhysicalPower.Instance.getbyTime() + 1);

    public static void InitWindowType(DiamondPopUpWindowType type, int money = 0, CCardSys.CCard? card = null) =>
        (m_WindowType, m_moneyCost, m_card) = (type, money, card);

    protected override void Opened(int state)
    {
        const int CancelText = 52, StarText = 1090, PayText = 400236, BaitText = 69014, BaitLeftText = 69015, OneThrowText = 100435, AllThrowsText = 100436;
        SetButton("cancel", m_WindowType == TYPE_BuyCangbaoge ? OneThrowText : CancelText);
        switch (m_WindowType)
        {
            case TYPE_MoneyCost:
                Describe(TextData.GetText(StarText, $"{m_moneyCost}"), null, PayText);
                break;
            case TYPE_BuyYuer:
                Describe(TextData.GetText(BaitText, $"{fish_cost_money}", cost_name), TextData.GetText(BaitLeftText, $"{num * 10}", $"{last_num * 10}"),
                    (int)EnumText.ET_Buy);
                break;
            case TYPE_BuyCangbaoge:
                Describe(desTitle ?? "", desContent ?? "", AllThrowsText);
                break;
            case TYPE_ShuraCantBuy or TYPE_ShuraCanBuy:
                ShowShura();
                break;
            case not TYPE_PVPCantBuy:
                ShowStamina();
                break;
        }
    }

    public override void Click(Node obj)
    {
        const int BoughtOne = 1204023, Bought = 1204024;
        switch (obj.Parent?.Name)
        {
            case "Buy":
                GameAnalyzeSys.Instance.AddDataPacket(Bought);
                Buy();
                break;
            case "cancel" when m_WindowType == TYPE_BuyCangbaoge:
                GameAnalyzeSys.Instance.AddDataPacket(BoughtOne);
                GuildSys.Instance.BuyTimes(1);
                CloseSelf();
                break;
            case "cancel" or "background_ui_root":
                CloseSelf();
                break;
        }
    }

    private static Buytimes? PriceOf(int sys, int purchase) => TableLoader.Instance.Find<Buytimes>(new BuytimesID { sys = sys, num = purchase });

    private static string? UnlessInReview(string text) => Version.Instance.CheckIsPrePublish() ? null : text;

    private void SetButton(string button, int text) => SetLabel(GetTrans(GetTrans(button, "Btn"), "Label"), TextData.GetText(text));

    /// <param name="offer">Null when there is no more to buy.</param>
    private void Describe(string? offer, string? count, int buyText)
    {
        SetLabelActive(GetTrans("DescribeLabel"), offer);
        SetActive("DescribeLabelNotEnough", offer == null);
        SetLabelActive(GetTrans("CantBuy"), count);
        SetButton("Buy", buyText);
    }

    private void ShowStamina()
    {
        const int CountText = 1189, PriceText = 1083;
        var (bought, limit, next) = (PhysicalPower.Instance.getbyTime(), PhysicalPower.Instance.getMaxByTime(),
            VipSys.GetVipByLv(VipSys.Instance.GetVipLv() + 1));
        m_WindowType = bought < limit ? m_WindowType : TYPE_CantBuy;
        Describe(
            m_WindowType == TYPE_CantBuy ? null : TextData.GetText(PriceText, $"{NextStamina?.coinnum}"),
            UnlessInReview(next != null ? TextData.GetText(EnumText.ET_BuyPowerTimes, $"{bought}", $"{limit}", $"{next.ID}")
                : TextData.GetText(CountText, $"{bought}", $"{limit}")),
            m_WindowType == TYPE_CantBuy ? DetailsText : (int)EnumText.ET_Buy);
    }

    private void ShowShura()
    {
        const int PriceText = 3414, CountText = 3415, NoMoreText = 3416;
        var (bought, limit) = (CFuBenSys.Instance.GetShuraBuyTime(), VipSys.Instance.GetCurrentVip()?.elitetimes ?? 0);
        var price = Enumerable.Range(1, Math.Max(bought + 1, 0)).Select(purchase => PriceOf(ShuraPrices, purchase)).TakeWhile(row => row != null)
            .LastOrDefault();
        m_WindowType = bought == limit ? TYPE_ShuraCantBuy : m_WindowType;
        Describe(
            bought == limit ? TextData.GetText(NoMoreText) : TextData.GetText(PriceText, $"{price?.coinnum}"),
            UnlessInReview(TextData.GetText(CountText, $"{bought}", $"{limit}")), m_WindowType == TYPE_ShuraCantBuy ? DetailsText : (int)EnumText.ET_Buy);
    }

    private void Buy()
    {
        switch (m_WindowType)
        {
            case TYPE_BuyCangbaoge:
                GuildSys.Instance.BuyRollByDiamondALL();
                CloseSelf();
                break;
            case TYPE_CanBuy when NextStamina is { } price && Mall.RowOf(ItemIds.Stamina) is { } row:
                TarvoTools.DiamondIsNeedBuqi(
                    price.coinnum, (_, _) => SendNetRequest(CS_CMD.CS_LOGIC_CMD_MALL_BUY, Mall.Order(row.ID, 1), OnStaminaBought), MakeUpState);
                break;
            case TYPE_MoneyCost when m_card != null:
                SendNetRequest(CS_CMD.CS_LOGIC_CMD_CARD_STAR_UP, new() { cardStarUp = new() { id = m_card.m_id } }, _ => CloseSelf());
                break;
            case TYPE_CantBuy or TYPE_ShuraCantBuy or TYPE_PVPCantBuy when Version.Instance.CheckIsPrePublish():
                ShowTips("time limit");
                break;
            case TYPE_CantBuy or TYPE_ShuraCantBuy or TYPE_PVPCantBuy:
                CloseSelf(animated: false);
                OpenWindow(TarvoWindowEnum.vip_ui_window);
                break;
            case TYPE_ShuraCanBuy:
                SendNetRequest(CS_CMD.CS_LOGIC_CMD_PWORLD_BUY_SWEEP_TIMES, new() { pworldBuySweeptimesReq = new() { times = 1 } }, OnShuraBought);
                break;
        }
    }

    private void OnStaminaBought(SCPackage answer)
    {
        PhysicalPower.Instance.AddBuyTime();
        ShowStamina();
    }

    private void OnShuraBought(SCPackage answer)
    {
        CFuBenSys.Instance.addSDRemainTime(1);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshShuraFuBenHasTimes);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFuBenLevelShuraHasTimes);
        ShowShura();
    }
}
