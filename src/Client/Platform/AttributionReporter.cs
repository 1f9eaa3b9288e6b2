namespace Client;

/// <summary>
/// Tells a service that advertises the game what the players pay whom it has brought. A desktop reaches no such service: it ends in the sink.
/// </summary>
public abstract class AttributionReporter<T> : TCoreSystem<T>, IInitializeable
    where T : AttributionReporter<T>
{
    /// <summary>The edition on sale works with this service.</summary>
    protected abstract bool IsInUse { get; }

    public void Init() => EventSys.Instance.AddHandler(Event.DT_Pay, HandlePay);

    public void Release() => EventSys.Instance?.RemoveHander(this);

    private void HandlePay()
    {
        if (IsInUse)
        {
            AnalyticsSink.Add(AnalyticsSink.Kind.Custom, nameof(Event.DT_Pay), typeof(T).Name);
        }
    }
}
