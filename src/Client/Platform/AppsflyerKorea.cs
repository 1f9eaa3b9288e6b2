namespace Client;

/// <summary>The same service for Korea, under an account of its own.</summary>
[RegisterSystem(typeof(AppsflyerKorea), isInitNeed: true)]
public sealed class AppsflyerKorea : AttributionReporter<AppsflyerKorea>
{
    protected override bool IsInUse => Version.Instance.CheckIsKoreaChannel();
}
