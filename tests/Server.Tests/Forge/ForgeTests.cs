/*
 * Tests the forge requests: strengthening, soul eating, smelting and the epic parts. xUnit makes a
 * new instance of the class for each test, so each one has its own server, dice and player. A test
 * sets the stage through Gm or With, sends its request, and compares the reply and what the player
 * still holds. Strengthen reads the body of the answer through Do, while refusals go through Try,
 * which hands back the error code.
 */
namespace Server.Tests;

public sealed class ForgeTests : IDisposable
{
    private const int Whetstone = 423001, Oilstone = 423002, Essence = 423111, Blade = 891640, Hat = 811640, RedHat = 811680, SpareHat = 811620;

    private readonly LoadedDice _dice = new();
    private readonly TestServer _server;
    private readonly Peer _player;

    public ForgeTests()
    {
        // The server gets this very dice object, so a test can still turn the luck after the start
        // by setting IsUnlucky.
        _server = new(change: options => options with { Chance = _dice });
        _player = _server.Join("Lu Bu", StagedHero.Veteran);
    }

    public void Dispose() => _server.Dispose();

    [Fact]
    public void Misses_cost_the_shown_price_and_add_up_to_certainty()
    {
        _dice.IsUnlucky = true;
        var (gold, stones) = (_player.Count(Items.Gold), _player.Count(Whetstone));
        // ToList runs the four requests here, once and in order. The last one succeeds in spite of
        // the bad luck, since 71.6 + 3 * 10 = 101.6 is past a hundred.
        var tries = Enumerable.Range(0, 4).Select(_ => Strengthen(false)).Select(result => (result.success, result.level, result.fail_times)).ToList();

        // 71.6 % at +13, and 10 more for each miss.
        Assert.Equal([(false, 13, 1), (false, 13, 2), (false, 13, 3), (true, 14, 0)], tries);
        // The success costs the same as a miss: four tries take 5800 gold and 8 stones.
        Assert.Equal((4 * 1450, 4 * 2), (gold - _player.Count(Items.Gold), stones - _player.Count(Whetstone)));
    }

    [Fact]
    public void One_key_composes_stones_and_stops_when_they_run_out()
    {
        _player.With(role => role.Get<Outfit>().Worn[Outfit.MainHand].strength_level = 30);
        // Leaves 1 Oilstone and 9 Whetstones. The three levels from 30 to 33 use up the Oilstone
        // and 8 Whetstones, and the one that remains is too few for another try.
        _player.With(role => role.Take([(Oilstone, role.Count(Oilstone) - 1), (Whetstone, role.Count(Whetstone) - 9)]));
        Assert.Equal(33, Strengthen(true).level);
        Assert.Equal((0, 1), (_player.Count(Oilstone), _player.Count(Whetstone)));
        Assert.Equal(CS_ERRNO.ERRNO_ITEM_LESS,
            _player.Try(CS_CMD.CS_LOGIC_CMD_EQUIP_STRENGTH, new() { equipStrengthReq = new() { equip_id = Blade, one_key = true } }));
    }

    [Fact]
    public void What_is_refused_uses_nothing_up()
    {
        _player.Gm($"item {RedHat}");
        var before = Holdings();
        (CS_CMD, CSPackageBody, CS_ERRNO)[] cases =
        [
            (CS_CMD.CS_LOGIC_CMD_EQUIP_STRENGTH, new() { equipStrengthReq = new() { equip_id = SpareHat, case_id = -1 } }, CS_ERRNO.ERRNO_EQUIP_NOT_EXISTS),
            (CS_CMD.CS_LOGIC_CMD_EQUIP_SOUL_EATER, new() { equipSuolEater = new() { equip_id = Hat } }, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH),
            (CS_CMD.CS_LOGIC_CMD_EQUIP_SMELT_REQ,
                new() { equipSmeltReq = new() { items = { new() { id = SpareHat, num = 1 }, new() { id = RedHat, num = 1 } } } },
                CS_ERRNO.ERROR_SMELT_EQUIP_NOT_SMELT),
            (CS_CMD.CS_LOGIC_CMD_EQUIP_SMELT_REQ, new() { equipSmeltReq = new() { cases = { new() { equip_id = Hat } } } }, CS_ERRNO.ERRNO_EQUIP_NOT_EXISTS),
            (CS_CMD.CS_LOGIC_CMD_EPICEQUIP_ADV, Feed(1, SpareHat, -1), CS_ERRNO.ERRNO_ITEM_COND_UNMATCH),
            (CS_CMD.CS_LOGIC_CMD_EPICEQUIP_ADV, Feed(8, Essence, 1), CS_ERRNO.ERRNO_EQUIP_NOT_EXISTS),
            (CS_CMD.CS_LOGIC_CMD_EPICEQUIP_ADV, Feed(1, Essence, -5), CS_ERRNO.COMMON_UNDEFINED),
            (CS_CMD.CS_LOGIC_CMD_EPICEQUIP_OPEN, new() { epicEquipOpen = new() { part = 1 } }, CS_ERRNO.ERRNO_CMD_REPEATED),
            (CS_CMD.CS_LOGIC_CMD_EPICEQUIP_OPEN, new() { epicEquipOpen = new() { part = 8 } }, CS_ERRNO.ERRNO_ITEM_LESS),
        ];
        Assert.All(cases, wish => Assert.Equal(wish.Item3, _player.Try(wish.Item1, wish.Item2)));
        Assert.Equal(before, Holdings());

        // Assert.Equal compares the arrays by their elements. SpareHat is counted because it
        // stands first in a smelting list that is refused for the RedHat behind it, and must not
        // be gone by then.
        long[] Holdings() => [.. ((int[])[SpareHat, RedHat, Essence, Items.Gold]).Select(_player.Count)];
    }

    [Fact]
    public void Experience_beyond_the_grade_waits_for_the_next()
    {
        _player.Gm($"item {Essence} 100");
        // The 80 lift the part no further than 12. Refining then brings it to 14 with nothing more
        // fed, so the surplus was kept. Part 2 is found at index 1.
        Assert.Equal(12, _player.Do(CS_CMD.CS_LOGIC_CMD_EPICEQUIP_ADV, Feed(2, Essence, 80)).epicEquipInfo.epicequip_info[1].adv);
        Assert.Equal(14, _player.Do(CS_CMD.CS_LOGIC_CMD_EPICEQUIP_REFINE, new() { epicEquipRefine = new() { part = 2 } }).epicEquipInfo.epicequip_info[1].adv);
    }

    private static CSPackageBody Feed(int part, int id, int caseId) =>
        new() { epicEquipAdv = new() { part = part, del_item = { new() { item_id = id, case_id = caseId } } } };

    private SCEquipStrengthRsp Strengthen(bool oneKey) =>
        _player.Do(CS_CMD.CS_LOGIC_CMD_EQUIP_STRENGTH, new() { equipStrengthReq = new() { equip_id = Blade, one_key = oneKey } }).equipStrengthRsp;
}
