namespace Client;

/// <summary>The states of a machine; one comes into being when it is first named.</summary>
public sealed class StateDictionary<TState, TEvent>(IFactory<TState, TEvent> factory)
    where TState : notnull
{
    private readonly Dictionary<TState, IInnerState<TState, TEvent>> dict = [];

    public IInnerState<TState, TEvent> this[TState stateId]
    {
        get
        {
            if (!dict.TryGetValue(stateId, out var state))
            {
                dict.Add(stateId, state = factory.Create(stateId));
            }
            return state;
        }
    }
}
