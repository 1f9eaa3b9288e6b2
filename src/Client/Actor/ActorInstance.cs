namespace Client;

/// <summary>An actor's model, from the pool of models.</summary>
public sealed class ActorInstance : InstanceObject;
