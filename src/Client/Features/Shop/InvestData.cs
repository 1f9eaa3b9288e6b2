namespace Client;

/// <summary>An entry of the plans' menu. Its name and order are those of its type's first row.</summary>
public sealed class InvestData : OfferEntry
{
    public readonly InvestType investType;
    public readonly ActivityType activityType;
    public readonly ResRechargeActivity? tableData;

    public InvestData(InvestType type, TarvoWindowEnum window, int state, string node)
    {
        investType = type;
        windowEnum = window;
        windowState = state;
        treeNodeName = node;
        tableData = TableLoader.Instance.Find<ResRechargeActivity>(new RechargeId { type = (int)type, index = 1 });
        (activityType, name) = ((ActivityType)(tableData?.type ?? 0), tableData?.name ?? "");
        activityId = tableData is { type: not 0, param: [var id, ..] } ? id : -1;
    }
}
