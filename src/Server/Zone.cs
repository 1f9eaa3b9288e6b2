namespace Server;

/// <summary>One game server of the list, and what belongs to no role there: guilds, auctions, ranks, teams.</summary>
public sealed class Zone : Owner
{
    internal Zone(World world, int id) : base(world) => Id = id;

    [Stored("counters")]
    private sealed class Counters
    {
        public Dictionary<string, int> Last = [];
    }

    public int Id { get; }

    /// <summary>The zone's name, as players read it in the list of game servers.</summary>
    public string Name => Array.Find(Zones.All, zone => zone.Id == Id).Name ?? "";

    /// <summary>When the zone's first hero was made.</summary>
    public int Opened => World.Calendar.OpeningOf(this);

    /// <summary>All its roles, also those whose players are away, oldest first.</summary>
    public List<Role> Roles => World.Store.RolesIn(Id).ConvertAll(World.RoleOf);

    public List<Role> Online => [.. World.Online.Where(role => role.Zone == this)];

    /// <inheritdoc cref="World.Listeners"/>
    public List<Role> Listeners => [.. World.Listeners.Where(role => role.Zone == this)];

    internal override long Number => Id;

    /// <summary>A role of this zone; null when there is none.</summary>
    public Role? FindRole(long id) => World.Find(id) is { } role && role.Zone == this ? role : null;

    /// <summary>A role of this zone by its whole name, in large or small letters; null when there is none.</summary>
    public Role? FindRole(string name) => World.Store.FindRole(Id, name) is { } info ? World.RoleOf(info) : null;

    /// <summary>The state of a class that is kept under a key; null when there is none. What <see cref="Owner.Get"/> says holds here too.</summary>
    public T? Find<T>(long key) where T : class => (T?)Use(typeof(T), key).Value;

    public T Put<T>(long key, T state) where T : class => (T)(Use(typeof(T), key).Value = state);

    public void Remove<T>(long key) where T : class => Use(typeof(T), key).Value = null;

    /// <summary>All states of a class, by rising key.</summary>
    public List<T> All<T>() where T : class =>
    [
        .. World.Store.KeysOf(this, StateFormat.NameOf(typeof(T)))
            .Union([.. States.Where(state => state.Key.Type == typeof(T) && state.Value.IsTouched).Select(state => state.Key.Key)])
            .Order().Select(Find<T>).OfType<T>(),
    ];

    /// <summary>Counts from 1, and never gives a number twice.</summary>
    public int NextId(string counter)
    {
        var last = Get<Counters>().Last;
        return last[counter] = last.GetValueOrDefault(counter) + 1;
    }

    public override string ToString() => $"zone {Id}";
}
