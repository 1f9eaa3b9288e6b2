namespace Client;

/// <summary>A monster of a dungeon is hurt.</summary>
public sealed class SingleFubenMonsterHpChangeHandle : TBaseConditionTriggerHandle<SingleFubenMonsterHpChangeHandle>
{
    public override void EventHandler(EEventType eventType, object? param1, object? param2)
    {
        if (Maps.isSingleFuben() && State is { } state && DataOf(param1) is { } monster)
        {
            ReactToHealth(param1, Maps.CurrentMapID, state.m_pass, state.m_batch, monster.m_ID);
        }
    }
}
