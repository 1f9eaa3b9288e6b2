namespace Server;

/// <summary>The ways in: applying, being invited, and founding, alone or with a team.</summary>
internal sealed partial class Guilds
{
    private const int OathSeconds = 907103, OathDistance = 907109, MostApplicants = 50;
    private const CS_ERRNO OtherIsTooWeak = (CS_ERRNO)4035540, OtherHasJustLeft = (CS_ERRNO)4035541;

    /// <summary>A team's founding, until all have agreed. Its key is the team.</summary>
    [Stored("guild-oath")]
    private sealed class Oath
    {
        public string Name = "";
        public int Began;

        /// <summary>The founder first.</summary>
        public List<long> Asked = [], Agreed = [];
    }

    [Stored("guild-oath-ends")]
    private sealed record OathEnds(int Team);

    /// <summary>Lets him in, or records his wish. True when he is in.</summary>
    public bool Apply(Role role, Guild guild)
    {
        RequireFree(role);
        Refuse.If(role.Attributes.Fight < guild.LeastPower, CS_ERRNO.ERROR_GUILD_NEWER_FIGHT);
        if (!guild.Approves)
        {
            Add(guild, role);
            return true;
        }
        Refuse.If(guild.Members.Count >= RowOf(guild).memberNum || guild.Applicants.Count >= MostApplicants, CS_ERRNO.ERROR_GUILD_MEMBER_FLOAT);
        Refuse.Unless(guild.Applicants.TryAdd(role.Id, world.Now), CS_ERRNO.ERROR_GUILD_APPLY_AGAIN);
        PushToOfficers(guild, CS_CMD.CS_LOGIC_CMD_GUILD_APPLICANT_PUSH,
            new() { guildApplicantPush = new() { applicant = DescribeApplicant(role, world.Now) } });
        world.Tell(new GuildApplied(role, guild));
        return false;
    }

    /// <summary>An applicant comes in, and is told so.</summary>
    public void Admit(Guild guild, long applicant)
    {
        Refuse.Unless(guild.Applicants.ContainsKey(applicant), CS_ERRNO.ERROR_GUILD_NO_INVITE);
        var role = world.Find(applicant).OrRefuse();
        Add(guild, role);
        role.Push(CS_CMD.CS_LOGIC_CMD_GUILD_MINE_INFO, new() { guildMineInfoRsp = new() { gid = guild.Id, info = OwnOf(role), name = guild.Name } });
    }

    private static GuildApplicant DescribeApplicant(Role role, int time)
    {
        var model = role.Show().model;
        return new()
        {
            rid = role.Id,
            name = role.Name,
            level = model.level,
            avatar = model.avatar,
            fight = model.fight,
            atime = time,
            vip = model.vip,
            touxian_id = model.touxian
        };
    }

    /// <param name="otherIsMember">What somebody else is told of one who has a guild; null when the role itself asks.</param>
    private void RequireFree(Role role, CS_ERRNO? otherIsMember = null)
    {
        var isOther = otherIsMember != null;
        Refuse.If(IdOf(role) != 0, otherIsMember ?? CS_ERRNO.ERROR_GUILD_HAVE_GUILD);
        Refuse.Unless(world.Get<Functions>().IsOpen(role, Function), isOther ? OtherIsTooWeak : CS_ERRNO.ERRNO_LEVEL_LESS);
        Refuse.If(world.Now < FreeAt(role), isOther ? OtherHasJustLeft : CS_ERRNO.ERROR_GUILD_IS_TRAITOR);
    }

    private void RequireName(Zone zone, string? name)
    {
        Refuse.Unless(name != null && world.Get<Heroes>().IsAllowed(name, (int)world.Constant(EnumConstants.EC_GuildNameLength)), CS_ERRNO.ERRNO_NAME_INVALID);
        Refuse.If(zone.All<Guild>().Exists(guild => guild.Name.Equals(name, StringComparison.OrdinalIgnoreCase)), CS_ERRNO.ERROR_GUILD_NAME_DUPLICATION);
    }

    private void PushToOfficers(Guild guild, CS_CMD command, SCPackageBody? body) =>
        world.Listeners.FindAll(role => guild.Find(role.Id) is { } member && RightsOf(member.Job).acceptMember == 1).ForEach(role => role.Push(command, body));

    private void DropApplicant(Guild guild, long applicant)
    {
        if (guild.Applicants.Remove(applicant))
        {
            PushToOfficers(guild, CS_CMD.CS_LOGIC_CMD_GUILD_APPLICANT_DELETED, new() { guildApplicantDeleted = new() { rid = applicant } });
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_APPLY)]
    private Answer AskToJoin(Role role, CSGuildApplyReq wish)
    {
        var guild = role.Zone.Find<Guild>(wish.gid).OrRefuse(CS_ERRNO.ERROR_GUILD_NOT_EXIST);
        return new SCPackageBody { guildApplyRsp = Apply(role, guild) ? new() { gid = guild.Id, name = guild.Name, info = OwnOf(role) } : new() };
    }

    /// <summary>The open guild with the most members online.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_ONE_KEY_ADD)]
    private Answer JoinAny(Role role)
    {
        RequireFree(role);
        var guild = Ranked(role.Zone)
            .Where(guild => !guild.Approves && guild.LeastPower <= role.Attributes.Fight && guild.Members.Count < RowOf(guild).memberNum)
            .OrderByDescending(guild => OnlineIn(guild).Count).FirstOrDefault();
        if (guild != null)
        {
            Add(guild, role);
        }
        return new SCPackageBody { guildOneKeyAddRsp = new() { gid = guild?.Id ?? 0, name = guild?.Name ?? "", info = OwnOf(role) } };
    }

    /// <summary>A newcomer greets his guild.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_JOIN_ACK)]
    private void Greet(Role role) => world.Get<Chat>().SayToGuild(role, "Hello, everybody!");

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_APPLICANTS)]
    private Answer GetApplicants(Role role)
    {
        var list = new SCGuildApplicantsRsp();
        list.applicants.AddRange(Require(role, rights => rights.acceptMember).Applicants
            .Select(applicant => DescribeApplicant(world.Find(applicant.Key)!, applicant.Value)));
        return new SCPackageBody { guildApplicantsRsp = list };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_ACCEPT)]
    private Answer Accept(Role role, CSGuildAcceptReq wish)
    {
        Admit(Require(role, rights => rights.acceptMember), wish.rid);
        return Answer.Done;
    }

    /// <summary>Lets in as many applicants as there is room for; the others go on waiting.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_ACCEPT_ALL)]
    private Answer AcceptAll(Role role)
    {
        var guild = Require(role, rights => rights.acceptMember);
        var room = RowOf(guild).memberNum - guild.Members.Count;
        Refuse.If(room <= 0 && guild.Applicants.Count > 0, CS_ERRNO.ERROR_GUILD_MEMBER_FLOAT);
        guild.Applicants.OrderBy(applicant => applicant.Value).Take(room).ToList().ForEach(applicant => Admit(guild, applicant.Key));
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_REJECT)]
    private Answer Reject(Role role, CSGuildRejectReq wish)
    {
        DropApplicant(Require(role, rights => rights.acceptMember), wish.rid);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_REJECT_ALL)]
    private Answer RejectAll(Role role)
    {
        var guild = Require(role, rights => rights.acceptMember);
        guild.Applicants.Clear();
        PushToOfficers(guild, CS_CMD.CS_LOGIC_CMD_GUILD_APPLICANT_FLUSHED, new());
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_SET_ADD_CONDITION)]
    private Answer SetTerms(Role role, CSGuildSetAddConditionReq wish)
    {
        var guild = Require(role, rights => rights.recruit);
        (guild.Approves, guild.LeastPower) = (wish.audit != 0, Math.Max(wish.fight, 0));
        Push(guild, CS_CMD.CS_LOGIC_CMD_GUILD_AUDIT_PUSH, new() { guildAuditPush = new() { audit = guild.Approves ? 1 : 0, fight = guild.LeastPower } });
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_RECRUIT)]
    private Answer Call(Role role)
    {
        var guild = Require(role, rights => rights.recruit);
        Refuse.If(world.Now < guild.LastCall + (int)world.Constant(EnumConstants.EC_GuildRecruitInterval), CS_ERRNO.ERROR_GUILD_RECRUIt_INTERVAL);
        guild.LastCall = world.Now;
        var call = new SCPackageBody
        {
            guildRecuritPush = new()
            {
                id = guild.Id,
                name = guild.Name,
                fight = guild.LeastPower,
                notice = guild.Declaration,
                leader_name = guild.Leader.Name,
                touxian = guild.Leader.Rank
            },
        };
        role.Zone.Online.ForEach(hero => hero.Push(CS_CMD.CS_LOGIC_CMD_GUILD_RECRUIT_PUSH, call));
        world.Tell(new GuildCalled(role, guild));
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_INVI_JOIN)]
    private Answer Invite(Role role, CSGuildInviteJoin wish)
    {
        var (guild, guest) = (Require(role), role.Zone.FindRole(wish.rid).OrRefuse());
        RequireFree(guest, CS_ERRNO.ERROR_GUILD_ALREADY_MEMBER);
        Refuse.Unless(guest.IsOnline, CS_ERRNO.COMMON_USER_OFFLINE);
        guild.Invitations.Add(guest.Id, role.Id);
        guest.Push(CS_CMD.SC_LOGIC_CMD_GUILD_BE_INVI_JOIN,
            new() { guildBeInviteJoin = new() { invi_rid = (int)role.Id, invi_name = role.Name, gid = guild.Id, gname = guild.Name } });
        return Answer.Done;
    }

    /// <summary>The guest of an officer comes straight in; that of any other member applies. His host hears a no, and a yes that has let him in.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_BE_INVI_JOIN_ACK)]
    private Answer AnswerInvitation(Role role, CSGuildBeInviteJoinAcK answer)
    {
        var guild = role.Zone.Find<Guild>(answer.gid).OrRefuse(CS_ERRNO.ERROR_GUILD_NOT_EXIST);
        if (!guild.Invitations.Close(role.Id, answer.invi_rid))
        {
            // A no may come too late.
            return answer.cond ? CS_ERRNO.ERROR_GUILD_NO_INVITE : Answer.Done;
        }
        if (answer.cond && RightsOf(guild.Find(answer.invi_rid)?.Job ?? 0).acceptMember == 1)
        {
            RequireFree(role);
            Add(guild, role);
        }
        else if (answer.cond && !guild.Applicants.ContainsKey(role.Id))
        {
            Apply(role, guild);
        }
        if (!answer.cond || IdOf(role) == guild.Id)
        {
            TellHost(answer.invi_rid, role, answer.cond);
        }
        return Answer.Done;
    }

    private void TellHost(long host, Role guest, bool isYes) => world.Find(host)?.Push(
        CS_CMD.SC_LOGIC_CMD_GUILD_INVI_JOIN_ACK, new() { guildInviteJoinAck = new() { name = guest.Name, cond = isYes } });

    /// <summary>If only his line is lost, his yes counts nevertheless.</summary>
    [Hears]
    private void OnSignedOut(SignedOut deed) => deed.Role.Zone.All<Guild>().SelectMany(guild => guild.Invitations.HostsOf(deed.Role.Id)).ToList()
        .ForEach(host => TellHost(host, deed.Role, isYes: false));

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_CREATE)]
    private Answer Create(Role role, CSGuildCreateReq wish)
    {
        const int Alone = 1, WithTeam = 2;
        Refuse.Unless(wish.create_mode is Alone or WithTeam);
        RequireFree(role);
        RequireName(role.Zone, wish.name);
        if (wish.create_mode == Alone)
        {
            role.Take(Items.BoundDiamonds, (long)world.Constant(EnumConstants.EC_CreateGuildAlone));
            Proclaim(role, Found(role, wish.name));
            return Answer.Done;
        }
        var (team, places) = (Teams.Require(role), world.Get<Places>());
        Refuse.Unless(team.Leader == role.Id && team.IsFull, CS_ERRNO.ERRNO_GUILD_CREATE_NOT_TEAM_LEADER);
        Refuse.Unless(role.Zone.Find<Oath>(team.Id) == null);
        Refuse.Unless(role.Has([(Items.BoundDiamonds, (long)world.Constant(EnumConstants.EC_CreateGuildTeam))]), Items.Lack(Items.BoundDiamonds));
        foreach (var mate in world.Get<Teams>().MembersOf(team))
        {
            RequireFree(mate, CS_ERRNO.ERRNO_GUILD_CREATE_MEMBER_ALREADY_IN_GUILD);
            // A little more than the client allows, which sees the others a moment late.
            Refuse.Unless(places.VisitorOf(mate) is { } near && near.Room == places.Require(role).Room
                && near.DistanceTo(places.Require(role).Position) <= world.Constant(OathDistance) + 5);
        }
        role.Zone.Appoint(world.Now + (int)world.Constant(OathSeconds) + 1, new OathEnds(team.Id), team.Id);
        PushOath(role.Zone.Put(team.Id,
            new Oath { Name = wish.name, Began = world.Now, Asked = [.. team.Members.OrderBy(mate => mate != role.Id)], Agreed = [role.Id] }));
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_CREATE_INVITE_RESPONSE_REQ)]
    private Answer Swear(Role role, CSGuildCreateInviteResponseReq answer)
    {
        if (Teams.Of(role) is not { } team || role.Zone.Find<Oath>(team.Id) is not { } oath || !oath.Asked.Contains(role.Id))
        {
            // A no always gets through, so that nobody's window stays.
            Refuse.If(answer.agree);
        }
        else if (!answer.agree)
        {
            EndOath(role.Zone, team.Id, false, role.Name);
        }
        else if ((oath.Agreed = [.. oath.Agreed.Union([role.Id])]).Count < oath.Asked.Count)
        {
            PushOath(oath);
        }
        else
        {
            var founders = oath.Asked.ConvertAll(mate => world.Find(mate)!);
            founders.ForEach(mate => RequireFree(mate, CS_ERRNO.ERRNO_GUILD_CREATE_MEMBER_ALREADY_IN_GUILD));
            RequireName(role.Zone, oath.Name);
            founders[0].Take(Items.BoundDiamonds, (long)world.Constant(EnumConstants.EC_CreateGuildTeam));
            var guild = Found(founders[0], oath.Name);
            founders[1..].ForEach(mate => Add(guild, mate));
            Proclaim(founders[0], guild);
            EndOath(role.Zone, team.Id, true);
        }
        return Answer.Done;
    }

    [Due]
    private void GiveUp(Zone zone, OathEnds end) => EndOath(zone, end.Team, false);

    /// <summary>Whoever reads it can apply with a click.</summary>
    private void Proclaim(Role founder, Guild guild)
    {
        const int Founded = 304;
        world.Get<Chat>().Announce(founder.Zone, Founded, founder.Name, guild.Name, $"{guild.Id}");
    }

    private void PushOath(Oath oath)
    {
        var push = new SCGuildCreateInviteResponsePush { time = oath.Began, name = oath.Name };
        push.list.AddRange(oath.Asked.Select(mate => new GuildCreateInviteList { rid = mate, agree = oath.Agreed.Contains(mate) }));
        oath.Asked.ForEach(mate => world.Find(mate)?.Push(CS_CMD.SC_LOGIC_CMD_GUILD_CREATE_INVITE_RESPONSE_PUSH,
            new() { guildCreateInviteResponsePush = push }));
    }

    private void EndOath(Zone zone, int team, bool isSworn, string refuser = "")
    {
        zone.Find<Oath>(team)?.Asked.ForEach(mate =>
            world.Find(mate)?.Push(CS_CMD.SC_LOGIC_CMD_GUILD_CREATE_RESULT_PUSH,
                new() { guildCreateResultPush = new() { success = isSworn, role_name = refuser } }));
        zone.Remove<Oath>(team);
        zone.Cancel<OathEnds>(team);
    }
}
