using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>An action is all or nothing: its changed states are stored together and its pushes sent, or all of it is forgotten.</summary>
public sealed partial class World
{
    /// <summary>Features that answer each change of a sum with another would go on for ever.</summary>
    private const int MostRounds = 20;

    private readonly List<State> _touched = [];

    /// <summary>Things with a copy of what they were, and actions without one.</summary>
    private readonly List<(object Thing, object? Before)> _onUndo = [];

    private readonly List<Action> _onCommit = [];
    private readonly Queue<Action> _following = [];
    private bool _isActing;
    private Role? _summed;

    /// <summary>The number of the present action, or of the last one.</summary>
    internal long ActionNumber { get; private set; }

    /// <summary>The roles whose attributes the present action may have changed.</summary>
    internal List<Role> Unsummed { get; } = [];

    /// <summary>Takes back a change in memory, like <see cref="Keep"/>, which costs more: for what happens many times a second.</summary>
    public void OnUndo(Action undo)
    {
        if (_isActing)
        {
            _onUndo.Add((undo, null));
        }
    }

    /// <summary>Does something as an action of its own, once the present one is stored and answered; never if that is refused.</summary>
    public void Later(Action action) => Afterwards(() => Try("what follows an action", action));

    internal void LaterEach(Action<Feature> call) => Afterwards(() => Each(call));

    internal void Each(Action<Feature> call) => Array.ForEach(Features.All, feature => Try(feature.GetType().Name, () => call(feature)));

    internal bool Try(string what, Action action) => Do(what, action) == CS_ERRNO.COMMON_SUCCESS;

    /// <summary>An action that nobody has asked for, and whose refusal only the log learns of.</summary>
    internal CS_ERRNO Do(string what, Action action) => Do(what, () =>
    {
        try
        {
            action();
            return Answer.Done;
        }
        catch (Refusal refusal)
        {
            Log($"{what} is refused: {refusal.Message}");
            throw;
        }
    }).Error;

    /// <summary>Carries out an action; one that ends in an error is undone.</summary>
    /// <param name="beforeCommit">Writes what must be stored with a success.</param>
    internal Answer Do(string what, Func<Answer> action, Action<Answer>? beforeCommit = null)
    {
        if (_isActing)
        {
            throw new InvalidOperationException($"{what} begins inside another action");
        }
        _isActing = true;
        ActionNumber++;
        Answer answer;
        try
        {
            answer = action();
            if (answer.Body is { } body)
            {
                answer = answer with { Body = Link.Encode(body) };
            }
            if (answer.Error == CS_ERRNO.COMMON_SUCCESS)
            {
                Settle();
                beforeCommit?.Invoke(answer);
                Store.Commit();
            }
        }
        catch (Refusal refusal)
        {
            answer = refusal.Answer;
        }
        catch (SqliteException fault) when (DatabaseFile.IsFolderTrouble(fault))
        {
            Fault($"{what} can't be stored: {fault.Message}");
            answer = CS_ERRNO.ERRNO_CANT_SAVE;
        }
        catch (Exception fault)
        {
            Fault($"{what}: {fault}");
            answer = CS_ERRNO.COMMON_DISPATCHER_PCALL_ERROR;
        }
        End(answer.Error == CS_ERRNO.COMMON_SUCCESS);
        return answer;
    }

    internal void DoWhatFollows()
    {
        while (_following.TryDequeue(out var action))
        {
            action();
        }
    }

    internal void Touch(State state)
    {
        if (!_isActing)
        {
            throw new InvalidOperationException("States are used inside actions only.");
        }
        if (state.Owner == _summed)
        {
            state.IsSummed = true;
        }
        else if (!state.IsTouched)
        {
            state.IsTouched = true;
            _touched.Add(state);
        }
    }

    internal Attributes Sum(Role role)
    {
        var (sum, outer) = (new Attributes(), _summed);
        _summed = role;
        try
        {
            Array.ForEach(Features.All, feature => feature.Sum(role, sum));
        }
        finally
        {
            _summed = outer;
        }
        return sum;
    }

    internal void Push(Session? session, Link? link, CS_CMD command, SCPackageBody? body)
    {
        if (session?.Hear is { } hear && session.Cares?.Invoke(command) != false)
        {
            var bytes = body == null ? null : Link.Encode(body).data;
            Later(() => hear(command, bytes == null ? null : Wire.Decode<SCPackageBody>(bytes)));
        }
        else if (link != null)
        {
            var push = Message.Push(command, body);
            OnCommit(() => link.Send(push));
        }
    }

    /// <summary>Keeps it too, for the case that the player's line is down.</summary>
    internal void PushOnce(Role role, CS_CMD command, SCPackageBody? body, int? seconds)
    {
        var push = Message.Push(command, body);
        OnCommit(() =>
        {
            var serial = role.Told.Add(push, seconds);
            role.Session?.Logic?.Send(push, serial);
        });
    }

    private void Afterwards(Action step) => OnCommit(() => _following.Enqueue(step));

    private void OnCommit(Action step)
    {
        if (_isActing)
        {
            _onCommit.Add(step);
        }
        else
        {
            step();
        }
    }

    /// <summary>Writes the changed states, and sums up anew where they count in attributes.</summary>
    private void Settle()
    {
        for (int written = 0, round = 0; written < _touched.Count || Unsummed.Count > 0; round++)
        {
            if (round == MostRounds)
            {
                throw new InvalidOperationException("The attributes do not come to rest.");
            }
            for (; written < _touched.Count; written++)
            {
                if (_touched[written].Write() && _touched[written] is { IsSummed: true, Owner: Role role })
                {
                    role.SumAnew();
                }
            }
            Role[] roles = [.. Unsummed];
            Unsummed.Clear();
            Array.ForEach(roles, role => role.SettleSum());
        }
    }

    private void End(bool isStored)
    {
        _isActing = false;
        if (isStored)
        {
            _onCommit.ForEach(step => step());
        }
        else
        {
            Store.Rollback();
            _touched.ForEach(state => state.Forget());
            _onUndo.Reverse();
            _onUndo.ForEach(TakeBack);
        }
        _kept.Clear();
        HasStumbled = false;
        _touched.Clear();
        _onUndo.Clear();
        _onCommit.Clear();
        Unsummed.Clear();
    }
}
