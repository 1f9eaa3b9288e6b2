/*
 * Takes legend weapons through activation, growth, bonds and skills by sending requests and
 * comparing the error codes, while items and levels come from Gm commands. Local functions wrap
 * the requests, so a list of calls reads as a sequence in which each result depends on the calls
 * before it. The last test needs no player and calls the arithmetic of LegendGifts directly.
 */
using static tarvo.CS_CMD;
using static tarvo.CS_ERRNO;
using LegendWeapon = tarvo.LegendWeapon;

namespace Server.Tests;

public sealed class LegendWeaponTests : IDisposable
{
    private const int Dragon = 1001, Stars = 2001, DragonShard = 430501, Iron = 430511, Light = 430512, Vein = 430513, FirstBond = 430601, FirstSkill = 430711;

    private readonly TestServer _server = new();

    /// <summary>
    /// xUnit makes a new instance for each test, so no world is shared, and a fault logged in any
    /// of them fails that test here.
    /// </summary>
    public void Dispose() => _server.Dispose();

    [Fact]
    public void A_weapon_grows_by_its_state_and_only_when_paid_for()
    {
        var player = _server.Join(hero: StagedHero.Adept);
        player.Gm($"item {DragonShard} 20");
        Assert.Equal(ERRNO_LEVEL_LESS, Join(Dragon));
        player.Gm("level 45");
        // The calls run from left to right: growth is refused before the weapon is active,
        // activation works once, and a second one is refused.
        Assert.Equal([ERRNO_LEGEND_WEAPON_NOT_ACTIVED, COMMON_SUCCESS, ERRNO_LEGEND_WEAPON_ACTIVED], (CS_ERRNO[])[Grow(), Join(Dragon), Join(Dragon)]);
        Assert.NotEqual(COMMON_SUCCESS, Join(Stars));
        Assert.NotEqual(COMMON_SUCCESS, Grow());

        // Seven stars: each is filled, and then added; what it has eaten is never lost.
        player.Gm($"item {Iron} 100");
        player.Gm($"item {Light} 9");
        for (var star = 1; star <= 7; star++)
        {
            // The experience is a running total, so star 3 is full at 300, not at 100 more than
            // zero.
            while (Weapon().exp < star * 100)
            {
                Assert.Equal(COMMON_SUCCESS, Grow());
            }
            // One more call on a full star adds it and leaves the experience as it was.
            Assert.Equal(COMMON_SUCCESS, Grow());
            Assert.Equal((star, star * 100), (Weapon().star, Weapon().exp));
        }
        // Seven stars took 7 of the 9.
        Assert.Equal(2, player.Count(Light));
        var power = player.With(role => role.Attributes.Fight);
        // With all seven stars the next step is refused until the Vein is there. It then raises
        // the grade, sets the stars back to 0, keeps the 700 and uses up the last two Light.
        Assert.NotEqual(COMMON_SUCCESS, Grow());
        player.Gm($"item {Vein} 2");
        Assert.Equal(COMMON_SUCCESS, Grow());
        Assert.Equal((2, 0, 700, 0), (Weapon().grade, Weapon().star, Weapon().exp, (int)player.Count(Light)));
        Assert.True(player.With(role => role.Attributes.Fight) > power);

        CS_ERRNO Join(int id) => player.Try(CS_LOGIC_CMD_LEGEND_WEAPON_ACTIVE, new() { legendWeaponActive = new() { id = id } });

        CS_ERRNO Grow() => player.Try(CS_LOGIC_CMD_LEGEND_WEAPON_UPGRADE, new() { legendWeaponUpgrade = new() { id = Dragon } });

        // Reads the role anew at each call, so the loop above sees what the last request changed.
        LegendWeapon Weapon() => player.With(role => role.Get<Legends>().Require(Dragon));
    }

    [Fact]
    public void The_first_shards_are_of_the_weapon_in_hand()
    {
        const int Staff = 892040, StaffShard = 430502;
        var player = _server.Join(hero: StagedHero.Adept);
        // Must come before the level is raised, since that is when the shards are handed out by
        // the weapon in hand.
        player.With(role => role.Get<Outfit>().Worn[Outfit.MainHand].id = Staff);
        player.Gm("level 45");
        Assert.Equal((20, 0), (player.Count(StaffShard), player.Count(DragonShard)));
    }

    [Fact]
    public void Bonds_and_skills_come_in_their_order()
    {
        var player = _server.Join(hero: StagedHero.Adept);
        // Puts the weapon in place directly at grade 2, which spares the test the shards and the
        // level that activation asks for.
        player.With(role => role.Get<Legends>().Weapons = [new() { id = Dragon, grade = 2 }]);
        Assert.Equal(ERRNO_LEGEND_WEAPON_QIHE_CARD_NOT_FIT, Bind(FirstBond + 20));
        player.Gm("item 116 1");
        // In order: the second bond before the first, the first, the first again, and a bond whose
        // weapon the player lacks.
        Assert.Equal(
            [ERRNO_LEGEND_WEAPON_QIHE_PRE_NOT_ACTIVED, COMMON_SUCCESS, ERRNO_LEGEND_WEAPON_QIHE_ACTIVED, ERRNO_LEGEND_WEAPON_NOT_ACTIVED],
            (CS_ERRNO[])[Bind(FirstBond + 1), Bind(FirstBond), Bind(FirstBond), Bind(FirstBond + 30)]);

        // Starts from no skills, so that raising one is first refused as not learned.
        player.With(role => role.Get<Legends>().Skills = []);
        Assert.Equal([ERRNO_LEGEND_WEAPON_SKILL_NOT_ACTIVED, COMMON_SUCCESS, ERRNO_LEGEND_WEAPON_SKILL_ACTIVED],
            (CS_ERRNO[])[Raise(), Learn(FirstSkill), Learn(FirstSkill)]);
        Assert.Equal([ERRNO_LEGEND_WEAPON_SKILL_CONDITION_LESS, ERRNO_LEGEND_WEAPON_SKILL_CONDITION_LESS], (CS_ERRNO[])[Raise(), Learn(FirstSkill + 10)]);

        CS_ERRNO Bind(int id) => player.Try(CS_LOGIC_CMD_LEGEND_WEAPON_ACTIVE_QIHE, new() { legendWeaponActiveQihe = new() { id = id } });

        CS_ERRNO Learn(int id) => player.Try(CS_LOGIC_CMD_LEGEND_WEAPON_ACTIVE_SKILL, new() { legendWeaponActiveSkill = new() { id = id } });

        CS_ERRNO Raise() => player.Try(CS_LOGIC_CMD_LEGEND_SKILL_UPGRADE, new() { legendWeaponSkillUpgrade = new() { id = FirstSkill } });
    }

    [Fact]
    public void Small_shares_add_up_before_the_power_is_cut_off()
    {
        int[] gifts = [0, 100, 100, 0, 0, 0, 0, 0, 0];
        // The weapons have 9 attack between them and 9 defense. Neither comes to a whole point in
        // the bonus, yet the power is 1, because the fractions are added before the rest is
        // dropped.
        var shares = LegendGifts.SharesOf([new() { attack = 4, defense = 9 }, new() { attack = 5 }]);
        Assert.Equal(new int[9], LegendGifts.Bonus(gifts, shares));
        Assert.Equal(1, LegendGifts.PowerOf(TestServer.Tables, gifts, shares));
    }
}
