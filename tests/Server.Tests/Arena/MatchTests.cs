using static tarvo.CS_CMD;

namespace Server.Tests;

public sealed class MatchTests
{
    [Theory]
    [InlineData(CS_LOGIC_CMD_ACROSS_PVP_1V1_START, 1)]
    [InlineData(CS_LOGIC_CMD_ACROSS_PVP_3V3_START, 3)]
    public void Two_who_look_at_once_meet_and_the_falls_decide(CS_CMD look, int side)
    {
        using var server = new TestServer();
        var (one, other) = (Join(server, "Lu Bu"), Join(server, "Dong Zhuo"));
        one.Do(look);
        other.Do(look);
        server.Play(6);
        var teams = Enter(one);
        Assert.Equal((side, side), (teams.left_team.Count, teams.right_team.Count));
        Assert.Contains(teams.left_team, role => role.rid == one.Id);
        Assert.Contains(teams.right_team, role => role.rid == other.Id);
        Enter(other);
        server.Play(200);
        var result = one.Heard(SC_LOGIC_CMD_ACROSS_PVP_FINAL_RESULT).Single().acrossPvpResultRsp;
        Assert.Equal((result.left_goal, result.right_goal), (result.right_role_info.Sum(role => role.death), result.left_role_info.Sum(role => role.death)));
        Assert.Equal(side > 1, one.Heard(SC_LOGIC_CMD_ACROSS_PVP_BATTLE_SCORE).Count > 0);
        Assert.Equal(2, one.With(role => role.Zone.Online.Count()));
    }

    [Fact]
    public void A_leader_brings_the_players_of_his_team()
    {
        using var server = new TestServer();
        var (leader, busy, mate) = (Join(server, "LuBu"), Join(server, "DongZhuo"), Join(server, "DiaoChan"));
        var fickle = Join(server, "ZhangFei");
        leader.Do(CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, maxLv = 100 } });
        Array.ForEach([busy, fickle, mate], friend => friend.Do(CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { instID = 10001 } }));
        // Into a dungeon of his own.
        busy.Area.Do(CS_AREA_CMD_QUIT);
        Assert.Equal(CS_ERRNO.ERRNO_TWORLD_NOT_LEADER, mate.Try(CS_LOGIC_CMD_ACROSS_PVP_3V3_START));
        leader.Do(CS_LOGIC_CMD_ACROSS_PVP_3V3_START);
        fickle.Do(CS_LOGIC_CMD_TEAM_PVE_QUIT);
        server.Play(6);
        Assert.All([leader, mate], peer => Assert.Equal([leader.Id, mate.Id], Enter(peer).left_team.Take(2).Select(role => (long)role.rid)));
        Assert.All([busy, fickle], friend => Assert.Empty(friend.Heard(SC_LOGIC_CMD_ACROSS_PVP_ENTER_NOTIFY)));
    }

    /// <summary>Two of the leader's friends: one says no, the other comes when the fight has begun.</summary>
    [Fact]
    public void A_soldier_stands_in_for_a_friend_who_says_no_or_is_late()
    {
        using var server = new TestServer();
        var (leader, fickle, late) = (Join(server, "LuBu"), Join(server, "DongZhuo"), Join(server, "DiaoChan"));
        leader.Do(CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, maxLv = 100 } });
        Array.ForEach([fickle, late], friend => friend.Do(CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { instID = 10001 } }));
        leader.Do(CS_LOGIC_CMD_ACROSS_PVP_3V3_START);
        server.Play(6);
        Assert.Equal([leader.Id, fickle.Id, late.Id], Enter(leader).left_team.Select(role => (long)role.rid));
        fickle.Do(CS_LOGIC_CMD_ACROSS_PVP_SET_CANCEL);
        Assert.Equal((true, false, true), WhoIsIn());
        server.Play(15);
        Assert.Equal((true, false, false), WhoIsIn());
        leader.With(role =>
        {
            var body = role.World.Get<Places>().Require(role);
            var sides = body.Room.Visitors.Where(other => other != body).ToLookup(other => body.Room.Part<Contest>().AreEnemies!(body, other));
            foreach (var soldier in sides[false])
            {
                role.World.Get<Health>().Set(soldier, 0, sides[true].First().Role.Id);
            }
        });
        Assert.Equal(6, leader.With(role => role.World.Get<Places>().Require(role).Room.Visitors.Count));
        Enter(late);
        Assert.Equal((true, false, true), WhoIsIn());
        server.Play(1);
        Assert.Equal(6, leader.With(role => role.World.Get<Places>().Require(role).Room.Visitors.Count));
        // Who has said no may have another.
        fickle.Do(CS_LOGIC_CMD_ACROSS_PVP_1V1_START);
        // Whoever has fallen is named, also when he fights no more.
        server.Play(200);
        var result = leader.Heard(SC_LOGIC_CMD_ACROSS_PVP_FINAL_RESULT).Single().acrossPvpResultRsp;
        Assert.Equal((result.left_goal, result.right_goal), (result.right_role_info.Sum(role => role.death), result.left_role_info.Sum(role => role.death)));

        (bool, bool, bool) WhoIsIn()
        {
            var team = leader.Heard(SC_LOGIC_CMD_ACROSS_PVP_MATCH_INFO)[^1].acrossPvpMatchTeamRsp.left_team;
            Assert.Equal(3, team.Count);
            return (IsIn(leader), IsIn(fickle), IsIn(late));

            bool IsIn(Peer player) => team.Exists(role => role.rid == player.Id);
        }
    }

    [Theory]
    [InlineData("leaves", 0)]
    [InlineData("closes his game", 30)]
    [InlineData("loses his line", 30)]
    [InlineData("never comes", 30)]
    public void Nobody_waits_long_for_a_rival_who_has_gone_and_both_may_have_another(string deed, int seconds)
    {
        using var server = new TestServer();
        var (one, other) = (Join(server, "Lu Bu"), Join(server, "DongZhuo"));
        Array.ForEach([one, other], player => player.Do(CS_LOGIC_CMD_ACROSS_PVP_1V1_START));
        server.Play(6);
        Enter(one);
        var hasCome = deed != "never comes";
        if (hasCome)
        {
            Enter(other);
            server.Play(12);
            // Who has felled the other twice, and has fallen once, does not lose by his going.
            Fell(one, other);
            Fell(one, other);
            Fell(other, one);
        }
        if (deed is "leaves" or "never comes")
        {
            other.Enter();
        }
        else
        {
            other.Dispose();
        }
        if (deed == "closes his game")
        {
            other = server.Join("DongZhuo");
            other.Enter();
            Assert.Single(other.Heard(SC_LOGIC_CMD_ACROSS_PVP_ENTER_NOTIFY));
        }
        server.Play(seconds - 2);
        Assert.True(seconds == 0 || one.Heard(SC_LOGIC_CMD_ACROSS_PVP_FINAL_RESULT).Count == 0);
        Assert.Equal(seconds == 0 ? 0 : 1, one.Heard(SC_LOGIC_CMD_NOTIFY_STRING).Count);
        server.Play(3);
        var result = one.Heard(SC_LOGIC_CMD_ACROSS_PVP_FINAL_RESULT).Single().acrossPvpResultRsp;
        Assert.Equal((1, 3, hasCome ? 1 : 0), (result.battle_result, result.left_goal, result.right_goal));
        if (deed == "loses his line")
        {
            other = new(server.Server, "DongZhuo", isReconnect: true, heard: other.LastHeard) { Id = other.Id };
            Return(other);
        }
        // Only who is in the yard reads how it has ended.
        Assert.Equal(deed == "loses his line" ? 1 : 0, other.Heard(SC_LOGIC_CMD_ACROSS_PVP_FINAL_RESULT).Count);
        Array.ForEach([one, other], player => player.Do(CS_LOGIC_CMD_ACROSS_PVP_1V1_START));
    }

    [Fact]
    public void Only_who_has_come_gets_points()
    {
        using var server = new TestServer();
        var (one, other) = (Join(server, "Lu Bu"), Join(server, "DongZhuo"));
        Array.ForEach([one, other], player => player.Do(CS_LOGIC_CMD_ACROSS_PVP_3V3_START));
        server.Play(200);
        Assert.Empty(one.Do(CS_LOGIC_CMD_RANK_SHOWINFO, new() { RankShowInfoReq = new() { rank_type = (int)RankEnum.TYPE_ACROSS_PVP_3V3, rank_page = 1 } })
            .RankShowInfoRsp.infos);
    }

    [Fact]
    public void Who_still_thinks_about_coming_learns_that_it_is_too_late()
    {
        using var server = new TestServer();
        Peer[] players = [Join(server, "Lu Bu"), Join(server, "DongZhuo")];
        Array.ForEach(players, player => player.Do(CS_LOGIC_CMD_ACROSS_PVP_1V1_START));
        server.Play(150);
        Assert.All(players, player => Assert.Single(player.Heard(SC_LOGIC_CMD_ACROSS_PVP_STOP_NOTIFY)));
    }

    [Fact]
    public void Who_leaves_right_after_the_last_blow_changes_nothing()
    {
        using var server = new TestServer();
        var (one, other) = (Join(server, "Lu Bu"), Join(server, "DongZhuo"));
        Array.ForEach([one, other], player => player.Do(CS_LOGIC_CMD_ACROSS_PVP_1V1_START));
        server.Play(6);
        Array.ForEach([one, other], player => Enter(player));
        server.Play(12);
        for (var falls = 0; falls < 3; falls++)
        {
            Fell(one, other);
        }
        one.Enter();
        server.Play(2);
        Assert.Equal(-1, other.Heard(SC_LOGIC_CMD_ACROSS_PVP_FINAL_RESULT).Single().acrossPvpResultRsp.battle_result);
    }

    [Fact]
    public void Who_hands_his_team_over_while_he_looks_comes_alone()
    {
        using var server = new TestServer();
        Peer[] players = [Join(server, "LuBu"), Join(server, "DongZhuo"), Join(server, "DiaoChan")];
        players[0].Do(CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, maxLv = 100 } });
        Array.ForEach(players[1..], mate => mate.Do(CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { instID = 10001 } }));
        players[0].Do(CS_LOGIC_CMD_ACROSS_PVP_3V3_START);
        players[0].Do(CS_LOGIC_CMD_TEAM_PVE_SET_LEADER, new() { teamPVESetLeader = new() { rid = players[1].Id } });
        players[1].Do(CS_LOGIC_CMD_ACROSS_PVP_3V3_START);
        server.Play(6);
        var teams = Enter(players[0]);
        Assert.Equal(players[0].Id, teams.left_team[0].rid);
        Assert.Equal(players[1..].Select(player => player.Id), teams.right_team.Take(2).Select(role => (long)role.rid));
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(6, 0)]
    [InlineData(6, 40)]
    [InlineData(6, 300)]
    public void Whose_line_is_lost_while_he_looks_or_is_called_finds_his_match_nevertheless(double seconds, double away)
    {
        using var server = new TestServer();
        var player = Join(server, "LuBu");
        player.Do(CS_LOGIC_CMD_ACROSS_PVP_1V1_START);
        var heard = player.LastHeard;
        server.Play(seconds);
        player = ComeBack(server, player, heard, away);
        server.Play(11);
        Enter(player);
    }

    [Fact]
    public void Who_has_set_out_when_his_line_is_lost_comes_late_to_his_match_and_is_called_to_no_other()
    {
        using var server = new TestServer();
        var player = Join(server, "LuBu");
        player.Do(CS_LOGIC_CMD_ACROSS_PVP_3V3_START);
        server.Play(6);
        player = ComeBack(server, player, player.LastHeard, 40);
        server.Play(3);
        Return(player);
        server.Play(12);
        Assert.Empty(player.Heard(SC_LOGIC_CMD_ACROSS_PVP_ENTER_NOTIFY));
    }

    [Theory]
    [InlineData(CS_AREA_CMD_RIVAL_BATTLE_ENTER)]
    [InlineData(CS_LOGIC_CMD_ACROSS_PVP_SET_CANCEL)]
    [InlineData(CS_LOGIC_CMD_ACROSS_PVP_1V1_STOP)]
    public void Who_has_had_his_match_or_wants_none_any_more_is_not_called_after_a_lost_line(CS_CMD deed)
    {
        using var server = new TestServer();
        var player = Join(server, "LuBu");
        player.Do(CS_LOGIC_CMD_ACROSS_PVP_1V1_START);
        server.Play(6);
        if (deed == CS_AREA_CMD_RIVAL_BATTLE_ENTER)
        {
            Enter(player);
            player.Enter();
        }
        else
        {
            player.Do(deed);
        }
        player = ComeBack(server, player, player.LastHeard, 40);
        server.Play(12);
        Assert.Empty(player.Heard(SC_LOGIC_CMD_ACROSS_PVP_ENTER_NOTIFY));
    }

    [Fact]
    public void Who_goes_into_a_dungeon_while_he_looks_is_called_when_he_is_back()
    {
        using var server = new TestServer();
        var player = Join(server, "Lu Bu");
        player.Do(CS_LOGIC_CMD_ACROSS_PVP_1V1_START);
        player.Area.Do(CS_AREA_CMD_QUIT);
        server.Play(60);
        Assert.Empty(player.Heard(SC_LOGIC_CMD_ACROSS_PVP_ENTER_NOTIFY));
        player.Enter();
        server.Play(6);
        Enter(player);
    }

    private static Peer Join(TestServer server, string name)
    {
        var player = server.Join(name, StagedHero.Veteran);
        player.Enter();
        return player;
    }

    /// <summary>Lu Bu's line is lost for so many seconds.</summary>
    private static Peer ComeBack(TestServer server, Peer player, int heard, double away)
    {
        player.Dispose();
        server.Play(away);
        player = new(server.Server, "LuBu", isReconnect: true, heard: heard) { Id = player.Id };
        player.Enter();
        return player;
    }

    private static void Fell(Peer victor, Peer victim) => victim.With(role =>
    {
        var (health, body) = (role.Zone.World.Get<Health>(), role.Zone.World.Get<Places>().Require(role));
        health.Set(body, 0, victor.Id);
        health.Raise(body);
    });

    private static SCAcrossPvpMatchTeamRsp Return(Peer player) =>
        player.Area.Do(CS_AREA_CMD_RIVAL_BATTLE_ENTER, new() { areaEnter = new() { aid = 436701, pos = new() } }).acrossPvpBattleInfo.match_team;

    private static SCAcrossPvpMatchTeamRsp Enter(Peer player)
    {
        var order = player.Heard(SC_LOGIC_CMD_ACROSS_PVP_ENTER_NOTIFY).Single().acrossPvpEnterNotify;
        return player.Area.Do(CS_AREA_CMD_RIVAL_BATTLE_ENTER, new() { areaEnter = new() { aid = order.aid, pos = order.pos } }).acrossPvpBattleInfo.match_team;
    }
}
