namespace Client;

/// <summary>
/// The way onto a map that players share: ask the logic server which area server runs it, connect there, ask to enter, and make the map
/// current. Also the way back after a lost connection, and switches that the server orders.
/// </summary>
public sealed partial class MapMgr
{
    private const int GoBackText = 990001003;

    private readonly TimeCount m_timeSec = new(false);
    private int m_CurLogicNetEnterSeq;

    /// <summary>Leads back into the fight about which the player is asked.</summary>
    private Action? _wayBack;

    /// <summary>How the hero came to where he is, or was last, on an area server.</summary>
    private OnlineMapData? m_curEnterMapData;

    /// <summary>How one asks an area server to enter a kind of map.</summary>
    public static CS_CMD GetOnlineCMD(enPworldMapType type) => type switch
    {
        enPworldMapType.enPworldMapType_GuildLord => CS_CMD.CS_AREA_CMD_GUILD_TERRITORY_ENTER,
        enPworldMapType.enPworldMapType_OnlienFuben => CS_CMD.CS_AREA_CMD_TPWORLD_ENTER,
        enPworldMapType.enPworldMapType_PVP => CS_CMD.CS_AREA_CMD_RIVAL_BATTLE_ENTER,
        enPworldMapType.enPworldMapType_HorseRace => CS_CMD.CS_LOGIC_CMD_HORSE_RACE_ENTER_MAP,
        enPworldMapType.enPworldMapType_WeaponKingWaiting or enPworldMapType.enPworldMapType_WeaponKingTangle
            or enPworldMapType.enPworldMapType_WeaponKingArena => CS_CMD.CS_AREA_CMD_WEAPON_OF_KING_ENTER,
        enPworldMapType.enPworldMapType_JingzhouWaiting when JingZhouBattleSys.Instance.GetCurJingZhouType() == JingZhouBattleType.GuildJingZhou =>
            CS_CMD.CS_AREA_CMD_GVG_WAIT_ENTER,
        enPworldMapType.enPworldMapType_Jingzhou when JingZhouBattleSys.Instance.GetCurJingZhouType() == JingZhouBattleType.NormalJingZhou =>
            CS_CMD.CS_AREA_CMD_JINGZHOU_ENTER,
        enPworldMapType.enPworldMapType_Jingzhou when JingZhouBattleSys.Instance.GetCurJingZhouType() == JingZhouBattleType.GuildJingZhou =>
            CS_CMD.CS_AREA_CMD_GVG_ENTER,
        enPworldMapType.enPworldMapType_GuildCityBattle => CS_CMD.CS_AREA_CMD_CITY_BATTLE_ENTER,
        enPworldMapType.enPworldMapType_RandomBattle => CS_CMD.CS_AREA_CMD_RANDOM_BATTLE_ENTER,
        enPworldMapType.enPworldMapType_AcrossBoss => CS_CMD.CS_AREA_CMD_ACROSS_BOSS_ENTER,
        _ => MountSys.Instance is { SharedMountOwnerId: > 0 } ? CS_CMD.CS_AREA_CMD_FOLLOWER_ENTER : CS_CMD.CS_AREA_CMD_ENTER,
    };

    /// <summary>Asks where the area server is, unless that is known. Not more than once a second: a journey that comes too soon waits.</summary>
    public void RequestEnterMap(OnlineMapData data)
    {
        if (m_timeSec.Value > 0)
        {
            TimerSys.Instance.AddTimerEventByLeftTime(() => AskForAddress(data), (float)m_timeSec.Value);
        }
        else
        {
            AskForAddress(data);
        }
    }

    private void AskForAddress(OnlineMapData data)
    {
        if (!IsOnTheWayTo(data))
        {
            return;
        }
        m_timeSec.Value = 1;
        if (data.ip.Length > 0 && data.port != -1)
        {
            ConnectMapSrv(data.ip, data.port, data);
            ResetSendingCMD();
            return;
        }
        _journey!.Request = CS_CMD.CS_LOGIC_CMD_AREA_ADDR;
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_AREA_ADDR, new() { areaAddr = new() { area_id = data.m_MapId, area_line = data.area_line } },
            answer =>
            {
                if (!IsOnTheWayTo(data))
                {
                    return;
                }
                ResetSendingCMD();
                if (answer is not { head.seq: var seq, body.areaAddr: { } server } || seq < m_CurLogicNetEnterSeq)
                {
                    GiveUp(answer, data);
                    return;
                }
                m_CurLogicNetEnterSeq = seq;
                (data.ip, data.port) = (server.ip, server.port);
                ConnectMapSrv(server.ip, server.port, data);
            },
            false,
            answer => GiveUp(answer, data));
    }

    public void ConnectMapSrv(string ip, int port, OnlineMapData data)
    {
        if (MapNetSys.Instance is not { } net)
        {
            return;
        }
        if (net.CheckIsConnected() && !net.m_canSendMsg)
        {
            net.CloseConnect();
        }
        // Who stays on the line is still known where he stands.
        _journey?.HasLostLine |= !net.CheckIsConnected() || ip != CurrentNetIP || port != CurrentPort;
        if (!net.CheckIsConnected())
        {
            net.CreateConnect(ip, port, isConnected =>
            {
                if (isConnected)
                {
                    IsFirstMapConnected = true;
                    EnterMapStart(data);
                }
            });
        }
        else if (ip == CurrentNetIP && port == CurrentPort)
        {
            EnterMapStart(data);
        }
        else
        {
            // The old server may refuse or be gone: the hero leaves it all the same.
            net.SendMsgToPVPSrv(CS_CMD.CS_AREA_CMD_QUIT, new(), ChangeServer, ChangeServer, needErrowWindow: false);
        }

        void ChangeServer(SCPackage left)
        {
            if (!net.m_canSendMsg)
            {
                // The player has signed out meanwhile.
                return;
            }
            net.CloseConnect();
            net.CreateConnect(ip, port, isConnected =>
            {
                if (isConnected)
                {
                    EnterMapStart(data);
                }
            });
        }
    }

    public void EnterMapStart(OnlineMapData data)
    {
        if (!IsOnTheWayTo(data))
        {
            return;
        }
        _journey!.Request = GetOnlineCMD(data.m_MapType);
        Log.Info($"Map CMD:{m_isSendingCMD}, aid:{data.identifyID}pos.dir:{data.m_pos?.dir}");
        // Once he is in, the server tells of those who come after him, and only once: somebody must listen by then.
        WhenReady(() => MapNetSys.Instance.SendMsgToPVPSrv(
            GetOnlineCMD(data.m_MapType), data.GetPackageBody(), answer => EnterMapStartCB(answer, data), answer => GiveUp(answer, data),
            isForceSend: true));
    }

    /// <summary>The area server lets the player in.</summary>
    public void EnterMapStartCB(SCPackage msg, OnlineMapData data)
    {
        if (!IsOnTheWayTo(data))
        {
            return;
        }
        ResetSendingCMD();
        SyncSys.Instance?.Reset();
        (CurrentNetIP, CurrentPort, m_curEnterMapData) = (data.ip, data.port, data);
        MapNetSys.Instance.m_canSendMsg = true;
        _isLost = false;
        if (MountSys.Instance is { SharedMountOwnerId: > 0 } mounts && GetOnlineCMD(data.m_MapType) != CS_CMD.CS_AREA_CMD_FOLLOWER_ENTER)
        {
            mounts.LeaveSeat();
        }
        if (QualitySetNow)
        {
            SetCurMapInQualitySetStatus(data, msg);
        }
        else
        {
            WhenReady(() =>
            {
                if (!IsOnTheWayTo(data))
                {
                    return;
                }
                data.successCallBack?.Invoke(msg, data);
                SetCurrentMap(data.m_MapId, GetOnlineMapTypeByID(data.m_MapId), true);
            });
        }
        CurrentLevelID = data.identifyID;
    }

    /// <summary>Enters the current map again after a lost connection. The scene stays, and who is there is created anew.</summary>
    public void ReEnterMap(Action? cb)
    {
        if (IsSettingOut)
        {
            _journey!.HasLostLine = true;
            return;
        }
        ActorManager.Instance?.DestroyOtherPlayer();
        SceneActorShowCtrlSys.Instance?.Reset();
        // While the scene still loads there is no hero yet, or he stands where he was before.
        var hero = m_ChangeMapEnd ? ActorManager.Instance?.GetHeroActor() : null;
        if (m_curEnterMapData is not { } data || !IsCurrent(data) || (PlaceOf(hero) ?? data.m_pos) is not { } place)
        {
            return;
        }
        if (DebugMapLog)
        {
            Log.Info($"ReEnterMap position x = {place.x}y = {place.y}z = {place.z}");
        }
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_GET_ROLE_POS, null, answer => ReEnter(data, answer.body?.getRolePos?.pos ?? place, cb), () => ReEnter(data, place, cb));
    }

    /// <summary>The server orders another map, or another line of the same one.</summary>
    public void ChangeNextMapBySer(SCPackage msg)
    {
        if (msg.body?.areaEnterNotify is not { } order)
        {
            return;
        }
        Log.Info($"Receive MapChangeOrder from Server \n AID:{order.aid} POS:{order.pos} PWORDID:{order.pword_id}\n IP:{order.ip} PORT:{order.port}");
        var type = GetOnlineMapTypeByID(order.aid);
        GoOrAsk(() =>
        {
            LocalChangeLine = order.aid == CurrentMapID && order.port != CurrentPort;
            ChangeMap(order.aid, order.pos, order.pword_id, order.ip, order.port, LocalChangeLine);
            if (type == enPworldMapType.enPworldMapType_OnlienFuben)
            {
                DropItemSys.Instance?.InitDataFromServer(msg, DropItemInitMode.onlineFuben);
            }
        }, type == enPworldMapType.enPworldMapType_AcrossBoss ? CS_CMD.CS_LOGIC_CMD_ACROSS_BOSS_QUIT : CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT_PWORLD);
    }

    public void ChangeNextMapBySer(int aid, Possition? pos, int pworld_id, string ip, int port, bool isLocalChangeLine) =>
        GoWhenReady(() => ChangeMap(aid, pos, pworld_id, ip, port, isLocalChangeLine));

    /// <param name="told">Learns whether the hero is there, once he has set out.</param>
    public void GoToOnlineMapBySer(int aid, Possition? pos, int pworld_id, string ip, int port, Action<bool>? told = null) => GoWhenReady(() =>
    {
        BeginJourney(told);
        GoToOnlineMap(new(aid, pos) { ip = ip, port = port, identifyID = pworld_id }, false, true, false);
    });

    /// <summary>A contest between players of several servers begins.</summary>
    public void GoToKuafuPVPBySer(SCPackage msg)
    {
        if (msg.body?.acrossPvpEnterNotify is { } order)
        {
            void Go() => GoToOnlineMap(new(order.aid, order.pos) { ip = order.ip, port = order.port }, false, false, false);
            // He looks for none himself: his leader has found one for them all.
            if (HasArrived && TeamSys.Instance is { m_IsTeamState: true, IsLeader: false } && TeamSys.ZhengBa?.GetLuaData("m_IsMatching") is not true)
            {
                AskToComeAlong(() => GoWhenReady(Go));
            }
            else
            {
                GoOrAsk(Go, CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_SET_CANCEL);
            }
        }
        var kind = TeamSys.IsMatching3v3 ? "3V3" : "1V1";
        DataEyeSys.Instance.SendCustomEvent("三国争霸" + kind);
        DataEyeSys.Instance.SendTarvoEventData("三国争霸", kind);
    }

    public void GoToKuafuPVPBySer(int aid, Possition? pos, string ip, int port) =>
        GoWhenReady(() => GoToOnlineMap(new(aid, pos) { ip = ip, port = port }, false, false, false));

    /// <summary>The server has found players to fight with.</summary>
    public void GoRandBattleBySer(SCPackage msg)
    {
        if (msg.body?.areaEnterNotify is not { } order)
        {
            return;
        }
        LuaRootSys.Instance.GetLuaSystem("BattleSys")?.CallLuaFunc("StopMatch");
        if (TableLoader.Instance.Find<tarvo_resource.OnlineMap>(order.pword_id) is not { } level)
        {
            Log.Error($"The server orders the battle {order.pword_id}, which no table knows.");
            return;
        }
        EnterMapInfo battle = new(level.scenemapID, order.pos)
        {
            ip = order.ip,
            port = order.port,
            identifyID = order.pword_id,
            mapType = enPworldMapType.enPworldMapType_RandomBattle,
        };
        GoWhenReady(() =>
        {
            if (CanEnterMap(battle))
            {
                OnlineFubenMap.Instance.EnterRandomBattle(order.ip, order.port, order.pword_id, order.aid, order.pos);
            }
        });
    }

    /// <summary>Who is silent comes along, as into a dungeon.</summary>
    private static void AskToComeAlong(Action go)
    {
        const int TitleText = 4036772, QuestionText = 1600687, Seconds = 5;
        var leader = TeamSys.Instance.TeamInfo!.leader;
        var question = TextData.GetText(QuestionText, TextMarkup.Defuse(TeamSys.Instance.GetTeamMateNameByRid(leader) ?? ""));
        HandleTimeErrorWindow.Invite(TextData.GetText(TitleText), question, Seconds, Answer, isSilenceYes: true);

        void Answer(bool? comes)
        {
            if (comes == true)
            {
                go();
            }
            else
            {
                ClientNotice.Instance.PVP3v3InviteReply(leader, 0);
                CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_SET_CANCEL, null, null);
            }
        }
    }

    /// <summary>An order that comes before the hero has arrived leads back into a fight during which the game was closed. He is asked.</summary>
    /// <param name="no">Tells the server, and so the others, that he doesn't come.</param>
    private void GoOrAsk(Action go, CS_CMD no)
    {
        if (HasArrived)
        {
            GoWhenReady(go);
            return;
        }
        var hero = CAccMgr.Instance.RID;
        _wayBack = go;
        TimerSys.Instance.AddWaitUntilEvent(
            () =>
            {
                if (IsHere())
                {
                    HandleErrorWindow.Call(TextData.GetText(GoBackText), () => GoWhenReady(go), () => CNetSys.Instance.SendNetMsg(no, null, null),
                        isWanted: () => _wayBack == go && CheckIsPublicMap());
                }
            },
            () => (HasArrived && HandleLoadingWindow.m_loadingOver) || !IsHere());

        bool IsHere() => CAccMgr.Instance.HasPlayer && CAccMgr.Instance.RID == hero;
    }

    /// <summary>It was decided without him.</summary>
    private void ForgetFight(SCPackage msg)
    {
        const int OverText = 2600007;
        _wayBack = null;
        if (HandleErrorWindow.IsAsked(TextData.GetText(GoBackText)))
        {
            BaseUI.ShowTips(OverText);
        }
    }

    private void ChangeMap(int aid, Possition? pos, int pworld_id, string ip, int port, bool isLocalChangeLine)
    {
        EnterMapInfo next = new(aid, pos);
        if (pworld_id != -1)
        {
            next.ip = ip;
            next.port = port;
            next.identifyID = pworld_id;
            next.isLocalChangeLine = isLocalChangeLine;
        }
        GoToOnlineMap(next, false, true, true);
    }

    /// <summary>Tells the server, and so the others, where the hero has been put.</summary>
    private static void TellPlace()
    {
        if (ActorManager.Instance.GetHeroActor() is { } hero)
        {
            hero.m_ActorCommandComponent.SendCommand(new SendMoveEvent(hero.viewComponent.forward, 0, true));
        }
    }

    private bool IsCurrent(OnlineMapData data) => CurrentMapID == data.m_MapId && CurrentMapType == data.m_MapType;

    private void ReEnter(OnlineMapData data, Possition place, Action? cb)
    {
        if (IsSettingOut)
        {
            // The server would take him back here.
            _journey!.HasLostLine = true;
            return;
        }
        if (data != m_curEnterMapData || !IsCurrent(data))
        {
            return;
        }
        var command = GetOnlineCMD(data.m_MapType);
        var back = _return = new(null) { Request = command };
        Log.Info($"ReConnMap, CMD:{command}, aid:{data.m_MapId}");
        MapNetSys.Instance.SendMsgToPVPSrv(
            command, data.GetPackageBody(place),
            answer =>
            {
                EndReturn();
                if (!IsCurrent(data))
                {
                    return;
                }
                data.reconnectSuccessCallBack?.Invoke(answer);
                data.createActorCallBack?.Invoke(answer);
                TellPlace();
                cb?.Invoke();
            },
            answer =>
            {
                EndReturn();
                if (CDealerCBOP.IsRefusal(answer) && IsCurrent(data))
                {
                    BaseUI.ShowTips(EnumText.ET_PlaceClosedNow);
                    GoHome();
                }
            },
            needErrowWindow: false);

        void EndReturn() => _return = _return == back ? null : _return;
    }
}
