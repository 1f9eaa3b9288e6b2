using tarvo_dir;

namespace Server;

/// <summary>
/// The game servers that players may choose from. One process runs them all; their roles never meet. Newcomers are sent to the new one, and so
/// to each other.
/// </summary>
public static class Zones
{
    /// <summary>The logic node of every zone.</summary>
    public const int Node = 1;

    /// <summary>Where newcomers are sent.</summary>
    public const int Newest = 13;

    public static readonly (int Id, string Name, DirServerDesc Kind)[] All =
    [
        (1, "Peach Garden", DirServerDesc.Normal),
        (2, "Hulao Pass", DirServerDesc.Normal),
        (3, "Guandu", DirServerDesc.Normal),
        (4, "Changban Slope", DirServerDesc.Normal),
        (5, "Red Cliffs", DirServerDesc.Normal),
        (6, "Tong Gate", DirServerDesc.Normal),
        (7, "Mount Dingjun", DirServerDesc.Normal),
        (8, "Fan Castle", DirServerDesc.Normal),
        (9, "Yiling", DirServerDesc.Normal),
        (10, "Lu River", DirServerDesc.Normal),
        (11, "Jieting", DirServerDesc.Normal),
        (12, "Wuzhang Plains", DirServerDesc.Normal),
        (Newest, "White Emperor City", DirServerDesc.Recommend),
    ];
}
