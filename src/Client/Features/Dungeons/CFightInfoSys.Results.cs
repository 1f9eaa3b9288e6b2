using static Client.GameState.ELevelStateType;

namespace Client;

public sealed partial class CFightInfoSys
{
    private const int WonText = 2630605, LostText = 2630606, VictoryDelay = 901173, GateSeconds = 360;
    private const NewPlayerGuideConditionType GuideAfterReport = NewPlayerGuideConditionType.CompleteLevel;

    private bool m_curFightAccountSuccess = true, m_isSendNetReqCurFight;
    private SCPackage? m_curFightAccountInfo;

    /// <summary>Kept when it has ended: a fight has one result.</summary>
    private Routine? _result;

    /// <summary>The banner of a new level would lie over the headline of the result, and that over the last words of a boss.</summary>
    private static Engine.Wait UntilAllWasTold => Engine.Wait.Until(static () => !PopupWindowManager.getinstance().IsShowingLevel
        && TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.plot_ui_window) != true);

    public bool isCurFightAccountSuccess() => m_curFightAccountSuccess;

    public SCPackage? getCurFightAccountInfo() => m_curFightAccountInfo;

    public void resetCurFightAccount()
    {
        GameRoot.StopMonoCoroutine(_result);
        m_curFightAccountInfo = null;
        m_curFightAccountSuccess = true;
        m_isSendNetReqCurFight = false;
        _result = null;
    }

    public void HandleTimeForVictoryNow() => sendFinishFightReq();

    /// <summary>Reports the end, once in a fight.</summary>
    public void sendFinishFightReq()
    {
        if (m_isSendNetReqCurFight)
        {
            return;
        }
        m_isSendNetReqCurFight = true;
        switch (m_gameType)
        {
            case FightType.TYPE_Mystery:
                Report(CS_CMD.CS_LOGIC_CMD_MYSTERY_FINISH, new());
                break;
            case FightType.TYPE_GuoGuan:
                Report(CS_CMD.CS_LOGIC_CMD_GUOGUANZHANJIANG_FINISH_REQ,
                    new() { guoGuanZhanJiangFinishReq = new() { idx = GuoGuanMap.Instance.CurGuoGuanInfo?.mapLevel ?? 0, time = GateSeconds } });
                break;
            case FightType.TYPE_Fuben when MakeReport() is { } report:
                Report(CS_CMD.CS_LOGIC_CMD_PWORLD_FINISH, new() { pworldFinishReq = report });
                break;
            case FightType.TYPE_Fuben:
                m_curFightAccountSuccess = false;
                break;
            default:
                break;
        }
    }

    /// <summary>Shows the result as soon as the report is answered.</summary>
    public void showLevelEndWindow()
    {
        if (m_gameType is FightType.TYPE_Fuben or FightType.TYPE_GuoGuan or FightType.TYPE_Mystery && CAccMgr.Instance.isRealUserInfo)
        {
            _result ??= GameRoot.StartMonoCoroutine(ShowResult());
        }
    }

    /// <summary>For his return: who has won a gate or a layer finds its page open again, unless a task wanted just this one or is about to go on.</summary>
    public Action? NextChallenge => (m_gameType, GameState.GetLevelStateType()) switch
    {
        (FightType.TYPE_GuoGuan, Level_Complete) => static () => ReopenPage(ChallengeKind.Gate),
        (FightType.TYPE_Mystery, Level_Complete) => static () => ReopenPage(ChallengeKind.Layer),
        _ => null,
    };

    /// <summary>Back to where the player came from.</summary>
    public void LeaveLevel()
    {
        MapMgr.Instance.GoToMap(null, NextChallenge, false);
        resetFightType();
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.ToolTips_ui_window, false);
    }

    /// <param name="page">They are numbered like the kinds of challenges.</param>
    private static void ReopenPage(int page)
    {
        var tasks = TaskSys.Instance;
        // An errand may want more of them. One that runs by itself opens the page, too.
        var wantsMore = tasks.AtHand is { completeType: Completion.Challenges } errand && tasks.GetTask(errand.ID)?.GetIsFinish() == false
            && !tasks.CheckTaskCanAutoRun(errand) && !tasks.CheckTaskCanAutoRun(tasks.nextTask);
        if ((wantsMore || !tasks.m_isInAutoTask) && !tasks.IsNextDue && !NewPlayerGuideSys.Instance.IsExecutingGuide())
        {
            BaseUI.OpenScriptWindow(TarvoWindowEnum.tips_fuben_ui_window, page);
        }
    }

    private static void OpenFightWindow(TarvoWindowEnum window, int state = 0) =>
        TarvoWindowMgr.Instance?.SetWindowStatus(window, RessType.RT_FightWindow, true, state);

    private void Report(CS_CMD command, CSPackageBody body) =>
        CNetSys.Instance.SendNetMsg(command, body, onReqFubenFinishSuc, () => m_curFightAccountSuccess = false);

    private CSPworldFinishReq? MakeReport()
    {
        var state = GameState.GetLevelStateType();
        if (ActorManager.Instance.GetHeroActor() == null || state is not (Level_PlayerDie or Level_NPCDie or Level_Complete))
        {
            return null;
        }
        var data = m_finishLevelData;
        CSPworldFinishReq report = new()
        {
            mapID = CFuBenSys.Instance.m_curMapId,
            hp = data.m_HpRatioValue,
            hit = data.m_heroHurtedTime,
            conStrike = data.m_conStrikeNum,
            cardNum = data.m_cardUseNum,
            boss = data.m_bossIsCollapse ? 2 : 1,
            unique = data.m_usedPeerless ? 2 : 1,
            used_time = data.m_costTime,
            md5 = TarvoTools.getFileHash((Constants.IsSmallTw ? "pre_" : "") + CFuBenSys.Instance.getCurrentFightLevelData()?.m_mapName),
            status = state == Level_Complete ? 1 : 0,
        };
        report.trapIDs.AddRange(data.m_hurtTrapIDList);
        report.weaponsets.AddRange(data.m_useWeaponIDList);
        report.triggeredTrapIDs.AddRange(data.m_activedTrapIDList);
        report.killMonsterIDs.AddRange(data.m_singleLevelKillMonsterIDs);
        return report;
    }

    private void onReqFubenFinishSuc(SCPackage reply)
    {
        (m_curFightAccountInfo, m_curFightAccountSuccess) = (reply, true);
        if (reply.body?.pworldFinishRsp is not { } answer)
        {
            return;
        }
        var (state, dungeons) = (GameState.GetLevelStateType(), CFuBenSys.Instance);
        if (m_gameType == FightType.TYPE_Fuben && state == Level_Complete && answer.status == 0 && dungeons.getSelectDiffcult() == CFuBenSys.HardMode)
        {
            dungeons.subSDRemainTime(1);
        }
        if (m_gameType == FightType.TYPE_Fuben)
        {
            dungeons.UpdateLevelStatus(new(answer.mapID, true, answer.starCond.ConvertAll(star => star.status is 1 or 2)));
        }
        if (state == Level_PlayerDie)
        {
            OpenFightWindow(dungeons.getSingleLevelReviveTime() is 1 or 2 ? TarvoWindowEnum.LevelEnd_ui_window : TarvoWindowEnum.lose_ui_window);
        }
        if (NewPlayerGuideSys.Instance.IsNeedTrigger(GuideAfterReport))
        {
            NewPlayerGuideSys.Instance.Trigger(GuideAfterReport, ["1", answer.mapID.ToString()]);
        }
    }

    private IEnumerator ShowResult()
    {
        do
        {
            yield return null;
        }
        while (m_curFightAccountInfo == null && m_curFightAccountSuccess);
        if (m_gameType != FightType.TYPE_Fuben)
        {
            yield return UntilAllWasTold;
        }
        var (reply, state) = (m_curFightAccountInfo, GameState.GetLevelStateType());
        if (m_gameType == FightType.TYPE_None)
        {
            yield break;
        }
        if (reply == null)
        {
            HandleErrorWindow.Tell(TextData.GetText(EnumText.ET_FinishedUnproven), LeaveLevel);
        }
        else if (m_gameType == FightType.TYPE_GuoGuan)
        {
            OpenFightWindow(TarvoWindowEnum.LevelEnd_ui_window, HandleLevelEndWindow.CountDownState);
        }
        else if (m_gameType == FightType.TYPE_Mystery)
        {
            EventSys.Instance.AddEventNow(Event.MysteryCountDownEnd, reply.body?.mySteryFinishRsp);
        }
        else if (state is Level_PlayerDie or Level_NPCDie)
        {
            OpenFightWindow(TarvoWindowEnum.LevelEnd_ui_window);
        }
        else if (state == Level_Complete && reply.body?.pworldFinishRsp is { status: 0 } answer)
        {
            yield return Engine.Wait.RealSeconds(ConstantsData.GetValue(VictoryDelay));
            yield return UntilAllWasTold;
            if (m_gameType == FightType.TYPE_Fuben)
            {
                ShowVictory(answer);
            }
        }
        else if (state == Level_Complete)
        {
            OpenFightWindow(TarvoWindowEnum.lose_ui_window, (int)LoseCause.TaskFailure);
        }
    }

    internal void ShowVictory(SCPworldFinishRsp answer)
    {
        EventSys.Instance.AddEventNow(Event.SingleFubenEnd);
        if (TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.win_fuben_ui_window) == false)
        {
            // What the boss dropped stands in the window; it need not rise over its headline.
            HandleTaskHintWindow.Forget();
            TarvoWindowMgr.Instance.SetWindowStatus(TarvoWindowEnum.win_fuben_ui_window, true, parameters: answer);
        }
        LuaRootSys.Instance.LuaMgr.CallLuaFunction(
            "win_fuben_ui_window.InitConfig", DropItemSys.Instance.GetRewards(), new ScriptAction(LeaveLevel), true, null, TextData.GetText(WonText),
            TableLoader.Instance.Find<map>(answer.mapID)?.name ?? "", TextData.GetText(LostText), null);
    }

    private void OnMovieMode(bool isShown)
    {
        if (!isShown && m_isSendNetReqCurFight && GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState
            && TarvoWindowMgr.Instance is { } windows
            && !windows.CheckWindowOpen(TarvoWindowEnum.win_fuben_ui_window) && !windows.CheckWindowOpen(TarvoWindowEnum.lose_ui_window))
        {
            showLevelEndWindow();
        }
    }
}
