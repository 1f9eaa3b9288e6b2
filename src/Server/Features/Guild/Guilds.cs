namespace Server;

/// <summary>Keeps the guilds, judges every right, and tells the members of each other.</summary>
internal sealed partial class Guilds(World world) : Feature
{
    public const int Treasury = 21;

    private const int Function = (int)EnumFunctionID.GongHuiSystem, FirstFunds = 907101, LongestLog = 60;

    /// <summary>The row of the announcement that lets a member say welcome.</summary>
    private const int Newcomer = 290;

    [Stored("guild-membership")]
    private sealed class Membership
    {
        public int Guild, FreeAt;

        /// <summary>The guild's name, for the plate over a member's head.</summary>
        public string Name = "";
    }

    [Stored("guild-log")]
    private sealed class Chronicle
    {
        public List<GuildLog> Lines = [];
    }

    /// <summary>0 without a guild.</summary>
    public static int IdOf(Role role) => role.Get<Membership>().Guild;

    public static Guild? Of(Role role) => IdOf(role) is > 0 and var id ? role.Zone.Find<Guild>(id) : null;

    public static Guild Require(Role role) => Of(role).OrRefuse(CS_ERRNO.ERROR_GUILD_HAVE_NO_GUILD);

    /// <summary>When one who has left a guild may have the next.</summary>
    public static int FreeAt(Role role) => role.Get<Membership>().FreeAt;

    /// <summary>The best first.</summary>
    public static List<Guild> Ranked(Zone zone) => [.. zone.All<Guild>().OrderByDescending(guild => guild.Level).ThenByDescending(guild => guild.Power)];

    /// <summary>The guild of a role whose title must have a right.</summary>
    public Guild Require(Role role, Func<ResGonghuiPower, int> right, CS_ERRNO otherwise = CS_ERRNO.ERROR_GUILD_PRIVILLEGE_LIMITE)
    {
        var guild = Require(role);
        Refuse.Unless(right(RightsOf(guild.Find(role.Id)!.Job)) == 1, otherwise);
        return guild;
    }

    public List<Role> OnlineIn(Guild guild) => world.Online.FindAll(role => guild.Find(role.Id) != null);

    public void Push(Guild guild, CS_CMD command, SCPackageBody? body, Role? except = null) =>
        world.Listeners.FindAll(role => role != except && guild.Find(role.Id) != null).ForEach(member => member.Push(command, body));

    public void Push(Guild guild, long member, GuildAttribute key, int value, Role? except = null) =>
        Push(guild, CS_CMD.CS_LOGIC_CMD_GUILD_ATTRIBUTE_PUSH, new() { guildAttributePush = new() { rid = member, key = (int)key, ivalue = value } }, except);

    public void Log(Zone zone, Guild guild, GuildEvent what, params object[] names)
    {
        var (log, line) = (zone.Find<Chronicle>(guild.Id) ?? zone.Put(guild.Id, new Chronicle()), new GuildLog { time = world.Now, op = (int)what });
        line.names.AddRange(names.Select(name => $"{name}"));
        log.Lines = [line, .. log.Lines.Take(LongestLog - 1)];
        Push(guild, CS_CMD.CS_LOGIC_CMD_GUILD_LOG_PUSH, new() { guildLogPush = new() { item = line } });
    }

    /// <summary>Takes the latest line of that kind with these names out of the log.</summary>
    public static void Unlog(Zone zone, Guild guild, GuildEvent what, params string[] names)
    {
        if (zone.Find<Chronicle>(guild.Id)?.Lines is { } lines
            && lines.FindIndex(line => line.op == (int)what && line.names.SequenceEqual(names)) is >= 0 and var place)
        {
            lines.RemoveAt(place);
        }
    }

    public ResGuild RowOf(Guild guild) => world.Tables.Find<ResGuild>(guild.Level).OrRefuse();

    public ResGonghuiBuildingLvl RowOf(Guild guild, int building) => world.Tables.Find<ResGonghuiBuildingLvl>(guild.LevelOf(building)).OrRefuse();

    /// <summary>A member earns experience for his guild, if today's quota of that activity has room for him.</summary>
    public bool Earn(Role role, Guild guild, int activity, int experience)
    {
        var earners = guild.Earners[activity] = guild.Earners.GetValueOrDefault(activity) ?? [];
        if (!earners.Contains(role.Id))
        {
            if (earners.Count >= RowOf(guild).memberNum)
            {
                return false;
            }
            earners.Add(role.Id);
            Push(guild, CS_CMD.CS_LOGIC_CMD_GUILD_ADD_EXP_VALID_PUSH,
                new() { guildAddexpvalidPushRsp = new() { valid = new() { source = activity, num = earners.Count } } });
        }
        Grow(role.Zone, guild, experience);
        return true;
    }

    public void Grow(Zone zone, Guild guild, int experience)
    {
        (guild.Experience, guild.WeekExperience) = (guild.Experience + experience, guild.WeekExperience + experience);
        while (guild.Experience >= RowOf(guild).exp && world.Tables.Find<ResGuild>(guild.Level + 1) != null)
        {
            guild.Experience -= RowOf(guild).exp;
            Log(zone, guild, GuildEvent.Grew, ++guild.Level);
        }
        guild.Experience = Math.Min(guild.Experience, RowOf(guild).exp);
        Push(guild, CS_CMD.CS_LOGIC_CMD_GUILD_LEVEL_PUSH,
            new() { guildLevelPush = new() { level = guild.Level, exp = guild.Experience, week_exp = guild.WeekExperience } });
    }

    /// <summary>Fills the chest, as far as it has room, or takes from it.</summary>
    public void ChangeFunds(Guild guild, long amount, Role? giver = null, CS_ERRNO lack = CS_ERRNO.ERROR_GUILD_BUILDING_UP_NEED_MONEY)
    {
        var before = guild.Funds;
        Refuse.If(before + amount < 0, lack);
        guild.Funds = Math.Min(before + amount, Math.Max(before, (long)world.Constant(FirstFunds) + RowOf(guild, Treasury).addMaxFund));
        Push(guild, CS_CMD.CS_LOGIC_CMD_GUILD_MONEY_PUSH, new()
        {
            guildMoneyPush = new() { money = (int)guild.Funds, old_money = (int)before, rid = guild.Funds > before ? (int)(giver?.Id ?? 0) : 0 },
        });
    }

    public void Credit(Role role, Guild guild, int contribution) =>
        Push(guild, role.Id, GuildAttribute.Contribution, guild.Find(role.Id)!.Contribution += contribution);

    /// <summary>A guild of one, with no questions asked.</summary>
    public Guild Found(Role leader, string name)
    {
        var id = leader.Zone.NextId("guilds");
        var guild = leader.Zone.Put(id, new Guild { Id = id, Name = name, Created = world.Now });
        Add(guild, leader, Job.Leader);
        return guild;
    }

    /// <summary>Tells the others; his own client learns it from the caller.</summary>
    public Guild.Member Add(Guild guild, Role role, int job = Job.Member)
    {
        Refuse.If(IdOf(role) != 0, CS_ERRNO.ERROR_GUILD_HAVE_GUILD);
        Refuse.If(guild.Members.Count >= RowOf(guild).memberNum, CS_ERRNO.ERROR_GUILD_MEMBER_FLOAT);
        var member = new Guild.Member { Id = role.Id, Job = job, LastSeen = world.Now };
        Note(member, role);
        Push(guild, CS_CMD.CS_LOGIC_CMD_GUILD_NEWER_PUSH, new() { guildNewerPush = new() { newer = Describe(member) } });
        Log(role.Zone, guild, GuildEvent.Joined, role.Name);
        guild.Members.Add(member);
        guild.Invitations.CloseAll(role.Id);
        role.Zone.All<Guild>().ForEach(other => DropApplicant(other, role.Id));
        Bind(role, guild);
        world.Get<Chat>().AnnounceTo(OnlineIn(guild).FindAll(other => other != role), ChatTarget.Guild, Newcomer, role.Name);
        world.Tell(new GuildJoined(role, guild));
        return member;
    }

    public override void Enter(Role role)
    {
        TellSeen(role, 0);
        if (!role.IsBack && !role.IsUnowned)
        {
            // Nobody asks him any more.
            role.Zone.All<Guild>().ForEach(guild => guild.Invitations.CloseAll(role.Id));
        }
    }

    public override void Leave(Role role) => TellSeen(role, world.Now);

    public override void Show(Role role, UnitDetailInfo unit) => (unit.model.gid, unit.model.guildName) = (IdOf(role), role.Get<Membership>().Name);

    public override void NewDay(Zone zone) => zone.All<Guild>().ForEach(guild => guild.Earners = []);

    public override void NewWeek(Zone zone) => zone.All<Guild>().ForEach(guild => guild.WeekExperience = 0);

    private static GuildMineInfo? OwnOf(Role role) => Of(role)?.Find(role.Id) is { } member ? new() { job = member.Job } : null;

    private static void Note(Guild.Member member, Role role)
    {
        var model = role.Show().model;
        member.Name = role.Name;
        member.Level = model.level;
        member.Power = model.fight;
        member.Avatar = model.avatar;
        (member.Patron, member.Rank, member.Realm) = (model.vip, model.touxian, model.break_state_level);
    }

    private ResGonghuiPower RightsOf(int job) => world.Tables.Find<ResGonghuiPower>(job) ?? new();

    private void Bind(Role role, Guild? guild)
    {
        var membership = role.Get<Membership>();
        (membership.Guild, membership.Name) = (guild?.Id ?? 0, guild?.Name ?? "");
        world.Get<Places>().ShowAnew(role);
    }

    private void Remove(Guild guild, Role role)
    {
        guild.Members.RemoveAll(member => member.Id == role.Id);
        Bind(role, null);
        if (guild.Members.Count == 0)
        {
            role.Zone.Remove<Guild>(guild.Id);
            role.Zone.Remove<Chronicle>(guild.Id);
        }
        world.Tell(new GuildLeft(role, guild));
    }

    private GuildMember Describe(Guild.Member member)
    {
        var role = world.Find(member.Id);
        return new()
        {
            rid = member.Id,
            name = member.Name,
            level = member.Level,
            avatar = member.Avatar,
            job = member.Job,
            fight = member.Power,
            logout_time = role?.IsOnline == true ? 0 : member.LastSeen,
            contribute = member.Contribution,
            vip = member.Patron,
            touxian_id = member.Rank,
            is_hold_help = member.WantsHelp ? 1 : 0,
            is_married = role != null && Marriages.Of(role) != null ? 1 : 0,
            break_state_level = member.Realm,
        };
    }

    /// <param name="left">0 while he is there.</param>
    private void TellSeen(Role role, int left)
    {
        if (Of(role) is { } guild && guild.Find(role.Id) is { } member)
        {
            Note(member, role);
            member.LastSeen = world.Now;
            Push(guild, role.Id, GuildAttribute.LogoutTime, left, role);
        }
    }

    [Hears]
    private void Tell(GuildAsked question) => question.Guild = IdOf(question.Role);

    [Hears]
    private void Tell(GuildPostAsked question)
    {
        if (Of(question.Role)?.Find(question.Role.Id) is { } member)
        {
            (question.Job, question.Commander) = (member.Job, member.Commands ? 1 : 0);
        }
    }

    [Hears]
    private void OnLevel(LevelReached deed) => ShowAnew(deed.Role);

    /// <summary>A rise in rank or realm gives power too.</summary>
    [Hears]
    private void OnPower(AttributesChanged deed)
    {
        if (deed.After.Fight != deed.Before.Fight)
        {
            ShowAnew(deed.Role);
        }
    }

    [Hears]
    private void OnDressed(Dressed deed) => ShowAnew(deed.Role);

    /// <summary>Looks at a member anew, and tells the guild what has changed.</summary>
    private void ShowAnew(Role role)
    {
        if (Of(role) is not { } guild || guild.Find(role.Id) is not { } member)
        {
            return;
        }
        var before = Seen();
        Note(member, role);
        foreach (var (key, value) in Seen().Except(before))
        {
            Push(guild, role.Id, key, value);
        }

        (GuildAttribute, int)[] Seen() => [(GuildAttribute.Level, member.Level), (GuildAttribute.Fight, member.Power), (GuildAttribute.Avatar, member.Avatar),
            (GuildAttribute.Title, member.Rank), (GuildAttribute.Realm, member.Realm)];
    }

    [Hears]
    private void OnRenamed(Renamed deed)
    {
        if (Of(deed.Role) is { } guild)
        {
            guild.Find(deed.Role.Id)!.Name = deed.Role.Name;
            Push(guild, CS_CMD.CS_LOGIC_CMD_GUILD_ATTRIBUTE_PUSH,
                new() { guildAttributePush = new() { rid = deed.Role.Id, key = (int)GuildAttribute.Name, svalue = deed.Role.Name } });
        }
    }

    [Gm("guild", "sets the level of the hero's guild, and its funds")]
    private void SetByCommand(Role role, int level, int funds = 0)
    {
        var guild = Require(role);
        (guild.Level, guild.Experience, guild.Funds) = (world.Tables.Find<ResGuild>(level).OrRefuse().ID, 0, Math.Max(funds, 0));
        Grow(role.Zone, guild, 0);
        ChangeFunds(guild, 0);
    }
}
