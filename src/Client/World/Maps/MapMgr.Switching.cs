namespace Client;

/// <summary>
/// Ways to other maps, and to other places of the same one. Each ends at the <see cref="MapBase.Enter"/> of a kind of map, or with the
/// hero put elsewhere when map and server stay the same.
/// </summary>
public sealed partial class MapMgr
{
    private const int DeepestMap = 1011201;
    private const int InWarText = 2600006;
    private const int TownGate = 10000;
    private const double GuardSeconds = 3;

    /// <summary>The way to another map; null when the hero just is where he is.</summary>
    private Journey? _journey;

    /// <summary>After a lost line he asks to be let in again where he stands; null at any other time.</summary>
    private Journey? _return;

    /// <summary>The number of the server's last order.</summary>
    private int _order;

    /// <summary>The hero stands where no server knows him.</summary>
    private bool _isLost;

    /// <summary>The request for a map that is under way. Another one waits for its answer, but no longer than three seconds.</summary>
    public CS_CMD m_isSendingCMD => (_return ?? _journey)?.Request ?? Journey.Idle;

    public bool CanSendMapReq => m_ChangeMapEnd && m_timeSec.Value <= 0 && !IsWaitingForMap;

    /// <summary>The hero still stands where he was, but asks to be let in elsewhere.</summary>
    public bool IsSettingOut => _journey is { At: Journey.Stage.Asked };

    private bool IsWaitingForMap =>
        CheckIsChangeMapCmd(m_isSendingCMD) && Clock.RealTime - (_return ?? _journey)!.AskedAt <= GuardSeconds;

    private bool IsOnTheWay => _journey is { IsUnderWay: true } || CheckIsChangeMapCmd(m_isSendingCMD);

    /// <summary>Whether a request takes the hero to another map.</summary>
    public static bool CheckIsChangeMapCmd(CS_CMD command) => command is CS_CMD.CS_LOGIC_CMD_AREA_ADDR or CS_CMD.CS_AREA_CMD_ENTER
        or CS_CMD.CS_AREA_CMD_TPWORLD_ENTER or CS_CMD.CS_AREA_CMD_FOLLOWER_ENTER or CS_CMD.CS_AREA_CMD_GUILD_TERRITORY_ENTER
        or CS_CMD.CS_AREA_CMD_RIVAL_BATTLE_ENTER or CS_CMD.CS_LOGIC_CMD_HORSE_RACE_REQUEST or CS_CMD.CS_LOGIC_CMD_HORSE_RACE_ENTER_MAP
        or CS_CMD.CS_LOGIC_CMD_PWORLD_START or CS_CMD.CS_LOGIC_CMD_TOWER_START;

    /// <summary>
    /// Carries out an order of the server as soon as the hero can follow it: when he has arrived, has been told no, or is back on his feet.
    /// A later order takes its place.
    /// </summary>
    public void GoWhenReady(Action go)
    {
        var order = ++_order;
        WhenFree(
            () =>
            {
                // Whatever he wanted to do at the end of a way that he has never begun.
                EndJourney(false);
                go();
            },
            () => order != _order);
    }

    /// <summary>Follows the answer to the hero's own wish. When it was late, he may hang on a zipline by now.</summary>
    public void GoAtOnceOrWhenReady(Action go)
    {
        if (CanSwitchMap())
        {
            go();
        }
        else
        {
            GoWhenReady(go);
        }
    }

    /// <summary>Waits until the hero can set out; not beyond his signing out, nor when it has become pointless.</summary>
    /// <param name="go">What he does then.</param>
    /// <param name="isOver">It has become pointless.</param>
    /// <param name="walks">He needs his feet for it, while a journey also takes the fallen along.</param>
    public void WhenFree(Action go, Func<bool>? isOver = null, bool walks = false)
    {
        var hero = CAccMgr.Instance.RID;
        TimerSys.Instance.AddWaitUntilEvent(
            () =>
            {
                if (!IsOver())
                {
                    go();
                }
            },
            () => IsOver() || (!IsOnTheWay && HandleLoadingWindow.m_loadingOver && CanSendMapReq && CanSwitchMap() && !IsHeldByWar
                && !(walks && ActorManager.Instance.GetHeroActor() is { StateType: ActorStateType.Dead })));

        bool IsOver() => hero != CAccMgr.Instance.RID || isOver?.Invoke() == true;
    }

    /// <summary>What the server has ordered last is no longer wanted.</summary>
    public void ForgetOrder() => _order++;

    /// <summary>The next map request need not wait for the answer to the last one.</summary>
    public void ResetSendingCMD()
    {
        _return = null;
        _journey?.Request = Journey.Idle;
    }

    /// <summary>Takes the player to another map, or without one to the map that he returns to.</summary>
    /// <param name="mapInfo">Where to.</param>
    /// <param name="endCreateCallBack">Called when the map is ready.</param>
    /// <param name="force">Whatever the rules say.</param>
    public void GoToMap(EnterMapInfo? mapInfo, Action? endCreateCallBack, bool force) => SetOut(mapInfo, IfThere(endCreateCallBack), force);

    /// <param name="told">Learns once whether the hero is there.</param>
    internal void SetOut(EnterMapInfo? mapInfo, Action<bool>? told, bool force)
    {
        if (mapInfo != null && !CanEnterMap(mapInfo))
        {
            Log.Error($"MapMgr.GotoMap Error: Can not Enter this Map, MapID is {mapInfo.mapID}, MapType is {mapInfo.mapType}");
            told?.Invoke(false);
            return;
        }
        if (mapInfo != null && !CanLoad(mapInfo.mapID))
        {
            told?.Invoke(false);
            return;
        }
        if (CheckCanLocalTrans(mapInfo))
        {
            LocalTrans(mapInfo!, told);
            return;
        }
        if (!MapSwitchRule.Instance.CheckSwitchMap(mapInfo, force))
        {
            told?.Invoke(false);
            return;
        }
        if (IsOnTheWay)
        {
            Log.Info($"The way to {mapInfo?.mapID} is dropped: another one has begun.");
            told?.Invoke(false);
            return;
        }
        BeginJourney(told);
        if (mapInfo == null)
        {
            GoToOnlineMap(null, true, false, force);
            return;
        }
        if (mapInfo.mandate && !EnterAgain(mapInfo))
        {
            EndJourney(false);
            return;
        }
        if (IsSingle(mapInfo.mapType))
        {
            MutexSys.Instance.ResolveSysMutex(mapInfo.intentFlag | MutexFlag.SingleFuben, () => KindOf(mapInfo)?.Enter(mapInfo));
        }
        else
        {
            GoToOnlineMap(mapInfo, true, false, force);
        }
        m_isDiGong = mapInfo.mapID == DeepestMap;
    }

    /// <summary>Takes the player to where a way between maps ends.</summary>
    public void GoToMap(int transmitID, Action? endCreateCallBack) => GoToMap(transmitID, "", -1, endCreateCallBack);

    public void GoToMap(int transmitID, string ip, int port, Action? endCreateCallBack) => GoToMap(transmitID, ip, port, IfThere(endCreateCallBack));

    /// <param name="told">Learns once whether the hero is there.</param>
    internal void GoToMap(int transmitID, string ip, int port, Action<bool>? told)
    {
        Log.Info($"MapMgr GotoMap tranID:{transmitID}");
        if (TableLoader.Instance.Find<Restran>(transmitID) is not { } way)
        {
            told?.Invoke(false);
            return;
        }
        Possition place = new() { dir = way.rotY };
        place.Set(new(way.posX, way.posY, way.posZ));
        if (FindMap(way.arriveMapID) == null)
        {
            Log.Error($"map is null:{way.arriveMapID}");
            told?.Invoke(false);
            return;
        }
        if (!CanLoad(way.arriveMapID))
        {
            told?.Invoke(false);
            return;
        }
        if (way.arriveMapID != CurrentMapID && !TaskSys.Instance.IsSendingHero)
        {
            TaskSys.Instance.EndRun();
        }
        SetOut(new(way.arriveMapID, place) { enterGuildId = GuildSys.Instance.GetSelfGuildID(), ip = ip, port = port }, told, false);
    }

    public void GoToMap(int sceneMapId, Vector3 pos, Vector3 rot, Action? endCreateCallBack, MutexFlag intent, int enterGuildId)
    {
        Possition place = new() { dir = (int)rot.Y };
        place.Set(pos);
        EnterMapInfo wish = new(sceneMapId, place) { enterGuildId = enterGuildId > 0 ? enterGuildId : GuildSys.Instance.GetSelfGuildID(), intentFlag = intent };
        GoToMap(wish, endCreateCallBack, false);
    }

    /// <summary>Takes the hero to an NPC, wherever he lives.</summary>
    public void GoToNpc(int npcID)
    {
        if (TableLoader.Instance.Find<ResNPC>(npcID) is not { } npc)
        {
            return;
        }
        // The menu would hide where he goes.
        EventSys.Instance.AddEventNow(Event.CloseAllFunc);
        void Walk() => TaskSys.Instance.GotoTaskNpc(npcID, -1, null);
        if (npc.sceneID == CurrentMapID)
        {
            Walk();
        }
        else if (FindMap(npc.sceneID)?.sceneTranID.FirstOrDefault() is > 0 and var way)
        {
            Teleport(isDone =>
            {
                if (isDone)
                {
                    GoToMap(way, Walk);
                }
            });
        }
        BaseUI.AddNavTarget(npc.name, "");
    }

    /// <summary>Travels to a safe place of a map and walks on from there.</summary>
    public void GoToMapBySafeTran(int mapID, Vector3 pos, Action<bool>? endNavCallBack, float stopDis, SceneNavType type, bool playTransAnim) =>
        GoToMapBySafeTran(mapID, pos, "", -1, endNavCallBack, stopDis, type, playTransAnim);

    public void GoToMapBySafeTran(
        int mapID, Vector3 pos, string ip, int port, Action<bool>? endNavCallBack, float stopDis, SceneNavType type, bool playTransAnim)
    {
        SceneNavRequest request = new(pos, endNavCallBack, stopDis, type);
        void Walk() => EventSys.Instance.AddEvent(Event.DORNIK2_PlayerGotoPos, request);
        if (mapID == CurrentMapID && IsCurrentServer(ip, port))
        {
            if (TaskSys.Instance.m_isCurrentTaskUseFeiXie && ActorManager.Instance.GetHeroActor() is { } hero
                && TaskSys.Instance.CheckFeiXieDistanceRight(pos, hero.viewComponent.position))
            {
                Jump(request);
            }
            else
            {
                Walk();
            }
            return;
        }
        var map = CurrentMapIsOnlion ? FindMap(mapID) : null;
        var isTooHigh = map?.levelLimit > CAccMgr.Instance.Level;
        if (isTooHigh)
        {
            BaseUI.ShowLevelTips((int)EnumText.ET_PlaceLevelTooLow, map!.levelLimit);
        }
        if (isTooHigh || map?.sceneTranID.FirstOrDefault() is not (> 0 and var way))
        {
            endNavCallBack?.Invoke(false);
            return;
        }
        void Arrive(bool isThere)
        {
            if (isThere)
            {
                Walk();
            }
            else
            {
                endNavCallBack?.Invoke(false);
            }
        }
        void Travel(bool isReady)
        {
            if (isReady)
            {
                GoToMap(way, ip, port, Arrive);
            }
            else
            {
                Arrive(false);
            }
        }
        if (playTransAnim && mapID != CurrentMapID)
        {
            Teleport(Travel);
        }
        else
        {
            Travel(true);
        }
    }

    /// <summary>Walks to the safe place of the current map.</summary>
    public void GoToCurMapSafeTran(Action<bool>? endNavCallBack)
    {
        if (FindMap(CurrentMapID)?.sceneTranID.FirstOrDefault() is { } id && TableLoader.Instance.Find<Restran>(id) is { } way)
        {
            GoToMapBySafeTran(CurrentMapID, new(way.posX, way.posY, way.posZ), endNavCallBack, 0.5f, SceneNavType.Manual, true);
        }
    }

    /// <summary>Leaves a level or a battle for the open map before it.</summary>
    public void ExitCurMap(Action? endCreateCallBack)
    {
        if (IsOnTheWay)
        {
            var last = m_curEnterMapData;
            WhenFree(() => ExitCurMap(endCreateCallBack), () => last != m_curEnterMapData);
            return;
        }
        if (m_LastMapType == enPworldMapType.enPworldMapType_GuildLord || GetOnlineMapTypeByID(m_PreMapID) == enPworldMapType.enPworldMapType_GuildLord)
        {
            ReturnToTerritory(endCreateCallBack);
            return;
        }
        if (CurrentMapIsOnlion)
        {
            GoToMap(null, endCreateCallBack, true);
            return;
        }
        var place = isSinglePlot() ? PlaceOf(ActorManager.Instance.GetHeroActor()) : null;
        GoToMap(new() { pos = place }, endCreateCallBack, true);
    }

    /// <summary>The common end of all ways to maps that players share.</summary>
    /// <param name="mapInfo">Where to; null for where the player returns to.</param>
    /// <param name="needLocalTrans">Puts the hero elsewhere when map and server stay the same.</param>
    /// <param name="needLoad">Enters the map even if it is the current one.</param>
    /// <param name="force">Whatever the rules say.</param>
    public void GoToOnlineMap(EnterMapInfo? mapInfo, bool needLocalTrans, bool needLoad, bool force)
    {
        if (mapInfo != null && !CanEnterMap(mapInfo))
        {
            EndWish(false);
            return;
        }
        mapInfo ??= new();
        mapInfo.mapID = mapInfo.mapID == -1 ? m_PreMapID : mapInfo.mapID;
        mapInfo.pos ??= m_PrePossition;
        if (mapInfo.mapID == -1 || mapInfo.pos == null || !CanLoad(mapInfo.mapID))
        {
            EndWish(false);
            return;
        }
        if (DebugMapLog)
        {
            Log.Info($"GoToOnlineMap m_PrePossition x = {mapInfo.pos.x}y = {mapInfo.pos.y}z = {mapInfo.pos.z}");
        }
        mapInfo.mapType = GetOnlineMapTypeByID(mapInfo.mapID);
        if (needLoad || !CheckCanLocalTrans(mapInfo))
        {
            if (KindOf(mapInfo) is { } map && MapSwitchRule.Instance.CheckSwitchMap(mapInfo, force))
            {
                map.Enter(mapInfo);
            }
            else
            {
                EndWish(false);
            }
        }
        else if (needLocalTrans)
        {
            LocalTrans(mapInfo);
        }
    }

    /// <summary>Whether the hero may set out now.</summary>
    public bool CanEnterMap(EnterMapInfo mapInfo)
    {
        var isAtWar = IsHeldByWar && mapInfo.mapID != CurrentMapID;
        if (!isAtWar && CanSwitchMap())
        {
            return true;
        }
        if (isAtWar)
        {
            BaseUI.ShowTips(InWarText);
        }
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.newteam_affirm_ui_window, false);
        return false;
    }

    /// <summary>Nobody escapes from a fight on a guild's grounds.</summary>
    private bool IsHeldByWar => IsInGuildLord() && PVPSys.Instance.m_IsPVPState;

    public bool CanSwitchMap() => ActorManager.Instance?.GetHeroActor() is not { } hero || hero.StateType switch
    {
        ActorStateType.Idle or ActorStateType.Move or ActorStateType.Skill or ActorStateType.Damage or ActorStateType.Dead
            or ActorStateType.Victory => true,
        ActorStateType.UnControl => hero.attributeComponent.IsRideMount || MountSys.Instance.SharedMountOwnerId != 0,
        _ => false,
    };

    /// <summary>The place is on the current map and the current server, so that the hero is only put elsewhere.</summary>
    public bool CheckCanLocalTrans(EnterMapInfo? mapInfo) =>
        mapInfo != null && CurrentMapID != -1 && CurrentMapID == mapInfo.mapID && CurrentMapType != enPworldMapType.enPworldMapType_UnKnow
        && CurrentMapType == mapInfo.mapType && IsCurrentServer(mapInfo.ip, mapInfo.port)
        && (!IsInGuildLord() || (mapInfo.enterGuildId > 0 && mapInfo.enterGuildId == GuildLordMap.Instance.NowGuildID));

    public void LocalTrans(EnterMapInfo mapInfo) => LocalTrans(mapInfo, EndWish);

    private void LocalTrans(EnterMapInfo mapInfo, Action<bool>? told)
    {
        if (mapInfo.pos is not { } place)
        {
            told?.Invoke(false);
            return;
        }
        m_LocalTransporting = true;
        TimerSys.Instance.AddFrameEvtByLeftFrame(() => m_LocalTransporting = false, 1);
        if (ActorManager.Instance.GetHeroActor() is not { } hero)
        {
            told?.Invoke(false);
            return;
        }
        hero.viewComponent.position = ActorViewComponent.Unburied(place.ToMetres());
        hero.viewComponent.EulerAngle = TarvoTools.UncompressMovEulerAngel(place.dir) with { X = 0, Z = 0 };
        told?.Invoke(true);
        TellPlace();
        if (mapInfo.mapType == enPworldMapType.enPworldMapType_GuildLord)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.primary_ui_window, true);
            TimerSys.Instance.AddTimerEventByLeftTime(() => MapBase.ContinueAutoTask(IsInMainCity()), 1);
        }
    }

    /// <summary>Asks the server to enter a map. The kinds call it with all that it takes.</summary>
    public void EnterMap(MapDataBase data)
    {
        if (IsOnTheWay)
        {
            Log.Info($"{m_isSendingCMD} is working");
            EndWish(false);
            return;
        }
        var journey = _journey is { At: Journey.Stage.Wished } wish ? wish : BeginJourney(null);
        (journey.At, journey.To) = (Journey.Stage.Asked, data);
        if (data.m_MapType == enPworldMapType.enPworldMapType_SingleArena || (IsSingle(data.m_MapType) && !CAccMgr.Instance.isRealUserInfo))
        {
            StartWithoutServer(data);
        }
        else if (IsSingle(data.m_MapType))
        {
            StartLevel(data);
        }
        else
        {
            RequestEnterMap((OnlineMapData)data);
        }
    }

    public static CS_CMD GetSingleCMD(enPworldMapType type) =>
        type == enPworldMapType.enPworldMapType_SingleClimbeTower ? CS_CMD.CS_LOGIC_CMD_TOWER_START : CS_CMD.CS_LOGIC_CMD_PWORLD_START;

    public static CSPackageBody GetSingleBody(MapDataBase data) => data.m_MapType switch
    {
        enPworldMapType.enPworldMapType_SingleClimbeTower => new() { towerStartReq = new() { layer = Math.Abs(data.m_MapId) } },
        enPworldMapType.enPworldMapType_SingleArena => new(),
        _ => new() { pworldStartReq = new() { mapID = data.m_MapId, mapType = (int)data.m_MapType } },
    };

    private static bool IsSingle(enPworldMapType type) => type is enPworldMapType.enPworldMapType_SingleFuben
        or enPworldMapType.enPworldMapType_SinglePlot or enPworldMapType.enPworldMapType_SingleArena
        or enPworldMapType.enPworldMapType_SingleClimbeTower or enPworldMapType.enPworldMapType_GuoGuanZhanJiang
        or enPworldMapType.enPworldMapType_SingleHorseRace or enPworldMapType.enPworldMapType_SingleJingZhou
        or enPworldMapType.enPworldMapType_Mystery;

    private static bool CanLoad(int mapID) =>
        FindMap(mapID) is not { } map || ResourceAccessLimitSys.Instance.CheckSceneAccessAndTipIfNot(map.clientFileName);

    /// <summary>The hero casts a teleport, and goes when it ends well.</summary>
    private static void Teleport(Action<bool> go) => ActorManager.Instance.GetHeroActor()?.SendActorComponentEvent(new PlayerTeleportEvent(go));

    internal static Action<bool>? IfThere(Action? go) => go == null ? null : isThere =>
    {
        if (isThere)
        {
            go();
        }
    };

    /// <summary>The scene begins to change, and nothing else may until it is there.</summary>
    internal void BeginLoading(MapDataBase data)
    {
        (_journey ?? BeginJourney(null)).At = Journey.Stage.Loading;
        IsSceneKept = isSinglePlot() && data.m_MapId == m_PreMapID
            && data.m_MapType is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine or enPworldMapType.enPworldMapType_GuildLord;
    }

    /// <summary>Takes the place of a journey that was only wished for, or is as good as over.</summary>
    private Journey BeginJourney(Action<bool>? told)
    {
        var last = _journey;
        var next = _journey = new(told);
        last?.Tell(false);
        return next;
    }

    private void EndJourney(bool isThere)
    {
        var over = _journey;
        _journey = null;
        over?.Tell(isThere);
    }

    /// <summary>Ends a journey for which nobody need be asked, or can be.</summary>
    internal void EndWish(bool isThere)
    {
        if (_journey is { At: Journey.Stage.Wished })
        {
            EndJourney(isThere);
        }
    }

    private bool IsOnTheWayTo(MapDataBase data) => _journey?.To == data;

    /// <summary>Patrons of some rank jump for nothing, others spend an item.</summary>
    private static void Jump(SceneNavRequest request)
    {
        void Go() => TaskSys.Instance.UseFeiXieToSpecificPos(request);
        if (VipSys.Instance.GetVipLv() >= ConstantsData.GetIntValue(EnumConstants.EC_FreeJumps))
        {
            Go();
        }
        else
        {
            PackSys.Instance.UseItem(TaskSys.XIAOFEIXIE_ID, Go, 1, null);
        }
    }

    /// <summary>What runs the map of a request; null, with a word to the player, when nothing does.</summary>
    private MapBase? KindOf(EnterMapInfo mapInfo)
    {
        var kind = GetInstanceByType(mapInfo.mapType);
        if (kind == null)
        {
            Log.Warning($"The map {mapInfo.mapID} can't be entered: nothing runs maps of the kind {mapInfo.mapType}.");
            BaseUI.ShowTips(EnumText.ET_LandClosed);
        }
        return kind;
    }

    /// <summary>Only the logic server knows where a territory is run, if it still is.</summary>
    internal static void AskForTerritory(Action<SCAreaEnterNotify> go, Action giveUp) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_GUILD_MAP_REQ, new() { guildAddrReq = new() { gid = GuildLordMap.Instance.NowGuildID } },
        answer =>
        {
            if (answer.body?.areaEnterNotify is { } order)
            {
                go(order);
            }
            else
            {
                giveUp();
            }
        },
        false,
        answer =>
        {
            if (CDealerCBOP.IsRefusal(answer))
            {
                giveUp();
            }
        },
        // Who comes back from a battle, and has no guild any more, has been told.
        needPopErrWindow: GuildLordMap.Instance.NowGuildID > 0 || Instance.CheckIsPublicMap());

    private void ReturnToTerritory(Action? endCreateCallBack) => AskForTerritory(
        order =>
        {
            EnterMapInfo territory = new(order.aid, order.pos)
            {
                ip = order.ip,
                port = order.port,
                identifyID = order.pword_id,
                mapType = enPworldMapType.enPworldMapType_GuildLord,
            };
            GoToMap(territory, endCreateCallBack, true);
        },
        () => GoHome(endCreateCallBack));

    /// <summary>A level that the player has to himself begins.</summary>
    private void Begin(SCPackage? answer, MapDataBase data)
    {
        // The hero of the prologue is only lent, and the one who is made after it is still to come.
        _isLost = !CAccMgr.Instance.isRealUserInfo;
        data.successCallBack?.Invoke(answer, data);
        SetCurrentMap(data.m_MapId, data.m_MapType, false);
        if (data is OnlineMapData copy)
        {
            CurrentLevelID = copy.identifyID;
        }
    }

    private bool IsCurrentServer(string ip, int port) => (ip.Length == 0 || ip == CurrentNetIP) && (port == -1 || port == CurrentPort);

    /// <summary>Enters the current map where the hero stands; false without a hero.</summary>
    private bool EnterAgain(EnterMapInfo mapInfo)
    {
        if (PlaceOf(ActorManager.Instance.GetHeroActor()) is not { } place)
        {
            Log.Error("GoToMap Hero Actor Is NULL!");
            return false;
        }
        mapInfo.mapID = CurrentMapID;
        mapInfo.mapType = CurrentMapType;
        mapInfo.mandate = false;
        mapInfo.pos = place;
        CurrentMapInstance?.Enter(mapInfo);
        return true;
    }

    private void StartWithoutServer(MapDataBase data)
    {
        WhenReady(() =>
        {
            if (!IsOnTheWayTo(data))
            {
                return;
            }
            Begin(null, data);
            if (data.m_MapType == enPworldMapType.enPworldMapType_SingleArena)
            {
                MapNetSys.Instance.CloseConnect();
            }
        });
    }

    private void StartLevel(MapDataBase data)
    {
        _journey!.Request = GetSingleCMD(data.m_MapType);
        CNetSys.Instance.SendNetMsg(
            m_isSendingCMD, GetSingleBody(data),
            answer =>
            {
                if (!IsOnTheWayTo(data))
                {
                    return;
                }
                ResetSendingCMD();
                MapNetSys.Instance.CloseConnect();
                if (data.m_MapType is enPworldMapType.enPworldMapType_SingleFuben or enPworldMapType.enPworldMapType_Mystery)
                {
                    CurrentLevelID = data.m_MapId;
                }
                var isTower = data.m_MapType == enPworldMapType.enPworldMapType_SingleClimbeTower;
                if (isTower)
                {
                    LuaRootSys.Instance.GetLuaSystem("ClimbeTowerSys")?.CallLuaFunc("SetSelecLayer", WrapSys.ClimbeTowerSys_curSelectTowerID);
                }
                Begin(answer, data);
                if (!isTower)
                {
                    DropItemSys.Instance.InitDataFromServer(answer, DropItemInitMode.singleFuben);
                }
            },
            false,
            answer => GiveUp(answer, data));
    }

    /// <summary>The one end of a journey that can't be made. The hero stays where he is; who is nowhere yet learns why.</summary>
    private void GiveUp(SCPackage answer, MapDataBase data)
    {
        if (!IsOnTheWayTo(data))
        {
            data.failedCallBack?.Invoke(answer, data);
            return;
        }
        var mustReEnter = _journey!.HasLostLine;
        EndJourney(false);
        data.failedCallBack?.Invoke(answer, data);
        // The server has not heard of his steps since he asked.
        TellPlace();
        if (CDealerCBOP.IsRefusal(answer) && (CurrentMapID == -1 || _isLost))
        {
            // Without a reason he at least reads what to do.
            var reason = answer.head!.errno;
            GameStateMgr.Instance.OnLoadFailed(TextData.GetText(reason == (int)CS_ERRNO.COMMON_UNDEFINED ? (int)CS_ERRNO.ERRNO_AREA_ID_ERROR : reason));
        }
        else if (CDealerCBOP.IsRefusal(answer) && mustReEnter)
        {
            ReEnterMap(null);
        }
    }

    /// <summary>The place where the hero was, or to which he wants to return, is no more.</summary>
    internal void GoHome(Action? endCreateCallBack = null)
    {
        _isLost = true;
        if (GetOnlineMapTypeByID(m_PreMapID) != enPworldMapType.enPworldMapType_MainCity && TableLoader.Instance.Find<Restran>(TownGate) is { } gate)
        {
            Possition place = new() { dir = gate.rotY };
            place.Set(new(gate.posX, gate.posY, gate.posZ));
            (m_PreMapID, m_PrePossition) = (gate.arriveMapID, place);
        }
        var last = m_curEnterMapData;
        WhenFree(
            () =>
            {
                BeginJourney(IfThere(endCreateCallBack));
                GoToOnlineMap(null, false, true, true);
            },
            () => last != m_curEnterMapData);
    }

    /// <summary>The first map waits for the systems that only the game proper needs.</summary>
    private static void WhenReady(Action go)
    {
        if (GameRoot.Instance is { m_initSysDone: false } root)
        {
            root.StartInitNeedSys(go);
        }
        else
        {
            go();
        }
    }
}
