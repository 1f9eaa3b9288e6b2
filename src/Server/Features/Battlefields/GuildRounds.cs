/*
 * Runs a series of guild battles in each zone as a chain of appointed deeds: SeriesBegins resets
 * the zone's Series, RoundBegins pairs the guilds, RoundEnds settles the round and calls the next
 * one or ends the series. Where players stand ready, Fight opens a battle through Battles and
 * remembers its pair in _battles; BattleOver later brings it back to OnOver. A pair waits in
 * Series.Open until Settle takes it out, which is how its result is booked once, whether by Fight,
 * OnOver or EndRound. The client's commands sign roles up and read the same Series, and waiting
 * members are counted as they come and go.
 */
namespace Server;

/// <summary>
/// The battles for Jing Province between guilds: five rounds, in three grades. In each round neighbours in the ranking of a grade meet; whoever
/// is left over wins without a fight. Pairs without a player are only reckoned. At the end the best of a grade rise, and the last fall.
/// </summary>
internal sealed class GuildRounds(World world) : Feature
{
    public const int Rounds = 5;

    /// <summary>
    /// Activity is the campaign's row, Field the map of the fights, Yard the map where members
    /// wait. Kind must stay 1, as Battles picks the times of its neutral monsters by it and OnOver
    /// knows its own battles by it. Moving is how many guilds at either end of a grade change it.
    /// </summary>
    private const int Activity = 50, Field = 310, Yard = 311, Kind = 1, Grades = 3, Moving = 2, MostOfAGuild = 10, MostShown = 10, Letter = 437503;
    /// <summary>
    /// The first three are the states that Tell reports. ForVictory and ForDefeat are added to a
    /// guild's score in the series, so the loser of a pair gains one too.
    /// </summary>
    private const int None = 0, Applied = 1, Started = 3, ForVictory = 3, ForDefeat = 1, Bye = 2;

    /// <summary>Seconds from the end of a battle until its round is settled, whatever has become of it.</summary>
    private const int Settling = 8;

    /// <summary>Which guilds the battles are between.</summary>
    private readonly Dictionary<Battle, Pair> _battles = [];

    /// <summary>A guild's place among all guilds, kept from one series to the next.</summary>
    [Stored("guild-standing")]
    private sealed class Standing
    {
        /// <summary>
        /// Grade runs from 1, the best, to Grades. Rank is 0 until a series has ended, and again
        /// after the guild has changed its grade.
        /// </summary>
        public int Grade, Rank;
    }

    /// <summary>
    /// One for each zone. Begin renews everything but Last and LastPeople, which stay readable
    /// until End replaces them.
    /// </summary>
    [Stored("guild-rounds")]
    private sealed class Series
    {
        /// <summary>The rounds that have begun; 0 before the first, and without a series.</summary>
        public int Round;

        /// <summary>When the next begins; 0 after the last.</summary>
        public int NextAt;

        /// <summary>When the present one is settled.</summary>
        public int EndsAt;

        /// <summary>
        /// IsFought holds from BeginRound to EndRound, and tells Hurry whether to end a round or to
        /// call one. IsOver starts as true, so nobody can sign up before the first series begins.
        /// </summary>
        public bool IsFought, IsOver = true;

        /// <summary>There is a round to wait for.</summary>
        public bool GoesOn => !IsOver && Round < Rounds;

        /// <summary>
        /// Ids of roles. One sign-up lasts for all the rounds; PlayersOf checks anew each time who
        /// is still fit to fight.
        /// </summary>
        public HashSet<long> SignedUp = [];
        /// <summary>
        /// By the guild's id. A guild without an entry counts as 0.
        /// </summary>
        public SortedDictionary<int, int> Scores = [];

        /// <summary>Two for each pair, one for a guild without an opponent.</summary>
        public List<GvgRoundResult> Results = [];

        /// <summary>
        /// The pairs of the present round that have no result yet. What is left here when the round
        /// ends is reckoned by EndRound.
        /// </summary>
        public List<Pair> Open = [];
        /// <summary>
        /// One line for each role that has fought or was passed over, residents among them, summed
        /// over the rounds.
        /// </summary>
        public List<GvgPersonRankInfo> People = [];

        /// <summary>The guilds as they were at the end.</summary>
        public List<GvgGuildRankInfo> Last = [];

        /// <summary>
        /// Takes over the very list of People at the end, so Begin must give People a new list and
        /// not clear the old one.
        /// </summary>
        public List<GvgPersonRankInfo> LastPeople = [];
    }

    /// <summary>
    /// Compared by value, so a pair made anew still finds its entry in Series.Open. The order
    /// matters: One fights as side 1, Other as side 2.
    /// </summary>
    [Stored("guild-pair")]
    private sealed record Pair(int One, int Other);

    [Stored("series-begins")]
    private sealed record SeriesBegins(int Activity);

    [Stored("series-awaited")]
    private sealed record NextSeries(int Activity);

    [Stored("round-begins")]
    private sealed record RoundBegins(int Round);

    [Stored("round-ends")]
    private sealed record RoundEnds(int Round);

    private Places Places => world.Get<Places>();

    /// <summary>
    /// Null if the tables lack the campaign: then no series is appointed, and signing up is
    /// refused.
    /// </summary>
    private ResCampaign? Row => world.Tables.Find<ResCampaign>(Activity);

    /// <summary>
    /// The pause before each round, the first included, in which players can sign up and gather.
    /// </summary>
    private int MatchSeconds => (int)world.Constant(EnumConstants.EC_GuildMatchSeconds);

    /// <summary>
    /// The whole length of a battle, with the time in which the camps are still shut.
    /// </summary>
    private int BattleSeconds => (int)world.Constant(EnumConstants.EC_GuildBattleSeconds);

    public override void Start(Zone zone) => Await(zone);

    /// <summary>Who has signed up thinks better of it.</summary>
    public void Drop(Role role) => role.Zone.Get<Series>().SignedUp.Remove(role.Id);

    /// <summary>
    /// Filled in as a victory. That is final for a guild without an opponent; for a pair, Settle
    /// puts its own winner, score and points over it.
    /// </summary>
    private static GvgRoundResult ResultOf(Guild own, Guild? other, int round) => new()
    {
        gid = own.Id,
        name = own.Name,
        opp_gid = other?.Id ?? 0,
        opp_name = other?.Name ?? "",
        bye = other == null,
        round = round,
        winner = own.Id,
        score = ForVictory,
    };

    /// <summary>New guilds begin in the last grade.</summary>
    private static Standing StandingOf(Zone zone, Guild guild) => zone.Find<Standing>(guild.Id) ?? zone.Put(guild.Id, new Standing { Grade = Grades });

    /// <summary>Makes the grades before the first series, from the guilds' own ranking.</summary>
    private static void MakeGrades(Zone zone)
    {
        var all = Guilds.Ranked(zone);
        foreach (var (i, guild) in all.Index())
        {
            // Whole-number division splits the ranking into near-equal parts: of seven guilds,
            // places 0 to 2 come to grade 1, 3 and 4 to grade 2, 5 and 6 to grade 3. As i stays
            // below the count, the result never exceeds Grades.
            StandingOf(zone, guild).Grade = 1 + (i * Grades / all.Count);
        }
    }

    /// <summary>The guilds of each grade, the best of this series first. Equal scores are ordered by id.</summary>
    private static List<GvgGuildRankInfo> Rank(Zone zone, Series series)
    {
        // StandingOf gives a new guild its standing on the way, so every guild of the zone gets a
        // line. TellRanks counts on that when it looks for its own.
        List<GvgGuildRankInfo> lines = [];
        foreach (var grade in zone.All<Guild>().ToLookup(guild => StandingOf(zone, guild).Grade))
        {
            var places = grade.OrderByDescending(guild => series.Scores.GetValueOrDefault(guild.Id)).ThenBy(guild => guild.Id);
            // Ranks start at 1 in each grade. For num the greater one counts: the guild's lines in
            // People, or its members up to ten.
            lines.AddRange(places.Select((guild, i) => new GvgGuildRankInfo
            {
                gid = guild.Id,
                grade = grade.Key,
                rank = i + 1,
                name = guild.Name,
                score = series.Scores.GetValueOrDefault(guild.Id),
                num = Math.Max(series.People.Count(fighter => fighter.gid == guild.Id), Math.Min(guild.Members.Count, MostOfAGuild)),
                leader = guild.Leader.Name,
                leader_zname = guild.Leader.Name,
            }));
        }
        return lines;
    }

    /// <summary>The first ten, and the own line if it stands below them.</summary>
    private static IEnumerable<T> Shown<T>(IEnumerable<T> lines, Func<T, bool> isOwn) => lines.Where((line, i) => i < MostShown || isOwn(line));

    /// <summary>
    /// Sorted before Shown, which goes by position. A guild ranked 14th gets the first ten of its
    /// grade and its own line, and the first ten of each other grade.
    /// </summary>
    private static IEnumerable<GvgGuildRankInfo> ShownTo(int guild, IEnumerable<GvgGuildRankInfo> lines) =>
        lines.GroupBy(line => line.grade).SelectMany(grade => Shown(grade.OrderBy(line => line.rank), line => line.gid == guild));

    private static List<GvgPersonRankInfo> PeopleOf(int guild, IEnumerable<GvgPersonRankInfo> people)
    {
        List<GvgPersonRankInfo> lines =
            [.. people.Where(fighter => fighter.gid == guild).OrderByDescending(fighter => fighter.point).ThenBy(fighter => fighter.rid)];
        foreach (var (i, line) in lines.Index())
        {
            // Written into the lines of the series themselves, not into copies, so each call
            // numbers them afresh. Pay reads this rank.
            line.rank = i + 1;
        }
        return lines;
    }

    /// <summary>
    /// Tells of the guilds of all grades, but only of the people in the role's own guild.
    /// </summary>
    private static GvgFinishInfo Describe(Role role, List<GvgGuildRankInfo> guilds, IEnumerable<GvgPersonRankInfo> people)
    {
        GvgFinishInfo info = new();
        info.guilds.AddRange(ShownTo(Guilds.IdOf(role), guilds));
        info.total.AddRange(Shown(PeopleOf(Guilds.IdOf(role), people), line => line.rid == role.Id));
        return info;
    }

    private void Await(Zone zone)
    {
        // Without the row, or if the next start is int.MaxValue, nothing is appointed.
        if (Row is { } row && world.Get<Schedule>().NextStart(row) is < int.MaxValue and var start)
        {
            // Before the clients let anybody in.
            zone.Appoint(start - 1, new SeriesBegins(Activity));
        }
    }

    /// <summary>
    /// Sets NextAt together with the appointment, so the start that TellRanks reports is the one
    /// that will happen.
    /// </summary>
    private void CallRound(Zone zone, Series series, int round, int pause)
    {
        series.NextAt = world.Now + pause;
        zone.Appoint(series.NextAt, new RoundBegins(round));
    }

    /// <summary>
    /// Asked anew for each use: who has gone offline, changed guild or entered another battle since
    /// signing up does not count.
    /// </summary>
    private List<Role> PlayersOf(Zone zone, Series series, int guild) => [.. series.SignedUp.Select(zone.FindRole).OfType<Role>()
        .Where(role => role.IsOnline && Guilds.IdOf(role) == guild && world.Get<Battles>().Of(role) == null)];

    /// <summary>
    /// The limit applies before Fight drops those who are busy, so a side can get fewer than ten.
    /// The query runs again each time it is read.
    /// </summary>
    private IEnumerable<Role> MatesOf(Guild guild) => guild.Members.Select(member => world.Find(member.Id)!)
        .Where(role => role.IsUnowned && world.Get<Residents>().Of(role) == null).Take(MostOfAGuild);

    /// <summary>When this one is long over.</summary>
    [Due]
    private void AwaitNext(Zone zone, NextSeries _) => Await(zone);

    [Due]
    private void Begin(Zone zone, SeriesBegins _)
    {
        var series = zone.Get<Series>();
        // Last stays empty until a series has ended. Only then are the grades made from the
        // ranking, and ChangeGrades has nothing to move.
        if (series.Last.Count == 0)
        {
            MakeGrades(zone);
        }
        ChangeGrades(zone, series.Last);
        series.Round = 0;
        series.IsFought = false;
        series.IsOver = false;
        series.SignedUp = [];
        series.Scores = [];
        series.Results = [];
        series.Open = [];
        series.People = [];
        // Round stays 0 during this pause, which lets GoesOn accept sign-ups.
        CallRound(zone, series, 1, MatchSeconds);
        // Looks for the start after this one through AwaitNext, and so keeps the chain of series
        // going.
        zone.Appoint(world.Now + (Calendar.Day / 2), new NextSeries(Activity));
    }

    [Due]
    private void BeginRound(Zone zone, RoundBegins what)
    {
        var series = zone.Get<Series>();
        // The battles run for BattleSeconds and tell of their end 2 seconds after it. With 8
        // seconds added here, OnOver normally settles a pair before EndRound would reckon it.
        var ends = world.Now + BattleSeconds + Settling;
        (series.Round, series.IsFought, series.NextAt) = (what.Round, true, what.Round < Rounds ? ends + MatchSeconds : 0);
        // Rank gives a finished list, so the scores that change in this loop don't alter the pairs
        // of this round.
        foreach (var grade in Rank(zone, series).GroupBy(line => line.grade))
        {
            // Neighbours in this order meet. With five guilds, if the fifth has players ready and
            // the fourth has none, the fourth rests, the first meets the second and the third
            // meets the fifth.
            var guilds = grade.OrderBy(line => line.rank).Select(line => zone.Find<Guild>(line.gid)!).ToList();
            // Who has come to fight does not rest if another can.
            var resting = guilds.Count % 2 == 0 ? null : guilds.FindLast(guild => PlayersOf(zone, series, guild.Id).Count == 0) ?? guilds[^1];
            // Without the resting guild the number is even, so each chunk holds two.
            foreach (var pair in guilds.Where(guild => guild != resting).Chunk(2))
            {
                // Must come before Fight, which may settle the pair at once: Settle ignores a pair
                // that is not in Open.
                series.Open.Add(new(pair[0].Id, pair[1].Id));
                Fight(zone, series, pair[0], pair[1]);
            }
            if (resting != null)
            {
                series.Results.Add(ResultOf(resting, null, what.Round));
                series.Scores[resting.Id] = series.Scores.GetValueOrDefault(resting.Id) + ForVictory;
                PassOver(series, resting, PlayersOf(zone, series, resting.Id));
            }
        }
        // EndsAt is kept so that Hurry can bring the end forward.
        zone.Appoint(series.EndsAt = ends, new RoundEnds(what.Round));
    }

    /// <summary>Tells those who stand ready that nobody meets their guild. They share in what its place brings.</summary>
    private static void PassOver(Series series, Guild guild, List<Role> players)
    {
        foreach (var role in players)
        {
            // Called for its effect: it makes a line without points, by which Pay finds the role
            // later.
            LineOf(series, role, guild.Id, guild.Name);
            role.Push(CS_CMD.SC_LOGIC_CMD_GVG_START_IGNORE_PUSH, new() { gvgStartIgnorePush = new() { round = series.Round, type = Bye, score = ForVictory } });
        }
    }

    /// <summary>What somebody has done in this series.</summary>
    private static GvgPersonRankInfo LineOf(Series series, Role role, int guild, string? guildName)
    {
        // Found by the role alone. Who changes guild during a series keeps the line, and with it
        // the guild under which it was made.
        var line = series.People.Find(known => known.rid == role.Id);
        if (line == null)
        {
            series.People.Add(line = new() { rid = role.Id, name = role.Name, gid = guild, gName = guildName ?? "" });
        }
        return line;
    }

    /// <summary>Lets two guilds fight, if a player is there to do it. Who meets nobody has won.</summary>
    private void Fight(Zone zone, Series series, Guild one, Guild other)
    {
        List<(Role Role, int Side)> players = [.. PlayersOf(zone, series, one.Id).Select(role => (role, 1)),
            .. PlayersOf(zone, series, other.Id).Select(role => (role, 2))];
        // The pair stays in Open, and EndRound reckons it.
        if (players.Count == 0)
        {
            return;
        }
        List<(Role Role, int Side)> mates = [.. MatesOf(one).Select(role => (role, 1)), .. MatesOf(other).Select(role => (role, 2))];
        // A resident who is already taken elsewhere cannot fight here as well.
        mates.RemoveAll(mate => world.Get<Fighters>().IsBusy(mate.Role));
        // One side has nobody at all. As players is not empty, the side of its first entry is the
        // one that is there, and it wins 0 to 0.
        if (players.Concat(mates).DistinctBy(fighter => fighter.Side).Count() < 2)
        {
            Settle(zone, series, new(one.Id, other.Id), 0, 0, players[0].Side == 1);
            PassOver(series, players[0].Side == 1 ? one : other, players.ConvertAll(player => player.Role));
            return;
        }
        // Must come before Open, which takes whoever is not busy for a player. Battles releases
        // them when the room closes.
        mates.ForEach(mate => world.Get<Fighters>().Take(mate.Role));
        var battles = world.Get<Battles>();
        var battle = battles.Open(zone, Field, Kind, (int)world.Constant(EnumConstants.EC_GuildReadySeconds), BattleSeconds, players.Concat(mates),
            one.Name, other.Name);
        // In the order of the sides, as OnOver turns side 1 into One and side 2 into Other.
        world.Keep(_battles).Add(battle, new(one.Id, other.Id));
        foreach (var (role, _) in players)
        {
            // Open leaves it to its caller to send players the start. The push is given the
            // seconds that the battle still has.
            role.Push(CS_CMD.CS_LOGIC_CMD_GVG_START_PUSH, new() { jingzhouStartPush = battles.Describe(battle, role) }, seconds: battle.Ends - world.Now);
        }
    }

    private static void Settle(Zone zone, Series series, Pair pair, int points, int otherPoints, bool isWon)
    {
        // Removing comes first, so a second call for the same pair does nothing. If one of the
        // guilds is gone, the pair is closed without a result for either.
        if (!series.Open.Remove(pair) || zone.Find<Guild>(pair.One) is not { } one || zone.Find<Guild>(pair.Other) is not { } other)
        {
            return;
        }
        // Books the result from both ends. At 500 to 320 for the first guild, it gets 500 against
        // 320 and a score of 3, the other 320 against 500 and a score of 1.
        foreach (var (own, enemy, won, mine, theirs) in (ReadOnlySpan<(Guild, Guild, bool, int, int)>)[(one, other, isWon, points, otherPoints),
            (other, one, !isWon, otherPoints, points)])
        {
            var result = ResultOf(own, enemy, series.Round);
            result.point = mine;
            result.opp_point = theirs;
            result.winner = won ? own.Id : enemy.Id;
            result.score = won ? ForVictory : ForDefeat;
            series.Results.Add(result);
            series.Scores[own.Id] = series.Scores.GetValueOrDefault(own.Id) + result.score;
        }
    }

    [Hears]
    private void OnOver(BattleOver deed)
    {
        var (battle, zone) = (deed.Battle, deed.Battle.Room.Zone);
        // BattleOver also tells of battles that others have opened. Taking the pair out makes sure
        // that a battle is booked once.
        if (battle.Kind != Kind || !world.Keep(_battles).Remove(battle, out var pair))
        {
            return;
        }
        var series = zone.Get<Series>();
        // The points already hold the winners' bonus, which Battles adds before it tells of the
        // end. If EndRound was quicker, this changes nothing, but the fighters' lines below are
        // still written.
        Settle(zone, series, pair, battle.PointsOf(1), battle.PointsOf(2), battle.Winner == 1);
        foreach (var fighter in battle.Fighters)
        {
            if (fighter.IsPlayer)
            {
                world.Get<OpenBattles>().PayHonour(battle, fighter);
            }
            var guild = fighter.Side == 1 ? pair.One : pair.Other;
            var line = LineOf(series, fighter.Role, guild, zone.Find<Guild>(guild)?.Name);
            // Points and total_kill add up over the series, kill is that of the latest battle, and
            // max_win keeps the best streak.
            line.point = line.point + fighter.Points;
            line.kill = fighter.Kills;
            line.total_kill = line.total_kill + fighter.Kills;
            line.max_win = Math.Max(line.max_win, fighter.BestStreak);
        }
        // Ranked after Settle, so that this battle's scores count.
        var ranks = Rank(zone, series);
        // Who has left since is told nothing: elsewhere there is no field to leave.
        foreach (var fighter in battle.Fighters.Where(fighter => fighter.IsPlayer && Places.VisitorOf(fighter.Role)?.Room == battle.Room))
        {
            // Battles has sorted the fighters with the best first, so the position gives the rank.
            SCJingZhouFinishPush scores = new() { winner = battle.Winner };
            scores.list.AddRange(battle.Fighters.Select((other, i) => new JingzhouFinishEntry { rid = other.Role.Id, rank = i + 1, point = other.Points }));
            fighter.Role.Push(CS_CMD.CS_LOGIC_CMD_GVG_FINISH_PUSH, new()
            {
                jingzhouFinishPush = scores,
                // Only with the final ranks does the client ask the player to leave: between the rounds nothing may cover the result.
                gvgFinishPush = new()
                {
                    winner = battle.Winner == 1 ? pair.One : pair.Other,
                    round = series.Round,
                    info = series.Round == Rounds ? Describe(fighter.Role, ranks, series.People) : null,
                },
            });
        }
    }

    /// <summary>What was not fought, or not to its end, is decided by strength and luck.</summary>
    [Due]
    private void EndRound(Zone zone, RoundEnds what)
    {
        var series = zone.Get<Series>();
        // A copy, because Settle takes pairs out of Open during the loop.
        foreach (var pair in series.Open.ToArray())
        {
            // At a power of 10000, a quarter of a thousand times 0.6 to 1.6, plus 200, gives about
            // 350 to 600. A guild that is gone counts 200. Equal points go to the first of the
            // pair.
            int Reckon(int guild) => (int)((zone.Find<Guild>(guild)?.Power ?? 0) / 40 * (0.6 + world.Chance.NextDouble())) + 200;
            var (points, others) = (Reckon(pair.One), Reckon(pair.Other));
            Settle(zone, series, pair, points, others, points >= others);
        }
        (series.Open, series.IsFought) = ([], false);
        if (what.Round < Rounds)
        {
            // Counts the pause from now, which sets NextAt again if the round ended early or late.
            CallRound(zone, series, what.Round + 1, MatchSeconds);
        }
        else
        {
            End(zone, series);
        }
    }

    /// <summary>
    /// Stores the final ranks and people, then pays by them. The grades stay as they are until the
    /// next Begin.
    /// </summary>
    private void End(Zone zone, Series series)
    {
        (series.IsOver, series.Last, series.LastPeople) = (true, Rank(zone, series), series.People);
        foreach (var line in series.Last)
        {
            StandingOf(zone, zone.Find<Guild>(line.gid)!).Rank = line.rank;
            Pay(zone, series, line);
        }
        series.SignedUp = [];
        // Only the activity closes here; its next start comes from the appointment that Begin
        // made.
        world.Get<Schedule>().Close(Activity);
    }

    /// <summary>The best and the last of a grade change it when the next series begins: until then all windows tell of the last one.</summary>
    private static void ChangeGrades(Zone zone, List<GvgGuildRankInfo> last)
    {
        foreach (var grade in last.GroupBy(line => line.grade))
        {
            var count = grade.Count();
            foreach (var line in grade)
            {
                // In grade 2 with six guilds, ranks 1 and 2 go to grade 1, ranks 5 and 6 to grade
                // 3. Rising is tested first: among three guilds rank 2 rises, though it is also
                // one of the last two. Nobody rises above grade 1 or falls below grade 3.
                var move = line.rank <= Moving && line.grade > 1 ? -1 : line.rank > count - Moving && line.grade < Grades ? 1 : 0;
                if (move != 0 && zone.Find<Guild>(line.gid) is { } guild)
                {
                    (StandingOf(zone, guild).Grade, StandingOf(zone, guild).Rank) = (line.grade + move, 0);
                }
            }
        }
    }

    /// <summary>Each player who has fought gets what his guild's place brings, and his own.</summary>
    private void Pay(Zone zone, Series series, GvgGuildRankInfo guild)
    {
        // Sorted by level, since the search below takes the first row that fits.
        var rows = Array.FindAll(world.Tables.All<ResGuildJZReward>(), row => row.ID.grade == guild.grade).OrderBy(row => row.ID.level).ToList();
        // PeopleOf also sets each fighter's rank, which chooses his own reward.
        foreach (var fighter in PeopleOf(guild.gid, series.People))
        {
            // Residents have lines too, but get no letter.
            if (zone.FindRole(fighter.rid) is { IsUnowned: false } role && rows.Count > 0)
            {
                // A row holds up to its rank: with rows for 1, 3 and 10, rank 2 takes the row for
                // 3, and rank 12 falls back to the last one.
                var (forGuild, own) = (rows.Find(row => row.grouprank >= guild.rank) ?? rows[^1],
                    rows.Find(row => row.personalrank >= fighter.rank) ?? rows[^1]);
                var drops = world.Tables.Find<RateDrop>(own.personalreward_lib)?.items ?? [];
                // One letter carries both rewards and names both ranks, the guild's first.
                world.Get<Mail>().Send(role, Letter, [guild.rank, fighter.rank],
                    [.. forGuild.groupreward.Select(item => new Lot(item.id, item.num)), .. drops.Select(item => new Lot(item.id, item.num))]);
            }
        }
    }

    private SCAreaEnterNotify InviteToYard(Role role)
    {
        // The first gateway of the yard's map is where its visitors arrive. Without the map or the
        // gateway the request is refused.
        var place = world.Tables.Find<Restran>(world.Tables.Find<ResSceneMap>(Yard).OrRefuse().sceneTranID[0]).OrRefuse();
        var order = Places.Invite(role, Places.Shared(role.Zone, Yard), GuildGrounds.PlaceOf(place));
        order.aid = Yard;
        return order;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GVG_APPLY)]
    private Answer Apply(Role role)
    {
        var (guild, series) = (Guilds.Require(role), role.Zone.Get<Series>());
        // Signing up stays possible between and during the rounds, until the fifth has begun.
        Refuse.Unless(role.Level >= Row.OrRefuse().openLevelID && series.GoesOn, CS_ERRNO.ERROR_JINGZHOU_NOT_OPEN);
        // Called for its effect: a new guild gets its standing now.
        StandingOf(role.Zone, guild);
        // Signing up twice changes nothing and brings the invitation again.
        series.SignedUp.Add(role.Id);
        return new SCPackageBody { areaEnterNotify = InviteToYard(role) };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GVG_STATUS)]
    private Answer Tell(Role role)
    {
        var (series, guild, battles) = (role.Zone.Get<Series>(), Guilds.Of(role), world.Get<Battles>());
        // Without a guild the answer carries an empty standing, which is not stored.
        var standing = guild == null ? new() : StandingOf(role.Zone, guild);
        // A battle of another kind does not count as started here.
        var battle = battles.Of(role) is { Kind: Kind } own ? own : null;
        var isSignedUp = series.GoesOn && series.SignedUp.Contains(role.Id);
        SCPackageBody answer = new()
        {
            gvgStatus = new()
            {
                status = battle != null ? Started : isSignedUp ? Applied : None,
                grade = standing.Grade,
                rank = standing.Rank,
                round = series.IsOver ? 0 : series.Round,
                score = series.Scores.GetValueOrDefault(guild?.Id ?? 0),
            },
        };
        // Who is in a battle gets all that is needed to return to it; who has only signed up is
        // invited to the yard again.
        if (battle != null)
        {
            answer.jingzhouStartPush = battles.Describe(battle, role);
            answer.jingzhouPointUpdatePush = new();
            answer.jingzhouPointUpdatePush.list.AddRange(battle.Scores);
        }
        else if (isSignedUp)
        {
            answer.areaEnterNotify = InviteToYard(role);
        }
        return answer;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GVG_REALTIME_RANK)]
    private Answer TellRanks(Role role)
    {
        var (series, guild) = (role.Zone.Get<Series>(), Guilds.Require(role));
        var (ranks, own) = (Rank(role.Zone, series), StandingOf(role.Zone, guild));
        SCGvgRealTimeGuildRank answer = new()
        {
            score = series.Scores.GetValueOrDefault(guild.Id),
            grade = own.Grade,
            rank = ranks.Find(line => line.gid == guild.Id)!.rank,
            // The one that it fights, or else the next.
            round = series.Open.Exists(pair => pair.One == guild.Id || pair.Other == guild.Id) ? series.Round : Math.Min(series.Round + 1, Rounds),
            start_time = series.NextAt,
        };
        answer.guilds.AddRange(ShownTo(guild.Id, ranks));
        answer.res.AddRange(series.Results.Where(result => result.gid == guild.Id));
        answer.members.AddRange(Shown(PeopleOf(guild.Id, series.People), line => line.rid == role.Id));
        return new SCPackageBody { gvgRealTimeGuildRank = answer };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GVG_LAST_RESULT)]
    private Answer TellLast(Role role)
    {
        var series = role.Zone.Get<Series>();
        // Before any series has ended there is nothing to tell, and the field stays null.
        return new SCPackageBody { gvgFinishInfo = series.Last.Count == 0 ? null : Describe(role, series.Last, series.LastPeople) };
    }

    [Answers(CS_CMD.CS_AREA_CMD_GVG_WAIT_ENTER)]
    private SCPackageBody Wait(Role role, CSAreaEnter wish) => Places.Enter(role, wish);

    [Hears]
    private void OnCame(RoomEntered deed) => Count(deed.Visitor);

    [Hears]
    private void OnLeft(RoomLeft deed) => Count(deed.Visitor);

    /// <summary>The members who wait learn how many they will be.</summary>
    private void Count(Visitor visitor)
    {
        if (visitor.Room.Map.ID == Yard && Guilds.Of(visitor.Role) is { } guild)
        {
            // Those who wait and the number are fixed now; only the telling is put off.
            var waiting = visitor.Room.Visitors.FindAll(other => Guilds.IdOf(other.Role) == guild.Id);
            // Residents count although they don't stand in the yard, since Fight would call them
            // up.
            var count = waiting.Count + MatesOf(guild).Count();
            world.Later(() =>
                waiting.ForEach(other => other.Role.PushArea(CS_CMD.SC_AREA_CMD_GVG_WAIT_ROLE_NUM_CHANGE, new() { gvgWaitNumChange = new() { num = count } })));
        }
    }

    /// <summary>
    /// Does one of three things by the state of the series: begins one, calls the next round, or
    /// cuts the present round short.
    /// </summary>
    [Gm("rounds", "begins the guilds' battles for Jing Province now, or their next round")]
    private string Hurry(Role role)
    {
        const int Soon = 5;
        var (zone, series) = (role.Zone, role.Zone.Get<Series>());
        if (series.IsOver)
        {
            world.Get<Schedule>().Open(Activity);
            zone.Appoint(world.Get<Schedule>().StartOf(Row.OrRefuse()) - 1, new SeriesBegins(Activity));
            return "In a moment: sign up in the calendar.";
        }
        if (!series.IsFought)
        {
            // Round + 1 cannot pass Rounds here, since the end of the last round sets IsOver.
            CallRound(zone, series, series.Round + 1, Soon);
            return $"Round {series.Round + 1} begins in {Soon} seconds.";
        }
        foreach (var battle in _battles.Keys)
        {
            battle.Hurry(world.Now + Soon);
        }
        // The battles stop after 5 seconds and the round 8 seconds later, 13 from now, which
        // leaves OnOver its time. The minimum keeps an earlier end from being put off.
        zone.Appoint(series.EndsAt = Math.Min(series.EndsAt, world.Now + Soon + Settling), new RoundEnds(series.Round));
        return $"Round {series.Round} ends in {Soon} seconds.";
    }
}
