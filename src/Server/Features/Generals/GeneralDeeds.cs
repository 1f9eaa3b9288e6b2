namespace Server;

public sealed record GeneralJoined(Role Role, int General) : Deed(Role);

/// <summary>He has read a book, or taken a step towards a star or an awakening.</summary>
public sealed record GeneralGrew(Role Role, int General, int Level, int Star, int Grade) : Deed(Role);
