namespace Server;

/// <summary>One race among players, from its first sign-up until its room closes. Times are seconds since 1970.</summary>
internal sealed class Heat(Room room, int laps, int signEnd, int start, int end)
{
    public Room Room => room;

    public RaceCourse Course { get; } = new(room.File);

    public int SignEnd => signEnd;

    public int Start => start;

    public int End { get; set; } = end;

    /// <summary>The result is out, and the prizes are paid.</summary>
    public bool IsOver { get; set; }

    /// <summary>The best comes first.</summary>
    public List<Rider> Riders { get; } = [];

    public Rider? Find(Role role) => Riders.Find(rider => rider.Role == role);

    public int RankOf(Rider rider) => Riders.IndexOf(rider) + 1;

    public bool HasFinished(Rider rider) => rider.Passed >= laps * Course.Gates;

    public int LapOf(Rider rider) => (rider.Passed / Course.Gates) + 1;

    /// <summary>Counts a gate. The rider stays behind those who came here before him.</summary>
    public void Pass(Rider rider, int now)
    {
        (rider.Passed, rider.Seconds) = (rider.Passed + 1, now - start);
        Riders.Remove(rider);
        Riders.Insert(Riders.Count(other => other.Passed >= rider.Passed), rider);
    }

    public sealed class Rider(Role role)
    {
        public Role Role => role;

        /// <summary>Gates, in all laps together.</summary>
        public int Passed { get; set; }

        /// <summary>The seconds from the start to the last gate that he passed.</summary>
        public int Seconds { get; set; }

        /// <summary>The rank that he was told last.</summary>
        public int Told { get; set; }

        public HashSet<int> Caught { get; } = [];

        /// <summary>What he holds, by buff.</summary>
        public Dictionary<int, int> Charges { get; } = [];

        /// <summary>What a resident has still to ride.</summary>
        public Queue<Vector2> Way { get; init; } = [];

        /// <summary>A resident's metres a second.</summary>
        public float Pace { get; init; }
    }
}
