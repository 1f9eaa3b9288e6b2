namespace Server;

/// <summary>One tournament, from its first sign-up until its last room closes. It lives in memory. Times are seconds since 1970.</summary>
internal sealed class Cup(Zone zone, int kind, int series, CupTimes times)
{
    public enum Stage
    {
        Gathering,
        Melee,
        Duels,

        /// <summary>The last duel is over, and the results are still to come.</summary>
        Decided,
        Over,
    }

    public Zone Zone => zone;

    /// <summary>1 for the kings of weapons, 2 for a general's hand.</summary>
    public int Kind => kind;

    /// <summary>The kind of weapon or the general.</summary>
    public int Series => series;

    public CupTimes Times => times;

    public List<Entrant> Entrants { get; } = [];

    public Stage Now { get; set; }

    /// <summary>When the cup came to its present stage, or to its present turn.</summary>
    public int Since { get; set; }

    public required Room Room { get; set; }

    /// <summary>The turn of the melee, from 1 on; or of the duels, from the first down to 1.</summary>
    public int Turn { get; set; }

    /// <summary>How often the camps of this turn have been mixed.</summary>
    public int Mixed { get; set; }

    /// <summary>The first turn of the duels; without a melee it is a later one.</summary>
    public int FirstDuels { get; set; } = Bracket.Turns;

    public bool IsShort { get; set; }

    public Bracket Bracket { get; } = new();

    /// <summary>The best first; among equals, who has come first.</summary>
    public List<Entrant> Ranking => [.. Entrants.OrderByDescending(entrant => entrant.Score)];

    public int DuelsBegin => IsShort ? times.SignUpEnd : times.MeleeEnd;

    public int TurnBegins => DuelsBegin + ((FirstDuels - Turn) * times.DuelTurn);

    public int FightBegins => TurnBegins + times.DuelWait;

    public int TurnEnds => TurnBegins + times.DuelTurn;

    public int LastTurnEnds => DuelsBegin + (FirstDuels * times.DuelTurn);

    /// <summary>Counted from the end of the last duel.</summary>
    public int ResultsAt => Since + times.AfterDuels;

    public Entrant? Find(long role) => Entrants.Find(entrant => entrant.Role.Id == role);

    public sealed class Entrant(Role role)
    {
        public Role Role => role;

        /// <summary>Ten for each whom he has felled, and as much for all the health that makes one.</summary>
        public int Score => (Kills * 10) + (int)(Harm * 10);

        public int Kills { get; set; }

        /// <summary>The health that he has taken, as shares of whole heroes.</summary>
        public double Harm { get; set; }

        /// <summary>1 or 2; 0 while nobody fights.</summary>
        public int Camp { get; set; }

        /// <summary>What a resident is told to do.</summary>
        public Orders? Orders { get; set; }

        /// <summary>He does not wait for the results. They come to him by letter.</summary>
        public bool HasGone { get; set; }

        /// <summary>When he may fight again; 0 while he does.</summary>
        public int FelledUntil { get; set; }
    }
}
