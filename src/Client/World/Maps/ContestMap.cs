/*
 * Gives contest maps a common way in and out. Enter hands MapMgr the request with callbacks that
 * lead back here: PrepareEnterMap on success, EnterMapFailed on failure. When the scene has been
 * made, HandleCreatSceneEnd opens the screen through InitUI, and LeaveMapByType closes it.
 * Subclasses supply Kind and extend these steps; Load is not called here, but is there for their
 * PrepareEnterMap.
 */
namespace Client;

/// <summary>What the maps have in common where players fight or race: the way in, the screen of the fight, and its end.</summary>
public abstract class ContestMap : OnlineMap
{
    protected abstract enPworldMapType Kind { get; }

    /// <summary>What the log calls such a map.</summary>
    protected virtual string LogName => GetType().Name;

    protected static TarvoWindowMgr? Windows => TarvoWindowMgr.Instance;

    public override void Enter(EnterMapInfo mapInfo)
    {
        // Without a position nothing happens: no request is made, no callback runs, and a running
        // task is not ended.
        if (mapInfo.pos == null)
        {
            return;
        }
        base.Enter(mapInfo);
        // A task that runs by itself would take him out again.
        TaskSys.Instance.EndRun();
        // Has to stand before EnterMap, so that an override can still save the map being left as
        // the way back.
        BeforeRequest(mapInfo);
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

    public override void EnterMapFailed(SCPackage msg, MapDataBase dataBase)
    {
        base.EnterMapFailed(msg, dataBase);
        Log.Info($"{LogName} enter map failed, errCode:{msg.head?.errno}");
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
        Windows?.SetWindowStatus(TarvoWindowEnum.primary_ui_window, false);
        Windows?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, true);
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        Windows?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, false);
        Windows?.SetWindowStatus(TarvoWindowEnum.LevelEnd_ui_window, false, 1);
    }

    /// <summary>
    /// Does nothing by default, so a map that needs a way back must override it and call
    /// SaveLastMapInfo.
    /// </summary>
    protected virtual void BeforeRequest(EnterMapInfo mapInfo) { }

    protected static void Load(MapDataBase data) => EventSys.Instance.AddEvent(Event.ChangeGameState, EGameStateType.MainCityState, data.m_MapFileName);
}
