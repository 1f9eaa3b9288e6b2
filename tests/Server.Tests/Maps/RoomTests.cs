namespace Server.Tests;

public sealed class RoomTests
{
    [Fact]
    public void Players_see_each_other_come_move_and_go()
    {
        using var server = new TestServer();
        var (first, second) = (server.Join("Zhongmou"), server.Join("Archer"));
        Assert.Equal([first.Id], first.Enter().Select(unit => unit.rid));
        Assert.Equal([second.Id, first.Id], second.Enter(x: 2000).Select(unit => unit.rid));
        Assert.Equal("Archer", first.Area.Heard(CS_CMD.SC_AREA_CMD_ENTER_PUSH)[0].battleEnterPush.units[0].model.name);
        foreach (var x in (int[])[6900, 9000, 6500, 10])
        {
            Move(second, x);
        }
        second.Area.Dispose();
        Assert.Equal(
            [CS_CMD.SC_AREA_CMD_MOVE_PUSH, CS_CMD.CS_AREA_QUIT_PUSH, CS_CMD.SC_AREA_CMD_ENTER_PUSH, CS_CMD.SC_AREA_CMD_MOVE_PUSH, CS_CMD.CS_AREA_QUIT_PUSH],
            first.Area.Pushes.Select(push => (CS_CMD)push.head!.cmd));
        var move = first.Area.Pushes[0].body!.areaMove;
        Assert.Equal((second.Id, 6900, 500), (move.rid, move.posNow.x, move.speed));
        Assert.Equal((112, 10), PlaceOf(second));
    }

    [Theory]
    [InlineData(113)]
    [InlineData(311)]
    public void Who_arrives_where_another_stands_comes_in_beside_him(int map)
    {
        using var server = new TestServer();
        var gate = TestServer.Tables.All<tarvo_resource.Restran>().First(way => way.arriveMapID == map);
        var places = Enumerable.Range(0, 5).Select(number => server.Join($"hero{number}")).Select(hero =>
        {
            // To some places one is invited.
            hero.With(role => role.World.Get<Places>().Invite(role, role.World.Get<Places>().Shared(role.Zone, map), new()));
            return hero.Enter(map, (int)(gate.posX * 100), (int)(gate.posZ * 100))[0].pos;
        }).Select(place => (place.x, place.z)).ToList();
        Assert.Equal((((int)(gate.posX * 100), (int)(gate.posZ * 100)), 5), (places[0], places.Distinct().Count()));
    }

    [Theory]
    [InlineData(999999, 0)]
    [InlineData(112, 90_000)]
    [InlineData(112, int.MinValue)]
    public void Unknown_maps_and_impossible_places_are_refused(int map, int x)
    {
        using var server = new TestServer();
        var player = server.Join();
        player.Enter(113, 700);
        Assert.NotEqual(CS_ERRNO.COMMON_SUCCESS, player.Area.Try(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = map, pos = new() { x = x } } }));
        Assert.NotEqual(CS_ERRNO.COMMON_SUCCESS, Move(player, 90_000));
        player.Dispose();
        Assert.Equal((113, 700), PlaceOf(player = server.Join()));

        // Where an older server has stored one, the hero is not lost.
        player.Dispose();
        player.With(role => (role.Get<Hero>().Map, role.Get<Hero>().Position.x) = (map, x));
        Assert.Equal((112, 400), PlaceOf(server.Join()));
    }

    [Fact]
    public void Killed_server_loses_a_second_of_the_way()
    {
        using var server = new TestServer(isOnDisk: true);
        var player = server.Join();
        player.Enter(113);
        Move(player, 3500);
        server.Play(1);
        server.Restart(isKilled: true);
        Assert.Equal((113, 3500), PlaceOf(server.Join()));
    }

    [Fact]
    public void Place_that_could_not_be_stored_is_stored_later()
    {
        using var server = new TestServer(isOnDisk: true);
        var player = server.Join();
        player.Enter(113);
        Move(player, 3500);
        foreach (var isReadOnly in (bool[])[true, false])
        {
            server.Server.Run(world => world.Store.Read(_ => 0, $"PRAGMA query_only = {isReadOnly}"));
            server.Play(1);
        }
        Assert.NotEmpty(server.Faults);
        server.Faults.Clear();
        server.Restart(isKilled: true);
        Assert.Equal((113, 3500), PlaceOf(server.Join()));
    }

    [Fact]
    public void Instance_runs_for_its_guests_and_then_closes()
    {
        using var server = Trial.Start();
        var (guest, stranger) = (server.Join("Lu Bu"), server.Join("Diao Chan"));
        guest.Enter(112, 700);
        stranger.Enter(113);
        var room = guest.With(role => role.World.Get<Places>().OpenInstance(role.Zone, 113));
        guest.With(role => role.World.Get<Places>().Send(role, room, new()));
        var order = guest.Heard(CS_CMD.SC_AREA_CMD_ENTER_NOTIFY)[0].areaEnterNotify;
        Assert.Equal(CS_ERRNO.ERRNO_MAPFILE, stranger.Area.Try(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = room.Id, pos = new() } }));

        var steps = 0;
        Trial.Of(server).OnStep = stepped => steps += stepped == room ? 1 : 0;
        server.Play(5);
        Assert.Single(guest.Enter(order.pword_id));
        server.Play(3);
        guest.Dispose();
        server.Play(110);
        Assert.Equal((113, 30, 3.0, false), (order.aid, steps, room.Time, room.IsClosed));
        server.Play(11);
        Assert.True(room.IsClosed);
        Assert.Equal((112, 700), PlaceOf(server.Join("Lu Bu")));
    }

    private static CS_ERRNO Move(Peer player, int x) =>
        player.Area.Try(CS_CMD.CS_AREA_CMD_MOVE, new() { areaMove = new() { posNow = new() { x = x }, speed = 500 } });

    private static (int Map, int X) PlaceOf(Peer player)
    {
        var account = player.Do(CS_CMD.CS_LOGIC_CMD_GET_ACC).accInfoRsp;
        return (account.area_id, account.position.x);
    }
}
