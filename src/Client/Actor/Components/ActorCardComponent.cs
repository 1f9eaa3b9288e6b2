namespace Client;

/// <summary>A general who was called into the fight.</summary>
[Pending]
public class ActorCardComponent : ActorNPCComponent;
