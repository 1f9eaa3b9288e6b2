namespace Client;

/// <summary>The battle of the guilds for a city.</summary>
public sealed class GuildCityBattleMap : OnlineMap
{
    public static GuildCityBattleMap Instance { get; } = new();

    public override void Enter(EnterMapInfo mapInfo)
    {
        if (mapInfo.pos == null)
        {
            return;
        }
        base.Enter(mapInfo);
        if (MapMgr.Instance.CurrentMapID != -1 && !MapMgr.Instance.IsGuildCityBattle())
        {
            SaveLastMapInfo();
        }
        MapMgr.Instance.EnterMap(new OnlineMapData
        {
            m_MapId = mapInfo.mapID,
            m_MapFileName = MapMgr.Instance.GetMapFileName(mapInfo.mapID),
            m_MapType = enPworldMapType.enPworldMapType_GuildCityBattle,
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
        const string Report = "参与城战";
        Log.Info("citybattle prepare enter map");
        base.PrepareEnterMap(msg, dataBase);
        EventSys.Instance.AddEventNow(EEventType.DT_EnterGuildBattle);
        EventSys.Instance.AddEvent(EEventType.ChangeGameState, EGameStateType.MainCityState, dataBase.m_MapFileName);
        var battle = GuildCityBattleSys.Instance.GetBattleInfoMgr();
        if (msg?.body?.AImonsterList is { } monsters)
        {
            Log.Info("citybattle enter : receive totem push");
            battle?.UpdateBattleInfos(monsters.info);
        }
        if (battle != null && MapMgr.FindMap(battle.m_cityId) is { } city)
        {
            DataEyeSys.Instance.SendCustomEvent(Report + city.mapName);
            DataEyeSys.Instance.SendTarvoEventData(Report, Report + city.mapName);
        }
    }

    /// <summary>The picture's quality was lowered for a battle that does not come.</summary>
    public override void EnterMapFailed(SCPackage msg, MapDataBase dataBase)
    {
        base.EnterMapFailed(msg, dataBase);
        GuildCityBattleSys.Instance.HandleExitBattle();
        Log.Error($"citybattle enter map failed, errCode:{msg.head?.errno}");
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

    public override void InitOverLay(bool open) =>
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.citybattle_play_ui_window, RessType.RT_FightWindow, open);

    /// <summary>By whatever way the hero leaves, the game runs again.</summary>
    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        GuildCityBattleSys.Instance.HandleExitBattle();
        EventSys.Instance.AddEventNow(EEventType.GamePause, false);
        InitOverLay(false);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, false);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.LevelEnd_ui_window, false, 1);
    }

    /// <summary>The server puts him where his side rises.</summary>
    public override void SafeReviveInCurrentMap()
    {
        if (ActorManager.Instance.GetHeroActor() is { } hero)
        {
            ReviveSys.Instance.SetReviveState(hero, false);
        }
        HeadObjectSys.Instance.SetNameShowType();
    }

    public override LoseWindowConfig GetLoseWindowConfig(LoseCause cause, int spend_time_1, int spend_time_2)
    {
        const int CampText = 1001085, HintText = 1001086, WaitSeconds = 907317;
        var config = base.GetLoseWindowConfig(cause, spend_time_1, spend_time_2);
        if (cause != LoseCause.GetKilled)
        {
            return config;
        }
        config.buttonConfigs.Insert(0, new()
        {
            title = TextData.GetText(CampText),
            footerStr = TextData.GetText(HintText),
            countDown = ConstantsData.GetIntValue(WaitSeconds),
            disableDuringCount = true,
            clickAction = ReviveSys.Instance.ReviveInSafeZone,
            timeoutAction = ReviveSys.Instance.ReviveInSafeZone,
            reviveType = RevieType.Safe_Revive,
        });
        MainCityMap.NameKiller(config);
        return config;
    }
}
