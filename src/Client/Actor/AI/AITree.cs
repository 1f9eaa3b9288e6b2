namespace Client;

/// <summary>How a kind of agent decides: states, and the ways between them. All agents of the kind share it.</summary>
public abstract class AITree
{
    /// <summary>Goes from state to state until one has no open way, or a way leads back to one that has had its turn.</summary>
    public abstract void Tick(BaseActorAIAgent agent, ref Position position);

    /// <summary>Where one agent is; state 0 is the start.</summary>
    public record struct Position(int State, bool IsEntered);
}

/// <summary>Written as a table: a row is a state's number, what is done on entering, what in each tick, and its ways in the order of trial.</summary>
/// <param name="start">The first state.</param>
/// <param name="exit">What is done on leaving one of the states.</param>
public sealed class AITree<T>(int start, (int State, Action<T> Act)? exit = null) : AITree, System.Collections.IEnumerable
    where T : BaseActorAIAgent
{
    // A bit for each marks its turn.
    private readonly Row[] _states = new Row[64];

    public void Add(int state, Action<T>? enter, Action<T>? tick, params (Func<T, bool> When, int To)[] ways) => _states[state] = new(enter, tick, ways);

    public System.Collections.IEnumerator GetEnumerator() => _states.GetEnumerator();

    public override void Tick(BaseActorAIAgent agent, ref Position position)
    {
        var self = (T)agent;
        var state = position.State == 0 ? start : position.State;
        for (var seen = 0UL; (seen & (1UL << state)) == 0; state = position.State)
        {
            seen |= 1UL << state;
            var row = _states[state];
            if (!position.IsEntered)
            {
                position = new(state, true);
                row.Enter?.Invoke(self);
            }
            row.Tick?.Invoke(self);
            foreach (var (when, to) in row.Ways)
            {
                if (when(self))
                {
                    if (exit?.State == state)
                    {
                        exit.Value.Act(self);
                    }
                    position = new(to, false);
                    break;
                }
            }
        }
    }

    private sealed record Row(Action<T>? Enter, Action<T>? Tick, (Func<T, bool> When, int To)[] Ways);
}
