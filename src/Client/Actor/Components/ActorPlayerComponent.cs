namespace Client;

/// <summary>A player's cooldowns.</summary>
[Pending]
public sealed class ActorPlayerComponent : ActorCreatureComponent;
