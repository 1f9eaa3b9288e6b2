namespace Client;

/// <summary>A monster of a story phase has died.</summary>
public sealed class SinglePlotMonsterDeadHandle : TBaseConditionTriggerHandle<SinglePlotMonsterDeadHandle>
{
    public override void EventHandler(EEventType eventType, object? param1, object? param2)
    {
        if (Maps.isSinglePlot() && DataOf(param1) is { } monster)
        {
            React(param1, Maps.CurrentMapID, monster.m_ID);
        }
    }
}
