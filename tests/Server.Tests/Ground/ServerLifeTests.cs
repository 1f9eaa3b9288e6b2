using Microsoft.Data.Sqlite;

namespace Server.Tests;

public sealed class ServerLifeTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("server-life").FullName;
    private readonly List<Task> _servers = [];

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void ServerLivesFromItsFirstClientToItsLast()
    {
        var clients = Enumerable.Range(0, 4).Select(_ => Task.Run(Join)).ToArray().Select(End).ToArray();
        var port = Assert.Single(clients.Select(client => client.DirectoryPort).Distinct());
        foreach (var client in clients[1..])
        {
            client.Dispose();
        }
        // Whoever comes before the end keeps it going; whoever comes after it starts anew, on the same port.
        using var late = End(Join());
        clients[0].Dispose();
        Assert.Equal(port, late.DirectoryPort);
        late.Dispose();
        AwaitTheEnd();
        using var next = End(Join());
        Assert.Equal(port, next.DirectoryPort);
        next.Dispose();
        AwaitTheEnd();
    }

    [Fact]
    public void FullDiskStopsNobodyAndLeavesNothingHalfDone()
    {
        using GameServer server = new(new() { Folder = _folder, IsStepped = true });
        using Peer player = new(server, "Lu Bu");
        // That is how the database fails then: it takes back everything by itself.
        Change("CREATE TRIGGER full BEFORE INSERT ON replies BEGIN SELECT RAISE(ROLLBACK, 'database or disk is full'); END");
        Assert.Equal((int)CS_ERRNO.COMMON_DISPATCHER_PCALL_ERROR, player.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, GameServerTests.NewHero("Fengxian")).head!.errno);
        Assert.Equal((int)CS_ERRNO.ERRNO_NO_CREATE_USER, player.Ask(CS_CMD.CS_LOGIC_CMD_GET_ACC).head!.errno);
        Change("DROP TRIGGER full");
        Assert.Equal("Fengxian", player.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, GameServerTests.NewHero("Fengxian")).body!.accInfoRsp.name);
    }

    [Fact]
    public void HeroesSurviveADamagedFile()
    {
        using (GameServer server = new(new() { Folder = _folder, IsStepped = true }))
        {
            using Peer player = new(server, "Lu Bu");
            player.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, GameServerTests.NewHero("Fengxian"));
        }
        File.WriteAllBytes(Path.Combine(_folder, "roles.db"), new byte[9000]);
        using GameServer next = new(new() { Folder = _folder, IsStepped = true });
        using Peer again = new(next, "Lu Bu");
        Assert.Equal("Fengxian", again.Ask(CS_CMD.CS_LOGIC_CMD_GET_ACC).body!.accInfoRsp.name);
    }

    private void Change(string text)
    {
        using SqliteConnection database = new($"Data Source={Path.Combine(_folder, "roles.db")};Pooling=False");
        database.Open();
        using SqliteCommand command = new(text, database);
        command.ExecuteNonQuery();
    }

    private Task<LocalServer> Join() => LocalServer.Join(_folder, () =>
    {
        lock (_servers)
        {
            _servers.Add(Task.Run(() => ServerProcess.Run(_folder, _folder)));
        }
        return null;
    });

    private static T End<T>(Task<T> task) => task.WaitAsync(TimeSpan.FromSeconds(60)).Result;

    private void AwaitTheEnd()
    {
        Task[] running;
        lock (_servers)
        {
            running = [.. _servers];
        }
        Assert.True(Task.WaitAll(running, TimeSpan.FromSeconds(60)));
    }
}
