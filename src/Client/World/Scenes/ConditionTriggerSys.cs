namespace Client;

/// <summary>What the tables let happen when something happens in a level.</summary>
[Pending]
[RegisterSystem(typeof(ConditionTriggerSys), isInitNeed: false)]
public sealed class ConditionTriggerSys : TCoreSystem<ConditionTriggerSys>
{
    public void ResetTriggers() { }
}
