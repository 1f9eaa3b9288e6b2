namespace Client;

/// <summary>
/// Knows where the player is: the current map, its kind and the area server that runs it, and the way back. This file holds the state and
/// tells the kinds what happens; the others answer questions about the current map (Questions), take the player elsewhere (Switching) and
/// deal with area servers (Area).
/// </summary>
[RegisterSystem(typeof(MapMgr), isInitNeed: true)]
public sealed partial class MapMgr : TCoreSystem<MapMgr>, IInitializeable, IResetable, IUpdateable, IFixedUpdateable
{

    /// <summary>The switch under way leads into the deepest place of the game, which has music of its own.</summary>
    public static bool m_isDiGong;

    /// <summary>The player has folded the small map away.</summary>
    public bool m_isMiniMapFolded;

    private readonly List<MapTrigger> m_mapTriggers = [];
    private enPworldMapType m_CurrentMapType;
    private int m_CurrentMapID = -1;
    private bool m_LocalTransporting;

    public List<MapBase> mapList { get; } = [];

    public enPworldMapType CurrentMapType => m_CurrentMapType;

    /// <summary>-1 without a map.</summary>
    public int CurrentMapID => m_CurrentMapID;

    /// <summary>The dungeon, or the server's id of this very copy of the map; -1 for neither.</summary>
    public int CurrentLevelID { get; set; } = -1;

    /// <summary>An area server runs the current map.</summary>
    public bool CurrentMapIsOnlion { get; internal set; }

    /// <summary>What runs the current map; null without one.</summary>
    public MapBase? CurrentMapInstance => GetInstanceByType(CurrentMapType);

    /// <summary>Where the area server of the current map is; empty without one.</summary>
    public string CurrentNetIP { get; private set; } = "";

    public int CurrentPort { get; private set; } = -1;

    /// <summary>The server has moved the player to another line of the same map.</summary>
    public bool LocalChangeLine { get; private set; }

    /// <summary>Writes to the log where the player enters.</summary>
    public bool DebugMapLog { get; set; }

    /// <summary>The name that the small map shows.</summary>
    public string nowShowStrMapName { get; set; } = "";

    /// <summary>The level that the account was in when it signed in.</summary>
    public int m_FirstEnterFubenMap { get; set; } = -1;

    /// <summary>False while the scene changes: what the server tells of others is kept until the hero has arrived.</summary>
    public bool m_ChangeMapEnd => _journey is not { At: Journey.Stage.Loading };

    /// <summary>The hero has come back from a phase of the story to where it was played: the scene stayed, and so does he.</summary>
    public bool IsSceneKept { get; private set; }

    /// <summary>The hero is being put elsewhere on the same map.</summary>
    public bool IsLocalTransporting => m_LocalTransporting;

    /// <summary>The open map, and the place on it, that the player returns to; -1 and none without one.</summary>
    public int m_PreMapID { get; set; } = -1;

    public Possition? m_PrePossition { get; set; }

    /// <summary>How the camera looked at the hero when he left town.</summary>
    public Vector3 m_DefaltCamAngles { get; set; } = new(41, -136, 0);

    public float m_DefaltCamDistance { get; set; }

    public VisualType m_DefaltVisualType { get; set; }

    public enPworldMapType m_LastMapType { get; private set; }

    /// <summary>The window of the treasure hunt is to be shown.</summary>
    public bool ShowXunBaoWin { get; private set; }

    /// <summary>The timer that goes on with the task; 0 for none.</summary>
    public int CurContinueTaskTimer { get; set; }

    /// <summary>An area server has been reached since the game was started.</summary>
    public bool IsFirstMapConnected { get; private set; }

    /// <summary>The hero has stood in town since he signed in.</summary>
    private bool HasArrived { get; set; }

    /// <summary>The town is being loaded again because the player wants it to look different.</summary>
    public bool QualitySetNow
    {
        get => _journey is { IsReload: true };
        set => _journey?.IsReload = value;
    }

    public void Init()
    {
        var net = CNetSys.Instance;
        net.RegisterMsgHandler(CS_CMD.SC_AREA_CMD_ENTER_NOTIFY, ChangeNextMapBySer);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_ACROSS_PVP_ENTER_NOTIFY, GoToKuafuPVPBySer);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_ACROSS_PVP_STOP_NOTIFY, ForgetFight);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_END, ForgetFight);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_RANDOM_BATTLE_ENTER_BATTLE_PUSH, GoRandBattleBySer);
        var events = EventSys.Instance;
        events.AddHandler(Event.EndCreateScene, HandleEndCreateScene);
        events.AddHandler(Event.ChangeStateFinish, HandleChangeStateFinish);
        events.AddHandler(Event.PlayerLoginToSvr, HandleLogin);
        events.AddHandler(Event.EnterMainCityAfterLogin, () =>
        {
            HasArrived = true;
            LeaveRock();
        });
        events.AddHandler(Event.ManualChangeQuality, ReloadCurMapInQualitySetStatus);
        m_DefaltCamDistance = ConstantsData.GetValue(EnumConstants.Camera_FixedVisualNormalDistance);
        mapList.AddRange(
        [
            MainCityMap.Instance, SinglePlotMap.Instance, SingleFubenMap.Instance, SingleArenaMap.Instance, OnlineFubenMap.Instance, PVPMap.Instance,
            GuildLordMap.Instance, SingleClimbeTowerMap.Instance, RideMatchMap.Instance, WeaponKingWaitingMap.Instance, WeaponKingMeleeMap.Instance,
            WeaponKingOneOnOneMap.Instance, JingZhouWaitMap.Instance, JingZhouMap.Instance, SingleJingZhouMap.Instance, DongkuWaitMap.Instance,
            GuildCityBattleMap.Instance, AcrossBossMap.Instance,
        ]);
        mapList.ForEach(map => map.Init());
    }

    /// <summary>The player signed out.</summary>
    public void Reset()
    {
        HasArrived = false;
        m_CurrentMapType = enPworldMapType.enPworldMapType_UnKnow;
        m_CurrentMapID = -1;
        m_curEnterMapData = null;
        (CurrentNetIP, CurrentPort) = ("", -1);
        _isLost = m_isDiGong = m_isMiniMapFolded = false;
        nowShowStrMapName = "";
        EndJourney(false);
        MapBase.ForgetMusic();
        _return = null;
        FollowCamera.m_VisualType = VisualType.FreeVisual;
        // The next hero's way leads to his own guild.
        var territory = GuildLordMap.Instance;
        (territory.NowGuildID, territory.NowGuildName, territory.NowGuildMountLevel) = (0, "", 0);
    }

    public void Update() => CurrentMapInstance?.Update();

    public void FixedUpdate()
    {
        for (var i = m_mapTriggers.Count - 1; i >= 0; i--)
        {
            // A trigger that fires may lead to another map, which takes all others away.
            if (i < m_mapTriggers.Count && m_mapTriggers[i] is var trigger && trigger.CheckFire())
            {
                m_mapTriggers.Remove(trigger);
            }
        }
    }

    /// <summary>The one object of a kind; null for kinds that don't exist.</summary>
    public MapBase? GetInstanceByType(enPworldMapType type) => type switch
    {
        enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine => MainCityMap.Instance,
        enPworldMapType.enPworldMapType_OnlienFuben or enPworldMapType.enPworldMapType_RandomBattle => OnlineFubenMap.Instance,
        enPworldMapType.enPworldMapType_GuildLord => GuildLordMap.Instance,
        enPworldMapType.enPworldMapType_GuildCityBattle => GuildCityBattleMap.Instance,
        enPworldMapType.enPworldMapType_DongkuWaiting => DongkuWaitMap.Instance,
        enPworldMapType.enPworldMapType_SingleFuben => SingleFubenMap.Instance,
        enPworldMapType.enPworldMapType_SinglePlot => SinglePlotMap.Instance,
        enPworldMapType.enPworldMapType_SingleArena => SingleArenaMap.Instance,
        enPworldMapType.enPworldMapType_SingleClimbeTower => SingleClimbeTowerMap.Instance,
        enPworldMapType.enPworldMapType_GuoGuanZhanJiang => GuoGuanMap.Instance,
        enPworldMapType.enPworldMapType_HorseRace => RideMatchMap.Instance,
        enPworldMapType.enPworldMapType_SingleHorseRace => SingleRideMatchMap.Instance,
        enPworldMapType.enPworldMapType_SingleJingZhou => SingleJingZhouMap.Instance,
        enPworldMapType.enPworldMapType_JingzhouWaiting => JingZhouWaitMap.Instance,
        enPworldMapType.enPworldMapType_Jingzhou => JingZhouMap.Instance,
        enPworldMapType.enPworldMapType_Mystery => MysteryMap.Instance,
        enPworldMapType.enPworldMapType_WeaponKingWaiting => WeaponKingWaitingMap.Instance,
        enPworldMapType.enPworldMapType_WeaponKingTangle => WeaponKingMeleeMap.Instance,
        enPworldMapType.enPworldMapType_WeaponKingArena => WeaponKingOneOnOneMap.Instance,
        enPworldMapType.enPworldMapType_PVP => PVPMap.Instance,
        enPworldMapType.enPworldMapType_AcrossBoss => AcrossBossMap.Instance,
        _ => null,
    };

    /// <summary>Makes a map the current one. The kinds learn what is over.</summary>
    public void SetCurrentMap(int mapID, enPworldMapType mapType, bool isOnline)
    {
        ShowFPS.m_openLowFPSCheck = false;
        if (mapID != CurrentMapID || mapType != CurrentMapType)
        {
            EventSys.Instance.AddEventNow(Event.BeginEnterMap, mapID, mapType);
            CurrentMapInstance?.LeaveMap();
        }
        LeaveLastMap(mapType);
        (m_CurrentMapID, CurrentMapIsOnlion) = (mapID, isOnline);
        DidSetCurrentMap();
    }

    /// <summary>Tells the kind of the last map first that his kind is over, then that the map is.</summary>
    private void LeaveLastMap(enPworldMapType next)
    {
        m_LastMapType = CurrentMapType;
        var last = GetInstanceByType(m_LastMapType);
        if (next != m_LastMapType)
        {
            EventSys.Instance.AddEventNow(Event.BeginEnterDiffrentTypeMap, m_LastMapType, next);
            last?.LeaveMapByType(m_LastMapType);
        }
        m_CurrentMapType = next;
        SceneActorShowCtrlSys.Instance?.Reset();
        last?.LeaveMapByID(CurrentMapID, false);
        ClearMapTriggers();
    }

    public void DidSetCurrentMap()
    {
        var hero = ActorManager.Instance?.GetHeroActor();
        if (hero?.StateType == ActorStateType.Zipline)
        {
            // The answer to his wish to come here was late. The rope is left behind.
            hero.GoIdle();
        }
        hero?.SendActorComponentEvent(default(MapChangeEvent));
    }

    /// <summary>Keeps the description of something until the hero has arrived.</summary>
    public void SaveSceneData(SceneObjectData data) => CurrentMapInstance?.SaveSceneData(data);

    public SceneObjectData? GetSceneDataByID(long rid) => CurrentMapInstance?.GetSceneDataByID(rid);

    public void DestroySceneDataByID(long rid) => CurrentMapInstance?.DestroySceneDataByID(rid);

    public void SetCurMapPvpSetting(MapPvPSetting setting)
    {
        if (CurrentMapInstance is { } map)
        {
            map.m_pvpSetting = setting;
        }
    }

    public void SetXunBaoWinState(bool show) => ShowXunBaoWin = show;

    /// <summary>Adds a trigger, unless it fires at once.</summary>
    public void AddMapTrigger(MapTrigger trigger)
    {
        if (!trigger.CheckFire() && !m_mapTriggers.Contains(trigger))
        {
            m_mapTriggers.Add(trigger);
        }
    }

    public void RemoveMapTrigger(MapTrigger trigger) => m_mapTriggers.Remove(trigger);

    public void ClearMapTriggers() => m_mapTriggers.Clear();

    public void StopCurContinueTaskTimer()
    {
        if (CurContinueTaskTimer != 0)
        {
            TimerSys.Instance.RemoveTimerEvt(CurContinueTaskTimer);
            CurContinueTaskTimer = 0;
        }
    }

    /// <summary>Enters the town again, so that it is loaded as the player wants it to look now.</summary>
    public void ReloadCurMapInQualitySetStatus()
    {
        if (!IsInMainCity())
        {
            return;
        }
        // The next map is loaded as the player wants it anyway.
        var here = m_curEnterMapData;
        WhenFree(Reload, () => here != m_curEnterMapData);
    }

    private void Reload()
    {
        BeginJourney(null).IsReload = true;
        EnterMapInfo again = new(CurrentMapID, PlaceOf(ActorManager.Instance?.GetHeroActor())) { mapType = GetOnlineMapTypeByID(CurrentMapID) };
        GetInstanceByType(again.mapType)?.Enter(again);
    }

    /// <summary>The server has let the player in again: the kind must take the map for another one, or it would not load it.</summary>
    public void SetCurMapInQualitySetStatus(OnlineMapData data, SCPackage msg)
    {
        CurrentMapInstance?.LeaveMapByID(CurrentMapID, true);
        ClearMapTriggers();
        var (id, type) = (CurrentMapID, CurrentMapType);
        (m_CurrentMapID, m_CurrentMapType) = (-1, enPworldMapType.enPworldMapType_UnKnow);
        data.successCallBack?.Invoke(msg, data);
        (m_CurrentMapID, m_CurrentMapType) = (id, type);
        HeadObjectSys.Instance?.SetNameShowType();
    }

    private void HandleEndCreateScene()
    {
        if (!m_ChangeMapEnd)
        {
            _journey!.At = Journey.Stage.Arriving;
        }
        CurrentMapInstance?.PreWarm();
        CurrentMapInstance?.HandleCreatSceneEnd();
    }

    private void HandleChangeStateFinish()
    {
        if (_journey is { At: Journey.Stage.Arriving })
        {
            EndJourney(true);
            if (IsSceneKept)
            {
                // He may have walked on since he asked to be let in.
                TellPlace();
            }
        }
        CurrentMapInstance?.ChangeMapEnd();
    }

    /// <summary>
    /// Who has signed out where nobody can walk, or where a rock lies by now, finds himself beside it, or else at the gate. Legs climb a little
    /// more than paths do, so he may just stand on a doorstep.
    /// </summary>
    private void LeaveRock()
    {
        const float Beside = 4;
        var here = m_curEnterMapData;
        TimerSys.Instance.AddWaitUntilEvent(
            () =>
            {
                if (here != m_curEnterMapData || !IsInMainCity() || ActorManager.Instance.GetHeroActor() is not { viewComponent: var view }
                    || TableLoader.Instance.Find<Restran>(FindMap(CurrentMapID)?.sceneTranID.FirstOrDefault() ?? 0) is not { } gate)
                {
                    return;
                }
                Vector3 exit = new(gate.posX, gate.posY, gate.posZ);
                if (NavMesh.CanReach(view.position, exit))
                {
                    return;
                }
                if (NavMesh.WayInto(exit, view.position, Beside) is { } place)
                {
                    view.position = place;
                    TellPlace();
                }
                else
                {
                    GoToMap(gate.ID, null);
                }
            },
            () => NavMesh.IsReady || here != m_curEnterMapData);
    }

    private void HandleLogin()
    {
        (m_CurrentMapID, m_CurrentMapType) = (-1, enPworldMapType.enPworldMapType_UnKnow);
        (CurrentNetIP, CurrentPort) = ("", -1);
        // A sign-in that was given up would still lead into the game.
        MapNetSys.Instance.CloseConnect();
        m_curEnterMapData = null;
        // The new session counts its requests from the start, and owes nothing to the last one.
        (m_CurLogicNetEnterSeq, m_timeSec.Value, _return) = (0, 0, null);
        EndJourney(false);
    }
}
