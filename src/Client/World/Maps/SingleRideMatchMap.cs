/*
 * Runs the horse race from entry to exit. Enter gathers the map's id, type and file name and hands
 * them to Start. PrepareEnterMap gives the hero the server's properties, switches racing on and
 * loads the level. HandleCreatSceneEnd then works on the finished scene: it turns the hero,
 * prepares the race modules and queues the event for the robots. The windows come with InitUI, and
 * either way of leaving switches racing off.
 */
using LevelState = Client.GameState.ELevelStateType;

namespace Client;

/// <summary>The horse race against robots.</summary>
public sealed class SingleRideMatchMap : SingleMap
{
    private const int WayToStart = 50001;

    public static SingleRideMatchMap Instance { get; } = new();

    /// <summary>
    /// The heading comes from the table row WayToStart, whose packed angle is unpacked first.
    /// Without that row or without a hero, nothing is turned.
    /// </summary>
    public void InitHeroRotation()
    {
        if (TableLoader.Instance.Find<Restran>(WayToStart) is { } way && Hero is { } hero)
        {
            hero.viewComponent.EulerAngle = TarvoTools.UncompressMovEulerAngel(way.rotY);
        }
    }

    public override void Enter(EnterMapInfo mapInfo)
    {
        base.Enter(mapInfo);
        // A map without a known file name is started with an empty name rather than null.
        Start(new() { m_MapId = mapInfo.mapID, m_MapType = mapInfo.mapType, m_mapName = MapMgr.Instance.GetMapFileName(mapInfo.mapID) ?? "" });
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        SetHeroProperty(msg?.body?.pworldStartRsp?.areaObject);
        ActorManager.Instance.m_EnableStreamLoading = true;
        // Racing is switched on before the level is loaded, so code that runs during the load
        // already finds the flag set.
        SetRacing(true);
        LoadLevel(dataBase.m_mapName);
        RideMatchSys.Instance.ResetLogData();
    }

    public override void HandleCreatSceneEnd()
    {
        base.HandleCreatSceneEnd();
        InitHeroRotation();
        GameState.SetLevelStateType(LevelState.Level_Normal, true);
        // A module that does not exist is passed over, and the remaining steps still run.
        RideMatchSys.Instance.LogicModuleInstance?.CreateSceneEndInit();
        RideMatchSys.Instance.RobotLogicModuleInstance?.SetRobotDoorCount();
        EventSys.Instance.AddEvent(Event.SingleRideMatch_CreateRobots);
        CFightInfoSys.Instance.setFightType(FightType.TYPE_None);
        SceneSys.Instance.NextState();
    }

    public override void ChangeMapEnd()
    {
        base.ChangeMapEnd();
        InitUI();
    }

    public override void InitUI()
    {
        base.InitUI();
        OpenFightScreen();
        InitOverLay(true);
        RideMatchSys.Instance.SingleModuleInstance?.HandleInitSingleRideMatchLogicInfo();
    }

    public override void InitOverLay(bool open)
    {
        base.InitOverLay(open);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.saima_ui_window, open);
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        SetRacing(false);
    }

    public override void LeaveMapByID(int oldID, bool includeHero)
    {
        base.LeaveMapByID(oldID, includeHero);
        SetRacing(false);
    }

    /// <summary>
    /// Sets the flag and the play mode together, so the two cannot drift apart. Both leave methods
    /// call it with false, so a repeated call must stay harmless.
    /// </summary>
    private static void SetRacing(bool isRacing)
    {
        RideMatchSys.Instance.m_isEnterRideScene = isRacing;
        RideMatchSys.Instance.EnterOrLeaveSinglePlayMode(isRacing);
    }
}
