namespace Server;

/// <summary>A challenge on the ladder was fought to its end.</summary>
public sealed record ArenaFought(Role Role, bool IsWon) : Deed(Role);
