namespace Server;

/// <summary>Tells those who run after their leader where he is, and the team who does.</summary>
internal sealed class Following(World world) : Feature
{
    /// <summary>In metres: less is not worth a push.</summary>
    private const double LeastWay = 1;

    /// <summary>Whose games were closed while they followed. They are called again once their leader and they are at home, and no fight waits.</summary>
    private readonly HashSet<long> _uncalled = [];

    public override void Start(Zone zone) => world.Every(TimeSpan.FromSeconds(2), () =>
    {
        foreach (var role in _uncalled.Select(world.Find).OfType<Role>().Where(role => role.Zone == zone && !world.Awaits(role)).ToList())
        {
            if (IsAtHome(role) && Teams.Of(role) is { } team && IsAtHome(world.Find(team.Leader)!))
            {
                world.Keep(_uncalled).Remove(role.Id);
                role.Push(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_FOLLOW_INVITE, new(), isForNow: true);
            }
        }
    });

    private bool IsAtHome(Role role) => world.Get<Places>().VisitorOf(role) is { Room.IsHome: true };

    private void Set(Team team, Role role, bool follows)
    {
        world.Keep(_uncalled).Remove(role.Id);
        team.Followers.Remove(role.Id);
        if (follows)
        {
            team.Followers.Add(role.Id);
        }
        world.Get<Teams>().Push(team, CS_CMD.SC_LOGIC_CMD_TEAM_INST_FOLLOW_CHANGE_PUSH, FollowersOf(team));
        Point(team);
    }

    private static SCPackageBody FollowersOf(Team team)
    {
        var push = new SCTeamPVEFollowPush { team_id = team.Id };
        push.list.AddRange(team.Followers);
        return new() { teamPVEFollowPush = push };
    }

    /// <summary>A leader who is where a follower can't come is awaited where he will be back.</summary>
    private void Point(Team team)
    {
        if (team.Followers.Count == 0)
        {
            return;
        }
        var (places, leader) = (world.Get<Places>(), world.Find(team.Leader)!);
        foreach (var (index, follower) in team.Followers.Select(world.Find).OfType<Role>().Index())
        {
            var (map, place) = places.VisitorOf(leader) is { } ahead && (ahead.Room.IsHome || ahead.Room == places.VisitorOf(follower)?.Room)
                ? (ahead.Room.Map.ID, ahead.Position) : (leader.Get<Hero>().Map, leader.Get<Hero>().Position);
            follower.Push(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_FOLLOW, new() { teamPVEFollow = new() { leader_aid = map, leader_pos = place, follow_idx = index + 1 } },
                isForNow: true);
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_FOLLOW)]
    private void Follow(Role role, CSTeamPVEFollowRIP wish)
    {
        var team = Teams.Require(role);
        Refuse.If(wish.is_follow && team.Leader == role.Id);
        Set(team, role, wish.is_follow);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_FOLLOW_INVITE)]
    private void Call(Role role)
    {
        var team = Teams.LedBy(role);
        foreach (var member in world.Get<Teams>().MembersOf(team).Where(member => member != role && !team.Followers.Contains(member.Id)))
        {
            member.Push(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_FOLLOW_INVITE, new(), isForNow: true);
        }
    }

    [Hears]
    private void OnMoved(Moved deed)
    {
        var told = deed.Visitor.Part<Told>();
        if (told.Place == null || deed.Visitor.DistanceTo(told.Place) >= LeastWay)
        {
            told.Place = deed.Visitor.Position;
            if (Teams.Of(deed.Role) is { } team && team.Leader == deed.Role.Id)
            {
                Point(team);
            }
        }
    }

    [Hears]
    private void OnEntered(RoomEntered deed)
    {
        if (Teams.Of(deed.Role) is { } team)
        {
            if (deed.IsFirst && team.Followers.Contains(deed.Role.Id))
            {
                // A client that signs in follows nobody: it is called again. One that comes back after a lost connection goes on.
                Set(team, deed.Role, false);
                _uncalled.Add(deed.Role.Id);
            }
            if (deed.IsFirst && team.Leader == deed.Role.Id && team.Followers.Count > 0)
            {
                deed.Role.Push(CS_CMD.SC_LOGIC_CMD_TEAM_INST_FOLLOW_CHANGE_PUSH, FollowersOf(team));
            }
            Point(team);
        }
    }

    [Hears]
    private void OnLeft(TeamLeft deed) => Set(deed.Team, deed.Role, false);

    [Hears]
    private void OnLead(LeadTaken deed) => Set(deed.Team, deed.Role, false);

    private sealed class Told
    {
        public Possition? Place;
    }
}
