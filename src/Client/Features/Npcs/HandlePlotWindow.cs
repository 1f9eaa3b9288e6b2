/*
 * Plays a ResPlot one line at a time. InitWindow waits a configured delay, then OpenNow opens the
 * window and InitWindowDetail loads the story; InitTalk starts each line, through PlayAnimationIn
 * when the speaker changes, and BeginTypeWriter types it. A click, or the countdown in
 * UpdatePerSecond acting as one, moves m_talkIndex on. After the last line UIFadeOut starts
 * FinishPlot, and End closes the window and reports the story.
 */
namespace Client;

/// <summary>
/// Tells a story a line at a time: the hero from the left, everybody else from the right. Whoever opens it leaves the story's id under
/// <see cref="EnumUITempData.ETD_PlotTalkID"/>, and hears of its end by <see cref="Event.NPC_TALK_FINISH"/>.
/// </summary>
public sealed partial class HandlePlotWindow : WindowRoot
{
    private const int Hero = 0;

    /// <summary>The pace of typing. It takes some letters to say what one Chinese character says.</summary>
    private const int CharactersPerSecond = 15, LettersPerCharacter = 3;
    private const float SecondsOut = 0.2f;

    private static readonly string[] s_panels = ["dialog0", "dialog1"], s_words = ["label_dialog", "label_name", "teacher_bg"];

    private ResPlot m_plot = new();
    private int m_talkIndex;
    private ResMonster? m_monster;
    private bool m_canClickPass = true;
    /// <summary>
    /// Set by OnTyped or by a click that cuts the typing short, and cleared as each line begins.
    /// The countdown runs only while it is true.
    /// </summary>
    private bool m_hasPlayTypeEffectFinish;
    /// <summary>
    /// Makes the first line bring its speaker in even when his number equals the one left in
    /// m_nowSpeaking, as with the hero, whose 0 is also that field's starting value.
    /// </summary>
    private bool m_bFirstFadeIn = true;

    /// <summary>Seconds until it goes on by itself.</summary>
    private int m_leftCoundDownTime;
    private string m_modelName = "";
    private TweenPosition? m_heroTweenPos, m_bossTweenPos;
    private Typewriter? m_currentTypeWriter;
    private int m_nowSpeaking;
    private Node? m_nowSpeakingDialog;

    /// <summary>False while a speaker comes in.</summary>
    private bool m_bCanClick = true;

    /// <summary>
    /// The pending delayed opening, kept so that a later call can cancel it.
    /// </summary>
    private int _openTimer = -1;
    /// <summary>
    /// True from UIFadeOut until the next InitWindowDetail, so that clicks are ignored and End is
    /// not scheduled twice.
    /// </summary>
    private bool _isEnding;

    protected internal override string[] GoOnButtons => ["dialog_bg"];

    protected override bool IsFullCoverage => true;

    private TweenPosition? SpeakerTween => m_nowSpeaking == Hero ? m_heroTweenPos : m_bossTweenPos;

    public override void InitWindow(bool open, int state)
    {
        // Comes first for both cases: closing during the delay cancels the opening, and a second
        // opening restarts the delay instead of opening twice.
        TimerSys.Instance?.RemoveTimerEvt(_openTimer);
        if (open)
        {
            _openTimer = TimerSys.Instance!.AddTimerEventByLeftTime(() => OpenNow(state), Math.Max(0, ConstantsData.GetValue(EnumConstants.EC_TalkDelay)));
        }
        else
        {
            base.InitWindow(false, state);
            CPlotSys.Instance?.FallSilent();
            EventSys.Instance?.AddEventNow(Event.CloseNPCTalk);
        }
        // Goes out at once, so on opening it is sent before the delayed OpenNow has run.
        EventSys.Instance?.AddEventNow(Event.UI_Msg_LockActBtn, open);
    }

    public override void Click(Node obj)
    {
        // Matches part of the name, so "dialog_bg" counts. The countdown starts afresh even when
        // HandleClick ignored the click.
        if (obj.Name.Contains("dialog"))
        {
            HandleClick(obj);
            m_leftCoundDownTime = ConstantsData.GetIntValue(EnumConstants.EC_TalkCountdown);
        }
        else if (obj.Name == "skipBtn")
        {
            UIFadeOut();
        }
    }

    /// <summary>Whoever waits for the story must hear of its end.</summary>
    public override void HandleClickBtnClose() => UIFadeOut();

    public void InitWindowDetail()
    {
        // Coroutines left from an earlier story would otherwise type into this one or end it.
        StopRoutines();
        m_bFirstFadeIn = true;
        m_talkIndex = 0;
        m_modelName = "";
        _isEnding = false;
        var id = UITempDataPool.GetData(EnumUITempData.ETD_PlotTalkID) as int? ?? 0;
        // An unknown ID becomes an empty story with that same ID, which ends at once below, so
        // whoever waits still hears NPC_TALK_FINISH with the ID he asked for.
        m_plot = TableLoader.Instance.Find<ResPlot>(id) ?? new() { ID = id };
        if (m_plot.talk.Count == 0)
        {
            End();
            return;
        }
        InitTalk();
        m_leftCoundDownTime = ConstantsData.GetIntValue(EnumConstants.EC_TalkCountdown);
    }

    public void InitTalk()
    {
        var from = m_plot.talk[m_talkIndex].From;
        // Must be worked out before m_nowSpeaking is overwritten on the next line.
        var comesIn = m_bFirstFadeIn || from != m_nowSpeaking;
        m_nowSpeaking = from;
        foreach (var panel in s_panels)
        {
            Array.ForEach([.. s_words, "clickIcon"], name => SetActive(GetTrans(panel, name), false));
        }
        // Clicks are ignored until BeginTypeWriter allows them, so the entrance cannot be skipped.
        // When the same speaker goes on, that happens within this call.
        m_bCanClick = false;
        if (comesIn)
        {
            StartRoutine(PlayAnimationIn());
        }
        else
        {
            BeginTypeWriter();
        }
        m_bFirstFadeIn = false;
    }

    /// <summary>
    /// Relies on m_nowSpeaking from InitTalk and, for anybody but the hero, on m_modelName from
    /// InitMonster.
    /// </summary>
    public void BeginTypeWriter()
    {
        m_bCanClick = true;
        var (isHero, player) = (m_nowSpeaking == Hero, CAccMgr.Instance);
        var (panel, name) = (ShowPanel(), TextMarkup.Defuse(player.Name));
        Array.ForEach([.. s_words, "clickIcon"], part => SetActive(GetTrans(panel, part), true));
        SetLabel(GetTrans(panel, "label_name"), isHero ? name : m_modelName);

        // After the last click m_talkIndex equals the count, so it is held to the last row: with 3
        // lines, index 3 reads row 2.
        var line = m_plot.talk[Math.Min(m_talkIndex, m_plot.talk.Count - 1)];
        var text = line.Content.Replace("#MaleName#", name);
        m_nowSpeakingDialog = GetTrans(panel, "label_dialog");
        // m_modelName still holds the last speaker other than the hero, so the hero's lines can
        // name him too; while it is empty, #BossName# stays as written. A backslash followed by n
        // in the table becomes a line break.
        SetLabel(m_nowSpeakingDialog, (m_modelName.Length > 0 ? text.Replace("#BossName#", m_modelName) : text).Replace("\\n", "\n"));
        m_currentTypeWriter = m_nowSpeakingDialog?.Get<Typewriter>();
        // Judged by the raw content, so a single ASCII letter is enough, even one inside
        // #MaleName#: 15 * 3 = 45 characters a second, otherwise 15.
        m_currentTypeWriter?.CharactersPerSecond = CharactersPerSecond * (line.Content.Any(char.IsAsciiLetter) ? LettersPerCharacter : 1);
        m_currentTypeWriter?.Restart();

        // The hero's voice path needs his sex filled in, so he stays silent when it is neither
        // Male nor Female. Other speakers' paths are played as they stand.
        if (!string.IsNullOrEmpty(line.Voice) && (!isHero || player.Sex is Sex.Male or Sex.Female))
        {
            AudioSys.Instance.PlayUniqueMoiveEffect(isHero ? line.Voice.Replace("#RoleSex#", player.Sex == Sex.Male ? "Male" : "Female") : line.Voice);
        }
        m_hasPlayTypeEffectFinish = false;
        StartRoutine(Protect(m_nowSpeakingDialog));

        IEnumerator Protect(Node? label)
        {
            // After the protect time OnTyped is repeated for a line that has finished and is still
            // visible, which shows the click icon again. A line still being typed is left alone.
            yield return Wait.RealSeconds(ConstantsData.GetValue(EnumConstants.EC_PlotProtectTime));
            if (m_hasPlayTypeEffectFinish && label is { Active: true })
            {
                OnTyped(label);
            }
        }
    }

    /// <summary>On to the next line.</summary>
    public void HandleClick(Node trans)
    {
        if (!m_bCanClick || _isEnding)
        {
            return;
        }
        // A click during typing completes the line and, as m_canClickPass is true, goes on to the
        // next in the same call.
        if (!m_hasPlayTypeEffectFinish && m_nowSpeakingDialog != null)
        {
            m_currentTypeWriter?.FinishNow();
            m_hasPlayTypeEffectFinish = true;
        }
        if (!m_canClickPass)
        {
            return;
        }
        // With 3 lines, the click on index 2 makes it 3, which is past the end and starts the
        // fade.
        if (++m_talkIndex < m_plot.talk.Count)
        {
            InitTalk();
        }
        else
        {
            UIFadeOut();
        }
    }

    public void UIFadeOut()
    {
        if (_isEnding || !m_open)
        {
            return;
        }
        _isEnding = true;
        // Must come before FinishPlot is started, or it would stop that as well. It also keeps a
        // pending entrance from typing during the fade.
        StopRoutines();
        // Finished callbacks are dropped before the tween runs backwards, so that none fires on
        // the way out.
        m_heroTweenPos?.ClearFinished();
        m_bossTweenPos?.ClearFinished();
        SpeakerTween?.Play(forward: false);
        StartRoutine(FinishPlot());
        Array.ForEach(s_words, name => m_nowSpeakingDialog?.Parent?.Find(name)?.SetActive(false));
        m_bFirstFadeIn = true;
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        // Inactive writers are included, since a panel may be hidden at this point. They stay
        // disabled until BeginTypeWriter restarts one.
        foreach (var writer in Node.GetAllBelow<Typewriter>(withInactive: true))
        {
            (writer.CharactersPerSecond, writer.Enabled) = (CharactersPerSecond, false);
            writer.Finished = () => OnTyped(writer.Node);
        }
        (m_heroTweenPos, m_bossTweenPos) = (GetTrans("hero")?.GetOrAdd<TweenPosition>(), GetTrans("boss")?.GetOrAdd<TweenPosition>());
    }

    protected override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        // The reader's time begins when the whole line stands.
        if (m_hasPlayTypeEffectFinish && m_leftCoundDownTime >= 1 && --m_leftCoundDownTime == 0 && GetTrans("bottom", "dialog_bg") is { } ground)
        {
            HandleWidgetClick(ground);
            m_leftCoundDownTime = Math.Max(m_leftCoundDownTime, 1);
        }
    }

    private void OpenNow(int state)
    {
        // The window may have been destroyed during the delay.
        if (IsDestroyed)
        {
            return;
        }
        base.InitWindow(true, state);
        HandleAnchorInMainCity();
        InitWindowDetail();
    }

    private Node? ShowPanel()
    {
        var isHero = m_nowSpeaking == Hero;
        SetActive("dialog0", isHero);
        SetActive("dialog1", !isHero);
        return GetTrans(s_panels[isHero ? 0 : 1]);
    }

    private void OnTyped(Node label)
    {
        m_hasPlayTypeEffectFinish = m_canClickPass = true;
        label.Parent?.Find("clickIcon")?.SetActive(true);
    }

    /// <summary>
    /// The figure is set up before the tween, and typing waits for the tween's whole duration, or
    /// for no time when there is no tween.
    /// </summary>
    private IEnumerator PlayAnimationIn()
    {
        ShowPanel();
        if (m_nowSpeaking == Hero)
        {
            InitPlayer();
        }
        else
        {
            InitMonster();
        }
        SpeakerTween?.Restart();
        yield return Wait.RealSeconds(SpeakerTween?.Duration ?? 0);
        BeginTypeWriter();
    }

    private IEnumerator FinishPlot()
    {
        yield return Wait.RealSeconds(SecondsOut);
        End();
    }

    private void End()
    {
        // The story is held in a local, so the IDs reported below stay those of this story even if
        // an event handler changes m_plot.
        var (events, plot) = (EventSys.Instance, m_plot);
        events.AddEventNow(Event.PlotEnd);
        InitWindow(false, 0);
        // The children are copied into an array first, because destroying them while walking the
        // live list would change it.
        Array.ForEach([.. Node.FindDeep("cardModelRoot")?.Children ?? []], model => model.DestroyNow());
        StopRoutines();
        CPlotSys.Instance.SendPlayPlot(plot.ID, plot.condition);
        events.AddEventNow(Event.NPC_TALK_FINISH, plot.ID);
        events.AddEventNow(Event.SceneTrigger_FinishTalk, plot.ID);
    }
}
