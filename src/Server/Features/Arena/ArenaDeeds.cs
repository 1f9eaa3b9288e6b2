namespace Server;

/// <summary>A hero has fallen to another hero of the room, by a blow or a buff.</summary>
public sealed record HeroSlain(Visitor Killer, Visitor Victim) : Deed(Killer.Role);

/// <summary>A duellist would have fallen.</summary>
public sealed record Outfought(Visitor Visitor) : Deed(Visitor.Role);

/// <summary>A challenge on the ladder was fought to its end.</summary>
public sealed record ArenaFought(Role Role, bool IsWon) : Deed(Role);
