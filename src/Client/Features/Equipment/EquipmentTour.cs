namespace Client;

internal sealed class EquipmentTour : Tour
{
    private const int FabledCoat = 841680;

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.new_weapon_get_ui_window)
        {
            Prepare = () => NewWeaponGetUIWindow.SetEquipData(new(FabledCoat, -1, 20, 5), EquipPos.Coat),
            ClosesItself = true,
        },
        new(TarvoWindowEnum.weapon_unlock_ui_window)
        {
            Prepare = () => WeaponUnlockUIWindow.SetData((int)EquipWeaponType.Fan),
            When = () => EquipSys.Instance.CheckCanWearSecondaryWeapon(),
        },
        new(TarvoWindowEnum.New_EquipAdvUp_ui_window)
        {
            States = [HandleEquipAdvUpWindow.Awakening],
            Prepare = () => (HandleEquipAdvUpWindow.m_JXBeforeEquip, HandleEquipAdvUpWindow.m_JXAfterEquip) = (new(FabledCoat, 0, 0, 3), new(FabledCoat, 0, 0, 4)),
        },
    ];
}
