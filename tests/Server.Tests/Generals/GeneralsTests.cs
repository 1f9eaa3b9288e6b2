/*
 * Tests the generals a player collects: owning and summoning them, lineups, runes, levels, stars,
 * bonds and the leap to red. Each test joins a player of its own, mostly a staged hero whose
 * generals and lineups 10 and 11 are there from the start. It then sends card requests and checks
 * the error code, the items used up, or the attack and fight score of the role, which must follow
 * each change.
 */
using static tarvo.CS_CMD;
using static tarvo.CS_ERRNO;

namespace Server.Tests;

public sealed class GeneralsTests : IDisposable
{
    /// <summary>
    /// Token is a base and no item by itself: the id of a general is added to it, so 425116 is the
    /// token of GuanYu.
    /// </summary>
    private const int GuanYu = 116, ZhangFei = 118, ZhaoYun = 119, HuaTuo = 130, Token = 425000, Tally = 425001, Wine = 425002, Feather = 425005,
        ShuBook = 425022;

    private readonly TestServer _server = new();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void A_general_who_comes_again_leaves_tokens()
    {
        var player = _server.Join();
        player.Gm($"item {GuanYu} 3");
        // The first of the three becomes the general, and the other two turn into 30 tokens each.
        Assert.Equal((1, 60), (player.Count(GuanYu), player.Count(Token + GuanYu)));
        Assert.Equal(ERRNO_CARD_HAVE_OWNED, player.Try(CS_LOGIC_CMD_CARD_SUMMON, new() { cardSummon = new() { id = GuanYu } }));
        Assert.Equal(ERRNO_ITEM_LESS, player.Try(CS_LOGIC_CMD_CARD_SUMMON, new() { cardSummon = new() { id = HuaTuo } }));
    }

    [Theory]
    [InlineData(ERRNO_CARD_NOT_OWNED, GuanYu)]
    [InlineData(ERRNO_CARD_IN_TEAM, ZhaoYun, ZhaoYun)]
    [InlineData(ERRNO_CARD_TEAM_FLOAT, ZhaoYun, ZhangFei, HuaTuo)]
    [InlineData(COMMON_SUCCESS, HuaTuo, ZhaoYun)]
    public void A_lineup_holds_owned_generals_once_and_as_many_as_the_level_allows(CS_ERRNO outcome, params int[] members)
    {
        CSCardChangeTeamMember change = new() { tid = 11 };
        change.cids.AddRange(members);
        Assert.Equal(outcome, _server.Join("Ma", StagedHero.Adept).Try(CS_LOGIC_CMD_CARD_CHANGETEAMMEMBER, new() { CardChangeTeamMember = change }));
    }

    [Fact]
    public void What_a_lineup_gives_comes_and_goes_with_it()
    {
        var player = _server.Join("Ma", StagedHero.Adept);
        // The lineups are changed in this order, and coming back to 10 must give the first value
        // exactly, with nothing left over or added twice.
        var (with, without, again) = (AttackWith(10), AttackWith(11), AttackWith(10));
        Assert.Equal(with, again);

        // Zhao Yun's skill alone is two in a hundred.
        Assert.InRange(with, without * 1.03, without * 1.2);

        long AttackWith(int lineup)
        {
            player.Do(CS_LOGIC_CMD_CARD_CHANGE_TEAM, new() { cardchangeTeam = new() { tid = lineup } });
            return player.With(role => role.Attributes[Stat.atk]);
        }
    }

    [Fact]
    public void Five_runes_in_the_lineup_close_the_circle_of_the_elements()
    {
        // A key of FightByBlock, not the general who has the same number.
        const int Elements = 118;
        var player = _server.Join("Ma", StagedHero.Veteran);
        (int, long) Reached() =>
            (player.Do(CS_LOGIC_CMD_ARENA_OPPONENT_MODEL_INFO, new() { arenaOpponentModelInfoReq = new() { rid = player.Id } })
                    .arenaOpponentModelInfoRsp!.detailInfo.element_grades,
                player.With(role => role.Attributes.FightByBlock.GetValueOrDefault(Elements)));
        // The grade is read from what the player is shown of himself, the score from the role, so
        // both views have to agree. In lineup 11 the block may be missing altogether, which counts
        // as 0.
        Assert.Equal((4, 600), Reached());
        player.Do(CS_LOGIC_CMD_CARD_CHANGE_TEAM, new() { cardchangeTeam = new() { tid = 11 } });
        Assert.Equal((0, 0), Reached());
    }

    [Fact]
    public void Reading_all_books_stops_at_the_level_of_the_hero()
    {
        var player = _server.Join("Ma", StagedHero.Adept);
        player.Gm($"item {ShuBook} 980");
        CSPackageBody wish = new() { cardLevelUp = new() { id = ZhaoYun, item_id = ShuBook, item_num = 1, auto_up = true } };
        Assert.Equal(30, player.Do(CS_LOGIC_CMD_CARD_LEVEL_UP, wish).cardLevelUpRsp.level);
        // At least 940 books are left, so it was the level that ended the reading and not a lack
        // of books. The same wish sent again is then refused.
        Assert.InRange(player.Count(ShuBook), 940, 990);
        Assert.Equal(ERROR_CARD_IS_MAX_LEVEL, player.Try(CS_LOGIC_CMD_CARD_LEVEL_UP, wish));
    }

    [Fact]
    public void A_star_needs_its_infusions_and_takes_the_material_that_is_named()
    {
        var player = _server.Join("Ma", StagedHero.Veteran);
        Assert.Equal(ERROR_CARD_ZHULING_NOT_ENOUGH, Step(true, Token + ZhangFei));
        Assert.Equal(ERRNO_ITEM_COND_UNMATCH, Step(false, Feather));
        var (wine, tallies) = (player.Count(Wine), player.Count(Tally));
        // Five infusions fill the star, and either material will do. Each takes 8 Wine or 4 Tally,
        // hence 3 * 8 = 24 and 2 * 4 = 8 below.
        Assert.All([Wine, Wine, Wine, Tally, Tally], item => Assert.Equal(COMMON_SUCCESS, Step(false, item)));
        Assert.Equal((wine - 24, tallies - 8), (player.Count(Wine), player.Count(Tally)));
        Assert.Equal(ERROR_CARD_ZHULING_OVERMAX, Step(false, Wine));
        Assert.Equal(COMMON_SUCCESS, Step(true, Token + ZhangFei));
        // After this step there is no further star, so infusions are refused with another error
        // than at a full star.
        Assert.Equal(ERRNO_CARD_STARUP_OVERMAX, Step(false, Wine));

        CS_ERRNO Step(bool isStar, int item) =>
            player.Try(CS_LOGIC_CMD_CARD_STAR_UP, new() { cardStarUp = new() { id = ZhangFei, starup = isStar, del_item_id = item } });
    }

    [Theory]
    [InlineData(425001, 5, ERROR_FETTER_STARLESS)]
    [InlineData(425003, 1, ERROR_FETTER_ISNOTOWN)]
    [InlineData(425001, 4, COMMON_SUCCESS)]
    public void A_bond_rises_with_its_weakest_member(int bond, int star, CS_ERRNO outcome)
    {
        var player = _server.Join("Ma", StagedHero.Veteran);
        var before = player.With(role => role.Attributes[Stat.atk]);
        Assert.Equal(outcome, player.Try(CS_LOGIC_CMD_FETTER_ACTIVE, new() { fetterActiveReq = new() { active_fetter = new() { id = bond, star = star } } }));
        // The two sides must agree: a bond that is made raises the attack, and a refused one
        // leaves it as it was.
        Assert.Equal(outcome == COMMON_SUCCESS, player.With(role => role.Attributes[Stat.atk]) > before);
    }

    [Fact]
    public void The_fifth_leap_is_sure_and_sets_the_runes()
    {
        var player = _server.Join("Ma", StagedHero.Veteran);
        player.Gm($"item {Feather} 20");
        var misses = 0;
        // The luck is not fixed here, so the number of misses differs from run to run. The loop
        // ends with the first result of 1.
        while (player.Do(CS_LOGIC_CMD_CARD_UP_RED, new() { cardUpRed = new() { card_id = GuanYu } }).cardUpRed is { result: not 1 } miss)
        {
            // The left side is evaluated in order, so both counters are compared with the number
            // of misses including this one.
            Assert.Equal((++misses, misses), (miss.up_red_fail_count, miss.up_red_suc_count));
        }
        // Four misses at most mean that the fifth try at the latest succeeds.
        Assert.InRange(misses, 0, 4);
        Assert.Equal(ERRNO_CARD_RUNE_PUT_CARD_CANNOT_PUT, player.Try(CS_LOGIC_CMD_CARD_RUNE_UP, new() { cardRuneUp = new() { card_id = GuanYu, slot = 1 } }));
        Assert.Equal(ERRNO_CARD_UP_RED_RUNE_SET_LEVEL_LESS, player.Try(CS_LOGIC_CMD_CARD_UP_RED, new() { cardUpRed = new() { card_id = ZhaoYun } }));
    }
}
