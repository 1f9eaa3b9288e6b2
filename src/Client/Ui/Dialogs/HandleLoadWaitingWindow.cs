namespace Client;

/// <summary>The waiting sign while the player signs in.</summary>
public sealed class HandleLoadWaitingWindow : HandleWaitWindow;
