namespace Client;

/// <summary>The window with the bar that hides every change of scene.</summary>
[Pending]
public sealed class HandleLoadingWindow : WindowRoot
{
    /// <summary>The window has finished opening.</summary>
    public static bool m_inLoadingDone = true;

    /// <summary>The bar was full and the window is gone.</summary>
    public static bool m_loadingOver = true;

    /// <summary>Opens the window unless it is open; its pictures stay loaded.</summary>
    public static void Open()
    {
        if (TarvoWindowMgr.Instance is { } windows && !windows.CheckWindowOpen(TarvoWindowEnum.loading_ui_window))
        {
            windows.InitWindowDic(TarvoWindowEnum.loading_ui_window, RessType.RT_LoadingUI, RessStorgeType.RST_Always);
            windows.SetWindowStatus(TarvoWindowEnum.loading_ui_window, true);
        }
    }
}
