/*
 * Covers costumes, their dyes and ornaments: activation from the bag or for diamonds, purchase in
 * the shop, wearing, running out, and strengthening. Activation and Wearing build the two requests
 * that the costume tests share. Refusals are read through Try as error codes, and counts of
 * diamonds or items taken before and after show what was paid. A costume has to be activated
 * before it or its dye can be worn.
 */
namespace Server.Tests;

public sealed class CostumeTests
{
    private const int Festival = 8000, FestivalWeek = 8001, JadeDye = 8003, Dye = 428900;

    /// <summary>
    /// The first case does not offer to buy and has no such item in the bag, hence ITEM_LESS. The
    /// others offer to buy and are refused for the avatar or its missing shop row.
    /// </summary>
    [Theory]
    [InlineData(Festival, false, CS_ERRNO.ERRNO_ITEM_LESS)]
    [InlineData(8100, true, CS_ERRNO.ERRNO_AVATAR_TYPE_WRONG)]
    [InlineData(105, true, CS_ERRNO.ERRNO_AVATAR_TYPE_WRONG)]
    [InlineData(JadeDye, true, CS_ERRNO.ERRNO_AVATAR_NOT_BUY)]
    [InlineData(8220, true, CS_ERRNO.ERRNO_AVATAR_TYPE_WRONG)]
    [InlineData(8090, true, CS_ERRNO.ERRNO_MALL_ITEM_NOT_EXIST)]
    public void What_cannot_be_had_costs_nothing_and_cannot_be_worn(int id, bool buys, CS_ERRNO error)
    {
        using var server = new TestServer();
        var player = server.Join();
        // With 5000 diamonds in hand, a refusal cannot be due to a lack of them.
        player.Gm($"item {Items.BoundDiamonds} 5000");
        var diamonds = player.Count(Items.BoundDiamonds);
        Assert.Equal(error, player.Try(CS_CMD.CS_LOGIC_CMD_AVATAR_ACTIVE, Activation(id, buys)));
        Assert.NotEqual(default, player.Try(CS_CMD.CS_LOGIC_CMD_AVATAR_SET, Wearing(id)));
        Assert.Equal(diamonds, player.Count(Items.BoundDiamonds));
    }

    [Fact]
    public void The_shop_sells_a_costume_once_and_only_to_who_can_wear_it()
    {
        const int Walker = 428010, WalkersWeek = 428011, Hers = 428110;
        using var server = new TestServer();
        var player = server.Join(hero: StagedHero.Adept);
        player.Gm($"item {Items.BoundDiamonds} 9000");
        CS_ERRNO Buy(int row, int count = 1) => player.Try(CS_CMD.CS_LOGIC_CMD_MALL_BUY, new() { mallBuyReq = new() { mall_id = row, item_num = count } });
        // Two of Walker are refused although he owns none yet, while two of WalkersWeek pass in
        // the next line.
        Assert.Equal([CS_ERRNO.ERRNO_AVATAR_TYPE_WRONG, CS_ERRNO.ERRNO_AVATAR_ALREADY_BUY], [Buy(Hers), Buy(Walker, 2)]);
        Assert.Equal([CS_ERRNO.COMMON_SUCCESS, CS_ERRNO.COMMON_SUCCESS, CS_ERRNO.ERRNO_AVATAR_ALREADY_BUY], [Buy(WalkersWeek, 2), Buy(Walker), Buy(Walker)]);
        // Uses up the bought item instead of buying. Before this a bought Walker blocks a second
        // one; afterwards the activated costume blocks both rows.
        player.Do(CS_CMD.CS_LOGIC_CMD_AVATAR_ACTIVE, Activation(8010, false));
        Assert.Equal([CS_ERRNO.ERRNO_AVATAR_ALREADY_BUY, CS_ERRNO.ERRNO_AVATAR_ALREADY_BUY], [Buy(Walker), Buy(WalkersWeek)]);
    }

    [Fact]
    public void A_costume_runs_out_while_its_owner_is_away_and_its_dye_waits_for_the_next()
    {
        using var server = new TestServer();
        var player = server.Join();
        // Fight and looks without any costume, the measure for both later visits.
        var plain = player.With(role => (role.Attributes.Fight, role.Show().model.avatar));
        player.Gm($"item {Items.BoundDiamonds} 500");
        player.Gm($"item {Dye} 1");
        var diamonds = player.Count(Items.BoundDiamonds);
        // The order matters: the dye needs its costume first, or it is refused as not bought. The
        // week is taken twice to show that the times add up, so the costume still holds on day 13
        // and is gone on day 15.
        Array.ForEach([FestivalWeek, FestivalWeek, JadeDye], id => player.Do(CS_CMD.CS_LOGIC_CMD_AVATAR_ACTIVE, Activation(id, true)));
        player.Do(CS_CMD.CS_LOGIC_CMD_AVATAR_SET, Wearing(JadeDye));
        // Two weeks at 60 and the dye at 20 make 140 diamonds, and the one Dye item is used up as
        // well.
        Assert.Equal((diamonds - 60 - 60 - 20, 0), (player.Count(Items.BoundDiamonds), player.Count(Dye)));
        player.Dispose();

        server.Skip(TimeSpan.FromDays(13));
        player = server.Join();
        Assert.Equal((plain.Fight + 30 + 10, HeroLooks.In(plain.avatar, JadeDye)), player.With(role => (role.Attributes.Fight, role.Show().model.avatar)));
        player.Dispose();

        server.Skip(TimeSpan.FromDays(2));
        player = server.Join();
        Assert.Equal(plain, player.With(role => (role.Attributes.Fight, role.Show().model.avatar)));
        // The dye is still owned after its costume has run out, but cannot be worn without it.
        Assert.Equal(JadeDye, Assert.Single(player.Do(CS_CMD.CS_LOGIC_CMD_AVATAR_GET).avatarGetRsp.own).id);
        Assert.Equal(CS_ERRNO.ERRNO_AVATAR_NOT_BUY, player.Try(CS_CMD.CS_LOGIC_CMD_AVATAR_SET, Wearing(JadeDye)));
    }

    [Fact]
    public void An_ornament_stops_before_its_next_form_which_takes_level_and_materials()
    {
        using var server = new TestServer();
        var player = server.Join("Lu Bu", StagedHero.Adept);
        static CSPackageBody Step(int id, bool all = false, bool diamonds = false) =>
            new() { spStrength = new() { id = id, onekeystreng = all, use_diamond = diamonds } };
        CS_ERRNO Try(CSPackageBody step) => player.Try(CS_CMD.CS_LOGIC_CMD_SHIPIN_STRENGT, step);

        player.Gm($"item {Items.Gold} 1000000");
        player.Gm($"item {Items.BoundDiamonds} 100");
        Assert.Equal(CS_ERRNO.ERRNO_SHIPIN_NOT_OWN, Try(Step(1005)));
        // With all set, one request climbs as far as level 9 and stops, since the step to 10 asks
        // for more than gold.
        Assert.Equal(9, player.Do(CS_CMD.CS_LOGIC_CMD_SHIPIN_STRENGT, Step(1001, all: true)).sp_strengthRsp.infos.lev);
        // Diamonds do not stand in for the hero's level, which is looked at before the materials.
        Assert.Equal(CS_ERRNO.ERRNO_LEVEL_LESS, Try(Step(1001, diamonds: true)));
        player.Gm("level 60");
        // One piece is too few for the step. With diamonds allowed, that piece is used and 10
        // diamonds make up the rest.
        player.Gm("item 428901 1");
        Assert.Equal(CS_ERRNO.ERRNO_ITEM_LESS, Try(Step(1001)));
        var diamonds = player.Count(Items.BoundDiamonds);
        Assert.Equal(10, player.Do(CS_CMD.CS_LOGIC_CMD_SHIPIN_STRENGT, Step(1001, diamonds: true)).sp_strengthRsp.infos.lev);
        Assert.Equal((diamonds - 10, 0), (player.Count(Items.BoundDiamonds), player.Count(428901)));
        player.Gm("ornament 1001 50");
        Assert.Equal(CS_ERRNO.ERRNO_EQUIP_LEVEL_MAX, Try(Step(1001)));
    }

    private static CSPackageBody Activation(int id, bool buys) => new() { avatarActionReq = new() { avatar = id, need_buy = buys } };

    private static CSPackageBody Wearing(int id) => new() { avatarSetReq = new() { avatar = id, type = 1 } };
}
