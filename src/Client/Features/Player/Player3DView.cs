namespace Client;

/// <summary>Shows a hero in a window, with weapon, wings and halo. The weapon's stars come as they are, never as a section.</summary>
[Pending]
public sealed class Player3DView : Tarvo3DView
{
    public void InitPlayer(EquipData? useWeapon, string curClothesModelName, Sex sex, RessStorgeType storeType, ResEquipSuitBuff? suitBuff,
        WindowRoot windowRoot, bool canRotate, int xOffset, float scale, int mCurWeaponIndex, string mHaloEffect)
    {
    }

    public void InitPlayerAndWing(EquipData? useWeapon, string curClothesModelName, int wingID, Sex sex, RessStorgeType storeType, ResEquipSuitBuff? suitBuff,
        WindowRoot windowRoot, bool canRotate, int xOffset, float scale, int mCurWeaponIndex, string mHaloEffect)
    {
    }
}
