namespace Server;

/// <summary>Asks every member before a team enters a dungeon. A no, a change of the team or the end of the time ends it for all.</summary>
internal sealed class ReadyChecks(World world) : Feature
{
    private const long Nobody = -1;

    private readonly Dictionary<(Zone Zone, int Team), Check> _checks = [];

    /// <summary>The others read by whom it was called off.</summary>
    private void Break(Zone zone, Team team, long by, Role? except = null)
    {
        if (End(zone, team))
        {
            foreach (var member in world.Get<Teams>().MembersOf(team).Where(member => member != except))
            {
                member.Push(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_CANCEL_NOTIFY, new() { teamPVEReady = new() { rid = member.Id == by ? Nobody : by } });
            }
        }
    }

    private bool End(Zone zone, Team team) => world.Keep(_checks).Remove((zone, team.Id));

    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_START)]
    private void Begin(Role role, CSTeamPVEEnterPworld wish)
    {
        var (team, row, teams) = (Teams.LedBy(role), world.Tables.Find<OnlineMap>(wish.aid).OrRefuse(), world.Get<Teams>());
        var (members, key, check) = (teams.MembersOf(team), (role.Zone, team.Id), new Check(row.ID));
        Refuse.If(_checks.ContainsKey(key) || members.Count < row.minplayernum, CS_ERRNO.ERRNO_TWORLD_NOT_ALL_READY);
        Refuse.If(members.Exists(member => !member.IsOnline), CS_ERRNO.COMMON_USER_OFFLINE);
        Refuse.If(members.Exists(member => member.Level < row.maplevel), CS_ERRNO.ERRNO_LEVEL_LESS);
        Refuse.If(members.Exists(member => world.Get<Places>().VisitorOf(member)?.Room is { IsInstance: true, Map.ID: not GuildGrounds.Map }),
            CS_ERRNO.ERRNO_TWORLD_NOT_ALL_READY);
        world.Keep(_checks)[key] = check;
        teams.Push(team, CS_CMD.SC_LOGIC_CMD_TEAM_PVE_START_NOTIFY, new() { teamPVEEnterPworld = new() { aid = row.ID } });
        world.After(TimeSpan.FromSeconds(world.Constant(EnumConstants.OnlineFuben_AffirmLabelTimeCount)), () =>
        {
            if (_checks.GetValueOrDefault(key) == check)
            {
                var waiting = Teams.Require(role);
                Break(role.Zone, waiting, teams.MembersOf(waiting).FindAll(member => !check.IsReady(member)) is [var silent] ? silent.Id : Nobody);
            }
        });
    }

    /// <summary>A yes may cross the no of another, and is then too late.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_READY)]
    private void Confirm(Role role)
    {
        var team = Teams.Require(role);
        if (_checks.TryGetValue((role.Zone, team.Id), out var check) && world.Keep(check.Ready).Add(role.Id))
        {
            world.Get<Teams>().Push(team, CS_CMD.SC_LOGIC_CMD_TEAM_PVE_READY_NOTIFY, new() { teamPVEReady = new() { rid = role.Id } });
            StartWhenReady(role.Zone, team);
        }
    }

    /// <summary>Whose line is lost for a moment is waited for, also when he has said yes.</summary>
    private void StartWhenReady(Zone zone, Team team)
    {
        var members = world.Get<Teams>().MembersOf(team);
        if (_checks.TryGetValue((zone, team.Id), out var check) && members.TrueForAll(check.IsReady))
        {
            End(zone, team);
            world.Get<TeamDungeons>().Start(members, check.Dungeon);
        }
    }

    [Hears]
    private void OnReconnected(Reconnected deed)
    {
        if (Teams.Of(deed.Role) is { } team)
        {
            StartWhenReady(deed.Role.Zone, team);
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CANCEL)]
    private void Decline(Role role) => Break(role.Zone, Teams.Require(role), role.Id, role);

    [Hears]
    private void OnSignedOut(SignedOut deed)
    {
        if (Teams.Of(deed.Role) is { } team)
        {
            Break(deed.Role.Zone, team, deed.Role.Id);
        }
    }

    /// <summary>Ends the check when somebody leaves: the others know no name of one who has left.</summary>
    [Hears]
    private void OnLeft(TeamLeft deed)
    {
        if (_checks.ContainsKey((deed.Role.Zone, deed.Team.Id)))
        {
            deed.Role.Push(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_CANCEL_NOTIFY, new() { teamPVEReady = new() { rid = Nobody } });
            Break(deed.Role.Zone, deed.Team, Nobody);
        }
    }

    [Hears]
    private void OnJoined(TeamJoined deed) => Break(deed.Role.Zone, deed.Team, Nobody, deed.Role);

    private sealed class Check(int dungeon)
    {
        public int Dungeon => dungeon;

        public HashSet<long> Ready { get; } = [];

        public bool IsReady(Role member) => member.IsOnline && Ready.Contains(member.Id);
    }
}
