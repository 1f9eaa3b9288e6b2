namespace Client;

/// <summary>The window with the bar that hides every change of scene.</summary>
[Pending]
public sealed class HandleLoadingWindow : WindowRoot
{
    /// <summary>The window has finished opening.</summary>
    public static bool m_inLoadingDone = true;

    /// <summary>The bar was full and the window is gone.</summary>
    public static bool m_loadingOver = true;
}
