namespace Client;

/// <summary>The hero has entered a team dungeon.</summary>
public sealed class EnterOnlineFubenHandle : TBaseConditionTriggerHandle<EnterOnlineFubenHandle>
{
    public override void EventHandler(EEventType eventType, object? param1, object? param2) => React(null, Maps.CurrentLevelID);
}
