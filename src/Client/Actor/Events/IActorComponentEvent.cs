namespace Client;

/// <summary>What an actor's components tell each other. Small values: a handler reads its own copy.</summary>
public interface IActorComponentEvent;
