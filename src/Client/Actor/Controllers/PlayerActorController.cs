namespace Client;

/// <summary>The controller on players' models.</summary>
public sealed class PlayerActorController : ActorController;
