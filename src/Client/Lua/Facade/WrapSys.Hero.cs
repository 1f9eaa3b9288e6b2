/*
 * Exposes the hero's equipment to scripts by way of EquipSys, partly through its instance and
 * partly through static lookups. Most members are plain reads. EquipSys_SwipWeapon is the one that
 * changes something, by sending a request and reporting back through a callback.
 */
namespace Client;

/// <summary>The hero's weapons and equipment, and his friends.</summary>
public static partial class WrapSys
{
    public static EquipData? EquipSys_GetMainWeapon(WeaponSwapType type) => EquipSys.Instance.GetMainWeapon(type);

    public static EquipData? EquipSys_GetSecondaryWeapon(WeaponSwapType type) => EquipSys.Instance.GetSecondaryWeapon(type);

    /// <summary>Swaps the two weapons of an outfit; the function runs when the server has done it.</summary>
    public static void EquipSys_SwipWeapon(WeaponSwapType type, Action? func = null)
    {
        // Checked before anything is sent: without a secondary weapon the player just gets a tip,
        // no request goes out and func never runs.
        if (EquipSys.Instance.CheckHasWearSecondaryWeapon(type))
        {
            // The reply's argument is ignored, so func can't tell one reply from another. Leaving
            // func out is fine.
            EquipSys.Instance.ReqSwapWeapon(type, _ => func?.Invoke(), 0);
        }
        else
        {
            BaseUI.ShowTips(EnumText.ET_NoSecondWeapon);
        }
    }

    /// <summary>
    /// Asks whether a second weapon may be worn, not whether one is; EquipSys_SwipWeapon tests the
    /// latter.
    /// </summary>
    public static bool EquipSys_CheckCanWearSecondaryWeapon() => EquipSys.Instance.CheckCanWearSecondaryWeapon();

    public static bool EquipSys_CheckEquipAvailable(EquipData? equipData) => EquipSys.CheckEquipAvailable(equipData);

    /// <summary>The weapon of those who have none.</summary>
    public static EquipData EquipSys_DefaultWeapon() => new(EquipSys.FirstWeapon);

    public static ResEquipSuitBuff? EquipSys_GetSelfEquipSuitBuffItem() => EquipSys.Instance.GetSelfEquipSuitBuffItem(null);

    public static EquipData EquipSys_EquipData(int equipID, int caseID, int strengthLv) => new(equipID, caseID, strengthLv, 0);

    public static EquipData? EquipSys_GetEquipFromDetailInfo(EquipPos pos, DetailInfo info) => EquipSys.GetEquipFromDetailInfo(pos, info);

    public static EquipData EquipSys_GetEquipForId(int id) => EquipSys.GetEquipFromID(id);

    public static int EquipSys_GetHistoryMaxSuitStarLevel() => EquipSys.Instance.historyMaxStarLevel;
}
