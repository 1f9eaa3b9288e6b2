namespace Client;

/// <summary>A room in which players talk.</summary>
public sealed record VoiceChatChannel(int ChatType, string ChannelName);
