namespace Client;

/// <summary>In the order in which they are listed.</summary>
public enum AccumulativeRewardState
{
    None,
    CanGet,
    Charge,
    Got,
}
