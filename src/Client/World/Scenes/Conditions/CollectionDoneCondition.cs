/*
 * Passes for gathered data whose collType equals conditionParam; a text that is no number counts
 * as 0.
 */
namespace Client;

/// <summary>What the row names has been gathered.</summary>
public sealed class CollectionDoneCondition : ITriggerCondition
{
    public bool CheckCondition(BaseSceneTrigger sceneTrigger, object? param1, object? param2) =>
        param1 is TaskCollectionWindow.CollectShowData gathered
        && gathered.collType == (ITriggerCondition.Number(sceneTrigger.resSceneTrigger.conditionParam) ?? 0);
}
