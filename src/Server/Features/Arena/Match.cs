namespace Server;

/// <summary>One match, from its draw until its room closes. Times are seconds since 1970.</summary>
internal sealed class Match(Room room, int falls, int begins, int ends)
{
    public Room Room => room;

    /// <summary>How many falls of the other side win the match.</summary>
    public int Falls => falls;

    public int Begins => begins;

    public int Ends => ends;

    public List<Fighter> Fighters { get; } = [];

    public bool IsOver { get; set; }

    public Fighter? Find(Role role) => Fighters.Find(fighter => fighter.Role == role);

    /// <summary>How often the other side has fallen.</summary>
    public int GoalsOf(bool isLeft) => Fighters.Where(fighter => fighter.IsLeft != isLeft).Sum(fighter => fighter.Falls);

    public sealed class Fighter(Role role, bool isLeft)
    {
        public Role Role => role;

        public bool IsLeft => isLeft;

        public int Kills { get; set; }

        public int Falls { get; set; }
    }
}
