namespace Client;

/// <summary>A monster of a team dungeon is hurt.</summary>
public sealed class OnlineFubenMonsterHpChangeHandle : TBaseConditionTriggerHandle<OnlineFubenMonsterHpChangeHandle>
{
    public override void EventHandler(EEventType eventType, object? param1, object? param2)
    {
        if (Maps.isOnlineleFuben() && State is { } state && DataOf(param1) is { } monster)
        {
            ReactToHealth(param1, Maps.CurrentLevelID, state.m_pass, state.m_batch, monster.m_ID);
        }
    }
}
