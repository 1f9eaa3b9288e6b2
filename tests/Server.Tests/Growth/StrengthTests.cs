/*
 * Checks rewards that must be handed out once only, and the timer by which stamina grows back. The
 * tests act as a player through requests, move the server's clock with Skip, and compare counts
 * before and after. Where no request fits, With changes the role directly.
 */
namespace Server.Tests;

public sealed class StrengthTests
{
    private const int Gold = 100000;

    private static List<int> States(Peer player) => player.Do(CS_CMD.CS_LOGIC_CMD_STRENGTHEN_REQUEST).strengthenRewardsInfo.info;

    private static bool Takes(Peer player, int slot) =>
        player.Try(CS_CMD.CS_LOGIC_CMD_STRENGTHEN_REWARD_APPLY, new() { strengthenRewardApply = new() { seq = slot } }) == 0;

    [Fact]
    public void Each_grade_pays_once_in_ten_levels_and_the_day_once_a_day()
    {
        using var server = new TestServer();
        var player = server.Join("Lu Bu", StagedHero.Adept);
        Assert.Equal([1, 1, 1, 1, 1], States(player));
        var gold = player.Count(Gold);
        Assert.True(Takes(player, 1));
        Assert.True(player.Count(Gold) > gold);
        Assert.False(Takes(player, 1));
        Assert.True(Takes(player, 5));
        // Slots count from one, the list from zero: taking 1 and 5 turns the first and last
        // entries to 2.
        Assert.Equal([2, 1, 1, 1, 2], States(player));
        server.Skip(TimeSpan.FromDays(1));
        // A new day reopens the fifth slot alone; the first stays taken until level 41 below.
        Assert.Equal([2, 1, 1, 1, 1], States(player));
        player.Gm("level 41");
        Assert.NotEqual(2, States(player)[0]);
        Assert.False(Takes(player, 6));

        // The levels end with one that has gifts of its own.
        var veteran = server.Join("Guan Yu", StagedHero.Veteran);
        veteran.Gm("level 99");
        Assert.True(Takes(veteran, 1));
        veteran.Gm("level 100");
        Assert.NotEqual(2, States(veteran)[0]);
    }

    [Fact]
    public void Stamina_that_was_lifted_above_its_limit_grows_anew_below_it()
    {
        using var server = new TestServer();
        var player = server.Join();
        Power Look() => player.Do(CS_CMD.CS_LOGIC_CMD_PWORLD_DATA).pworldDataRsp.power;
        player.With(role => role.Take(Items.Stamina, 6));
        server.Skip(TimeSpan.FromSeconds(300));
        // The value is the time already waited, in milliseconds: 300 seconds give 300000.
        Assert.Equal(300_000, Look().nexttime);
        player.With(role => role.Give(Items.Stamina, 50));
        // Lifting and lowering again must drop those 300 seconds. The count therefore stands still
        // for another 300 and rises by the 360th.
        player.With(role => role.Take(Items.Stamina, 50));
        var (before, next) = (Look().num, Look().nexttime);
        server.Skip(TimeSpan.FromSeconds(300));
        Assert.Equal((0, before), (next, Look().num));
        server.Skip(TimeSpan.FromSeconds(60));
        Assert.Equal(before + 1, Look().num);
    }

    [Fact]
    public void A_lesson_hands_out_its_things_once()
    {
        const int Skills = 13, Third = 3, Step = 1303;
        using var server = new TestServer();
        var player = server.Join("Lu Bu", StagedHero.Adept);
        var gold = player.Count(Gold);
        bool Gives(int step) =>
            player.Try(CS_CMD.CS_LOGIC_CMD_GUIDE_REWARD, new() { guideRewardReq = new() { module = Skills, id = Third, step = step } }) == 0;
        Assert.True(Gives(Step));
        // A repeat is answered with success too, so only the gold shows that it paid once.
        Assert.True(Gives(Step));
        Assert.Equal(gold + 500, player.Count(Gold));
        Assert.False(Gives(1902));
    }
}
