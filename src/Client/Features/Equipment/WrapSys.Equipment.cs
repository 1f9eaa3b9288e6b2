namespace Client;

public static partial class WrapSys
{
    public static int EquipSys_GetEquipedMinStar(bool exceptWeapon) => EquipSys.Instance.GetEquipedMinStar(exceptWeapon, null);

    /// <param name="exceptWeapon">Only armour counts.</param>
    /// <param name="star">How many stars a piece must have; -1 for one more than the hero ever reached.</param>
    public static int EquipSys_GetEquipedStarNum(bool exceptWeapon, int star) =>
        EquipSys.Instance.GetEquipedStarNum(exceptWeapon, star == -1 ? EquipSys.Instance.historyMaxStarLevel + 1 : star);

    public static List<ResWeaponSeries?> GetWeaponSeriesList() => EquipSys.Instance.GetWeaponSeriesList();

    public static int GetCurMainWeaponSet() => EquipSys.Instance.GetCurMainWeaponSet();

    public static int GetCurSecondaryWeaponSet() => EquipSys.Instance.GetCurSecondaryWeaponSet();

    public static bool IsWeaponOpend(int series) => EquipSys.Instance.CheckHasUnlockWeapon(series);

    public static int GetWeaponIdBySet(int set) => EquipSys.Instance.GetWeaponBySet(set)?.m_equipID.equip_id ?? -1;

    /// <summary>Below its level the window only tells when it opens.</summary>
    public static void OpenWeaponLockWindow(PSkillSys.PSkillTree SkillTree, int pos)
    {
        if (EquipSys.Instance.GetWeaponBySet(SkillTree.m_id) is { } weapon)
        {
            WeaponUnlockUIWindow.SetData(weapon, (EquipPos)pos);
            WindowRoot.OpenWindow(TarvoWindowEnum.weapon_unlock_ui_window);
        }
    }
}
