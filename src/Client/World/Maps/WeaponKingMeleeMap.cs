/*
 * Brings the hero into the melee and shows its windows. PrepareEnterMap stores the server's
 * answer, then either keeps the present scene or loads a new one. InitUI later hands the stored
 * answer to WeaponKingSys, and after that opens the melee window and queues a refresh. Leaving
 * removes the melee buffs and closes both windows.
 */
namespace Client;

/// <summary>The melee of the tournament. It has the scene of the waiting area, which stays when the hero comes from there.</summary>
public sealed class WeaponKingMeleeMap : ContestMap
{
    /// <summary>The server's answer, until the scene is there.</summary>
    private SCPackage? meleeMsg;

    public static WeaponKingMeleeMap Instance { get; } = new();

    protected override enPworldMapType Kind => enPworldMapType.enPworldMapType_WeaponKingTangle;

    protected override string LogName => "WeaponKing";

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        Windows?.ClearOpenedWindow();
        // Stored before the branch, so the answer is at hand whichever way the entry is finished.
        SaveMeleeMapInfo(msg);
        // The current map type still tells where the hero comes from. From the waiting area or
        // from an earlier melee the scene is kept; from a main city, for example, it is loaded.
        if (MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_WeaponKingWaiting or enPworldMapType.enPworldMapType_WeaponKingTangle)
        {
            FinishWithoutLoading(Kind);
        }
        else
        {
            Load(dataBase);
        }
    }

    public void SaveMeleeMapInfo(SCPackage? msg) => meleeMsg = msg;

    /// <summary>
    /// Uses the answer once: it is dropped at the end, so a second call changes nothing. If the
    /// body lacks the enter part, turn, reset times and start time become 0.
    /// </summary>
    public void SetMeleeMapInfo()
    {
        if (meleeMsg?.body is { } body)
        {
            var (sys, enter) = (WeaponKingSys.Instance, body.weaponOfKingEnter);
            sys.MeleeMgrModule.SetMeleeTurn(enter?.turn ?? 0);
            sys.MeleeMgrModule.SetMeleeResetTime(enter?.reset_times ?? 0);
            sys.InitGroupInfoByState(body, WeaponKingState.MeleeStart);
            sys.InitWeaponKingEnterTime(enter?.start_time ?? 0);
            meleeMsg = null;
        }
    }

    public override void InitUI()
    {
        // The windows show what the answer has told.
        SetMeleeMapInfo();
        base.InitUI();
        Windows?.SetWindowStatus(TarvoWindowEnum.weaponking_melee_ui_window, true, WeaponKingSys.Instance.WeaponType);
        EventSys.Instance.AddEvent(Event.UI_WeaponKing_Refresh_MeleeInfo);
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        WeaponKingSys.Instance?.MeleeMgrModule.RemoveAllActorMeleeBuff();
        Windows?.SetWindowStatus(TarvoWindowEnum.weaponking_melee_ui_window, false);
        Windows?.SetWindowStatus(TarvoWindowEnum.weaponking_melee_rankinfo_ui_window, false);
    }
}
