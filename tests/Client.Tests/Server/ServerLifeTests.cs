using Server;

namespace Client.Tests;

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

    private Task<LocalServer> Join() => LocalServer.Join(_folder, () =>
    {
        lock (_servers)
        {
            _servers.Add(Task.Run(() => ServerProcess.Run(_folder, _folder)));
        }
        return null;
    });

    // Without "await": the client's tests must all stay on one thread.
    private static T End<T>(Task<T> task) => task.WaitAsync(TimeSpan.FromSeconds(20)).Result;

    private void AwaitTheEnd()
    {
        Task[] running;
        lock (_servers)
        {
            running = [.. _servers];
        }
        Assert.True(Task.WaitAll(running, TimeSpan.FromSeconds(10)));
    }
}
