namespace tarvo_resource;

public partial class ResMall
{
    /// <summary>What one costs without the discount. The rate is taken as it is written, not as a float holds it: 3,000 times 0.001 is 3.</summary>
    public decimal FullPrice() => value * (decimal)changecons;

    /// <summary>What so many cost: windows show it, and the server takes it.</summary>
    public long PriceOf(long count) => (long)Math.Ceiling((discount == 0 ? FullPrice() : Math.Floor(FullPrice() * discount / 1000)) * count);
}
