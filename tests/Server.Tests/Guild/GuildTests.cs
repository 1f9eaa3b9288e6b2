/*
 * Plays guild life from the client's side: joining, titles, invitations, chat, team trips, dice,
 * shared chores, buildings and wars. Each test starts its own server and lets several heroes act
 * on each other, then checks the answers, the pushes that the others heard, or the state read
 * through With. A hero staged as Veteran comes with a guild that he leads, so no test founds one;
 * the others get in through Admit, which needs both sides to act. Do is used for steps that lead
 * up to a check, Try where the error code itself matters.
 */
namespace Server.Tests;

public sealed class GuildTests
{
    private static long IdOf(Peer hero) => hero.With(role => role.Id);

    /// <summary>
    /// Gives 0 for a hero without a guild.
    /// </summary>
    private static int GuildOf(Peer hero) => hero.With(Guilds.IdOf);

    /// <summary>
    /// The application has to come first, because the officer accepts it by the hero's id.
    /// </summary>
    private static void Admit(Peer officer, Peer hero)
    {
        hero.Do(CS_CMD.CS_LOGIC_CMD_GUILD_APPLY, new() { guildApplyReq = new() { gid = GuildOf(officer) } });
        officer.Do(CS_CMD.CS_LOGIC_CMD_GUILD_ACCEPT, new() { guildAcceptReq = new() { rid = IdOf(hero) } });
    }

    private static CS_ERRNO Appoint(Peer officer, Peer member, int job) =>
        officer.Try(CS_CMD.CS_LOGIC_CMD_GUILD_PROMOT, new() { guildPromoteReq = new() { rid = IdOf(member), job = job } });

    [Fact]
    public void A_hero_has_one_guild_and_a_guild_one_leader_also_after_a_kill()
    {
        // On disk, because the guild must be read back after the server is killed.
        using var server = new TestServer(isOnDisk: true);
        var (first, second, hero) = (server.Join("Cao Cao", StagedHero.Veteran), server.Join("Liu Bei", StagedHero.Veteran),
            server.Join("Xu Shu", StagedHero.Adept));
        var (id, guild) = (IdOf(hero), GuildOf(first));
        // He applies to both guilds. Once the first takes him in, his application to the second is
        // void, which the refusal below shows.
        hero.Do(CS_CMD.CS_LOGIC_CMD_GUILD_APPLY, new() { guildApplyReq = new() { gid = GuildOf(second) } });
        Admit(first, hero);
        Assert.Equal(CS_ERRNO.ERROR_GUILD_NO_INVITE, second.Try(CS_CMD.CS_LOGIC_CMD_GUILD_ACCEPT, new() { guildAcceptReq = new() { rid = id } }));
        Assert.Equal(CS_ERRNO.ERROR_GUILD_NEEDNOT_LEADER, first.Try(CS_CMD.CS_LOGIC_CMD_GUILD_QUIT));
        // With -1 no heir is named. A leader who still has a member can neither quit nor dissolve
        // that way.
        Assert.Equal(CS_ERRNO.ERROR_GUILD_NEEDNOT_LEADER, first.Try(CS_CMD.CS_LOGIC_CMD_GUILD_DISSOLVE_ACK, new() { guildDissolveAck = new() { rid = -1 } }));

        // Naming an heir hands the guild over and puts the old leader out, so his own application
        // to it right afterwards is refused.
        first.Do(CS_CMD.CS_LOGIC_CMD_GUILD_DISSOLVE_ACK, new() { guildDissolveAck = new() { rid = id } });
        Assert.Equal(CS_ERRNO.ERROR_GUILD_IS_TRAITOR, first.Try(CS_CMD.CS_LOGIC_CMD_GUILD_APPLY, new() { guildApplyReq = new() { gid = guild } }));
        server.Restart(isKilled: true);
        var member = Assert.Single(server.Join("Xu Shu").Do(CS_CMD.CS_LOGIC_CMD_GUILD_MEMBERS).guildMembersRsp.members);
        // Just one member is left after the restart: neither the old leader nor a second entry for
        // the heir came back.
        Assert.Equal((id, Job.Leader), (member.rid, member.job));
    }

    [Fact]
    public void A_newcomer_is_announced_to_the_others_who_may_greet_him()
    {
        using var server = new TestServer();
        var (leader, hero) = (server.Join("Cao Cao", StagedHero.Veteran), server.Join("Xu Chu", StagedHero.Adept));
        Admit(leader, hero);
        var news = Assert.Single(leader.Heard(CS_CMD.CS_LOGIC_CMD_CHAT_SYSTEM_PUSH)).chatSystem;
        // Names are stored without the blank: "Xu Chu" joins and "XuChu" is announced.
        Assert.Equal((290, "XuChu"), (news.mid, Assert.Single(news.@params)));
        // The newcomer himself must not get the news of his own coming.
        Assert.Empty(hero.Heard(CS_CMD.CS_LOGIC_CMD_CHAT_SYSTEM_PUSH));
        leader.Do(CS_CMD.CS_LOGIC_CMD_GUILD_WELCOME);
        Assert.Equal("CaoCao", Assert.Single(hero.Heard(CS_CMD.SC_LOGIC_CMD_CHAT_TALK_PUSH)).chatTalkPush.msg.name);
        hero.Do(CS_CMD.CS_LOGIC_CMD_GUILD_JOIN_ACK);
        // The last talk is read, so that anything said before the newcomer's answer does not
        // count.
        Assert.Equal("XuChu", leader.Heard(CS_CMD.SC_LOGIC_CMD_CHAT_TALK_PUSH)[^1].chatTalkPush.msg.name);
    }

    [Fact]
    public void A_team_sets_out_from_the_guilds_grounds_side_by_side()
    {
        using var server = new TestServer();
        Peer[] heroes = [server.Join("Cao Cao", StagedHero.Veteran), server.Join("Xu Chu", StagedHero.Adept)];
        Admit(heroes[0], heroes[1]);
        var team = heroes[0].Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CREATE,
            new() { teamPVECreate = new() { instID = 10001, minLv = 1, maxLv = 100 } }).teamPVECreate.teamInfo.teamID;
        heroes[1].Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { teamID = team, instID = 10001 } });
        // Both must stand on the guild's grounds before the team starts, as the entry points
        // checked below are those of a team that sets out from there. The map request gives the
        // address and the area connection then enters it.
        foreach (var hero in heroes)
        {
            var way = hero.Do(CS_CMD.CS_LOGIC_CMD_GUILD_MAP_REQ, new() { guildAddrReq = new() }).areaEnterNotify;
            hero.Area.Do(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = way.pword_id, pos = way.pos } });
        }
        heroes[0].Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_START, new() { teamPVEEnterPworld = new() { aid = 418401 } });
        // The start is asked by the leader alone, but each hero has to report ready before the
        // doors are read.
        Array.ForEach(heroes, hero => hero.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_READY));
        var doors = Array.ConvertAll(heroes, hero => Assert.Single(hero.Heard(CS_CMD.SC_AREA_CMD_ENTER_NOTIFY)).areaEnterNotify.pos.x);
        // Taken without sign, as it does not matter who stands on which side; two heroes at the
        // same spot would give 0.
        Assert.Equal(150, Math.Abs(doors[0] - doors[1]));
    }

    [Fact]
    public void Rights_end_at_the_own_title()
    {
        using var server = new TestServer();
        var (leader, vice, member) = (server.Join("Cao Cao", StagedHero.Veteran), server.Join("Xun Yu", StagedHero.Adept),
            server.Join("Xu Chu", StagedHero.Adept));
        Admit(leader, vice);
        Admit(leader, member);
        // The later vice leader is still a plain member here, so this shows that a member cannot
        // raise even an equal.
        Assert.Equal(CS_ERRNO.ERROR_GUILD_PRIVILLEGE_LIMITE, Appoint(member, vice, Job.Elder));
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Appoint(leader, vice, Job.ViceLeader));
        // The one place of vice leader was filled in the step before, so the order of these two
        // matters.
        Assert.Equal(CS_ERRNO.ERROR_GUILD_GENERAL_FLOAT, Appoint(leader, member, Job.ViceLeader));
        // Leadership does not pass by promotion, not even when the leader himself asks for it.
        Assert.Equal(CS_ERRNO.ERROR_GUILD_JOB_INVILID, Appoint(leader, member, Job.Leader));
        Assert.Equal(CS_ERRNO.ERROR_GUILD_PRIVILLEGE_LIMITE, Appoint(vice, leader, Job.Member));
        Assert.Equal(CS_ERRNO.ERROR_GUILD_PRIVILLEGE_LIMITE,
            vice.Try(CS_CMD.CS_LOGIC_CMD_GUILD_TRANSFER, new() { guildTransferReq = new() { rid = IdOf(member) } }));
        // What a vice leader may do is to put out somebody of a lower title.
        vice.Do(CS_CMD.CS_LOGIC_CMD_GUILD_KICK_MEMBER, new() { guildKickMemberReq = new() { rid = IdOf(member) } });
        Assert.Equal(0, GuildOf(member));
    }

    [Fact]
    public void The_guest_of_a_plain_member_has_not_joined_before_an_officer_agrees()
    {
        using var server = new TestServer();
        var (leader, member, guest) = (server.Join("Cao Cao", StagedHero.Veteran), server.Join("Xun Yu", StagedHero.Adept),
            server.Join("Xu Chu", StagedHero.Adept));
        Admit(leader, member);
        // The plain member has to invite first. Had his guest joined at once, the leader's
        // invitation would come too late to be answered with the notice that is expected below.
        foreach (var host in (Peer[])[member, leader])
        {
            // The invitation carries ids as int where the role has a long, hence the casts here
            // and below.
            host.Do(CS_CMD.CS_LOGIC_CMD_GUILD_INVI_JOIN, new() { guildInviteJoin = new() { rid = (int)IdOf(guest) } });
            guest.Do(CS_CMD.CS_LOGIC_CMD_GUILD_BE_INVI_JOIN_ACK,
                new() { guildBeInviteJoinAck = new() { invi_rid = (int)IdOf(host), gid = GuildOf(leader), cond = true } });
        }
        Assert.Empty(member.Heard(CS_CMD.SC_LOGIC_CMD_GUILD_INVI_JOIN_ACK));
        Assert.Single(leader.Heard(CS_CMD.SC_LOGIC_CMD_GUILD_INVI_JOIN_ACK));
    }

    [Fact]
    public void The_guild_hears_of_a_members_new_rank_and_of_his_power_with_a_new_level()
    {
        using var server = new TestServer();
        var (leader, member) = (server.Join("Cao Cao", StagedHero.Veteran), server.Join("Xun Yu", StagedHero.Adept));
        Admit(leader, member);
        // The rank is raised on the role itself, without a request; SumAnew is the step after
        // which the guild is expected to have heard.
        member.With(role => { role.Get<Honours>().Rank++; role.SumAnew(); });
        var rank = member.With(role => role.Get<Honours>().Rank);
        Assert.Contains(leader.Heard(CS_CMD.CS_LOGIC_CMD_GUILD_ATTRIBUTE_PUSH).ConvertAll(push => push.guildAttributePush),
            news => (news.rid, news.key, news.ivalue) == (IdOf(member), (int)GuildAttribute.Title, rank));
        // One level change must bring two pieces of news, the level and the power that follows
        // from it.
        member.Gm("level 50");
        var told = leader.Heard(CS_CMD.CS_LOGIC_CMD_GUILD_ATTRIBUTE_PUSH).ConvertAll(push => push.guildAttributePush);
        Assert.Equal((50, member.With(role => role.Attributes.Fight)),
            (Last(GuildAttribute.Level), Last(GuildAttribute.Fight)));

        // Takes the newest value of a key, since the power may have been told more than once on
        // the way to level 50.
        int Last(GuildAttribute key) => told.Last(news => news.key == (int)key).ivalue;
    }

    [Fact]
    public void No_throw_that_was_paid_for_is_lost_at_the_top_of_the_tower()
    {
        // With the highest throw each time the hero climbs as fast as he can, so ten bought throws
        // carry him to the top with some to spare.
        using var server = new TestServer(change: options => options with { Chance = new Sixes() });
        var hero = server.Join("Cao Cao", StagedHero.Veteran);
        hero.Do(CS_CMD.CS_LOGIC_CMD_GUILD_DICE_BUY_TIMES, new() { guildDicebuytimesReq = new() { times = 10 } });
        // Ends only if throws at the top are still used up; if they were refused there, the
        // remainder would never reach zero.
        while (hero.Do(CS_CMD.CS_LOGIC_CMD_GUILD_DICE_DATA).guildDiceDataRsp.surplus_times > 0)
        {
            hero.Do(CS_CMD.CS_LOGIC_CMD_GUILD_DICE_START);
        }
        Assert.InRange(hero.Do(CS_CMD.CS_LOGIC_CMD_GUILD_DICE_DATA).guildDiceDataRsp.layer, 6, 9);

        // Beyond the top there are no more boxes.
        Assert.Equal([false, true], new[] { 4, 5 }.Select(layer =>
            hero.Try(CS_CMD.CS_LOGIC_CMD_GUILD_DICE_GET_REWARD, new() { guildDicegetrewardReq = new() { layer = layer } }) != CS_ERRNO.COMMON_SUCCESS));
    }

    [Fact]
    public void A_wish_for_help_is_met_once()
    {
        using var server = new TestServer();
        var (helper, needy) = (server.Join("Cao Cao", StagedHero.Veteran), server.Join("Xu Chu", StagedHero.Adept));
        var goods = Array.FindAll(TestServer.Tables.All<tarvo_resource.Task>(), row => row is { hastask: GuildTasks.Chain, completeType: 84 });
        // Emptying his bag of all goods that such a chore may ask for keeps the chore from being
        // met already. It is done before he joins, because the chore is looked up among his open
        // ones after that.
        needy.With(role => Array.ForEach(goods, row => role.Take(row.param_1, role.Count(row.param_1))));
        Admit(helper, needy);
        var chore = needy.With(role => goods.First(row => role.Get<TaskBook>().Open.ContainsKey(row.ID)));
        needy.Do(CS_CMD.CS_LOGIC_CMD_GUILD_TASK_ASK_HELP, new() { guildTaskAskHelpReq = new() { tid = chore.ID } });
        // Single with a condition also proves that no other chore was marked as asking for help.
        Assert.Equal(chore.ID, Assert.Single(needy.Do(CS_CMD.CS_LOGIC_CMD_TASK_INFO).taskInfo.accepted, stat => stat.is_ask_help).id);
        var help = new CSPackageBody { guildHelpFinishReq = new() { tid = chore.ID, task_owner_rid = (int)IdOf(needy) } };
        helper.Do(CS_CMD.CS_LOGIC_CMD_GUILD_HELP_FINISH, help);
        // The same body is sent again, so the only difference is that the chore has been finished
        // meanwhile.
        Assert.Equal(CS_ERRNO.ERRNO_GUILD_TASK_ALREADY_FINISH, helper.Try(CS_CMD.CS_LOGIC_CMD_GUILD_HELP_FINISH, help));
        // The helper only meets the wish; the owner still hands in the chore himself.
        needy.Do(CS_CMD.CS_LOGIC_CMD_TASK_COMMIT, new() { taskCommit = new() { id = chore.ID } });
    }

    [Fact]
    public void Who_asks_a_hero_into_his_guild_reads_what_keeps_that_one_out()
    {
        const CS_ERRNO TooWeak = (CS_ERRNO)4035540, HasJustLeft = (CS_ERRNO)4035541;
        using var server = new TestServer();
        // The novice is not staged at all, which is what makes him too weak. The deserter is
        // staged like other members and is kept out only by having quit a moment ago.
        var (leader, novice, deserter) = (server.Join("Cao Cao", StagedHero.Veteran), server.Join("Xu Shu"), server.Join("Xu Chu", StagedHero.Adept));
        Admit(leader, deserter);
        deserter.Do(CS_CMD.CS_LOGIC_CMD_GUILD_QUIT);
        Assert.Equal([TooWeak, HasJustLeft], new[] { novice, deserter }.Select(guest =>
            leader.Try(CS_CMD.CS_LOGIC_CMD_GUILD_INVI_JOIN, new() { guildInviteJoin = new() { rid = (int)IdOf(guest) } })));
    }

    [Fact]
    public void One_go_gathers_for_all_chores()
    {
        const int Gather = 80;
        using var server = new TestServer();
        var (leader, member) = (server.Join("Cao Cao", StagedHero.Veteran), server.Join("Xu Chu", StagedHero.Adept));
        Admit(leader, member);
        // Lists, for each gathering chore that is open now, whether it is done. It reads the task
        // book afresh on each call.
        List<bool> Chores() => member.With(role => TestServer.Tables.All<tarvo_resource.Task>()
            .Where(row => row is { hastask: GuildTasks.Chain, completeType: Gather } && role.Get<TaskBook>().Open.ContainsKey(row.ID))
            .Select(row => role.Get<TaskBook>().Open[row.ID].IsDone).ToList());
        // Without an unfinished chore at the start the last check would pass without proving
        // anything.
        Assert.Contains(false, Chores());
        member.Do(CS_CMD.CS_LOGIC_CMD_COLLECTION, new() { collectionReq = new() { is_new = true, is_all_by_task = true } });
        Assert.DoesNotContain(false, Chores());
    }

    [Fact]
    public void A_level_is_built_once_and_a_war_ends_by_itself()
    {
        using var server = new TestServer();
        var (leader, enemy) = (server.Join("Cao Cao", StagedHero.Veteran), server.Join("Liu Bei", StagedHero.Veteran));
        var wish = new CSPackageBody { guildBuildingUpgrade = new() { id = Guilds.Treasury, new_level = 4 } };
        leader.Do(CS_CMD.CS_LOGIC_CMD_GUILD_BUILDING_UPGRADE, wish);
        // The treasury already stands at level 4, so the same wish must be refused and cannot be
        // paid twice.
        Assert.Equal(CS_ERRNO.ERROR_GUILD_BUILDING_UP_INVALID_LEVEL, leader.Try(CS_CMD.CS_LOGIC_CMD_GUILD_BUILDING_UPGRADE, wish));

        // Read after the building was paid for, so that only the war can change it.
        var (funds, victim) = (leader.With(role => Guilds.Require(role).Funds), IdOf(enemy));
        leader.Do(CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_DECLARE_WAR, new() { guildWildWarDeclareWar = new() { gid = GuildOf(enemy) } });
        // The kill is counted directly, without a fight. It is what makes the leader's side the
        // winner once time is up.
        leader.With(role => { role.World.Get<GuildWars>().CountKill(role, role.World.Find(victim)!); });
        // Nobody ends the war; 31 minutes are enough for it to run out.
        server.Skip(TimeSpan.FromMinutes(31));
        var own = leader.Do(CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_REQ_GUILDS,
            new() { guildWildWarReqGuilds = new() { start_index = 1, count = 50 } }).guildWildWarReqGuildsAck.guilds[0];
        // The pattern asks for exactly one war, over and won, on the first line of the list, which
        // is the asker's own guild.
        Assert.True(own.states is [{ is_finish: true, is_win: true }]);
        Assert.Equal(funds, leader.With(role => Guilds.Require(role).Funds));

        // Nor does a victim that gives itself up cost anything.
        leader.Do(CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_DECLARE_WAR, new() { guildWildWarDeclareWar = new() { gid = GuildOf(enemy) } });
        // Here -1 is enough, as the enemy leader has no members to hand the guild to. The war
        // loses its target while it runs.
        enemy.Do(CS_CMD.CS_LOGIC_CMD_GUILD_DISSOLVE_ACK, new() { guildDissolveAck = new() { rid = -1 } });
        server.Skip(TimeSpan.FromMinutes(31));
        Assert.Equal(funds, leader.With(role => Guilds.Require(role).Funds));
    }

    private sealed class Sixes : Random
    {
        /// <summary>
        /// The upper bound is exclusive, so a call such as Next(1, 7) gives 6.
        /// </summary>
        public override int Next(int minValue, int maxValue) => maxValue - 1;
    }
}
