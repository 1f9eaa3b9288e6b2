/*
 * Plays guild escorts against a test server, from the start of a cart to its arrival at a point,
 * its robbery or its running late. A player must first enter map 112 or 113 near the route; then a
 * start request or a GM command brings a cart, and time is moved on by Play or Skip. Results are
 * read from replies, from the pushes a peer has heard, and from the world itself through With. The
 * last test covers the solo escort instead, which begins with an accepted task.
 */
namespace Server.Tests;

public sealed class EscortTests
{
    /// <summary>
    /// Shared by the tests as one unchanging request. It asks for quality 4, yet the first test
    /// expects the reply to say 1, so the quality sent is not what the cart gets there.
    /// </summary>
    private static readonly CSPackageBody s_start = new() { guildEscortStartReq = new() { task_id = 40000004, car_quality = 4 } };

    private static SCGuildEscortInfo InfoOf(Peer player) => player.Do(CS_CMD.CS_LOGIC_CMD_GUILD_ESCORT_INFO).guildEscortInfoRsp;

    [Fact]
    public void A_cart_waits_for_its_driver_outlives_the_server_and_is_late_in_the_end()
    {
        using var server = new TestServer(isOnDisk: true);
        var player = server.Join("Lu Bu", StagedHero.Veteran);
        player.Enter(112, 0, 4000);
        // The same id that starts an escort below must be refused by the ordinary task command.
        Assert.NotEqual(CS_ERRNO.COMMON_SUCCESS, player.Try(CS_CMD.CS_LOGIC_CMD_TASK_ACCEPT, new() { taskAccept = new() { id = 40000004 } }));
        var gold = player.Count(Items.Gold);
        Assert.Equal(1, player.Do(CS_CMD.CS_LOGIC_CMD_GUILD_ESCORT_START, s_start).guildEscortStartRsp.escort_state.car_quality);
        Assert.Equal(CS_ERRNO.ERROR_GUILD_ESCORT_ON_ESCORTING, player.Try(CS_CMD.CS_LOGIC_CMD_GUILD_ESCORT_START, s_start));
        // Two starts were sent, but 1000 gold is gone once: the refused second start must cost
        // nothing.
        Assert.Equal(gold - 1000, player.Count(Items.Gold));
        server.Play(40);
        Assert.Equal(1, InfoOf(player).escort_state.order_id);

        server.Restart(isKilled: true);
        // The restart ends the old connection, so the player joins anew. The hero is not staged
        // again; he and his cart have to come from what the server kept on disk.
        player = server.Join("Lu Bu");
        Assert.NotNull(player.Enter()[0].guild_escort);
        server.Skip(TimeSpan.FromMinutes(15));
        // After fifteen minutes the escort is over without having reached its end, and still
        // counts as one of his escorts.
        Assert.Equal((false, 1), (InfoOf(player).has_escorting, InfoOf(player).escorted_times));
        player.Do(CS_CMD.CS_LOGIC_CMD_GUILD_ESCORT_START, s_start);
    }

    [Fact]
    public void A_cart_keeps_its_pace_on_a_busy_machine()
    {
        using var server = new TestServer();
        var player = server.Join("Lu Bu", StagedHero.Veteran);
        player.Enter(112, 0, -4000);
        player.Do(CS_CMD.CS_LOGIC_CMD_GUILD_ESCORT_START, s_start);
        server.Play(1);
        var start = Cart();
        // Twenty steps of half a second make ten seconds, so the range below allows 150 to 170
        // units a second. Coarse steps must not slow the cart down.
        for (var late = 0; late < 20; late++)
        {
            server.Skip(TimeSpan.FromSeconds(0.5));
        }
        Assert.InRange(start - Cart(), 1500, 1700);

        // Entering again at the same spot gives a fresh view of the cart. Its z falls as it rolls,
        // which is why the distance is start minus now.
        int Cart() => player.Enter(112, 0, -4000)[0].guild_escort.pos.z;
    }

    [Fact]
    public void A_robbed_driver_gets_the_other_half_by_letter()
    {
        const int Letter = 443001;
        using var server = new TestServer();
        var (driver, robber) = (server.Join("Lu Bu", StagedHero.Veteran), server.Join("Dong Zhuo", StagedHero.Veteran));
        driver.Enter(112, 0, 4000);
        robber.Enter(112, 0, 4000);
        driver.Do(CS_CMD.CS_LOGIC_CMD_GUILD_ESCORT_START, s_start);
        var cart = driver.Area.Heard(CS_CMD.SC_AREA_CMD_AIMONSTER_REFRESH_PUSH)[^1].AImonsterList.info[0].info.pos;
        driver.With(role =>
        {
            var places = role.World.Get<Places>();
            // Both heroes are put where the cart was last reported before the driver's health is
            // set to zero in the robber's name; a death far from the cart would not test a
            // robbery.
            Array.ForEach([role, role.World.Find(robber.Id)!], hero => places.Move(places.Require(hero), cart, 0));
            role.World.Get<Health>().Set(places.Require(role), 0, robber.Id);
        });
        var letter = driver.Heard(CS_CMD.CS_LOGIC_CMD_MAIL_NEW).ConvertAll(push => push.MailNewMailRsp.new_mailinfo).Single(mail => mail.textid == Letter);
        // He joined as "Dong Zhuo", but the letter carries his name without the space.
        Assert.Equal(["DongZhuo"], letter.str_list);
        Assert.Contains(letter.rewarditems, item => item.id == Items.Gold);
        // Counted after the robbery and before the letter is read, so the rise below can come from
        // nothing but reading it.
        var gold = driver.Count(Items.Gold);
        driver.Do(CS_CMD.CS_LOGIC_CMD_MAIL_READED, new() { MailReadedReq = new() { mail_id = letter.mail_id } });
        Assert.True(driver.Count(Items.Gold) > gold);
    }

    [Fact]
    public void Who_slays_a_residents_driver_has_loot_and_a_bad_name()
    {
        using var server = new TestServer();
        var robber = server.Join("Lu Bu", StagedHero.Adept);
        robber.Gm("guilds 3");
        robber.Enter(113, 0, -11000);
        robber.Gm("cart");
        server.Play(40);
        // The resident's id is not known beforehand; it is taken from the owner of the cart that
        // the robber sees.
        var driver = robber.Area.Heard(CS_CMD.SC_AREA_CMD_AIMONSTER_REFRESH_PUSH)[0].AImonsterList.info[0].owner.rid;
        var gold = robber.Count(Items.Gold);
        robber.With(role =>
        {
            var places = role.World.Get<Places>();
            var body = places.Require(role.World.Find(driver)!);
            // So far the cart rolls on while they fight.
            places.Move(body, new() { x = body.Position.x + 1500, y = body.Position.y, z = body.Position.z }, 0);
            role.World.Get<Health>().Set(body, 0, role.Id);
        });

        Assert.True(robber.Count(Items.Gold) > gold);
        // Single also demands that one grab push came, and the evil it tells must equal what the
        // world now holds for the robber.
        Assert.Equal((1, robber.With(Evil.Of)),
            robber.Heard(CS_CMD.SC_LOGIC_CMD_GUILD_ESCORT_GRAB_PUSH)
                .ConvertAll(push => (push.guildEscortGrabRsp.grabed_times, push.guildEscortGrabRsp.evil)).Single());
        Assert.Single(robber.Area.Heard(CS_CMD.SC_AREA_CMD_AIMONSTER_DISAPPEAR));
        server.Play(5);
        Assert.False(robber.With(role => role.World.Find(driver)!.IsOnline));
    }

    [Fact]
    public void A_raider_falls_on_the_driver_and_goes_again()
    {
        using var server = new TestServer();
        var player = server.Join("Lu Bu", StagedHero.Veteran);
        player.Enter(112, 0, -5400);
        player.Do(CS_CMD.CS_LOGIC_CMD_GUILD_ESCORT_START, s_start);
        // Makes any two in this room enemies, so that the raider may strike the driver whatever
        // the usual rules say.
        player.With(role => role.World.Get<Places>().Require(role).Room.Part<Contest>().AreEnemies = static (_, _) => true);
        player.Gm("raid");
        server.Play(20);
        Assert.NotEmpty(player.Area.Heard(CS_CMD.CS_AREA_CMD_NORMAL_ATTACK_DAMAGE_PUSH));
        server.Play(30);
        // The player himself is the one left online, so the raider has gone.
        Assert.Single(player.With(role => role.World.Online));
    }

    /// <summary>
    /// The first case is right in both ways. The second sends the same index from z 0, away from
    /// the spot; the third stands on the spot but skips to index 3.
    /// </summary>
    [Theory]
    [InlineData(2, -7200, true)]
    [InlineData(2, 0, false)]
    [InlineData(3, -7200, false)]
    public void Points_count_only_in_order_and_on_the_spot(int index, int z, bool counts)
    {
        using var server = new TestServer();
        var player = server.Join("Lu Bu", StagedHero.Adept);
        player.Enter(112, 0, z);
        player.Do(CS_CMD.CS_LOGIC_CMD_TASK_ACCEPT, new() { taskAccept = new() { id = 438501 } });
        Assert.Equal(counts,
            player.Try(CS_CMD.CS_LOGIC_CMD_SOLO_ESCORT_ROUTE_INDEX, new() { soloEscortRouteIndex = new() { index = index } }) == CS_ERRNO.COMMON_SUCCESS);
    }
}
