namespace Server;

/// <param name="Id">The row of the costume or dye.</param>
public sealed record CostumeWon(Role Role, int Id) : Deed(Role);

/// <summary>A costume was put on, or has come off.</summary>
public sealed record Dressed(Role Role) : Deed(Role);

/// <param name="Steps">How many levels it has gained at once.</param>
public sealed record OrnamentGrown(Role Role, int Id, int Level, int Steps) : Deed(Role);
