namespace Client;

/// <summary>A monster of a story phase is hurt.</summary>
public sealed class SinglePlotMonsterHpChangeHandle : TBaseConditionTriggerHandle<SinglePlotMonsterHpChangeHandle>
{
    public override void EventHandler(EEventType eventType, object? param1, object? param2)
    {
        if (Maps.isSinglePlot() && DataOf(param1) is { } monster)
        {
            ReactToHealth(param1, Maps.CurrentMapID, monster.m_ID);
        }
    }
}
