namespace Client;

/// <summary>A monster of a team dungeon appears.</summary>
public sealed class OnlineFubenMeetMonsterHandle : TBaseConditionTriggerHandle<OnlineFubenMeetMonsterHandle>
{
    public override void EventHandler(EEventType eventType, object? param1, object? param2)
    {
        if (Maps.isOnlineleFuben() && State is { } state && DataOf(param1) is { } monster)
        {
            React(param1, Maps.CurrentLevelID, state.m_pass, state.m_batch, monster.m_ID);
        }
    }
}
