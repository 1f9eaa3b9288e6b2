/*
 * Lists the generals' windows as stops of a tour, each with the states to open and the data it
 * needs. Some stops put their data into a pool through Prepare, others hand it over as a parameter
 * when they open. The stops made by OfGuanYu carry a condition as well, namely that the player
 * owns that general.
 */
using static Client.TarvoWindowEnum;

namespace Client;

internal sealed class GeneralsTour : Tour
{
    /// <summary>
    /// Follows the packing of GeneralWindow.SlotFactor: 116 * 100 + 1 = 11601 stands for slot 1 of
    /// general 116.
    /// </summary>
    private const int GuanYu = 116, FirstSlot = (GuanYu * 100) + 1, GreenDragon = 425401;

    /// <summary>
    /// State 0 opens the first window without a general, the other states with one.
    /// </summary>
    public override TourStop[] Stops =>
    [
        new(CardSys_ui_window) { States = [0, 1, 2], Open = state => BaseUI.OpenWindow(CardSys_ui_window, state, state == 0 ? null : GuanYu) },
        new(cardInfo_ui_window) { Prepare = () => UITempDataPool.InsetData(EnumUITempData.ETD_CardSelect, CCardSys.Instance.GetCCardState(GuanYu)) },
        new(card_attr_ui_window) { States = [GuanYu] },
        new(cardGet_ui_window) { States = [0, 2], Prepare = () => UITempDataPool.InsetData(EnumUITempData.ETD_GetCardID, GuanYu) },
        new(cardupinfo_ui_window)
        {
            Prepare = () =>
            {
                // The window compares two snapshots, so both are built by hand and differ only in
                // the star, 2 before and 3 after. The keys are those that GeneralWindow.Celebrate
                // fills.
                UITempDataPool.InsetData(EnumUITempData.ETD_CardOldUP, new CCardSys.CCard(new CardInfo_one { id = GuanYu, level = 20, star_level = 2 }));
                UITempDataPool.InsetData(EnumUITempData.ETD_CardNewUp, new CCardSys.CCard(new CardInfo_one { id = GuanYu, level = 20, star_level = 3 }));
            },
        },
        new(card_tips_ui_window) { Prepare = () => WrapSys.PushCardPreViewData(GuanYu) },
        new(fujiang_buff_ui_window)
        {
            Open = _ =>
            {
                // The window must be open before the event is sent, because the handler for it is
                // only added when the window is created.
                BaseUI.OpenWindow(fujiang_buff_ui_window);
                EventSys.Instance.AddEventNow(Event.UI_Msg_ShowBuffTips_New, BuffTipType.Effect, BuffFactory.GetBuffByType(GreenDragon));
            },
            ClosesItself = true,
        },
        OfGuanYu(card_equip_star_ui_window, () => FirstSlot),
        OfGuanYu(SoldierUpgrade_ui_window, () => FirstSlot),
        OfGuanYu(card_quaLeap_ui_window, () => CCardSys.Instance.GetMyCardByID(GuanYu)),
        OfGuanYu(Soldier_ui_window_CardRuneTips, () => FirstSlot),
        OfGuanYu(Soldier_ui_window_ResonanceTips, () => GuanYu),
        OfGuanYu(Soldier_ui_window_AttributesTips, () => GuanYu),
    ];

    /// <summary>
    /// The parameter is a function so that it is evaluated when the window opens, not when the list
    /// is built; a general looked up here is therefore the current one.
    /// </summary>
    private static TourStop OfGuanYu(TarvoWindowEnum window, Func<object?> parameter) =>
        new(window) { Open = state => BaseUI.OpenWindow(window, state, parameter()), When = () => CCardSys.Instance.CheckCardHasOwnedByID(GuanYu) };
}
