namespace Client;

/// <summary>A part of a window with a logic of its own: it lives on one of the window's nodes and follows its opening and closing.</summary>
[ScriptVisible]
public abstract class ModuleRoot : BaseUI
{
    public ModuleInfo? m_moduleInfo { get; private set; }

    public bool m_isCreated { get; private set; }

    /// <summary>The states of the last opening and of the one before it.</summary>
    public int m_state { get; private set; }

    public int m_oldState { get; private set; }

    public WindowRoot? windowRoot => m_windowRoot;

    /// <summary>Once: find widgets.</summary>
    protected virtual void CreateModule() { }

    /// <summary>After each opening and closing of the window.</summary>
    protected virtual void InitModule(bool isOpen, int state) { }

    public virtual void SetScrollViewCanDrag(bool canDrag) { }

    public bool IsWindowActive() => m_windowRoot?.m_open == true;

    public ModuleRoot? GetModuleByType(ModuleType moduleType) => m_windowRoot?.GetModuleByType(moduleType);

    /// <summary>Nothing reaches it any more. Call the base.</summary>
    public new virtual void Destroy()
    {
        EventSys.Instance?.RemoveHander(this);
        CNetSys.Instance?.RemoveHander(this);
        MapNetSys.Instance?.RemoveByTarget(this);
        if (m_eventProxy != null)
        {
            (m_eventProxy.m_ClickHandleCallBack, m_eventProxy.m_PreClickHandleCallBack) = (null, null);
        }
    }

    public void BaseCreateModule(WindowRoot m_parentWindow, ModuleInfo moduelInfo)
    {
        (m_windowRoot, m_moduleInfo) = (m_parentWindow, moduelInfo);
        (m_currentWindowEnum, m_windowName) = (m_parentWindow.m_currentWindowEnum, m_parentWindow.m_windowName);
        if (!m_isCreated)
        {
            CreateUI();
            CreateModule();
            m_isCreated = true;
        }
    }

    public void BaseInitModule(bool isOpen, int state)
    {
        m_open = isOpen;
        if (isOpen)
        {
            (m_oldState, m_state) = (m_state, state);
        }
        InitModule(isOpen, state);
    }
}
