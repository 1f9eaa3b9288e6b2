namespace Server;

/// <summary>A title or a rank was won.</summary>
public sealed record TitleWon(Role Role, int Id) : Deed(Role);

/// <summary>A condition of a title asks how many of something a hero has. The feature that knows fills in the count, and changes nothing.</summary>
/// <param name="Kind">The kind of the condition, as in the table.</param>
/// <param name="Least">Its first parameter: mostly the level that counts.</param>
public sealed record TitleCounts(Role Role, int Kind, int Least) : Deed(Role)
{
    public long? Count { get; set; }
}
