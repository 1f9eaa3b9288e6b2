namespace Client;

/// <summary>A handle of which there is one.</summary>
public abstract class TBaseConditionTriggerHandle<T> : BaseConditionTriggerHandle
    where T : TBaseConditionTriggerHandle<T>, new()
{
    public static T Instance { get; } = new();
}
