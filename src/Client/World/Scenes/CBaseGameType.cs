namespace Client;

/// <summary>The rules of a level.</summary>
[Pending]
public abstract class CBaseGameType
{
    /// <summary>How far a level is: its section, and the wave within it. A level advances its own in place: copy it to keep it, or to use it as a key.</summary>
    public sealed record state(int m_pass, int m_batch) : IComparable<state>
    {
        public int m_pass = m_pass, m_batch = m_batch;

        public static bool operator <(state left, state right) => left.CompareTo(right) < 0;

        public static bool operator <=(state left, state right) => left.CompareTo(right) <= 0;

        public static bool operator >(state left, state right) => left.CompareTo(right) > 0;

        public static bool operator >=(state left, state right) => left.CompareTo(right) >= 0;

        public override int GetHashCode() => (m_pass << 10) | m_batch;

        public int CompareTo(state? other) => other == null ? 1 : GetHashCode().CompareTo(other.GetHashCode());
    }
}
