namespace Protocol;

/// <summary>The values of a task's column "type".</summary>
public static class TaskKind
{
    public const int Side = 1;
    public const int Daily = 2;
    public const int Main = 4;

    /// <summary>A chain of steps, of which one is under way at a time.</summary>
    public const int Loop = 6;
    public const int LoopStep = 7;
    public const int Collection = 8;

    /// <summary>The head of a guild's tasks; the panel's entries for activities have this kind too.</summary>
    public const int GuildMain = 9;
    public const int Guild = 10;
    public const int Chapter = 13;
    public const int AtOnce = 14;
    public const int ClearEvil = 15;

    /// <summary>A goal of a plan in stages; no list of tasks shows it.</summary>
    public const int Plan = 16;

    public const int Realm = 18;
}
