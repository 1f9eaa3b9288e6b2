namespace Client;

/// <summary>Lines of the chat that fly across the picture.</summary>
[Pending]
public sealed class DanMuModule : ModuleRoot;
