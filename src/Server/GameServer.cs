namespace Server;

/// <summary>
/// A whole small game world for the players of one machine: accounts, directory, router, logic and area service. Each is reached on a
/// port of the loopback device; the accounts only by way of a folder that no other user can open.
/// </summary>
public sealed class GameServer : IDisposable
{
    private readonly List<Listener> _listeners = [];
    private readonly AccountService? _accounts;
    private readonly Tokens _tokens;
    private readonly World _world;

    public GameServer(ServerOptions options)
    {
        _tokens = new(options.Time);
        _world = new(options);
        var sessions = new Dictionary<(ulong, int), Session>();
        // Those whose ports the others tell come first.
        var area = Listen(options, 3, false, new GameService(_world, sessions, isArea: true).Serve);
        var logic = Listen(options, 2, true, new GameService(_world, sessions, isArea: false).Serve);
        var router = Listen(options, 1, true, RouterService.Serve);
        var directory = Listen(options, 0, true, new DirectoryService(_world, options.Announce(router), options.Announce(logic)).Serve);
        _world.AreaPort = options.Announce(area);
        Ports = [directory, router, logic, area];
        if (options.Folder != null)
        {
            // First, since whoever reaches the accounts reads them.
            ServerProcess.WritePorts(options.Folder, Ports);
            _accounts = new(Path.Combine(options.Folder, AccountService.FileName), SignIn, options.Log);
        }
    }

    /// <summary>The ports of directory, router, logic and area service.</summary>
    public int[] Ports { get; }

    /// <summary>Issues the token of the account with this name. Nobody is turned away: a new name gets a new account.</summary>
    public Task<NetToken> SignIn(string name) => _world.Ask(() => _tokens.Issue(_world.Store.AccountOf(name)));

    /// <summary>Waits until nobody needs the server any more.</summary>
    /// <param name="patience">How long to wait for the first client.</param>
    public Task WaitForLastClient(TimeSpan patience) => _accounts!.WaitForLastClient(patience);

    public void Dispose()
    {
        _accounts?.Dispose();
        _listeners.ForEach(listener => listener.Dispose());
        _world.Dispose();
    }

    private int Listen(ServerOptions options, int place, bool hasKeyOfToken, Func<Connection, Task> serve)
    {
        var listener = new Listener(options.Ports[place], _tokens, hasKeyOfToken, serve, options.Log);
        _listeners.Add(listener);
        return listener.Port;
    }
}
