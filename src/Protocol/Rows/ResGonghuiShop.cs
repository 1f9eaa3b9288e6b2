namespace tarvo_resource;

public partial class ResGonghuiShop
{
    /// <summary>What so many cost in a building that asks for so many thousandths: the window shows it, and the server takes it. No rest is given away.</summary>
    public long PriceOf(int count, int share) => (((long)costNum * share) + 999) / 1000 * count;
}
