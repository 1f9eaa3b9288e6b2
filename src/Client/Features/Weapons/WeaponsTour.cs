namespace Client;

internal sealed class WeaponsTour : Tour
{
    private const int Blade = 1001, Staff = 2001;

    private static LegendWeaponUpgrade? Step(int grade, int star) => LegendWeaponSys.Instance.LwUpgradeTableMgr.GetInfo(Blade, grade, star);

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.PassingWeapon_look_ui_window) { States = [Blade, Staff] },
        new(TarvoWindowEnum.passingWeapon_unlock_ui_window) { States = [Blade] },
        new(TarvoWindowEnum.PassingWeapon_jinjie_ui_window)
        {
            Open = _ => BaseUI.OpenWindow(TarvoWindowEnum.PassingWeapon_jinjie_ui_window, 0, new List<LegendWeaponUpgrade> { Step(1, 7)!, Step(2, 0)! }),
        },
        new(TarvoWindowEnum.chibangupinfo_ui_window)
        {
            Open = _ => BaseUI.OpenWindow(TarvoWindowEnum.chibangupinfo_ui_window, 0, new ResLegendWeaponUpgradeID { type = Blade, grade = 2, star = 3 }),
        },
    ];
}
