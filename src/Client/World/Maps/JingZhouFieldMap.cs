namespace Client;

/// <summary>What the battlefield of Jing Province and its waiting area have in common.</summary>
public abstract class JingZhouFieldMap : OnlineMap
{
    protected abstract enPworldMapType Kind { get; }

    public override void Enter(EnterMapInfo mapInfo)
    {
        if (mapInfo.pos == null)
        {
            return;
        }
        if (MapMgr.Instance.CurrentMapID != -1 && !MapMgr.Instance.isJingZhouBattle())
        {
            SaveLastMapInfo();
        }
        base.Enter(mapInfo);
        MapMgr.Instance.EnterMap(new OnlineMapData
        {
            m_MapId = mapInfo.mapID,
            m_MapFileName = MapMgr.Instance.GetMapFileName(mapInfo.mapID),
            m_MapType = Kind,
            m_pos = mapInfo.pos,
            ip = mapInfo.ip,
            port = mapInfo.port,
            identifyID = mapInfo.identifyID,
            area_line = mapInfo.area_line,
            successCallBack = PrepareEnterMap,
            failedCallBack = EnterMapFailed,
            createActorCallBack = CreateActorsImmedately,
            reconnectSuccessCallBack = OnReEnterMapSuccessed,
        });
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        EventSys.Instance.AddEvent(EEventType.ChangeGameState, EGameStateType.MainCityState, dataBase.m_MapFileName);
    }

    public override void EnterMapFailed(SCPackage msg, MapDataBase dataBase)
    {
        base.EnterMapFailed(msg, dataBase);
        Log.Error($"jingzhou enter map failed, errCode:{msg.head?.errno}");
    }

    public override void HandleCreatSceneEnd()
    {
        base.HandleCreatSceneEnd();
        InitUI();
        GameState.SetLevelStateType(GameState.ELevelStateType.Level_Normal, true);
    }

    public override void InitUI()
    {
        base.InitUI();
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.primary_ui_window, false);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, true);
        InitOverLay(true);
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, false);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.LevelEnd_ui_window, false, 1);
    }
}
