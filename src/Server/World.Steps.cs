using System.Collections.Concurrent;

namespace Server;

/// <summary>What moves the world: its own thread, or whoever calls <see cref="Step"/>.</summary>
public sealed partial class World
{
    /// <summary>How often the thread looks at the clock while nothing arrives.</summary>
    private static readonly TimeSpan s_glance = TimeSpan.FromMilliseconds(50);

    /// <summary>When nothing can be stored, an alarm rings again so soon.</summary>
    private static readonly TimeSpan s_retry = TimeSpan.FromSeconds(1);

    private readonly BlockingCollection<Action> _arrived = [];
    private readonly PriorityQueue<Alarm, (TimeSpan Due, long Serial)> _alarms = new();
    private long _alarmsSet;
    private Thread? _thread;

    /// <summary>Does something after a while, as an action of its own. What must outlast the server is an appointment.</summary>
    public Alarm After(TimeSpan time, Action action) => Set(new(this, action, null), time);

    /// <summary>Does something again and again while the server runs. Turns that were missed are not made up for.</summary>
    public Alarm Every(TimeSpan time, Action action) => Set(new(this, action, time), time);

    /// <summary>What is wrong with the machine's clock, in words for the player; null when nothing is.</summary>
    internal static string? ClockTrouble(TimeProvider time) => time.GetUtcNow() < GameClock.End ? null
        : $"This computer's clock shows the year {time.GetLocalNow().Year}. Please set it right, and start the game again.";

    /// <exception cref="IOException">Nothing can be stored, or the clock is of no use.</exception>
    internal void Start()
    {
        if (ClockTrouble(Time) is { } trouble)
        {
            Store.Close(keepsCopy: false);
            throw new IOException(trouble);
        }
        List<Zone> zones = [];
        if (!Try("the start", () =>
        {
            Calendar.Start();
            zones = Calendar.OpenZones();
        }))
        {
            Store.Close(keepsCopy: false);
            throw new IOException("The database can't be written.");
        }
        Calendar.CatchUp();
        zones.ForEach(zone => Each(feature => feature.Start(zone)));
        DoWhatFollows();
        if (!_options.IsStepped)
        {
            _thread = new(Run) { Name = "world", IsBackground = true };
            _thread.Start();
        }
    }

    /// <summary>Does what is due and what has arrived.</summary>
    internal void Step()
    {
        Guard(DoWhatIsDue);
        while (_arrived.TryTake(out var step))
        {
            Guard(step);
        }
    }

    /// <summary>Has a step done on the world's thread. Safe from any thread; nothing happens once the world has ended.</summary>
    internal bool Post(Action step)
    {
        try
        {
            return !_arrived.IsAddingCompleted && _arrived.TryAdd(step);
        }
        catch (InvalidOperationException)
        {
            return false;
        }
    }

    /// <summary>Does an action on the world's thread, or at once where there is none, and gives its result or its fault.</summary>
    internal Task<T> Ask<T>(Func<T> question)
    {
        var outcome = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        if (!Post(Act))
        {
            outcome.SetException(new IOException("The server has ended."));
        }
        else if (_options.IsStepped)
        {
            Step();
        }
        return outcome.Task;

        void Act()
        {
            T result = default!;
            Exception? thrown = null;
            var error = Do("a question", () =>
            {
                try
                {
                    result = question();
                }
                catch (Exception fault)
                {
                    thrown = fault;
                    throw;
                }
            });
            DoWhatFollows();
            _ = error == CS_ERRNO.COMMON_SUCCESS ? outcome.TrySetResult(result) : outcome.TrySetException(thrown ?? new Refusal(error));
        }
    }

    /// <param name="isInOrder">Otherwise it ends as in a crash: nobody leaves, and no copy is kept.</param>
    internal void Stop(bool isInOrder)
    {
        if (_arrived.IsAddingCompleted)
        {
            return;
        }
        _arrived.CompleteAdding();
        _thread?.Join();
        if (isInOrder)
        {
            Online.ForEach(Leave);
            DoWhatFollows();
        }
        while (_arrived.TryTake(out _))
        {
            // What has arrived too late is never done.
        }
        Store.Close(keepsCopy: isInOrder);
    }

    private void Run()
    {
        while (!_arrived.IsCompleted)
        {
            var hasStep = _arrived.TryTake(out var step, s_glance);
            Guard(DoWhatIsDue);
            if (hasStep)
            {
                Guard(step!);
            }
        }
    }

    private void Guard(Action step)
    {
        try
        {
            step();
            DoWhatFollows();
            Calendar.CatchUp();
        }
        catch (Exception fault)
        {
            Clock.Past = null;
            Fault(fault.ToString());
        }
    }

    private Alarm Set(Alarm alarm, TimeSpan time)
    {
        OnCommit(() => _alarms.Enqueue(alarm, (Clock.Running + time, _alarmsSet++)));
        return alarm;
    }

    private void DoWhatIsDue()
    {
        Calendar.CatchUp();
        var (now, set) = (Clock.Running, _alarmsSet);
        while (_alarms.TryPeek(out var alarm, out var when) && when.Due <= now && when.Serial < set)
        {
            _alarms.Dequeue();
            if (alarm.IsCancelled)
            {
                continue;
            }
            if (alarm.Period is { } period)
            {
                _alarms.Enqueue(alarm, (when.Due + period > now ? when.Due + period : now + period, _alarmsSet++));
            }
            if (Do("an alarm", alarm.Action) == CS_ERRNO.ERRNO_CANT_SAVE && alarm.Period == null)
            {
                // Nobody else would do it.
                _alarms.Enqueue(alarm, (now + s_retry, _alarmsSet++));
            }
            DoWhatFollows();
        }
    }
}
