/*
 * Checks the horse race, from the shared one with its gates, closing time, ranks and opening hours
 * to the single one and the ways its robots ride. A rider asks for the race on the logic service
 * and then enters the map on the area service, which Enter does in one call. After that Passes
 * reports gates, the server's clock is moved by Play or Skip, and the result is read from the
 * pushes and from the prize letters that Prizes counts.
 */
using static tarvo.CS_CMD;

namespace Server.Tests;

public sealed class RaceTests
{
    [Fact]
    public void Gates_count_in_order_and_in_time_and_a_race_pays_once()
    {
        using var server = new TestServer();
        var (rider, idler) = (server.Join("Lu Bu", StagedHero.Veteran), server.Join("Dong Zhuo", StagedHero.Veteran));
        Assert.Equal(Enter(rider).pword_id, Enter(idler).pword_id);
        server.Play(32);
        // Only two players have entered, yet the last count pushed is 10, so the rest of the field
        // does not come from this test.
        Assert.Equal(10, rider.Heard(SC_LOGIC_CMD_HORSE_RACE_ROLE_NUM_PUSH)[^1].horseRaceRoleNumPush.role_num);

        // Passes turns a running number into lap and point by dividing by 8: gate 2 goes out as
        // circle 1, point 2, and gate 8 as circle 2, point 0.
        Assert.False(Passes(rider, 2));
        Assert.True(Passes(rider, 1));
        Assert.False(Passes(rider, 1));
        // Two gates in the same moment are too fast, but either of them may be the one refused. If
        // gate 2 is refused, gate 3 is not even reported.
        Assert.False(Passes(rider, 2) && Passes(rider, 3));
        server.Play(90);
        // Because it is open which gate was refused above, the server is asked where the rider
        // stands. Gate 24 ends the third lap of eight and goes out as circle 4, point 0.
        for (var gate = rider.Do(CS_LOGIC_CMD_HORSE_RACE_REQUEST).horseRaceInfo.curPoint + 1; gate <= 24; gate++)
        {
            Assert.True(Passes(rider, gate));
        }
        // Once the first rider is through, the others have 45 seconds left, and the idler is told
        // the time of day at which they end.
        Assert.Equal(server.Server.Run(world => world.Calendar.TimeOfDay) + 45,
            idler.Heard(SC_LOGIC_CMD_HORSE_RACE_END_TIME).Single().horseRaceEndTime.race_endtime);
        server.Play(110);

        var result = idler.Heard(SC_LOGIC_CMD_HORSE_RACE_RANK_PUSH).Single().horseRaceRankPush;
        Assert.Equal((rider.Id, rider.Id, idler.Id, false),
            ((long)result.fast_role.rid, (long)result.ranks[0].rid, (long)result.ranks[^1].rid, result.ranks[^1].isFinished));
        Assert.Equal((1, 0), (Prizes(rider), Prizes(idler)));
        // Of the ten who were counted in the race, only the two players are online in the zone.
        Assert.Equal(2, rider.With(role => role.Zone.Online.Count()));
    }

    [Fact]
    public void A_computer_that_sleeps_through_the_end_still_brings_the_result()
    {
        using var server = new TestServer();
        var rider = server.Join("Lu Bu", StagedHero.Veteran);
        Enter(rider);
        server.Play(32);
        // The clock jumps over the whole rest of the race in one go; the short Play after it must
        // still bring the result, and just once.
        server.Skip(TimeSpan.FromHours(1));
        server.Play(1);
        Assert.Single(rider.Heard(SC_LOGIC_CMD_HORSE_RACE_RANK_PUSH));
    }

    [Fact]
    public void The_race_keeps_its_hours_unless_a_command_opens_it()
    {
        using var server = new TestServer();
        var rider = server.Join("Lu Bu", StagedHero.Veteran);
        rider.Gm("clock 15:00");
        Assert.Equal(CS_ERRNO.ERROR_HORSE_RACE_DAY_NOT_OPEN, rider.Try(CS_LOGIC_CMD_HORSE_RACE_REQUEST));
        rider.Gm("race");
        Enter(rider);
    }

    [Theory]
    [InlineData(false, 120, 0)]
    [InlineData(true, 20, 0)]
    [InlineData(true, 120, 1)]
    public void A_single_race_pays_once_if_it_was_ridden(bool isStarted, int seconds, int prizes)
    {
        using var server = new TestServer();
        var rider = server.Join();
        if (isStarted)
        {
            rider.Do(CS_LOGIC_CMD_PWORLD_START, new() { pworldStartReq = new() { mapID = 438002, mapType = 17 } });
        }
        server.Skip(TimeSpan.FromSeconds(seconds));
        // The claim says first place and finished in all three cases, so the prize hangs on the
        // start and on the time since: none without a start, none after 20 seconds, one after 120.
        // Claiming twice must not double it.
        CSPackageBody claim = new() { signalRaceReward = new() { self_rank = 1, is_finish = true } };
        rider.Try(CS_LOGIC_CMD_SIGNAL_RACE_REWARD, claim);
        rider.Try(CS_LOGIC_CMD_SIGNAL_RACE_REWARD, claim);
        Assert.Equal(prizes, Prizes(rider));
    }

    [Fact]
    public void A_way_that_cuts_a_corner_misses_its_gate()
    {
        using var server = new TestServer();
        RaceCourse course = new(server.Server.Run(world => world.Get<Places>().FileOf("race_course")));
        ResSaimaRobotWay way = new();
        // The points are copied into a way of its own, since the tables are shared by the tests
        // and RemoveRange would otherwise shorten the row itself.
        way.pos.AddRange(TestServer.Tables.Find<ResSaimaRobotWay>(2)!.pos);
        Assert.Equal(0, course.FirstMissed(way));
        // Points 2 to 6 go, so the way runs straight from point 1 to the old point 7 and misses
        // gate 2. A result of 0 means that no gate is missed.
        way.pos.RemoveRange(2, 5);
        Assert.Equal(2, course.FirstMissed(way));
    }

    /// <summary>
    /// The order of the two requests matters: the answer to the first holds the map's id and the
    /// position that the second must name.
    /// </summary>
    private static SCAreaEnterNotify Enter(Peer rider)
    {
        var order = rider.Do(CS_LOGIC_CMD_HORSE_RACE_REQUEST).areaEnterNotify;
        rider.Area.Do(CS_LOGIC_CMD_HORSE_RACE_ENTER_MAP, new() { areaEnter = new() { aid = order.pword_id, pos = order.pos } });
        return order;
    }

    /// <param name="gate">Counted on through the laps.</param>
    private static bool Passes(Peer rider, int gate) => CS_ERRNO.COMMON_SUCCESS == rider.Try(
        CS_LOGIC_CMD_HORSE_RACE_PROGREASS_REPORT, new() { horseRaceProssRep = new() { circle = (gate / 8) + 1, curPoint = gate % 8, totalPoint = 8 } });

    private static int Prizes(Peer rider) => rider.Do(CS_LOGIC_CMD_MAIL_INFOS).MailInfoRsp.mails.Count(letter => letter.textid == 438001);
}
