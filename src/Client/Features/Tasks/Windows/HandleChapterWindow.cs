/*
 * Shows a story chapter's title, subtitle and text, and holds the screen until the player may
 * click it away or the time runs out. InitWindow fills the card, loads both times from constants
 * and starts a timer that calls AllowClosing. UpdatePerSecond counts down and closes the window,
 * while MayClick lets clicks through only once m_canClose is set. Music is paused on opening and
 * resumed on closing.
 */
namespace Client;

/// <summary>The title card of a chapter of the story. Its state is the chapter.</summary>
public sealed class HandleChapterWindow : WindowRoot
{
    private const int StayConstant = 501221, ProtectConstant = 901110, CloseText = 1269;

    private bool m_canClose;

    /// <summary>Seconds until a click closes it, and until it closes by itself.</summary>
    private float m_closeTime, m_leftTime;
    private Node? m_closeTrans, m_contentTrans, m_headTrans, m_subheadTrans;
    private ResTaskChapter? m_chapter;
    private int _protection = -1;

    protected internal override string[] GoOnButtons => ["bg_blk"];

    protected override int SpecialDepth => 1061;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        // Runs on opening and closing alike, so a timer from an earlier opening can't unlock a
        // later one.
        TimerSys.Instance?.RemoveTimerEvt(_protection);
        if (!open)
        {
            AudioSys.Instance?.ResumeMusic();
            return;
        }
        m_canClose = false;
        SetActive(m_closeTrans, false);
        ShowChapter(state);
        (m_leftTime, m_closeTime) = (ConstantsData.GetValue(StayConstant), ConstantsData.GetValue(ProtectConstant));
        TaskSys.Instance.SetAutoTaskState(false);
        // ShowChapter calls CloseSelf when the id has no row, so the countdown and the timer start
        // only if the window is still open.
        if (m_open)
        {
            ShowTime();
            _protection = TimerSys.Instance!.AddTimerEventByLeftTime(AllowClosing, m_closeTime);
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "bg_blk")
        {
            CloseSelf();
        }
    }

    protected override bool MayClick(Node obj) => m_canClose && base.MayClick(obj);

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_closeTrans = GetTrans("guanbi");
        m_contentTrans = GetTrans("text");
        m_headTrans = GetTrans("title");
        m_subheadTrans = GetTrans("label2");
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // Once set, the flag stays set until the next opening, so the close hint being active for
        // one frame is enough, whatever switched it on.
        m_canClose |= m_closeTrans is { OwnActive: true };
    }

    /// <summary>
    /// With 3 seconds left the label goes to 2, 1 and 0 on three ticks, and the fourth tick closes
    /// the window.
    /// </summary>
    protected override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        if (m_leftTime > 0)
        {
            m_leftTime--;
            ShowTime();
            return;
        }
        m_leftTime = -1;
        TarvoWindowMgr.Instance?.SetWindowStatus(m_currentWindowEnum, false, -1, parameters: -1);
    }

    private void AllowClosing()
    {
        m_canClose = true;
        SetActive(m_closeTrans, true);
    }

    private void ShowTime() => SetLabel(m_closeTrans, TextData.GetText(CloseText, $"{(int)m_leftTime}"));

    private void ShowChapter(int id)
    {
        AudioSys.Instance.PauseMusic();
        AudioSys.Instance.PlayEffect("UI/UI_chapter");
        if ((m_chapter = TableLoader.Instance.Find<ResTaskChapter>(id)) == null)
        {
            CloseSelf();
            return;
        }
        var seen = "进入" + m_chapter.head + "剧情画面";
        DataEyeSys.Instance.SendCustomEvent(seen);
        DataEyeSys.Instance.SendTarvoEventData("章节画面", seen);
        EventSys.Instance.AddEventNow(Event.DT_MainStoryOn, m_chapter.ID);
        SetLabel(m_headTrans, m_chapter.head);
        SetLabel(m_subheadTrans, m_chapter.subhead);
        SetLabel(m_contentTrans, m_chapter.content);
        m_subheadTrans?.Get<Label>()?.FontSize = m_chapter.isSection == 1 ? 40 : 64;
    }
}
