namespace Client;

public static partial class WrapSys
{
    public static int EquipSys_GetEquipedMinStar(bool exceptWeapon) => EquipSys.Instance.GetEquipedMinStar(exceptWeapon, null);

    public static int EquipSys_GetEquipedStarNum(bool exceptWeapon, int star) => EquipSys.Instance.GetEquipedStarNum(exceptWeapon, star);

    public static List<ResWeaponSeries?> GetWeaponSeriesList() => EquipSys.Instance.GetWeaponSeriesList();

    public static int GetCurMainWeaponSet() => EquipSys.Instance.GetCurMainWeaponSet();

    public static int GetCurSecondaryWeaponSet() => EquipSys.Instance.GetCurSecondaryWeaponSet();

    public static bool IsWeaponOpend(int series) => EquipSys.Instance.CheckHasUnlockWeapon(series);
}
