namespace Client;

/// <summary>The event names what the row names.</summary>
public sealed class CheckNameCondition : ITriggerCondition
{
    public bool CheckCondition(BaseSceneTrigger sceneTrigger, object? param1, object? param2) =>
        param1 is string name && name == sceneTrigger.resSceneTrigger.conditionParam;
}
