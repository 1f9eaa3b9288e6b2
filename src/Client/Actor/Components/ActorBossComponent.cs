namespace Client;

/// <summary>A boss.</summary>
[Pending]
public class ActorBossComponent : ActorNPCComponent;
