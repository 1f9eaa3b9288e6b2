/*
 * Brings the player into the town or the mine and shows the main screen there. Enter packs the
 * request into an OnlineMapData for MapMgr, whose success callback is PrepareEnterMap; that method
 * picks one of five ways to change the scene, from finishing soon to a full load.
 * HandleCreatSceneEnd opens the windows when the scene stands, and PreWarm prepares others ahead
 * of need. ShowMainScreen and GetLoseWindowConfig also serve GuildLordMap.
 */
namespace Client;

/// <summary>The town, and the open land around it, where players meet.</summary>
public sealed class MainCityMap : OnlineMap
{
    private const int GeneralsLevel = 9;
    private const int TitleText = 2410;
    private const string BagTiming = "-----------------packsack_main_ui_window-------------------";

    private static readonly TarvoWindowEnum[] s_preWarmed =
    [
        TarvoWindowEnum.newsystem_start_ui_window, TarvoWindowEnum.task_npc_ui_window, TarvoWindowEnum.hint_ui_window,
        TarvoWindowEnum.npc_showing_ui_window, TarvoWindowEnum.plot_ui_window, TarvoWindowEnum.err_tips_ui_window,
        TarvoWindowEnum.new_weapon_get_ui_window, TarvoWindowEnum.combatVauleTips_ui_window,
    ];

    /// <summary>
    /// Cleared by the first PreWarm, so that OfferDownload runs once for this object.
    /// </summary>
    private bool isFirstEnterMainCity = true;

    public static MainCityMap Instance { get; } = new();

    /// <summary>What is seen on arriving where players meet.</summary>
    public static void ShowMainScreen()
    {
        var windows = TarvoWindowMgr.Instance;
        windows?.SetWindowStatus(TarvoWindowEnum.primary_ui_window, RessType.RT_FightWindow, true);
        windows?.SetWindowStatus(TarvoWindowEnum.guild_menu_ui_window, false, 1);
        if (MapMgr.Instance.ShowXunBaoWin)
        {
            windows?.SetWindowStatus(TarvoWindowEnum.cangbaotu_use_ui_window, true);
        }
        GameState.SetLevelStateType(GameState.ELevelStateType.Level_Normal, true);
    }

    public override void Enter(EnterMapInfo mapInfo)
    {
        // A request without a position is dropped before anything changes.
        if (mapInfo.pos == null)
        {
            return;
        }
        base.Enter(mapInfo);
        // The mine shares this object with the town: only MineMap gets the mine's type, and every
        // other ID counts as the town.
        OnlineMapData data = new()
        {
            m_MapId = mapInfo.mapID,
            m_MapFileName = MapMgr.Instance.GetMapFileName(mapInfo.mapID),
            m_MapType = mapInfo.mapID == MapMgr.MineMap ? enPworldMapType.enPworldMapType_Mine : enPworldMapType.enPworldMapType_MainCity,
            m_pos = mapInfo.pos,
            area_line = mapInfo.area_line,
            isLocalChangeLine = mapInfo.isLocalChangeLine,
            successCallBack = PrepareEnterMap,
            failedCallBack = EnterMapFailed,
            createActorCallBack = CreateActorsImmedately,
        };
        // ip and port are taken one by one; where one is missing, the value that OnlineMapData
        // starts with stays.
        if (mapInfo.ip.Length > 0)
        {
            data.ip = mapInfo.ip;
        }
        if (mapInfo.port != -1)
        {
            data.port = mapInfo.port;
        }
        MapMgr.Instance.EnterMap(data);
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        var maps = MapMgr.Instance;
        // The order of the checks matters, as each one that applies ends the method. A return from
        // an online fuben to the remembered map comes first, so that it ends through FinishSoon
        // even if a later check would fit too.
        if (OnlineFubenMap.Instance.IsToldHere && maps.isOnlineleFuben() && maps.m_PreMapID == dataBase.m_MapId)
        {
            OnlineFubenMap.FinishSoon(enPworldMapType.enPworldMapType_MainCity);
            return;
        }
        if (dataBase is OnlineMapData { isLocalChangeLine: true })
        {
            // The scene stays; only the others are exchanged.
            ActorManager.Instance.DestroyOtherPlayer();
            ActorManager.Instance.DestroyAllActorByType(ActorManager.NPCType);
            // No scene is loaded for a change of line, so both events are queued here to end the
            // switch.
            EventSys.Instance.AddEvent(Event.EndCreateScene, 1);
            EventSys.Instance.AddEvent(Event.ChangeStateFinish);
            return;
        }
        // Type and ID must both match. The map is then current already, and reporting the end of
        // the scene's creation is enough.
        if (maps.CurrentMapType == dataBase.m_MapType && maps.CurrentMapID == dataBase.m_MapId)
        {
            EventSys.Instance.AddEvent(Event.EndCreateScene, 1);
            return;
        }
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.wait_ui_window, false);
        if (maps.IsSceneKept)
        {
            // Only the scene's name is brought up to date; no change of state is queued.
            GameStateMgr.Instance.m_sceneName = GameStateMgr.Instance.GetSceneNameByState(EGameStateType.MainCityState, dataBase.m_MapFileName);
            return;
        }
        EventSys.Instance.AddEvent(Event.ChangeGameState, EGameStateType.MainCityState, dataBase.m_MapFileName);
    }

    public override void HandleCreatSceneEnd()
    {
        base.HandleCreatSceneEnd();
        ShowMainScreen();
        RideMatchSys.Instance.CheckNeedOpenShowGameTips();
        WeaponKingSys.Instance.ReLoginAndReconnectToWeaponKingCamp();
        PVPSys.Instance.ShowEvilTips(PVPSys.ShowEvilTipsSource.switchMap);
    }

    public override void PreWarm()
    {
        base.PreWarm();
        TimeProfiler.BeginTimer(BagTiming);
        TarvoWindowMgr.Instance?.PreWarmWindow(TarvoWindowEnum.packsack_main_ui_window, false);
        TimeProfiler.EndTimerAndLog(BagTiming);
        foreach (var window in s_preWarmed)
        {
            TarvoWindowMgr.Instance?.PreWarmWindow(window, false);
        }
        // The limit is exclusive: at level 9 the window is not prepared, at level 10 it is.
        if (CAccMgr.Instance.Level > GeneralsLevel)
        {
            TarvoWindowMgr.Instance?.PreWarmWindow(TarvoWindowEnum.CardSys_ui_window, false);
        }
        if (isFirstEnterMainCity)
        {
            isFirstEnterMainCity = false;
            OfferDownload();
        }
    }

    public override LoseWindowConfig GetLoseWindowConfig(LoseCause cause, int spend_time_1, int spend_time_2)
    {
        var config = base.GetLoseWindowConfig(cause, spend_time_1, spend_time_2);
        if (cause != LoseCause.GetKilled)
        {
            return config;
        }
        // Placed at index 0, before the offers that the base has added, so the safe place heads
        // the list.
        config.buttonConfigs.Insert(0, new()
        {
            title = TextData.GetText(EnumText.ET_BackToSafety),
            clickAction = ReviveSys.Instance.ReviveInSafeZone,
            reviveType = RevieType.Safe_Revive,
        });
        NameKiller(config);
        return config;
    }

    /// <summary>Says which player has felled the hero, if one has.</summary>
    internal static void NameKiller(LoseWindowConfig config)
    {
        // Without a player as killer the general text of the base remains.
        if (PVPSys.Instance.GetPvPKiller() is { } killer)
        {
            config.subTitle = TextData.GetText(DefeatedByText, killer.name);
            // The test for the title also passes when the hero wears none, as comparing null gives
            // false and that is negated. A killer's title 12 is shown to a hero with 11 or none;
            // for one with 12 the text is empty.
            config.touxianStr = DescribeTitle(killer);
        }
    }

    /// <summary>The title of someone who outranks the hero; empty for others.</summary>
    private static string DescribeTitle(SceneActor killer) =>
        CPlayerTitleSys.GetResChengHaoByID(killer.attributeComponent.scenePlayerData?.m_titleID ?? -1) is { } title
            && !(CPlayerTitleSys.Instance.GetCurEquipTitle()?.m_resData.ID >= title.ID)
            ? TextData.GetText(TitleText, BaseUI.GetChengHaoQualityColor(title.degree) + title.name) : "";

    /// <summary>A small edition begins to fetch the rest.</summary>
    private static void OfferDownload()
    {
        // Nothing is offered once the package is ready. The iOS prepublish edition goes by the
        // player's level; any other needs the ConfigFetched state and a connection that is not
        // Wi-Fi.
        if (!StreammingPackageSys.IsStreammingPackageReady()
            && (Version.Instance.CheckiOSPrePublishSmallPack()
                ? CAccMgr.Instance.Level >= StreammingPackageSys.downloadLimitLevel
                : StreammingPackageSys.Instance.CurrentState == StreammingPackageState.ConfigFetched && !NetworkReachabilitySys.Instance.IsWifi))
        {
            ResourceAccessLimitSys.Instance.CheckGeneralAccessAndTipIfNot(true);
        }
    }
}
