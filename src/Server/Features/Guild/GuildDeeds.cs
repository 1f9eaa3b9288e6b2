namespace Server;

public sealed record GuildJoined(Role Role, Guild Guild) : Deed(Role);

/// <summary>He has left, was sent away, or the guild is no more.</summary>
public sealed record GuildLeft(Role Role, Guild Guild) : Deed(Role);

/// <summary>Somebody has applied to a guild, and waits for an officer.</summary>
public sealed record GuildApplied(Role Role, Guild Guild) : Deed(Role);

/// <summary>An officer has called for members.</summary>
public sealed record GuildCalled(Role Role, Guild Guild) : Deed(Role);

public sealed record GuildDonated(Role Role, int Gift) : Deed(Role);

public sealed record GuildDieThrown(Role Role, int Number) : Deed(Role);

public sealed record GuildDrilled(Role Role, Role Partner) : Deed(Role);

public sealed record GuildTaskDone(Role Role, int Task) : Deed(Role);

public sealed record GuildHelpWanted(Role Role, int Task) : Deed(Role);
