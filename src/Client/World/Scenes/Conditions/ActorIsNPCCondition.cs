namespace Client;

/// <summary>The event is about an ally.</summary>
public sealed class ActorIsNPCCondition : ITriggerCondition
{
    public bool CheckCondition(BaseSceneTrigger sceneTrigger, object? param1, object? param2) =>
        param1 is NPCActor { pointType: PointType.PT_NPC };
}
