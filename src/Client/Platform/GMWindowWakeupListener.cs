namespace Client;

/// <summary>Opens the console with F12, for developers.</summary>
public sealed class GMWindowWakeupListener : Component
{
    /// <summary>The console may be opened, also from the chat.</summary>
    public static bool GMWindowWakeup => Developer.IsOn || !Constants.RELEASE;

    public static void Setup()
    {
        var node = new Node("GMWindowWakeup");
        node.Add<GMWindowWakeupListener>();
        node.KeepAcrossScenes();
    }

    protected override void OnFrame()
    {
        // The open console has the keyboard, and must close all the same.
        if (GMWindowWakeup && RawInput.Current.WentDown(Key.F12) && TarvoWindowMgr.Instance is { } windows)
        {
            windows.SetWindowStatus(TarvoWindowEnum.console_ui_window, !windows.CheckWindowOpen(TarvoWindowEnum.console_ui_window));
        }
    }
}
