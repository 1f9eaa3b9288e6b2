namespace Server;

/// <summary>
/// A list of the best is made. Whoever keeps what it goes by fills that into the hero's line, and changes nothing; a hero whose line stays
/// empty is not listed.
/// </summary>
public sealed record Ranked(Role Role, RankEnum Kind, RankInfo Info) : Deed(Role);
