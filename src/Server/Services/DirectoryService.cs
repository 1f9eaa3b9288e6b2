using tarvo_dir;

namespace Server;

/// <summary>Lists the game servers and the account's roles on them.</summary>
internal sealed class DirectoryService(World world, int routerPort, int logicPort)
{
    private const string Address = "127.0.0.1";

    public void Open(Connection connection, byte[] first)
    {
        connection.Greet(Reply(connection, first));
        connection.Reader = (_, message) => connection.Send(Reply(connection, message));
    }

    private byte[] Reply(Connection connection, byte[] message)
    {
        var request = PackageCodec.UnPack<tarvo_dir.CSPackage>(message, 0, message.Length, connection.Cipher);
        tarvo_dir.SCPackage? answer = null;
        world.Try("the directory", () => answer = Answer(connection.Account, request));
        return PackageCodec.Pack(answer ?? throw new IOException("the directory has no answer"), connection.Cipher);
    }

    private tarvo_dir.SCPackage Answer(ulong account, tarvo_dir.CSPackage request)
    {
        var roles = world.Store.RolesOf(account).ToDictionary(role => role.Zone, role => world.Find(role.Id)!);
        var servers = Zones.All.Select(zone => Describe(zone, roles.GetValueOrDefault(zone.Id))).ToList();
        var answer = new SCDirGetRsp
        {
            now = world.Now,
            total = servers.Count,
            lastServer = servers.Where(server => server.hasRole).MaxBy(server => roles[server.sid].Get<Hero>().LastSeen),
        };
        answer.last = answer.lastServer?.sid ?? 0;
        var start = Math.Max(request.body?.get?.start ?? 1, 1);
        var count = request.body?.get is { num: > 0 and var asked } ? asked : servers.Count;
        answer.servers.AddRange(request.head?.cmd == tarvo_dir.CS_CMD.CS_DIR_CMD_GET_BY_USER
            ? servers.Where(server => server.hasRole)
            : servers.Skip(start - 1).Take(count));
        return new()
        {
            head = new() { cmd = request.head?.cmd ?? tarvo_dir.CS_CMD.CS_DIR_CMD_GET, seq = request.head?.seq ?? 0 },
            body = new() { get = answer },
        };
    }

    private SCDirServer Describe((int Id, string Name, DirServerDesc Kind) zone, Role? role)
    {
        var server = new SCDirServer
        {
            sid = zone.Id,
            name = zone.Name,
            ip = Address,
            port = routerPort,
            logic = new(),
            hasRole = role != null,
            stat = new() { load = DirServerLoad.low, status = zone.Kind },
        };
        server.logic.nodes.Add(new() { lid = Zones.Node, ip = Address, port = logicPort });
        if (role?.Get<Hero>() is { } hero)
        {
            server.role = new() { level = hero.Level, model = hero.Model, name = role.Info.Name };
        }
        return server;
    }
}
