namespace Server;

/// <summary>What officers do to members and to the guild, and the ways out.</summary>
internal sealed partial class Guilds
{
    private const int NameDeed = 101102, SentAwayLetter = 435002;

    /// <summary>The next in rank; among equals who has given most.</summary>
    private Guild.Member? HeirOf(Guild guild) =>
        guild.Members.Where(member => member.Job != Job.Leader).OrderByDescending(member => RightsOf(member.Job).level)
            .ThenByDescending(member => member.Contribution).FirstOrDefault();

    private Guild.Member Below(Role officer, Guild guild, long id)
    {
        var member = guild.Find(id).OrRefuse(CS_ERRNO.ERROR_GUILD_NOT_MEMBER);
        Refuse.Unless(Outranks(guild.Find(officer.Id)!.Job, member.Job), CS_ERRNO.ERROR_GUILD_PRIVILLEGE_LIMITE);
        return member;
    }

    /// <summary>An elder has a say over plain members only.</summary>
    private bool Outranks(int job, int other) => RightsOf(job).level > RightsOf(other).level && (job != Job.Elder || other == Job.Member);

    private void Quit(Guild guild, Role role)
    {
        role.Get<Membership>().FreeAt = world.Now + (int)world.Constant(EnumConstants.EC_WaitAfterGuild);
        Remove(guild, role);
    }

    private string RequireText(string? text)
    {
        Refuse.Unless(text != null && text.Length <= world.Constant(EnumConstants.EC_GuildAnnounceLength) && !world.Get<Chat>().HoldsBannedWord(text));
        return text;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_QUIT)]
    private Answer Resign(Role role)
    {
        var guild = Require(role);
        Refuse.If(guild.Leader.Id == role.Id, CS_ERRNO.ERROR_GUILD_NEEDNOT_LEADER);
        Quit(guild, role);
        Push(guild, CS_CMD.CS_LOGIC_CMD_GUILD_QUIT_PUSH, new() { guildQuitPush = new() { rid = role.Id } });
        Log(role.Zone, guild, GuildEvent.Left, role.Name);
        return Answer.Done;
    }

    private static Guild LedBy(Role role)
    {
        var guild = Require(role);
        Refuse.Unless(guild.Leader.Id == role.Id, CS_ERRNO.ERROR_GUILD_PRIVILLEGE_LIMITE);
        return guild;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_DISSOLVE)]
    private Answer NameHeir(Role role) =>
        new SCPackageBody { guildDissolve = HeirOf(LedBy(role)) is { } heir ? new() { rid = heir.Id, name = heir.Name } : new() { rid = -1, name = "" } };

    /// <summary>The leader leaves: to his heir, or as the last.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_DISSOLVE_ACK)]
    private Answer Abdicate(Role role, CSGuildDissolveAck wish)
    {
        var guild = LedBy(role);
        var heir = wish.rid == role.Id ? null : guild.Find(wish.rid);
        Refuse.If(heir == null && guild.Members.Count > 1, CS_ERRNO.ERROR_GUILD_NEEDNOT_LEADER);
        heir?.Job = Job.Leader;
        Quit(guild, role);
        if (heir != null)
        {
            Push(guild, CS_CMD.SC_LOGIC_CMD_GUILD_LEADER_QUIT,
                new() { guildLeaderQuit = new() { old_leader = role.Id, new_leader = heir.Id, leader_job = Job.Leader } });
            Log(role.Zone, guild, GuildEvent.Inherited, role.Name, heir.Name);
        }
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_KICK_MEMBER)]
    private Answer Kick(Role role, CSGuildKickMemberReq wish)
    {
        var guild = Require(role, rights => rights.kickMember);
        var member = Below(role, guild, wish.rid);
        Push(guild, CS_CMD.CS_LOGIC_CMD_GUILD_KICKED_PUSH, new() { guildKickedPush = new() { rid = member.Id } });
        Remove(guild, world.Find(member.Id)!);
        world.Get<Mail>().Send(world.Find(member.Id)!, SentAwayLetter, [guild.Name]);
        Log(role.Zone, guild, GuildEvent.Kicked, member.Name);
        return Answer.Done;
    }

    /// <summary>The two change places.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_TRANSFER)]
    private Answer HandOn(Role role, CSGuildTransferReq wish)
    {
        var guild = LedBy(role);
        var (leader, heir) = (guild.Leader, Below(role, guild, wish.rid));
        (leader.Job, heir.Job) = (heir.Job, Job.Leader);
        Push(guild, CS_CMD.CS_LOGIC_CMD_GUILD_TRANSFER_PUSH, new() { guildTransferPush = new() { rid = heir.Id } });
        Log(role.Zone, guild, GuildEvent.HandedOn, role.Name, heir.Name);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_PROMOT)]
    private Answer Appoint(Role role, CSGuildPromoteReq wish)
    {
        var guild = Require(role, rights => rights.setJob);
        var member = Below(role, guild, wish.rid);
        Refuse.Unless(wish.job is >= Job.ViceLeader and <= Job.StandardBearer && wish.job != member.Job, CS_ERRNO.ERROR_GUILD_JOB_INVILID);
        Refuse.Unless(Outranks(guild.Find(role.Id)!.Job, wish.job), CS_ERRNO.ERROR_GUILD_PRIVILLEGE_LIMITE);
        var seats = wish.job switch
        {
            Job.ViceLeader => 1,
            Job.Elder => RowOf(guild).generalNum,
            Job.StandardBearer => RowOf(guild).beautyNum,
            _ => int.MaxValue
        };
        Refuse.If(guild.Members.Count(other => other.Job == wish.job) >= seats, CS_ERRNO.ERROR_GUILD_GENERAL_FLOAT);
        Log(role.Zone, guild, RightsOf(wish.job).level > RightsOf(member.Job).level ? GuildEvent.Promoted : GuildEvent.Demoted, member.Name,
            RightsOf(wish.job).job);
        Push(guild, member.Id, GuildAttribute.Job, member.Job = wish.job, except: role);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_VOICE_COMMANDER_POSITION_CHANGE)]
    private Answer GiveCommand(Role role, CSVoiceCommanderPositionChange wish)
    {
        var guild = LedBy(role);
        var member = Below(role, guild, wish.rid);
        member.Commands = wish.change_type == 1;
        Push(guild, CS_CMD.SC_LOGIC_CMD_VOICE_NOTICE_COMMANDER_POS_CHANGE, new()
        {
            voiceCommanderPosChangeNotice = new() { new_commander_type = member.Commands ? 1 : 0, name = member.Name, rid = (int)member.Id },
        });
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_SET_NOTICE)]
    private Answer SetNotice(Role role, CSGuildSetNoticeReq wish)
    {
        var guild = Require(role, rights => rights.setDeclar);
        Push(guild, CS_CMD.CS_LOGIC_CMD_GUILD_NOTICE_PUSH, new() { guildNoticePush = new() { notice = guild.Notice = RequireText(wish.notice) } });
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_SET_DECLAR)]
    private Answer SetDeclaration(Role role, CSGuildSetDeclarReq wish)
    {
        var guild = Require(role, rights => rights.setDeclar);
        Push(guild, CS_CMD.CS_LOGIC_CMD_GUILD_DECLAR_PUSH, new() { guildDeclarPush = new() { declar = guild.Declaration = RequireText(wish.declar) } });
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_RENAME)]
    private Answer Rename(Role role, CSGuildRenameReq wish)
    {
        var guild = LedBy(role);
        RequireName(role.Zone, wish.name);
        role.Take(NameDeed, 1);
        guild.Name = wish.name;
        guild.Members.ForEach(member => Bind(world.Find(member.Id)!, guild));
        Push(guild, CS_CMD.CS_LOGIC_CMD_GUILD_RENAME_PUSH, new() { guildRenamePushRsp = new() { newname = guild.Name } });
        return Answer.Done;
    }
}
