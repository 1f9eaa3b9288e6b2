namespace tarvo_resource;

public partial class ResGonghuiBuildingLvl
{
    /// <summary>What a gift brings to the funds of a guild whose treasury has this level: the window tells it, and the server books it.</summary>
    public long FundsOf(int gift) => gift * (1000L + getFundAddition) / 1000;
}
