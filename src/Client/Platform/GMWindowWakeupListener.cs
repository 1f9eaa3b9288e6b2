namespace Client;

/// <summary>Opens the developers' console with F12, in builds that are no release or when the settings ask for the full log.</summary>
public sealed class GMWindowWakeupListener : Component
{
    /// <summary>The console may be opened, also from the chat.</summary>
    public static bool GMWindowWakeup { get; set; }

    public static void Setup()
    {
        GMWindowWakeup = !Constants.RELEASE || Settings.GetText("__LogPersistent").Length > 0;
        var node = new Node("GMWindowWakeup");
        node.Add<GMWindowWakeupListener>();
        node.KeepAcrossScenes();
    }

    protected override void OnFrame()
    {
        if (GMWindowWakeup && Input.WentDown(Key.F12) && TarvoWindowMgr.Instance is { } windows)
        {
            windows.SetWindowStatus(TarvoWindowEnum.console_ui_window, !windows.CheckWindowOpen(TarvoWindowEnum.console_ui_window));
        }
    }
}
