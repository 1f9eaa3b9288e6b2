/*
 * Checks gems and meridian stars by sending one request and comparing what it took from the role
 * with what it gave. The gem tests run on the adept, whose stock is known, and a refusal must
 * leave that stock whole. The star test loads the dice against the player, so that only the
 * gathered luck can bring success.
 */
namespace Server.Tests;

public sealed class RuneTests
{
    /// <summary>
    /// The last digit is the kind and the tens are the level: Jade + 10 is 710011, and 710000 +
    /// 710011 % 10 leads back to 710001, the first level.
    /// </summary>
    private const int Jade = 710001, Amber = 710003, Moonstone = 710005, Stardust = 424001;

    /// <summary>The adept has seven gems of the first level of each kind.</summary>
    [Theory]
    [InlineData(Jade + 10, false, true, 2, 400, 0, 1)]
    [InlineData(Jade + 20, true, false, 1, 800, 15, 1)]
    [InlineData(Jade + 20, false, false, 0, 0, 0, 7)]
    [InlineData(Moonstone + 20, true, false, 0, 0, 0, 7)]
    public void Composing_takes_lesser_gems_gold_and_diamonds(int id, bool useDiamond, bool all, int made, int gold, int diamonds, int left)
    {
        using var server = new TestServer();
        var player = server.Join("Lu Bu", StagedHero.Adept);
        // Read before the request, as the costs are checked as differences. Making two of the
        // second level uses six of the seven gems and 400 gold; one of the third level uses six
        // too, and 15 diamonds cover what is missing.
        var (hadGold, hadDiamonds) = (player.Count(Items.Gold), player.Count(Items.BoundDiamonds));
        player.Try(CS_CMD.CS_LOGIC_CMD_FUWEN_COMPOSE_UNEQUIP, new() { fuwenComposeUnequip = new() { compose = id, use_diamond = useDiamond, all = all } });
        Assert.Equal(
            (made, gold, diamonds, left),
            (player.Count(id), hadGold - player.Count(Items.Gold), hadDiamonds - player.Count(Items.BoundDiamonds), player.Count(710000 + (id % 10))));
    }

    [Theory]
    [InlineData(Amber, 1, 3, CS_ERRNO.ERRNO_LEVEL_LESS)]
    [InlineData(Moonstone, 1, 10, CS_ERRNO.ERRNO_LEVEL_LESS)]
    [InlineData(Jade, 1, 2, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH)]
    [InlineData(Jade, 10, 1, CS_ERRNO.ERRNO_EQUIP_NOT_EXISTS)]
    [InlineData(Jade + 10, 1, 1, CS_ERRNO.ERRNO_ITEM_LESS)]
    public void Closed_holes_and_empty_slots_take_no_gem(int id, int slot, int index, CS_ERRNO error)
    {
        using var server = new TestServer();
        // Each row breaks another condition: the level for hole 3 or 10, the kind of gem for hole
        // 2, the equipment in slot 10, and the gem itself, as the adept has none of the second
        // level.
        CSfuwenEquipUpReq wish = new() { equipUp = { new() { pos = slot, index = index, fuwen_id = id } } };
        Assert.Equal(error, server.Join("Lu Bu", StagedHero.Adept).Try(CS_CMD.CS_LOGIC_CMD_FUWEN_EQUIP_UP, new() { fuwenEquipUpReq = wish }));
    }

    [Fact]
    public void Luck_lapses_or_makes_the_star_sure()
    {
        using var server = new TestServer(change: options => options with { Chance = new LoadedDice { IsUnlucky = true } });
        var player = server.Join("Lu Bu", StagedHero.Veteran);
        Assert.Equal(25, Ascend().luckly_value);
        // After 25 hours the luck is gone, and a push names the meridian by its type, 2. That is
        // why the next series starts at 25 again and not at 50.
        server.Skip(TimeSpan.FromHours(25));
        Assert.Equal(2, Assert.Single(player.Heard(CS_CMD.SC_LOGIC_CMD_MERIDIAN_LUCKLY_PUSH)).wingLucklyZeroPush.wing_id);

        // Leaves a single Stardust, so that the tries below must be paid for with diamonds almost
        // wholly.
        player.With(role => role.Take(Stardust, role.Count(Stardust) - 1));
        var diamonds = player.Count(Items.BoundDiamonds);
        // Each failure adds 25. At 100 the fifth try succeeds in spite of the dice, and the luck
        // returns to 0. ToList runs the five requests once; a lazy sequence could send them again
        // when it is compared.
        Assert.Equal([(3, 25), (3, 50), (3, 75), (3, 100), (4, 0)],
            Enumerable.Range(0, 5).Select(_ => Ascend()).Select(result => (result.star, result.luckly_value)).ToList());
        Assert.Equal(9 * 8, diamonds - player.Count(Items.BoundDiamonds));

        SCMeridianAdcendStarRsp Ascend() =>
            player.Do(CS_CMD.CS_LOGIC_CMD_MERIDIAN_ASCEND_STAR, new() { meridianAscendStarReq = new() { type = 2, complete = true } }).meridianAscendStarRsp;
    }
}
