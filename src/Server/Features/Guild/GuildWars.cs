/*
 * Runs timed wars between two guilds of a zone, each stored there as a War. Declare stores the
 * war, appoints its end and tells both guilds; CountKill scores while it runs; End names the
 * winner, pays him and leaves the record for NewDay to clear a week later. Guilds carry no war
 * flag of their own: whether they are at war, and how often they declared today, is worked out
 * from the stored wars. Players come in through AskForWar, which checks rights, limits and price
 * before it calls Declare.
 */
namespace Server;

/// <summary>Field wars between two guilds. Who has felled more enemies when the time is up wins what the declaration has cost.</summary>
internal sealed class GuildWars(World world) : Feature
{
    private const int Minutes = 907001, Price = 907002, MostADay = 907003, Kept = 7 * Calendar.Day;

    [Stored("guild-war")]
    private sealed class War
    {
        /// <summary>
        /// Ends is in seconds, on the same clock as world.Now. Winner is a guild's ID and stays 0
        /// until End.
        /// </summary>
        public int Id, Ends, Winner;
        public bool IsOver;

        /// <summary>Who declared it, then who it was declared on.</summary>
        public List<SCGuildWildWarOneState> Sides = [];

        /// <summary>
        /// The guild must be one of the two sides. With sides 5 and 8, Against(5) gives 8's side,
        /// but an ID that takes no part gives 5's side without complaint.
        /// </summary>
        public SCGuildWildWarOneState Against(int guild) => Sides[Sides[0].gid == guild ? 1 : 0];
    }

    /// <summary>
    /// Carries the ID alone, and End looks the war up by it when the time comes.
    /// </summary>
    [Stored("guild-war-ends")]
    private sealed record WarEnds(int War);

    private Guilds Guilds => world.Get<Guilds>();

    public static bool AreEnemies(Role one, Role other) => Between(one, other) != null;

    /// <summary>A hero has felled another; it counts if their guilds are at war.</summary>
    public void CountKill(Role killer, Role victim)
    {
        // The side against the victim's guild is the killer's own, so a side's score counts the
        // enemies its heroes have felled.
        if (Between(killer, victim)?.Against(Guilds.IdOf(victim)) is not { } side)
        {
            return;
        }
        var kills = side.kills.Find(hero => hero.name == killer.Name) ?? new() { name = killer.Name };
        (kills.count, kills.time, side.score) = (kills.count + 1, world.Now, side.score + 1);
        // Taking the entry out and adding it again puts the latest killer at the end of the list.
        // For a new entry the removal does nothing.
        side.kills.Remove(kills);
        side.kills.Add(kills);
    }

    public void Declare(Zone zone, Guild guild, Guild enemy)
    {
        var war = new War { Id = zone.NextId("guild-wars"), Ends = world.Now + ((int)world.Constant(Minutes) * 60) };
        // The declarer must come first: is_declare, DeclaredToday and the rule for a draw all go
        // by this order.
        war.Sides = [new() { gid = guild.Id, name = guild.Name }, new() { gid = enemy.Id, name = enemy.Name }];
        // Has to happen before the loop below, as StatesOf reads the zone's wars and the pushed
        // states should include this one.
        zone.Put(war.Id, war);
        zone.Appoint(war.Ends, new WarEnds(war.Id), war.Id);
        // Runs once from each guild's point of view, so that either hears the name of the other.
        foreach (var (own, other) in (ReadOnlySpan<(Guild, Guild)>)[(guild, enemy), (enemy, guild)])
        {
            var start = new SCGuildWildWarStart { is_declare = own == guild, gid = other.Id, name = other.Name, war_id = war.Id };
            start.states.AddRange(StatesOf(zone, own.Id));
            Guilds.Push(own, CS_CMD.SC_LOGIC_CMD_GUILD_WILD_WAR_START, new() { guildWildWarStart = start });
            Guilds.Log(zone, own, own == guild ? GuildEvent.WarDeclared : GuildEvent.WarSuffered, other.Name);
        }
    }

    /// <summary>
    /// Goes by IsOver, not by the clock. Finished wars that are still stored do not count.
    /// </summary>
    public static bool IsAtWar(Zone zone, int guild) => WarsOf(zone, guild).Exists(war => !war.IsOver);

    /// <summary>
    /// Finished wars stay for seven days, in which lists can show how they ended. FindAll makes a
    /// list of its own, so removing does not disturb the walk.
    /// </summary>
    public override void NewDay(Zone zone) => zone.All<War>().FindAll(war => war.Ends < world.Now - Kept).ForEach(war => zone.Remove<War>(war.Id));

    /// <summary>
    /// Guild 0 stands for no guild and gets an empty list. Finished wars are included; callers who
    /// want running ones filter by IsOver.
    /// </summary>
    private static List<War> WarsOf(Zone zone, int guild) => guild == 0 ? [] : zone.All<War>().FindAll(war => war.Sides.Exists(side => side.gid == guild));

    /// <summary>
    /// Two heroes of the same guild are not enemies, since Against gives the other side, whose ID
    /// differs from their own. A hero without a guild has no wars to search.
    /// </summary>
    private static War? Between(Role one, Role other) =>
        WarsOf(one.Zone, Guilds.IdOf(one)).Find(war => !war.IsOver && war.Against(Guilds.IdOf(one)).gid == Guilds.IdOf(other));

    /// <summary>
    /// While a war runs, Winner is 0, so is_win is false for both sides; is_finish tells that apart
    /// from a defeat.
    /// </summary>
    private static IEnumerable<CSGuildWildWarReqGuildsAckState> StatesOf(Zone zone, int guild) =>
        WarsOf(zone, guild).Select(war => new CSGuildWildWarReqGuildsAckState
        {
            war_id = war.Id,
            target_gid = war.Against(guild).gid,
            target_name = war.Against(guild).name,
            is_declare = war.Sides[0].gid == guild,
            is_finish = war.IsOver,
            is_win = war.Winner == guild,
        });

    private static IEnumerable<CSGuildWildWarReqGuildsAckGuild> Describe(Zone zone, IEnumerable<Guild> guilds)
    {
        // Ranked once for the whole list. Places count from 1, and a guild missing from the
        // ranking would show 0.
        var ranking = Guilds.Ranked(zone);
        foreach (var guild in guilds)
        {
            var told = new CSGuildWildWarReqGuildsAckGuild { gid = guild.Id, name = guild.Name, level = guild.Level, member_count = guild.Members.Count };
            told.leader_name = guild.Leader.Name;
            told.leader_vip = guild.Leader.Patron;
            told.leader_touxian = guild.Leader.Rank;
            told.rank_number = ranking.IndexOf(guild) + 1;
            told.states.AddRange(StatesOf(zone, guild.Id));
            yield return told;
        }
    }

    /// <summary>
    /// A war does not store its start, so that is reckoned back from its end: with 60 minutes, one
    /// that ends at 13600 began at 10000. Finished wars count as well, and wars declared by others
    /// do not.
    /// </summary>
    private int DeclaredToday(Zone zone, int guild) =>
        WarsOf(zone, guild).Count(war => war.Sides[0].gid == guild && Calendar.DayOf(war.Ends - ((int)world.Constant(Minutes) * 60)) == world.Calendar.Today);

    /// <summary>The own guild comes first.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_REQ_GUILDS)]
    private Answer List(Role role, CSGuildWildWarReqGuilds wish)
    {
        var list = new CSGuildWildWarReqGuildsAck { start_index = wish.start_index };
        // False sorts before true, which puts the own guild on top, and the sort is stable, so the
        // rest keep their ranking. The start counts from 1: 21 skips 20 guilds, and 0 or less is
        // read as 1. At most 50 are sent, whatever the wish asks.
        list.guilds.AddRange(Describe(role.Zone,
            Guilds.Ranked(role.Zone).OrderBy(guild => guild.Id != Guilds.IdOf(role)).Skip(Math.Max(wish.start_index, 1) - 1).Take(Math.Min(wish.count, 50))));
        return new SCPackageBody { guildWildWarReqGuildsAck = list };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_SEARCH)]
    private Answer Search(Role role, CSGuildWildWarSearch wish)
    {
        var found = new SCGuildWildWarSearchAck();
        found.guilds.AddRange(Describe(role.Zone, Guilds.Search(role.Zone, wish.name)));
        return new SCPackageBody { guildWildWarSearchAck = found };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_REQ_STATE)]
    private Answer Look(Role role, CSGuildWildWarReqState wish)
    {
        // Finished wars can be looked at too, as long as NewDay has not cleared them. The gid in
        // the answer is the one from the wish, handed back.
        var war = role.Zone.Find<War>(wish.war_id).OrRefuse(CS_ERRNO.ERRNO_GWW_UNKNOWN);
        return new SCPackageBody
        {
            guildWildWarStateAck = new()
            {
                war_id = war.Id,
                gid = wish.gid,
                is_finish = war.IsOver,
                end_time = war.Ends,
                attack = war.Sides[0],
                target = war.Sides[1]
            },
        };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_REQ_ENABLE_INFO)]
    private Answer TellMeans(Role role)
    {
        var guild = Guilds.Of(role).OrRefuse(CS_ERRNO.ERRNO_GWW_NOT_GUILD_MEMBER);
        // The same reckoning as in AskForWar, so the number shown agrees with what a declaration
        // would be allowed.
        var left = (int)world.Constant(MostADay) - DeclaredToday(role.Zone, guild.Id);
        return new SCPackageBody
        {
            guildWildWarReqEnableInfoAck = new()
            {
                is_warring = IsAtWar(role.Zone, guild.Id),
                count = left,
                money = guild.Funds,
                job = guild.Find(role.Id)!.Job
            }
        };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_DECLARE_WAR)]
    private Answer AskForWar(Role role, CSGuildWildWarDeclareWar wish)
    {
        var guild = Guilds.Require(role, rights => rights.declareWar, CS_ERRNO.ERRNO_GWW_NO_POWER);
        var enemy = (wish.gid == guild.Id ? null : role.Zone.Find<Guild>(wish.gid)).OrRefuse(CS_ERRNO.ERRNO_GWW_NO_TARGET_GUILD);
        // A guild fights one war at a time, whichever side it is on, so both guilds must be at
        // peace. Separate errors tell the client which of them is not.
        Refuse.If(IsAtWar(role.Zone, guild.Id), CS_ERRNO.ERRNO_GWW_IN_DECLARE);
        Refuse.If(IsAtWar(role.Zone, enemy.Id), CS_ERRNO.ERRNO_GWW_BE_DECLARE);
        Refuse.If(DeclaredToday(role.Zone, guild.Id) >= world.Constant(MostADay), CS_ERRNO.ERRNO_GWW_MAX_COUNT);
        // Paid last, when nothing else can refuse the war any more. End gives the same constant to
        // the winner.
        Guilds.ChangeFunds(guild, -(long)world.Constant(Price), lack: CS_ERRNO.ERRNO_GWW_NO_GUILD_MONEY);
        Declare(role.Zone, guild, enemy);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_WARRING_STATES)]
    private Answer GetRunning(Role role)
    {
        SCPackageBody answer = new();
        Tell(role, answer);
        return answer;
    }

    /// <summary>
    /// Time is what is left in seconds, not the moment of the end. A hero without a guild gets an
    /// empty list.
    /// </summary>
    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private void Tell(Role role, SCPackageBody answer)
    {
        var own = Guilds.IdOf(role);
        (answer.guildWildWarWarringStates = new()).states.AddRange(WarsOf(role.Zone, own).Where(war => !war.IsOver).Select(war =>
            new SCGuildWildWarWarringOneState
            {
                is_declare = war.Sides[0].gid == own,
                gid = war.Against(own).gid,
                name = war.Against(own).name,
                time = war.Ends - world.Now
            }));
    }

    /// <summary>A draw is the defender's. A guild that is no more has lost.</summary>
    [Due]
    private void End(Zone zone, WarEnds end)
    {
        var war = zone.Find<War>(end.War).OrRefuse();
        // The comparison is strict, so 3 to 3 picks index 1, the defender. The next step turns to
        // the other side if that guild is gone, and it sets IsOver before StatesOf is read, so the
        // pushed states show the war as finished.
        var better = war.Sides[0].score > war.Sides[1].score ? 0 : 1;
        (war.IsOver, war.Winner) = (true, war.Sides[zone.Find<Guild>(war.Sides[better].gid) == null ? 1 - better : better].gid);
        // OfType drops a guild that no longer exists, and the remaining one is still told and
        // paid.
        foreach (var guild in war.Sides.Select(side => zone.Find<Guild>(side.gid)).OfType<Guild>())
        {
            var finish = new SCGuildWildWarFinish { gid = war.Against(guild.Id).gid, war_id = war.Id };
            finish.states.AddRange(StatesOf(zone, guild.Id));
            // The constant is read now, so a price changed during the war is paid out at its new
            // value.
            Guilds.ChangeFunds(guild, war.Winner == guild.Id ? (long)world.Constant(Price) : 0);
            Guilds.Push(guild, CS_CMD.SC_LOGIC_CMD_GUILD_WILD_WAR_FINISH, new() { guildWildWarFinish = finish });
            // The enemy's name comes from the war, as it was on the day of the declaration, so it
            // is there even if that guild is gone.
            Guilds.Log(zone, guild, war.Winner == guild.Id ? GuildEvent.WarWon : GuildEvent.WarLost, guild.Name, war.Against(guild.Id).name);
        }
    }

    /// <summary>
    /// Goes straight to Declare, without rights, price or daily limit. The attacker is the first
    /// guild in the ranking that is at peace and not the hero's own; if there is none, the command
    /// is refused.
    /// </summary>
    [Gm("guildwar", "lets another guild declare war on the hero's, if he has one that is at peace")]
    private void AttackByCommand(Role role)
    {
        if (Guilds.Of(role) is { } guild && !IsAtWar(role.Zone, guild.Id))
        {
            Declare(role.Zone, Guilds.Ranked(role.Zone).Find(other => other != guild && !IsAtWar(role.Zone, other.Id)).OrRefuse(), guild);
        }
    }
}
