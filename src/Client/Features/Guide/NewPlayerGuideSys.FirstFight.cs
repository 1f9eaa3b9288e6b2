/*
 * Teaches the first fight as events of the scene come in. InitFuBenGuide adds the handlers and
 * ResetFuBenGuide removes them; in between isInNewPlayerGuide is true, and delayed actions check
 * it before they run. Most lessons go through Teach, which reveals a control, shows a step and
 * plays its line. The step that shows is in npgs, and what may end it goes into m_needTriggerType,
 * which the ordinary guides use too, so EndFubenStep hands that set back. The race has its own
 * pair of calls and a single step.
 */
namespace Client;

/// <summary>
/// The first fight, before there is a hero: its buttons come one by one, each when the level has come far enough. And one hint in the race.
/// Their steps are shown at once, and nothing of them is stored.
/// </summary>
public sealed partial class NewPlayerGuideSys
{
    private const int TalkStep = 100100, BlowStep = 100105, SkillStep = 100110, DodgeStep = 100130, PeerlessStep = 100135, WeaponStep = 100140,
        LastPeerlessStep = 100145,
        RaceStep = 111200;
    private const float FullRage = 9999;

    /// <summary>Each line is heard once, also when another player signs in.</summary>
    private static readonly List<int> m_PlayGuideAudioList = [];

    /// <summary>
    /// Teach and OnEnoughProps read this by step without a check, so a step given to Teach needs an
    /// entry here.
    /// </summary>
    private static readonly Dictionary<int, string> s_lines = new()
    {
        [TalkStep] = "Talk/guide_chibi_talk1",
        [BlowStep] = "Talk/guide_chibi_talk2",
        [SkillStep] = "Talk/guide_chibi_talk4",
        [DodgeStep] = "Talk/guide_chibi_talk10",
        [PeerlessStep] = "Talk/guide_chibi_talk5",
        [WeaponStep] = "Talk/guide_chibi_talk9",
        [LastPeerlessStep] = "Talk/guide_chibi_talk7",
        [RaceStep] = "Talk/guide_saima_talk1",
    };

    /// <summary>
    /// What ShowAllUI hides and shows together. The defence button isn't listed because it is
    /// greyed instead of hidden.
    /// </summary>
    private static readonly string[] s_controls =
        ["zidong_btn", "changeWeaponRoot", "SkillRootRotation", "peerlessRoot", "fujiang_right", "chat_root", "mount_Btn", "progressexpRoot", "creame_Btn",
            "chongwu", "channelBtn"];

    /// <summary>The step that shows now.</summary>
    private NewPlayerGuideStep? npgs;

    /// <summary>Steps of this fight that were shown.</summary>
    private List<int> GuildeStepId = [];
    /// <summary>
    /// Set by ShowAllUI, and null when the play window isn't found; Show then does nothing.
    /// </summary>
    private HandlePrimaryWindow? PlayUIWinodw;

    /// <summary>How far the fight has come: its rage (1, 2), its last enemy (3), and his first warning (4).</summary>
    private int nowStepIndex;

    public bool isInNewPlayerGuide { get; private set; }

    public void InitFuBenGuide()
    {
        if (IsOff)
        {
            return;
        }
        (isInNewPlayerGuide, GuildeStepId) = (true, []);
        // Each handler added here needs its removal in ResetFuBenGuide, or it would go on hearing
        // events after the fight.
        var events = EventSys.Instance;
        events.AddHandler(Event.PlayerInSceneOver, OnFightBegun);
        events.AddHandler(Event.SceneTrigger_FinishTalk, OnTalkOver);
        events.AddHandler(Event.SceneNextMonsterFinish, OnBatchDone);
        events.AddHandler(Event.UI_Msg_PeerlessEnd, OnPeerlessEnd);
        events.AddHandler(Event.SceneMoveToNextState, OnFightMoves);
        events.AddHandler(Event.Black_UI_Window_OnOff, OnDark);
        events.AddHandler(Event.SkillWarning, OnSkillWarning);
    }

    public void ResetFuBenGuide()
    {
        // Comes before the check because a step can show without the fight, as the race's does.
        EndFubenStep();
        if (!isInNewPlayerGuide)
        {
            return;
        }
        // Cleared first, so that actions still waiting in Soon do nothing when their time comes.
        isInNewPlayerGuide = false;
        ShowBubble(0);
        var events = EventSys.Instance;
        events.RemoveHandleByEventType(Event.PlayerInSceneOver, OnFightBegun);
        events.RemoveHandleByEventType(Event.SceneTrigger_FinishTalk, OnTalkOver);
        events.RemoveHandleByEventType(Event.SceneNextMonsterFinish, OnBatchDone);
        events.RemoveHandleByEventType(Event.UI_Msg_PeerlessEnd, OnPeerlessEnd);
        events.RemoveHandleByEventType(Event.SceneMoveToNextState, OnFightMoves);
        events.RemoveHandleByEventType(Event.Black_UI_Window_OnOff, OnDark);
        events.RemoveHandleByEventType(Event.SkillWarning, OnSkillWarning);
        ShowAllUI(true);
    }

    /// <summary>Shows a step that belongs to no guide. One that still waited gives way.</summary>
    public void TriggerNewPlayerFubenGuide(int id)
    {
        // From here the set holds only what ends this step; what the ordinary guides waited for
        // returns through EndFubenStep.
        m_needTriggerType.Clear();
        npgs?.m_execute.Release();
        npgs = new();
        npgs.Init(new(0, 0), id, 0, true, "3");
        npgs.Execute();
        // Asks npgs again, with a null check: if executing the step has already ended it, there is
        // nothing left to wait for.
        npgs?.AddEndNeedTriggerType(m_needTriggerType);
    }

    /// <summary>
    /// Shows a step at most once in a fight, since InitFuBenGuide starts a new list. Outside the
    /// fight's guide it does nothing.
    /// </summary>
    public void OnTriggerStep(int stepId)
    {
        if (isInNewPlayerGuide && !GuildeStepId.Contains(stepId))
        {
            TriggerNewPlayerFubenGuide(stepId);
            GuildeStepId.Add(stepId);
        }
    }

    public static void PlayGuideAudio(int id, string sound)
    {
        if (!m_PlayGuideAudioList.Contains(id))
        {
            AudioSys.Instance.PlayEffect(sound);
            m_PlayGuideAudioList.Add(id);
        }
    }

    /// <summary>The peerless skill was used.</summary>
    public void CheckEndGuilde()
    {
        // With another step showing, or none, the call changes nothing.
        if (npgs is { m_ID: PeerlessStep or LastPeerlessStep })
        {
            EndFubenStep();
        }
    }

    /// <summary>True when this ends the step that shows.</summary>
    public bool TriggerEndNewPlayerFubenGuide(NewPlayerGuideStepConditionData npgtd)
    {
        // Without a step the result is null, which isn't Success, so the answer is false.
        if (npgs?.CanEnd(npgtd) != NewPlayerGuideCheckResult.Success)
        {
            return false;
        }
        EndFubenStep();
        return true;
    }

    /// <summary>Hides the controls of the fight, or shows them all.</summary>
    public void ShowAllUI(bool show)
    {
        // Looked up anew on each call, so Show works on the window that the latest call found.
        PlayUIWinodw = GetPrimaryWindow();
        if (PlayUIWinodw is not { } screen)
        {
            return;
        }
        foreach (var control in s_controls)
        {
            screen.SetActive(screen.TryGetTrans(control), show);
        }
        screen.SetGray(screen.TryGetTrans("defenseBtn"), !show);
        if (!show)
        {
            foreach (var child in screen.TryGetTrans("heroIocn")?.Children ?? [])
            {
                child.SetActive(false);
            }
        }
    }

    public void InitHorseMatchGuide() => EventSys.Instance.AddHandler(Event.CatchEnoughProp, OnEnoughProps);

    public void ResetHorseMatchGuide() => EventSys.Instance.RemoveHandleByEventType(Event.CatchEnoughProp, OnEnoughProps);

    private static HandlePrimaryWindow? GetPrimaryWindow()
    {
        if (TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.play_ui_window) is HandlePrimaryWindow screen)
        {
            return screen;
        }
        Log.Info("open playWindow window error");
        return null;
    }

    private static void ShowBubble(int line) => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.qipao_ui_window, line != 0, line);

    private static void Mark(string milestone, int step)
    {
        DataEyeSys.Instance.SendOnlyOneTimeCustomEvent(milestone);
        DataEyeSys.Instance.SendOnlyOneTimeTarvoEventData(DataEyeSys.Newcomer, milestone);
        VellinEventData.SendOnlyOneTimeEventStepToServer(step);
    }

    private static void FillRage()
    {
        (ActorManager.Instance.GetHeroActor()?.attributeComponent.creatureData as PlayerData)?.m_rage.SetValue(FullRage);
        // Sent after the value is set, so that listeners read the full rage.
        EventSys.Instance.AddEventNow(Event.UI_Msg_UpdatePlayerRage);
    }

    private void OnEnoughProps()
    {
        // Goes past OnTriggerStep, which refuses steps outside the fight. The step therefore shows
        // on every such event, while its line plays only once.
        TriggerNewPlayerFubenGuide(RaceStep);
        PlayGuideAudio(RaceStep, s_lines[RaceStep]);
    }

    private void EndFubenStep()
    {
        if (npgs is { } step)
        {
            // Emptied before End, so that a call that comes back here meanwhile finds no step and
            // ends nothing twice.
            npgs = null;
            step.End();
            HideGuideUI();
            m_needTriggerType.Clear();
            // Fills the shared set again for the ordinary guides; with none left it stays empty.
            if (m_guides.Count > 0)
            {
                SetCanBeTriggeredType();
            }
        }
    }

    /// <summary>Does it in a moment, if the fight still goes on then.</summary>
    private void Soon(float seconds, Action action) => TimerSys.Instance.AddTimerEventByLeftTime(
        () =>
        {
            // Checked when the timer fires, not when it is set: a guide that was reset during a
            // wait of 0.3 seconds drops the action.
            if (isInNewPlayerGuide)
            {
                action();
            }
        },
        seconds);

    private void Teach(int step, string? control = null)
    {
        if (control != null)
        {
            // Done before the step is shown, so that the control is already active when the step
            // executes.
            Show(control, true);
        }
        OnTriggerStep(step);
        PlayGuideAudio(step, s_lines[step]);
        // Happens on each call for these two, also when OnTriggerStep has refused to show the step
        // again.
        if (step is PeerlessStep or LastPeerlessStep)
        {
            FillRage();
        }
    }

    private void Show(string control, bool show) => PlayUIWinodw?.SetActive(PlayUIWinodw.TryGetTrans(control), show);

    private void OnFightBegun()
    {
        // Who else hears of it shows some of them again.
        ShowAllUI(false);
        Soon(0.1f, () => ShowAllUI(false));
    }

    private void OnTalkOver(int talk)
    {
        const int FirstTalk = 30001, SecondTalk = 30003;
        if (talk == FirstTalk)
        {
            Teach(TalkStep);
        }
        else if (talk == SecondTalk)
        {
            Soon(1, () => Teach(LastPeerlessStep, "peerlessRoot"));
        }
    }

    /// <summary>
    /// The finished batch picks the lesson: (3, 1) teaches the blow after 0.3 seconds, (5, 1)
    /// brings the skills and (5, 3) the peerless skill. (9, 2) shows nothing, but its index 3 lets
    /// OnSkillWarning act.
    /// </summary>
    private void OnBatchDone(int pass, int batch)
    {
        switch (pass, batch)
        {
            case (3, 1):
                Soon(0.3f, () => Teach(BlowStep));
                break;
            case (5, 1):
                Soon(0.3f, () => Teach(SkillStep, "SkillRootRotation"));
                break;
            case (5, 3):
                Soon(0.5f, () => Teach(PeerlessStep, "peerlessRoot"));
                break;
            case (9, 2):
                nowStepIndex = 3;
                Mark("首次新手典韦出现", 30);
                break;
        }
    }

    private void OnPeerlessEnd()
    {
        // OnFightMoves sets 1 at pass 6, batch 1. Going on to 2 here keeps further ends of the
        // skill from showing the bubble again.
        if (nowStepIndex == 1)
        {
            ShowBubble(500);
            Soon(0.3f, () => Show("changeWeaponRoot", false));
            nowStepIndex = 2;
        }
    }

    private void OnFightMoves(object level)
    {
        if (level is not CBaseGameType { m_state: var state })
        {
            return;
        }
        // Passes 8 and 4 put up a bubble at their first batch. (6, 1) leaves the bubble as it is
        // and only sets the index; states without a case of their own hide it.
        switch (state.m_pass, state.m_batch)
        {
            case (8, 1):
                ShowBubble(502);
                Mark("首次新手紫色阻挡墙消失", 26);
                break;
            case (6, 1):
                nowStepIndex = 1;
                break;
            case (4, 1):
                ShowBubble(501);
                break;
            case (2, 1):
                Mark("首次看到新手开场对话", 12);
                ShowBubble(0);
                break;
            default:
                ShowBubble(0);
                break;
        }
    }

    private void OnDark(bool isDark, ResSceneTrigger trigger)
    {
        const int DarkMoment = 5181;
        // Acts when the darkness of this one trigger lifts, not when it falls.
        if (!isDark && trigger.ID == DarkMoment)
        {
            Teach(WeaponStep, "changeWeaponRoot");
        }
    }

    private void OnSkillWarning()
    {
        if (nowStepIndex == 3)
        {
            // Moved on at once and not in the delayed action, so that more warnings within the 0.1
            // seconds don't start the lesson twice.
            nowStepIndex = 4;
            Soon(0.1f, () =>
            {
                Teach(DodgeStep);
                // Takes back the grey that ShowAllUI(false) gave the button; Teach gets no control
                // because this one was never hidden.
                PlayUIWinodw?.SetGray(PlayUIWinodw.TryGetTrans("defenseBtn"), false);
            });
        }
    }
}
