namespace Server;

/// <summary>A series of wings was unlocked, or has gained a star.</summary>
public sealed record WingGrew(Role Role, WingInfo Wing) : Deed(Role);
