namespace Server;

/// <summary>What all features share. Everything in it happens on one thread, one action after the other.</summary>
public sealed partial class World
{
    /// <summary>For so long others wait for a player whose line is lost.</summary>
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(10);

    private readonly Dictionary<long, Role> _roles = [];
    private readonly Dictionary<int, Zone> _zones = [];
    private readonly List<Role> _online = [];
    private readonly Dictionary<Role, TimeSpan> _left = [];

    /// <summary>For whom others still wait, and until when.</summary>
    private readonly Dictionary<Role, Alarm> _lost = [];

    private readonly ServerOptions _options;

    internal World(ServerOptions options)
    {
        _options = options;
        Clock = new(options.Time);
        Chance = options.Chance ?? (options.Seed is { } seed ? new(seed) : new(System.Security.Cryptography.RandomNumberGenerator.GetInt32(int.MaxValue)));
        Tables = options.Tables ?? new NoTables();
        Calendar = new(this, Clock);
        Features = new(this, options.MoreFeatures);
        Goods = [.. Features.All.OfType<IGoods>()];
        Store = new(options);
    }

    public TimeProvider Time => Clock;

    /// <summary>Seconds since 1970.</summary>
    public int Now => (int)Time.GetUtcNow().ToUnixTimeSeconds();

    public Calendar Calendar { get; }

    /// <summary>The dice. A room has its own.</summary>
    public Random Chance { get; }

    public TableSource Tables { get; }

    /// <summary>Commands for developers are obeyed.</summary>
    public bool IsDeveloper => _options.IsDeveloper;

    internal bool HasResidents => _options.HasResidents;

    /// <summary>Where the area service listens.</summary>
    public int AreaPort { get; internal set; }

    /// <summary>The roles whose players are there, in the order of their coming.</summary>
    public List<Role> Online => [.. _online];

    /// <summary>The roles whose players are there or have just left: whose line is down hears what is pushed when he is back.</summary>
    public List<Role> Listeners => [.. _online, .. _left.Where(left => left.Value > Clock.Running - Told.Patience).Select(left => left.Key)];

    internal GameClock Clock { get; }

    internal Database Store { get; }

    internal Features Features { get; }

    internal IGoods[] Goods { get; }

    /// <summary>Another feature. They can't be asked for in a constructor yet.</summary>
    public T Get<T>() where T : Feature => Features.Get<T>();

    public float Constant(EnumConstants id) => Constant((int)id);

    /// <summary>A value of the table of constants; 0 when it is not there.</summary>
    public float Constant(int id) => Tables.Find<tarvo_resource.Constant>(id)?.value ?? 0;

    /// <summary>A role of any zone by its id, also when its player is away; null when there is none.</summary>
    public Role? Find(long id) => _roles.GetValueOrDefault(id) ?? (Store.FindRole(id) is { } info ? RoleOf(info) : null);

    public Zone ZoneOf(int id) => _zones.TryGetValue(id, out var zone) ? zone : _zones[id] = new(this, id);

    /// <summary>Lets all who care hear of a deed, now.</summary>
    public void Tell(Deed deed) => Features.Tell(deed);

    /// <summary>Lets a role come online that the server plays, after this action. It acts by <see cref="Role.Ask"/>.</summary>
    /// <param name="hear">Gets what is pushed to it, each push in an action of its own.</param>
    /// <param name="cares">Which pushes it gets; all, if nothing is said.</param>
    public void Play(Role role, Action<CS_CMD, SCPackageBody?>? hear = null, Predicate<CS_CMD>? cares = null) =>
        Afterwards(() => Enter(role, new(role.Info.Account, role.Info.Zone) { Role = role, Hear = hear ?? ((_, _) => { }), Cares = cares }));

    /// <summary>Lets a role go that the server plays, after this action.</summary>
    public void Dismiss(Role role) => Afterwards(() => Leave(role));

    public void Log(string message) => _options.Log(message);

    /// <summary>Logs what should never happen. It fails a test.</summary>
    public void Fault(string message) => (_options.Fault ?? _options.Log)(message);

    internal void Notice(string text) => _options.Notice(text);

    internal Role RoleOf(RoleInfo info) => _roles.TryGetValue(info.Id, out var role) ? role : _roles[info.Id] = new(this, info);

    /// <exception cref="Refusal">The name is in use.</exception>
    internal Role AddRole(ulong account, Zone zone, string name)
    {
        var role = RoleOf(Store.CreateRole(account, zone.Id, name).OrRefuse(CS_ERRNO.ERRNO_NAME_ALREADY_USE));
        OnUndo(() => _roles.Remove(role.Id));
        Calendar.Open(zone);
        return role;
    }

    /// <summary>Each feature is told in an action of its own, so that one that fails locks nobody out.</summary>
    internal void Enter(Role role, Session session)
    {
        if (role.IsOnline)
        {
            return;
        }
        if (_lost.Remove(role, out var patience))
        {
            patience.Cancel();
            if (!session.IsBack)
            {
                Try("signing out", () => Tell(new SignedOut(role)));
            }
        }
        var isNewDay = Calendar.Wake(role);
        role.Session = session;
        _online.Add(role);
        _left.Remove(role);
        if (session.IsBack && isNewDay)
        {
            Calendar.Tell(role);
        }
        Try("entering", () =>
        {
            Calendar.Open(role.Zone);
            // From here on, changes of the sum are noticed.
            _ = role.Attributes;
        });
        Each(feature => feature.Enter(role));
    }

    /// <summary>His line is down, and <see cref="SignedOut"/> is still to be told.</summary>
    internal bool IsAwaited(Role role) => _lost.ContainsKey(role);

    /// <summary>Something goes on to which a player can go back.</summary>
    internal bool AwaitsSomebody => _roles.Values.Any(role => !role.IsUnowned && Awaits(role));

    /// <summary>Something goes on to which this one can go back.</summary>
    internal bool Awaits(Role role) => Array.Exists(Features.All, feature => feature.Awaits(role));

    internal void Leave(Role role)
    {
        if (_online.Remove(role))
        {
            role.Session = null;
            if (!role.IsUnowned)
            {
                _left[role] = Clock.Running;
                _lost[role] = After(s_patience, () =>
                {
                    Keep(_lost).Remove(role);
                    Tell(new SignedOut(role));
                });
            }
            Each(feature => feature.Leave(role));
        }
    }

    private sealed class NoTables : TableSource
    {
        public override Table? GetTable(Type type) => null;
    }
}
