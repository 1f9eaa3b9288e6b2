/*
 * Runs a battle as a state machine, from signing up through the fight to the result. Server pushes
 * and answers land in the On and Handle methods, which fire events into the machine; its enter and
 * exit actions then do the work of each stage. The people and scores of the fight live in
 * m_battleMgr, which is made anew when the battle state is entered. Init has to run before the
 * rest, and Reset ends the manager's life by stopping the machine and removing its handlers.
 * Derived kinds fill in the virtual steps.
 */
namespace Client;

/// <summary>
/// A kind of battle for Jing Province that the server holds: from signing up to the result. What the kinds have in common is here; they
/// override the steps that differ.
/// </summary>
public abstract partial class JingZhouBattleMgr
{
    /// <summary>
    /// The least time between two requests of AskForMissingPlayer.
    /// </summary>
    private const float AskAgainSeconds = 5;

    protected ActivityTimeMgr? m_activityTimeMgr;
    protected BattleInfoMgr? m_battleMgr;
    protected PrizeMgr m_prizeMgr = new();
    protected BattleTimesMgr m_battleTimesMgr = new();

    /// <summary>The calendar's own row.</summary>
    protected ResCampaign? m_activityCfgData;

    protected int m_battleMapID, m_waitMapID, m_waitMapIdentiy;
    protected enPworldMapType m_battleMapType, m_waitMpaType;
    protected StateMachine<JZState, JZEvent>? m_fsm;

    /// <summary>The last answer about the state.</summary>
    protected SCPackageBody? m_JingZhouInfo;

    protected BattleResult? m_result;
    /// <summary>
    /// The first is true just while Quietly runs and tells EndBattleState to report no result. The
    /// second remembers that Pause has stopped the game, so that a pause from elsewhere isn't
    /// lifted.
    /// </summary>
    private bool _leavesQuietly, _hasPaused;
    /// <summary>
    /// The lowest float makes the elapsed time huge, so the first request is never held back.
    /// </summary>
    private float _askedForPlayers = float.MinValue;

    /// <summary>The hours that the server has set.</summary>
    public ActiveTimeInfo? activeTimeInfo { get; set; }

    /// <summary>The room that the player was matched into, as the server told of it.</summary>
    public SCPackage? RoomInfo { get; protected set; }

    /// <summary>Who in that room has said that he is ready.</summary>
    public int m_ReadyNum { get; protected set; }

    /// <summary>
    /// Reads 1 until CountApplicants stores a number from the server.
    /// </summary>
    protected int m_appliedPlayers { get; set; } = 1;

    /// <summary>
    /// False before InitFSM has run and again after Reset has stopped the machine; Fire depends on
    /// it.
    /// </summary>
    protected bool HasStarted => m_fsm is { IsStarted: true };

    public void Init()
    {
        // Comes first, because the time manager below is built with the calendar row that this
        // step may set. The helpers are kept on a second call, whereas InitFSM builds a new
        // machine.
        InitStaticData();
        m_activityTimeMgr ??= new(m_activityCfgData, this);
        m_battleMgr ??= new(this);
        InitFSM();
        RegisterMsg();
    }

    public virtual void InitStaticData() { }

    public virtual void Update() { }

    public virtual void RegisterMsg() => EventSys.Instance.AddHandler(Event.SysResetEvt5AM, Reset5AM);

    public virtual void RequestCurrentState(NetMsgCallBack cb) { }

    /// <param name="notifyInitialized">Tell the windows.</param>
    /// <param name="showTips">Offer the way back to a battle under way.</param>
    public virtual void InitData(SCPackage msg, bool notifyInitialized, bool showTips) { }

    /// <summary>
    /// A new room starts with nobody ready, so the count is set back together with it.
    /// </summary>
    public virtual void SetRoomInfo(SCPackage msg) => (RoomInfo, m_ReadyNum) = (msg, 0);

    public virtual void OnServerPushGameStart(SCPackage msg)
    {
        const string Joined = "参与荆州战场";
        if (GetCurrentState() == JZState.Finished)
        {
            Log.Error("jz is in finished state");
        }
        // The calendar may have shown the other kind meanwhile.
        JingZhouBattleSys.Instance.SetJingZhouBattle(GetJingZhouBattleType());
        // Has to come before the record is filled: entering the battle state replaces m_battleMgr,
        // and data put in earlier would be lost.
        Fire(JZEvent.BattleStart);
        if (msg.body?.jingzhouStartPush is not { } start)
        {
            Log.Error("jingzhouStartPush body is null");
            return;
        }
        // Precedes EnterBattleScene, which needs the own team from the record to choose the
        // landing place.
        m_battleMgr?.InitBattleInfo(start);
        EnterBattleScene(start.addr, start.area_id);
        DataEyeSys.Instance.SendCustomEvent(Joined);
        DataEyeSys.Instance.SendTarvoEventData("荆州战场", Joined);
    }

    public virtual void OnServerPushGameFinish(SCPackage msg)
    {
        const int LostBattle = 3;
        if (msg.body?.jingzhouFinishPush is { } end && m_battleMgr is { } record)
        {
            /// <summary>
            /// Stored before BattleFinish is fired, so that what runs on entering the finished
            /// state can read it. Victory means that the winner's number is the own team's.
            /// </summary>
            m_result = new() { rankInfo = record.GetResultRankInfo(end.list), isWin = end.winner == record.GetBattleInfo().myTeamId };
            if (!m_result.isWin)
            {
                WrapSys.PushStoreSys_AddHeroPushStore(LostBattle, 0);
            }
            var own = record.GetMyScoreInfo();
            /// <summary>
            /// The bonus for victory is added to the score before honour is worked out; a lost
            /// battle adds 0.
            /// </summary>
            m_result.hornor = m_prizeMgr.GetHonor(own.myRank, CAccMgr.Instance.Level, own.myScore + (m_result.isWin ? BattleHonour.ForVictory : 0),
                end.list.Count);
            EventSys.Instance.AddEvent(Event.JingZhouBattle_BattleFinished, m_result);
        }
        else
        {
            Log.Error("game finish recv pack invalid");
        }
        // The machine runs OnExit_Battle just when it leaves the started state. If the finish
        // arrives in another state, for instance while signed up, the cleaning up is called by
        // hand.
        if (GetCurrentState() != JZState.Started)
        {
            Log.Error("GVG m_fsm.CurrentStateId " + GetCurrentState());
            OnExit_Battle();
        }
        Fire(JZEvent.BattleFinish);
    }

    public virtual void OnServerPushApplyNumChanged(SCPackage msg) { }

    /// <param name="isAwaited">The player has signed up.</param>
    /// <param name="count">Who else has; null when the server didn't say.</param>
    protected void CountApplicants(bool isAwaited, int? count)
    {
        // The order matters for the log: a number for a player who hasn't signed up is mere
        // information, a missing number for one who has is an error. Neither changes the stored
        // count.
        if (!isAwaited)
        {
            Log.Info("apply num push in invalid state");
        }
        else if (count is { } applicants)
        {
            m_appliedPlayers = applicants;
            EventSys.Instance.AddEventNow(Event.JingZhouBattle_WaitPlayerNumberUpdated, applicants);
        }
        else
        {
            Log.Error("invalid package body");
        }
    }

    public virtual void OnServerPushMatchFailed(SCPackage msg) { }

    public virtual void OnPrimarySuccess(SCPackage msg) => SetRoomInfo(msg);

    /// <summary>The connection to the battle is back; this is how things stand now.</summary>
    public virtual void ReconnectAndResetData(SCPackage msg) { }

    public virtual void RequestApply(Action<int>? onErrorCallback) { }

    public virtual void HandleRequestApply(SCPackage msg) => Fire(JZEvent.ApplySuccess);

    public void RequestQuit()
    {
        Log.Info("jingzhou request quit");
        // Once the fight has started no request is sent. Otherwise the state waits for the
        // server's answer, and HandleRequestQuit fires the change.
        if (GetCurrentState() != JZState.Started)
        {
            CNet_SendNetMsg(CS_CMD.CS_LOGIC_CMD_JINGZHOU_QUIT, new(), HandleRequestQuit, null);
        }
    }

    public virtual void HandleRequestQuit(SCPackage msg) => Fire(JZEvent.QuitSuccess);

    public virtual void OnEnter_Applied() { }

    public virtual void OnExit_Applied() { }

    public virtual void OnEnter_Battle()
    {
        const int AllPeople = 3;
        QualitySys.Instance.SetTempQuality(QualityLevel.Low, AllPeople, this);
        // Each battle gets a fresh record, so scores of an earlier round don't carry over. The
        // caller has to fill it afterwards.
        m_battleMgr = new(this);
        var events = EventSys.Instance;
        // EndBattleState removes these five again. A handler added here needs its counterpart
        // there, or it would go on reacting after the battle.
        events.AddHandler(Event.ActorFallDown, HandleActorDead);
        events.AddHandler(Event.PlayerFallDown, HandleOnDead);
        events.AddHandler(Event.MapNetReconnectSuccess, OnHandleMapReconnectSuccessed);
        events.AddHandler(Event.JingZhouBattle_GM_SimulateKill, OnGMCmdSimulateKill);
        events.AddHandler(Event.JingZhouBattle_Exit_SafeZone, HandleExitSafeZone);
    }

    public virtual void OnExit_Battle() { }

    public virtual void OnEnter_Finished() { }

    /// <summary>
    /// The record is kept as long as the finished state lasts and is emptied on leaving it.
    /// </summary>
    public virtual void OnExit_Finished() => m_battleMgr?.Reset();

    public virtual JingZhouBattleType GetJingZhouBattleType() => JingZhouBattleType.none;

    public virtual bool CheckRedPoint() => false;

    /// <summary>
    /// Signing up needs the right hours, a machine that has been built, and the state None: a
    /// player who is signed up or still sees a result can't apply.
    /// </summary>
    public virtual bool CanApply() => IsInActivityTime() && m_fsm != null && GetCurrentState() == JZState.None;

    /// <summary>The player signs out. This manager hears nothing more: the next sign-in makes a new one.</summary>
    public virtual void Reset()
    {
        RoomInfo = null;
        m_activityTimeMgr?.Reset();
        // Ending the machine may leave a running battle. Done this way, that counts as leaving and
        // not as a result to show.
        Quietly(() =>
        {
            m_fsm?.Stop();
            m_fsm?.ResSet();
        });
        m_battleMgr?.Reset();
        m_battleMgr?.CleanMonsterCreatedNotifyTimer();
        // These three take off what is registered for this object, including the handler for the
        // reset at 5.
        CNetSys.Instance.RemoveHander(this);
        MapNetSys.Instance.RemoveByTarget(this);
        EventSys.Instance.RemoveHander(this);
    }

    public virtual void ExitBattle() { }

    public void InitFSM()
    {
        var fsm = m_fsm = new();
        // None also leads straight to started and finished, so a battle can be taken up without
        // the signing up having been seen here.
        fsm.In(JZState.None).On(JZEvent.ApplySuccess).GoTo(JZState.Applied)
            .On(JZEvent.BattleStart).GoTo(JZState.Started)
            .On(JZEvent.BattleFinish).GoTo(JZState.Finished);
        fsm.In(JZState.Applied).ExecuteOnEnter(OnEnter_Applied).ExecuteOnExit(OnExit_Applied)
            .On(JZEvent.BattleStart).GoTo(JZState.Started)
            .On(JZEvent.QuitSuccess).GoTo(JZState.None)
            .On(JZEvent.BattleFinish).GoTo(JZState.Finished)
            .On(JZEvent.Exit).GoTo(JZState.None);
        // Quitting has no way out of this state; just the finish or Exit ends it.
        fsm.In(JZState.Started).ExecuteOnEnter(OnEnter_Battle).ExecuteOnExit(OnExit_Battle)
            .On(JZEvent.BattleFinish).GoTo(JZState.Finished)
            .On(JZEvent.Exit).GoTo(JZState.None);
        // A series of rounds goes from finished back to applied by NextRound, while Exit ends it
        // in None.
        fsm.In(JZState.Finished).ExecuteOnEnter(OnEnter_Finished).ExecuteOnExit(OnExit_Finished)
            .On(JZEvent.Exit).GoTo(JZState.None)
            .On(JZEvent.NextRound).GoTo(JZState.Applied);
        fsm.Initialize(JZState.None);
        // Fire ignores events until the machine has started, so the states and the initial one are
        // set up before this.
        fsm.Start();
    }

    /// <summary>Back to the beginning, without a result.</summary>
    public void ResetFsm() => Quietly(() => m_fsm?.ResSet());

    /// <summary>
    /// The same request as Reset5AM, but here the way back to a running battle may be offered; the
    /// daily reset refreshes without that.
    /// </summary>
    public void OnActivityStart() => RequestCurrentState(answer => InitData(answer, true, true));

    public void Reset5AM() => RequestCurrentState(answer => InitData(answer, true, false));

    public void SetActiveTimeInfo(ActiveTimeInfo? activeTimeInfo)
    {
        // The parameter hides the property, so this is needed to reach it.
        this.activeTimeInfo = activeTimeInfo;
        // The calendar row receives the server's hours too, because IsInActivityTime goes by that
        // row.
        DailySys.EditResCampaignByActiveTimeInfo(m_activityCfgData, activeTimeInfo);
    }

    /// <summary>
    /// A machine that isn't built yet counts as None, so callers needn't check for it.
    /// </summary>
    public JZState GetCurrentState() => m_fsm?.CurrentState?.StateId ?? JZState.None;

    /// <summary>Also while only signed up, and while the result is shown.</summary>
    public bool IsInBattle() => GetCurrentState() != JZState.None;

    public bool IsInActivityTime()
    {
        // A missing row is logged and means closed, so CanApply refuses as well.
        if (m_activityCfgData == null)
        {
            Log.Error("cfg is null");
            return false;
        }
        return DailySys.Instance.IsInTime(m_activityCfgData);
    }

    public int GetLastTimeOfBegin() => m_activityCfgData == null ? 0 : DailySys.Instance.GetLastTimeOfBegin(m_activityCfgData);

    /// <summary>Null without a row in the calendar.</summary>
    public ApplyInfo? GetApplyInfo()
    {
        if (m_activityCfgData is not { } row)
        {
            return null;
        }
        ApplyInfo info = new()
        {
            leftTime = m_activityTimeMgr?.GetApplyLeftTime() ?? 0,
            isInitialized = m_fsm != null,
            timeList = row.time,
            reward = row.awardID.FirstOrDefault(),
        };
        Log.Info($"jingzhou apply info: {info.leftApplyCount}/{info.maxApplyCount}, left time: {info.leftTime}");
        return info;
    }

    public void GetApplyInfoAsync(Action<ApplyInfo?> cb)
    {
        // With a machine in place the callback runs at once, before this method returns. Otherwise
        // the state is requested first, and InitData is expected to build the machine.
        if (m_fsm != null)
        {
            cb(GetApplyInfo());
            return;
        }
        RequestCurrentState(answer =>
        {
            InitData(answer, false, false);
            if (m_fsm == null)
            {
                Log.Error("jz init failed.");
                // The callback isn't called in this case, so a caller mustn't count on an answer.
                return;
            }
            cb(GetApplyInfo());
        });
    }

    public int GetCurrentBattleMatchLeftTime() => m_activityTimeMgr?.GetCurrentBattleMatchLeftTime() ?? 0;

    public int GetPlayerNumberNeedForMatch() => 40;

    public int GetNumberOfMatchedPlayers() => m_appliedPlayers;

    public BattleInfoMgr? GetBattleInfoMgr() => m_battleMgr;

    public BattleResult? GetBattleResult() => m_result;

    public bool IsTeammate(SceneActor actor) => m_battleMgr?.IsMyTeammate(actor.m_SerialID) == true;

    /// <summary>
    /// Keeps what stands before the first hyphen: "East-12" gives "East", and a name without one
    /// stays whole. A missing actor or name gives an empty text.
    /// </summary>
    public string GetServerNameByActor(SceneActor? actor) => (actor?.attributeComponent?.scenePlayerData?.m_ZoneName ?? "").Split('-')[0];

    public ResChengHao? GetChengHaoByActor(SceneActor actor) => GetChengHaoByPlayerId(actor.m_SerialID);

    /// <summary>What a fighter is called for his score; null for nobody of this battle.</summary>
    public ResChengHao? GetChengHaoByPlayerId(long playerId)
    {
        if (m_battleMgr == null)
        {
            Log.Error("battleMgr is null");
            return null;
        }
        if (m_battleMgr.GetPlayerInfo(playerId) is not { } line)
        {
            // Just information and no error, since an actor may be asked about who isn't in the
            // record.
            Log.Info("cannot get info with rid:" + playerId);
            return null;
        }
        return m_battleMgr.GetChengHao(line.score, line.teamId);
    }

    public void OnServerPushBattleDataChanged(SCPackage msg) =>
        Take(msg.body?.jingzhouPointUpdatePush, push => m_battleMgr!.UpdatePlayerInfos(push.list), "jingzhou push score change data", "battle",
            "invalid package body");

    public void OnUpdataRunPoint(SCPackage msg) =>
        Take(msg.body?.jingZHouPointChangePush, push => m_battleMgr!.UpdateRunPoints(push), "jingzhou push score change data", "battle",
            "invalid package body");

    public void OnServerPushKillData(SCPackage msg) =>
        Take(msg.body?.jingzhouKillPush, push => m_battleMgr!.ProcessKillData(push), "jingzhou push kill", "kill", "push data is invalid");

    public void OnHandleMapReconnectSuccessed()
    {
        // After a reconnect during the fight pushes may have been missed, so the whole state is
        // requested and handed to ReconnectAndResetData.
        if (GetCurrentState() == JZState.Started)
        {
            RequestCurrentState(ReconnectAndResetData);
        }
    }

    /// <summary>For trying things out.</summary>
    /// <param name="first">The killer's rank, from 1.</param>
    /// <param name="second">The rank of his victim.</param>
    public void OnGMCmdSimulateKill(int first, int second)
    {
        var ranks = m_battleMgr?.GetRankInfo() ?? [];
        // Ranks count from 1 and the list from 0. Rank 0 looks at index -1, finds nobody, and
        // nothing is changed, as with a rank beyond the end.
        if (ranks.ElementAtOrDefault(first - 1) is { } killer && ranks.ElementAtOrDefault(second - 1) is { } victim)
        {
            killer.kills++;
            killer.score += 100;
            // The ranking is sorted again before the windows are told, so that they read the new
            // order.
            m_battleMgr!.ResortListAndStatistics();
            m_battleMgr.ForceNotifyDataChanges();
            EventSys.Instance.AddEventNow(Event.JingZhouBattle_KillNotify, killer, victim);
        }
    }

    public void GMActivityStart() { }

    public void CNet_SendNetMsg(CS_CMD cmd, CSPackageBody? body, NetMsgCallBack? cb, NetMsgFailCallBack? fcb) =>
        CNetSys.Instance.SendNetMsg(cmd, body, cb, fcb);

    /// <summary>Lets the windows show a result.</summary>
    internal void ShowResult(BattleResult result) => m_result = result;

    /// <summary>Somebody is on the battlefield whom the record does not know.</summary>
    internal void AskForMissingPlayer(long rid)
    {
        // The limit is shared by all missing ids, as one answer brings the whole state. After a
        // request at second 100, a call at 104 is dropped and one at 106 asks again.
        if (GetCurrentState() == JZState.Started && Clock.RealTime - _askedForPlayers > AskAgainSeconds)
        {
            Log.Info("player info is null: " + rid);
            // Set before the request goes out, so that further calls are held back while the
            // answer is on its way.
            _askedForPlayers = (float)Clock.RealTime;
            RequestCurrentState(answer => InitData(answer, true, false));
        }
    }

    /// <summary>The battlefield was left by another way than the battle's own.</summary>
    internal void HandleMapLeft()
    {
        // Being signed up is left out on purpose of the condition: changing maps then doesn't cost
        // the player his place.
        if (GetCurrentState() is JZState.Started or JZState.Finished)
        {
            ResetFsm();
        }
    }

    /// <summary>Moves the battle on. After signing out nothing does.</summary>
    protected void Fire(JZEvent what)
    {
        // Events that arrive before InitFSM or after Reset are dropped without a log.
        if (HasStarted)
        {
            m_fsm!.Fire(what);
        }
    }

    /// <summary>Does something that may end the battle state, without result and pause.</summary>
    protected void Quietly(Action leave)
    {
        // Holds just for the length of the call, so the action has to leave the state directly and
        // not in a later callback.
        _leavesQuietly = true;
        leave();
        _leavesQuietly = false;
        // Lifts a pause that was set under a result; without one, Pause does nothing.
        Pause(false);
    }

    /// <summary>Takes over who fights and how it stands. Null without a battle.</summary>
    protected SCJingZhouStartPush? TakeBattle(SCPackageBody body)
    {
        if (body.jingzhouStartPush is not { } start)
        {
            Log.Error("server data error, no StartPush body");
            return null;
        }
        // The fighters have to be known before the scores, which update existing lines. Scores may
        // be missing; the battle is then taken over without them.
        m_battleMgr?.InitBattleInfo(start);
        if (body.jingzhouPointUpdatePush is { } scores)
        {
            m_battleMgr?.UpdatePlayerInfos(scores.list);
        }
        return start;
    }

    /// <summary>What every battle needs from the area server.</summary>
    protected void HearAreaServer()
    {
        // RemoveByTarget in EndBattleState ends these three registrations, so they have to be made
        // again for the next battle.
        MapNetSys.Instance.RegPvpPush(CS_CMD.CS_AREA_CMD_JINGZHOU_POINT_UPDATE_PUSH, OnServerPushBattleDataChanged);
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_JINGZHOU_POINTS_CHANGE_PUSH, OnUpdataRunPoint);
        MapNetSys.Instance.RegPvpPush(CS_CMD.CS_AREA_CMD_JINGZHOU_KILL_PUSH, OnServerPushKillData);
    }

    /// <summary>Gives back what the battle state has taken: the hero's own will, the picture, and all that it has listened to.</summary>
    /// <returns>The battle is over, and not just left: its result is to be shown.</returns>
    protected bool EndBattleState()
    {
        // Comes before the rest, while the record still tells whether the bonus points are to be
        // claimed. It also frees the hero's AI.
        OnHeroExitSafeZone();
        m_battleMgr?.CleanMonsterCreatedNotifyTimer();
        QualitySys.Instance.RemoveTempQualitySet(this);
        var events = EventSys.Instance;
        events.RemoveHandleByEventType(Event.ActorFallDown, HandleActorDead);
        events.RemoveHandleByEventType(Event.PlayerFallDown, HandleOnDead);
        events.RemoveHandleByEventType(Event.MapNetReconnectSuccess, OnHandleMapReconnectSuccessed);
        events.RemoveHandleByEventType(Event.JingZhouBattle_GM_SimulateKill, OnGMCmdSimulateKill);
        events.RemoveHandleByEventType(Event.JingZhouBattle_Exit_SafeZone, HandleExitSafeZone);
        MapNetSys.Instance.RemoveByTarget(this);
        // False when the battle was left through Quietly, and false at the login screen, where no
        // result should appear.
        return !_leavesQuietly && GameStateMgr.Instance.GetCurStateType() != EGameStateType.LoginState;
    }

    /// <summary>Stops the game's clock under the result. Only what this has stopped goes on again.</summary>
    protected void Pause(bool isPaused)
    {
        // Pausing is announced each time, going on just after an own pause: true, false, false
        // sends two events, and the last call does nothing.
        if (isPaused || _hasPaused)
        {
            _hasPaused = isPaused;
            EventSys.Instance.AddEventNow(Event.GamePause, isPaused);
        }
    }

    private void Take<T>(T? push, Action<T> use, string arrival, string kind, string emptiness) where T : class
    {
        Log.Info(arrival);
        // The state is checked before the content: a push outside the battle is noted as
        // information, whereas an empty one during it is an error. The step itself runs in neither
        // case.
        if (GetCurrentState() != JZState.Started || m_battleMgr == null)
        {
            Log.Info(kind + " data push in invalid state");
        }
        else if (push == null)
        {
            Log.Error(emptiness);
        }
        else
        {
            use(push);
        }
    }
}
