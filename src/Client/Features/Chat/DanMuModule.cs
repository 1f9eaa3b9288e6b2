namespace Client;

/// <summary>Lines of the chat that fly across the picture, from right to left.</summary>
public sealed class DanMuModule : ModuleRoot
{
    private const float M_MAXY = 300, M_MINY = -300, M_POSITION_X_BEGIN = 800, M_POSITION_X_END = -2000, M_RANGE = 10, LaunchGap = 0.3f;

    /// <summary>What was said longer ago is old news, as behind a page that the player has read.</summary>
    private const float FreshSeconds = 10;

    private readonly Queue<(ChatMessage Line, double SaidAt)> m_screenTexts = [];
    private Node? m_barragemFatherTrans;
    private float m_preBarragemPositionY;
    private bool m_isOpenBarrage;
    private bool _isReading;
    private double m_lastCallTime;

    public static string SetBarragemTextColor(ChatTargetType target) => target switch
    {
        ChatTargetType.World => "[fff8f3]",
        ChatTargetType.Guild => "[32c640]",
        ChatTargetType.Team => "[cd8154]",
        ChatTargetType.Area => "[71f6d8]",
        _ => "",
    };

    public static string GetBarragemContent(ChatMessage line) => $"{SetBarragemTextColor((ChatTargetType)line.target)}{line.name} : [ffffff]"
        + (line.type == CChatSys.TextLine ? CChatSys.Instance.ReplaceEmotionByWordForDanMu(Readable(line.msg)) : TextData.GetText(62055) + line.msg);

    public bool IsInRange(float y) => Math.Abs(y - m_preBarragemPositionY) < M_RANGE;

    public void BarragemOpenOrClose()
    {
        var switches = CChatSys.Instance.GetChatSets();
        if (Array.Exists([ChatSetKey.FlyTeam, ChatSetKey.FlyGuild, ChatSetKey.FlyWorld, ChatSetKey.FlyArea], key => switches.GetValueOrDefault(key)))
        {
            OpenBarrage();
        }
        else
        {
            CloseBarrage();
        }
    }

    public void OpenBarrage()
    {
        SetActive(m_barragemFatherTrans, true);
        (m_lastCallTime, m_isOpenBarrage) = (0, true);
    }

    public void CloseBarrage()
    {
        SetActive(m_barragemFatherTrans, m_isOpenBarrage = false);
        m_screenTexts.Clear();
    }

    public void JudgeAndAddBarragem(ChatMessage line)
    {
        if (!m_isOpenBarrage)
        {
            BarragemOpenOrClose();
        }
        if (m_isOpenBarrage && CChatSys.Instance.CanPlayBarragem((ChatTargetType)line.target))
        {
            AddBarrage(line);
        }
    }

    public void AddBarrage(ChatMessage line)
    {
        ForgetOld();
        m_screenTexts.Enqueue((line, Clock.RealTime));
    }

    public void CheckIsOpenOrCloseBarragem(bool isLoading) => SetActive(m_barragemFatherTrans, !isLoading);

    public void BarragemUpdate()
    {
        ForgetOld();
        if (!m_isOpenBarrage || !m_screenTexts.TryPeek(out var next))
        {
            return;
        }
        if (CChatSys.Instance.CanPlayBarragem((ChatTargetType)next.Line.target))
        {
            playBarragemAnimation(next.Line);
        }
        else
        {
            m_screenTexts.Dequeue();
        }
    }

    protected override void CreateModule()
    {
        m_barragemFatherTrans = GetTrans("DanMuChild");
        EventSys.Instance.AddHandler(Event.UI_Msg_ChangeChatSet, BarragemOpenOrClose);
        EventSys.Instance.AddHandler(Event.UI_Msg_AddBarragme, JudgeAndAddBarragem);
        EventSys.Instance.AddHandler(Event.UI_Msg_SetBarragemState, CheckIsOpenOrCloseBarragem);
    }

    protected override void InitModule(bool isOpen, int state) => CChatSys.Instance?.InitChatSets();

    protected override void OnFrame()
    {
        // Nothing flies across a page that the player reads.
        if (_isReading != (TarvoWindowMgr.Instance?.IsWindowInUse() == true))
        {
            _isReading = !_isReading;
            SetActive(m_barragemFatherTrans, m_isOpenBarrage && !_isReading);
        }
        if (!_isReading)
        {
            BarragemUpdate();
        }
    }

    /// <summary>Lines of a channel that is switched off come with their shares packed.</summary>
    private static string Readable(string text)
    {
        if (CChatSys.isShareMsg(text))
        {
            CChatSys.GenMsgActionDic(text, out text);
        }
        return text;
    }

    private void ForgetOld()
    {
        while (m_screenTexts.TryPeek(out var oldest) && Clock.RealTime - oldest.SaidAt > FreshSeconds)
        {
            m_screenTexts.Dequeue();
        }
    }

    private void playBarragemAnimation(ChatMessage line)
    {
        if (Clock.RealTime - m_lastCallTime < LaunchGap)
        {
            return;
        }
        m_screenTexts.Dequeue();
        m_lastCallTime = Clock.RealTime;
        var flier = m_barragemFatherTrans!.Children.FirstOrDefault(landed => !landed.OwnActive)
            ?? CChatSys.Copy(CChatSys.Template("Barragem"), m_barragemFatherTrans);
        var y = Dice.Shared.Range(M_MINY, M_MAXY);
        m_preBarragemPositionY = !IsInRange(y) ? y : y <= 0 ? Dice.Shared.Range(M_RANGE, M_MAXY) : Dice.Shared.Range(M_MINY - M_RANGE, 0f);
        var flight = flier.Get<TweenPosition>()!;
        (flight.From, flight.To) = (new(M_POSITION_X_BEGIN, m_preBarragemPositionY, 0), new(M_POSITION_X_END, m_preBarragemPositionY, 0));
        SetLabelActive(flier, GetBarragemContent(line));
        flier.LocalPosition = flight.From;
        flight.ClearFinished();
        flight.AddFinished(() => flier.SetActive(false));
        flight.Restart();
    }
}
