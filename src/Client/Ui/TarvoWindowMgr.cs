namespace Client;

/// <summary>Opens, closes and places all windows by their ids.</summary>
[Pending]
public sealed class TarvoWindowMgr : Component
{
    public static TarvoWindowMgr? Instance { get; private set; }

    /// <summary>The update check owns the screen.</summary>
    public static bool m_isUpdateSys;

    /// <summary>The roots of all windows stand.</summary>
    public bool m_hasInitWinMgrDone { get; private set; }

    protected override void OnWake()
    {
        Instance = this;
        m_hasInitWinMgrDone = true;
    }

    // Its successor may stand already when it goes.
    protected override void OnDestroyed()
    {
        if (ReferenceEquals(Instance, this))
        {
            Instance = null;
        }
    }

    public void InitWindowDic(TarvoWindowEnum id, RessType ressType, RessStorgeType storage, string windowName = "") { }

    public WindowRoot? SetWindowStatus(
        TarvoWindowEnum id, bool open, int state = 0, string windowName = "", bool animated = true, object? parameter = null) => null;

    public WindowRoot? SetWindowStatus(
        TarvoWindowEnum id, RessType ressType, bool open, int state = 0, string windowName = "", Action? callback = null, bool animated = true,
        object? parameter = null)
    {
        callback?.Invoke();
        return null;
    }

    public bool CheckWindowOpen(TarvoWindowEnum id, string windowName = "") => false;

    public void ClearWindow() { }

    public void ClearOpenedWindowList() { }
}
