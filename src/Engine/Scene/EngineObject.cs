namespace Engine;

/// <summary>
/// Whatever the engine can destroy while others still hold it: nodes, components, resources.
/// A destroyed object compares equal to null, and calls on it do nothing.
/// </summary>
public abstract class EngineObject
{
    private static int s_lastId;

    /// <summary>Unique for the run; never reused.</summary>
    public int Id { get; } = Interlocked.Increment(ref s_lastId);

    public bool IsDestroyed { get; private protected set; }

    /// <summary>True for null and for a destroyed object, also when it is only known as <see cref="object"/>.</summary>
    public static bool IsGone(object? thing) => thing is null or EngineObject { IsDestroyed: true };

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || (a is null || a.IsDestroyed) && (b is null || b.IsDestroyed);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);

    public sealed override int GetHashCode() => Id;
}
