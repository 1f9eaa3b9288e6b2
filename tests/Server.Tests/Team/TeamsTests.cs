using static tarvo.CS_CMD;

namespace Server.Tests;

public sealed class TeamsTests : IDisposable
{
    private readonly TestServer _server = new(isOnDisk: true);

    public void Dispose() => _server.Dispose();

    private static int Found(Peer leader, int minLevel = 1, int maxLevel = 100, bool isPrivate = false) => leader.Do(
        CS_LOGIC_CMD_TEAM_PVE_CREATE,
        new() { teamPVECreate = new() { instID = 10001, minLv = minLevel, maxLv = maxLevel, privTeam = isPrivate } }).teamPVECreate.teamInfo.teamID;

    private static CS_ERRNO Join(Peer peer, int team) => peer.Try(CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { teamID = team, instID = 10001 } });

    private static void Invite(Peer host, long guest) => host.Do(CS_LOGIC_CMD_TEAM_PVE_INVITE, new() { teamPVEInvite = new() { rid = guest } });

    private static TeamPVETeamInfo? TeamOf(Peer peer) => peer.Do(CS_LOGIC_CMD_TEAM_PVE_DATA)?.teamInstTeamInfoRsp;

    private static CS_ERRNO Close(Peer peer, int minLevel = 1) =>
        peer.Try(CS_LOGIC_CMD_TEAM_PVE_UPDATE, new() { teamPVEUpdate = new() { instID = 10001, minLv = minLevel, maxLv = 100, privTeam = true } });

    private Peer[] Heroes(int count, StagedHero? hero = null) => [.. Enumerable.Range(0, count).Select(number => _server.Join($"hero{number}", hero))];

    /// <summary>A hero with a team, and the resident in it.</summary>
    private (Peer Player, long Mate) JoinWithResident()
    {
        var player = _server.Join("player", StagedHero.Adept);
        player.Gm("residents");
        player.Enter(x: 400, z: -800);
        Found(player);
        var mate = player.With(role => role.Zone.FindRole("Zhou Cang")!.Id);
        Invite(player, mate);
        _server.Play(8);
        return (player, mate);
    }

    [Fact]
    public void Whose_game_was_closed_in_a_dungeon_is_called_to_follow_only_after_it()
    {
        var (leader, friend) = (_server.Join("leader", StagedHero.Adept), _server.Join("friend", StagedHero.Adept));
        leader.Enter();
        friend.Enter();
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Join(friend, Found(leader)));
        friend.Do(CS_LOGIC_CMD_TEAM_PVE_FOLLOW, new() { teamPVEFollow = new() { is_follow = true } });
        friend.Gm("teamdungeon");
        GoIn();
        friend.Dispose();
        friend = _server.Join("friend");
        friend.Enter();
        friend.Enter(113);
        _server.Play(5);
        GoIn();
        _server.Play(5);
        Assert.Empty(friend.Heard(SC_LOGIC_CMD_TEAM_PVE_FOLLOW_INVITE));
        friend.Do(CS_LOGIC_CMD_TEAM_PVE_QUIT_PWORLD);
        friend.Enter();
        _server.Play(5);
        Assert.Single(friend.Heard(SC_LOGIC_CMD_TEAM_PVE_FOLLOW_INVITE));
        friend.Enter(113);
        _server.Play(5);
        Assert.Empty(friend.Heard(SC_LOGIC_CMD_TEAM_PVE_FOLLOW_INVITE));

        // Or as soon as he says that he doesn't go back.
        friend.Do(CS_LOGIC_CMD_TEAM_PVE_FOLLOW, new() { teamPVEFollow = new() { is_follow = true } });
        friend.Gm("teamdungeon");
        GoIn();
        friend.Dispose();
        friend = _server.Join("friend");
        friend.Enter();
        _server.Play(5);
        Assert.Empty(friend.Heard(SC_LOGIC_CMD_TEAM_PVE_FOLLOW_INVITE));
        // But nobody calls him while his leader is away himself.
        leader.Area.Do(CS_AREA_CMD_QUIT);
        friend.Do(CS_LOGIC_CMD_TEAM_PVE_QUIT_PWORLD);
        _server.Play(5);
        Assert.Empty(friend.Heard(SC_LOGIC_CMD_TEAM_PVE_FOLLOW_INVITE));
        leader.Enter();
        _server.Play(5);
        Assert.Single(friend.Heard(SC_LOGIC_CMD_TEAM_PVE_FOLLOW_INVITE));

        void GoIn() => friend.Area.Do(
            CS_AREA_CMD_TPWORLD_ENTER, new() { areaEnter = new() { aid = 418401, pos = friend.Heard(SC_AREA_CMD_ENTER_NOTIFY)[^1].areaEnterNotify.pos } });
    }

    [Fact]
    public void Who_may_join()
    {
        var (heroes, adept) = (Heroes(6), _server.Join("adept", StagedHero.Adept));
        var (low, closed) = (Found(heroes[0], maxLevel: 20), Found(adept, minLevel: 1, isPrivate: true));
        Assert.Equal(CS_ERRNO.ERRNO_TWORLD_HAVE_TEAM, Join(adept, low));
        Assert.Equal(CS_ERRNO.ERRNO_TWORLD_NOT_ALLOW_JOIN, Join(heroes[1], closed));
        Invite(adept, heroes[1].Id);
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Join(heroes[1], closed));
        Assert.Empty(heroes[1].Heard(CS_LOGIC_CMD_TEAM_PVE_JOIN_NOTIFY));
        Assert.Single(adept.Heard(CS_LOGIC_CMD_TEAM_PVE_JOIN_NOTIFY));
        Array.ForEach([heroes[1], adept], peer => peer.Do(CS_LOGIC_CMD_TEAM_PVE_QUIT));
        Assert.Equal(CS_ERRNO.ERRNO_LEVEL_OVER, Join(adept, low));

        Assert.All(heroes[1..4], peer => Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Join(peer, 0)));
        Assert.Equal(CS_ERRNO.ERRNO_TWORLD_NOT_LEADER, Close(heroes[1]));
        Assert.Equal([CS_ERRNO.COMMON_SUCCESS, CS_ERRNO.ERRNO_TEAM_INST_TEAM_FULL], heroes[4..].Select(peer => Join(peer, low)).ToList());
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Close(heroes[0]));
        Assert.All(heroes[1..5], peer => Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Close(peer)));
        Assert.Equal(CS_ERRNO.ERRNO_TWORLD_NOT_LEADER, Close(heroes[1], minLevel: 2));
    }

    /// <summary>The map shows mates where they stand, and their guild's name in place of its grounds.</summary>
    [Fact]
    public void Mates_know_where_each_other_is()
    {
        var (leader, mate) = (_server.Join("leader", StagedHero.Veteran), _server.Join("mate"));
        leader.Enter(x: 400, z: -800);
        Join(mate, Found(leader));
        (long, int, int, string) Seen() => TeamOf(mate)!.members.Where(member => member.rid == leader.Id)
            .Select(member => (member.aid, member.pos.x, member.pos_gid, member.pos_gname)).Single();
        Assert.Equal((112, 400, 0, ""), Seen());
        var (id, name) = leader.With(role => (Guilds.IdOf(role), Guilds.Of(role)!.Name));
        var gate = TestServer.Tables.Find<tarvo_resource.ResSceneMap>(GuildGrounds.Map)!.sceneTranID[0];
        var place = GuildGrounds.PlaceOf(TestServer.Tables.Find<tarvo_resource.Restran>(gate)!);
        leader.With(role => role.World.Get<Places>().Enter(role, role.World.Get<GuildGrounds>().RoomOf(role.Zone, id), place));
        Assert.Equal((GuildGrounds.Map, place.x, id, name), Seen());
    }

    [Fact]
    public void The_others_hear_who_is_away_who_has_left_and_then_who_leads()
    {
        var heroes = Heroes(3);
        var team = Found(heroes[0]);
        Array.ForEach(heroes[1..], hero => Join(hero, team));
        heroes[1].Dispose();
        _server.Server.Step();
        Assert.Equal((heroes[1].Id, "status", 1), heroes[2].Heard(SC_LOGIC_CMD_TEAM_PVE_UPDATE_MEMBER)[^1].teamPVEUpdateaMember is var news
            ? (news.rid, news.key, news.value) : default);
        Assert.Equal(1, TeamOf(heroes[2])!.members.Single(member => member.rid == heroes[1].Id).status);
        heroes[0].Do(CS_LOGIC_CMD_TEAM_PVE_QUIT);
        Assert.Equal([CS_LOGIC_CMD_TEAM_PVE_QUIT_NOTIFY, CS_LOGIC_CMD_TEAM_PVE_SET_LEADER_NOTIFY], heroes[2].Pushes.Select(push => (CS_CMD)push.head!.cmd)
            .Where(command => command is CS_LOGIC_CMD_TEAM_PVE_QUIT_NOTIFY or CS_LOGIC_CMD_TEAM_PVE_SET_LEADER_NOTIFY));
    }

    [Fact]
    public void Any_order_of_events_leaves_one_team_with_one_leader()
    {
        var (heroes, dice) = (Heroes(7), new Random(7));
        for (var turn = 0; turn < 300; turn++)
        {
            var (index, other) = (dice.Next(heroes.Length), heroes[dice.Next(heroes.Length)].Id);
            var peer = heroes[index];
            switch (dice.Next(8))
            {
                case 0 when TeamOf(peer) == null:
                    Found(peer);
                    break;
                case 1:
                    peer.Try(CS_LOGIC_CMD_TEAM_PVE_QUIT);
                    break;
                case 2:
                    peer.Try(CS_LOGIC_CMD_TEAM_PVE_KICKOFF, new() { teamPVEKickoff = new() { rid = other } });
                    break;
                case 3:
                    peer.Try(CS_LOGIC_CMD_TEAM_PVE_SET_LEADER, new() { teamPVESetLeader = new() { rid = other } });
                    break;
                case 4:
                    var before = TeamOf(peer)?.teamID;
                    peer.Dispose();
                    var isLong = dice.Next(2) == 0;
                    _server.Server.Step();
                    _server.Skip(TimeSpan.FromSeconds(isLong ? 130 : 30));
                    heroes[index] = _server.Join($"hero{index}");
                    Assert.Equal(isLong ? null : before, TeamOf(heroes[index])?.teamID);
                    break;
                default:
                    Join(peer, 0);
                    break;
            }
            foreach (var team in heroes.Select(hero => (hero.Id, Team: TeamOf(hero))).Where(seen => seen.Team != null).GroupBy(seen => seen.Team!.teamID))
            {
                Assert.All(team, seen => Assert.Equal(team.Select(mate => mate.Id).Order(), seen.Team!.members.Select(member => member.rid).Order()));
                Assert.Contains(team.First().Team!.leader, team.Select(mate => mate.Id));
            }
        }
    }

    [Theory]
    [InlineData("yes"), InlineData("yes, on a new line"), InlineData("no"), InlineData("leaves"), InlineData("silent"), InlineData("gone")]
    public void Ready_check_needs_everybody(string answer)
    {
        var heroes = Heroes(2, StagedHero.Adept);
        Join(heroes[1], Found(heroes[0]));
        CSPackageBody start = new() { teamPVEEnterPworld = new() { aid = 418401 } };
        Assert.Equal(CS_ERRNO.ERRNO_TWORLD_NOT_LEADER, heroes[1].Try(CS_LOGIC_CMD_TEAM_PVE_START, start));
        heroes[0].Do(CS_LOGIC_CMD_TEAM_PVE_START, start);
        heroes[0].Do(CS_LOGIC_CMD_TEAM_PVE_READY);
        if (answer is "yes, on a new line" or "gone")
        {
            heroes[1].Dispose();
            _server.Skip(TimeSpan.FromSeconds(answer == "gone" ? 11 : 3));
            heroes[1] = new(_server.Server, "hero1", isReconnect: true, heard: heroes[1].LastHeard);
        }
        if (answer is not ("silent" or "gone"))
        {
            heroes[1].Do(answer switch { "no" => CS_LOGIC_CMD_TEAM_PVE_CANCEL, "leaves" => CS_LOGIC_CMD_TEAM_PVE_QUIT, _ => CS_LOGIC_CMD_TEAM_PVE_READY });
        }
        _server.Skip(TimeSpan.FromSeconds(20));
        heroes[1].Try(CS_LOGIC_CMD_TEAM_PVE_READY);
        var heard = heroes[0].Pushes.ConvertAll(push => (CS_CMD)push.head!.cmd);
        var isYes = answer.StartsWith("yes");
        Assert.Equal((isYes, !isYes), (heard.Contains(SC_AREA_CMD_ENTER_NOTIFY), heard.Contains(SC_LOGIC_CMD_TEAM_PVE_CANCEL_NOTIFY)));
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(11, false)]
    public void Who_loses_his_line_after_a_yes_is_waited_for(int seconds, bool isStarted)
    {
        var heroes = Heroes(2, StagedHero.Adept);
        Join(heroes[1], Found(heroes[0]));
        heroes[0].Do(CS_LOGIC_CMD_TEAM_PVE_START, new() { teamPVEEnterPworld = new() { aid = 418401 } });
        heroes[1].Do(CS_LOGIC_CMD_TEAM_PVE_READY);
        heroes[1].Dispose();
        heroes[0].Do(CS_LOGIC_CMD_TEAM_PVE_READY);
        Assert.Empty(heroes[0].Heard(SC_AREA_CMD_ENTER_NOTIFY));
        _server.Skip(TimeSpan.FromSeconds(seconds));
        heroes[1] = new(_server.Server, "hero1", isReconnect: true, heard: heroes[1].LastHeard);
        Assert.All(heroes, hero => Assert.Equal(isStarted ? 1 : 0, hero.Heard(SC_AREA_CMD_ENTER_NOTIFY).Count));
        Assert.Equal(isStarted ? 0 : 1, heroes[0].Heard(SC_LOGIC_CMD_TEAM_PVE_CANCEL_NOTIFY).Count);
    }

    [Fact]
    public void Residents_join_follow_and_keep_their_teams()
    {
        var player = _server.Join("player", StagedHero.Adept);
        player.Gm("residents");
        Assert.True(player.Enter(x: 400, z: -800).Count > 12);
        long IdOf(string name) => player.With(role => role.Zone.FindRole(name)!.Id);
        (int Room, double Distance) Whereabouts(long id) => player.With(role =>
        {
            var places = role.World.Get<Places>();
            var mate = places.VisitorOf(role.World.Find(id)!)!;
            return (mate.Room.Id, mate.DistanceTo(places.VisitorOf(role)!.Position));
        });
        string OpenTeams() =>
            string.Join(' ', player.Do(CS_LOGIC_CMD_TEAM_PVE_LIST, new() { teamPVEList = new() }).teamPVEList.list.Select(team => team.instID).Order());
        var open = OpenTeams();
        Assert.Equal("10001 20001 20002", open);

        Found(player);
        var mate = IdOf("Zhou Cang");
        Array.ForEach([mate, IdOf("Mi Heng")], guest => Invite(player, guest));
        _server.Play(8);
        Assert.Equal("Mi Heng", Assert.Single(player.Heard(SC_LOGIC_CMD_TEAM_PVE_INVITE_STATUS)).teamPVEInviteStatus.invite_name);
        Assert.InRange(Whereabouts(mate).Distance, 1, 6);
        player.Enter(113, 3600, -5300);
        _server.Play(3);
        Assert.Equal(113, Whereabouts(mate).Room);
        Assert.InRange(Whereabouts(mate).Distance, 1, 6);

        player.Do(CS_LOGIC_CMD_TEAM_PVE_QUIT);
        _server.Play(4);
        Assert.Equal((112, open), (Whereabouts(mate).Room, OpenTeams()));
    }

    [Fact]
    public void Who_joins_residents_for_a_dungeon_or_is_left_with_them_leads_them_there()
    {
        var (first, player) = (_server.Join("first", StagedHero.Adept), _server.Join("player", StagedHero.Adept));
        player.Gm("residents");
        player.Enter(x: 400, z: -800);
        _server.Play(3);
        foreach (var hero in (Peer[])[first, player])
        {
            hero.Do(CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { instID = 20001 } });
            Assert.Equal(first.Id, TeamOf(hero)!.members[0].rid);
        }
        player.Dispose();
        first.Do(CS_LOGIC_CMD_TEAM_PVE_QUIT);
        player = _server.Join("player");
        player.Enter();
        player.Do(CS_LOGIC_CMD_TEAM_PVE_START, new() { teamPVEEnterPworld = new() { aid = 418401 } });
        player.Do(CS_LOGIC_CMD_TEAM_PVE_READY);
        _server.Play(5);
        Assert.Equal(418401, Assert.Single(player.Heard(SC_AREA_CMD_ENTER_NOTIFY)).areaEnterNotify.pword_id);
    }

    [Fact]
    public void Residents_fight_beside_the_player_and_are_free_again_afterwards()
    {
        var (player, mate) = JoinWithResident();
        // They are called away from a fight in the fields.
        player.Enter(113, 3600, -5300);
        player.Gm("boss 1");
        _server.Play(5);
        Strike(player, player.With(role => Troops.Of(role.World.Get<Places>().VisitorOf(role)!.Room).Single().Seq), 1);
        _server.Play(3);
        player.Do(CS_LOGIC_CMD_TEAM_PVE_START, new() { teamPVEEnterPworld = new() { aid = 418401 } });
        player.Do(CS_LOGIC_CMD_TEAM_PVE_READY);
        _server.Play(5);
        GoIn();
        _server.Play(60);
        Assert.Contains(player.Area.Heard(SC_AREA_CMD_OBJECT_DIE_PUSH), push => push.diePush.list[0].killer_seq == mate);

        // Also when he comes back after his game was closed.
        player.Dispose();
        _server.Play(10);
        player = _server.Join("player");
        player.Enter();
        GoIn();
        _server.Play(3);
        Assert.True(player.With(role => role.World.Get<Places>() is var places && role.World.Find(mate) is { } friend
            && places.VisitorOf(role)!.Room == places.VisitorOf(friend)!.Room && role.World.Get<Fighters>().IsBusy(friend)));

        player.Do(CS_LOGIC_CMD_TEAM_PVE_QUIT_PWORLD);
        player.Do(CS_LOGIC_CMD_TEAM_PVE_QUIT);
        _server.Play(30);
        Assert.False(player.With(role => role.World.Get<Fighters>().IsBusy(role.World.Find(mate)!)));

        void GoIn()
        {
            var way = Assert.Single(player.Heard(SC_AREA_CMD_ENTER_NOTIFY)).areaEnterNotify;
            player.Area.Do(CS_AREA_CMD_TPWORLD_ENTER, new() { areaEnter = new() { aid = way.pword_id, pos = way.pos } });
        }
    }

    [Fact]
    public void Who_has_fought_is_paid_although_his_line_is_down_in_the_moment_of_victory()
    {
        const int ThousandKills = 418404;
        var heroes = Heroes(3, StagedHero.Veteran);
        foreach (var hero in heroes)
        {
            hero.Enter(113, 3600, -5300);
        }
        heroes[0].Gm("boss 1");
        _server.Play(1);
        var boss = heroes[0].With(role => Troops.Of(role.World.Get<Places>().VisitorOf(role)!.Room).Single());
        long Sum(int hero) => heroes[hero].With(role => TestServer.Tables.All<tarvo_resource.ResItem>().Sum(item => role.Count(item.ID)));
        Strike(heroes[2], boss.Seq, 1);
        heroes[2].Enter(112);
        _server.Skip(TimeSpan.FromMinutes(11));
        Strike(heroes[1], boss.Seq, 1);
        var (before, ofWhoLeftLongAgo) = (Sum(1), Sum(2));
        heroes[1].Dispose();
        Strike(heroes[0], boss.Seq, boss.Health);
        Assert.True(Sum(1) > before);
        Assert.Equal(ofWhoLeftLongAgo, Sum(2));

        heroes[1] = _server.Join("hero1");
        heroes[0].With(role => role.World.Get<TeamDungeons>().Start([role, role.World.Find(heroes[1].Id)!], ThousandKills));
        foreach (var hero in heroes.Take(2))
        {
            var way = hero.Heard(SC_AREA_CMD_ENTER_NOTIFY)[^1].areaEnterNotify;
            hero.Area.Do(CS_AREA_CMD_TPWORLD_ENTER, new() { areaEnter = new() { aid = way.pword_id, pos = way.pos } });
        }
        _server.Skip(TimeSpan.FromMinutes(9));
        heroes[1].Dispose();
        _server.Skip(TimeSpan.FromMinutes(1));
        _server.Play(1);
        using Peer back = new(_server.Server, "hero1", isReconnect: true, heard: heroes[1].LastHeard);
        back.Do(CS_LOGIC_CMD_TEAM_PVE_DATA);
        Assert.Single(back.Heard(SC_LOGIC_CMD_TEAM_PVE_END));
    }

    /// <summary>Clients leave a dungeon by themselves when their line comes back.</summary>
    [Fact]
    public void Who_is_cut_off_from_his_team_in_a_dungeon_or_on_the_way_there_gets_back_to_it()
    {
        const int Dungeon = 418401, Town = 112;
        var heroes = Heroes(2, StagedHero.Adept);
        heroes[1].Enter();
        var heard = heroes[1].LastHeard;
        heroes[0].With(role => role.World.Get<TeamDungeons>().Start([role, role.World.Find(heroes[1].Id)!], Dungeon));
        heroes[1].Dispose();
        Peer back = new(_server.Server, "hero1", isReconnect: true, heard: heard) { Id = heroes[1].Id };
        GoThere(back.Area);
        back.With(role => role.World.Get<Health>().Set(role.World.Get<Places>().Require(role), 7, 0));
        back.Area.Dispose();
        back.Do(CS_LOGIC_CMD_TEAM_PVE_QUIT_PWORLD);
        // To pull the plug heals nobody.
        Assert.Equal(7, GoThere(new(_server.Server, "hero1", isArea: true, isReconnect: true)).battleEnter.units[0].areaInfo.m_currentHP);
        back.Do(CS_LOGIC_CMD_TEAM_PVE_QUIT_PWORLD);
        Assert.Equal(Town, back.Heard(SC_AREA_CMD_ENTER_NOTIFY).Single().areaEnterNotify.aid);

        SCPackageBody GoThere(Peer area)
        {
            var way = back.Heard(SC_AREA_CMD_ENTER_NOTIFY).Single().areaEnterNotify;
            return area.Do(CS_AREA_CMD_TPWORLD_ENTER, new() { areaEnter = new() { aid = way.pword_id, pos = way.pos } });
        }
    }

    private static void Strike(Peer hero, long target, long harm)
    {
        AttackItemInfo blow = new() { skill = new() { id = 910000, step = 910000 }, damages = { new() { targetRid = target, targetType = 5, hpChanged = harm } } };
        hero.Area.Ask(CS_AREA_CMD_NORMAL_ATTACK_DAMAGE,
            new() { normalAttackDamage = new() { attackInfo = { new() { attackerID = hero.Id, attackItems = { blow } } } } });
    }

    [Fact]
    public void Residents_help_against_the_wild_boss_whom_the_player_strikes()
    {
        var (player, mate) = JoinWithResident();
        player.Enter(113, 3600, -5300);
        player.Gm("boss 1");
        _server.Play(5);
        (bool IsFighting, long? Seq, long? Health) Look() => player.With(role =>
        {
            var boss = Troops.Of(role.World.Get<Places>().VisitorOf(role)!.Room).SingleOrDefault();
            return (role.World.Get<Fighters>().IsBusy(role.World.Find(mate)!), boss?.Seq, boss?.Health);
        });
        Assert.False(Look().IsFighting);

        AttackItemInfo blow = new()
        {
            skill = new() { id = 910000, step = 910000 },
            damages = { new() { targetRid = Look().Seq!.Value, targetType = 5, hpChanged = 1 } }
        };
        player.Area.Ask(CS_AREA_CMD_NORMAL_ATTACK_DAMAGE,
            new() { normalAttackDamage = new() { attackInfo = { new() { attackerID = player.Id, attackItems = { blow } } } } });
        var struck = Look().Health;
        _server.Play(10);
        Assert.True(Look().IsFighting);
        Assert.True(Look().Health < struck);

        player.Enter(113, 0, -12400);
        _server.Play(3);
        Assert.False(Look().IsFighting);
    }

    [Fact]
    public void Anybody_can_be_viewed_and_a_new_name_costs_one_card()
    {
        var (veteran, novice) = (_server.Join("veteran", StagedHero.Veteran), _server.Join("novice"));
        CS_ERRNO Rename(string name) => veteran.Try(CS_LOGIC_CMD_RENAME, new() { RenameReq = new() { name = name } });
        Join(novice, Found(veteran));
        Assert.Equal([CS_ERRNO.ERRNO_NAME_ALREADY_USE, CS_ERRNO.ERRNO_NAME_INVALID], [Rename("NOVICE"), Rename("[ff0000]x")]);
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Rename("Fengxian"));
        Assert.Equal(0, veteran.Count(101101));
        Assert.Equal("Fengxian", novice.Heard(CS_LOGIC_CMD_TEAM_PVE_UPDATE_NOTIFY)[^1].teamPVEUpdateNotify.teamInfo.members[0].name);

        _server.Restart();
        var seen = _server.Join("novice")
            .Do(CS_LOGIC_CMD_ARENA_OPPONENT_MODEL_INFO, new() { arenaOpponentModelInfoReq = new() { rid = veteran.Id } }).arenaOpponentModelInfoRsp;
        Assert.Equal(("Fengxian", false, 10), (seen.basicInfo.name, seen.is_online, seen.detailInfo.new_equips.Count));
        Assert.Equal(seen.basicInfo.fight, seen.constrastinfo.Where(line => line.subID == 0).Sum(line => line.opponentfight));
        Assert.All(seen.constrastinfo, line => Assert.True(
            TestServer.Tables.Find<tarvo_resource.SubScore>(new tarvo_resource.SubScoreID { rankviewID = line.rankviewID, subID = line.subID }) != null,
            $"ResSubScoreList has no row {line.rankviewID}, {line.subID}"));
    }
}
