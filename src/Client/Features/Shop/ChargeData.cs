namespace Client;

/// <summary>An entry of the charge window's menu.</summary>
public sealed class ChargeData : OfferEntry
{
    public readonly TabEnum tabEnum;
    public Func<bool>? Rpfunc;

    public ChargeData(TabEnum tabEnum, string name, TarvoWindowEnum windowEnum, int windowState, string treeNodeName, int activityId)
    {
        this.tabEnum = tabEnum;
        this.name = name;
        this.windowEnum = windowEnum;
        this.windowState = windowState;
        this.treeNodeName = treeNodeName;
        this.activityId = activityId;
    }
}
