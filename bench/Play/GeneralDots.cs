using Client;
using tarvo;
using tarvo_resource;

namespace Bench;

/// <summary>What all red points of the generals cost at a change of the bag, with 20 generals and 200 pieces of gear. Aim: 1 ms.</summary>
internal static class GeneralDots
{
    private const int Pieces = 200, Rounds = 2000;

    /// <summary>The generals wear the best there is and nothing can be paid, so that every check runs to its end.</summary>
    public static void Measure()
    {
        var (generals, tables) = (CCardSys.Instance, TableLoader.Instance);
        SCCardData_one_Rsp roster = new();
        roster.cards.AddRange(tables.All<CardState>().Select(row => new CardInfo_one { id = row.ID, level = 1, star_level = 5 }));
        CAccMgr.Instance.Level = 60;
        generals.InitCard(roster);
        var gear = tables.All<ResItem>().Where(row => row.type == (int)ITEM_TYPE.TYPE_CardEquip).ToArray();
        var best = gear.GroupBy(row => row.pos).Select(slot => slot.MaxBy(row => row.score)!).ToArray();
        for (var i = 0; i < Pieces; i++)
        {
            var wearer = generals.EnableCardList.ElementAtOrDefault(i / best.Length);
            CardEquip piece = new((wearer == null ? gear[i % gear.Length] : best[i % best.Length]).ID, i + 1);
            generals.AddToCardEquipBag(piece);
            wearer?.AddCardEquip(piece);
        }
        var times = Enumerable.Range(0, Rounds).Select(_ =>
        {
            var before = FrameMeter.Now();
            generals.ResetCardEquipCache(CardEquipPos.Max);
            generals.ResetCardRuneCache(CardRunePos.Max);
            generals.RefreshAllRedPoint();
            generals.RefreshCardEquipRedPoint();
            generals.RefreshRedPoindCardRune();
            return FrameMeter.Now() - before;
        }).Order().ToList();
        Console.WriteLine($"  median {times[Rounds / 2]:0.000} ms, 99 of 100 below {times[Rounds * 99 / 100]:0.000}; red: {generals.CheckSummonCardRedPoint()}");
    }
}
