namespace Client;

/// <summary>Whether one can sign up for a battle, for scripts.</summary>
[ScriptVisible]
public sealed class ApplyInfo
{
    public bool isInitialized;

    /// <summary>Seconds; 0 or less when it is too late.</summary>
    public int leftTime;

    public int leftApplyCount;
    public int maxApplyCount;
    public int reward;
    public List<ActTime> timeList = [];
}
