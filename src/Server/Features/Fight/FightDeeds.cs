namespace Server;

/// <summary>A hero has fallen to another hero of the room, by a blow or a buff.</summary>
public sealed record HeroSlain(Visitor Killer, Visitor Victim) : Deed(Killer.Role);

/// <summary>One would have fallen, but stays on his feet: a duellist, or whoever fights where nobody falls.</summary>
public sealed record Outfought(Visitor Visitor, long Victor) : Deed(Visitor.Role);
