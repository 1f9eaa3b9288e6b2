namespace Server;

/// <summary>Who a role is. None of it changes, but for the name.</summary>
public sealed record RoleInfo(long Id, ulong Account, int Zone, string Name);

/// <summary>
/// A player's hero. Each feature keeps a class of its own about it, with public fields and a constructor without arguments, and gets
/// it with <see cref="Get{T}"/>; what it changes there is stored when the request has succeeded.
/// </summary>
public sealed class Role
{
    private readonly World _world;
    private readonly Dictionary<Type, RoleState> _states = [];

    internal Role(World world, RoleInfo info) => (_world, Info) = (world, info);

    public RoleInfo Info { get; internal set; }

    public long Id => Info.Id;

    /// <summary>The player's connection; null while the player is away.</summary>
    public Session? Session { get; internal set; }

    /// <summary>What a feature keeps about the role. Ask anew for each request: a refused one takes its changes back.</summary>
    public T Get<T>() where T : class, new()
    {
        if (!_states.TryGetValue(typeof(T), out var state))
        {
            _states.Add(typeof(T), state = new(this, typeof(T), _world.Store.ReadState(Id, RoleState.KindOf(typeof(T)))));
        }
        if (!state.IsTouched)
        {
            state.IsTouched = true;
            _world.Touched.Add(state);
        }
        return (T)state.Value;
    }

    /// <summary>Tells the player something that was not asked for. Nothing happens while the player is away.</summary>
    public void Push(CS_CMD command, SCPackageBody body) => Session?.Logic?.Push(command, body);

    /// <summary>The same on the connection to the area service.</summary>
    public void PushArea(CS_CMD command, SCPackageBody body) => Session?.Area?.Push(command, body);

    internal void Forget(RoleState state) => _states.Remove(state.Value.GetType());
}
