namespace Server;

/// <summary>Whom states and appointments belong to: a role or a zone.</summary>
public abstract class Owner
{
    private readonly Dictionary<(Type Type, long Key), State> _states = [];

    private protected Owner(World world) => World = world;

    public World World { get; }

    /// <summary>Zones count from 0, roles from 100001.</summary>
    internal abstract long Number { get; }

    /// <summary>How many of the states on which its attributes depend the present action may have changed.</summary>
    internal int Unsure { get; set; }

    private protected IEnumerable<KeyValuePair<(Type Type, long Key), State>> States => _states;

    /// <summary>
    /// The one state of this class; what the action changes in it is stored when it has succeeded. Ask anew in each action, and keep
    /// neither it nor a part of it: a refused action takes its changes back by replacing it.
    /// </summary>
    public T Get<T>() where T : class, new() => (T)(Use(typeof(T), 0).Value ??= new T());

    /// <summary>
    /// Has the method that is marked <see cref="DueAttribute"/> for this class called at a time, once, even if the server is off or the
    /// player away then. It replaces the appointment of the same class and key.
    /// </summary>
    public void Appoint<T>(int time, T what, long key = 0) where T : class => World.Calendar.Appoint(this, time, what, key);

    public void Cancel<T>(long key = 0) where T : class => World.Store.RemoveAppointment(Number, StateFormat.NameOf(typeof(T)), key);

    private protected State Use(Type type, long key)
    {
        if (!_states.TryGetValue((type, key), out var state))
        {
            _states.Add((type, key), state = new(World, this, type, key));
        }
        World.Touch(state);
        return state;
    }
}
