namespace Client;

/// <summary>
/// The battles for Jing Province between guilds: five rounds. Between them the members wait together; whoever has no opponent, waits for the
/// next.
/// </summary>
public sealed class GuildJingZhouBattleMgr : JingZhouBattleMgr
{
    private const int InviteText = 6113042, ChecksApart = 31, ResultSeconds = 1240059, LeaveSeconds = 1240054, WorthReturning = 1240055;

    private readonly GuildBattleResult m_lastResult = new();
    private readonly GuildBattleRealTimeInfo m_realTimeInfo = new();
    private readonly int pTime = ConstantsData.GetIntValue(ResultSeconds), autoExitTime = ConstantsData.GetIntValue(LeaveSeconds);
    private int pReq = -1, m_timeReq = -1, time, _lastFought;
    private bool needTips;

    /// <summary>Where the guild waits; null before the first answer.</summary>
    private SCAreaEnterNotify? m_waitMap;

    public DanGrade danGrade { get; private set; } = new(3, 0);

    /// <summary>Nobody can sign up any more.</summary>
    public bool HasLastRoundBegun => m_JingZhouInfo?.gvgStatus?.round >= Facade.roundCount;

    /// <summary>Rounds begin without a word to those who don't take part.</summary>
    private bool IsTimeOfLastRound => TimerSys.Instance.GetCurrentHMSTime() >= m_activityTimeMgr?.GetBattleRoundStartTime(Facade.roundCount);

    private static JingZhouBattleSys Facade => JingZhouBattleSys.Instance;

    /// <summary>Old enough, and with a guild to fight for.</summary>
    private bool CanBeInvited => CAccMgr.Instance.Level >= m_activityCfgData?.openLevelID && GuildSys.Instance.GetSelfGuildID() > 0;

    public override void InitStaticData()
    {
        const int BattleMap = 310, WaitMap = 311;
        base.InitStaticData();
        m_activityCfgData = TableLoader.Instance.Find<ResCampaign>(JingZhouBattleSys.GCAMPAIGNID);
        (m_battleMapID, m_battleMapType) = (BattleMap, enPworldMapType.enPworldMapType_Jingzhou);
        (m_waitMapID, m_waitMpaType, m_waitMapIdentiy) = (WaitMap, enPworldMapType.enPworldMapType_JingzhouWaiting, WaitMap);
    }

    public override JingZhouBattleType GetJingZhouBattleType() => JingZhouBattleType.GuildJingZhou;

    /// <summary>From signing up to the end of the last round.</summary>
    public bool IsInGVG() => IsInBattle();

    public GuildBattleRealTimeInfo GetRealTimeInfo() => m_realTimeInfo;

    public GuildBattleResult GetBattleLastResult() => m_lastResult;

    public ActivityTimeMgr? GetActivityTimeMgr() => m_activityTimeMgr;

    /// <summary>Now and then, whether the hour has come to invite the player. With a new series, the guild may have another grade.</summary>
    public override void Update()
    {
        if (time < ChecksApart || m_activityCfgData == null)
        {
            time++;
            return;
        }
        time = 0;
        if (needTips && CanBeInvited && MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine
            && HasStarted && GetCurrentState() == JZState.None && IsInActivityTime())
        {
            needTips = false;
            OnActivityStart();
        }
    }

    public override void RegisterMsg()
    {
        base.RegisterMsg();
        var net = CNetSys.Instance;
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_GVG_START_PUSH, OnServerPushGameStart);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_GVG_FINISH_PUSH, OnServerPushGameFinish);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_GVG_START_IGNORE_PUSH, OnServerPushMatchFailed);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_JINGZHOU_MATCH_PUSH, OnPrimarySuccess);
    }

    public override void RequestCurrentState(NetMsgCallBack cb) => CNet_SendNetMsg(CS_CMD.CS_LOGIC_CMD_GVG_STATUS, new(), cb, null);

    /// <summary>A series may have begun or ended since the guild's grade was told.</summary>
    public void AskForGrade(Action done) => RequestCurrentState(answer =>
    {
        if (TakeStatus(answer) != null)
        {
            done();
        }
    });

    public override void InitData(SCPackage msg, bool notifyInitialized, bool showTips)
    {
        const int ResumeText = 6113065;
        if (TakeStatus(msg) is not { } state)
        {
            return;
        }
        switch (state)
        {
            case JZState.None when !IsInActivityTime() || (showTips && !CanBeInvited):
                needTips = true;
                break;
            case JZState.None when showTips && !HasLastRoundBegun:
                Invite();
                break;
            case JZState.Applied when showTips:
                Facade.SetJingZhouBattle(JingZhouBattleType.GuildJingZhou);
                Recall(ResumeText, () => HandleRequestApply(msg));
                break;
            case JZState.Started:
                Facade.SetJingZhouBattle(JingZhouBattleType.GuildJingZhou);
                OfferReturn(msg.body!, showTips);
                break;
            case JZState.Finished:
                Fire(JZEvent.BattleFinish);
                break;
        }
        if (notifyInitialized)
        {
            EventSys.Instance.AddEvent(Event.JingZhouBattle_StateInitialized);
        }
    }

    /// <summary>The round is over. Who does not leave is taken along after a while.</summary>
    public override void OnServerPushGameFinish(SCPackage msg)
    {
        const int OverText = 6113119;
        // Who has signed in during the round has asked for no ranks yet.
        _lastFought = msg.body?.gvgFinishPush?.round ?? m_realTimeInfo.round;
        if (msg.body?.gvgFinishPush?.info is { } info)
        {
            HandleErrorWindow.Ask(TextData.GetText(OverText), ExitBattle, null, TextData.GetText(EnumText.ET_GatheringOfHeroes));
            m_lastResult.Init(info.guilds, info.total);
        }
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                if (GetCurrentState() == JZState.Finished)
                {
                    ExitBattle();
                }
            },
            autoExitTime);
        base.OnServerPushGameFinish(msg);
    }

    public override void OnServerPushApplyNumChanged(SCPackage msg) => CountApplicants(GetCurrentState() != JZState.None, msg.body?.gvgWaitNumChange?.num);

    /// <summary>No opponent in this round.</summary>
    public override void OnServerPushMatchFailed(SCPackage msg)
    {
        const int Bye = 2, ByeText = 6113114;
        if (msg.body?.gvgStartIgnorePush is not { } push)
        {
            return;
        }
        BaseUI.ShowTips(push.type == Bye ? TextData.GetText(ByeText, $"{push.score}") : TextData.GetText(EnumText.ET_GuildRests));
        if (push.round == Facade.roundCount)
        {
            RequestQuit();
        }
        else
        {
            GetRealTimeInfoFromSvr(null, true);
        }
    }

    public override void OnPrimarySuccess(SCPackage msg) => SetRoomInfo(msg);

    public override void ReconnectAndResetData(SCPackage msg)
    {
        m_battleMgr?.Reset();
        if (TakeStatus(msg) is not { } state)
        {
            return;
        }
        switch (state)
        {
            case JZState.Applied:
                // The round has ended meanwhile. The guild waits for the next.
                ResetFsm();
                HandleRequestApply(msg);
                break;
            case JZState.Started:
                MapMgr.Instance.ReEnterMap(null);
                break;
            case JZState.None or JZState.Finished:
                ResetFsm();
                MapMgr.Instance.ExitCurMap(null);
                break;
        }
        if (msg.body?.jingzhouStartPush is { } start)
        {
            m_battleMgr?.InitBattleInfo(start);
        }
    }

    /// <param name="onErrorCallback">Not used: the network tells the player.</param>
    public override void RequestApply(Action<int>? onErrorCallback)
    {
        if (m_fsm == null)
        {
            Log.Error("jingzhou: m_fsm is null, may be activity time not arrived");
            return;
        }
        if (Facade.IsMatching())
        {
            Facade.GetNromalJZMgr()?.RequestQuit();
        }
        Log.Info("jingzhou request apply");
        if (CanApply())
        {
            CNet_SendNetMsg(CS_CMD.CS_LOGIC_CMD_GVG_APPLY, new(), HandleRequestApply, null);
        }
    }

    public override void HandleRequestApply(SCPackage msg)
    {
        m_waitMap = msg.body?.areaEnterNotify ?? m_waitMap;
        base.HandleRequestApply(msg);
    }

    public override void HandleRequestQuit(SCPackage msg) => Leave(msg, null);

    /// <summary>Signs off from the yard. The callback comes in town.</summary>
    public void RequestQuit(Action arrived) =>
        CNet_SendNetMsg(CS_CMD.CS_LOGIC_CMD_JINGZHOU_QUIT, new(), answer => Leave(answer, arrived), null);

    /// <summary>The guild waits together, before each round.</summary>
    public override void OnEnter_Applied()
    {
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_GVG_WAIT_ROLE_NUM_CHANGE, OnServerPushApplyNumChanged);
        GetRealTimeInfoFromSvr(
            _ =>
            {
                if (m_waitMap is { } place && GetCurrentState() == JZState.Applied)
                {
                    EnterPrepareScene(place.ip, place.port, place.aid);
                }
            },
            false);
    }

    public override void OnEnter_Battle()
    {
        Log.Info("GVG OnEnter_Battle ");
        base.OnEnter_Battle();
        HearAreaServer();
        EventSys.Instance.AddHandler(Event.SingleJingZhouBattle_Exit, HandleLocalGameFinish);
    }

    public override void OnExit_Battle()
    {
        EventSys.Instance.RemoveHandleByEventType(Event.SingleJingZhouBattle_Exit, HandleLocalGameFinish);
        if (!EndBattleState())
        {
            Log.Info("GVG Exit_Battle return " + TimerSys.Instance.GetCurrentDateTime());
            return;
        }
        Log.Info("GVG Exit_Battle Open ResultWin");
        BaseUI.OpenWindow(TarvoWindowEnum.jingzhou_result_ui_window);
        Pause(true);
    }

    /// <summary>After the last round that ends the series, else the guild waits for the next.</summary>
    public override void ExitBattle()
    {
        TimerSys.Instance.RemoveTimerEvt(pReq);
        Pause(false);
        if (_lastFought == Facade.roundCount)
        {
            Exit();
        }
        else
        {
            NextRound();
        }
    }

    public override void Reset()
    {
        TimerSys.Instance.RemoveTimerEvt(pReq);
        TimerSys.Instance.RemoveTimerEvt(m_timeReq);
        base.Reset();
    }

    /// <summary>The player has given up from the battle's own screen, and with it the whole series.</summary>
    public void HandleLocalGameFinish()
    {
        EventSys.Instance.RemoveHandleByEventType(Event.SingleJingZhouBattle_Exit, HandleLocalGameFinish);
        pReq = TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_Jingzhou)
                {
                    MapMgr.Instance.ExitCurMap(null);
                    ResetFsm();
                }
            },
            pTime);
    }

    public void NextRound()
    {
        if (m_waitMap != null)
        {
            Fire(JZEvent.NextRound);
            return;
        }
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_GVG_APPLY, new(),
            answer =>
            {
                if (answer.body?.areaEnterNotify is { } place)
                {
                    m_waitMap = place;
                    Fire(JZEvent.NextRound);
                }
                else
                {
                    Exit();
                }
            },
            false,
            failure =>
            {
                if (CDealerCBOP.IsRefusal(failure))
                {
                    Exit();
                }
            });
    }

    public void Exit()
    {
        Quietly(() => Fire(JZEvent.Exit));
        MapMgr.Instance.ExitCurMap(() =>
        {
            if (!m_lastResult.empty)
            {
                BaseUI.OpenWindow(TarvoWindowEnum.HeroicList_ui_window);
            }
        });
    }

    /// <summary>The callback runs only when there is an answer with ranks.</summary>
    public void GetRealTimeInfoFromSvr(Action<GuildBattleRealTimeInfo>? cb, bool sendEvent) => CNet_SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_GVG_REALTIME_RANK, new(),
        answer =>
        {
            if (answer.body?.gvgRealTimeGuildRank is not { } ranks)
            {
                return;
            }
            m_realTimeInfo.Init(ranks);
            LookAgainAtThePairing(m_realTimeInfo.startTime - TimerSys.Instance.GetCurrentDateTime());
            cb?.Invoke(m_realTimeInfo);
            if (sendEvent)
            {
                EventSys.Instance.AddEvent(Event.GuildJZBattle_RealTimeInfo);
            }
        },
        null);

    public void GetLastResultFromSvr(Action<GuildBattleResult>? cb) => CNet_SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_GVG_LAST_RESULT, new(),
        answer =>
        {
            if (answer.body?.gvgFinishInfo is { } info)
            {
                m_lastResult.Init(info.guilds, info.total);
                if (!IsInActivityTime())
                {
                    // With a new series the guild may have another grade than at the end of the last.
                    danGrade.Set(m_lastResult.gData.mGData.grade, m_lastResult.gData.mGData.rank);
                }
            }
            else
            {
                m_lastResult.Init();
            }
            cb?.Invoke(m_lastResult);
        },
        null);

    private void Leave(SCPackage answer, Action? arrived)
    {
        base.HandleRequestQuit(answer);
        MapMgr.Instance.ExitCurMap(arrived);
    }

    private void Invite() => HandleErrorWindow.Call(
        TextData.GetText(InviteText), () => Facade.RequestApply(JingZhouBattleType.GuildJingZhou, null),
        isWanted: () => CanApply() && CanBeInvited && !HasLastRoundBegun && !IsTimeOfLastRound, title: TextData.GetText(EnumText.ET_GatheringOfHeroes));

    /// <summary>Soon after the guilds were paired, their members learn of it.</summary>
    private void LookAgainAtThePairing(int secondsToStart)
    {
        const int Later = 5;
        if (secondsToStart < Facade.matchTime)
        {
            return;
        }
        TimerSys.Instance.RemoveTimerEvt(m_timeReq);
        m_timeReq = TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                if (GetCurrentState() == JZState.Applied)
                {
                    GetRealTimeInfoFromSvr(null, true);
                }
                else
                {
                    Log.Info("Do not nend GetRealTimeInfo");
                }
            },
            secondsToStart - Facade.matchTime + Later);
    }

    /// <summary>Null when the answer can't be used.</summary>
    private JZState? TakeStatus(SCPackage msg)
    {
        if (msg.body?.gvgStatus is not { } status)
        {
            Log.Error("jingzhou server response null status, init failed");
            return null;
        }
        (danGrade, m_JingZhouInfo) = (new(status.grade, status.rank), msg.body);
        Log.Info("JingZhouSys get state:" + status.status);
        if (!Enum.IsDefined((JZState)status.status))
        {
            Log.Error("invalid state:" + status.status);
            return null;
        }
        return (JZState)status.status;
    }

    /// <summary>The guild fights without the player, and enough of the round is left.</summary>
    private void OfferReturn(SCPackageBody body, bool showTips)
    {
        const int TooLateText = 6113111;
        long Left() => (body.jingzhouStartPush?.finish_time ?? 0) - TimerSys.Instance.GetCurrentDateTimeLong();
        var least = ConstantsData.GetIntValue(WorthReturning);
        if (!showTips || Left() <= least)
        {
            return;
        }
        Recall(
            InviteText,
            () =>
            {
                if (Left() < least)
                {
                    BaseUI.ShowTips(TooLateText);
                    return;
                }
                Fire(JZEvent.BattleStart);
                if (TakeBattle(body) is { } start)
                {
                    EnterBattleScene(start.addr, start.area_id);
                }
            });
    }

    /// <summary>Who has signed in anew may go back to his guild. By the cross he signs off, or the next round would take him along.</summary>
    private static void Recall(int text, Action goBack)
    {
        HandleErrorWindow.m_hasCloseBtn = true;
        HandleErrorWindow.m_cancelCallBack = static (_, _) => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_JINGZHOU_QUIT, new(), null);
        HandleErrorWindow.Tell(TextData.GetText(text), goBack, TextData.GetText(EnumText.ET_GatheringOfHeroes));
    }
}
