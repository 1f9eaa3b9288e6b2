namespace Server;

/// <summary>
/// Something that a role has done or met with. Whoever knows of it calls <see cref="World.Tell"/>; whoever cares has a method marked
/// <see cref="HearsAttribute"/>. A feature declares its own deeds in its folder.
/// </summary>
public abstract record Deed(Role Role);

/// <param name="Monster">The row of the monster.</param>
public sealed record Killed(Role Role, int Monster, int Count = 1) : Deed(Role);

/// <param name="Dungeon">The row of the level.</param>
public sealed record DungeonWon(Role Role, int Dungeon, int Stars = 0) : Deed(Role);

public sealed record Gained(Role Role, int Id, long Count, int Source) : Deed(Role);

public sealed record Spent(Role Role, int Id, long Count, int Source) : Deed(Role);

public sealed record Renamed(Role Role, string Before) : Deed(Role);

/// <summary>Told at the end of the action that has changed the sum.</summary>
public sealed record AttributesChanged(Role Role, Attributes Before, Attributes After) : Deed(Role);

/// <summary>The client is back after a lost connection. It has missed pushes, and does not ask for its start data again.</summary>
public sealed record Reconnected(Role Role) : Deed(Role);

/// <summary>
/// The player has signed out, or his line was lost for so long that others no longer wait for him. It is told once, at the latest when he signs
/// in anew. Who has lost his line for a moment has not gone.
/// </summary>
public sealed record SignedOut(Role Role) : Deed(Role);

/// <summary>The player signs in anew, and may never have heard the last that was pushed to him: his line was dead, and nobody knew.</summary>
internal sealed record SignedInAnew(Role Role, List<Message> Unheard) : Deed(Role);
