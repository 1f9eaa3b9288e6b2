using Protocol;

namespace tarvo_resource;

public partial class Buytimes
{
    /// <summary>The price of the day's so-manieth purchase of stamina. From one on it stays the same.</summary>
    public static Buytimes? OfStamina(TableSource tables, int purchase)
    {
        const int Rows = 3, Dearest = 19;
        return tables.Find<Buytimes>(new BuytimesID { sys = Rows, num = Math.Min(purchase, Dearest) });
    }
}
