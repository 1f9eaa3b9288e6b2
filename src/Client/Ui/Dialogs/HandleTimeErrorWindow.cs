namespace Client;

/// <summary>
/// A question with a countdown: for invitations that run out. Fill its settings, then open
/// <see cref="TarvoWindowEnum.error_time_ui_window"/> with OK (0, or 3 with the text on the left), with yes and no (1), or without buttons (2).
/// </summary>
public sealed class HandleTimeErrorWindow : WindowRoot
{
    public static CallBack? m_okCallBack;
    public static CallBack? m_noCallBack;

    /// <summary>Each second; rewrite the texts here to show the time that is left.</summary>
    public static CallBack? m_timePerSecCB;
    public static CallBack? m_timeOverCB;
    public static bool m_canClickCollider;
    public static int m_countDown;

    /// <summary>OK can't be pressed before the time is over.</summary>
    public static bool m_needGrayOkBtn;

    /// <summary>What the end of the time answers.</summary>
    public static bool m_autoCallOKFunc;
    public static bool m_autoCallNoFunc;
    public static int m_contentID = -1;
    public static int m_yesTextID = (int)EnumText.ET_OK;
    public static int m_noTextID = (int)EnumText.ET_NO;
    public static string? m_titleStr;
    public static string? m_contentStr;
    public static string? m_okBtnStr;
    public static string? m_noBtnStr;

    private int m_state;

    public delegate void CallBack(object? param1, object? param2);

    protected override void Opened(int state)
    {
        m_state = state;
        if (GetTrans("topCotent")?.Get<Label>() is { } label)
        {
            label.Alignment = state == 3 ? TextAlignment.Left : TextAlignment.Center;
        }
        if (state is >= 0 and <= 3)
        {
            SetActive("OKBtn", state is 0 or 3);
            SetActive("YesBtn", state == 1);
            SetActive("NoBtn", state == 1);
        }
        m_contentStr = m_contentID >= 0 ? TextData.GetText(m_contentID) : m_contentStr;
        SetLabel(GetTrans("title"), m_titleStr ?? "");
        SetActive("title_back", !string.IsNullOrEmpty(m_titleStr));
        SetGray(GetTrans("OKBtn"), m_needGrayOkBtn, false);
        ShowTexts();
    }

    protected override void Closed(int state) => ResetData();

    /// <summary>Asks for somebody who waits for the answer.</summary>
    /// <param name="title">Who or what calls.</param>
    /// <param name="text">The question.</param>
    /// <param name="seconds">How long the player may think.</param>
    /// <param name="answer">Learns whether he comes, or null when that is of no use any more.</param>
    /// <param name="isSilenceYes">Who has seen it, and says nothing, comes.</param>
    /// <param name="isWanted">Whether somebody still waits.</param>
    public static void Invite(string title, string text, int seconds, Action<bool?> answer, bool isSilenceYes = false, Func<bool>? isWanted = null)
    {
        Question question = new(TarvoWindowEnum.error_time_ui_window, answer) { Text = text, State = 1, IsSilenceYes = isSilenceYes, IsWanted = isWanted };
        if (isSilenceYes)
        {
            question.Seconds = seconds;
        }
        else
        {
            question.Ends = Clock.RealTime + seconds;
        }
        question.Fill = left =>
        {
            (m_titleStr, m_contentStr, m_countDown, m_yesTextID) = (title, text, left, (int)EnumText.ET_AcceptWord);
            m_timePerSecCB = (_, _) => ShowTime();
            AnswerTo(question);
            ShowTime();
            return null;
        };
        QuestionSys.Instance.Ask(question);

        void ShowTime()
        {
            if (isSilenceYes)
            {
                m_okBtnStr = HandleErrorWindow.TextAndTime(TextData.GetText(EnumText.ET_AcceptWord), m_countDown);
            }
            else
            {
                m_noBtnStr = TextData.GetText(EnumText.ET_NoWithSeconds, $"{m_countDown}");
            }
        }
    }

    /// <summary>The buttons of the next opening answer this question.</summary>
    public static void AnswerTo(Question question) =>
        (m_okCallBack, m_noCallBack) = ((_, _) => QuestionSys.Instance.End(question, true), (_, _) => QuestionSys.Instance.End(question, false));

    public void SetContent(string text) => SetLabel(GetTrans("topCotent"), text);

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "YesBtn":
            case "OKBtn" when !m_needGrayOkBtn:
                Answer(m_okCallBack, obj);
                break;
            case "NoBtn":
                Answer(m_noCallBack, obj);
                break;
            case "collider" when m_canClickCollider:
                CloseSelf();
                break;
        }
    }

    protected override void UpdatePerSecond()
    {
        if (m_countDown < 1)
        {
            return;
        }
        if (--m_countDown > 0)
        {
            if (m_timePerSecCB != null)
            {
                m_timePerSecCB(null, null);
                ShowTexts();
            }
            return;
        }
        if (m_needGrayOkBtn)
        {
            m_needGrayOkBtn = false;
            SetGray(GetTrans("OKBtn"), false, false);
        }
        m_timePerSecCB = null;
        if (m_timeOverCB != null)
        {
            ShowTexts();
            m_timeOverCB(null, null);
        }
        // It may have closed the box, and then nothing is left to answer.
        (m_autoCallOKFunc && m_okCallBack != null ? m_okCallBack : m_autoCallNoFunc ? m_noCallBack : null)?.Invoke(null, null);
    }

    private static void ResetData()
    {
        m_okCallBack = null;
        m_noCallBack = null;
        m_timePerSecCB = null;
        m_timeOverCB = null;
        m_canClickCollider = false;
        m_needGrayOkBtn = false;
        m_autoCallOKFunc = false;
        m_autoCallNoFunc = false;
        m_countDown = 0;
        m_contentID = -1;
        m_yesTextID = (int)EnumText.ET_OK;
        m_noTextID = (int)EnumText.ET_NO;
        m_titleStr = null;
        m_contentStr = null;
        m_okBtnStr = null;
        m_noBtnStr = null;
    }

    private void ShowTexts()
    {
        SetContent(m_contentStr ?? "");
        SetLabel(GetTrans("OKBtn", "label"), m_okBtnStr ?? TextData.GetText(m_yesTextID));
        SetLabel(GetTrans("YesBtn", "label"), m_okBtnStr ?? TextData.GetText(m_yesTextID));
        SetLabel(GetTrans("NoBtn", "label"), m_noBtnStr ?? TextData.GetText(m_noTextID));
    }

    /// <summary>Closes first: the answer may open the next question.</summary>
    private void Answer(CallBack? callBack, Node button)
    {
        CloseSelf();
        callBack?.Invoke(this, button);
    }
}
