/*
 * Leads the hero through the tournament with a state machine, from signing up over melee and duels
 * to the end, and moves him between the maps. InitFSM describes the stages. Events fire
 * transitions, HandleEnter acts on arrival in a stage, and HandleMessage takes news that arrives
 * during one. Both end in ChangeMap when a new area is given. After a lost connection the server
 * is asked where the hero belongs, and the machine is first sent back to None, from where the
 * stages can be entered directly. m_fsm, _staysAway and _wayBack carry the state between these
 * steps.
 */
using WeaponKingActivity;
using static Client.WeaponKingEvent;
using static Client.WeaponKingState;
using ActState = Client.WeaponKingSyncStateModule.WeaponKingActivityState;

namespace Client;

// From stage to stage, and from map to map.
public sealed partial class WeaponKingSys
{
    private const int OtherWeaponText = 1600597, OverText = 4036724, CrowdLevel = 3;

    /// <summary>None before the hero's first arrival in town.</summary>
    private StateMachine<WeaponKingState, WeaponKingEvent>? m_fsm;

    /// <summary>The hero does not want to go back to the tournament that he has left.</summary>
    private bool _staysAway;

    /// <summary>The tournament to which the hero may go back; null when there is none any more.</summary>
    private SCWeaponOfKingDuelAddr? _wayBack;

    /// <summary>Leaves the tournament for where the hero came from.</summary>
    public void ExitWeaponKingMap()
    {
        // Switched off first, so that an answer still on its way cannot start a new
        // synchronisation while the hero is leaving.
        m_syncStateModule.DisableModule();
        MapMgr.Instance.ForgetOrder();
        // The quality, the duels and the stage are put back only in the callback, so the machine
        // keeps its stage until then.
        MapMgr.Instance.ExitCurMap(() =>
        {
            GiveQualityBack();
            m_duelMgrModule.SetWeaponKingFinishState();
            m_fsm?.Fire(QuitSuccess);
        });
    }

    /// <summary>Asks in which tournament the hero stands. In one of which he has lost sight he is asked whether he wants to go back.</summary>
    public void ReLoginAndReconnectToWeaponKingCamp()
    {
        // He may have left it by another way than its own.
        GiveQualityBack();
        // Each described stage except None has a way back to None for this event.
        m_fsm?.Fire(QuitSuccess);
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_PWORLD_INFO, null, ReloginSuccessfulCallBack, needPopErrWindow: false);
    }

    /// <summary>Who has stayed away from the tournament at which he looks now, and still has a place in it, is asked once more.</summary>
    public void AskForWayBack() => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_PWORLD_INFO, null,
        answer =>
        {
            // Asks only when the hero is outside and the server's place belongs to the tournament
            // at which he looks.
            if (!IsInWeaponKingCampaign && answer.body?.weaponOfKingPworldInfo?.king_type == (int)m_configType)
            {
                // Has to be cleared first, because ReloginSuccessfulCallBack returns at once while
                // it is set.
                _staysAway = false;
                ReloginSuccessfulCallBack(answer);
            }
        },
        needPopErrWindow: false);

    /// <summary>The client has lost its way: it begins anew where the server says that the hero belongs.</summary>
    public void SyncActivityState()
    {
        if (m_fsm is { CurrentStateId: not None })
        {
            // The stages lead only forwards, so DuelStart has no way to the melee. Through None
            // the machine can enter whichever one the server names.
            m_fsm.Fire(QuitSuccess);
            CNetSys.Instance.SendNetMsg(
                CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_PWORLD_INFO, null, ReconnectSuccessfulCallBack, ReconnectFailedCallBack, needPopErrWindow: false);
        }
    }

    private void _OnEnterMainCityAfterLogin()
    {
        // Comes before the registrations, so that the first push already finds a machine.
        InitFSM();
        var (logic, area) = (CNetSys.Instance, MapNetSys.Instance);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_UPDATE_PUSH, OnServerPushKillPeople);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_STATE_CHANGE, OnServerPushDuelStateChange);
        logic.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_WEAPON_OF_KING_BEGIN_PUSH, OnServerPushWeaponKingBegin);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_END_PUSH, OnServerPushWeaponKingEnd);
        logic.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_GET_DUEL_ADDR, OnServerPushGetDuelAddr);
        logic.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_PWORLD_INFO, OnServerTellsWhere);
        logic.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_WEAPON_OF_KING_ROLE_NUM_LESS_PUSH, OnServerPushWeaponKingSignUpFinish);
    }

    private void HandleSwitchState(WeaponKingEvent happened, object? state) => m_fsm?.Fire(happened, state);

    private void HandleSendMsg(object? news, WeaponKingState? wanted)
    {
        // News for one stage names it. News that several stages understand, such as a room, comes
        // without one.
        if (wanted is { } state)
        {
            m_fsm?.SendMsg(news, true, state);
        }
        else
        {
            m_fsm?.SendMsg(news);
        }
    }

    private void InitFSM()
    {
        // The local variable ties the callbacks below to this machine, even if m_fsm is replaced
        // later.
        var fsm = m_fsm = new();
        // Each row gives a stage, the activity it stands for on the server, and its ways out as
        // event and next stage. None has the most direct ways in, which coming back relies on.
        Describe(None, ActState.none, (SignUpStart, SignUp), (ApplySuccess, Applied), (BattleStart, Started), (BattleFinish, Finished),
            (EnterMeleeWaiting, MeleeWaiting), (EnterMeleeStart, MeleeStart), (EnterDuelStart, DuelStart));
        Describe(SignUp, ActState.init, (ApplySuccess, Applied), (BattleStart, Started), (BattleFinish, Finished),
            (EnterMeleeWaiting, MeleeWaiting), (EnterMeleeStart, MeleeStart), (EnterMeleeFinish, MeleeFinish), (QuitSuccess, None));
        Describe(Applied, ActState.enroll, (BattleStart, Started), (QuitSuccess, None),
            (EnterMeleeWaiting, MeleeWaiting), (EnterMeleeStart, MeleeStart), (EnterMeleeFinish, MeleeFinish));
        Describe(MeleeWaiting, ActState.enroll, (QuitSuccess, None), (EnterMeleeStart, MeleeStart), (EnterMeleeFinish, MeleeFinish));
        Describe(MeleeStart, ActState.mix, (QuitSuccess, None), (EnterMeleeFinish, MeleeFinish));
        // Null keeps the activity of the stage before: coming from MeleeStart it stays mix.
        Describe(MeleeFinish, null, (QuitSuccess, None), (EnterDuelWaiting, DuelWaiting));
        Describe(DuelWaiting, ActState.duel, (QuitSuccess, None), (EnterDuelStart, DuelStart), (EnterDuelFinish, DuelFinish));
        Describe(DuelStart, ActState.duel, (QuitSuccess, None), (EnterDuelFinish, DuelFinish));
        Describe(DuelFinish, ActState.duel, (QuitSuccess, None), (BattleFinish, Finished));
        Describe(Finished, null, (QuitSuccess, None), (Exit, None));
        fsm.Initialize(None);
        fsm.Start();

        void Describe(WeaponKingState state, ActState? activity, params (WeaponKingEvent Event, WeaponKingState Next)[] ways)
        {
            var described = fsm.In(state).ExecuteOnEnter(() =>
            {
                // Set before HandleEnter, so that what happens on entry already sees the new
                // activity.
                CurWeaponKingState = activity ?? CurWeaponKingState;
                HandleEnter(state, fsm.CurrentStateEvtParams);
            }).HandleMsgAction(message => HandleMessage(state, message));
            Array.ForEach(ways, way => described.On(way.Event).GoTo(way.Next));
        }
    }

    private void HandleEnter(WeaponKingState state, object? param)
    {
        // The type of the parameter decides too. Coming back fires EnterMeleeStart without a room,
        // so nothing happens here and ReconnectSuccessfulCallBack changes the map itself.
        switch (state, param)
        {
            case (SignUp, WeaponKingSignUpData data):
                RequestApply(data);
                break;
            case (SignUp, int series):
                // The herald knows only the kind of weapon.
                SetWeaponKingActivityType(ConfigType.WeaponKing);
                // The type is chosen beforehand, because the answer to the request writes
                // WeaponType into the configuration of the current type.
                RequestApply(new((int)ConfigType.WeaponKing, series));
                break;
            case (Applied, SCWeaponOfKingEnrollRsp answer):
                EnterPrepareScene(answer);
                break;
            case (MeleeStart, WeaponOfKingAreaInfo room):
                ChangeToMelee(room);
                break;
            // Whatever the parameter is, the windows are cleared; the map changes only if it is an
            // area.
            case (DuelStart, not null):
                TarvoWindowMgr.Instance?.ClearWindow();
                ChangeToDuel(param as WeaponOfKingAreaInfo);
                break;
            case (Finished, _):
                m_syncStateModule.DisableModule();
                break;
        }
    }

    private void HandleMessage(WeaponKingState state, object? message)
    {
        switch (state, message)
        {
            case (MeleeWaiting, WeaponOfKingAreaInfo room):
                // The room travels with the event, and HandleEnter changes the map with it on
                // entering MeleeStart.
                m_fsm?.Fire(EnterMeleeStart, room);
                ReportWeapon();
                break;
            case (MeleeStart, WeaponOfKingAreaInfo room):
                // The stage is already the right one, so only the map changes, and the hero keeps
                // his place on it.
                ChangeToMelee(room);
                break;
            case (MeleeStart, SCWeaponOfKingUpdatePush push):
                m_meleeMgrModule.HandleKillPeople(push);
                break;
            case (MeleeStart, List<WeaponOfKingGroupMemberItem> players):
                m_meleeMgrModule.UpdatePlayersCampInfo(players);
                break;
            case (MeleeStart, SCWeaponOfKingMixRank ranks):
                m_meleeMgrModule.HandleReceiveRankInfo(ranks);
                break;
            case (DuelWaiting, WeaponOfKingAreaInfo arena):
                m_fsm?.Fire(EnterDuelStart, arena);
                break;
            case (DuelStart, WeaponOfKingAreaInfo arena):
                ChangeToDuel(arena, MapMgr.PlaceOf(ActorManager.Instance.GetHeroActor()));
                break;
            case (DuelStart, SCWeaponOfKingUpdatePush push):
                m_duelMgrModule.HandleKillPeople(push);
                break;
        }
    }

    private static void ReportWeapon()
    {
        if (PSkillSys.GetSkillWeaponSeries(EquipSys.Instance.GetCurMainWeaponSet()) is { } series)
        {
            var choice = "选择" + series.WeaponName;
            DataEyeSys.Instance.SendCustomEvent(choice);
            DataEyeSys.Instance.SendTarvoEventData("兵器之王", choice);
        }
    }

    private void RequestApply(WeaponKingSignUpData? data)
    {
        // Signing up anew withdraws an earlier refusal to go back.
        _staysAway = false;
        if (data != null)
        {
            CNetSys.Instance.SendNetMsg(
                CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_ENROLL, new() { weaponOfKingEnroll = new() { king_type = data.weaponMode, series_id = data.weaponID } },
                answer =>
                {
                    WeaponType = data.weaponID;
                    // An answer without a body still leads to Applied, but then no waiting map is
                    // entered.
                    m_fsm?.Fire(ApplySuccess, answer.body?.weaponOfKingEnrollRsp);
                },
                failCallBack: () => m_fsm?.Fire(QuitSuccess), notConnectCB: () => m_fsm?.Fire(QuitSuccess));
        }
    }

    private void EnterPrepareScene(SCWeaponOfKingEnrollRsp answer)
    {
        // Without an area the hero stays where he is, and the picture keeps its quality.
        if (answer.area != null && WeaponKingActivityConfig is { } config)
        {
            MakePlain();
            ChangeMap(config.WaitMapID, answer.area, PlaceOn(config.WaitMapID, isRandom: true));
        }
    }

    private void ChangeToMelee(WeaponOfKingAreaInfo room)
    {
        if (WeaponKingActivityConfig is { } config)
        {
            ChangeMap(config.MeleeMapID, room, MapMgr.PlaceOf(ActorManager.Instance.GetHeroActor()));
        }
    }

    private void ChangeToDuel(WeaponOfKingAreaInfo? arena, Possition? place = null)
    {
        if (WeaponKingActivityConfig is { } config)
        {
            ChangeMap(config.DuelMapID, arena, place);
        }
    }

    private void ChangeMap(int mapId, WeaponOfKingAreaInfo? area, Possition? pos)
    {
        // Callers may pass null when they have no address; the hero then stays on his map.
        if (area != null)
        {
            ChangeMap(mapId, area.area_id, area.ip, area.port, pos);
        }
    }

    /// <param name="pos">Null for the first gate of the map.</param>
    private void ChangeMap(int mapId, int areaId, string ip, int port, Possition? pos)
    {
        SaveLastOnlineMapInfo();
        if (pos == null)
        {
            // Without the map or its gate there is no place to arrive at, so the change is given
            // up with a line in the log.
            if (MapMgr.FindMap(mapId) is not { } map)
            {
                Log.Error("map is null");
                return;
            }
            if (TableLoader.Instance.Find<Restran>(map.sceneTranID.FirstOrDefault()) is not { } gate)
            {
                Log.Error("scene tran is null");
                return;
            }
            pos = new();
            pos.Set(new(gate.posX, gate.posY, gate.posZ));
        }
        MapMgr.Instance.GoToOnlineMapBySer(mapId, pos, areaId, ip, port, isThere =>
        {
            // A failed way in gives back the quality and ends the stage. If the hero is already
            // inside, both stay, since he is still taking part.
            if (!isThere && !IsInWeaponKingCampaign)
            {
                GiveQualityBack();
                m_fsm?.Fire(QuitSuccess);
            }
        });
    }

    private void SaveLastOnlineMapInfo()
    {
        // Saved only from outside, so that going from room to room does not overwrite the place to
        // which he returns.
        if (!IsInWeaponKingCampaign)
        {
            MapBase.SaveLastMapInfo();
        }
    }

    /// <summary>A gate of the map; where there is none, the hero's own place.</summary>
    private static Possition? PlaceOn(int mapId, bool isRandom)
    {
        var gates = MapMgr.FindMap(mapId)?.sceneTranID ?? [];
        // With four gates a random choice gives index 0 to 3; otherwise it is the first. If no
        // gate is found for the id, the hero's own place serves.
        var id = gates.Count == 0 ? 0 : gates[isRandom ? Dice.Shared.Next(gates.Count) : 0];
        if (TableLoader.Instance.Find<Restran>(id) is not { } gate)
        {
            return MapMgr.PlaceOf(ActorManager.Instance.GetHeroActor());
        }
        Possition place = new() { dir = gate.rotY };
        place.Set(new(gate.posX, gate.posY, gate.posZ));
        return place;
    }

    private void ReconnectFailedCallBack() => ExitWeaponKingMap();

    private void ReconnectSuccessfulCallBack(SCPackage package)
    {
        if (package.body?.weaponOfKingPworldInfo is not { } info)
        {
            // Over while the hero was away.
            if (IsInWeaponKingCampaign)
            {
                // The server knows no place for him any more, so a hero who is still inside is led
                // out before the tip is shown.
                ExitWeaponKingMap();
            }
            BaseUI.ShowTips(OverText);
            return;
        }
        // Set before WeaponType, which is stored in the configuration of the chosen type. The
        // setter also enables the modules.
        WeaponKingConfigType = (ConfigType)(info.king_type);
        WeaponType = info.series_id;
        if (!HasWeaponOf(info))
        {
            return;
        }
        MakePlain();
        var map = info.mapID;
        // Fired without a parameter, so entering the stage does not change the map; the next line
        // does so with the server's address.
        SwitchWeaponKingStateByMapID(map);
        ChangeMap(map, info.area_id, info.ip, info.port, GetDstPosByMapID(map));
    }

    /// <summary>
    /// A map that belongs to no stage quits. The machine should stand in None here, since later
    /// stages lack some of these ways.
    /// </summary>
    private void SwitchWeaponKingStateByMapID(int mapId) => m_fsm?.Fire(mapId switch
    {
        400 or 700 => EnterMeleeStart,
        401 or 701 => EnterMeleeWaiting,
        421 or 721 => EnterDuelStart,
        _ => QuitSuccess,
    });

    /// <summary>
    /// The waiting and melee maps spread arrivals over their gates, while a duel uses the first
    /// gate.
    /// </summary>
    private static Possition? GetDstPosByMapID(int mapId) => mapId switch
    {
        400 or 401 or 700 or 701 => PlaceOn(mapId, isRandom: true),
        421 or 721 => PlaceOn(mapId, isRandom: false),
        _ => MapMgr.PlaceOf(ActorManager.Instance.GetHeroActor()),
    };

    /// <summary>Who has changed his weapon meanwhile stays away.</summary>
    private bool HasWeaponOf(SCWeaponOfKingDuelAddr info)
    {
        // Only the weapon tournament depends on the weapon in hand; in the other one this check
        // passes.
        var has = WeaponKingConfigType != ConfigType.WeaponKing || EquipSys.Instance.GetCurMainWeaponSet() == info.series_id;
        if (!has)
        {
            BaseUI.ShowTips(OtherWeaponText);
        }
        return has;
    }

    private void ReloginSuccessfulCallBack(SCPackage package)
    {
        const int QuestionText = 1600586, BackText = 1600587, StayText = 1600588, YesAndNo = 1;
        // Nothing is asked if the hero has refused before or the server has no place for him.
        if (_staysAway || package.body?.weaponOfKingPworldInfo is not { } info)
        {
            return;
        }
        (_wayBack, WeaponKingConfigType) = (info, (ConfigType)(info.king_type));
        if (!HasWeaponOf(info))
        {
            return;
        }
        var hours = CampaignConfig;
        // The question lapses as soon as _wayBack is no longer this place, for instance when the
        // server reports that there is none, or when the opening hours are over.
        Question question = new(TarvoWindowEnum.error_time_ui_window, Answer)
        {
            Text = GetWeaponKingText(QuestionText) ?? "",
            State = YesAndNo,
            IsWanted = () => _wayBack == info && hours != null && DailySys.Instance.IsInTime(hours),
        };
        // The window's texts are static fields, so they are written when the question is filled
        // in, not when it is created.
        question.Fill = _ =>
        {
            (HandleTimeErrorWindow.m_contentStr, HandleTimeErrorWindow.m_okBtnStr, HandleTimeErrorWindow.m_noBtnStr) =
                (question.Text, GetWeaponKingText(BackText), GetWeaponKingText(StayText));
            HandleTimeErrorWindow.m_needGrayOkBtn = true;
            HandleTimeErrorWindow.AnswerTo(question);
            return null;
        };
        QuestionSys.Instance.Ask(question);

        void Answer(bool? goesBack)
        {
            // Only a clear no counts as a refusal. Closing without an answer gives null and leaves
            // the way open for another question.
            _staysAway = goesBack == false;
            if (goesBack == true)
            {
                // Other activities are settled first and the map has to be ready. The place is
                // then asked for again, since the one in the question may have become stale.
                MutexSys.Instance.ResolveSysMutex(MutexFlag.WeaponKing, () => MapMgr.Instance.GoWhenReady(
                    () => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_PWORLD_INFO, null, ReconnectSuccessfulCallBack)));
            }
        }
    }

    private void OnServerPushKillPeople(SCPackage package)
    {
        if (package.body?.weaponOfKingUpdatePush is { } push)
        {
            // Names no stage, because both MeleeStart and DuelStart handle kills, each with its
            // own module.
            m_fsm?.SendMsg(push);
        }
    }

    private void OnServerPushDuelStateChange(SCPackage package) { }

    private void OnServerPushWeaponKingBegin(SCPackage package) { }

    private void OnServerPushGetDuelAddr(SCPackage package) { }

    /// <summary>The server also says by itself that there is no way back any more.</summary>
    private void OnServerTellsWhere(SCPackage package) => _wayBack = package.body?.weaponOfKingPworldInfo;

    /// <summary>First the duels are over, then come the results.</summary>
    private void OnServerPushWeaponKingEnd(SCPackage package)
    {
        const float Pause = 2;
        // The push comes in two forms: with results it opens the result window, and without them
        // it closes the duels.
        if (package.body?.weaponOfKingEndPush is { } results)
        {
            m_duelMgrModule.SetWeaponKingFinishState();
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.bingqi_result_ui_window, true, 0, parameters: results);
            return;
        }
        // The order matters: DuelStart has no way for BattleFinish, so DuelFinish has to be
        // reached first.
        EventSys.Instance.AddEventNow(Event.WeaponKing_SwitchState, EnterDuelFinish, null);
        EventSys.Instance.AddEventNow(Event.WeaponKing_SwitchState, BattleFinish, null);
        m_duelMgrModule.SetDuelFinishState();
        // The bracket follows two seconds later.
        TimerSys.Instance.AddTimerEventByLeftTime(m_duelMgrModule.ShowBracket, Pause);
    }

    private void OnServerPushWeaponKingSignUpFinish(SCPackage package)
    {
        const int TooFewText = 1600510, OkText = 1808;
        // Also makes an open question about going back lapse.
        _wayBack = null;
        m_syncStateModule.DisableModule();
        HandleErrorWindow.m_okStr = TextData.GetText(OkText);
        HandleErrorWindow.Tell(TextData.GetText(TooFewText), () =>
        {
            // Checked when the message is confirmed, as the hero may have left in the meantime.
            if (IsInWeaponKingCampaign)
            {
                ExitWeaponKingMap();
            }
        });
    }

    /// <summary>The picture is plainer for the crowd.</summary>
    private void MakePlain() => QualitySys.Instance.SetTempQuality(QualityLevel.Low, CrowdLevel, this);

    /// <summary>
    /// The setting is held under this object, so it has to be removed with the same one. Leaving,
    /// logging in again and a failed way in all come through here.
    /// </summary>
    private void GiveQualityBack() => QualitySys.Instance.RemoveTempQualitySet(this);
}
