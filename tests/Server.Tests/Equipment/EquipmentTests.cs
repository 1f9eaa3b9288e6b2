/*
 * Checks through a test server and a joined player that a refused equip request gives the expected
 * error and leaves the item in the bag, then checks the resource tables alone for suit looks.
 */
using tarvo_resource;

namespace Server.Tests;

public sealed class EquipmentTests
{
    [Theory]
    [InlineData(841600, 4, CS_ERRNO.ERRNO_LEVEL_LESS)]
    [InlineData(841000, 1, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH)]
    [InlineData(841000, 10, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH)]
    [InlineData(893000, 9, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH)]
    [InlineData(891000, 10, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH)]
    public void What_does_not_fit_stays_in_the_bag(int id, int slot, CS_ERRNO error)
    {
        using var server = new TestServer();
        var player = server.Join("Lu Bu", StagedHero.Adept);
        player.Gm($"item {id}");
        Assert.Equal(error,
            player.Try(CS_CMD.CS_LOGIC_CMD_EQUIP_CLOTH, new() { equipEquipsReq = new() { id = new() { equip_id = id, case_id = -1 }, pos = slot } }));
        Assert.Equal(1, player.Count(id));
    }

    [Fact]
    public void Every_hero_has_looks_in_every_suit()
    {
        var heroes = TestServer.Tables.All<ResCharacterCreate>().SelectMany(way => way.maleAvatarId.Concat(way.femaleAvatarId))
            .Select(id => TestServer.Tables.Find<ResAvatar>(id)!).ToList();
        // A hero whose sex is 2 is looked up by prefabFemale, the others by prefab. A single hero
        // without an avatar row in a single suit fails the test.
        Assert.All(TestServer.Tables.All<ResEquipSuitBuff>(), suit => Assert.All(heroes, hero =>
            Assert.NotNull(TestServer.Tables.Find<ResAvatar>(HeroLooks.In(hero.ID, hero.sex == 2 ? suit.prefabFemale : suit.prefab)))));
    }
}
