namespace Server;

/// <summary>What players ask about guilds, their own and the others.</summary>
internal sealed partial class Guilds
{
    private const int LongestList = 50;

    public static List<Guild> Search(Zone zone, string? words) => string.IsNullOrWhiteSpace(words) ? []
        : [.. Ranked(zone).Where(guild => guild.Name.Contains(words, StringComparison.OrdinalIgnoreCase) || (int.TryParse(words, out var id) && id == guild.Id))
            .Take(LongestList)];

    private static GuildListItem ItemOf(Guild guild, Role reader) => new()
    {
        id = guild.Id,
        name = guild.Name,
        leader = (int)guild.Leader.Id,
        leader_name = guild.Leader.Name,
        leader_level = guild.Leader.Level,
        leader_avatar = guild.Leader.Avatar,
        leader_vip = guild.Leader.Patron,
        leader_touxian_id = guild.Leader.Rank,
        level = guild.Level,
        newer_fight = guild.LeastPower,
        member_num = guild.Members.Count,
        notice = "",
        declar = guild.Declaration,
        fight = guild.Power,
        isapplied = guild.Applicants.ContainsKey(reader.Id) ? 1 : 0,
    };

    [AddsTo(CS_CMD.CS_LOGIC_CMD_WEAK_INFO_NEW)]
    private void TellOwn(Role role, SCPackageBody answer) => answer.guildMineInfoRsp = new() { gid = IdOf(role), info = OwnOf(role) };

    /// <summary>Tells the role's own guild, without the name, which the client takes for a welcome.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_MINE_INFO)]
    private Answer GetOwn(Role role) => new SCPackageBody { guildMineInfoRsp = new() { gid = IdOf(role), info = OwnOf(role) } };

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_LIST)]
    private Answer List(Role role, CSGuildListReq wish)
    {
        var all = Ranked(role.Zone);
        var page = new SCGuildListRsp { g_num = all.Count };
        page.items.AddRange(all.Skip(wish.off).Take(Math.Min(wish.num, LongestList)).Select(guild => ItemOf(guild, role)));
        return new SCPackageBody { guildListRsp = page };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_SEARCH)]
    private Answer Find(Role role, CSGuildSearchReq wish)
    {
        var found = new SCGuildSearchRsp();
        found.items.AddRange(Search(role.Zone, wish.name).Select(guild => ItemOf(guild, role)));
        return new SCPackageBody { guildSearchRsp = found };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_PREVIEW)]
    private Answer Preview(Role role, CSGuildPreviewReq wish)
    {
        var guild = role.Zone.Find<Guild>(wish.gid).OrRefuse(CS_ERRNO.ERROR_GUILD_NOT_EXIST);
        var look = new SCGuildPreviewRsp
        {
            id = guild.Id,
            name = guild.Name,
            level = guild.Level,
            exp = guild.Experience,
            notice = "",
            declar = guild.Declaration,
            leader = (int)guild.Leader.Id,
            leader_name = guild.Leader.Name,
            leader_level = guild.Leader.Level,
            leader_avatar = guild.Leader.Avatar,
            rank = Ranked(role.Zone).IndexOf(guild) + 1,
            member_num = guild.Members.Count,
            fight = guild.Power,
        };
        look.members.AddRange(guild.Members.Select(member => new GuildPreviewMember
        {
            rid = member.Id,
            name = member.Name,
            level = member.Level,
            avatar = member.Avatar,
            job = member.Job,
            fight = member.Power,
            vip = member.Patron,
        }));
        return new SCPackageBody { guildPreviewRsp = look };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_INFO)]
    private Answer GetRecord(Role role)
    {
        var guild = Require(role);
        var record = new SCGuildInfoRsp
        {
            id = guild.Id,
            name = guild.Name,
            level = guild.Level,
            exp = guild.Experience,
            week_exp = guild.WeekExperience,
            money = guild.Funds,
            leader = guild.Leader.Id,
            leader_name = guild.Leader.Name,
            leader_level = guild.Leader.Level,
            leader_avatar = guild.Leader.Avatar,
            rank = Ranked(role.Zone).IndexOf(guild) + 1,
            member_num = guild.Members.Count,
            fight = guild.Power,
            create_time = guild.Created,
            notice = guild.Notice,
            declar = guild.Declaration,
            recruit_time = guild.LastCall,
            audit = guild.Approves ? 1 : 0,
            newer_fight = guild.LeastPower,
            territoryId = GuildGrounds.Map,
            donate_times = GuildGrounds.GiftsOf(role),
            contribute = guild.Find(role.Id)!.Contribution,
        };
        record.buildings.AddRange(guild.Buildings.Select(building => new SCGuildBuilding { id = building.Key, level = building.Value }));
        return new SCPackageBody { guildInfoRsp = record };
    }

    /// <summary>The members of the role's guild; none when it has no guild, as the team's invitations ask all the same.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_MEMBERS)]
    private Answer GetMembers(Role role)
    {
        var list = new SCGuildMembersRsp();
        list.members.AddRange(Of(role)?.Members.Select(Describe) ?? []);
        return new SCPackageBody { guildMembersRsp = list };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_READ_LOG)]
    private Answer ReadLog(Role role)
    {
        var log = new SCGuildReadLogRsp();
        log.logs.AddRange(role.Zone.Find<Chronicle>(Require(role).Id)?.Lines ?? []);
        return new SCPackageBody { guildReadLogRsp = log };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_ADD_EXP_VALID)]
    private Answer GetQuotas(Role role)
    {
        var quotas = new SCGuildAddexpvalidRsp();
        quotas.valids.AddRange(((int[])[GuildTower.Activity, GuildGrounds.Giving])
            .Select(activity => new AddExpValid { source = activity, num = Of(role)?.Earners.GetValueOrDefault(activity)?.Count ?? 0 }));
        return new SCPackageBody { guildAddexpvalidRsp = quotas };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_VOICE_SHOW_COMMANDER_LIST)]
    private Answer GetCommanders(Role role)
    {
        var list = new SCVoiceCommanderList();
        list.commander_member_list.AddRange((Of(role)?.Members ?? []).Where(member => member.Commands).Select(Describe)
            .Select(member => new VoiceCommanderMember
            {
                commander_type = 1,
                rid = member.rid,
                role_name = member.name,
                is_online = member.logout_time == 0 ? 1 : 0,
                job = member.job,
                vip = member.vip,
                level = member.level,
                avtar = member.avatar,
            }));
        return new SCPackageBody { voiceCommanderList = list };
    }
}
