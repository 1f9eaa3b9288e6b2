namespace Client;

/// <summary>The hero has entered a story phase.</summary>
public sealed class EnterSinglePlotHandle : TBaseConditionTriggerHandle<EnterSinglePlotHandle>
{
    public override void EventHandler(EEventType eventType, object? param1, object? param2) => React(null, Maps.CurrentMapID);
}
