namespace Client;

/// <summary>Checks the files that a small edition has fetched. This game fetches none, so it finds nothing to mend.</summary>
[RegisterSystem(typeof(StreammingPackageFixSys), isInitNeed: false)]
public sealed class StreammingPackageFixSys : TCoreSystem<StreammingPackageFixSys>
{
    private const int NothingText = 4011936;

    /// <summary>So long the window stays, to be read.</summary>
    private const float Seconds = 1;

    public bool IsFixing => TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.jiaoyan_ui_window) == true;

    public void StartValidateAndFix()
    {
        BaseUI.OpenWindow(TarvoWindowEnum.jiaoyan_ui_window);
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.jiaoyan_ui_window, false);
                BaseUI.ShowTips(NothingText);
            },
            Seconds);
    }
}
