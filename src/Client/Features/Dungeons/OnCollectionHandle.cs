namespace Client;

/// <summary>The hero is near something to gather.</summary>
[Pending]
public sealed class OnCollectionHandle : TBaseConditionTriggerHandle<OnCollectionHandle>;
