namespace Client;

/// <summary>Does the work of a transition before the state changes; false keeps the state and lets the next transition try.</summary>
public delegate bool TransferStateBaseTransfer<T>(T curState, TransferStateInput input, T dstState);

/// <summary>Called after each change of state, a change to the same state included.</summary>
public delegate void StateTransfer<T>(T curState, T dstState);

/// <summary>
/// The state machine of the network layer. Transitions are registered for a state, or for all, and taken when a matching input is
/// fed. What is fed while a transition runs waits for its end. To be fed from one thread.
/// </summary>
public sealed class TransferState<T>(T initState, IEqualityComparer<T>? iquipaty = null)
    where T : notnull
{
    private readonly Dictionary<T, List<TransferStateEntry<T>>> m_map = new(iquipaty);
    private readonly List<TransferStateEntry<T>> m_allList = [];
    private readonly Queue<TransferStateInput> m_delayInputs = new();
    private bool m_inTransfer;

    public T m_curState = initState;
    public StateTransfer<T>? m_transfer;

    public static bool operator ==(TransferState<T>? machine, T state) => machine is not null && machine.IsIn(state);

    public static bool operator !=(TransferState<T>? machine, T state) => !(machine == state);

    public void addTransfer(T curState, TransferStateInput? input, T dstState, TransferStateBaseTransfer<T>? transfer = null)
    {
        if (!m_map.TryGetValue(curState, out var list))
        {
            m_map.Add(curState, list = []);
        }
        list.Add(new(input, dstState, transfer));
    }

    /// <summary>Adds a transition for every state. It is tried after those of the state itself.</summary>
    public void addTransferAll(TransferStateInput? input, T dstState, TransferStateBaseTransfer<T>? transfer = null) =>
        m_allList.Add(new(input, dstState, transfer));

    public void InputData(TransferStateInput input)
    {
        if (m_inTransfer)
        {
            m_delayInputs.Enqueue(input);
            return;
        }
        m_inTransfer = true;
        try
        {
            if (!m_map.TryGetValue(m_curState, out var own) || !TryTransfer(own, input))
            {
                TryTransfer(m_allList, input);
            }
        }
        finally
        {
            m_inTransfer = false;
            if (m_delayInputs.TryDequeue(out var next))
            {
                InputData(next);
            }
        }
    }

    public void clearDelayInput() => m_delayInputs.Clear();

    public override bool Equals(object? o) => o is TransferState<T> other && IsIn(other.m_curState);

    public override int GetHashCode() => m_curState.GetHashCode();

    private bool IsIn(T state) => m_map.Comparer.Equals(m_curState, state);

    private bool TryTransfer(List<TransferStateEntry<T>> entries, TransferStateInput input)
    {
        foreach (var entry in entries)
        {
            if ((entry.input == null || entry.input.Equals(input))
                && (entry.transfer == null || entry.transfer(m_curState, input, entry.dstState)))
            {
                var left = m_curState;
                m_curState = entry.dstState;
                m_transfer?.Invoke(left, entry.dstState);
                return true;
            }
        }
        return false;
    }
}
