namespace Client;

/// <summary>Tells a phone's attribution service how players come to the game and what they pay. A desktop has none: it ends in the sink.</summary>
[RegisterSystem(typeof(AdjustSDKMgr), isInitNeed: true)]
public sealed class AdjustSDKMgr : TCoreSystem<AdjustSDKMgr>, IInitializeable
{
    public void Init() => EventSys.Instance.AddHandler(EEventType.DT_Pay, HandlePay);

    public void Release() => EventSys.Instance?.RemoveHander(this);

    public void HandleAppOpen() { }

    public void HandleFirstAppOpen() { }

    private void HandlePay(EEventType eventId, object? product, object? unused) => AnalyticsSink.Add(AnalyticsSink.Kind.Custom, nameof(EEventType.DT_Pay));
}
