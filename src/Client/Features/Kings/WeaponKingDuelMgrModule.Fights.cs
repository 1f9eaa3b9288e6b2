/*
 * Leads the hero through the duels: entering the map, waiting for a turn, fighting on a stage and
 * coming down to the yard. Each turn starts in InitDuelPlayers, which takes the groups from the
 * server, sets the times, finds the hero's stage and opponent and goes back to waiting. A fight
 * ends by a kill, through HandleKillPeople and LeaveStage, or by time, through OnServerPushDuelEnd
 * and ComeDown; ComeDownAtLast catches who is still up when the next turn comes. These paths share
 * m_isOnArena, IsGoOutOfArena and m_placeInYard.
 */
namespace Client;

// The pairs of a turn, their fights, and the way on and off the stages.
public sealed partial class WeaponKingDuelMgrModule
{
    /// <summary>Seconds in which the end of a fight is seen, and before the bracket comes.</summary>
    private const float EndPause = 3, BracketPause = 2;

    /// <summary>The hero has entered the map of the duels.</summary>
    public void InitDuelPlayers(SCWeaponOfKingEnter enter)
    {
        const int ShortenedText = 1600568;
        m_isOnArena = IsDuelFinish = false;
        m_isJumpState = enter.is_jump;
        // The pattern fails for a missing list as well as for an empty one.
        if (enter.list is not [var first, ..])
        {
            // Only the results are still to come.
            SetDuelFinishState();
            ShowBracket();
            EnableOrDisableSkill(true);
            return;
        }
        // Has to come before InitDuelPlayers, which reckons the times of the turn from
        // DuelBeginTime and m_JumpDuelState set here.
        if (enter.is_jump)
        {
            // Who comes back later than its first turn is told which that was.
            FixDuelTime((DuelState)(enter.turn > 0 ? enter.turn : first.type));
        }
        InitDuelPlayers(enter.list);
        if (m_isJumpState)
        {
            BaseUI.ShowTips(Text(ShortenedText, GetDuelStateLabel()));
        }
        ShowBracket();
        EnableOrDisableSkill(true);
        // Comes last because InitDuelPlayers sets the times and the stage that it reads, and
        // clears the flags that it may set again.
        HandleReEnterDuelTime();
    }

    /// <summary>
    /// One push can hold several deaths, and those that do not touch the hero are skipped. A death
    /// of his own counts as lost only with a killer other than 0, and then he becomes an onlooker.
    /// In the final no tip is shown.
    /// </summary>
    public void HandleKillPeople(SCWeaponOfKingUpdatePush push)
    {
        const int WonText = 1600549, LostText = 1600550;
        var (own, isFinal) = (CAccMgr.Instance.RID, m_nextDuelState == DuelState.Final);
        long? loser = null;
        foreach (var item in push.list)
        {
            var (hasLost, hasWon) = (item.rid == own && item.killer_rid is not 0, item.killer_rid == own);
            if (!hasLost && !hasWon)
            {
                continue;
            }
            loser = item.rid;
            WeaponKingPlayerState = hasLost ? PlayerState.OnLook : WeaponKingPlayerState;
            if (!isFinal)
            {
                BaseUI.ShowTips(Text(hasLost ? LostText : WonText, ActorOf(hasLost ? item.killer_rid : item.rid)?.name ?? "", GetDuelStateLabel()));
            }
        }
        // Others may fight on, on stages of their own.
        if (loser is not { } felled)
        {
            return;
        }
        ActorOf(felled)?.SendStateEvent(FailEvent.Default);
        // Set before the pause, so UpdateDuelArenaHp already treats the hero as off the stage when
        // LeaveStage calls it.
        IsGoOutOfArena = true;
        TimerSys.Instance.AddFrameEvtByLeftFrame(PVPSys.Instance.RefreshPVPCamp, 1);
        // True tells the listeners that the hero won.
        EventSys.Instance.AddEventNow(Event.WeaponKing_DuelStateFinish, felled != own);
        TimerSys.Instance.AddTimerEventByLeftTime(() => LeaveStage(felled), EndPause);
    }

    /// <summary>
    /// Where somebody comes down from his stage, seen from the first gate: further out than the residents stand there, and in each turn at a place of
    /// his own, as others may have stayed at theirs.
    /// </summary>
    internal static Vector3 PlaceInYard(DuelState turn, int group, int team)
    {
        const float Apart = 0.85f;
        const int FirstFree = 23;
        // 2 and 3 in the final, up to 16 to 31 in the first turn.
        var number = (1 << (int)turn) + ((group - 1) * 2) + team - 1;
        // Each number turns 2.4 radians further, close to the golden angle, and the root makes the
        // radius grow ever more slowly, which spreads the places evenly. Number 2 lies 0.85 * 5 =
        // 4.25 from the middle, number 31 about 6.25.
        var (x, z) = MathF.SinCos(number * 2.4f);
        return new Vector3(x, 0, z) * (Apart * MathF.Sqrt(FirstFree + number));
    }

    private void LeaveStage(long loser)
    {
        ActorOf(loser)?.SendStateEvent(IdleEvent.Default);
        // The pause is over by now, and the hero may have left the duels or be gone; then only the
        // loser is set upright again.
        if (m_parentInstance?.IsInWeaponKingDuel != true || Hero is not { } hero)
        {
            return;
        }
        ReviveSys.Instance.SetReviveState(hero, false);
        // Keeps ComeDownAtLast from bringing him down a second time when the next turn arrives.
        m_isOnArena = false;
        EventSys.Instance.AddEventNow(Event.WeaponKing_DuelOutofArena);
        EnableOrDisableSkill(true);
        TransferPlayerToOutside();
        UpdateDuelArenaHp();
        ReqOutOfArena();
        hero.SendActorComponentEvent(new ActorRemoveBuffEvent(ActorRemoveBuffEvent.ClearAllBuffFlag));
    }

    private static void ReqOutOfArena() => Send(CS_CMD.CS_AREA_CMD_WEAPON_OF_KING_DOWN_ARENA);

    /// <summary>With fewer fighters the tournament begins at a later turn, without a melee.</summary>
    private void FixDuelTime(DuelState first)
    {
        m_JumpDuelState = first;
        DuelBeginTime = Times.SignUpEnd;
        // The value of a turn is also the number of turns left from it to the final: a first turn
        // of value 3 gives three turns and the time after them.
        DuelFinishTime = DuelBeginTime + ((int)first * Times.DuelTurn) + Times.AfterDuels;
    }

    private void InitDuelWaittingTime()
    {
        // The number of turns already over. With a first turn of 3 and a next turn of 1, two are
        // over: the waiting ends two turns and DuelWait after the beginning, and the fight ends
        // after three turns.
        var before = (m_isJumpState ? (int)m_JumpDuelState : Turns) - (int)m_nextDuelState;
        DuelCurTurnWaittingTime = DuelBeginTime + (before * Times.DuelTurn) + Times.DuelWait;
        DuelCurTurnBattleTime = DuelBeginTime + ((before + 1) * Times.DuelTurn);
    }

    private void InitDuelPlayers(List<WeaponOfKingGroupItem> groups)
    {
        if (groups is not [var first, ..])
        {
            return;
        }
        // The first group speaks for all: its type is taken as the turn of the whole list. The
        // times below are reckoned from it.
        m_nextDuelState = (DuelState)first.type;
        InitDuelWaittingTime();
        RemoveDuelArenaHpItem();
        (m_opponent, m_arenaId, WeaponKingPlayerState) = (null, 0, PlayerState.OnLook);
        m_currentPlayers.Clear();
        foreach (var group in groups)
        {
            foreach (var (index, member) in group.members.Index())
            {
                m_currentPlayers.Add(Describe(group, member, ArenaState.Out));
                if (member.rid == CAccMgr.Instance.RID)
                {
                    // The hero's group has one or two members, so the opponent is the other index.
                    // Alone, he gets an empty PlayerInfo rather than null. The opponent is an
                    // object of its own, so later changes to the entries in m_currentPlayers do
                    // not reach it.
                    m_opponent = group.members.Count > 1 ? Describe(group, group.members[index == 0 ? 1 : 0], ArenaState.On) : new();
                    (WeaponKingPlayerState, m_arenaId) = (PlayerState.Duel, Times.PointOf(group.group_id, member.team));
                    // Worked out now and used when he comes down. A turn without him leaves the
                    // old place standing.
                    m_placeInYard = PlaceInYard(m_nextDuelState, group.group_id, member.team);
                }
            }
        }
        BeginWaiting();
        HandleShowArenaActorModel();

        static PlayerInfo Describe(WeaponOfKingGroupItem group, WeaponOfKingGroupMemberItem member, ArenaState state) => new()
        {
            rid = member.rid,
            ArenaId = group.group_id,
            playerState = PlayerState.Duel,
            campType = (CampType)member.team,
            arenaState = state,
        };
    }

    private void BeginWaiting()
    {
        WeaponKingDuelState = DuelState.Waitting;
        EventSys.Instance.AddEventNow(Event.WeaponKing_BeginDuelWaiting);
        // A new turn starts with these cleared; HandleReEnterDuelTime sets two of them again if
        // the fight is already on.
        m_IsEnterArena = m_IsDuelBegin = m_IsReqDuelOnline = false;
    }

    private void HandleShowArenaActorModel()
    {
        // ConvertAll copies the ids first, so a handler that changes m_currentPlayers does not
        // disturb the loop. Ids without an actor are passed over.
        foreach (var rid in m_currentPlayers.ConvertAll(player => player.rid).Prepend(m_opponent?.rid ?? 0))
        {
            if (rid != CAccMgr.Instance.RID && ActorOf(rid) is { } actor)
            {
                EventSys.Instance.AddEventNow(Event.WeaponKing_ShowActorModel, actor);
            }
        }
    }

    /// <summary>Who comes while a fight is on finds it so.</summary>
    private void HandleReEnterDuelTime()
    {
        // Still waiting, so the normal course of the turn will do the rest.
        if (DuelCurTurnWaittingTime > Now)
        {
            return;
        }
        // With at least 1 left of the fight he joins it, on his stage if he is one of the
        // fighters. With less, the turn counts as finished, provided the end of the tournament is
        // still at least 1 away.
        if (DuelCurTurnBattleTime - Now >= 1)
        {
            if (IsPlayerOnDuel)
            {
                m_isOnArena = m_IsEnterArena = true;
                HandleDuelPosition(m_arenaId);
            }
            m_IsDuelBegin = true;
            BeginDuel();
        }
        else if (DuelFinishTime - Now >= 1)
        {
            IsDuelFinish = true;
        }
    }

    private void BeginDuel()
    {
        const int BeginsText = 1600551;
        WeaponKingDuelState = m_nextDuelState;
        if (IsPlayerOnDuel)
        {
            // Must be false before UpdateDuelArenaHp below, which otherwise would take the fighter
            // for an onlooker.
            IsGoOutOfArena = false;
            EnableOrDisableSkill(false);
        }
        EventSys.Instance.AddEventNow(Event.WeaponKing_BeginDuel);
        BaseUI.ShowTips(Text(BeginsText, GetDuelStateLabel()));
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.encounter_list_ui_window, false);
        // Done before UpdateDuelArenaHp, which shows a bar only for players whose state is On.
        m_currentPlayers.ForEach(player => player.arenaState = ArenaState.On);
        PVPSys.Instance.RefreshPVPCamp();
        UpdateDuelArenaHp();
    }

    private void HandleDuelPosition(int id, Vector3 aside = default)
    {
        if (Hero is not { } hero)
        {
            return;
        }
        hero.SendStateEvent(IdleEvent.Default);
        // If no row has this id he stays where he is, but is still set idle and has his speed
        // reset. The offset is zero for a stage and his own place for the yard.
        if (TableLoader.Instance.Find<Restran>(id) is { } point)
        {
            hero.viewComponent.position = new Vector3(point.posX, point.posY, point.posZ) + aside;
            SendMovePkg(hero);
        }
        ReviveSys.Instance.ResetSpeedAdd();
    }

    private static void SendMovePkg(SceneActor hero)
    {
        // Only an actor that this client is authorized to move, and that is networked, reports its
        // jump.
        if (hero.IsAuthorizedActor && hero.attributeComponent.isSupportNetWork)
        {
            hero.m_ActorCommandComponent.SendCommand(new SendMoveEvent(hero.viewComponent.forward, 0, true));
        }
    }

    /// <summary>
    /// Uses the first gate of the duel map; without a config, map or gate the id falls back to 0.
    /// </summary>
    private void TransferPlayerToOutside() => HandleDuelPosition(
        MapMgr.FindMap(m_parentInstance?.WeaponKingActivityConfig?.DuelMapID ?? 0)?.sceneTranID.FirstOrDefault() ?? 0, m_placeInYard);

    private void UpdateDuelArenaHp()
    {
        foreach (var player in m_currentPlayers)
        {
            if (player.rid != CAccMgr.Instance.RID && ActorOf(player.rid) is { } actor)
            {
                // A fighter sees no bars of others while he is on his stage. Onlookers, and
                // fighters who have come down, see those of players who are still up.
                EventSys.Instance.AddEventNow(
                    Event.WeaponKing_UpdateArenaHp, actor, (!IsPlayerOnDuel || IsGoOutOfArena) && player.arenaState == ArenaState.On);
            }
        }
    }

    /// <summary>The time was up before one of the two was felled.</summary>
    private void OnServerPushDuelEnd(SCPackage package)
    {
        const int WonText = 1600570, LostText = 1600571;
        if (m_parentInstance?.IsInWeaponKingCampaign != true)
        {
            return;
        }
        // There is no pause as after a kill: he comes down at once, before the result is told.
        ComeDown();
        PVPSys.Instance.RefreshPVPCamp();
        var (own, isFinal, end) = (CAccMgr.Instance.RID, m_nextDuelState == DuelState.Final, package.body?.weaponOfKingDuelEndPush);
        if (end?.win == own && !isFinal)
        {
            BaseUI.ShowTips(Text(WonText));
        }
        var hasLost = end?.lose == own;
        if (hasLost && !isFinal)
        {
            BaseUI.ShowTips(Text(LostText, GetDuelStateLabel()));
        }
        EventSys.Instance.AddEventNow(Event.WeaponKing_DuelOutofArena);
        // Whoever is not named as the loser gets true here.
        EventSys.Instance.AddEventNow(Event.WeaponKing_DuelStateFinish, !hasLost);
        if (Hero is { } hero)
        {
            ReviveSys.Instance.SetReviveState(hero, false);
            hero.SendActorComponentEvent(new ActorRemoveBuffEvent(ActorRemoveBuffEvent.ClearAllBuffFlag));
        }
    }

    private void ComeDown()
    {
        // Cleared so that ComeDownAtLast does nothing later. Unlike LeaveStage, this way down
        // sends the server no request.
        m_isOnArena = false;
        IsGoOutOfArena = true;
        EnableOrDisableSkill(true);
        TransferPlayerToOutside();
    }

    /// <summary>No end of a duel is told to who had no opponent, or came back only after it. His stage is needed all the same.</summary>
    private void ComeDownAtLast()
    {
        // Still true only if neither LeaveStage nor ComeDown has run since he went up.
        if (m_isOnArena)
        {
            ComeDown();
        }
    }

    private void OnServerPushPeopleOutOfArena(SCPackage package)
    {
        if (package.body?.weaponOfKingDownArenaPush is not { } push)
        {
            return;
        }
        // FindAll makes a new list of the same objects, so the change reaches m_currentPlayers. It
        // is noted even when the player has no actor here.
        m_currentPlayers.FindAll(player => player.rid == push.rid).ForEach(player => player.arenaState = ArenaState.Out);
        if (ActorOf(push.rid) is { } actor)
        {
            ReviveSys.Instance.SetReviveState(actor, false);
            EventSys.Instance.AddEventNow(Event.WeaponKing_UpdateArenaHp, actor, false);
            PVPSys.Instance.RefreshPVPCamp(actor);
        }
    }

    private void HandleChangeDuelState(SCPackage package)
    {
        // A push without groups, or whose first group has type 0, is ignored.
        if (m_parentInstance?.IsInWeaponKingCampaign == true && package.body?.weaponOfKingTeamChange is { list: [{ type: not 0 }, ..] groups })
        {
            // Goes before InitDuelPlayers, which overwrites m_placeInYard with the place for the
            // next turn.
            ComeDownAtLast();
            InitDuelPlayers(groups);
            TimerSys.Instance.AddTimerEventByLeftTime(ShowBracket, BracketPause);
        }
    }

    /// <summary>The melee is over, or there was none: on to the duels.</summary>
    private void OnServerPushGroupDuelBattle(SCPackage package)
    {
        if (package.body is not { } body || m_parentInstance?.IsInWeaponKingCampaign != true)
        {
            return;
        }
        IsDuelFinish = false;
        // The camera's values become the map's defaults before the states are switched.
        var (maps, events) = (MapMgr.Instance, EventSys.Instance);
        (maps.m_DefaltCamAngles, maps.m_DefaltCamDistance, maps.m_DefaltVisualType) =
            (FollowCamera.m_OriginEulerAngles, FollowCamera.m_OriginDistanceToTarget, FollowCamera.m_VisualType);
        events.AddEventNow(Event.WeaponKing_SwitchState, WeaponKingEvent.EnterMeleeFinish, null);
        events.AddEventNow(Event.WeaponKing_SwitchState, WeaponKingEvent.EnterDuelWaiting, null);
        // Sent after both switches, so that the waiting state is in place when the message
        // arrives.
        events.AddEventNow(Event.WeaponKing_SendMsgToState, body.weaponOfKingDuelInfo, null);
        Hero?.SendActorComponentEvent(default(ActorRefreshSkillEvent));
        Hero?.SendActorComponentEvent(new ClearAttackEvent(true, -1));
        events.AddEventNow(Event.WeaponKing_ResetEncounterState);
    }
}
