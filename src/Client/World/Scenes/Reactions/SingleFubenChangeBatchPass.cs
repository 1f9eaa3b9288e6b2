namespace Client;

/// <summary>A dungeon or a mystery level has moved on.</summary>
public sealed class SingleFubenChangeBatchPass : TBaseConditionTriggerHandle<SingleFubenChangeBatchPass>
{
    public override void EventHandler(EEventType eventType, object? param1, object? param2)
    {
        if ((Maps.isSingleFuben() || Maps.isMystery()) && State is { } state)
        {
            React(null, Maps.CurrentLevelID, state.m_pass, state.m_batch);
        }
    }
}
