namespace Client;

/// <summary>
/// The box that asks yes or no. Fill its settings, then call <see cref="OpenInTurn"/> with one of its layouts: 0 with OK, 1 with yes and no,
/// 2 without buttons, 10 and 11 with a price, 12 with texts of your own. What is not set is as if never used before.
/// </summary>
public sealed class HandleErrorWindow : WindowRoot
{
    /// <summary>The depth of what must not wait until the box is answered.</summary>
    public const int AboveQuestions = Depth + 1;

    private const int Depth = 1040;
    private const int Nothing = -10;
    private const int OkText = 8020543;
    private const int NoText = 8020544;
    private const int TitleText = 8020545;
    private const int SkipText = 1197;
    private const float SkipPause = 0.5f;

    /// <summary>When above 0, it confirms or refuses by itself after so many seconds.</summary>
    public static int m_iOKTimeLeft;
    public static int m_iCancelTimeLeft;

    /// <summary>A click beside the box closes it.</summary>
    public static bool m_canClickCollider;
    public static bool m_hasCloseBtn;
    public static bool m_contentLeftAlign;

    /// <summary>
    /// Others ask, or the hour does: a journey only puts the question off. One about what the player does in a window goes with that, also if it runs out.
    /// </summary>
    public static bool m_isCall;
    public static CallBack? m_okCallBack;
    public static CallBack? m_noCallBack;
    public static CallBack? m_cancelCallBack;

    /// <summary>Gets the state of the check box, which shows when this is set.</summary>
    public static CallBack? m_skipCallBack;
    public static string? m_skipStr;

    /// <summary>The text by its id; it goes before <see cref="m_contentStr"/>.</summary>
    public static int m_contentID = Nothing;
    public static int m_yesTextID;
    public static int m_noTextID;
    public static string? m_titleStr;
    public static string? m_contentStr;
    public static string? m_footStr;
    public static string? m_itemIcon;
    public static string? m_okStr;
    public static string? m_cancelStr;

    /// <summary>The timers of the questions that wait for the open one, by their texts.</summary>
    private static readonly Dictionary<string, int> s_waiting = [];

    private int m_state;
    private int _okLeft;
    private int _noLeft;
    private bool m_isSkip;
    private bool _closesAside;
    private string okStr = "";
    private string cancelStr = "";
    private string _content = "";
    private CallBack? _ok;
    private CallBack? _no;
    private CallBack? _cancel;
    private CallBack? _skip;
    private Action? _setAgain;

    public delegate void CallBack(object? param1, object? param2);

    public static bool m_isOpen => Box is { m_open: true };

    /// <summary>Above the loading picture only if nothing goes on behind that.</summary>
    protected override int SpecialDepth => Dn2UpdateSys.m_isUpdating || CAccMgr.Instance is { m_isKickedOff: true } ? 1075 : Depth;

    /// <summary>In the game the space bar rolls, and what has to be confirmed would go unread.</summary>
    protected internal override string[] GoOnButtons => m_state == 0 && GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState ? ["OKBtn"] : [];

    private static HandleErrorWindow? Box => TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.error_ui_window) as HandleErrorWindow;

    private static string Text => (m_contentID >= -9 ? TextData.GetText(m_contentID) : m_contentStr) ?? "";

    private static (
        int OkTime, int NoTime, int Yes, int No, int Content, bool ClosesAside, bool HasClose, bool IsLeft, bool IsCall, CallBack? Ok, CallBack? Refuse,
        CallBack? Cancel, CallBack? Skip, string? Title, string? Text, string? Foot, string? Icon, string? OkText, string? NoText, string? SkipText) Settings
    {
        get => (m_iOKTimeLeft, m_iCancelTimeLeft, m_yesTextID, m_noTextID, m_contentID, m_canClickCollider, m_hasCloseBtn, m_contentLeftAlign, m_isCall,
            m_okCallBack, m_noCallBack, m_cancelCallBack, m_skipCallBack, m_titleStr, m_contentStr, m_footStr, m_itemIcon, m_okStr, m_cancelStr, m_skipStr);
        set => (m_iOKTimeLeft, m_iCancelTimeLeft, m_yesTextID, m_noTextID, m_contentID, m_canClickCollider, m_hasCloseBtn, m_contentLeftAlign, m_isCall,
            m_okCallBack, m_noCallBack, m_cancelCallBack, m_skipCallBack, m_titleStr, m_contentStr, m_footStr, m_itemIcon, m_okStr, m_cancelStr,
            m_skipStr) = value;
    }

    /// <summary>Asks a question in one call.</summary>
    public static void Ask(string text, Action? ok, Action? no = null, string? title = null)
    {
        (m_contentStr, m_titleStr) = (text, title);
        m_okCallBack = (_, _) => ok?.Invoke();
        m_noCallBack = (_, _) => no?.Invoke();
        OpenInTurn(1);
    }

    /// <summary>Tells something that the player must confirm.</summary>
    public static void Tell(string text, Action? ok = null, string? title = null)
    {
        (m_contentStr, m_titleStr) = (text, title);
        m_okCallBack = (_, _) => ok?.Invoke();
        OpenInTurn();
    }

    /// <summary>
    /// Opens the box once the player has answered the question before it. The same question again takes the earlier one's place. What must be seen at
    /// once opens the window itself.
    /// </summary>
    public static void OpenInTurn(int layout = 0)
    {
        var text = Text;
        if (!(m_isCall && !HandleLoadingWindow.m_loadingOver) && (Box is not { m_open: true } box || box._content == text))
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.error_ui_window, RessType.RT_CommonWindow, true, layout);
            return;
        }
        AskLater(layout);
        ResetData();
    }

    /// <summary>Asks what is set now once the player sees the scene and no other question.</summary>
    private static void AskLater(int layout)
    {
        var (hero, text, settings) = (CAccMgr.Instance?.RID, Text, Settings);
        var end = m_iCancelTimeLeft > 0 ? Clock.RealTime + m_iCancelTimeLeft : double.PositiveInfinity;
        Withdraw(text);
        s_waiting[text] = TimerSys.Instance.AddWaitUntilEvent(
            Ask, () => (!m_isOpen && HandleLoadingWindow.m_loadingOver) || end <= Clock.RealTime || hero != CAccMgr.Instance?.RID);

        void Ask()
        {
            s_waiting.Remove(text);
            if (hero != CAccMgr.Instance?.RID)
            {
                return;
            }
            // An invitation runs out also while it waits.
            if (end <= Clock.RealTime)
            {
                settings.Refuse?.Invoke(null, null);
                return;
            }
            Settings = settings;
            m_iCancelTimeLeft = double.IsFinite(end) ? (int)Math.Ceiling(end - Clock.RealTime) : m_iCancelTimeLeft;
            OpenInTurn(layout);
        }
    }

    /// <summary>The player sees the question, or will once he has answered those before it.</summary>
    public static bool IsAsked(string text) => s_waiting.ContainsKey(text) || (Box is { m_open: true } box && box._content == text);

    /// <summary>The answer is of no use any more: the question closes, or never opens.</summary>
    public static void Withdraw(string text)
    {
        if (s_waiting.Remove(text, out var waiting))
        {
            TimerSys.Instance.RemoveWaitUntilEvent(waiting);
        }
        if (Box is { m_open: true } box && box._content == text)
        {
            box.CloseSelf();
        }
    }

    public static string TextAndTime(string text, int seconds) => seconds < 1 ? text : $"{text} ({seconds})";

    protected override void Opened(int state)
    {
        m_state = state;
        TakeSettings();
        Show();
    }

    /// <summary>A call that a journey has closed stands again after it.</summary>
    protected override void Closed(int state)
    {
        if (state == SYS_AUTO_CLOSE_STATE && _setAgain != null)
        {
            var others = Settings;
            _setAgain();
            (m_iOKTimeLeft, m_iCancelTimeLeft) = (_okLeft, _noLeft);
            if (m_isCall)
            {
                AskLater(m_state);
            }
            Settings = others;
        }
        _setAgain = null;
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "YesBtn" or "OKBtn" or "DiamondYesBtn":
                HandleOK();
                break;
            case "NoBtn" or "NoBtn1" or "DiamondNoBtn":
                HandleNO();
                break;
            case "collider" when _closesAside:
                CloseSelf(playAnimOnOpen);
                break;
            case "btn_close" or "bg_blk":
                HandleCancel();
                break;
            case "checkBox":
                HandleSkip(m_isSkip = !m_isSkip);
                break;
        }
    }

    /// <summary>The reserved close button refuses here, so it does not close by itself.</summary>
    public override void HandleClickBtnClose() { }

    public void SetContent(string text)
    {
        _content = text;
        SetLabel(GetTrans(m_state == 2 ? "centerCotent" : "topCotent"), text);
    }

    public void HandleOK() => Answer(_ok, Dn2UpdateSys.m_ProcessingPackageUpdate);

    public void HandleNO() => Answer(_no, Dn2UpdateSys.m_ProcessingPackageUpdate);

    public void HandleCancel() => Answer(_cancel, false);

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance?.AddHandler(Event.UI_Msg_RefreshErrorContent,
            text => SetContent(text is { Length: > 0 } news ? news : _content));
    }

    protected override void UpdatePerSecond()
    {
        if (_okLeft > 0 && --_okLeft == 0)
        {
            HandleOK();
            return;
        }
        if (_noLeft > 0 && --_noLeft == 0)
        {
            HandleNO();
            return;
        }
        ShowButtonTexts();
    }

    /// <summary>Each opening has its settings to itself: nothing is left over for the next one.</summary>
    private void TakeSettings()
    {
        var settings = Settings;
        _setAgain = () => Settings = settings;
        _okLeft = m_iOKTimeLeft;
        _noLeft = m_iCancelTimeLeft;
        _closesAside = m_canClickCollider;
        m_isSkip = false;
        _ok = m_okCallBack;
        _no = m_noCallBack;
        _cancel = m_cancelCallBack;
        _skip = m_skipCallBack;
        okStr = m_state >= 10 && m_okStr != null ? m_okStr : TextData.GetText(m_yesTextID > 0 ? m_yesTextID : OkText);
        cancelStr = m_state is 10 or 12 && m_cancelStr != null ? m_cancelStr : TextData.GetText(m_noTextID > 0 ? m_noTextID : NoText);
        _content = Text;
    }

    private void Show()
    {
        var hasPrice = m_state is 10 or 11;
        SetActive("OKBtn", m_state == 0);
        SetActive("YesBtn", m_state is 1 or 12);
        SetActive("NoBtn", m_state is 1 or 11 or 12);
        SetActive("DiamondYesBtn", hasPrice);
        SetActive("DiamondNoBtn", m_state == 10);
        SetActive("btn_close", hasPrice || (m_state == 1 ? !Dn2UpdateSys.m_isUpdating : m_hasCloseBtn));
        SetActive("topType", m_state != 2);
        SetActive("centerType", m_state == 2);
        if (GetTrans("topCotent")?.Get<Label>() is { } label)
        {
            label.Alignment = m_contentLeftAlign ? TextAlignment.Left : TextAlignment.Center;
        }
        SetLabel(GetTrans(m_state == 2 ? "centerCotent" : "topCotent"), _content);
        SetLabel(GetTrans("title"), m_titleStr ?? TextData.GetText(TitleText));
        SetLabel(GetTrans("footCotent"), m_footStr ?? "");
        SetActive("skip", _skip != null);
        SetActive(GetTrans("skip", "icon"), false);
        SetLabel(GetTrans("skip", "label"), m_skipStr ?? TextData.GetText(SkipText));
        foreach (var button in (string[])["DiamondYesBtn", "DiamondNoBtn"])
        {
            SetActive(GetTrans(button, "btn_icon"), !string.IsNullOrEmpty(m_itemIcon));
            SetSprite(GetTrans(button, "btn_icon"), m_itemIcon);
        }
        ShowButtonTexts();
        ResetData();
    }

    private void ShowButtonTexts()
    {
        foreach (var button in (string[])["OKBtn", "YesBtn", "DiamondYesBtn"])
        {
            SetLabel(GetTrans(button, "label"), TextAndTime(okStr, _okLeft));
        }
        foreach (var button in (string[])["NoBtn", "DiamondNoBtn"])
        {
            SetLabel(GetTrans(button, "label"), TextAndTime(cancelStr, _noLeft));
        }
    }

    private static void ResetData()
    {
        Settings = default;
        m_contentID = Nothing;
    }

    /// <summary>Closes first, so that the answer may open the next box.</summary>
    private void Answer(CallBack? callBack, bool staysOpen)
    {
        if (!staysOpen)
        {
            (_okLeft, _noLeft) = (0, 0);
            CloseSelf(playAnimOnOpen);
        }
        callBack?.Invoke(null, null);
    }

    private void HandleSkip(bool toggle)
    {
        SetActive(GetTrans("skip", "icon"), toggle);
        var box = GetTrans("checkBox");
        SetUntouchable(box);
        TimerSys.Instance.AddTimerEventByLeftTime(() => Settouched(box), SkipPause);
        _skip?.Invoke(toggle, null);
    }
}
