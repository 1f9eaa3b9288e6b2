namespace Client;

public enum ShadowCondition
{
    None,

    /// <summary>A dark spot under every figure.</summary>
    PlaneShadow,

    /// <summary>A true shadow for the hero.</summary>
    RealTimeShadow,
}
