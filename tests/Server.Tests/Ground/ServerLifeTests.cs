/*
 * Follows a server from the first client that needs it to the moment it ends by itself. Join
 * starts a server as a task whenever LocalServer asks for one, and keeps it in _servers;
 * AwaitTheEnd then waits until all of them have ended. Every test works in its own temporary
 * folder, which Dispose deletes, so the servers in it must have ended by then. Waits have a limit,
 * so a server that hangs fails the test instead of blocking it.
 */
using Task = System.Threading.Tasks.Task;

namespace Server.Tests;

public sealed class ServerLifeTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("server-life").FullName;
    private readonly List<Task> _servers = [];

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Server_lives_from_its_first_client_to_its_last()
    {
        // The first ToArray sets off all four joins before any is awaited; without it they would
        // come one after the other and never compete to start the server.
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

    [Theory]
    [InlineData("it is over")]
    [InlineData("a game comes that wants another server")]
    [InlineData("the world is thrown away")]
    public void Server_waits_for_a_player_who_can_come_back_until(string what)
    {
        // As for every server, the next one can't begin before this one has ended.
        using var only = ServerProcess.Lock(_folder)!;
        using GameServer server = new(new() { Folder = _folder, MoreFeatures = [typeof(Trial)] });
        server.Stage(StagedHero.New, "Lu Bu");
        using AutoResetEvent asked = new(false);
        var goesOn = true;
        // Set returns true, so the answer is goesOn, while the event tells the test that the
        // server has asked.
        server.Run(world => world.Get<Trial>().GoesOn = () => asked.Set() && goesOn);
        var life = server.WaitForLastClient(TimeSpan.FromMinutes(1), "old");
        for (var times = 0; times < 2; times++)
        {
            End(LocalServer.Join(_folder, "old", () => null)).Dispose();
            // The event resets itself after each wait, so the second round needs a second
            // question. It shows that the server has lost its last client twice and still goes on.
            Assert.True(asked.WaitOne(TimeSpan.FromSeconds(30)));
        }
        Assert.False(life.IsCompleted);
        if (what == "it is over")
        {
            goesOn = false;
        }
        else if (what == "the world is thrown away")
        {
            End(LocalServer.Join(_folder, "old", () => null)).Leave(isForGood: true);
        }
        else
        {
            // This client asks for another kind of server than "old", which ends the wait of the
            // old one. Its join can only finish after the server is disposed and then the lock
            // released, so it is awaited last.
            var next = Join();
            End(life);
            server.Dispose();
            only.Dispose();
            End(next).Dispose();
        }
        End(life);
        AwaitTheEnd();
    }

    [Fact]
    public void Server_ends_although_its_folder_was_deleted()
    {
        using (End(Join()))
        {
            Directory.Delete(_folder, recursive: true);
        }
        try
        {
            AwaitTheEnd();
        }
        finally
        {
            // Dispose deletes the folder and would throw if it were gone.
            Directory.CreateDirectory(_folder);
        }
    }

    [Fact]
    public void First_client_learns_that_the_world_was_restored()
    {
        using (GameServer server = new(new() { Folder = _folder, IsStepped = true }))
        {
            server.Stage(StagedHero.New, "Lu Bu");
        }
        // With the database gone, the next start has to restore the world. Only the first client
        // is told so.
        File.Delete(Path.Combine(_folder, "roles.db"));
        using (var first = End(Join()))
        {
            using var second = End(Join());
            Assert.Contains("missing", first.Notice);
            Assert.Null(second.Notice);
        }
        AwaitTheEnd();
    }

    [Fact]
    public void Log_stays_small()
    {
        var log = new ServerLog(_folder, TimeProvider.System);
        for (var i = 0; i < 1000; i++)
        {
            log.Write(new('x', 100_000));
        }
        // About 100 million characters were written. The files together may hold little more than
        // twice MostBytes, but not less than MostBytes, so the latest lines can't all have been
        // dropped.
        Assert.InRange(new DirectoryInfo(_folder).GetFiles().Sum(file => file.Length), ServerLog.MostBytes, 2.1 * ServerLog.MostBytes);
    }

    [Fact]
    public void Folder_that_cannot_be_made_is_named()
    {
        Assert.Null(DataFolder.Trouble(Path.Combine(_folder, "fine")));
        Assert.Empty(Directory.GetFiles(Path.Combine(_folder, "fine")));
        // A file can't have a folder below it, so making this one fails on any system.
        File.WriteAllText(Path.Combine(_folder, "file"), "");
        Assert.Contains("below can't be made", DataFolder.Trouble(Path.Combine(_folder, "file", "below")));
        // A folder now has the name of a file that the database needs beside it.
        Directory.CreateDirectory(Path.Combine(_folder, "taken", "roles.db-wal"));
        Assert.StartsWith("A folder named roles.db-wal ", DataFolder.Trouble(Path.Combine(_folder, "taken")));
        var deep = Path.Combine(_folder, new('x', 100));
        // The same path is too long for the server's own folder and still good enough otherwise.
        Assert.Contains("too long", DataFolder.Trouble(deep, isServers: true));
        Assert.Null(DataFolder.Trouble(deep));
    }

    /// <summary>
    /// The callback runs only if a server has to be started. Several clients may join at once,
    /// hence the lock around the list.
    /// </summary>
    private Task<LocalServer> Join() => LocalServer.Join(_folder, ServerProcess.KindOf(_folder, isDeveloper: false), () =>
    {
        lock (_servers)
        {
            _servers.Add(Task.Run(() => ServerProcess.Run(_folder, _folder)));
        }
        return null;
    });

    private static T End<T>(Task<T> task) => task.WaitAsync(TimeSpan.FromSeconds(60)).Result;

    private static void End(Task task) => Assert.True(task.Wait(TimeSpan.FromSeconds(60)));

    private void AwaitTheEnd()
    {
        // The list is copied so that the lock isn't held during the wait. WaitAll also throws if a
        // server ended with an error, and is content with an empty list.
        Task[] running;
        lock (_servers)
        {
            running = [.. _servers];
        }
        Assert.True(Task.WaitAll(running, TimeSpan.FromSeconds(60)));
    }
}
