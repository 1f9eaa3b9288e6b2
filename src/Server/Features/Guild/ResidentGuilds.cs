/*
 * Fills a zone with guilds run by the server, and lets the server answer for residents and made-up
 * heroes in guild matters. Start queues Settle for the guilds still to be founded; Settle makes a
 * leader with MakeExtra, founds the guild, sets its level in Raise and fills its ranks in Fill,
 * which ends with a wish for help. The stored Founded record counts what is done, so that a later
 * start goes on from there. Handlers of guild events mostly put their answer off, and where a
 * guild or a task may have changed meanwhile, they look again when it is due.
 */
using Task = tarvo_resource.Task;

namespace Server;

/// <summary>The guilds that were there before the player, most of whose members are away; and residents as guild mates.</summary>
internal sealed class ResidentGuilds(World world) : Feature
{
    /// <summary>
    /// Each newly founded guild brings one wanderer, a hero without a guild, until there are 8;
    /// later guilds bring none. Of all who would answer a call, at most 3 apply.
    /// </summary>
    private const int Wanderers = 8, Volunteers = 3;

    /// <summary>
    /// The order counts: Founded.Guilds is an index into this list, and the first two rows share
    /// their index with s_townsfolk. A row put in the middle would shift guilds that are already
    /// counted, while one added at the end is founded at the next start.
    /// </summary>
    private static readonly (string Name, int Level, int Size, bool Approves, string Declaration)[] s_guilds =
    [
        ("Peach Garden", 7, 14, false, "Not born on the same day, but happy to dine on it. All are welcome."),
        ("Red Cliffs", 6, 13, true, "We wait for the east wind. Meanwhile we drill."),
        ("Tiger Riders", 6, 12, true, "Only the strong. The others may hold the horses."),
        ("White Horses", 5, 11, false, "Where honour goes, we follow. It usually goes to the tavern."),
        ("Bamboo Grove", 5, 10, false, "Wine, verses, and a fight when it can't be helped."),
        ("Flying Bears", 4, 10, true, "They do not fly. Do not tell them."),
        ("Brocade Sails", 4, 9, false, "You will hear our bells before you see us."),
        ("Iron Wall", 3, 9, true, "Nobody has got past us. Few have tried."),
        ("Green Plums", 3, 8, false, "Who are the heroes of the realm? Come and discuss it."),
        ("Wooden Oxen", 3, 8, false, "Slow, steady, never hungry."),
        ("Empty Fort", 2, 7, true, "The gate is open. Are you sure?"),
        ("Straw Boats", 2, 7, false, "We only borrow."),
        ("Night Watch", 1, 6, false, "For those who play late."),
        ("Turnip League", 1, 6, false, "Small, round and hard to pull out."),
    ];

    /// <summary>The heroes of the market who belong to the first two guilds.</summary>
    private static readonly string[][] s_townsfolk = [["Guan Suo", "Wang Yi", "Zhou Cang"], ["Ma Yunlu", "Chen Dao"]];

    /// <summary>
    /// The 17 families and 13 given names share no factor, so stepping through both at once gives
    /// 221 different pairs before one repeats. Keep the lengths so when adding names.
    /// </summary>
    private static readonly string[] s_families = ["Bai", "Cui", "Duan", "Feng", "Gao", "Han", "Jin", "Kong", "Luo", "Mei", "Ning", "Pan", "Qin", "Ren", "Shen",
        "Tang", "Xue"];
    private static readonly string[] s_given = ["Bo", "Fang", "Gang", "Hui", "Jun", "Lei", "Min", "Ping", "Rong", "Shan", "Tao", "Wen", "Yan"];
    private static readonly (int Character, int Model)[] s_looks = [(1001, 101), (1003, 201), (1002, 103), (1004, 202), (1005, 102), (1002, 203)];

    /// <summary>A hero whom no player plays.</summary>
    [Stored("guild-extra")]
    private sealed class Extra
    {
        /// <summary>
        /// Get is asked of residents and players too, so this flag, and not the record, tells who
        /// is made up.
        /// </summary>
        public bool IsOne;
    }

    [Stored("guild-extras")]
    private sealed class Founded
    {
        /// <summary>
        /// Both the number of guilds founded and the index of the next one in s_guilds.
        /// </summary>
        public int Guilds;
        public List<long> Wanderers = [];
    }

    /// <summary>The members of a guild whom no player plays, who are away, and whom nobody has sent into a fight.</summary>
    public List<Role> FreeMembers(Zone zone, Guild guild) =>
        [.. guild.Members.Select(member => zone.FindRole(member.Id)).OfType<Role>()
            .Where(role => role.Get<Extra>().IsOne && !role.IsOnline && !world.Get<Fighters>().IsBusy(role))];

    [Stored("guild-approves")]
    private sealed record Approves(int Guild);

    /// <summary>Comes after all that makes the veteran strong.</summary>
    public override int Order => 90;

    private Guilds Guilds => world.Get<Guilds>();

    private Residents Residents => world.Get<Residents>();

    /// <summary>One after the other, so that the first start is not held up.</summary>
    public override void Start(Zone zone)
    {
        // With three guilds founded, the first call comes after 8 seconds and asks for four in
        // all. Settle does nothing if that number has been reached in the meantime, by command for
        // instance.
        for (var index = zone.Get<Founded>().Guilds; world.HasResidents && index < s_guilds.Length; index++)
        {
            // A copy for each round. The delayed call would otherwise share the loop's index and
            // see its last value.
            var count = index + 1;
            world.After(TimeSpan.FromSeconds(5 + index), () => Settle(zone, count));
        }
    }

    /// <summary>
    /// Guilds in which somebody already waits for help are left alone. Wish also passes over a
    /// guild without made-up members.
    /// </summary>
    public override void NewDay(Zone zone) => zone.All<Guild>().FindAll(guild => !guild.Members.Exists(member => member.WantsHelp)).ForEach(Wish);

    public override void Stage(Role role, StagedHero hero)
    {
        // Without the first guild row in the tables there is nothing to found a guild by.
        if (hero != StagedHero.Veteran || role.IsUnowned || world.Tables.Find<ResGuild>(1) == null)
        {
            return;
        }
        // If the name is taken, the last three digits of the hero's id follow it: hero 12345
        // founds Oathkeepers345.
        var guild = Guilds.Found(role, $"Oathkeepers{(role.Zone.All<Guild>().Exists(other => other.Name == "Oathkeepers") ? role.Id % 1000 : "")}");
        Raise(guild, 5);
        (guild.Notice, guild.Declaration) = ("Give every day, throw your dice, and be kind to the cook.", "One banner, many friends.");
        if (world.HasResidents)
        {
            // Eight counts the hero himself, so seven mates join him.
            Fill(role.Zone, guild, 8);
        }
    }

    private static void Raise(Guild guild, int level)
    {
        (guild.Level, guild.Funds, guild.Experience) = (level, level * 4000, level * 70);
        // Buildings with odd numbers stay one level behind the even ones, and none falls below 1.
        // At guild level 5, building 32 gets 4 and building 31 gets 3; at level 1 both get 1.
        Array.ForEach([Guilds.Treasury, 31, 32, 33, 41, 42], building => guild.Buildings[building] = Math.Max(level - 1 - (building % 2), 1));
    }

    /// <summary>
    /// True for those whom the server plays: residents and made-up members, not players.
    /// </summary>
    private bool IsPlayed(Role role) => Residents.Of(role) != null || role.Get<Extra>().IsOne;

    private Role MakeExtra(Zone zone, int level)
    {
        // One running number picks looks, name and level, so that extras differ without any
        // chance.
        var number = zone.NextId("guild-extras");
        var (character, model) = s_looks[number % s_looks.Length];
        // Number 1 is Cui Fang. Number 222 lands on the same pair, and as it is past 221 it is
        // called Cui Fang222.
        var name = $"{s_families[number % s_families.Length]} {s_given[number % s_given.Length]}{(number > s_families.Length * s_given.Length ? number : "")}";
        // The number takes 0 to 10 off the level asked for, then the result is held between 16 and
        // 60. Number 3 with level 36 gives 36 - 10 = 26.
        var role = world.Get<Heroes>().MakeResident(zone, name, character, model, Math.Clamp(level - (number * 7 % 11), 16, 60));
        role.Get<Extra>().IsOne = true;
        // The last staged hero whose level he has reached lends the equipment. There must be one
        // for level 16 or less, the lowest that an extra can have.
        world.Get<Equipment>().Stage(role, Array.FindLast(StagedHero.All, hero => hero.Level <= role.Level)!);
        return role;
    }

    /// <summary>
    /// Founds guilds until there are count of them in all, not count more. The stored number goes
    /// up only at the end of a round, after the guild has its members.
    /// </summary>
    private void Settle(Zone zone, int count)
    {
        for (var founded = zone.Get<Founded>(); founded.Guilds < Math.Min(count, s_guilds.Length); founded.Guilds++)
        {
            var plan = s_guilds[founded.Guilds];
            var guild = Guilds.Found(MakeExtra(zone, 30 + (plan.Level * 6)), plan.Name);
            Raise(guild, plan.Level);
            (guild.Approves, guild.Declaration, guild.Notice) = (plan.Approves, plan.Declaration, "Welcome! Give what you can, and ask when you need help.");
            (guild.MountLevel, guild.LeastPower) = (founded.Guilds == 0 ? 1 : 0, plan.Approves ? plan.Level * 500 : 0);
            // Comes after Raise, because the guild's level decides how many members it may hold
            // and how strong they are.
            Fill(zone, guild, plan.Size);
            // Only the first two guilds have townsfolk. Names that the zone does not know drop
            // out, as do those who have a guild by now. They join on top of the planned size.
            foreach (var resident in (s_townsfolk.ElementAtOrDefault(founded.Guilds) ?? []).Select(zone.FindRole).OfType<Role>()
                .Where(role => Guilds.IdOf(role) == 0))
            {
                Guilds.Add(guild, resident);
            }
            if (founded.Wanderers.Count < Wanderers)
            {
                founded.Wanderers.Add(MakeExtra(zone, 36).Id);
            }
        }
    }

    private void Fill(Zone zone, Guild guild, int size)
    {
        // These posts are filled in this order, one of each; whoever comes after them is a plain
        // member.
        int[] jobs = [Job.ViceLeader, Job.Elder, Job.StandardBearer];
        // The size is a total that includes the leader, and the guild's row caps it. A guild that
        // is large enough gets nobody, but still gets its wish.
        while (guild.Members.Count < Math.Min(size, Guilds.RowOf(guild).memberNum))
        {
            var job = jobs.FirstOrDefault(job => !guild.Members.Exists(other => other.Job == job), Job.Member);
            var member = Guilds.Add(guild, MakeExtra(zone, 22 + (guild.Level * 5)), job);
            (member.Contribution, member.LastSeen) = (world.Chance.Next(40, 300 * guild.Level), world.Now - world.Chance.Next(600, 3 * Calendar.Day));
        }
        Wish(guild);
    }

    /// <summary>Lets one of the members who are away need something.</summary>
    private void Wish(Guild guild)
    {
        // Only chain tasks that ask for supplies will do. Without such a row nobody wishes for
        // anything.
        var needs = Array.FindAll(world.Tables.All<Task>(), row => row is { hastask: GuildTasks.Chain, completeType: Completion.Supply });
        if (needs.Length > 0 && !guild.Members.Exists(member => member.WantsHelp)
            && guild.Members.Select(member => world.Find(member.Id)!).LastOrDefault(role => role.Get<Extra>().IsOne) is { } needy)
        {
            world.Get<GuildTasks>().Post(needy, needs[world.Chance.Next(needs.Length)].ID);
        }
    }

    [Hears]
    private void OnApplied(GuildApplied deed)
    {
        // A guild led by a player leaves the decision to him.
        if (IsPlayed(world.Find(deed.Guild.Leader.Id)!))
        {
            deed.Role.Appoint(world.Now + 8, new Approves(deed.Guild.Id), deed.Guild.Id);
        }
    }

    [Due]
    private void Approve(Role role, Approves approval)
    {
        // Much can change during the wait: the guild may be gone, the applicant may have
        // withdrawn, or the last place may be filled. Then nothing happens.
        if (role.Zone.Find<Guild>(approval.Guild) is { } guild && guild.Applicants.ContainsKey(role.Id) && guild.Members.Count < Guilds.RowOf(guild).memberNum)
        {
            Guilds.Admit(guild, role.Id);
        }
    }

    [Hears]
    private void OnCalled(GuildCalled deed)
    {
        var (zone, id) = (deed.Role.Zone, deed.Guild.Id);
        // One who is about the town, so that there is somebody to drill with; the others are mostly away.
        var townsfolk = Willing(Residents.In(zone).Where(role => !Residents.Of(role)!.Refuses && role.Level >= 16));
        // One from the town, then the wanderers, then the rest of the town. With two or more
        // willing wanderers that makes one and two; with none, up to three from the town.
        foreach (var role in townsfolk.Take(1).Concat(Willing(zone.Get<Founded>().Wanderers.Select(world.Find).OfType<Role>())).Concat(townsfolk.Skip(1))
            .Take(Volunteers))
        {
            // The guild is looked up by its id again when the resident acts, since it may be gone
            // by then.
            Residents.Soon(role, () => Guilds.Apply(role, zone.Find<Guild>(id).OrRefuse()));
        }

        List<Role> Willing(IEnumerable<Role> roles) =>
            [.. roles.Where(role => Guilds.IdOf(role) == 0 && !deed.Guild.Applicants.ContainsKey(role.Id) && role.Attributes.Fight >= deed.Guild.LeastPower)];
    }

    /// <summary>
    /// Answers every invitation, with a no if the resident refuses such things.
    /// </summary>
    [ResidentHears(CS_CMD.SC_LOGIC_CMD_GUILD_BE_INVI_JOIN)]
    private void OnInvited(Role resident, SCPackageBody push) => Residents.Soon(resident, () => resident.Ask(CS_CMD.CS_LOGIC_CMD_GUILD_BE_INVI_JOIN_ACK, new()
    {
        guildBeInviteJoinAck = new() { invi_rid = push.guildBeInviteJoin.invi_rid, gid = push.guildBeInviteJoin.gid, cond = !Residents.Of(resident)!.Refuses },
    }));

    [ResidentHears(CS_CMD.SC_LOGIC_CMD_GUILD_CREATE_INVITE_RESPONSE_PUSH)]
    private void OnOath(Role resident, SCPackageBody push)
    {
        // Answers while exactly one founder has agreed. Once his own yes makes it two, further
        // pushes get no answer from him.
        if (push.guildCreateInviteResponsePush.list.Count(founder => founder.agree) == 1)
        {
            Residents.Soon(resident,
                () => resident.Ask(CS_CMD.CS_LOGIC_CMD_GUILD_CREATE_INVITE_RESPONSE_REQ, new() { guildCreateInviteResponseReq = new() { agree = true } }));
        }
    }

    [ResidentHears(CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_INVITE_PUSH)]
    private void OnAskedToDrill(Role resident, SCPackageBody _) =>
        Residents.Soon(resident, () => resident.Ask(CS_CMD.CS_LOGIC_CMD_GUILD_XIWU_RESPONSE, new() { guildXiwuResponse = new() { respond = 1 } }));

    [ResidentHears(CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_RESPONSE_PUSH)]
    private void OnDrillAgreed(Role resident, SCPackageBody push)
    {
        if (push.guildXiwuResponse is { coordinate: { } place, rid: var partner })
        {
            world.Get<Walks>().Stop(resident);
            // He must be in the guild's room before he reports that he is ready.
            world.Get<Places>().Enter(resident, world.Get<GuildGrounds>().RoomOf(resident.Zone, Guilds.IdOf(resident)),
                new(new(place.x, place.y, place.z), place.dir));
            resident.Ask(CS_CMD.CS_LOGIC_CMD_GUILD_XIWU_READY, new() { guildXiwuSyncReadyReq = new() { rid = partner } });
            world.After(TimeSpan.FromSeconds(110), () =>
            {
                // If he has left the grounds by himself, he stays where he is.
                if (world.Get<GuildGrounds>().IsAtHome(resident))
                {
                    Residents.SendHome(resident);
                }
            });
        }
    }

    [Hears]
    private void OnHelpWanted(GuildHelpWanted deed)
    {
        // False sorts before true, so those online come first; among equals the order of the
        // members stands.
        if (Guilds.Of(deed.Role)?.Members.Select(member => world.Find(member.Id)!).Where(IsPlayed).OrderBy(role => !role.IsOnline)
            .FirstOrDefault() is { } helper)
        {
            world.After(TimeSpan.FromSeconds(12), () =>
            {
                // Somebody else may have brought it in those twelve seconds.
                if (GuildTasks.Wants(deed.Role, deed.Task))
                {
                    world.Get<GuildTasks>().Bring(helper, deed.Role, world.Tables.Find<Task>(deed.Task).OrRefuse());
                }
            });
        }
    }

    /// <summary>
    /// Without a number all are founded, as Settle stops at the end of the list.
    /// </summary>
    [Gm("guilds", "founds the residents' guilds, or the first so many")]
    private void SettleByCommand(Role role, int count = int.MaxValue) => Settle(role.Zone, count);

    [Gm("guildmates", "fills the hero's guild, if he has one, up to so many members")]
    private void FillByCommand(Role role, int size = 8)
    {
        if (Guilds.Of(role) is { } guild)
        {
            Fill(role.Zone, guild, size);
        }
    }

    [Gm("guildteam", "brings four residents without a guild into a team of the hero's, at his side")]
    private void GatherByCommand(Role role)
    {
        var here = world.Get<Places>().Require(role);
        if (Teams.Of(role) == null)
        {
            role.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { maxLv = 100 } });
        }
        var team = Teams.LedBy(role);
        role.Push(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_UPDATE_NOTIFY, new() { teamPVEUpdateNotify = new() { teamInfo = world.Get<Teams>().Describe(team) } });
        // The free places are counted once, four if the hero is alone in a team of five. The list
        // is complete before anyone joins, so joining and moving cannot disturb the search.
        foreach (var mate in Residents.In(role.Zone).Where(mate => Guilds.IdOf(mate) == 0 && mate.Level >= 16 && !Residents.Of(mate)!.Refuses)
            .Take(Team.Size - team.Members.Count).ToList())
        {
            ResidentTeams.Join(mate, team.Id);
            world.Get<Places>().Enter(mate, here.Room, here.Position);
        }
    }
}
