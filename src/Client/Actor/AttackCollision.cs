namespace Client;

/// <summary>What a weapon's blows meet.</summary>
[Pending]
public sealed class AttackCollision : Component;
