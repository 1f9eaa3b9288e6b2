/*
 * Passes only for an int first parameter equal to conditionParam; text that is no number matches
 * nothing.
 */
namespace Client;

/// <summary>The event has the row's number.</summary>
public sealed class CheckParam1IntCondition : ITriggerCondition
{
    public bool CheckCondition(BaseSceneTrigger sceneTrigger, object? param1, object? param2) =>
        param1 is int number && number == ITriggerCondition.Number(sceneTrigger.resSceneTrigger.conditionParam);
}
