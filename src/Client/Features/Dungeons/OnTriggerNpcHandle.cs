namespace Client;

/// <summary>The hero is near somebody.</summary>
[Pending]
public sealed class OnTriggerNpcHandle : TBaseConditionTriggerHandle<OnTriggerNpcHandle>;
