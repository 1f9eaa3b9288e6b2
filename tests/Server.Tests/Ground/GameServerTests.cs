/*
 * Checks how the server deals with its connections: a second sign-in, requests that are not
 * allowed, and strangers who send garbage or nothing. The first two tests talk to the shared
 * server, which is stepped; the last one starts its own and goes through real sockets. xUnit makes
 * a new instance for each test, so no test sees the heroes of another.
 */
using System.Net.Sockets;

namespace Server.Tests;

public sealed class GameServerTests : IDisposable
{
    private readonly GameServer _server = new(new() { IsStepped = true });

    public void Dispose() => _server.Dispose();

    public static CSPackageBody NewHero(string name) => new() { newUserReq = new() { nickName = name, character = 1001, model = 101 } };

    [Fact]
    public void Second_sign_in_sends_the_first_out()
    {
        using var first = new Peer(_server, "Lu Bu");
        using var elsewhere = new Peer(_server, "Lu Bu", zone: 2);
        using var second = new Peer(_server, "Lu Bu");
        // The first connection gets a last message that says why before its stream ends. The same
        // name in zone 2 is a separate sign-in and stays.
        Assert.NotNull(first.Receive().body!.kickoff);
        Assert.Throws<EndOfStreamException>(first.Receive);
        Assert.NotNull(second.Ask(CS_CMD.CS_LOGIC_CMD_GET_ACC).body);
        Assert.NotNull(elsewhere.Ask(CS_CMD.CS_LOGIC_CMD_GET_ACC).body);
    }

    [Fact]
    public void Refuses_what_is_not_allowed()
    {
        using var player = new Peer(_server, "Lu Bu");
        Assert.Equal((int)CS_ERRNO.COMMON_DISPATCHER_NO_SUCH_CMD, player.Ask((CS_CMD)123456).head!.errno);
        // The order matters from here on: until a hero exists, the bag is refused but a pause is
        // accepted. Once one is made, another is refused and the bag opens.
        Assert.Equal((int)CS_ERRNO.ERRNO_NO_CREATE_USER, player.Ask(CS_CMD.CS_LOGIC_CMD_BAG_DATA_REQ).head!.errno);
        Assert.Equal((int)CS_ERRNO.ERRNO_NAME_INVALID, player.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER).head!.errno);
        Assert.All(["[ff0000]Red", "<b>Red", "[ff00"], name =>
            Assert.Equal((int)CS_ERRNO.ERRNO_NAME_INVALID, player.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, NewHero(name)).head!.errno));
        Assert.Equal(0, player.Ask(CS_CMD.CS_LOGIC_CMD_PWORLD_PAUSE).head!.errno);
        Assert.Equal(0, player.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, NewHero("Fengxian")).head!.errno);
        Assert.Equal((int)CS_ERRNO.ERRNO_CMD_REPEATED, player.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, NewHero("Again")).head!.errno);
        Assert.NotNull(player.Ask(CS_CMD.CS_LOGIC_CMD_BAG_DATA_REQ).body!.bagDataRsp);
    }

    [Fact]
    public void Outlives_garbage()
    {
        using GameServer server = new(new());
        // A fixed seed, so each run sends the same garbage.
        var chance = new Random(7);
        for (var i = 0; i < 200; i++)
        {
            var bytes = new byte[chance.Next(1, 400)];
            chance.NextBytes(bytes);
            using var stranger = new TcpClient("127.0.0.1", server.Ports[i % 4]);
            // The two bytes in front announce the length, at most 255. With 300 bytes, 255 are
            // announced and 45 more follow.
            stranger.GetStream().Write([0, (byte)Math.Min(bytes.Length, 255), .. bytes]);
        }
        // Strangers who say nothing keep nobody out.
        var silent = Enumerable.Range(0, 500).Select(i => new TcpClient("127.0.0.1", server.Ports[i % 4])).ToList();
        // Read gives 0 only when the other side has closed the connection, so the server has let
        // go of a silent stranger.
        Assert.Equal(0, silent[0].GetStream().Read(new byte[1]));
        using var rude = new Peer(server, "Dong Zhuo", hasSocket: true);
        rude.Send([0, 20, .. new byte[20]]);
        Assert.Throws<EndOfStreamException>(rude.Receive);
        using var player = new Peer(server, "Lu Bu", hasSocket: true);
        Assert.NotNull(player.Ask(CS_CMD.CS_LOGIC_CMD_GET_ACC).body);
        silent.ForEach(client => client.Dispose());
    }
}
