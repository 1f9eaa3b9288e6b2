namespace Client;

/// <summary>Holy weapons and wings.</summary>
public static partial class WrapSys
{
    private static HolySys Holy => HolySys.Instance;

    public static int HolySys_GetHolyWeaponNum() => Holy.HolyWeaponCount;

    /// <summary>Rewards are left.</summary>
    public static bool HolySys_GetHolyWeaponRewardState() => Holy.HolyWeaponRewardActive < Holy.HolyWeaponCount;

    public static int HolySys_GetHolyWeaponRewardNum() => Holy.HolyWeaponRewardActive;

    public static int HolySys_GetCurWeaponForgeNum() => Holy.weaponForgeNum;

    public static List<HolyWeaponInfoItem> HolySys_GetCurWeaponInfoList() => Holy.weaponList[Holy.weaponForgeNum];

    public static List<HolyWeaponInfoItem> HolySys_GetCurWingInfoList() => Holy.wingList[Holy.wingFinishNum];

    public static bool HolySys_isFinishedWingTask() => Holy.isFinishedWingTask();

    public static int HolySys_GetWingNum() => Holy.wingCount;

    public static bool HolySys_GetWingRewardState() => Holy.wingRewardActive < Holy.wingCount;

    public static int HolySys_GetWingRewardNum() => Holy.wingRewardActive;

    /// <summary>The series of the weapon that the hero began with.</summary>
    public static int HolySys_GetMainWeaponType() =>
        (TableLoader.Instance.Find<ResCharacterCreate>(Holy.mainWeaponType)
            ?? throw new InvalidOperationException("The hero's first weapon is not known.")).equipId / 1000 % 10;

    /// <summary>Claims a holy weapon, and shows it.</summary>
    /// <param name="type">The group that is forged from now on.</param>
    public static void SendMsgForShenBing(int weaponid, int type) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_HOLYWEAPIN_REWARDS, new() { holyWeapReward = new() { reward_id = weaponid, type = type } },
        answer =>
        {
            if (answer.body?.equipGetExAttrRsp is not { } found)
            {
                Log.Error("Shenbing msg receive error");
                return;
            }
            EquipData piece = new(weaponid, 0, false);
            EventSys.Instance.AddEventNow(Event.RefreshTopModule);
            Polish(piece, found);
            TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.holyweapon_preview_ui_window, false);
            TarvoWindowMgr.Instance.SetWindowStatus(TarvoWindowEnum.holyweapon_ui_window, false);
            EquipSys.Instance.AddUnEquipedEquip(piece);
            Holy.weaponForgeNum = type;
            ShowMade(piece);
        },
        true, CNetSys.LogRefusal("Shenbing fail call back"));
}
