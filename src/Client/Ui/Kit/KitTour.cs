namespace Client;

internal sealed class KitTour : Tour
{
    private const int Sword = EquipSys.FirstWeapon;

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.help_ui_window) { Open = _ => BaseUI.ShowHelp(new() { helpTitle = "The gate", helpText = string.Join("\n\n", Enumerable.Repeat(Example, 6)) }) },
        new(TarvoWindowEnum.ToolTips_ui_window)
        {
            States = [0, 1],
            Open = state =>
            {
                CItemTipMgr.Instance.setToolTipsItem(
                    null, state == 0 ? WindowRoot.GetResItem(ItemIds.Stamina) : new EquipData(Sword, 0, 3, 7), state == 0 ? TipsEnum.TE_Item : TipsEnum.TE_Equip);
                CItemTipMgr.Instance.SetWeaponFuWenInfo(new([new(ItemIds.Diamonds, 1, 0, 0, EquipPos.MainWeapon)], "Attack +12", 40));
                BaseUI.OpenWindow(TarvoWindowEnum.ToolTips_ui_window, state);
            },
        },
    ];
}
