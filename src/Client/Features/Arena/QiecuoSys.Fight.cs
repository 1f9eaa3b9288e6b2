namespace Client;

/// <summary>The duel itself, from the server's start to the moment when the town is back.</summary>
public sealed partial class QiecuoSys
{
    private const int SurrenderText = 2600117;

    /// <summary>Bystanders are hidden, and the fight's screen is open.</summary>
    private bool _isViewCleared;

    /// <summary>When the server ends it, in its seconds.</summary>
    private int _ends;

    /// <summary>Null but in a duel.</summary>
    public int? SecondsLeft => QiecuoState == TarvoQiecuoState.Fighting ? Math.Max(_ends - TimerSys.Instance.GetCurrentDateTime(), 0) : null;

    public void StartQiecuoFight(long oppo_rid)
    {
        if (Player(oppo_rid) is not { StateType: not ActorStateType.Dead } opponent || Hero is not { } hero)
        {
            QiecuoState = TarvoQiecuoState.Out;
            return;
        }
        (m_opponent, QiecuoState) = (opponent, TarvoQiecuoState.Fighting);
        PVPSys.Instance.SetActorCamp(opponent);
        hero.attributeComponent.MinHP = opponent.attributeComponent.MinHP = 1;
        if (!hero.attributeComponent.InQiecuoArea)
        {
            CountDownFailed(false);
        }
    }

    /// <summary>Who stays away from the ground too long yields.</summary>
    public void CountDownFailed(bool enter)
    {
        const int ComeBackText = 2600121;
        if (enter)
        {
            StopCountDown();
        }
        else
        {
            CountDown(AbsendLimit, true, static left => BaseUI.ShowFootTips(ComeBackText, left), SendQiecuoSurrender);
        }
    }

    /// <summary>A duel of which the server knows nothing ends here too.</summary>
    public void SendQiecuoSurrender() =>
        MapNetSys.Instance.SendMsgToPVPSrv(CS_CMD.CS_AREA_CMD_QIECUO_SURRENDER, new(), null, _ => GiveUp(), GiveUp, needErrowWindow: false);

    public void AskForSurrender()
    {
        const int TitleText = 2600116;
        if (QiecuoState == TarvoQiecuoState.Fighting)
        {
            HandleErrorWindow.Ask(TextData.GetText(SurrenderText), SendQiecuoSurrender, title: TextData.GetText(TitleText));
        }
    }

    public void QuitFightScene()
    {
        const int LeaveText = 2600115;
        Hero?.SendActorComponentEvent(new ActorAIEvent(false));
        CountDown(Seconds(EnumConstants.Qiecuo_EndDelay), false, static left => BaseUI.ShowFootTips(LeaveText, left), () => QiecuoState = TarvoQiecuoState.Out);
        QiecuoState = TarvoQiecuoState.End;
        PVPSys.Instance.SetActorCamp(m_opponent);
        Hero?.attributeComponent.MinHP = 0;
        m_opponent?.attributeComponent?.MinHP = 0;
        m_opponent = null;
        HandleErrorWindow.Withdraw(TextData.GetText(SurrenderText));
    }

    public void HanldeNetReconnectSuccess()
    {
        const int EndedText = 2600130;
        if (QiecuoState != TarvoQiecuoState.Out)
        {
            MapNetSys.Instance.SendMsgToPVPSrv(CS_CMD.CS_AREA_CMD_QIECUO_STATUS, null, reply =>
            {
                if (reply.body?.qiecuoStatus is { is_fight: false })
                {
                    if (QiecuoState == TarvoQiecuoState.Fighting)
                    {
                        BaseUI.ShowTips(EndedText);
                    }
                    GiveUp();
                }
            });
        }
    }

    private void GiveUp()
    {
        if (QiecuoState == TarvoQiecuoState.Fighting)
        {
            QuitFightScene();
        }
        else if (QiecuoState != TarvoQiecuoState.Out)
        {
            QiecuoState = TarvoQiecuoState.Out;
        }
    }

    private void HandleQiecuoStart(SCPackage push)
    {
        const int BeginsText = 2600111, FightText = 2600112;
        const string Joined = "参与切磋";
        if (push.body?.qiecuoStart is not { } start)
        {
            return;
        }
        _ends = TimerSys.Instance.GetCurrentDateTime() + start.delay_time + 1 + Seconds(EnumConstants.Qiecuo_TimeLimit);
        MountSys.Instance.ChangeRideState(false, false, null);
        CountDown(start.delay_time, false, static left => BaseUI.ShowFootTips(BeginsText, left), () =>
        {
            BaseUI.ShowFootTips(FightText);
            StartQiecuoFight(start.opponent_rid);
        });
        (QiecuoState, _isViewCleared) = (TarvoQiecuoState.Preparing, true);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.primary_ui_window, RessType.RT_FightWindow, false);
        TarvoWindowMgr.Instance?.ClearOpenedWindow();
        TimerSys.Instance.AddFrameEvtByLeftFrame(
            () => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, _isViewCleared), 1);
        m_opponent = Player(start.opponent_rid);
        Actors.ShieldAllPlayerExcept(ShieldType.ShieldAll, [start.opponent_rid]);
        Actors.RefreshSinglePlayerShieldStatus(start.opponent_rid);
        Actors.ShieldAllNPC(true, null);
        EventSys.Instance.AddEvent(Event.PlayerEnterQiecuo);
        DataEyeSys.Instance.SendCustomEvent(Joined);
        DataEyeSys.Instance.SendTarvoEventData("切磋", Joined);
    }

    private void HandleQiecuoFinish(SCPackage push)
    {
        const int WonText = 2600113, YieldText = 2600114, Announced = 1;
        if (push.body?.qiecuoFinish is { } finish && finish.win_rid != CAccMgr.Instance.RID)
        {
            Hero?.SendStateEvent(FailEvent.Default);
            var words = TextData.GetText(YieldText, (m_opponent ?? Player(finish.win_rid))?.name ?? "");
            ChatInput.SendChatMsgReq(InputType.TEXT, ChatTargetType.Area, words, () =>
                CChatSys.ShowOverHead(Hero, new(words, CChatSys.Instance.GetCurrBubbleId(), CChatSys.Instance.GetCurrFontId())));
        }
        else if (push.body?.qiecuoFinish?.res_type == Announced)
        {
            BaseUI.ShowTips(WonText);
        }
        QuitFightScene();
    }

    private void RestoreView()
    {
        if (!_isViewCleared)
        {
            return;
        }
        _isViewCleared = false;
        Actors.RefreshAllPlayerShieldStatus();
        Actors.ShieldAllNPC(false, null);
        EventSys.Instance.AddEvent(Event.PlayerExitQieCuo);
        // A hero who has meanwhile gone into a level keeps its screen.
        if (MapMgr.Instance.GetCurrentMapUIType() == TarvoWindowEnum.primary_ui_window && TarvoWindowMgr.Instance is { } windows)
        {
            windows.SetWindowStatus(TarvoWindowEnum.play_ui_window, false);
            windows.SetWindowStatus(TarvoWindowEnum.primary_ui_window, RessType.RT_FightWindow, true);
            windows.SetWindowStatus(TarvoWindowEnum.msgeverywhere_ui_window, true);
        }
    }
}
