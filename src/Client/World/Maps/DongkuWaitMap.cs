namespace Client;

/// <summary>Before the cave, where the players wait to be let in.</summary>
public sealed class DongkuWaitMap : OnlineMap
{
    public static DongkuWaitMap Instance { get; } = new();

    /// <summary>The logic server always says which area server it is on. The way back stays what it was.</summary>
    public override void Enter(EnterMapInfo mapInfo)
    {
        if (mapInfo.pos == null)
        {
            return;
        }
        base.Enter(mapInfo);
        MapMgr.Instance.EnterMap(new OnlineMapData
        {
            m_MapId = mapInfo.mapID,
            m_MapFileName = MapMgr.Instance.GetMapFileName(mapInfo.mapID),
            m_MapType = enPworldMapType.enPworldMapType_DongkuWaiting,
            m_pos = mapInfo.pos,
            area_line = mapInfo.area_line,
            successCallBack = PrepareEnterMap,
            failedCallBack = EnterMapFailed,
            createActorCallBack = CreateActorsImmedately,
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
        Log.Error($"Dongku enter map failed, errCode:{msg.head?.errno}");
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

    public override void InitOverLay(bool open) => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.waiting_ui_window, open);

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        InitOverLay(false);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, false);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.LevelEnd_ui_window, false, 1);
    }
}
