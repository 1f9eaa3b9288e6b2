namespace Client;

/// <summary>
/// A stack of ready units that doubles up to a limit. At the limit a fetch gives null unless units that came back meanwhile wait
/// in the reserve. Store only what was fetched.
/// </summary>
public sealed class ObjectPool<T>
    where T : class
{
    private readonly int m_ExpansionLimit;
    private readonly Func<T> m_UnitFactory;
    private readonly Stack<T> _reserve = [];
    private T[] m_Units;
    private int m_UnitPos;
    private int m_WaitCount;

    public ObjectPool(int m_Capacity, int m_ExpansionLimit, Func<T> factory)
    {
        this.m_ExpansionLimit = m_ExpansionLimit;
        m_UnitFactory = factory;
        m_Units = new T[m_Capacity];
        Fill(0);
    }

    public T? Fetch()
    {
        if (m_UnitPos >= m_Units.Length)
        {
            if (m_UnitPos >= m_ExpansionLimit)
            {
                m_WaitCount++;
                return _reserve.TryPop(out var reserved) ? reserved : null;
            }
            var old = m_Units.Length;
            Array.Resize(ref m_Units, Math.Min(m_ExpansionLimit, Math.Max(1, old * 2)));
            Fill(old);
        }
        return m_Units[m_UnitPos++];
    }

    public void Store(T unit)
    {
        if (m_WaitCount > 0)
        {
            m_WaitCount--;
            _reserve.Push(unit);
        }
        else
        {
            m_Units[--m_UnitPos] = unit;
        }
    }

    private void Fill(int from)
    {
        for (var i = from; i < m_Units.Length; i++)
        {
            m_Units[i] = m_UnitFactory();
        }
    }
}
