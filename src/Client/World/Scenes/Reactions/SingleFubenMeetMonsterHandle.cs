namespace Client;

/// <summary>A monster of a dungeon appears.</summary>
public sealed class SingleFubenMeetMonsterHandle : TBaseConditionTriggerHandle<SingleFubenMeetMonsterHandle>
{
    public override void EventHandler(EEventType eventType, object? param1, object? param2)
    {
        if (Maps.isSingleFuben() && State is { } state && DataOf(param1) is { } monster)
        {
            React(param1, Maps.CurrentMapID, state.m_pass, state.m_batch, monster.m_ID);
        }
    }
}
