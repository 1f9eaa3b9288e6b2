namespace Client;

/// <summary>The horse race among players.</summary>
public sealed class RideMatchMap : OnlineMap
{
    private bool _isInRide;

    public static RideMatchMap Instance { get; } = new();

    /// <summary>The race has begun.</summary>
    public bool IsInRide => _isInRide;

    public override void Init()
    {
        base.Init();
        EventSys.Instance.AddHandler(EEventType.RideMatch_StartGame, HandleRideStart);
        EventSys.Instance.AddHandler(EEventType.RideMatch_ResetSystem, HandleRideEnd);
    }

    public override void Enter(EnterMapInfo mapInfo)
    {
        if (mapInfo.pos == null)
        {
            return;
        }
        if (MapMgr.Instance.CurrentMapIsOnlion)
        {
            SaveLastMapInfo();
        }
        base.Enter(mapInfo);
        MapMgr.Instance.EnterMap(new OnlineMapData
        {
            m_MapId = mapInfo.mapID,
            m_MapFileName = MapMgr.Instance.GetMapFileName(mapInfo.mapID),
            m_MapType = enPworldMapType.enPworldMapType_HorseRace,
            m_pos = mapInfo.pos,
            ip = mapInfo.ip,
            port = mapInfo.port,
            identifyID = mapInfo.identifyID,
            area_line = mapInfo.area_line,
            successCallBack = PrepareEnterMap,
            failedCallBack = EnterMapFailed,
            createActorCallBack = CreateActorsImmedately,
        });
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        _isInRide = false;
        RideMatchSys.Instance.m_isEnterRideScene = true;
        EventSys.Instance.AddEvent(EEventType.ChangeGameState, EGameStateType.MainCityState, dataBase.m_MapFileName);
    }

    public override void EnterMapFailed(SCPackage msg, MapDataBase dataBase)
    {
        base.EnterMapFailed(msg, dataBase);
        RideMatchSys.Instance.GiveSettingsBack();
        Log.Error($"RideMatch enter map failed, errCode:{msg.head?.errno}");
    }

    public override void HandleCreatSceneEnd()
    {
        base.HandleCreatSceneEnd();
        InitUI();
        GameState.SetLevelStateType(GameState.ELevelStateType.Level_Normal, true);
        RideMatchSys.Instance.LogicModuleInstance?.CreateSceneEndInit();
    }

    public override void InitUI()
    {
        base.InitUI();
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.primary_ui_window, false);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, true);
        InitOverLay(true);
    }

    public override void InitOverLay(bool open)
    {
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.saima_ui_window, open);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.waiting_ui_window, open && RideMatchSys.Instance.IsInRideMatchActivityArea());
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

    public void HandleRideStart(EEventType id, object? p1, object? p2)
    {
        _isInRide = true;
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.waiting_ui_window, false);
        EventSys.Instance.AddEventNow(EEventType.UI_Msg_SwitchBottomRoot, false);
        EventSys.Instance.AddEventNow(EEventType.ClosePackAndMenuBtn);
        EventSys.Instance.AddEventNow(EEventType.CloseAllFunc);
    }

    public void HandleRideEnd(EEventType id, object? p1, object? p2) => _isInRide = false;

    private void LeaveCourse()
    {
        _isInRide = false;
        RideMatchSys.Instance?.m_isEnterRideScene = false;
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, false);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.LevelEnd_ui_window, false, 1);
    }
}
