namespace Client;

/// <summary>The rules of a level.</summary>
[Pending]
public abstract class CBaseGameType
{
    /// <summary>How far a level is: its section, and the wave within it.</summary>
    public readonly record struct state(int m_pass, int m_batch) : IComparable<state>
    {
        public int CompareTo(state other) => m_pass != other.m_pass ? m_pass.CompareTo(other.m_pass) : m_batch.CompareTo(other.m_batch);
    }
}
