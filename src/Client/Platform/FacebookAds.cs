namespace Client;

/// <summary>Advertisements in the network that players abroad share the game in.</summary>
[RegisterSystem(typeof(FacebookAds), isInitNeed: true)]
public sealed class FacebookAds : AttributionReporter<FacebookAds>
{
    protected override bool IsInUse => Version.Instance.CheckIsOversea();
}
