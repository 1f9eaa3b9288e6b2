namespace Server;

/// <summary>Told of each of the two.</summary>
public sealed record Befriended(Role Role, Role Friend) : Deed(Role);

public sealed record FlowersGiven(Role Role, Role Receiver, int Kind) : Deed(Role);

/// <summary>Told of each of the two.</summary>
public sealed record Married(Role Role, Role Spouse) : Deed(Role);

/// <summary>Told of each of the two, when they are married no more.</summary>
public sealed record Divorced(Role Role, Role Former) : Deed(Role);
