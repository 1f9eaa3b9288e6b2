namespace Client;

/// <summary>The battle for everybody: one signs up alone, is matched, says that he is ready, and fights.</summary>
public sealed partial class NormalJingZhouBattleMgr : JingZhouBattleMgr
{
    private const int ReturnText = 2610742;

    private bool messagesend;
    private float m_lastUpdateTime;
    private int m_BeginMatchingTime, m_TodayReward, m_GetHonor, m_WinTimes, m_JoinTimes;
    private bool isApplyGame, isInGame, _hasAnswered, _mayReturn;
    private List<int> m_HasGetGiftId = [];

    /// <summary>Signed up, and waiting for a match.</summary>
    public bool m_IsMatching { get; private set; }

    private static ResCampaign? Activity => TableLoader.Instance.Find<ResCampaign>(JingZhouBattleSys.NCAMPAIGNID);

    public override void InitStaticData()
    {
        const int AnyWaitingArea = 302;
        base.InitStaticData();
        m_activityCfgData = Activity;
        m_battleMapID = ConstantsData.GetIntValue(EnumConstants.JingZhou_MapId);
        m_battleMapType = enPworldMapType.enPworldMapType_Jingzhou;
        m_waitMapID = ConstantsData.GetIntValue(EnumConstants.JingZhou_WaitMapId);
        m_waitMpaType = enPworldMapType.enPworldMapType_JingzhouWaiting;
        m_waitMapIdentiy = AnyWaitingArea;
        SetTimesOnePhase();
    }

    public override void RegisterMsg()
    {
        base.RegisterMsg();
        var net = CNetSys.Instance;
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_JINGZHOU_START_PUSH, OnServerPushGameStart);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_JINGZHOU_FINISH_PUSH, OnServerPushGameFinish);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_JINGZHOU_APPLY_NUM_PUSH, OnServerPushApplyNumChanged);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_JINGZHOU_START_IGNORE_PUSH, OnServerPushMatchFailed);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_JINGZHOU_MATCH_PUSH, OnPrimarySuccess);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_JINGZHOU_READY_PUSH, OnReceReadyNum);
        NoticeSys.Instance.RegisterCBByType(NoticeType.Jingzhou, acceptCB, null, null);
    }

    public override JingZhouBattleType GetJingZhouBattleType() => JingZhouBattleType.NormalJingZhou;

    /// <summary>The facade calls this one, not the frame's step of the base.</summary>
    public new void Update()
    {
        if (GameRoot.m_gameTime - m_lastUpdateTime >= 1)
        {
            m_lastUpdateTime = GameRoot.m_gameTime;
            UpdatePerSecond();
        }
    }

    public override void RequestCurrentState(NetMsgCallBack cb) => CNet_SendNetMsg(CS_CMD.CS_LOGIC_CMD_JINGZHOU_INFO, new(), cb, null);

    public override void InitData(SCPackage msg, bool notifyInitialized, bool showTips)
    {
        if (msg.body?.jingZhouInfo is not { } info)
        {
            Log.Error("jingzhou server response null status, init failed");
            return;
        }
        m_JingZhouInfo = msg.body;
        m_HasGetGiftId = [.. info.times];
        Count(info.join_times, info.win_times, info.total_reward);
        Log.Info("JingZhouSys get state:" + info.status);
        switch ((JZState)info.status)
        {
            case JZState.None or JZState.Ready:
                break;
            case JZState.Applied:
                JingZhouBattleSys.Instance.SetJingZhouBattle(JingZhouBattleType.NormalJingZhou);
                break;
            case JZState.Started:
                JingZhouBattleSys.Instance.SetJingZhouBattle(JingZhouBattleType.NormalJingZhou);
                OfferReturn(msg.body, showTips);
                break;
            case JZState.Finished:
                Fire(JZEvent.BattleFinish);
                break;
            default:
                Log.Error("invalid state:" + info.status);
                return;
        }
        if (notifyInitialized)
        {
            EventSys.Instance.AddEvent(Event.JingZhouBattle_StateInitialized);
        }
    }

    public override void OnServerPushGameStart(SCPackage msg)
    {
        base.OnServerPushGameStart(msg);
        EventSys.Instance.AddEventNow(Event.DT_EnterJingzhou);
        SetBeginMatchingState();
    }

    /// <summary>Who has left the battle only learns what it has brought him, and may have signed up for the next.</summary>
    public override void OnServerPushGameFinish(SCPackage msg)
    {
        if (GetCurrentState() is not (JZState.None or JZState.Applied))
        {
            base.OnServerPushGameFinish(msg);
        }
        _mayReturn = false;
        HandleErrorWindow.Withdraw(TextData.GetText(ReturnText));
        if (msg.body?.jingzhouFinishPush is { } end)
        {
            Count(end.reward_times, end.partake_times, end.total_reward);
        }
    }

    public override void OnServerPushApplyNumChanged(SCPackage msg) => CountApplicants(GetCurrentState() == JZState.Applied, msg.body?.jingzhouApplyNumPush?.num);

    /// <summary>The player is signed up again at once, while there is a next battle.</summary>
    public override void OnServerPushMatchFailed(SCPackage msg)
    {
        const int FailedText = 2629120, ClosedText = 4037011;
        _hasAnswered = true;
        var left = m_activityTimeMgr?.GetCurrentBattleMatchLeftTime() ?? 0;
        Log.Info("jingzhou update wait time:" + left);
        EventSys.Instance.AddEventNow(Event.JingZhouBattle_WaitTimeUpdated, left);
        if (IsInActivityTime())
        {
            BaseUI.ShowTips(FailedText);
            RequestApply(null);
        }
        else
        {
            BaseUI.ShowTips(ClosedText);
            RequestQuit();
        }
    }

    public override void OnPrimarySuccess(SCPackage msg)
    {
        const int Grace = 1;
        SetRoomInfo(msg);
        _hasAnswered = false;
        var ends = msg.body?.jingZhouMatchPush?.end_time ?? 0;
        QuestionSys.Instance.Ask(new(TarvoWindowEnum.match_succeeded_ui_window)
        {
            Ends = Clock.RealTime + ends - TimerSys.Instance.GetCurrentDoubleTime(),
            IsWanted = () => RoomInfo == msg && !_hasAnswered,
        });
        TimerSys.Instance.AddTimerEventByDestTime(() => Miss(msg), ends + Grace);
    }

    public override void ReconnectAndResetData(SCPackage msg)
    {
        Log.Info("jingzhou reconnect in Battle state, reset data now");
        m_battleMgr?.Reset();
        if ((msg.body?.jingZhouInfo?.status ?? msg.body?.jingzhouStatus?.status) is not { } status)
        {
            Log.Error("jingzhou reconnect:server status is null");
            return;
        }
        Log.Info("JingZhouSys recoonect get state:" + status);
        if (!Enum.IsDefined((JZState)status))
        {
            Log.Error("invalid state:" + status);
            return;
        }
        if ((JZState)status == JZState.Started)
        {
            MapMgr.Instance.ReEnterMap(null);
        }
        else
        {
            ResetFsm();
            MapMgr.Instance.ExitCurMap(null);
        }
        if (msg.body is { jingzhouStartPush: not null } battle)
        {
            TakeBattle(battle);
        }
    }

    /// <param name="onErrorCallback">Not used: the network tells the player.</param>
    public override void RequestApply(Action<int>? onErrorCallback)
    {
        const int GuildBattleText = 6113113;
        if (m_fsm == null)
        {
            Log.Error("jingzhou: m_fsm is null, may be activity time not arrived");
        }
        else if (JingZhouBattleSys.Instance.GetGuildJZMgr()?.IsInGVG() == true)
        {
            BaseUI.ShowTips(GuildBattleText);
        }
        else if (!isApplyGame && !isInGame)
        {
            CNet_SendNetMsg(CS_CMD.CS_LOGIC_CMD_JINGZHOU_APPLY, new(), HandleRequestApply, null);
        }
    }

    public override void HandleRequestApply(SCPackage msg)
    {
        const int AppliedText = 2629110, Fresh = 2;
        base.HandleRequestApply(msg);
        if (!m_IsMatching)
        {
            m_ReadyNum = 0;
            SetBeginMatchingState();
        }
        if (TimerSys.Instance.GetCurrentDateTime() < m_BeginMatchingTime + Fresh)
        {
            BaseUI.ShowTips(AppliedText);
        }
    }

    public override void HandleRequestQuit(SCPackage msg)
    {
        _hasAnswered = true;
        base.HandleRequestQuit(msg);
        if (m_IsMatching)
        {
            SetBeginMatchingState();
        }
    }

    public override void OnEnter_Battle()
    {
        base.OnEnter_Battle();
        HearAreaServer();
    }

    public override void OnExit_Battle()
    {
        if (EndBattleState())
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.jingzhou_result_ui_window, true);
            Pause(true);
        }
    }

    public override bool CheckRedPoint() => (m_JoinTimes > 1 && !HasPicked(1)) || (m_WinTimes > 0 && !HasPicked(2))
        || (m_WinTimes > 2 && !HasPicked(3)) || (m_WinTimes > 4 && !HasPicked(4));

    public override bool CanApply() =>
        base.CanApply() && m_battleTimesMgr.passedTimes < m_battleTimesMgr.timesOnePhase && m_activityTimeMgr?.GetApplyLeftTime() > 0;

    public override void Reset()
    {
        base.Reset();
        isInGame = false;
        m_IsMatching = false;
        isApplyGame = false;
        m_BeginMatchingTime = 0;
    }

    public override void ExitBattle()
    {
        _mayReturn = GetCurrentState() == JZState.Started;
        Quietly(() => Fire(JZEvent.Exit));
        MapMgr.Instance.ExitCurMap(AskAgain);
    }

    /// <summary>Asks nobody who has fought all that count today.</summary>
    public void ApplyNextJingZhouBattle()
    {
        const int AgainText = 2610774;
        if (m_JoinTimes < m_battleTimesMgr.timesOnePhase)
        {
            HandleErrorWindow.Ask(TextData.GetText(AgainText), () => RequestApply(null));
        }
    }

    /// <summary>Begins or ends the wait for a match.</summary>
    public void SetBeginMatchingState()
    {
        (m_IsMatching, m_BeginMatchingTime) = (!m_IsMatching, m_IsMatching ? 0 : TimerSys.Instance.GetCurrentDateTime());
        EventSys.Instance.AddEventNow(Event.UI_StartMatching, true);
    }

    public void SetTimesOnePhase() => m_battleTimesMgr.timesOnePhase = ConstantsData.GetIntValue(911838);

    public void RequestReady(bool isReady)
    {
        _hasAnswered = true;
        CNet_SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_JINGZHOU_READY_REQ,
            new() { jingZhouReadyReq = new() { room_id = RoomInfo?.body?.jingZhouMatchPush?.room_id ?? 0, is_ready = isReady } }, null, null);
    }

    public void SendReadyMsg(bool isReady) => RequestReady(isReady);

    public void OnReceReadyNum(SCPackage msg) => m_ReadyNum = msg.body?.jingZhouReadyPush?.ready_num ?? m_ReadyNum;

    public int GetBeginMatchingTime() => m_BeginMatchingTime;

    public void IsNotApply() => isApplyGame = false;

    public void __ForceRequestState() => OnActivityStart();

    /// <summary>Who has not answered the call is out, and learns it.</summary>
    private void Miss(SCPackage call)
    {
        const int MissedText = 4037027;
        if (RoomInfo == call && !_hasAnswered)
        {
            _hasAnswered = true;
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.match_succeeded_ui_window, false);
            RequestQuit();
            HandleErrorWindow.Call(TextData.GetText(MissedText), () => RequestApply(null), isWanted: IsInActivityTime);
        }
    }

    /// <summary>Signing up again takes him back into the battle that he has left, unless it has ended while he was on his way.</summary>
    private void AskAgain()
    {
        if (_mayReturn)
        {
            HandleErrorWindow.Ask(TextData.GetText(ReturnText), () => RequestApply(null));
        }
        else
        {
            ApplyNextJingZhouBattle();
        }
    }

    /// <summary>A battle goes on in which the player has a place.</summary>
    private void OfferReturn(SCPackageBody body, bool showTips)
    {
        const int TooLateText = 6113111;
        if (showTips)
        {
            // He may also stay away. Signing up again takes him back as well.
            HandleErrorWindow.m_hasCloseBtn = true;
            HandleErrorWindow.Tell(TextData.GetText(ReturnText), () =>
            {
                if (body.jingzhouStartPush?.finish_time <= TimerSys.Instance.GetCurrentDateTimeLong())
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
        else if (GetCurrentState() == JZState.Started
            && m_battleMgr?.GetRankInfo().Count != body.jingzhouStartPush?.teams.Sum(static team => team.memebers.Count))
        {
            // Somebody was missing in the record.
            TakeBattle(body);
        }
    }
}
