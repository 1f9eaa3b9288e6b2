namespace Client;

/// <summary>The event has the row's number; none, or 0, stands for any.</summary>
public sealed class CheckParamIsZeroOrEqualsCondition : ITriggerCondition
{
    public bool CheckCondition(BaseSceneTrigger sceneTrigger, object? param1, object? param2) =>
        string.IsNullOrEmpty(sceneTrigger.resSceneTrigger.conditionParam)
        || (param1 is int number && ITriggerCondition.Number(sceneTrigger.resSceneTrigger.conditionParam) is { } wanted && (wanted == 0 || wanted == number));
}
