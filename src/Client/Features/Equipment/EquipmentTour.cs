namespace Client;

internal sealed class EquipmentTour : Tour
{
    private const int FabledCoat = 841680;

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.new_weapon_get_ui_window) { Prepare = () => NewWeaponGetUIWindow.SetEquipData(new(FabledCoat), EquipPos.Coat), ClosesItself = true },
    ];
}
