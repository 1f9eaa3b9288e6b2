/*
 * Plays the spoken lines of a plot over a cut-scene. The window state is the id of the ResPlot
 * row; InitWindow loads it and rewinds, and OnFrame then steps m_talkIndex through its lines,
 * hiding one when its time is up and calling PlayTalk for the next when its delay has passed. The
 * skip button depends on the static m_sceneTrigger, which must be set before the window opens.
 */
namespace Client;

/// <summary>The black bars of a cut-scene, with what is said in it and a button that skips it.</summary>
public sealed class HandleMoiveWindow : WindowRoot
{
    private const string Skip = "btn_pause1";

    /// <summary>The row of the trigger that last began or ended a cut-scene.</summary>
    public static ResSceneTrigger? m_sceneTrigger;

    private ResPlot? m_plot;
    private int m_talkIndex;
    private bool m_isShow;
    private double m_startTime, m_time;
    private Node? m_textTrans;

    /// <summary>
    /// Null without a plot or past the last line; the comparisons in OnFrame are then false and
    /// nothing more is shown.
    /// </summary>
    private ResPlotTalk? m_talk => m_plot?.talk.ElementAtOrDefault(m_talkIndex);

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        m_plot = TableLoader.Instance.Find<ResPlot>(state);
        m_startTime = Clock.Time;
        m_talkIndex = 0;
        m_isShow = false;
        SetActive(Skip, m_sceneTrigger is { param4: not 0 });
        m_textTrans?.SetActive(false);
        // A line without delay appears on opening instead of a frame later.
        if (m_talk is { delayShow: <= 0 } first)
        {
            PlayTalk(first);
        }
    }

    public override void Click(Node gb)
    {
        if (gb.Name == Skip && m_sceneTrigger is { param4: not 0 } movie)
        {
            // Hidden first, so that the skip is sent once.
            gb.SetActive(false);
            EventSys.Instance.AddEventNow(Event.SceneTrigger_Skip, movie);
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_textTrans = GetTrans("bottomText");
        if (Version.Instance.CheckIsEuropeAndAmerica())
        {
            LoadFx("fx_tiaoguobtn", GetTrans(Skip)?.Find("ico"));
        }
    }

    protected override void PlayWinAnim(bool open, int state, bool isPlay)
    {
        PlayTweenCallBack(GetTrans("topBlank"), null, open, isPlay, false);
        // Only the lower bar carries the end callback, so the opening or closing is finished once
        // and not once per bar.
        PlayTweenCallBack(GetTrans("bottomBlank"), open ? PlayOpenAnimEnd : () => PlayCloseAnimEnd(state), open, isPlay, false);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (m_isShow && Clock.Time - m_time > m_talk?.showTime * Constants.VALUE_RATIO)
        {
            (m_talkIndex, m_isShow) = (m_talkIndex + 1, false);
            m_textTrans?.SetActive(false);
        }
        // Delays count from the opening of the window, not from the end of the line before. If the
        // next line is due at second 6 and the current one ends at second 8, it follows in the
        // same frame.
        if (!m_isShow && m_talk is { } next && Clock.Time - m_startTime > next.delayShow * Constants.VALUE_RATIO)
        {
            PlayTalk(next);
        }
    }

    private void PlayTalk(ResPlotTalk talk)
    {
        (m_isShow, m_time) = (true, Clock.Time);
        var text = talk.Content.Replace("#MaleName#", TextMarkup.Defuse(CAccMgr.Instance.Name));
        if (TableLoader.Instance.Find<ResMonster>(talk.From) is { } speaker)
        {
            text = text.Replace("#BossName#", speaker.name);
        }
        m_textTrans?.SetActive(true);
        // The table holds a line break as the two characters \n, which are turned into a real one
        // here.
        SetLabel(m_textTrans, text.Replace("\\n", "\n"));
        var sex = (Sex)CAccMgr.Instance.Sex;
        // A line with a speaker plays its file as named. With From 0 the file depends on the
        // player's sex, so "a_#RoleSex#" becomes "a_Male"; a sex other than the two plays nothing.
        if (talk.Voice.Length > 0 && (talk.From != 0 || sex is Sex.Male or Sex.Female))
        {
            AudioSys.Instance.PlayEffect(talk.From != 0 ? talk.Voice : talk.Voice.Replace("#RoleSex#", sex.ToString()));
        }
    }
}
