/*
 * Brings the hero to the race course and keeps track of whether the race is running. Entering only
 * loads the course; the start event raises the flag and clears waiting window and menus from the
 * screen, and the reset event lowers it. Leaving by type and leaving by id both end in
 * LeaveCourse, which lowers the flag as well and closes the race's windows.
 */
namespace Client;

/// <summary>The horse race among players.</summary>
public sealed class RideMatchMap : ContestMap
{
    private bool _isInRide;

    public static RideMatchMap Instance { get; } = new();

    /// <summary>The race has begun.</summary>
    public bool IsInRide => _isInRide;

    protected override enPworldMapType Kind => enPworldMapType.enPworldMapType_HorseRace;

    protected override string LogName => "RideMatch";

    public override void Init()
    {
        base.Init();
        EventSys.Instance.AddHandler(Event.RideMatch_StartGame, HandleRideStart);
        EventSys.Instance.AddHandler(Event.RideMatch_ResetSystem, HandleRideEnd);
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        // Standing on the course is not yet racing: the flag stays false until RideMatch_StartGame
        // arrives, and a value left from an earlier race must not show before that.
        _isInRide = false;
        RideMatchSys.Instance.m_isEnterRideScene = true;
        Load(dataBase);
    }

    public override void EnterMapFailed(SCPackage msg, MapDataBase dataBase)
    {
        base.EnterMapFailed(msg, dataBase);
        RideMatchSys.Instance.GiveSettingsBack();
    }

    public override void HandleCreatSceneEnd()
    {
        base.HandleCreatSceneEnd();
        RideMatchSys.Instance.LogicModuleInstance?.CreateSceneEndInit();
    }

    public override void InitUI()
    {
        base.InitUI();
        InitOverLay(true);
    }

    public override void InitOverLay(bool open)
    {
        Windows?.SetWindowStatus(TarvoWindowEnum.saima_ui_window, open);
        // The waiting window needs both open and a hero inside the activity area. When open is
        // false the condition is false wherever he stands, so closing works everywhere.
        Windows?.SetWindowStatus(TarvoWindowEnum.waiting_ui_window, open && RideMatchSys.Instance.IsInRideMatchActivityArea());
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        LeaveCourse();
    }

    public override void LeaveMapByID(int oldID, bool includeHero)
    {
        base.LeaveMapByID(oldID, includeHero);
        LeaveCourse();
    }

    public void HandleRideStart()
    {
        _isInRide = true;
        Windows?.SetWindowStatus(TarvoWindowEnum.waiting_ui_window, false);
        EventSys.Instance.AddEventNow(Event.UI_Msg_SwitchBottomRoot, false);
        EventSys.Instance.AddEventNow(Event.ClosePackAndMenuBtn);
        EventSys.Instance.AddEventNow(Event.CloseAllFunc);
    }

    public void HandleRideEnd() => _isInRide = false;

    protected override void BeforeRequest(EnterMapInfo mapInfo)
    {
        // The way back is saved only while the current map counts as CurrentMapIsOnlion; from
        // other maps the earlier record stays.
        if (MapMgr.Instance.CurrentMapIsOnlion)
        {
            SaveLastMapInfo();
        }
    }

    /// <summary>
    /// Both ways of leaving come here, so a race that is left without RideMatch_ResetSystem does
    /// not keep IsInRide true.
    /// </summary>
    private void LeaveCourse()
    {
        _isInRide = false;
        RideMatchSys.Instance?.m_isEnterRideScene = false;
        Windows?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, false);
        Windows?.SetWindowStatus(TarvoWindowEnum.LevelEnd_ui_window, false, 1);
    }
}
