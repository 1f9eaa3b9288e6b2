namespace Client;

/// <summary>What there is to do today.</summary>
[Pending]
[RegisterSystem(typeof(DailySys), isInitNeed: false)]
public sealed class DailySys : TCoreSystem<DailySys>
{
    public void RefreshRedPoint() { }

    public tarvo.SCAactiveYuxi? yuxiInfo { get; private set; }

    public void PullDailyData(Action? callback) { }

    /// <summary>The battle against a thousand still earned experience when last looked at.</summary>
    public bool isGettingExp { get; set; } = true;

    public bool CheckFinishQianrenzhan() => false;

    public bool CheckIsFinished(ResCampaign activity) => false;
}
