namespace Client;

/// <summary>
/// The base of windows and their modules: finds widgets by name, hears clicks on them, shows and hides them. Whatever is missing gives
/// none, and calls on none do nothing. This file routes clicks; the others find nodes and set what widgets show.
/// </summary>
[ScriptVisible]
public partial class BaseUI : Component
{
    /// <summary>The state with which the top bar closes the charge window.</summary>
    public const int CLOSE_STATE = -1002;

    private const int DrillWaitingText = 2512048;

    private static Action<Node>? m_onClickCallback;

    /// <summary>The window that it belongs to.</summary>
    public TarvoWindowEnum m_currentWindowEnum;

    public string m_windowName = "";
    public bool m_open;

    protected UIEventHandleProxy? m_eventProxy;
    protected WindowRoot? m_windowRoot;

    /// <summary>Buttons with reserved names mean nothing special.</summary>
    protected bool m_ignoreParentClick;

    /// <summary>What the help window shows.</summary>
    public static ResUICommonBack? m_helpWindowInfo { get; private set; }

    /// <summary>Hears every click on every widget: plays its sound, for one.</summary>
    public static void SetOnClickCallback(Action<Node>? cb) => m_onClickCallback = cb;

    /// <summary>Starts hearing of clicks on the widgets below. Once, when the window or module is made.</summary>
    public void CreateUI()
    {
        m_eventProxy = Node.GetOrAdd<UIEventHandleProxy>();
        m_eventProxy.m_PreClickHandleCallBack = HandleWidgetBasePress;
        m_eventProxy.m_ClickHandleCallBack = TryHandleWidgetBaseClick;
    }

    public virtual void HandleClickBtnClose() => m_windowRoot?.InitWindow(false, 0);

    public virtual void HandleClickBtnBackGround() => HandleClickBtnClose();

    public virtual void HandleWidgetPressed(PressRecord pressObj) { }

    public virtual void HandleWidgetRelease(PressRecord pressObj) { }

    /// <summary>Lets a click be heard, tells the guide of it, and does what it does; or nothing, when it doesn't count.</summary>
    public virtual void HandleWidgetClick(Node obj)
    {
        if (MayClick(obj))
        {
            TellClick(obj);
            Click(obj);
        }
    }

    /// <summary>Does it unless the player has closed the window: for events and late answers.</summary>
    protected void IfOpen(Action show)
    {
        if (m_open && !IsDestroyed)
        {
            show();
        }
    }

    protected void TellClick(Node obj)
    {
        m_onClickCallback?.Invoke(obj);
        TriggerNewPlayerGuideBtn(obj.Name);
        EventSys.Instance?.AddEventNow(Event.UI_Msg_AnythingClick, obj.Name);
    }

    /// <summary>What a click on a widget does; look at the name of the node.</summary>
    public virtual void Click(Node obj) { }

    /// <summary>Whether a click counts now: not right after another one, unless a window says otherwise.</summary>
    protected virtual bool MayClick(Node obj) => CheckBtnCanClick(obj);

    /// <summary>Whether enough time has passed since the last click.</summary>
    public bool CheckBtnCanClick(Node obj, bool resetTime = false)
    {
        if (m_windowRoot == null)
        {
            return true;
        }
        if (resetTime)
        {
            WindowRoot.m_lastClickTime = 0;
        }
        return m_windowRoot.CheckBtnClickDiff();
    }

    public bool CheckBtnCanClickBase(Node obj, bool resetTime = false) => m_windowRoot?.CheckBtnCanClickSrc(obj, resetTime) == true;

    /// <summary>Opens the help for this window and the state that it is in, if there is one.</summary>
    public void OpenHelpWindow()
    {
        if (FindHelp() is { } help)
        {
            ShowHelp(help);
        }
    }

    public static void ShowHelp(ResUICommonBack help)
    {
        m_helpWindowInfo = help;
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.help_ui_window, true, 0, "help_ui_window");
    }

    protected ResUICommonBack? FindHelp()
    {
        var name = m_currentWindowEnum == TarvoWindowEnum.luaWindow ? m_windowName : TarvoWindowMgr.GetNamesByStr(m_currentWindowEnum);
        ResUICommonBack? Row(int state) => TableLoader.Instance.Find<ResUICommonBack>(new UICommonID { window = name, state = state });
        return Row(m_windowRoot?.m_selfOpenState ?? 0) ?? Row(-1) ?? Row(0);
    }

    protected void TriggerNewPlayerGuideBtn(string name)
    {
        const NewPlayerGuideConditionType ClickButton = NewPlayerGuideConditionType.ClickButton;
        if (NewPlayerGuideSys.Instance?.IsNeedTrigger(ClickButton) == true)
        {
            NewPlayerGuideSys.Instance.Trigger(ClickButton, [name, TarvoWindowMgr.GetNamesByStr(m_currentWindowEnum), m_windowRoot?.m_windowName ?? ""]);
        }
    }

    public void TryHandleWidgetBaseClick(Node obj)
    {
        try
        {
            HandleWidgetBaseClick(obj);
        }
        catch (Exception fault)
        {
            Log.Exception(fault, $"a click on {obj.Name} in {m_windowName}");
        }
    }

    private void HandleWidgetBaseClick(Node obj)
    {
        if (m_windowRoot != null && !CheckBtnCanClickBase(obj))
        {
            return;
        }
        if (GuildSys.Instance?.IsInXiwu() == true && m_windowRoot?.MustAnswer != true)
        {
            ShowTips(GuildSys.Instance.m_curXiwuState == XiwuState.Waiting ? DrillWaitingText : (int)EnumText.ET_DrillRunning);
            return;
        }
        if (!m_ignoreParentClick)
        {
            switch (obj.Name)
            {
                case "btn_close" or "bt_close":
                    HandleClickBtnClose();
                    break;
                case "btn_background" or "bt_background":
                    HandleClickBtnBackGround();
                    return;
                case "btn_help":
                    m_windowRoot?.ShowHelpInfoWindow();
                    OpenHelpWindow();
                    return;
            }
        }
        HandleWidgetClick(obj);
    }

    private void HandleWidgetBasePress(PressRecord pressObj)
    {
        if (pressObj.IsPressed)
        {
            HandleWidgetPressed(pressObj);
        }
        else
        {
            HandleWidgetRelease(pressObj);
        }
    }
}
