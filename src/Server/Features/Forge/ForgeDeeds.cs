namespace Server;

/// <summary>A piece was strengthened so many times, with luck or without, and has this level now.</summary>
public sealed record PieceStrengthened(Role Role, int Id, int Level, int Tries) : Deed(Role);

public sealed record PieceStarred(Role Role, int Id, int Stars) : Deed(Role);

public sealed record PiecePolished(Role Role, int Id) : Deed(Role);

public sealed record PieceMade(Role Role, int Id) : Deed(Role);

public sealed record PiecesSmelted(Role Role, int Count, int SealLevel) : Deed(Role);

public sealed record EpicPartGrown(Role Role, int Part, int Level, int Grade) : Deed(Role);
