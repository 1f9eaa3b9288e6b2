namespace Client;

/// <summary>
/// The box that asks yes or no. Fill its settings, then call <see cref="OpenInTurn"/> with one of its layouts: 0 with OK, 1 with yes and no,
/// 2 without buttons, 10 and 11 with a price, 12 with texts of your own. What is not set is as if never used before.
/// </summary>
public sealed class HandleErrorWindow : WindowRoot
{
    public const int Depth = 1040;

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

    public delegate void CallBack(object? param1, object? param2);

    public static bool m_isOpen => Box is { m_open: true };

    /// <summary>Above the loading picture only if nothing goes on behind that.</summary>
    protected override int SpecialDepth => Dn2UpdateSys.m_isUpdating || CAccMgr.Instance is { m_isKickedOff: true } ? 1075 : Depth;

    /// <summary>In the game the space bar rolls, and what has to be confirmed would go unread.</summary>
    protected internal override string[] GoOnButtons => m_state == 0 && GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState ? ["OKBtn"] : [];

    private static HandleErrorWindow? Box => TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.error_ui_window) as HandleErrorWindow;

    private static string Text => (m_contentID >= -9 ? TextData.GetText(m_contentID) : m_contentStr) ?? "";

    private static (
        int OkTime, int NoTime, int Yes, int No, int Content, bool ClosesAside, bool HasClose, bool IsLeft, CallBack? Ok, CallBack? Refuse,
        CallBack? Cancel, CallBack? Skip, string? Title, string? Text, string? Foot, string? Icon, string? OkText, string? NoText, string? SkipText) Settings
    {
        get => (m_iOKTimeLeft, m_iCancelTimeLeft, m_yesTextID, m_noTextID, m_contentID, m_canClickCollider, m_hasCloseBtn, m_contentLeftAlign,
            m_okCallBack, m_noCallBack, m_cancelCallBack, m_skipCallBack, m_titleStr, m_contentStr, m_footStr, m_itemIcon, m_okStr, m_cancelStr, m_skipStr);
        set => (m_iOKTimeLeft, m_iCancelTimeLeft, m_yesTextID, m_noTextID, m_contentID, m_canClickCollider, m_hasCloseBtn, m_contentLeftAlign,
            m_okCallBack, m_noCallBack, m_cancelCallBack, m_skipCallBack, m_titleStr, m_contentStr, m_footStr, m_itemIcon, m_okStr, m_cancelStr,
            m_skipStr) = value;
    }

    /// <summary>Asks the player about what he does himself, in one call.</summary>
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
    /// Asks for somebody else, or for the hour: it also comes when the player can see it again. Set the texts of the buttons before, as for <see cref="Ask"/>.
    /// </summary>
    /// <param name="text">The question.</param>
    /// <param name="ok">Runs on yes.</param>
    /// <param name="no">Runs on no.</param>
    /// <param name="closed">Runs when he closes it unanswered, or nobody waits any more.</param>
    /// <param name="isWanted">Whether somebody still waits.</param>
    /// <param name="seconds">Silence for so long is a no; 0 for no end.</param>
    /// <param name="title">The title of the box.</param>
    /// <param name="isForFights">Without an end, it comes in fights only so.</param>
    public static void Call(
        string text, Action ok, Action? no = null, Action? closed = null, Func<bool>? isWanted = null, int seconds = 0, string? title = null,
        bool isForFights = false)
    {
        (m_contentStr, m_titleStr) = (text, title);
        Question question = new(TarvoWindowEnum.error_ui_window, answer => (answer switch { true => ok, false => no, null => closed })?.Invoke())
        {
            Text = text,
            State = 1,
            IsWanted = isWanted,
            IsForFights = isForFights,
            Ends = seconds > 0 ? Clock.RealTime + seconds : double.PositiveInfinity,
        };
        m_okCallBack = (_, _) => QuestionSys.Instance.End(question, true);
        m_noCallBack = (_, _) => QuestionSys.Instance.End(question, false);
        m_cancelCallBack = (_, _) => QuestionSys.Instance.End(question, null);
        Put(question);
    }

    /// <summary>
    /// Opens the box once the player has answered the question before it. The same question again takes the earlier one's place. What must be seen at
    /// once opens the window itself.
    /// </summary>
    public static void OpenInTurn(int layout = 0) => Put(new(TarvoWindowEnum.error_ui_window) { Text = Text, State = layout, IsOwn = true });

    private static void Put(Question question)
    {
        var settings = Settings;
        ResetData();
        question.Fill = left =>
        {
            Settings = settings;
            m_iCancelTimeLeft = question.HasEnd ? left : m_iCancelTimeLeft;
            return null;
        };
        QuestionSys.Instance.Ask(question);
    }

    /// <summary>The player sees the question, or will once he has answered those before it.</summary>
    public static bool IsAsked(string text) => QuestionSys.Instance.Find(TarvoWindowEnum.error_ui_window, text) != null;

    /// <summary>The answer is of no use any more: the question closes, or never opens.</summary>
    public static void Withdraw(string text) => QuestionSys.Instance.Withdraw(TarvoWindowEnum.error_ui_window, text);

    public static string TextAndTime(string text, int seconds) => seconds < 1 ? text : $"{text} ({seconds})";

    protected override void Opened(int state)
    {
        m_state = state;
        TakeSettings();
        Show();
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
