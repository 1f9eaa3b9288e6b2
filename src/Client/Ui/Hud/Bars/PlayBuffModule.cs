namespace Client;

/// <summary>A strip of icons for a window that wants one: buffs before debuffs, each blinking before it runs out. Its host feeds it.</summary>
public sealed class PlayBuffModule : ModuleRoot
{
    private const float BlinkSeconds = 3, TextSeconds = 1.33f;
    private const int Debuff = 1;

    /// <summary>The buffs that are shown, in the order of their slots.</summary>
    private readonly List<BaseBuff> m_buffList = [];

    /// <summary>When each buff began, by id. An icon that is refreshed or cleared leaves its buff alone.</summary>
    private readonly Dictionary<int, float> _starts = [];

    private int Slots => GetTrans("smallBuffRoot")?.Children.Count ?? 0;

    /// <summary>One that shows already is replaced; one that finds no slot is left out.</summary>
    public void InitClearBuffIco(BaseBuff buff)
    {
        if (!IsWindowActive())
        {
            return;
        }
        m_buffList.RemoveAll(shown => shown.m_id == buff.m_id);
        if (m_buffList.Count < Slots)
        {
            var place = m_buffList.FindIndex(shown => shown.m_buffkind == Debuff) is var first and >= 0 ? first : m_buffList.Count;
            m_buffList.Insert(place, buff);
            _starts[buff.m_id] = buff.m_startTime;
            Draw();
            Slot(place).Get<TweenScale>()?.Restart();
        }
    }

    public void HandleBuffIconTimeRefresh(int buffId) => SetStart(buffId, GameRoot.m_gameTime);

    public void HandleBuffIconClear(int buffId) => SetStart(buffId, 0);

    /// <summary>In each frame.</summary>
    public void UpdateBuffState()
    {
        if (m_buffList.RemoveAll(buff => Left(buff) < 0) > 0)
        {
            Draw();
        }
        for (var i = 0; i < m_buffList.Count; i++)
        {
            Slot(i).Get<TweenAlpha>()?.Enabled = Left(m_buffList[i]) < BlinkSeconds;
        }
    }

    public void HandleBuffTextShow(BuffText buffText)
    {
        if (IsWindowActive())
        {
            HandleBuffTextState(TryGetTrans("bufftextRoot", buffText.buffKind == 0 ? "buff" : "debuff"), buffText.buffText);
        }
    }

    public void HandleBuffTextState(Node? textTrans, string text)
    {
        if (textTrans != null)
        {
            SetActive(textTrans, false);
            SetActive(textTrans, true);
            SetLabel(GetTrans(textTrans, "label"), text);
            TimerSys.Instance.AddTimerEventByLeftTime(() => SetActive(textTrans, false), TextSeconds);
        }
    }

    private float Left(BaseBuff buff) => buff.m_duration - (GameRoot.m_gameTime - _starts[buff.m_id]);

    private Node Slot(int index) => GetTrans("smallBuffRoot")!.Children[index];

    private void SetStart(int buffId, float time)
    {
        if (IsWindowActive())
        {
            _starts[buffId] = time;
            Draw();
        }
    }

    private void Draw()
    {
        for (var i = 0; i < Slots; i++)
        {
            var slot = Slot(i);
            SetActive(slot, i < m_buffList.Count);
            if (i < m_buffList.Count)
            {
                slot.Get<TweenAlpha>()?.Enabled = false;
                SetColor(slot, Color.White);
                LoadUISprite(slot, m_buffList[i].m_buffico);
                SetActive(GetTrans(slot, "bg_grn"), m_buffList[i].m_buffkind == 0);
                SetActive(GetTrans(slot, "bg_red"), m_buffList[i].m_buffkind != 0);
            }
        }
    }
}
