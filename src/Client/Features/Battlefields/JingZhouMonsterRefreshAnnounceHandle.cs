namespace Client;

/// <summary>Announces the monsters of a battlefield.</summary>
[Pending]
public sealed class JingZhouMonsterRefreshAnnounceHandle : TBaseConditionTriggerHandle<JingZhouMonsterRefreshAnnounceHandle>;
