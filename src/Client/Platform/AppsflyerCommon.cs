namespace Client;

/// <summary>The service of the editions abroad, but for Korea.</summary>
[RegisterSystem(typeof(AppsflyerCommon), isInitNeed: true)]
public sealed class AppsflyerCommon : AttributionReporter<AppsflyerCommon>
{
    protected override bool IsInUse => Version.Instance.CheckIsOversea() && !Version.Instance.CheckIsKoreaChannel();
}
