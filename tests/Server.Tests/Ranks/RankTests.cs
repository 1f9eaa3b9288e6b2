/*
 * Compares each rank list with the heroes who belong in it, best first, as the adept sees it.
 */
namespace Server.Tests;

public sealed class RankTests
{
    [Fact]
    public void Lists_hold_only_who_has_something_to_show_the_best_first()
    {
        using var server = new TestServer();
        var (adept, veteran, newcomer) = (server.Join("Adept", StagedHero.Adept), server.Join("Old", StagedHero.Veteran), server.Join("New"));
        adept.Gm("challenges 13");
        // He leaves before the lists are read, yet stays in them: being online is no condition.
        veteran.Dispose();
        (RankEnum Kind, Peer[] Heroes)[] lists =
        [
            (RankEnum.TYPE_LEVEL, [veteran, adept, newcomer]),
            (RankEnum.TYPE_FIGHT, [veteran, adept, newcomer]),
            (RankEnum.TYPE_CLIMBTOWER, [adept, veteran]),
            (RankEnum.TYPE_MYSTERY, [adept, veteran]),
            (RankEnum.TYPE_GUOGUANZHANJIANG, [adept]),
            (RankEnum.TYPE_CARD_FIGHT, [veteran, adept]),
            (RankEnum.TYPE_WING_FIGHT, [veteran]),
            (RankEnum.TYPE_FIGHT_PER_PET, [veteran]),
            (RankEnum.TYPE_TRIAL, []),
        ];
        foreach (var (kind, heroes) in lists)
        {
            var list = adept.Do(CS_CMD.CS_LOGIC_CMD_RANK_SHOWINFO, new() { RankShowInfoReq = new() { rank_type = (int)kind, rank_page = 1 } }).RankShowInfoRsp;
            // Ranks count from 1, so the hero at index 0 must stand on rank 1. An empty array
            // demands an empty list.
            Assert.Equal(heroes.Select((hero, index) => (kind, hero.Id, index + 1)), list.infos.Select(line => (kind, line.rid, line.rank)));
            // IndexOf gives -1 for a hero who is not in the array, so my_rank must be 0 there, as
            // for the adept in the wing list.
            Assert.Equal(Array.IndexOf(heroes, adept) + 1, list.my_rank);
        }
    }
}
