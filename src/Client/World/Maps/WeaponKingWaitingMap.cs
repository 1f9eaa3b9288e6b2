/*
 * Holds the hero in the waiting area and keeps count of those who wait. The count comes first with
 * the answer to the entry and later through a server push that Init registers; both go through
 * WaitingRoleNum, which tells the windows of a change. PrepareEnterMap announces the kind of
 * contest, clears the open windows and loads the scene. Once the scene is made, the tournament is
 * switched to its waiting state.
 */
namespace Client;

/// <summary>Where those gather who have signed up for the tournament.</summary>
public sealed class WeaponKingWaitingMap : ContestMap
{
    private int m_waitingRoleNum;

    public static WeaponKingWaitingMap Instance { get; } = new();

    public int WaitingRoleNum
    {
        get => m_waitingRoleNum;
        set
        {
            // Setting the same number again raises no event. The field is written first, so a
            // handler that reads the property gets the new number.
            if (m_waitingRoleNum != value)
            {
                m_waitingRoleNum = value;
                EventSys.Instance.AddEventNow(Event.UI_WeaponKing_Refresh_SignUpNum, value);
            }
        }
    }

    protected override enPworldMapType Kind => enPworldMapType.enPworldMapType_WeaponKingWaiting;

    protected override string LogName => "WeaponKing";

    public override void Init()
    {
        base.Init();
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_WAIT_ROLE_NUM_CHANGE, UpdateRoleNum);
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        // The same map serves two contests, and the configured type decides which of them is
        // announced.
        EventSys.Instance.AddEventNow(WeaponKingSys.Instance.WeaponKingConfigType == WeaponKingActivity.ConfigType.MarriageContest
            ? Event.DT_EnterBiwuzhaoqin : Event.DT_EnterWeaponKing);
        Windows?.ClearOpenedWindow();
        Load(dataBase);
        SetWaitingMapInfo(msg);
    }

    /// <summary>
    /// If the message has no enter part, both the count and the start time stay as they were.
    /// </summary>
    public void SetWaitingMapInfo(SCPackage? msg)
    {
        SetRoleNum(msg);
        if (msg?.body?.weaponOfKingWaitEnter is { } enter)
        {
            WeaponKingSys.Instance.InitWeaponKingEnterTime(enter.start_time);
        }
    }

    /// <summary>
    /// A missing number falls back to the present one: with 12 waiting, the setter gets 12 again
    /// and stays silent.
    /// </summary>
    public void SetRoleNum(SCPackage? msg) => WaitingRoleNum = msg?.body?.weaponOfKingWaitEnter?.num ?? m_waitingRoleNum;

    /// <summary>
    /// The push carries its number in another part of the body than the entry answer does.
    /// </summary>
    public void UpdateRoleNum(SCPackage msg) => WaitingRoleNum = msg.body?.weaponOfKingWaitNumChange?.num ?? m_waitingRoleNum;

    public override void HandleCreatSceneEnd()
    {
        base.HandleCreatSceneEnd();
        EventSys.Instance.AddEventNow(Event.WeaponKing_SwitchState, WeaponKingEvent.EnterMeleeWaiting, null);
    }

    public override void InitUI()
    {
        base.InitUI();
        Windows?.SetWindowStatus(TarvoWindowEnum.weaponking_waiting_ui_window, true, WeaponKingSys.Instance.WeaponType);
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        Windows?.SetWindowStatus(TarvoWindowEnum.weaponking_waiting_ui_window, false);
    }
}
