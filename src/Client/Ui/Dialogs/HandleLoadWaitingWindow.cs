namespace Client;

/// <summary>The same while the player signs in.</summary>
public sealed class HandleLoadWaitingWindow : HandleWaitWindow;
