namespace Client;

/// <summary>The hero has entered a dungeon.</summary>
public sealed class EnterSingleFubenHandle : TBaseConditionTriggerHandle<EnterSingleFubenHandle>
{
    public override void EventHandler(EEventType eventType, object? param1, object? param2) => React(null, Maps.CurrentMapID);
}
