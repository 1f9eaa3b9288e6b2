namespace Client;

/// <summary>Drives one effect on its way.</summary>
[Pending]
public sealed class ActorEffectController : Component;
