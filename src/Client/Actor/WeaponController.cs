namespace Client;

/// <summary>A weapon that moves by itself.</summary>
[Pending]
public sealed class WeaponController : Component;
