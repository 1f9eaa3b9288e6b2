using Client;
using Protocol;

namespace tarvo_resource;

public partial class Reskeylevel
{
    private const int MainHand = 9, SeriesStep = 1000;

    /// <summary>What is in the gift for a hero who fights with a series of weapons: a weapon comes as one that he can hold.</summary>
    public List<Reward> ItemsFor(TableSource tables, int series) => item.ConvertAll(line =>
        tables.Find<ResItem>(line.id) is { type: (int)ITEM_TYPE.TYPE_Weapon, pos: MainHand } weapon && series > 0
            ? new Reward { id = line.id + (SeriesStep * (series - weapon.set)), num = line.num }
            : line);
}
