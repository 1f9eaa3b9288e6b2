namespace Server;

/// <summary>Two sides in a room of their own, until the time is up. It lives in memory.</summary>
internal sealed class Battle(Room room, int kind, int begins, int ends)
{
    public Room Room => room;

    /// <summary>The kind of battle, as in the client's JingZhouBattleType: 0 for everybody, 1 between guilds.</summary>
    public int Kind => kind;

    /// <summary>The camps open; seconds since 1970, as <see cref="Ends"/>.</summary>
    public int Begins => begins;

    public int Ends { get; set; } = ends;

    /// <summary>Nothing counts any more.</summary>
    public bool IsOver { get; set; }

    /// <summary>The side that has won, once it is over.</summary>
    public int Winner { get; set; }

    /// <summary>The fighters in the order of their coming; when the battle is over, the best comes first.</summary>
    public List<Fighter> Fighters { get; } = [];

    /// <summary>How a side is called; empty unless guilds fight.</summary>
    public string[] Names { get; init; } = ["", ""];

    public Fighter? Find(long role) => Fighters.Find(fighter => fighter.Role.Id == role);

    public int SideOf(long role) => Find(role)?.Side ?? 0;

    /// <summary>Lets the battle end sooner, for trying things out.</summary>
    public void Hurry(int end) => Ends = Math.Min(Ends, end);

    public int PointsOf(int side) => Fighters.Where(fighter => fighter.Side == side).Sum(fighter => fighter.Points);

    /// <summary>What a fighter's client needs to take part, or to come back.</summary>
    public SCJingZhouStartPush Describe(Role role, int port)
    {
        SCJingZhouStartPush start = new()
        {
            camp = SideOf(role.Id),
            addr = new() { ip = Places.Address, port = port },
            area_id = room.Id,
            finish_time = Ends,
        };
        for (var side = 1; side <= 2; side++)
        {
            JingZhouTeam team = new() { camp = side };
            if (Names[side - 1].Length > 0)
            {
                team.name = Names[side - 1];
            }
            team.memebers.AddRange(Fighters.Where(fighter => fighter.Side == side).Select(fighter => fighter.Member));
            start.teams.Add(team);
        }
        return start;
    }

    public List<JingZhouPointUpdateEntry> Scores => Fighters.ConvertAll(fighter => fighter.Score);

    internal sealed class Fighter(Role role, int side, bool isPlayer)
    {
        public Role Role => role;

        /// <summary>1 or 2.</summary>
        public int Side => side;

        /// <summary>A player fights here, and not a soldier whom the server plays.</summary>
        public bool IsPlayer => isPlayer;

        public int Points { get; set; }

        public int Kills { get; set; }

        /// <summary>Kills since his last fall, and the most of them.</summary>
        public int Streak { get; set; }

        public int BestStreak { get; set; }

        /// <summary>The next way out of the camp earns something.</summary>
        public bool IsFresh { get; set; } = true;

        /// <summary>The other fighters don't know his score yet.</summary>
        public bool HasNews { get; set; }

        public JingZhouPointUpdateEntry Score => new() { rid = role.Id, point = Points, kill = Streak, max_win = BestStreak, total_kill = Kills };

        /// <summary>The fighter as he was when he came: nobody changes in a battle.</summary>
        public JingZhouTeamMember Member { get; } = new()
        {
            rid = role.Id,
            name = role.Name,
            zid = role.Zone.Id,
            zname = role.Show().model.zone_name ?? "",
            level = role.Level,
            avatar = role.Show().model.avatar,
        };
    }
}
