namespace Client;

/// <summary>What there is to do today.</summary>
[Pending]
[RegisterSystem(typeof(DailySys), isInitNeed: false)]
public sealed class DailySys : TCoreSystem<DailySys>
{
    public void RefreshRedPoint() { }

    public void PullDailyData(Action? callback) { }
}
