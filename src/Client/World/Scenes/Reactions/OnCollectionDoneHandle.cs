namespace Client;

/// <summary>All of a kind has been gathered in a dungeon.</summary>
public sealed class OnCollectionDoneHandle : TBaseConditionTriggerHandle<OnCollectionDoneHandle>
{
    public override void EventHandler(EEventType eventType, object? param1, object? param2)
    {
        if (Maps.isSingleFuben() && State is { } state && param1 is TaskCollectionWindow.CollectShowData gathered)
        {
            React(null, Maps.CurrentMapID, state.m_pass, state.m_batch, gathered.collType);
        }
    }
}
