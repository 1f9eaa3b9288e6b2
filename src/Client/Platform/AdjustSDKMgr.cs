namespace Client;

/// <summary>The service that also hears of each start of the game.</summary>
[RegisterSystem(typeof(AdjustSDKMgr), isInitNeed: true)]
public sealed class AdjustSDKMgr : AttributionReporter<AdjustSDKMgr>
{
    protected override bool IsInUse => true;

    public void HandleAppOpen() { }

    public void HandleFirstAppOpen() { }
}
