namespace Server;

/// <summary>
/// Something in memory to which each feature may add a class of its own. None of it is stored, and an action that fails takes its changes back.
/// </summary>
public abstract class Parts
{
    private static int s_kinds;

    /// <summary>By the number of their class, with the action that has last kept them.</summary>
    private (object? Part, long KeptBy)[] _parts = [];

    private protected abstract World World { get; }

    public T Part<T>() where T : class, new()
    {
        if (_parts.Length <= Kind<T>.Number)
        {
            Array.Resize(ref _parts, Kind<T>.Number + 1);
        }
        ref var slot = ref _parts[Kind<T>.Number];
        var (part, world) = ((T)(slot.Part ??= new T()), World);
        if (slot.KeptBy != world.ActionNumber && !world.HasStumbled)
        {
            slot.KeptBy = world.ActionNumber;
            world.Keep(part);
        }
        return part;
    }

    private static class Kind<T>
    {
        public static readonly int Number = Interlocked.Increment(ref s_kinds) - 1;
    }
}
