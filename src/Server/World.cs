using System.Collections.Concurrent;

namespace Server;

/// <summary>
/// The one thread on which everything in the world happens, and what all features share. After each action the changed states are
/// stored together, or all of them are forgotten when the action was refused or has failed.
/// </summary>
public sealed class World : IDisposable
{
    private readonly BlockingCollection<Action> _actions = [];
    private readonly Dictionary<long, Role> _roles = [];
    private readonly List<ITimer> _timers = [];
    private readonly Thread _thread;
    private readonly Action<string> _log;

    internal World(ServerOptions options)
    {
        (Time, Chance, _log) = (options.Time, options.Chance, options.Log);
        Tables = options.Tables ?? new NoTables();
        Store = new(options.Folder, options.Log);
        Features = new(this);
        _thread = new(Run) { Name = "world", IsBackground = true };
        _thread.Start();
    }

    public TimeProvider Time { get; }

    public Random Chance { get; }

    public TableSource Tables { get; }

    /// <summary>Where the area service listens.</summary>
    public int AreaPort { get; internal set; }

    /// <summary>Seconds since 1970.</summary>
    public int Now => (int)Time.GetUtcNow().ToUnixTimeSeconds();

    internal RoleStore Store { get; }

    internal Features Features { get; }

    /// <summary>The states that the present action has asked for.</summary>
    internal List<RoleState> Touched { get; } = [];

    /// <summary>The roles whose players are there.</summary>
    public IEnumerable<Role> Online => _roles.Values.Where(role => role.Session != null);

    /// <summary>A role by its id, also when its player is away; null when there is none.</summary>
    public Role? Find(long id)
    {
        if (!_roles.TryGetValue(id, out var role) && Store.FindRole(id) is { } found)
        {
            _roles.Add(id, role = new(this, found));
        }
        return role;
    }

    /// <summary>Takes back the making of a role.</summary>
    internal void Forget(Role role) => _roles.Remove(role.Id);

    /// <summary>Does something on the world's thread. Safe from any thread.</summary>
    public void Post(Action action)
    {
        try
        {
            _actions.Add(action);
        }
        catch (InvalidOperationException)
        {
            // The world has ended.
        }
    }

    /// <summary>Does something again and again.</summary>
    public void Every(TimeSpan time, Action action) => _timers.Add(Time.CreateTimer(_ => Post(action), null, time, time));

    public void Log(string message) => _log(message);

    public void Dispose()
    {
        _timers.ForEach(timer => timer.Dispose());
        _actions.CompleteAdding();
        _thread.Join();
        Store.Dispose();
    }

    /// <summary>Does something on the world's thread and gives its result.</summary>
    internal Task<T> Ask<T>(Func<T> question)
    {
        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        Post(() =>
        {
            try
            {
                answer.SetResult(question());
            }
            catch (Exception fault)
            {
                answer.SetException(fault);
                throw;
            }
        });
        return answer.Task;
    }

    /// <summary>Stores what the present action has changed, with the answer that tells of it, all or nothing.</summary>
    internal void Commit(KeptAnswer? answer = null)
    {
        foreach (var state in Touched)
        {
            if (state.TakeChange() is { } data)
            {
                Store.WriteState(state.Role.Id, state.Kind, data);
            }
        }
        Store.Commit(answer);
        // Not before: when nothing could be stored, all of them have to be forgotten.
        Touched.Clear();
    }

    /// <summary>Forgets what the present action has changed.</summary>
    internal void Undo()
    {
        foreach (var state in Touched)
        {
            state.Role.Forget(state);
        }
        Touched.Clear();
        Store.Rollback();
    }

    private void Run()
    {
        foreach (var action in _actions.GetConsumingEnumerable())
        {
            try
            {
                action();
                Commit();
            }
            catch (Exception fault)
            {
                Undo();
                Log(fault.ToString());
            }
        }
    }

    private sealed class NoTables : TableSource
    {
        public override Table? GetTable(Type type) => null;
    }
}
