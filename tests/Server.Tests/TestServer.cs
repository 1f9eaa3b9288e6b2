namespace Server.Tests;

/// <summary>A world for one test, with the game's tables, a made-up clock and seeded dice. A fault that it logs fails the test.</summary>
public sealed class TestServer : IDisposable
{
    /// <summary>A Wednesday, noon by the server's clock.</summary>
    public static readonly DateTimeOffset Beginning = new(2027, 1, 6, 12, 0, 0, TimeSpan.FromHours(Calendar.TimeZone));

    private static readonly TableFolder s_tables = new(FindContent());

    private readonly MadeUpClock _clock = new();
    private readonly ServerOptions _options;

    /// <param name="isOnDisk">Needed for <see cref="Restart"/>.</param>
    public TestServer(bool isOnDisk = false, Func<ServerOptions, ServerOptions>? change = null)
    {
        _options = new()
        {
            Folder = isOnDisk ? Directory.CreateTempSubdirectory("server-tests").FullName : null,
            Tables = s_tables,
            Time = _clock,
            Seed = 1,
            IsStepped = true,
            IsDeveloper = true,
            Fault = Faults.Add,
            Notice = Notices.Add,
        };
        Server = new(_options = change?.Invoke(_options) ?? _options);
    }

    public static TableSource Tables => s_tables;

    public GameServer Server { get; private set; }

    public string Folder => _options.Folder!;

    /// <summary>A test that expects some clears them.</summary>
    public List<string> Faults { get; } = [];

    public List<string> Notices { get; } = [];

    public int Now => Server.Run(world => world.Now);

    /// <summary>Signs a player in, with a staged hero who is made at the first time.</summary>
    public Peer Join(string name = "Lu Bu", StagedHero? hero = null)
    {
        var id = Server.Run(world => world.Store.FindRole(world.Store.AccountOf(name), Zones.Newest)?.Id) ?? Server.Stage(hero ?? StagedHero.New, name);
        return new(Server, name) { Id = id };
    }

    /// <summary>Jumps; what falls due meanwhile is done in order.</summary>
    public void Skip(TimeSpan time)
    {
        _clock.Now += time;
        Server.Step();
    }

    /// <summary>Lets time pass step by step, as rooms need it.</summary>
    public void Play(double seconds)
    {
        for (var steps = Math.Round(seconds * 20); steps > 0; steps--)
        {
            Skip(TimeSpan.FromMilliseconds(50));
        }
    }

    /// <summary>Lets time pass for as long as a server whose players have closed their games goes on.</summary>
    public void PlayOn()
    {
        for (var minutes = 0.0; Server.Run(world => world.AwaitsSomebody); minutes += 1 / 60.0)
        {
            Assert.InRange(minutes, 0, 15);
            Play(1);
        }
    }

    /// <summary>Ends the server, and starts its successor after a while.</summary>
    public void Restart(bool isKilled = false, TimeSpan pause = default, Action? meanwhile = null)
    {
        if (isKilled)
        {
            Server.Kill();
        }
        Server.Dispose();
        _clock.Now += pause;
        meanwhile?.Invoke();
        Server = new(_options);
    }

    /// <summary>All that is stored, as text.</summary>
    public string Dump() => Server.Run(world => string.Join('\n', ((string[])["roles", "states", "shared", "appointments"]).SelectMany(table =>
        world.Store.Read(
            row =>
                string.Join(' ', Enumerable.Range(0, row.FieldCount).Select(i => row[i] is byte[] data ? System.Text.Encoding.UTF8.GetString(data) : row[i])),
            $"SELECT * FROM {table}"))));

    public void Dispose()
    {
        Server.Dispose();
        if (_options.Folder != null)
        {
            Directory.Delete(Folder, recursive: true);
        }
        Assert.True(Faults.Count == 0, string.Join('\n', Faults.Distinct().Take(5)));
    }

    private static string FindContent()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Tarvo.slnx")))
        {
            folder = folder.Parent!;
        }
        return Path.Combine(folder.FullName, "build", "content");
    }

    private sealed class MadeUpClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = Beginning.ToUniversalTime();

        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
