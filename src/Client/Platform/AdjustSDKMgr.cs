namespace Client;

/// <summary>Tells the attribution service how players come to the game.</summary>
[Pending]
[RegisterSystem(typeof(AdjustSDKMgr), isInitNeed: true)]
public sealed class AdjustSDKMgr : TCoreSystem<AdjustSDKMgr>, IInitializeable
{
    public void Init() { }

    public void Release() { }

    public void HandleAppOpen() { }

    public void HandleFirstAppOpen() { }
}
