namespace Client;

/// <summary>A townsman talks, and offers what he can do for the player.</summary>
[Pending]
public sealed partial class TaskNPCWindow : WindowRoot;
