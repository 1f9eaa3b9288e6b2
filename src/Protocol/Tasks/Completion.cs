namespace Protocol;

/// <summary>The values of a task's column "completeType", and what its two parameters mean.</summary>
public static class Completion
{
    /// <summary>Reach the level that "completeTimes" names.</summary>
    public const int Level = 2;

    /// <summary>Win the dungeon 1; 0 stands for any.</summary>
    public const int Dungeon = 17;

    /// <summary>Be there between the times of day 1 and 2, written as HHMM.</summary>
    public const int TimeWindow = 18;
    public const int MonthCard = 19;

    /// <summary>Put on a piece of equipment in the slot 1.</summary>
    public const int Wear = 58;

    /// <summary>Spend the item 1.</summary>
    public const int Spend = 61;

    /// <summary>Hear the plot 1 from the townsman 2.</summary>
    public const int Talk = 62;

    /// <summary>Done as it begins; then the plot 2 is told.</summary>
    public const int Story = 64;

    /// <summary>Gather the kind 1 at the points of kind 2.</summary>
    public const int Gather = 80;

    /// <summary>Beat the monster 1 in the open.</summary>
    public const int Kill = 82;
    public const int HeldBack = 83;

    /// <summary>Hand over the item 1.</summary>
    public const int Supply = 84;

    /// <summary>Done as soon as it is taken from its townsman.</summary>
    public const int Visit = 85;

    /// <summary>Hand in the tasks that name it as their parent.</summary>
    public const int Parent = 86;

    /// <summary>Never shown nor handed in: it lasts until the task 1 is, and so long somebody stays who came with it.</summary>
    public const int Hidden = 87;
    public const int Unoffered = 88;

    /// <summary>Beat the monster 2 in the open.</summary>
    public const int Hunt = 89;
    public const int Quiz = 90;
    public const int GuildEscort = 91;

    /// <summary>Fly along the route 1.</summary>
    public const int Sightseeing = 92;
    public const int SoloEscort = 93;
    public const int Shopping = 94;

    /// <summary>Lead the figure of monster 1 to who takes the task back.</summary>
    public const int Escort = 95;

    /// <summary>Use the item 1 before who takes the task back; with 2 set to 1 it is a weapon.</summary>
    public const int UseItem = 96;

    /// <summary>Hand in the main tasks of the chapter 1.</summary>
    public const int Chapter = 97;

    /// <summary>Hand in the task 1.</summary>
    public const int HandIn = 98;

    /// <summary>Win the story phase 1.</summary>
    public const int Phase = 100;
    public const int TeamDungeon = 101;
    public const int TeamDungeonGoal = 102;

    /// <summary>Answer a question of the couple's quiz.</summary>
    public const int CoupleQuiz = 107;
    public const int SingleRace = 618;
    public const int SingleBattle = 619;
    public const int RealmCount = 707;

    /// <summary>Have won so many of the challenges of kind 1, whenever that was.</summary>
    public const int Challenges = 1501;

    /// <summary>Beat the hero's double of row 1.</summary>
    public const int Duel = 1803;
}
