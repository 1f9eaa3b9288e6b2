namespace Client;

/// <summary>A team dungeon has moved on.</summary>
public sealed class OnlineFubenChangeBatchPass : TBaseConditionTriggerHandle<OnlineFubenChangeBatchPass>
{
    public override void EventHandler(EEventType eventType, object? param1, object? param2)
    {
        if (Maps.isOnlineleFuben() && State is { } state)
        {
            React(null, Maps.CurrentLevelID, state.m_pass, state.m_batch);
        }
    }
}
