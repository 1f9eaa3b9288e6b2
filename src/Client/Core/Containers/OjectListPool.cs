namespace Client;

/// <summary>An unbounded stack of units that makes a new one when it is empty.</summary>
public sealed class OjectListPool<T>(int m_ExpansionLimit, Func<T> factory)
{
    private readonly Stack<T> m_Units = [];

    public T Fetch() => m_Units.TryPop(out var unit) ? unit : factory();

    public void Store(T unit)
    {
        if (m_Units.Count > m_ExpansionLimit)
        {
            Log.Error("stack count out limit");
        }
        m_Units.Push(unit);
    }

    public void Clear() => m_Units.Clear();
}
