namespace Client;

/// <summary>One speaks, and all others listen.</summary>
public sealed class HostVoiceChatChannel : VoiceChatChannel
{
    public override bool ShowSet => Rooms.IsHost();

    public override bool ShowGift => !Rooms.IsHost();

    public override void OnReconnect() { }
}
