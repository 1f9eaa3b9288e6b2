/*
 * Lists the shop's windows for a tour, each with the states to show it in. Where a window relies
 * on static fields, Prepare sets them first; where it needs arguments or a call that leads to it,
 * Open does that instead of a plain opening. Bid and Records build the stops that differ in little
 * but their window.
 */
namespace Client;

internal sealed class ShopTour : Tour
{
    private const int Cowries = 100073;

    /// <summary>
    /// The two costs are worked out when a stop opens, from what the player then holds. Asking for
    /// 60 diamonds more than that makes the test in DiamondIsNeedBuqi fail, so the offer appears
    /// and nothing is bought.
    /// </summary>
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.charge_ui_window) { States = [0, 1, 2] },
        new(TarvoWindowEnum.invest_ui_window) { States = [1, 2] },
        new(TarvoWindowEnum.shopping_ui_window) { States = [1, 2, 3, 4] },
        new(TarvoWindowEnum.money_notenough_ui_window) { States = [ItemIds.Gold, ItemIds.Stamina, Cowries] },
        new(TarvoWindowEnum.Rechargesuccess_ui_window) { States = [0, 10012], Prepare = () => DiamondBuySucceedNormal.InitWithProductId(1002, false, 0) },
        new(TarvoWindowEnum.vip_up_ui_window) { Prepare = () => DiamondChargeWindow.m_oldVip = 0 },
        new(TarvoWindowEnum.charge_vipup_ui_window) { Prepare = () => DiamondChargeWindow.m_oldVip = 0 },
        new(TarvoWindowEnum.BuyDiamond_ui_window) { Open = _ => BaseUI.HandleAddWood() },
        new(TarvoWindowEnum.bangzuanbuqi_ui_window)
        {
            Prepare = () => HandleBangzuanBuqiWindow.m_isSkip = false,
            Open = _ => TarvoTools.DiamondIsNeedBuqi(PackSys.Instance.GetDiamond() + 60, null),
        },
        new(TarvoWindowEnum.exchange_ui_window) { Open = _ => WindowRoot.CoinNeedExchange(PackSys.Instance.GetMoney() + 2500, null) },
        Bid(TarvoWindowEnum.jinpai_tips_ui_window),
        Bid(TarvoWindowEnum.cross_sale_tips_ui_window),
        Records(TarvoWindowEnum.guild_sale_record_ui_window, GuildSaleSys.ReqRecords),
        Records(TarvoWindowEnum.cross_sale_record_ui_window, CrossSaleSys.ReqRecords) with { Commands = ["auction", "auction", "auction"] },
    ];

    /// <summary>
    /// OnShow runs if the manager exists and hands back a SaleBidWindow; otherwise the stop passes
    /// without a bid.
    /// </summary>
    private static TourStop Bid(TarvoWindowEnum window) => new(window)
    {
        Open = _ => (TarvoWindowMgr.Instance?.SetWindowStatus(window, true) as SaleBidWindow)?.OnShow(new(439101, 25, false, 0, 0, static _ => { })),
    };

    private static TourStop Records(TarvoWindowEnum window, Action ask) => new(window)
    {
        Open = _ =>
        {
            BaseUI.OpenWindow(window);
            ask();
        },
    };
}
