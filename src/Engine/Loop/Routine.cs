using System.Collections;

namespace Engine;

/// <summary>
/// Work spread over frames, written as an iterator. It belongs to a component and ends with it, silently; a fault ends it alone.
/// Another routine can wait for it.
/// </summary>
public sealed class Routine : Wait
{
    private static readonly List<Routine> s_running = [];
    private static bool s_walking;

    private readonly Component? _owner;
    private readonly string _name;
    private readonly Stack<IEnumerator> _steps = new();
    private Wait? _wait;
    private bool _isOver;
    private int _steppedIn;

    private Routine(Component? owner, IEnumerator steps, string name)
    {
        _owner = owner;
        _name = name;
        _steps.Push(steps);
    }

    public override bool IsOver => _isOver;

    /// <summary>Starts a routine and runs its first step at once. Without an owner it runs to its end.</summary>
    public static Routine Start(Component? owner, IEnumerator steps, string name = "")
    {
        Routine routine = new(owner, steps, name);
        if (owner is not null && (owner.IsDestroyed || !owner.Node.Active))
        {
            routine._isOver = true;
            return routine;
        }
        if (owner is not null)
        {
            owner.RoutineCount++;
        }
        s_running.Add(routine);
        routine.Step();
        return routine;
    }

    public void Stop()
    {
        if (_isOver)
        {
            return;
        }
        _isOver = true;
        if (_owner is not null)
        {
            _owner.RoutineCount--;
        }
        if (!s_walking)
        {
            s_running.Remove(this);
        }
    }

    internal static void Stop(Component owner, string? name)
    {
        for (var i = s_running.Count - 1; i >= 0; i--)
        {
            if (i < s_running.Count && ReferenceEquals(s_running[i]._owner, owner) && (name is null || s_running[i]._name == name))
            {
                s_running[i].Stop();
            }
        }
    }

    /// <summary>Steps every routine whose wait is over; those that wait for the frame's end only then.</summary>
    internal static void StepAll(bool atFrameEnd)
    {
        s_walking = true;
        var count = s_running.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = s_running[i];
            var waitsForEnd = ReferenceEquals(routine._wait, FrameEnd);
            if (!routine._isOver && waitsForEnd == atFrameEnd && routine._steppedIn != Clock.Frame * 2 + (atFrameEnd ? 1 : 0) && routine.CanGoOn())
            {
                routine.Step();
            }
        }
        s_walking = false;
        s_running.RemoveAll(static routine => routine._isOver);
    }

    internal static void Reset() => s_running.Clear();

    private bool CanGoOn()
    {
        try
        {
            return _wait is null || _wait.IsOver;
        }
        catch (Exception fault)
        {
            Fail(fault);
            return false;
        }
    }

    private void Step()
    {
        _steppedIn = Clock.Frame * 2 + (ReferenceEquals(_wait, FrameEnd) ? 1 : 0);
        _wait = null;
        try
        {
            while (!_isOver && _steps.TryPeek(out var steps))
            {
                if (!steps.MoveNext())
                {
                    _steps.Pop();
                    continue;
                }
                if (steps.Current is IEnumerator inner)
                {
                    _steps.Push(inner);
                    continue;
                }
                _wait = steps.Current as Wait;
                return;
            }
        }
        catch (Exception fault)
        {
            Fail(fault);
            return;
        }
        Stop();
    }

    private void Fail(Exception fault)
    {
        Log.Exception(fault, $"routine {_name} of {_owner?.GetType().Name ?? "the engine"}");
        Stop();
    }
}
