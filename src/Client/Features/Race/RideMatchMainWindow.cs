/*
 * Shows the state of the running race, driven from outside by events and a server push.
 * CreateWindow finds the nodes and hooks the handlers; InitWindow clears the picture at each
 * opening and drops the pending timer at closing. SetCountDown receives the clock and moves the
 * left panel from waiting to racing. Lap, finish and rank share one place at the top: they go
 * through Show, which cancels the timer of the one before, and m_isShowProgress keeps the rank
 * from pushing a lap or the finish away.
 */
namespace Client;

/// <summary>What lies over the course: the clock, the lap and the rank, and the button of the speed-ups.</summary>
public sealed class RideMatchMainWindow : WindowRoot
{
    private const int SignText = 2610800, PeopleText = 2610801, LapText = 2610803, TimerText = 2610808, QuitText = 2610811, FinishText = 4038016;
    private const int FadeConstant = 911009, SpeedBuff = 777, ShowGroup = 1, HideGroup = 2, FlashSeconds = 3;

    private readonly List<Tween> m_showSaiMaBtnTweenLs = [], m_hideSaiMaBtnTweenLs = [];
    private Node? m_topCountRootTrans, m_topCountTitleTrans, m_topCountTimeTrans, m_topCountHaoMaioTimeTrans;
    private Node? m_topLabelProcessTrans, m_topLabelStartTrans, m_topRankTrans, m_astrayTrans;
    private Node? m_leftRootTrans, m_waitInfoRootTrans, m_waitInfo_PeopleNumTrans, m_gameInfoRootTrans, m_gameInfo_rankTrans, m_gameInfo_processTrans;
    private Node? m_tipRootTrans, m_tipContentLabelTrans, m_end_countRootTrans, m_end_countLabelTrans;
    private Node? m_btnSkillTrans, m_skillPonitTrans, m_fxSkillTrans, m_fxCameraTrans;
    /// <summary>
    /// Remembers which stage the left panel has reached, so that the clock sets lap and rank just
    /// once at the change to the race and late head counts are ignored.
    /// </summary>
    private LeftShowType m_leftShowType;
    private bool m_isShowHelpInfo, _isButtonAway;

    /// <summary>The lap or the finish is shown, and the rank has to wait.</summary>
    private bool m_isShowProgress;

    /// <summary>
    /// Length of the fade of the top labels in PlayTweenAlpha; CreateWindow replaces the 3 by the
    /// table's value.
    /// </summary>
    private float ConstantData_911009 = 3;
    /// <summary>
    /// The timer that will hide the flashed label. One field is enough, as Show removes the old
    /// timer before a new one is added.
    /// </summary>
    private int m_timerSeq;

    public enum LeftShowType
    {
        None,
        Wait,
        Game,
    }

    private static RideMatchSys Race => RideMatchSys.Instance;

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, false);
        base.InitWindow(open, state);
        if (!open)
        {
            // Otherwise a timer from this opening could hide a label after the window has been
            // opened again, since its check sees only that the window is open.
            TimerSys.Instance?.RemoveTimerEvt(m_timerSeq);
            m_timerSeq = 0;
            return;
        }
        (m_leftShowType, m_isShowProgress) = (LeftShowType.None, false);
        ShowHelp(false);
        Hide(m_leftRootTrans, m_topCountRootTrans, m_topLabelProcessTrans, m_topLabelStartTrans, m_topRankTrans, m_fxSkillTrans, m_fxCameraTrans,
            m_end_countRootTrans);
        // The speed race's module is asked for its charge, so that a window opened midway shows
        // the meter as it stands.
        if (Race.LogicModuleInstance is RideMatchSpeedLogicModule logic)
        {
            SetFillSprite(m_skillPonitTrans, logic.CurSkillPoint);
        }
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_bg":
                ShowHelp(false);
                break;
            case "btn_helpTips":
                ShowHelp(!m_isShowHelpInfo);
                break;
            case "btn_reward":
                OpenWindow(TarvoWindowEnum.saima_reward_ui_window);
                break;
            case "btn_skill":
                UseSkill();
                break;
        }
    }

    public override void HandleClickBtnClose() => HandleErrorWindow.Ask(TextData.GetText(QuitText), static () => Race.ExitRideMatch());

    /// <param name="type">What is counted.</param>
    /// <param name="value">Seconds; for the race itself, hundredths.</param>
    public void SetCountDown(RideMatchCountTimeType type, int value)
    {
        Race.RideMatchTimeType = type;
        switch (type)
        {
            case RideMatchCountTimeType.Sign:
                m_leftShowType = LeftShowType.Wait;
                ShowLeft(isWaiting: true);
                // Against robots the riders are counted in the scene; otherwise the number comes
                // with the server's push in OnPeople.
                if (Race.IsInSinglePlay)
                {
                    ShowPeople(GameActorManager.ThisInstance.GetPlayerActorCount(true));
                }
                ShowClock(value >= 1, SignText, $"[fefe01]{TarvoTools.GetSecToShortStr(value)}", null);
                break;
            case RideMatchCountTimeType.Start:
                SetTopStart(value);
                break;
            case RideMatchCountTimeType.Game:
                // The game clock comes in again and again, so the panel is switched on the first
                // call only. From then on OnNewLap and OnRank keep it up to date. Without a logic
                // module it starts with lap 0 and a dash.
                if (m_leftShowType != LeftShowType.Game)
                {
                    m_leftShowType = LeftShowType.Game;
                    ShowLap(Race.LogicModuleInstance?.CurCircleNum ?? 0);
                    ShowRank(Race.LogicModuleInstance?.SelfRank ?? 0);
                }
                // 6505 hundredths become 65 seconds for the main label and .05 for the small one;
                // the two-digit format keeps the leading zero.
                ShowClock(value >= 1, TimerText, $"[4be432]{TarvoTools.GetSecToShortStr(value / 100)}", $"[4be432].{value % 100:00}");
                break;
            case RideMatchCountTimeType.End:
                SetEndCountDown(value);
                break;
        }
    }

    public void SetTopStart(int value)
    {
        SetActive(m_topLabelStartTrans, value >= 1);
        if (value < 1)
        {
            return;
        }
        // The hint window opened by CreateWindow would lie over the start count, so the first
        // number closes it.
        if (TarvoWindowMgr.Instance is { } windows && windows.CheckWindowOpen(TarvoWindowEnum.saima_control_ui_window))
        {
            windows.SetWindowStatus(TarvoWindowEnum.saima_control_ui_window, false);
        }
        Hide(m_topLabelProcessTrans, m_topRankTrans);
        PlayTweensInChildren(m_topLabelStartTrans, true);
        SetSprite(GetTrans(m_topLabelStartTrans, "timeCountNum"), $"bg_{value}");
        AudioSys.Instance.PlayEffect("UI/UI_daoshu");
    }

    public void SetEndCountDown(int value)
    {
        SetActive(m_end_countRootTrans, value >= 1);
        SetLabel(m_end_countLabelTrans, $"{value}");
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_topCountRootTrans = GetTrans("top_root", "countdown_root");
        m_topCountTitleTrans = GetTrans(m_topCountRootTrans, "label_title");
        m_topCountTimeTrans = GetTrans(m_topCountRootTrans, "label_time");
        m_topCountHaoMaioTimeTrans = GetTrans(m_topCountRootTrans, "label_haoMiao");
        m_topLabelProcessTrans = GetTrans("top_root", "label_process");
        m_topLabelStartTrans = GetTrans("top_root", "time");
        m_topRankTrans = GetTrans("top_root", "label_rank");
        m_astrayTrans = GetTrans("top_root", "label_astray");
        m_leftRootTrans = GetTrans("left_root");
        m_waitInfoRootTrans = GetTrans(m_leftRootTrans, "wait_info");
        m_waitInfo_PeopleNumTrans = GetTrans(m_waitInfoRootTrans, "label_peopleNum");
        m_gameInfoRootTrans = GetTrans(m_leftRootTrans, "game_info");
        m_gameInfo_rankTrans = GetTrans(m_gameInfoRootTrans, "label_rank");
        m_gameInfo_processTrans = GetTrans(m_gameInfoRootTrans, "label_process");
        m_tipRootTrans = GetTrans(m_leftRootTrans, "tip_root");
        m_tipContentLabelTrans = GetTrans(m_tipRootTrans, "label_content");
        m_end_countRootTrans = GetTrans("bottom_root", "countdown_end");
        m_end_countLabelTrans = GetTrans(m_end_countRootTrans, "label_count");
        m_btnSkillTrans = GetTrans("btn_skill");
        m_skillPonitTrans = GetTrans(m_btnSkillTrans, "skill_point");
        m_fxSkillTrans = GetTrans(m_btnSkillTrans, "fx_saima_ui");
        m_fxCameraTrans = GetTrans("fx_saimapin");
        var tweens = m_btnSkillTrans?.GetAllBelow<Tween>(withInactive: true) ?? [];
        m_showSaiMaBtnTweenLs.AddRange(tweens.Where(tween => tween.Group == ShowGroup));
        m_hideSaiMaBtnTweenLs.AddRange(tweens.Where(tween => tween.Group == HideGroup));
        registerNetMsgDeal(CS_CMD.SC_LOGIC_CMD_HORSE_RACE_ROLE_NUM_PUSH, OnPeople);
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_RideMatch_CountTime, SetCountDown);
        events.AddHandler(Event.RideMatch_NewCircleStart, OnNewLap);
        events.AddHandler(Event.RideMatch_ReachEarly, OnFinish);
        events.AddHandler(Event.UI_RideMatch_UpdateSelfRank, OnRank);
        events.AddHandler(Event.UI_RideMatch_CatchPointNum, OnCharge);
        events.AddHandler(Event.UI_RideMatch_ShowUseSkillEffect, OnCharge);
        events.AddHandler(Event.UI_RideMatch_AutoReleaseSkill, OnFullMeter);
        events.AddHandler(Event.BuffStart, OnBuffStart);
        events.AddHandler(Event.BuffEnd, OnBuffEnd);
        events.AddHandler(Event.UI_Msg_SwitchBottomRoot, OnSwitchBottom);
        RegisterUpdate(WatchKey);
        // Polled at each update: the sign follows IsAstray and is off while there is no logic
        // module.
        RegisterUpdate(() => SetActive(m_astrayTrans, Race.LogicModuleInstance is { IsAstray: true }));
        ConstantData_911009 = ConstantsData.GetValue(FadeConstant);
        // Only the stored word true keeps the hint away; with an empty answer it opens.
        CClientStore.Instance.CSClientGet(RideMatchUIHintWindow.NoHintKey, static answer =>
        {
            // Once the count-down has begun, nothing would close it again.
            if (answer.body?.clientstoreGetRsp?.value != "true" && Race.IsInRideMatchActivityArea())
            {
                OpenWindow(TarvoWindowEnum.saima_control_ui_window);
            }
        });
    }

    private static void UseSkill() => EventSys.Instance.AddEvent(Event.RideMatch_UsePropSkill, 0);

    private void WatchKey()
    {
        if (m_open && Input.WentDown(Key.Space) && TarvoWindowMgr.Instance?.IsSceneCovered() == false && m_btnSkillTrans is { Active: true } button)
        {
            // As a click, which the guide waits for.
            button.GetAbove<UIEventHandleProxy>()?.HandleClickEvent(button);
        }
    }

    private void Hide(params ReadOnlySpan<Node?> nodes)
    {
        foreach (var node in nodes)
        {
            SetActive(node, false);
        }
    }

    private void ShowClock(bool isShown, int title, string time, string? hundredths)
    {
        SetActive(m_topCountRootTrans, isShown);
        // Passing null for the hundredths hides their label, as the sign-up clock counts whole
        // seconds.
        SetActive(m_topCountHaoMaioTimeTrans, isShown && hundredths != null);
        if (isShown)
        {
            SetLabel(m_topCountTitleTrans, TextData.GetText(title));
            SetLabel(m_topCountTimeTrans, time);
            m_topCountHaoMaioTimeTrans?.Get<Label>()?.Text = hundredths ?? "";
        }
    }

    private void ShowLeft(bool isWaiting)
    {
        SetActive(m_leftRootTrans, true);
        SetActive(m_waitInfoRootTrans, isWaiting);
        SetActive(m_gameInfoRootTrans, !isWaiting);
    }

    private void ShowPeople(int count) => SetLabel(m_waitInfo_PeopleNumTrans, TextData.GetText(PeopleText, $"{count}", $"{Race.ConstantData_MatchPeopleNum}"));

    private void ShowLap(int lap)
    {
        ShowLeft(isWaiting: false);
        // The lap is capped: with 3 laps, a lap number of 4 still reads 3/3.
        SetLabel(m_gameInfo_processTrans, $"{Math.Min(lap, Race.Laps)}/{Race.Laps}");
    }

    private void ShowRank(int rank)
    {
        ShowLeft(isWaiting: false);
        // Ranks start at 1; 0 means there is none yet and reads as a dash.
        SetLabel(m_gameInfo_rankTrans, rank > 0 ? $"{rank}" : "-");
    }

    private void ShowHelp(bool isShown)
    {
        SetActive(m_tipRootTrans, m_isShowHelpInfo = isShown);
        if (isShown)
        {
            SetLabel(m_tipContentLabelTrans, Race.m_curSelectMapInfo?.statement ?? "");
        }
    }

    private void Show(Node? label, string words)
    {
        // Without this the timer of an earlier flash would go off in the middle of the new words
        // and, for a lap, clear m_isShowProgress too early.
        TimerSys.Instance.RemoveTimerEvt(m_timerSeq);
        Hide(m_topLabelProcessTrans, m_topRankTrans, m_topLabelStartTrans);
        SetActive(label, true);
        SetLabel(label, words);
        PlayTweenAlpha(label, 0, 1, ConstantData_911009);
    }

    private void Flash(Node? label, int text, int number)
    {
        Show(label, TextData.GetText(text, $"{number}"));
        m_timerSeq = TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                // Three seconds on, the window may be closed or destroyed, and its nodes must not
                // be touched then.
                if (!IsDestroyed && m_open)
                {
                    m_isShowProgress = false;
                    Hide(label);
                }
            },
            FlashSeconds);
    }

    private void OnPeople(SCPackage push)
    {
        if (m_leftShowType == LeftShowType.Wait && push.body?.horseRaceRoleNumPush is { } riders)
        {
            ShowPeople(riders.role_num);
        }
    }

    private void OnNewLap(int lap)
    {
        // Set before the flash, so that a rank change within the next three seconds goes to the
        // left panel only.
        m_isShowProgress = true;
        Flash(m_topLabelProcessTrans, LapText, lap);
        ShowLap(lap);
    }

    /// <summary>It stays until the result comes.</summary>
    private void OnFinish()
    {
        // Show adds no timer and removes that of the last lap, so its callback cannot take the
        // flag back and let a rank cover the finish.
        m_isShowProgress = true;
        Show(m_topLabelProcessTrans, TextData.GetText(FinishText));
    }

    private void OnRank(int rank, bool isOwnGate)
    {
        // The top label flashes only for isOwnGate and while its place is free; the left panel
        // takes the rank every time.
        if (isOwnGate && !m_isShowProgress)
        {
            Flash(m_topRankTrans, (int)EnumText.ET_PlaceOf, rank);
        }
        ShowRank(rank);
    }

    private void OnCharge(int _, float share)
    {
        SetFillSprite(m_skillPonitTrans, share);
        // An emptied meter also ends the effect that OnFullMeter switched on.
        if (share <= 0)
        {
            Hide(m_fxSkillTrans);
        }
    }

    private void OnFullMeter()
    {
        // Off and on again, so that an effect still active from last time starts over; the skill
        // is then used without a click.
        SetActive(m_fxSkillTrans, false);
        SetActive(m_fxSkillTrans, true);
        UseSkill();
    }

    private void OnBuffStart(SceneActor rider, int buff) => ShowSpeed(rider, buff, true);

    private void OnBuffEnd(SceneActor rider, int buff) => ShowSpeed(rider, buff, false);

    private void ShowSpeed(SceneActor rider, int buff, bool isFast)
    {
        // The event names a rider, so his id is compared with the hero's. The screen effect is for
        // buff 777 and is left out at low quality.
        if (rider.m_SerialID == CAccMgr.Instance.RID && buff == SpeedBuff && QualitySys.Instance.GetLastQualityLevel() != QualityLevel.Low)
        {
            SetActive(m_fxCameraTrans, isFast);
        }
    }

    /// <summary>The menu takes the button's corner.</summary>
    private void OnSwitchBottom(bool isMenu)
    {
        if (MapMgr.Instance.CurrentMapType != enPworldMapType.enPworldMapType_HorseRace)
        {
            return;
        }
        _isButtonAway = isMenu;
        // The button must be active even when it is about to go, or its leaving tweens could not
        // be seen. The opposite set is stopped first, so that the two do not pull against each
        // other.
        SetActive(m_btnSkillTrans, true);
        (_isButtonAway ? m_showSaiMaBtnTweenLs : m_hideSaiMaBtnTweenLs).ForEach(tween => tween.Enabled = false);
        (_isButtonAway ? m_hideSaiMaBtnTweenLs : m_showSaiMaBtnTweenLs).ForEach(tween => tween.Restart());
        // Waits for the longest leaving tween: with 0.2 and 0.5 seconds the button is hidden after
        // 0.5. DefaultIfEmpty gives 0 where there are none, as Max would throw on an empty list.
        // The callback asks _isButtonAway again, so a button brought back meanwhile stays.
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                if (!IsDestroyed && _isButtonAway)
                {
                    Hide(m_btnSkillTrans);
                }
            },
            m_hideSaiMaBtnTweenLs.Select(tween => tween.Duration).DefaultIfEmpty().Max());
    }
}
