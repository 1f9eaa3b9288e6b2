namespace Client;

/// <summary>Red packets that wait to be grabbed.</summary>
[Pending]
public sealed class PrimaryRedPacketModule : ModuleRoot;
