namespace Client;

/// <summary>The main screen, in towns (primary_ui_window) and in levels (play_ui_window).</summary>
[Pending]
public sealed partial class HandlePrimaryWindow : SceneBaseWindow;
