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

    /// <summary>Somebody waits for the answer: a journey that closes the question only puts it off.</summary>
    public static bool m_isInvitation;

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

    protected override int SpecialDepth => m_isInvitation && HandleErrorWindow.m_isOpen ? HandleErrorWindow.AboveQuestions : base.SpecialDepth;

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

    protected override void Closed(int state)
    {
        if (state == SYS_AUTO_CLOSE_STATE && m_isInvitation && m_countDown > 0)
        {
            PutOff();
        }
        ResetData();
    }

    /// <summary>Asks for somebody who waits for the answer. It comes once, also when the time is over.</summary>
    /// <param name="title">Who or what calls.</param>
    /// <param name="text">The question.</param>
    /// <param name="seconds">How long the player may think.</param>
    /// <param name="answer">Learns whether he comes.</param>
    /// <param name="isSilenceYes">Who says nothing comes.</param>
    public static void Invite(string title, string text, int seconds, Action<bool> answer, bool isSilenceYes = false)
    {
        const TarvoWindowEnum Window = TarvoWindowEnum.error_time_ui_window;
        (m_titleStr, m_contentStr, m_countDown, m_yesTextID, m_isInvitation) = (title, text, seconds, (int)EnumText.ET_AcceptWord, true);
        m_autoCallOKFunc = m_autoCallNoFunc = false;
        (m_okCallBack, m_noCallBack, m_timePerSecCB) = ((_, _) => answer(true), (_, _) => answer(false), (_, _) => ShowTime());
        m_timeOverCB = (_, _) =>
        {
            answer(isSilenceYes);
            TarvoWindowMgr.Instance?.SetWindowStatus(Window, false);
        };
        ShowTime();
        BaseUI.OpenWindow(Window, 1);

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

    /// <summary>Runs it when the hero has arrived and no countdown is open: a window above such a question would hide it until it is too late.</summary>
    public static void WhenAnswered(Action next)
    {
        var hero = CAccMgr.Instance.RID;
        TimerSys.Instance.AddWaitUntilEvent(
            () => (hero == CAccMgr.Instance.RID ? next : null)?.Invoke(),
            () => hero != CAccMgr.Instance.RID
                || (MapMgr.Instance.m_ChangeMapEnd && HandleLoadingWindow.m_loadingOver
                    && TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.error_time_ui_window) != true));
    }

    private void PutOff()
    {
        var (end, layout, yes, no, eachSecond, over, yesText, title, content) =
            (Clock.RealTime + m_countDown, m_state, m_okCallBack, m_noCallBack, m_timePerSecCB, m_timeOverCB, m_yesTextID, m_titleStr, m_contentStr);
        WhenAnswered(() =>
        {
            if (end <= Clock.RealTime)
            {
                over?.Invoke(null, null);
                return;
            }
            (m_okCallBack, m_noCallBack, m_timePerSecCB, m_timeOverCB) = (yes, no, eachSecond, over);
            (m_yesTextID, m_titleStr, m_contentStr) = (yesText, title, content);
            (m_countDown, m_isInvitation) = ((int)Math.Ceiling(end - Clock.RealTime), true);
            eachSecond?.Invoke(null, null);
            BaseUI.OpenWindow(TarvoWindowEnum.error_time_ui_window, layout);
        });
    }

    private static void ResetData()
    {
        m_isInvitation = false;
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
