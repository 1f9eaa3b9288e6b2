using Client;
using Protocol;

namespace tarvo_resource;

public partial class ResWeaponSeries
{
    private const int FirstCharacter = 1000;

    /// <summary>What it takes to learn the series: a token where there is one. The second series of a hero is cheap, if he could have begun with it.</summary>
    /// <param name="tables">The prices.</param>
    /// <param name="learnt">How many he has learnt.</param>
    /// <param name="count">How many of an item he has.</param>
    public (int Id, int Count)? PriceFor(TableSource tables, int learnt, Func<int, long> count)
    {
        if (items is not [var money, var token, ..])
        {
            return null;
        }
        if (count(token.id) > 0)
        {
            return (token.id, token.num);
        }
        var isCheap = learnt <= 1 && tables.Find<ResCharacterCreate>(FirstCharacter + ID)?.createable == 1;
        return (money.id, isCheap && tables.Find<Constant>((int)EnumConstants.EC_SecondSeriesPrice) is { } cheap ? (int)cheap.value : money.num);
    }
}
