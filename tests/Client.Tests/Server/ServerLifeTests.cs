using Server;

namespace Client.Tests;

public sealed class ServerLifeTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("server-life").FullName;
    private readonly List<Task> _servers = [];

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task ServerLivesFromItsFirstClientToItsLast()
    {
        var clients = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => Task.Run(Join)));
        var port = Assert.Single(clients.Select(client => client.DirectoryPort).Distinct());
        foreach (var client in clients[1..])
        {
            client.Dispose();
        }
        // Whoever comes before the end keeps it going; whoever comes after it starts anew, on the same port.
        using var late = await Join();
        clients[0].Dispose();
        Assert.Equal(port, late.DirectoryPort);
        late.Dispose();
        await Task.WhenAll(Running()).WaitAsync(TimeSpan.FromSeconds(10), TestContext.Current.CancellationToken);
        using var next = await Join();
        Assert.Equal(port, next.DirectoryPort);
        next.Dispose();
        await Task.WhenAll(Running()).WaitAsync(TimeSpan.FromSeconds(10), TestContext.Current.CancellationToken);
    }

    private Task<LocalServer> Join() => LocalServer.Join(_folder, () =>
    {
        lock (_servers)
        {
            _servers.Add(Task.Run(() => ServerProcess.Run(_folder, _folder)));
        }
        return null;
    });

    private Task[] Running()
    {
        lock (_servers)
        {
            return [.. _servers];
        }
    }
}
