namespace Server;

/// <summary>A resident is online and stands at its home: once after each start of the server. All the others are made already.</summary>
public sealed record ResidentCame(Role Role, Resident Resident) : Deed(Role);
