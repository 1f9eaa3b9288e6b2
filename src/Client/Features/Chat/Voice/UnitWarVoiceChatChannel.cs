namespace Client;

/// <summary>Where a guild's commanders give their orders.</summary>
public sealed class UnitWarVoiceChatChannel : TeamVoiceChatChannel;
