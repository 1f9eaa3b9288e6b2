namespace Client;

/// <summary>A black screen, or a white one in state 2, on which a text may be typed letter by letter.</summary>
public sealed class HandleBlackWindow : WindowRoot
{
    private const float SecondsPerLetter = 0.4f;

    /// <summary>Seconds of its fade.</summary>
    public static float m_animationLength = 0.4f;

    /// <summary>The text to type; 0 for none.</summary>
    public static int m_textID;

    private string m_text = "";
    private int m_curIndex;
    private float m_time;
    private int _state;

    protected override int SpecialDepth => _state is 1 or 2 ? 200 : -1;

    public override void InitWindow(bool open, int state)
    {
        _state = state;
        var cover = GetTrans("animation1_ui_root");
        cover?.GetOrAdd<TweenAlpha>().Duration = m_animationLength;
        base.InitWindow(open, state);
        if (open)
        {
            // Only what is switched on takes a colour, and it keeps it while it fades.
            SetColor(cover, state == 2 ? Color.White : Color.Black);
        }
        m_text = open && m_textID != 0 ? TextData.GetText(m_textID) : "";
        m_textID = 0;
        (m_curIndex, m_time) = (Math.Min(1, m_text.Length), GameRoot.m_gameTime);
        SetActive("ContextTrans", m_text.Length > 0);
        SetLabel(GetTrans("ContextTrans"), m_text[..m_curIndex]);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (m_curIndex < m_text.Length && GameRoot.m_gameTime - m_time > SecondsPerLetter)
        {
            m_time = GameRoot.m_gameTime;
            SetLabel(GetTrans("ContextTrans"), m_text[..++m_curIndex]);
        }
    }
}
