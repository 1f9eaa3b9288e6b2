namespace Server;

/// <summary>Somebody has joined a team, or founded it.</summary>
public sealed record TeamJoined(Role Role, Team Team) : Deed(Role);

/// <param name="Team">As it is without the role; it has no members if it is no more.</param>
public sealed record TeamLeft(Role Role, Team Team) : Deed(Role);

/// <summary>The role leads the team from now on.</summary>
public sealed record LeadTaken(Role Role, Team Team) : Deed(Role);
