namespace Client;

/// <summary>The event alone is enough.</summary>
public sealed class InitCondition : ITriggerCondition
{
    public bool CheckCondition(BaseSceneTrigger sceneTrigger, object? param1, object? param2) =>
        true;
}
