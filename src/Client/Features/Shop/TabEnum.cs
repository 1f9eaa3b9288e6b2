namespace Client;

/// <summary>The pages of the charge window. That of a plan has the plan's <see cref="InvestType"/>.</summary>
public enum TabEnum
{
    None,
    InvestModule,
    DiamondModule,
    Charge,
    Accumulative,
    VipCard,
    Explanation,
    WeekCard,
}
