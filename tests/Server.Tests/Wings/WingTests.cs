/*
 * Drives wing stars and wing souls with dice that the test can turn lucky or unlucky between
 * requests, so that each outcome is certain. The dice enter the world through its options and stay
 * in the test's hands. The first test follows luck, payment and the top grade; the second goes
 * from refusals to a worn skill that raises attack.
 */
using static tarvo.CS_CMD;
using static tarvo.CS_ERRNO;

namespace Server.Tests;

public sealed class WingTests
{
    private const int Feather = 427010, Dust = 427011, Lodestone = 427012;

    private readonly LoadedDice _dice = new();

    [Fact]
    public void Misses_fill_the_luck_which_makes_a_star_certain_or_runs_out()
    {
        using var server = new TestServer(change: options => options with { Chance = _dice });
        var player = server.Join("Lu Bu", StagedHero.Veteran);
        // With buys set, missing feathers are paid for in diamonds instead of the request being
        // refused.
        SCWingStarUpRsp Try(bool buys = false) =>
            player.Do(CS_LOGIC_CMD_WING_STAR_UP, new() { wingStarUp = new() { wing_id = 1, auto_complete = buys } }).wingStarUpRsp;
        _dice.IsUnlucky = true;
        // Each miss adds 25 luck. At 100 the fifth try succeeds in spite of the dice, giving star
        // 3 and luck 0, and the sixth miss leaves the 25 that must run out below.
        Assert.Equal([(25, 2), (50, 2), (75, 2), (100, 2), (0, 3), (25, 3)],
            Enumerable.Range(0, 6).Select(_ => Try()).Select(result => (result.luckly_num, result.star_level)));
        server.Skip(TimeSpan.FromHours(25));
        Assert.Single(player.Heard(SC_LOGIC_CMD_WING_LUCKLY_ZERO_PUSH));

        // Leaves a single feather, which is too few for a try. The bought try uses it up and pays
        // 15 diamonds for the rest; its luck of 25 also shows that the old luck was gone.
        player.With(role => role.Take(Feather, role.Count(Feather) - 1));
        var diamonds = player.Count(Items.BoundDiamonds);
        Assert.Equal(ERRNO_ITEM_LESS, player.Try(CS_LOGIC_CMD_WING_STAR_UP, new() { wingStarUp = new() { wing_id = 1 } }));
        Assert.Equal((25, 0, diamonds - 15), (Try(buys: true).luckly_num, player.Count(Feather), player.Count(Items.BoundDiamonds)));

        _dice.IsUnlucky = false;
        player.Gm("wings 1 4 5");
        // This success reaches the top grade, so the next try is refused even with buying allowed.
        Assert.True(Try(buys: true) is { grade_level: 5, star_level: 1 });
        Assert.Equal(ERROR_WING_IS_MAX_GRADE, player.Try(CS_LOGIC_CMD_WING_STAR_UP, new() { wingStarUp = new() { wing_id = 1, auto_complete = true } }));
    }

    [Fact]
    public void Souls_and_their_skills_need_what_they_say()
    {
        using var server = new TestServer(change: options => options with { Chance = _dice });
        var player = server.Join("Lu Bu", StagedHero.Veteran);
        static CSPackageBody Aim(int soul, int dust) =>
            new() { wingSoulStrengthen = new() { wing_id = 1, wing_slot = soul, is_special = true, attr_num = 2, use_item_num = dust } };
        CSPackageBody skill = new() { wingSoulSkill = new() { wing_id = 1, skill_id = 2 } };
        // Refused in turn: opening soul 4, strengthening the locked soul 2, using 11 dust at once,
        // activating the skill too early, wearing it before it is active, and wearing a grade not
        // owned.
        Assert.Equal(
            [ERRNO_WING_SOUL_LOCK, ERRNO_WING_SOUL_LOCK, ERRNO_WING_SOUL_ERRNUM, ERRNO_WING_SOUL_SKILL_ACTIVATE_ERR, ERRNO_WING_SOUL_SKILL_NOT_ACTIVATE,
                ERROR_WING_IS_NOT_HAVE],
            [
                player.Try(CS_LOGIC_CMD_WING_SOUL_ACTIVATE, new() { wingSoulActivateSlot = new() { wing_id = 1, wing_slot = 4 } }),
                player.Try(CS_LOGIC_CMD_WING_SOUL_STRENGTHEN, Aim(2, 1)), player.Try(CS_LOGIC_CMD_WING_SOUL_STRENGTHEN, Aim(1, 11)),
                player.Try(CS_LOGIC_CMD_WING_SOUL_SKILL_ACTIVATE, skill), player.Try(CS_LOGIC_CMD_WING_SOUL_SKILL_WEAR, skill),
                player.Try(CS_LOGIC_CMD_WEAR_WING_ID, new() { wareWingId = new() { ware_id = 1, ware_grade = 4 } }),
            ]);
        var dust = player.Count(Dust);
        _dice.IsUnlucky = true;
        // A miss adds nothing to the total of 4 but still costs its 2 dust; the lucky try then
        // makes it 5. Together they take 4 dust.
        Assert.True(player.Do(CS_LOGIC_CMD_WING_SOUL_STRENGTHEN, Aim(1, 2)).wingSoulStrengthen is { adv: 0, all_adv: 4 });
        _dice.IsUnlucky = false;
        Assert.True(player.Do(CS_LOGIC_CMD_WING_SOUL_STRENGTHEN, Aim(1, 2)).wingSoulStrengthen is { adv: 1, attr_num: 2, all_adv: 5 });
        Assert.Equal((dust - 4, 3), (player.Count(Dust), player.Count(Lodestone)));

        // Measured after the strengthening, so that the rise can only come from the skill, which
        // must be activated before it is worn.
        var attack = player.With(role => role.Attributes[Stat.atk]);
        player.Do(CS_LOGIC_CMD_WING_SOUL_SKILL_ACTIVATE, skill);
        player.Do(CS_LOGIC_CMD_WING_SOUL_SKILL_WEAR, skill);
        Assert.True(player.With(role => role.Attributes[Stat.atk]) > attack);
    }
}
