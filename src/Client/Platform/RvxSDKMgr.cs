namespace Client;

/// <summary>The SDK of one publisher; it is told what happens in that publisher's edition, which no desktop has.</summary>
[RegisterSystem(typeof(RvxSDKMgr), isInitNeed: true)]
public sealed class RvxSDKMgr : TCoreSystem<RvxSDKMgr>, IInitializeable
{
    public void Init() { }

    public void SendEvent(RvxEventType type, params object[] args) { }

    public void ShowSwitchDialog() { }

    public void SharedModel() { }

    /// <summary>Asks the player to rate the game.</summary>
    public void SendCommentGameEvent() { }

    public void AccountChange() { }
}
