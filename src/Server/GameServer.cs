using Task = System.Threading.Tasks.Task;

namespace Server;

/// <summary>
/// A whole small game world for the players of one machine: accounts, directory, router, logic and area service. Each is reached on a
/// port of the loopback device; the accounts only by way of a folder that no other user can open. A stepped server is reached through
/// memory instead.
/// </summary>
public sealed class GameServer : IDisposable
{
    /// <summary>Where <see cref="Connect"/> finds the accounts.</summary>
    public const int AccountPort = 5060;

    private const int FirstMadeUpPort = 7001;

    private readonly Dictionary<int, Action<Connection, byte[]>> _doors = [];
    private readonly List<Listener> _listeners = [];
    private readonly List<MemoryLine> _lines = [];
    private readonly AccountListener? _accountListener;
    private readonly AccountService _accounts;
    private readonly Lobby _lobby = new();
    private readonly Tokens _tokens;
    private readonly World _world;

    /// <exception cref="IOException">The folder can't be used.</exception>
    public GameServer(ServerOptions options)
    {
        _tokens = new(options.Time);
        _world = new(options);
        _accounts = new(_world, _tokens, options.StagesHeroes);
        _doors.Add(AccountPort, _accounts.Receive);
        var sessions = new Dictionary<(ulong, int), Session>();
        // Those whose ports the others tell come first.
        var area = Listen(options, 3, false, new GameService(_world, sessions, isArea: true).Open);
        var logic = Listen(options, 2, true, new GameService(_world, sessions, isArea: false).Open);
        var router = Listen(options, 1, true, RouterService.Open);
        var directory = Listen(options, 0, true, new DirectoryService(_world, options.Announce(router), options.Announce(logic)).Open);
        _world.AreaPort = options.Announce(area);
        Ports = [directory, router, logic, area];
        _world.Start();
        if (options is { Folder: { } folder, IsStepped: false })
        {
            // First, since whoever reaches the accounts reads them.
            ServerProcess.WritePorts(folder, Ports);
            _accountListener = new(Path.Combine(folder, AccountListener.FileName), _world, _lobby, _accounts.Receive);
        }
    }

    /// <summary>The ports of directory, router, logic and area service.</summary>
    public int[] Ports { get; }

    /// <summary>Issues the token of the account with this name. Nobody is turned away: a new name gets a new account.</summary>
    public Task<NetToken> SignIn(string name) => _world.Ask(() => _accounts.SignIn(name));

    /// <summary>Makes a staged hero for an account, named like it if that can be, and gives the role's id.</summary>
    public long Stage(StagedHero hero, string account, int zone = Zones.Newest) =>
        Run(world => world.Get<Heroes>().Stage(hero, account, world.ZoneOf(zone)).Id);

    /// <summary>Does something in the world, as one action, and waits for it.</summary>
    public T Run<T>(Func<World, T> action) => _world.Ask(() => action(_world)).GetAwaiter().GetResult();

    public void Run(Action<World> action) => Run(world =>
    {
        action(world);
        return true;
    });

    /// <summary>Lets a stepped server do what is due by its clock, and what has arrived.</summary>
    public void Step() => _world.Step();

    /// <summary>Opens a line to one of the <see cref="Ports"/> of a stepped server, or to its <see cref="AccountPort"/>.</summary>
    public MemoryLine Connect(int port)
    {
        var line = new MemoryLine(_world, _doors[port]);
        _lines.RemoveAll(old => old.IsClosed);
        _lines.Add(line);
        return line;
    }

    /// <summary>Waits until nobody needs the server any more.</summary>
    /// <param name="patience">How long to wait for the first client.</param>
    /// <param name="kind">See <see cref="ServerProcess.KindOf"/>.</param>
    public Task WaitForLastClient(TimeSpan patience, string kind) => _accountListener!.WaitForLastClient(patience, kind);

    /// <summary>Ends as a crash would.</summary>
    public void Kill() => End(isInOrder: false);

    public void Dispose() => End(isInOrder: true);

    private void End(bool isInOrder)
    {
        _accountListener?.Dispose();
        _listeners.ForEach(listener => listener.Dispose());
        _world.Stop(isInOrder);
        _lines.ForEach(line => line.Close());
    }

    private int Listen(ServerOptions options, int place, bool hasKeyOfToken, Action<Connection, byte[]> open)
    {
        if (options.IsStepped)
        {
            _doors.Add(FirstMadeUpPort + place, Admit);
            return FirstMadeUpPort + place;
        }
        var listener = new Listener(options.Ports[place], _world, _lobby, Admit);
        _listeners.Add(listener);
        return listener.Port;

        void Admit(Connection connection, byte[] first)
        {
            if (_tokens.Admit(connection, first, hasKeyOfToken) is { } message)
            {
                open(connection, message);
            }
        }
    }
}
