namespace Client;

internal sealed class DialogsTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.error_ui_window) { Prepare = () => HandleErrorWindow.m_contentStr = Example },
        new(TarvoWindowEnum.error_time_ui_window) { Prepare = () => (HandleTimeErrorWindow.m_contentStr, HandleTimeErrorWindow.m_countDown) = (Example, 30) },
        new(TarvoWindowEnum.err_tips_ui_window) { Prepare = () => HandleErrTipsWindow.m_contentStr = "The gate closes at dusk.", ClosesItself = true },
        new(TarvoWindowEnum.black_ui_window) { ClosesItself = true },
        new(TarvoWindowEnum.cover_ui_window) { ClosesItself = true },
        new(TarvoWindowEnum.wait_ui_window) { ClosesItself = true },
        new(TarvoWindowEnum.loadwaiting_ui_window) { ClosesItself = true },
        new(TarvoWindowEnum.loading_ui_window)
        {
            Prepare = LoadForAWhile,
            ClosesItself = true,
            // The tip is drawn by lot.
            Expects = ["reads otherwise"],
        },
    ];

    /// <summary>With nothing left to load, the screen would be gone before it is seen.</summary>
    private static void LoadForAWhile()
    {
        const float Seconds = 3;
        LoadingState.m_loadSceneComplete = false;
        TimerSys.Instance.AddTimerEventByLeftTime(() => LoadingState.m_loadSceneComplete = true, Seconds);
    }
}
