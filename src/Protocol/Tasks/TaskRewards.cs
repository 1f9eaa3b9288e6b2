namespace Protocol;

/// <summary>A task whose first reward line has a "numFix" is paid by the hero's level, from the tables of the kind that this number stands for.</summary>
public static class TaskRewards
{
    /// <summary>The "numFix" of the week's steps.</summary>
    public const int Weekly = 10;

    public static int KindOf(int numFix) => numFix switch
    {
        5 => 1,
        6 => 4,
        7 => 2,
        8 or 9 => 3,
        Weekly => 6,
        11 => 5,
        12 => 7,
        13 => 8,
        14 => 9,
        _ => numFix,
    };
}
