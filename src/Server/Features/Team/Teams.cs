namespace Server;

/// <summary>Keeps the teams, and tells their members of each other.</summary>
internal sealed partial class Teams(World world) : Feature
{
    private const int TargetsOfType = 10000, Left = 1, Kicked = 2, Here = 0, Away = 1;

    /// <summary>A team waits so many seconds for a member who has gone.</summary>
    private const int Patience = 120;

    [Stored("team-membership")]
    private sealed class Membership
    {
        public int Team;
    }

    [Stored("team-gives-up")]
    private sealed record GivesUp;

    /// <summary>Null for a role that has none.</summary>
    public static Team? Of(Role role) => role.Get<Membership>().Team is > 0 and var id ? role.Zone.Find<Team>(id) : null;

    public static Team Require(Role role) => Of(role).OrRefuse(CS_ERRNO.ERRNO_TEAM_INST_NOT_IN_TEAM);

    /// <summary>The team of a role that must be its leader.</summary>
    public static Team LedBy(Role role)
    {
        var team = Require(role);
        Refuse.Unless(team.Leader == role.Id, CS_ERRNO.ERRNO_TWORLD_NOT_LEADER);
        return team;
    }

    /// <summary>What a team sets out for.</summary>
    public ResTeamCreate? RowOf(int target) =>
        world.Tables.Find<ResTeamCreate>(new TeamCreateID { type = target / TargetsOfType, index = target % TargetsOfType });

    public List<Role> MembersOf(Team team) => [.. team.Members.Select(world.Find).OfType<Role>()];

    public void Push(Team team, CS_CMD command, SCPackageBody? body, Role? except = null) =>
        MembersOf(team).FindAll(member => member != except).ForEach(member => member.Push(command, body));

    /// <summary>The leader first, then by power, as clients keep it.</summary>
    public TeamPVETeamInfo Describe(Team team)
    {
        var info = new TeamPVETeamInfo
        {
            teamID = team.Id,
            leader = team.Leader,
            instID = team.Target,
            minLv = team.MinLevel,
            maxLv = team.MaxLevel,
            privTeam = team.IsPrivate,
        };
        info.members.AddRange(MembersOf(team).Select(Describe).OrderBy(member => member.rid != team.Leader).ThenByDescending(member => member.fight));
        return info;
    }

    /// <summary>A server that was killed has seen nobody leave.</summary>
    public override void Start(Zone zone) => zone.All<Team>().SelectMany(MembersOf).Where(member => !member.IsOnline).ToList().ForEach(Leave);

    public override void Enter(Role role)
    {
        if (!role.IsBack && !role.IsUnowned)
        {
            role.Zone.All<Team>().ForEach(team => team.Invitations.CloseAll(role.Id));
        }
        if (Of(role) != null)
        {
            role.Cancel<GivesUp>();
            PushValue(role, "status", () => Here);
        }
    }

    public override void Leave(Role role)
    {
        if (Of(role) != null)
        {
            role.Appoint(world.Now + Patience, new GivesUp());
            PushValue(role, "status", () => Away);
        }
    }

    public override void Show(Role role, UnitDetailInfo unit) => unit.model.team_id = role.Get<Membership>().Team;

    private TeamPVEMember Describe(Role role)
    {
        var (model, hero, visitor) = (role.Show().model, role.Get<Hero>(), world.Get<Places>().VisitorOf(role));
        var hosts = visitor == null ? null : world.Get<GuildGrounds>().HostsOf(visitor.Room);
        return new()
        {
            rid = role.Id,
            name = role.Name,
            zid = role.Zone.Id,
            zname = role.Zone.Name,
            aid = visitor?.Room.Map.ID ?? hero.Map,
            pos = visitor?.Position ?? hero.Position,
            pos_gid = hosts?.Id ?? 0,
            pos_gname = hosts?.Name ?? "",
            level = model.level,
            fight = model.fight,
            avatar = model.avatar,
            vip = model.vip,
            touxian = model.touxian,
            bloodper = PercentOf(role),
            status = role.IsOnline ? Here : Away,
        };
    }

    private int PercentOf(Role role) =>
        world.Get<Places>().VisitorOf(role) is { } visitor ? (int)Math.Ceiling(100.0 * Health.Of(visitor) / Math.Max(Health.Whole(visitor), 1)) : 100;

    private void Plan(Team team, int target, int minLevel, int maxLevel, bool isPrivate)
    {
        // A client that was given no target shows the first, and names none.
        target = target == 0 ? TargetsOfType + 1 : target;
        var row = RowOf(target).OrRefuse();
        team.Target = target;
        team.MinLevel = Math.Max(minLevel, row.level);
        team.MaxLevel = maxLevel;
        team.IsPrivate = isPrivate;
        Refuse.If(team.MinLevel > team.MaxLevel);
    }

    private void Add(Team team, Role role)
    {
        team.Members.Add(role.Id);
        team.Invitations.CloseAll(role.Id);
        role.Get<Membership>().Team = team.Id;
        Push(team, CS_CMD.CS_LOGIC_CMD_TEAM_PVE_JOIN_NOTIFY, new() { teamPVEJoinNotify = new() { member = Describe(role) } }, role);
        world.Get<Places>().ShowAnew(role);
        world.Tell(new TeamJoined(role, team));
    }

    /// <summary>One who asked for it has his answer, and needs no push.</summary>
    private void Remove(Team team, Role role, int reason)
    {
        team.Members.Remove(role.Id);
        role.Get<Membership>().Team = 0;
        role.Cancel<GivesUp>();
        if (team.Members.Count == 0)
        {
            role.Zone.Remove<Team>(team.Id);
        }
        var heir = team.Leader != role.Id ? null : MembersOf(team).OrderBy(member => member.IsResident).ThenBy(member => !member.IsOnline).FirstOrDefault();
        team.Leader = heir?.Id ?? team.Leader;
        var push = new SCPackageBody { teamPVEQuitNotify = new() { rid = role.Id, reason = reason, leader = team.Leader } };
        Push(team, CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT_NOTIFY, push);
        if (reason == Kicked)
        {
            role.Push(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT_NOTIFY, push);
        }
        if (heir != null)
        {
            HandOver(team, heir);
        }
        world.Get<Places>().ShowAnew(role);
        world.Tell(new TeamLeft(role, team));
    }

    private void HandOver(Team team, Role heir, Role? giver = null)
    {
        team.Leader = heir.Id;
        Push(team, CS_CMD.CS_LOGIC_CMD_TEAM_PVE_SET_LEADER_NOTIFY, new() { teamPVESetLeaderNotify = new() { rid = heir.Id } }, giver);
        world.Tell(new LeadTaken(heir, team));
    }

    private void PushAnew(Team team, Role? except = null) =>
        Push(team, CS_CMD.CS_LOGIC_CMD_TEAM_PVE_UPDATE_NOTIFY, new() { teamPVEUpdateNotify = new() { teamInfo = Describe(team) } }, except);

    private void PushValue(Role role, string key, Func<int> value)
    {
        if (Of(role) is { } team)
        {
            Push(team, CS_CMD.SC_LOGIC_CMD_TEAM_PVE_UPDATE_MEMBER, new() { teamPVEUpdateaMember = new() { rid = role.Id, key = key, value = value() } });
        }
    }

    [Due]
    private void GiveUp(Role role, GivesUp _)
    {
        if (Of(role) is { } team)
        {
            Remove(team, role, Left);
        }
    }

    [Hears]
    private void OnLevel(LevelReached deed) => PushValue(deed.Role, "level", () => deed.Level);

    [Hears]
    private void OnPower(AttributesChanged deed)
    {
        if (deed.After.Fight != deed.Before.Fight)
        {
            PushValue(deed.Role, "fight", () => deed.After.Fight);
        }
    }

    [Hears]
    private void OnDressed(Dressed deed) => PushValue(deed.Role, "avatar", () => deed.Role.Show().model.avatar);

    [Hears]
    private void OnCharged(Charged deed) => PushValue(deed.Role, "vip", () => deed.Role.Show().model.vip);

    [Hears]
    private void OnHealth(HealthSet deed) => PushValue(deed.Role, "bloodper", () => PercentOf(deed.Role));

    [Hears]
    private void OnEntered(RoomEntered deed) => PushValue(deed.Role, "bloodper", () => PercentOf(deed.Role));

    [Hears]
    private void OnRenamed(Renamed deed)
    {
        if (Of(deed.Role) is { } team)
        {
            PushAnew(team);
        }
    }
}
