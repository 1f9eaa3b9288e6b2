namespace Client;

/// <summary>The event has the row's pass and batch, if it names both.</summary>
public sealed class CheckNumEventArgs2Condition : ITriggerCondition
{
    public bool CheckCondition(BaseSceneTrigger sceneTrigger, object? param1, object? param2) =>
        sceneTrigger.resSceneTrigger.conditionParam.Split(';') is not [var pass, var batch]
        || ((ITriggerCondition.Number(pass) ?? 0).Equals(param1) && (ITriggerCondition.Number(batch) ?? 0).Equals(param2));
}
