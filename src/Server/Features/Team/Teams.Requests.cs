namespace Server;

internal sealed partial class Teams
{
    private const int AnyTarget = TargetsOfType + 1, LongestList = 50, WorldCooldown = 250015;

    [Stored("team-recruited")]
    private sealed class Recruited
    {
        public int At;
    }

    /// <summary>Why a role can't join, if it can't.</summary>
    private static CS_ERRNO Objection(Team team, Role role) =>
        team.IsFull ? CS_ERRNO.ERRNO_TEAM_INST_TEAM_FULL
        : team.IsPrivate && team.Invitations.HostsOf(role.Id).Count == 0 ? CS_ERRNO.ERRNO_TWORLD_NOT_ALLOW_JOIN
        : role.Level < team.MinLevel ? CS_ERRNO.ERRNO_LEVEL_LESS
        : role.Level > team.MaxLevel ? CS_ERRNO.ERRNO_LEVEL_OVER
        : CS_ERRNO.COMMON_SUCCESS;

    /// <summary>Whoever has no target in mind sees all.</summary>
    private IEnumerable<Team> OpenFor(Zone zone, int target) => zone.All<Team>().Where(team =>
        !team.IsPrivate && !team.IsFull && (target is 0 or AnyTarget || team.Target == target) && world.Find(team.Leader)?.IsOnline == true);

    private Role OtherMember(Team team, long id) =>
        (id != team.Leader && team.Members.Contains(id) ? world.Find(id) : null).OrRefuse(CS_ERRNO.ERRNO_TWORLD_NOT_MEMBER);

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    [AddsTo(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_DATA)]
    private void Tell(Role role, SCPackageBody answer) => answer.teamInstTeamInfoRsp = Of(role) is { } team ? Describe(team) : null;

    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CREATE)]
    private SCPackageBody Found(Role role, CSTeamPVECreate wish)
    {
        Refuse.If(Of(role) != null, CS_ERRNO.ERRNO_TWORLD_HAVE_TEAM);
        var team = new Team { Id = role.Zone.NextId("teams"), Leader = role.Id };
        Plan(team, wish.instID, wish.minLv, wish.maxLv, wish.privTeam);
        Refuse.If(role.Level < team.MinLevel, CS_ERRNO.ERRNO_LEVEL_LESS);
        Add(role.Zone.Put(team.Id, team), role);
        return new() { teamPVECreate = new() { teamInfo = Describe(team) } };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_LIST)]
    private SCPackageBody List(Role role, CSTeamPVEList wish)
    {
        var answer = new SCTeamPVEList();
        answer.list.AddRange(OpenFor(role.Zone, wish.instID).Take(LongestList).Select(team => new TeamPVETeamAbsInfo
        {
            teamID = team.Id,
            leader = Describe(world.Find(team.Leader)!),
            memberNum = team.Members.Count,
            instID = team.Target,
            minLv = team.MinLevel,
            maxLv = team.MaxLevel,
        }));
        return new() { teamPVEList = answer };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_JOIN)]
    private Answer Join(Role role, CSTeamPVEJoin wish)
    {
        Refuse.If(Of(role) != null, CS_ERRNO.ERRNO_TWORLD_HAVE_TEAM);
        var team = wish.teamID != 0 ? role.Zone.Find<Team>(wish.teamID).OrRefuse(CS_ERRNO.ERRNO_TEAM_INST_TEAM_NOT_EXIST)
            : OpenFor(role.Zone, wish.instID).Where(team => Objection(team, role) == CS_ERRNO.COMMON_SUCCESS).MaxBy(team => team.Members.Count)
                .OrRefuse(CS_ERRNO.ERRNO_TWORLD_NO_SUIT_TEAM);
        if (Objection(team, role) is not CS_ERRNO.COMMON_SUCCESS and var objection)
        {
            return objection;
        }
        Add(team, role);
        return new SCPackageBody { teamPVEJoin = new() { teamInfo = Describe(team) } };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT)]
    private void Quit(Role role) => Remove(Require(role), role, Left);

    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_KICKOFF)]
    private void Kick(Role role, CSTeamPVEKickoff wish)
    {
        var team = LedBy(role);
        Remove(team, OtherMember(team, wish.rid), Kicked);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_SET_LEADER)]
    private void SetLeader(Role role, CSTeamPVESetLeader wish)
    {
        var team = LedBy(role);
        var heir = OtherMember(team, wish.rid);
        Refuse.Unless(heir.IsOnline, CS_ERRNO.COMMON_USER_OFFLINE);
        HandOver(team, heir, role);
    }

    /// <summary>Every member's client asks to close a team that has filled up.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_UPDATE)]
    private void Change(Role role, CSTeamPVEUpdate wish)
    {
        var team = Require(role);
        var isSamePlan = (wish.instID, wish.minLv, wish.maxLv) == (team.Target, team.MinLevel, team.MaxLevel);
        Refuse.Unless(team.Leader == role.Id || (team.IsFull && wish.privTeam && isSamePlan), CS_ERRNO.ERRNO_TWORLD_NOT_LEADER);
        if (!isSamePlan || wish.privTeam != team.IsPrivate)
        {
            Plan(team, wish.instID, wish.minLv, wish.maxLv, wish.privTeam);
            PushAnew(team, role);
            if ((wish.instID, wish.minLv) != (team.Target, team.MinLevel))
            {
                // After the answer, on which the client records what it has asked for.
                world.Later(() => role.Push(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_UPDATE_NOTIFY,
                    new() { teamPVEUpdateNotify = new() { teamInfo = Describe(Require(role)) } }));
            }
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE)]
    private void Invite(Role role, CSTeamPVEInvite wish)
    {
        const int HasTeamText = 77029;
        var (team, guest) = (Require(role), role.Zone.FindRole(wish.rid).OrRefuse(CS_ERRNO.ERRNO_ROLE_NOT_EXIST));
        Refuse.Unless(guest.IsOnline, CS_ERRNO.COMMON_USER_OFFLINE);
        Refuse.If(team.IsFull, CS_ERRNO.ERRNO_TEAM_INST_TEAM_FULL);
        if (Of(guest) != null && !guest.IsResident)
        {
            // His client would not even ask him.
            world.Later(() => role.Push(CS_CMD.SC_LOGIC_CMD_NOTIFY_STRING, new() { notifyString = new() { text_id = HasTeamText, msg_params = { guest.Name } } }));
            return;
        }
        team.Invitations.Add(guest.Id, role.Id);
        guest.Push(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE_NOTIFY, new() { teamPVEInviteNotify = new() { op_rid = role.Id, teamInfo = Describe(team) } });
    }

    /// <summary>An answer to an invitation that is no more is no fault.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE_REQUEST)]
    private static void Reply(Role role, CSTeamPVEInviteRequest reply)
    {
        if (!reply.flag && role.Zone.FindRole(reply.rid) is { } host && Of(host)?.Invitations.Close(role.Id, host.Id) == true)
        {
            TellRefusal(host, role);
        }
    }

    /// <summary>If only his line is lost, his yes counts nevertheless.</summary>
    [Hears]
    private void OnSignedOut(SignedOut deed) => deed.Role.Zone.All<Team>().SelectMany(team => team.Invitations.HostsOf(deed.Role.Id))
        .Select(world.Find).OfType<Role>().ToList().ForEach(host => TellRefusal(host, deed.Role));

    private static void TellRefusal(Role host, Role guest) =>
        host.Push(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_INVITE_STATUS, new() { teamPVEInviteStatus = new() { invite_flag = false, invite_name = guest.Name } });

    [Answers(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE_WORLD)]
    private void Recruit(Role role)
    {
        var (team, last) = (Require(role), role.Get<Recruited>());
        Refuse.If(team.IsFull, CS_ERRNO.ERRNO_TEAM_INST_TEAM_FULL);
        // The client counts whole seconds too.
        Refuse.If(world.Now + 1 < last.At + (int)world.Constant(WorldCooldown), CS_ERRNO.ERRNO_CD_TIME);
        last.At = world.Now;
        var push = new SCPackageBody { teamPVEInviteWorldNotify = new() { op_rid = role.Id, teamInfo = Describe(team) } };
        role.Zone.Online.ForEach(reader => reader.Push(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE_WORLD_NOTIFY, push));
    }
}
