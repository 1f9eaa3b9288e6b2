namespace Client;

internal sealed class EquipmentTour : Tour
{
    private const int FabledCoat = 841680, SomeGeneral = 119;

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
            States = [HandleEquipAdvUpWindow.Ornament, HandleEquipAdvUpWindow.General, HandleEquipAdvUpWindow.Awakening],
            Prepare = () =>
            {
                var ornament = WeaponSys.Instance.GetRoleEquipByType(WeaponType.Weapon_RoleEquip)[0];
                UITempDataPool.InsetData(EnumUITempData.ETD_WeaponUpLevel, Weapon.CreateInstance(ornament.ID.equip, 9));
                UITempDataPool.InsetData(EnumUITempData.ETD_CardSelect,
                    new CCardSys.CCard(SomeGeneral, 3, false, 0, 0, 1, 0, 0, null, null, 0, 0) { m_advLevel = 2 });
                (HandleEquipAdvUpWindow.m_JXBeforeEquip, HandleEquipAdvUpWindow.m_JXAfterEquip) = (new(FabledCoat, 0, 0, 3), new(FabledCoat, 0, 0, 4));
            },
        },
    ];
}
