namespace Client;

/// <summary>Dungeons for teams: the leader's way in, what the server says of their course, and the rewards of those that count kills.</summary>
[RegisterSystem(typeof(OnlineFuBenSys), isInitNeed: false)]
public sealed partial class OnlineFuBenSys : TCoreSystem<OnlineFuBenSys>, IInitializeable, IResetable
{
    public const int Ordinary = 0, ThousandKills = 1, Trial = 7;

    private const int TooFewText = 1600002, TooLowText = 1600003, AloneText = 1600045, LookText = 1600046, GoInText = 1600047;
    private const int DoneTodayText = 1266, RefusedText = 8020572, LostLeavingText = 3421, TargetsOfType = 10000;

    public tarvo_resource.OnlineMap? m_ResOnlineMap;
    public int m_LianzhanCount, m_shilianKillNum;

    /// <summary>What the last battle against a thousand has paid: experience, or its gold.</summary>
    public CSItem? m_LianzhanPrize;

    /// <summary>The fight is one against whoever the server finds.</summary>
    public bool isRandBattle;

    /// <summary>The dungeon is won, and the player is about to be taken out.</summary>
    public bool IsTimeOut;

    private int m_teamPveResult, _leaveTimer;

    public int m_CurrentDifficult => m_ResOnlineMap?.difficult ?? 1;

    /// <summary>The kind of the team dungeon that the player is in.</summary>
    public int? CurrentMode => MapMgr.Instance.isOnlineleFuben() ? m_ResOnlineMap?.type : null;

    public void Init()
    {
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_START_NOTIFY, OnLeaderEnterFuben);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_RANDOM_BATTLE_MATCHED_PUSH, OnRandBattleMatched);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_END, OnFinishFuben);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_AREA_CMD_TEAM_PVE_QUIT_READY_NOTIFY, CountDownAfterFinishFuben);
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_TEAM_PVE_NEXT_BATCH, OnNextBatch);
        ShowKills(CS_CMD.SC_AREA_CMD_QRZ_KILL_NUM_CHANGE_PUSH, TarvoWindowEnum.lianzhan_ui_window);
        ShowKills(CS_CMD.SC_AREA_CMD_TRIAL_KILL_NUM_CHANGE_PUSH, TarvoWindowEnum.shilianPlay_ui_window);
        EventSys.Instance.AddHandler(Event.EndCreateScene, () => m_LianzhanCount = m_shilianKillNum = 0);
    }

    public void Reset()
    {
        IsTimeOut = false;
        OnlineFubenMap.Instance.Forget();
    }

    public void PreEnterOnlineFuBen(int onlineFubenID, int instID, bool autoCreateTeam, ResCampaign? campain, bool isSkip) =>
        MutexSys.Instance.ResolveSysMutex(MutexFlag.OnlineFuben, () =>
        {
            if ((m_ResOnlineMap = TableLoader.Instance.Find<tarvo_resource.OnlineMap>(onlineFubenID)) is not { } row)
            {
                return;
            }
            var teams = TeamSys.Instance;
            void Start() => CheckIsPlot(onlineFubenID);
            void StartWithNewTeam() => teams.CreateTeamByTeamID(new() { type = instID / TargetsOfType, index = instID % TargetsOfType }, false, Start);
            if (teams.TeamInfo is not { } team)
            {
                if (isSkip)
                {
                    StartWithNewTeam();
                }
                else
                {
                    TimerSys.Instance.AddTimerEventByLeftTime(() => AskAlone(campain, instID, StartWithNewTeam), 0.3f);
                }
            }
            else if (team.leader != CAccMgr.Instance.RID)
            {
                ShowTips((int)EnumText.ET_LeaderOnly);
            }
            else if (team.members.Count < row.minplayernum)
            {
                ShowTips(TooFewText, row.minplayernum.ToString());
            }
            else if (team.members.Exists(member => member.level < row.maplevel))
            {
                ShowTips(TooLowText, row.maplevel.ToString());
            }
            else if (team.members.Count == 1 && row is { minplayernum: 1, singleCheck: 1 })
            {
                AskAlone(campain, instID, Start);
            }
            else
            {
                Start();
            }
        });

    /// <summary>A story begins where it plays: the hero goes there first.</summary>
    public void CheckIsPlot(int onlineFubenID)
    {
        if (TableLoader.Instance.Find<tarvo_resource.OnlineMap>(onlineFubenID) is not { isOnlinePlot: 1 } story)
        {
            ReqAffirm(onlineFubenID);
        }
        else if (story.realMapID != 0 && TableLoader.Instance.Find<Restran>(story.scenetran.FirstOrDefault()) is { } spot)
        {
            void Arrive(bool isThere)
            {
                if (isThere)
                {
                    ReqAffirm(onlineFubenID);
                }
            }
            MapMgr.Instance.GoToMapBySafeTran(story.realMapID, new Vector3(spot.posX, spot.posY, spot.posZ), Arrive, 0.5f, SceneNavType.Manual, true);
        }
    }

    public void ReqAffirm(int fubenID)
    {
        if (MountSys.Instance.InShareMount(true) || MountSys.Instance.IsChengkeState(true))
        {
            return;
        }
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_START, new() { teamPVEEnterPworld = new() { aid = fubenID } }, null, false, answer =>
        {
            if (answer?.head?.errno == -1)
            {
                ShowTips(RefusedText);
            }
        });
    }

    public void ShowTips(int textID, params string[]? paramStr) => BaseUI.ShowTips(textID, paramStr);

    /// <summary>Who comes late hears the count while the place still loads, and its window begins with 0 when that is done.</summary>
    private static void ShowKills(CS_CMD push, TarvoWindowEnum window) => MapNetSys.Instance.RegPvpPush(push, kills => SyncSys.Instance.WhenArrived(() =>
    {
        if (TarvoWindowMgr.Instance?.GetWindowRoot(window) is KillCountWindow { m_open: true } counter)
        {
            counter.OnKill(kills);
        }
    }));

    private static void AskAlone(ResCampaign? campaign, int target, Action go)
    {
        (HandleErrorWindow.m_yesTextID, HandleErrorWindow.m_noTextID) = (GoInText, LookText);
        var isDone = campaign != null && DailySys.Instance.CheckIsFinished(campaign);
        HandleErrorWindow.Ask(TextData.GetText(isDone ? DoneTodayText : AloneText), go, () => TeamSys.Instance.OpenTeamWindow(target));
    }

    private void OnLeaderEnterFuben(SCPackage msg)
    {
        if (msg.body?.teamPVEEnterPworld is { } start)
        {
            (m_ResOnlineMap, isRandBattle) = (TableLoader.Instance.Find<tarvo_resource.OnlineMap>(start.aid), false);
            TeamSys.Instance.BeginCheck();
        }
    }

    private void OnRandBattleMatched(SCPackage msg) => isRandBattle |= msg.body?.randomBattleMatchedPush != null;

    private void OnNextBatch(SCPackage msg)
    {
        if (msg.body?.teamPveNextBatch is { } next && SceneSys.Instance.curSceneController is SceneMultiPlayerComponent level)
        {
            level.UpdatePassBatch(next.pass, next.batch);
            Log.Info($"now is entering Pass:{next.pass} Batch:{next.batch}");
        }
    }

    private void OnFinishFuben(SCPackage msg)
    {
        const float SecondsToLeave = 60;
        var end = msg.body?.teamPveEnd;
        m_teamPveResult = end?.result ?? 0;
        switch (end?.result == 0 ? m_ResOnlineMap?.type : null)
        {
            case Ordinary:
                IsTimeOut = true;
                EventSys.Instance.AddEvent(Event.BattleFinish, end!.rewards, isRandBattle);
                // That of the dungeon before may still run.
                TimerSys.Instance.RemoveTimerEvt(_leaveTimer);
                _leaveTimer = TimerSys.Instance.AddTimerEventByLeftTime(LeaveIfLingering, SecondsToLeave);
                break;
            case ThousandKills:
                m_LianzhanPrize = end!.rewards.FirstOrDefault();
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.lianzhan_jiesuan_ui_window, true);
                EventSys.Instance.AddEvent(Event.QRZBattleFinish);
                DataEyeSys.Instance.SendCustomEvent("千人斩坚持到结束");
                DataEyeSys.Instance.SendTarvoEventData("千人斩", "千人斩坚持到结束");
                break;
            case Trial:
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.shilian_jiesuan_ui_window, true);
                EventSys.Instance.AddEvent(Event.ShilianBattleFinish);
                break;
            default:
                break;
        }
    }

    private void LeaveIfLingering()
    {
        if (IsTimeOut && MapMgr.Instance.isOnlineleFuben())
        {
            MapMgr.Instance.ExitCurMap(null);
            Log.Error("ExitCurMap");
        }
    }

    private void CountDownAfterFinishFuben(SCPackage msg)
    {
        if (msg.body?.teamPveQuitReadyPush is { time: > 0 and var left })
        {
            var text = m_teamPveResult == 1 ? LostLeavingText : (int)EnumText.ET_BackToTownIn;
            TimerSys.Instance.AddRepeatTimerEvent(() => ShowTips(text, left--.ToString()), 1, left, false);
        }
    }
}
