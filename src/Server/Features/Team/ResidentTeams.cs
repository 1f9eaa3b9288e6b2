namespace Server;

/// <summary>Residents as team mates: they keep some teams open, accept, follow and confirm, and lead whoever follows them round the town.</summary>
internal sealed class ResidentTeams(World world) : Feature
{
    private const int Town = Townsfolk.Town, Fields = 113;

    /// <summary>How many residents answer a call to the whole world.</summary>
    private const int Volunteers = 2;

    /// <summary>In metres: from a monster that is further off, the player has run away.</summary>
    private const float HelpWithin = 30;

    private static readonly (int Target, string[] Members)[] s_standing =
    [
        (10001, ["Liao Hua"]), (20001, ["Zhou Cang", "Bao San"]), (20002, ["Chen Dao", "Wang Yi"]),
    ];

    /// <summary>Down the main street, out of the south gate and back.</summary>
    private static readonly Spot[] s_round =
    [
        new(Town, 0, -30), new(Town, 0, -74), new(Fields, 0, -124), new(Fields, 0, -110), new(Fields, 9, -98), new(Fields, 0, -110), new(Fields, 0, -127),
        new(Town, 0, -70), new(Town, 0, -24),
    ];

    private static readonly TimeSpan s_glance = TimeSpan.FromSeconds(1), s_rest = TimeSpan.FromSeconds(20);

    private readonly HashSet<Zone> _zones = [];

    /// <summary>The residents who have left their place for a team, and when they may set out on a round again.</summary>
    private readonly Dictionary<Role, DateTimeOffset> _abroad = [];

    /// <summary>The residents who help their players against a monster in the open.</summary>
    private readonly HashSet<Role> _helping = [];

    private Residents Residents => world.Get<Residents>();

    /// <summary>Makes a private team of a hero and a resident, who both leave the teams that they had.</summary>
    public void Pair(Role leader, Role mate)
    {
        foreach (var role in new[] { mate, leader }.Where(role => Teams.Of(role) != null))
        {
            role.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT);
        }
        Found(leader, s_standing[0].Target);
        var (team, teams) = (Teams.Require(leader), world.Get<Teams>());
        leader.Push(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_UPDATE_NOTIFY, new() { teamPVEUpdateNotify = new() { teamInfo = teams.Describe(team) } });
        Join(mate, team.Id);
        team.IsPrivate = true;
        teams.Push(team, CS_CMD.CS_LOGIC_CMD_TEAM_PVE_UPDATE_NOTIFY, new() { teamPVEUpdateNotify = new() { teamInfo = teams.Describe(team) } });
    }

    private static void Follow(Role resident) => resident.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_FOLLOW, new() { teamPVEFollow = new() { is_follow = true } });

    public static void Join(Role resident, int team)
    {
        if (Teams.Of(resident) != null)
        {
            resident.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT);
        }
        resident.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { teamID = team } });
    }

    private static bool Suits(TeamPVETeamInfo team, Role resident) => resident.Level >= team.minLv && resident.Level <= team.maxLv;

    private void Found(Role resident, int target) => resident.Ask(
        CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = target, maxLv = (int)world.Constant(EnumConstants.EC_RoleMaxLv) } });

    private List<Role> PlayersIn(Team? team) => team == null ? [] : world.Get<Teams>().MembersOf(team).FindAll(member => Residents.Of(member) == null);

    private bool IsFree(Role resident) =>
        Residents.Of(resident) is { Refuses: false } && !world.Get<Fighters>().IsBusy(resident) && PlayersIn(Teams.Of(resident)).Count == 0;

    [Hears]
    private void OnCame(ResidentCame deed)
    {
        var zone = deed.Role.Zone;
        if (world.Keep(_zones).Add(zone))
        {
            world.Later(() => LookAfter(zone));
            world.Every(s_glance, () => LookAfter(zone));
        }
    }

    private void LookAfter(Zone zone)
    {
        world.Keep(this);
        foreach (var resident in Residents.In(zone).Where(resident => !world.Get<Parades>().Has(resident)))
        {
            var team = Teams.Of(resident);
            if (PlayersIn(team) is { Count: > 0 } players)
            {
                Accompany(resident, team!, players);
            }
            else
            {
                Wait(resident, team);
            }
        }
    }

    /// <summary>Sends a resident home that has no player to go with, and out of all teams but its standing one.</summary>
    private void Wait(Role resident, Team? team)
    {
        _helping.Remove(resident);
        var wasAbroad = _abroad.Remove(resident);
        if (wasAbroad)
        {
            world.Get<Fighters>().Release(resident);
        }
        var (target, members) = Array.Find(s_standing, standing => standing.Members.Contains(resident.Name));
        var host = members == null ? null : resident.Zone.FindRole(members[0]);
        // The players with whom it was may have given the team another goal.
        if (team != null && (wasAbroad || team.Leader != host?.Id || team.IsPrivate))
        {
            resident.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT);
        }
        else if (team == null && host == resident)
        {
            Found(resident, target);
        }
        else if (team == null && host != null && Teams.Of(host) is { IsPrivate: false } standing && standing.Leader == host.Id && IsFree(host))
        {
            Join(resident, standing.Id);
        }
    }

    private void Accompany(Role resident, Team team, List<Role> players)
    {
        var (walks, places, now) = (world.Get<Walks>(), world.Get<Places>(), world.Time.GetUtcNow());
        var (leader, room) = (world.Find(team.Leader)!, places.VisitorOf(resident)?.Room);
        _abroad.TryAdd(resident, now);
        if (leader != resident && !team.Followers.Contains(resident.Id))
        {
            Follow(resident);
        }
        var gap = world.Constant(EnumConstants.TeamFollow_MinDistance)
            + (world.Constant(EnumConstants.TeamFollow_OffsetDistance) * Math.Max(team.Followers.IndexOf(resident.Id), 0));
        if (room is { IsInstance: true })
        {
            // In a dungeon it fights beside them, elsewhere it keeps behind; it leaves with the last of them.
            if (players.OrderBy(player => player != leader).FirstOrDefault(player => places.VisitorOf(player)?.Room == room) is { } fighter)
            {
                if (!TeamDungeons.IsIn(room))
                {
                    walks.Trail(resident, fighter, gap + 1);
                }
                else if (_helping.Remove(resident) || !world.Get<Fighters>().IsBusy(resident))
                {
                    world.Get<Fighters>().Arm(places.Require(resident), OrdersBeside(fighter, resident, Troops.Of));
                }
            }
            else if (!players.Exists(player => player.IsOnline && places.VisitorOf(player)?.Room.IsHome != true) && room.Time > s_rest.TotalSeconds)
            {
                world.Get<Fighters>().Release(resident);
            }
        }
        else if (!world.Get<Fighters>().IsBusy(resident) && players.Select(places.VisitorOf).FirstOrDefault(body =>
            body != null && world.Get<TeamDungeons>().RoomOf(body.Role) == body.Room && body.Room.Guests.Contains(resident.Id)) is { } returned)
        {
            // It went home when the last line was lost.
            world.Get<TeamDungeons>().CallBack(resident, returned.Room);
        }
        else if (room != null && QuarryOf(room, players).Any())
        {
            if (_helping.Add(resident))
            {
                world.Get<Fighters>().Arm(places.Require(resident), OrdersBeside(players[0], resident, open => QuarryOf(open, players)));
            }
        }
        else if (room != null && _helping.Remove(resident))
        {
            world.Get<Fighters>().Disarm(places.Require(resident));
        }
        else if (leader != resident)
        {
            walks.Trail(resident, leader, gap);
        }
        else if (walks.IsOnItsWay(resident))
        {
            _abroad[resident] = now + s_rest;
        }
        else if (now >= _abroad[resident] && players.Exists(player => team.Followers.Contains(player.Id)))
        {
            // Only from the main street does a straight line lead down it.
            if (places.VisitorOf(resident) is not { Room.Id: Town, Position: { x: > -400 and < 400, z: < -1000 } })
            {
                places.Enter(resident, places.Shared(resident.Zone, Town), s_round[^1].OnWire);
            }
            walks.Go(resident, s_round);
        }
    }

    /// <summary>Of the monsters that the server moves, those that a player has struck and not run away from.</summary>
    private IEnumerable<Troops.Monster> QuarryOf(Room room, List<Role> players) => Troops.Of(room).Where(monster => players.Exists(player =>
        monster.Foes.Contains(player.Id) && world.Get<Places>().VisitorOf(player) is { } body && body.Room == room
            && body.DistanceTo(new(monster.Place, 0)) < HelpWithin));

    /// <summary>It helps, and leaves the greater part to the player, however strong it is.</summary>
    private Orders OrdersBeside(Role player, Role resident, Func<Room, IEnumerable<Troops.Monster>> quarry) => new()
    {
        Picks = static (_, _) => false,
        Marks = body => quarry(body.Room).Select(monster => (monster.Seq, monster.Place)),
        Sight = 40,
        Strength = 0.4 * Math.Min(1, (double)player.Attributes[Stat.atk] / Math.Max(1, resident.Attributes[Stat.atk])),
        Goal = body => world.Get<Places>().VisitorOf(player) is { } friend && friend.Room == body.Room
            ? friend.Position.ToMetres() + (Fighters.SideOf(body) * 2.5f) : null,
    };

    /// <summary>A resident never sets out for a dungeon: the player who joins it knows best when he is ready.</summary>
    [Hears]
    private void OnJoined(TeamJoined deed)
    {
        var (player, team) = (deed.Role, deed.Team);
        if (!player.IsResident && world.Find(team.Leader) is { IsResident: true } leader && world.Get<Teams>().RowOf(team.Target) is { mapID: > 0 })
        {
            leader.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_SET_LEADER, new() { teamPVESetLeader = new() { rid = player.Id } });
            // His client knows of no team before it has its answer.
            world.Later(() => player.Push(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_SET_LEADER_NOTIFY, new() { teamPVESetLeaderNotify = new() { rid = player.Id } }));
        }
    }

    [Hears]
    private void OnLead(LeadTaken deed)
    {
        if (_abroad.ContainsKey(deed.Role))
        {
            world.Get<Walks>().Stop(deed.Role);
        }
    }

    [ResidentHears(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE_NOTIFY)]
    private void OnInvited(Role resident, SCPackageBody push) => Residents.Soon(resident, () =>
    {
        var invitation = push.teamPVEInviteNotify;
        if (IsFree(resident) && Suits(invitation.teamInfo, resident))
        {
            Join(resident, invitation.teamInfo.teamID);
        }
        else
        {
            resident.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE_REQUEST, new() { teamPVEInviteRequest = new() { rid = invitation.op_rid } });
        }
    });

    [ResidentHears(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE_WORLD_NOTIFY)]
    private void OnRecruited(Role resident, SCPackageBody push)
    {
        var team = push.teamPVEInviteWorldNotify.teamInfo;
        if (Residents.In(resident.Zone).Where(other => Teams.Of(other) == null && IsFree(other) && Suits(team, other)).Take(Volunteers).Contains(resident))
        {
            Residents.Soon(resident, () => Join(resident, team.teamID));
        }
    }

    [ResidentHears(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_START_NOTIFY)]
    private void OnAsked(Role resident, SCPackageBody _) => Residents.Soon(resident, () => resident.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_READY));

    [Gm("team", "founds a team for the hero, with so many residents")]
    private void GatherByCommand(Role role, int mates = 2)
    {
        Found(role, s_standing[0].Target);
        var team = Teams.Require(role);
        role.Push(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_UPDATE_NOTIFY, new() { teamPVEUpdateNotify = new() { teamInfo = world.Get<Teams>().Describe(team) } });
        Residents.In(role.Zone).Where(IsFree).Reverse().Take(mates).ToList().ForEach(resident => Join(resident, team.Id));
    }

    [Gm("teaminvite", "lets a resident invite the hero to a team")]
    private void InviteByCommand(Role role)
    {
        var host = Residents.In(role.Zone).Find(resident => Teams.Of(resident) is { IsFull: false } team && team.MinLevel <= role.Level).OrRefuse();
        host.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE, new() { teamPVEInvite = new() { rid = role.Id } });
    }

    [Gm("teamcheck", "lets the resident who leads the hero's team start the ready check for a dungeon")]
    private void CheckByCommand(Role role, int dungeon = 418401)
    {
        var leader = world.Find(Teams.Require(role).Leader)!;
        Refuse.Unless(leader.IsResident);
        leader.Ask(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_START, new() { teamPVEEnterPworld = new() { aid = dungeon } });
    }
}
