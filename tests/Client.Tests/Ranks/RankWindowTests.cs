/*
 * Checks the prizes that the rank window works out for a place, and the lists as a player uses
 * them. The first test calls the calculation alone. The second signs in and presses through the
 * windows.
 */
namespace Client.Tests;

public sealed class RankWindowTests(ClientFixture client) : TownTests(client)
{
    /// <summary>
    /// Gold is a base plus a part times the 50 passed in: place 1 gets 10,000 + 200 * 50 = 20,000.
    /// Zero diamonds stand for an empty prize list, as for place 51.
    /// </summary>
    [Theory]
    [InlineData(1, 100, 10_000 + (200 * 50))]
    [InlineData(2, 60, 6000 + (120 * 50))]
    [InlineData(51, 0, 0)]
    public void A_place_gets_the_prizes_of_the_next_row_down(int rank, int diamonds, int gold) =>
        Assert.Equal(diamonds == 0 ? [] : [diamonds, gold], HandleRankWindow.GetBattlePrizesForTypeRank(17, rank, 50).Select(item => item.m_own));

    [Fact]
    public void The_lists_show_who_is_away_and_open_his_card()
    {
        Enter("adept");
        Gm("ladder 2");
        OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId((int)EnumFunctionID.Rank);
        Until(() => Showing("playerName") != null && TextOf("LV") == "Level 60");
        Settle();
        Press("step3");
        Until(() => TextOf("my_rank_num") == "2");
        // The index counts from zero, so this is the third place, just below the hero's own 2.
        var third = RankSys.Instance.GetDataByType(RankEnum.TYPE_ARENA)!.infos[2];
        Settle();
        Press($"2_{third.rid}_rankItem1/otherItem/label_name");
        Until(() => OpenWindows().Any(window => window is HandleWatchPeopleWindow));
        Assert.Equal(third.name, TextOf("playerName"));
    }
}
