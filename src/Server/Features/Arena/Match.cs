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

    /// <summary>The last blow has fallen, but not everybody has seen it yet.</summary>
    public bool IsDecided => GoalsOf(true) >= falls || GoalsOf(false) >= falls;

    /// <summary>When both sides were last there.</summary>
    public int MetAt { get; set; }

    /// <summary>Who waits alone knows how long.</summary>
    public bool IsWaitTold { get; set; }

    /// <summary>True if the left side has given up, false if the right one has.</summary>
    public bool? HasLeftGivenUp { get; set; }

    /// <summary>It has begun, with a stand-in for whoever had not come.</summary>
    public bool IsFilled { get; set; }

    /// <summary>The players who still take part.</summary>
    public IEnumerable<Fighter> Players => Fighters.Where(fighter => !fighter.HasGone && !fighter.Role.IsUnowned);

    /// <summary>Null for who takes no part any more.</summary>
    public Fighter? Find(Role role) => Fighters.Find(fighter => fighter.Role == role && !fighter.HasGone);

    /// <summary>Who fights on a side or has fought there. Stand-ins count only while they are needed.</summary>
    public IEnumerable<Fighter> SideOf(bool isLeft) =>
        Fighters.Where(fighter => fighter.IsLeft == isLeft && fighter.StandIn == null && (fighter.HasTakenPart || !fighter.HasGone));

    /// <summary>How often the other side has fallen. If it has given up, no more is needed.</summary>
    public int GoalsOf(bool isLeft) =>
        HasLeftGivenUp == !isLeft ? falls : Fighters.Where(fighter => fighter.IsLeft != isLeft).Sum(fighter => fighter.Falls);

    public sealed class Fighter(Role role, bool isLeft)
    {
        public Role Role => role;

        public bool IsLeft => isLeft;

        public int Kills { get; set; }

        public int Falls { get; set; }

        /// <summary>He is in the yard, or was when his line was lost.</summary>
        public bool HasCome { get; set; }

        /// <summary>He has been in the yard, and so has a share in how it ends.</summary>
        public bool HasTakenPart { get; set; }

        /// <summary>Who fights in his place until he comes.</summary>
        public Fighter? StandIn { get; set; }

        /// <summary>He has left his side. What he did still counts.</summary>
        public bool HasGone { get; set; }
    }
}
