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
        var (one, other) = (server.Join("Lu Bu", StagedHero.Veteran), server.Join("Dong Zhuo", StagedHero.Veteran));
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
        var (leader, busy, mate) = (server.Join("LuBu", StagedHero.Veteran), server.Join("DongZhuo", StagedHero.Veteran), server.Join("DiaoChan", StagedHero.Veteran));
        leader.Do(CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, maxLv = 100 } });
        Array.ForEach([busy, mate], friend => friend.Do(CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { instID = 10001 } }));
        // The other is in a dungeon of his own, and stays there.
        mate.Enter();
        Assert.Equal(CS_ERRNO.ERRNO_TWORLD_NOT_LEADER, mate.Try(CS_LOGIC_CMD_ACROSS_PVP_3V3_START));
        leader.Do(CS_LOGIC_CMD_ACROSS_PVP_3V3_START);
        server.Play(6);
        Assert.All([leader, mate], peer => Assert.Equal([leader.Id, mate.Id], Enter(peer).left_team.Take(2).Select(role => (long)role.rid)));
        Assert.Empty(busy.Heard(SC_LOGIC_CMD_ACROSS_PVP_ENTER_NOTIFY));
    }

    private static SCAcrossPvpMatchTeamRsp Enter(Peer player)
    {
        var order = player.Heard(SC_LOGIC_CMD_ACROSS_PVP_ENTER_NOTIFY).Single().acrossPvpEnterNotify;
        return player.Area.Do(CS_AREA_CMD_RIVAL_BATTLE_ENTER, new() { areaEnter = new() { aid = order.aid, pos = order.pos } }).acrossPvpBattleInfo.match_team;
    }
}
