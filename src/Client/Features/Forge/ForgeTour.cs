/*
 * Gives a tour its stops among the forge's windows. Several stops hand their window a piece or
 * part made up here, so they do not depend on what the hero owns. The stops for polishing and
 * inheriting have a condition on the worn coat, and inheriting also asks for at least one star on
 * it.
 */
namespace Client;

internal sealed class ForgeTour : Tour
{
    private const int FineCoat = 841040;

    /// <summary>
    /// The delegates read Coat and build their pieces when they are called, not when the list is
    /// made, so they go by what the hero wears at that moment.
    /// </summary>
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.qianghua_ui_window) { States = [10, 20, 30, 40] },
        new(TarvoWindowEnum.starUp_tip_ui_window) { Prepare = () => StarUpTipWindow.SetStarUpEquItemInfo(new(new EquipData(FineCoat, 0, 12, 3))) },
        new(TarvoWindowEnum.epic_ui_window) { States = [0, 1] },
        new(TarvoWindowEnum.epicUp_tip_ui_window) { Open = _ =>
            BaseUI.OpenWindow(TarvoWindowEnum.epicUp_tip_ui_window, 0, new EpicEquip(4, 12, 6000, true, 2)) },
        new(TarvoWindowEnum.dazao_result_ui_window) { Prepare = () => MakeEquipResultWindow.m_equipData = Polished() },
        new(TarvoWindowEnum.xilian_ui_window) { Prepare = () => PolishEquipWindow.m_ChoseItemDataPolish = new(Polished()), When = () => Coat != null,
            Expects = ["ERRNO_EQUIP_NOT_EXISTS"] },
        new(TarvoWindowEnum.chuancheng_ui_window)
        {
            Open = _ =>
            {
                EquipSys.Instance.mIsAutoInheritEquip = null;
                InheritEquipWindow.ShowEquipInherit(Coat, new(FineCoat, -1, false));
            },
            When = () => Coat?.m_awake > 0,
        },
        new(TarvoWindowEnum.polishMatBag_tip_ui_window)
        {
            Commands = [$"starred {FineCoat} 1"],
            Prepare = () => PolishMatBagTipWindow.SetMatchEquItemInfo(new(new EquipData(FineCoat, 0, 0, 0))),
        },
        new(TarvoWindowEnum.inheritEquBag_tip_ui_window) { Prepare = () => InheritEquBagTipWindow.SetMatchEquItemInfo(new(new EquipData(FineCoat, 0, 20, 5))) },
    ];

    /// <summary>
    /// A worn coat without a table row counts as none.
    /// </summary>
    private static EquipData? Coat => EquipSys.Instance.GetEquipedEquip(EquipPos.Coat) is { m_tableData: not null } worn ? worn : null;

    /// <summary>
    /// The piece is built here and not taken from the bag, which fits the ERRNO_EQUIP_NOT_EXISTS
    /// that the polishing stop expects.
    /// </summary>
    private static EquipData Polished() => new(new UEquip
    {
        id = FineCoat,
        case_id = int.MaxValue,
        has_exattr = true,
        extraAttr = { new() { index = 1, value = 90 }, new() { index = 2, value = 80 }, new() { index = 7, value = 12 } },
    });
}
