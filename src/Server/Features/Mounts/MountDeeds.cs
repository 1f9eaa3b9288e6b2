namespace Server;

/// <summary>A mount was summoned for good, or has grown in any way.</summary>
public sealed record MountGrew(Role Role, MountInfo Mount) : Deed(Role);
