/*
 * Brings the hero into a duel and shows its windows. PrepareEnterMap keeps or loads the scene and
 * stores the server's answer with a flag. InitUI runs its body once for each stored answer: it
 * lowers the flag, opens the windows and passes the answer to WeaponKingSys. Leaving closes both
 * windows.
 */
namespace Client;

/// <summary>The duels of the tournament. They have the scene of the melee, which stays when the hero comes from there.</summary>
public sealed class WeaponKingOneOnOneMap : ContestMap
{
    private SCPackage? duelMsg;

    /// <summary>An answer of the server waits for the scene.</summary>
    private bool m_isGetNetData;

    public static WeaponKingOneOnOneMap Instance { get; } = new();

    protected override enPworldMapType Kind => enPworldMapType.enPworldMapType_WeaponKingArena;

    protected override string LogName => "WeaponKing";

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        // Coming from the melee or from another duel keeps the scene; any other map type leads to
        // a load.
        if (MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_WeaponKingTangle or enPworldMapType.enPworldMapType_WeaponKingArena)
        {
            FinishWithoutLoading(Kind);
        }
        else
        {
            Load(dataBase);
        }
        SaveDuelMapInfo(msg);
    }

    /// <summary>
    /// The flag goes up even for a null message. InitUI then still opens the windows, while
    /// SetDuelMapInfo finds no body and sets nothing.
    /// </summary>
    public void SaveDuelMapInfo(SCPackage? msg) => (duelMsg, m_isGetNetData) = (msg, true);

    /// <summary>
    /// A refused entry is only logged here; the base method is not called.
    /// </summary>
    public override void EnterMapFailed(SCPackage msg, MapDataBase dataBase) => Log.Error($"WeaponKing enter map failed, errCode:{msg.head?.errno}");

    public void SetDuelMapInfo()
    {
        if (duelMsg?.body is { } body)
        {
            WeaponKingSys.Instance.InitWeaponKingEnterTime(body.weaponOfKingEnter?.start_time ?? 0);
            WeaponKingSys.Instance.InitGroupInfoByState(body, WeaponKingState.DuelStart);
        }
    }

    public override void InitUI()
    {
        // Without a new answer even the base part is skipped, so repeated calls do not open the
        // windows again.
        if (!m_isGetNetData)
        {
            return;
        }
        m_isGetNetData = false;
        base.InitUI();
        Windows?.SetWindowStatus(TarvoWindowEnum.weaponking_duel_ui_window, true, WeaponKingSys.Instance.WeaponType);
        Windows?.SetWindowStatus(TarvoWindowEnum.encounter_list_ui_window, true);
        SetDuelMapInfo();
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        Windows?.SetWindowStatus(TarvoWindowEnum.weaponking_duel_ui_window, false);
        Windows?.SetWindowStatus(TarvoWindowEnum.encounter_list_ui_window, false);
    }
}
