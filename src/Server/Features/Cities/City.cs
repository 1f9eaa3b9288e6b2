namespace Server;

/// <summary>A city of the province, and the guilds that want it.</summary>
[Stored("city")]
internal sealed class City
{
    public const int MostStars = 5;

    public int Id;

    /// <summary>The stars of the city: what it brings rises with each battle in which it is held.</summary>
    public int Stars = 1;

    /// <summary>The present owner, then the two before. The id 0 stands for nobody.</summary>
    public List<CityUserObject> Holders = [];

    /// <summary>The guilds that have declared war on it.</summary>
    public List<int> Attackers = [];

    public int Owner => Holders.Count > 0 ? (int)Holders[0].id : 0;

    public CityUserObject? Holder(int back) => Holders.ElementAtOrDefault(back) is { id: > 0 } guild ? guild : null;
}
