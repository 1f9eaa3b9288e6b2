namespace Client;

/// <summary>What a creature that is no player does at birth and death, and when it is chosen.</summary>
[Pending]
public partial class ActorNPCComponent : ActorCreatureComponent;
