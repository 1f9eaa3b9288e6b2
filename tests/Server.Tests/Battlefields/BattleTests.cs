using static tarvo.CS_CMD;

namespace Server.Tests;

public sealed class BattleTests
{
    private const int Honour = 100055;

    [Fact]
    public void A_battle_is_fought_and_paid_once_and_its_gifts_too()
    {
        using var server = new TestServer();
        var (one, other) = (server.Join("Lu Bu", StagedHero.Veteran), server.Join("Diao Chan", StagedHero.Veteran));
        var start = Begin(server, one, other);
        var second = other.Heard(SC_LOGIC_CMD_JINGZHOU_READY_PUSH).Count > 0 ? other.Heard(CS_LOGIC_CMD_JINGZHOU_START_PUSH).Single().jingzhouStartPush : null;
        Assert.Equal((2, 1, 20, 20), (start.camp, second!.camp, start.teams[0].memebers.Count, start.teams[1].memebers.Count));
        Enter(one, start);
        Assert.Equal(CS_ERRNO.ERROR_JINGZHOU_IS_START, one.Try(CS_LOGIC_CMD_JINGZHOU_APPLY));

        // The camp is shut at first, and its bonus comes once.
        LeaveCamp(one);
        Assert.Equal(0, PointsOf(one));
        server.Play(20);
        LeaveCamp(one);
        LeaveCamp(one);
        Assert.Equal(10, PointsOf(one));
        // He rises in his own camp.
        one.Gm("die");
        one.Do(CS_LOGIC_CMD_REVIVE, new() { reviveReq = new() });
        Assert.Equal(8400, one.With(role => role.World.Get<Places>().Require(role).Position.z));
        var before = one.Count(Honour);
        server.Play(290);

        var end = one.Heard(CS_LOGIC_CMD_JINGZHOU_FINISH_PUSH).Single().jingzhouFinishPush;
        var own = end.list.Single(entry => entry.rid == one.Id);
        Assert.Equal(40, end.list.Count);
        Assert.InRange(end.list.Sum(entry => entry.point), 6000, 60_000);
        Assert.Equal((1, end.winner == 2 ? 1 : 0, end.winner == 2 ? 210 : 10), (end.reward_times, end.partake_times, own.point));
        Assert.Equal(end.total_reward, one.Count(Honour) - before);
        Assert.True(end.total_reward > 0);
        // The bear comes first, then the general, and the clients are told.
        Assert.Equal([2, 1], one.Area.Heard(SC_AREA_CMD_TEAM_PVE_NEXT_BATCH).Take(2).Select(push => push.teamPveNextBatch.pass));
        server.Play(90);
        Assert.Empty(one.Heard(CS_LOGIC_CMD_JINGZHOU_FINISH_PUSH));
        Assert.Equal(0, Tell(one).status);
        Assert.Equal(2, one.With(role => role.Zone.Online.Count()));

        Assert.Equal(CS_ERRNO.ERROR_JINGZHOU_REWARD_NOT_ENOUGH, Take(one, 1, 1));
        var winner = end.winner == 2 ? one : other;
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Take(winner, 2, 2));
        Assert.Equal(CS_ERRNO.ERROR_JINGZHOU_REWARD_IS_PICKED, Take(winner, 2, 2));
    }

    [Fact]
    public void Who_closes_his_game_can_come_back_until_the_end_and_is_paid_then()
    {
        using var server = new TestServer();
        var (one, other) = (server.Join("Lu Bu", StagedHero.Veteran), server.Join("Diao Chan", StagedHero.Veteran));
        var start = Begin(server, one, other);
        Enter(one, start);
        one.Dispose();
        other.Dispose();
        server.Play(60);
        one = server.Join("Lu Bu");
        Assert.Equal(start.area_id, one.Do(CS_LOGIC_CMD_JINGZHOU_INFO).jingzhouStartPush.area_id);
        Enter(one, start);
        var honour = one.Count(Honour);
        one.Dispose();
        server.PlayOn();
        Assert.True(server.Join("Lu Bu").Count(Honour) > honour);
    }

    [Fact]
    public void A_computer_that_sleeps_through_the_end_still_brings_the_result()
    {
        using var server = new TestServer();
        var (one, other) = (server.Join("Lu Bu", StagedHero.Veteran), server.Join("Diao Chan", StagedHero.Veteran));
        Enter(one, Begin(server, one, other));
        server.Skip(TimeSpan.FromHours(1));
        server.Play(5);
        Assert.Single(one.Heard(CS_LOGIC_CMD_JINGZHOU_FINISH_PUSH));
    }

    [Fact]
    public void A_guild_that_meets_nobody_wins_without_a_fight()
    {
        using var server = new TestServer();
        // The other guild has only a leader, who has not signed up.
        var one = Rivals(server)[0];
        one.Do(CS_LOGIC_CMD_GVG_APPLY);
        one.Gm("rounds");
        server.Play(10);
        Assert.Equal(3, one.Heard(SC_LOGIC_CMD_GVG_START_IGNORE_PUSH).Single().gvgStartIgnorePush!.score);
        Assert.Empty(one.Heard(CS_LOGIC_CMD_GVG_START_PUSH));
        Assert.Equal(3, one.Do(CS_LOGIC_CMD_GVG_REALTIME_RANK).gvgRealTimeGuildRank!.score);
        for (var turns = 0; turns < 9; turns++)
        {
            one.Gm("rounds");
            server.Play(15);
        }
        // He stood ready to the end: his guild's place pays him too.
        Assert.Single(one.Do(CS_LOGIC_CMD_MAIL_INFOS).MailInfoRsp.mails, letter => letter.textid == 437503);
    }

    [Fact]
    public void Whose_line_is_dead_as_his_guild_is_called_goes_to_the_battle_when_he_is_back()
    {
        using var server = new TestServer();
        var rivals = Rivals(server);
        Array.ForEach(rivals, player => player.Do(CS_LOGIC_CMD_GVG_APPLY));
        var (one, name, heard) = (rivals[0], rivals[0].With(role => role.Name), rivals[0].LastHeard);
        one.Gm("rounds");
        server.Play(10);
        one.Dispose();
        one = new(server.Server, name, isReconnect: true, heard: heard) { Id = one.Id };
        Assert.Single(one.Heard(CS_LOGIC_CMD_GVG_START_PUSH));
    }

    [Fact]
    public void Who_is_not_ready_is_out_and_the_others_are_called_again()
    {
        using var server = new TestServer();
        var (keen, shy, mute) = (server.Join("Lu Bu", StagedHero.Veteran), server.Join("Liu Shan", StagedHero.Veteran),
            server.Join("Xu Shu", StagedHero.Veteran));
        var room = Match(server, keen, shy, mute);
        Answer(keen, room, true);
        Answer(shy, room, false);
        Assert.Single(keen.Heard(CS_LOGIC_CMD_JINGZHOU_START_IGNORE_PUSH));
        Assert.Empty(shy.Heard(CS_LOGIC_CMD_JINGZHOU_START_IGNORE_PUSH));
        Assert.Equal((0, 0), (Tell(keen).status, Tell(shy).status));

        room = Match(server, keen, mute);
        Answer(keen, room, true);
        server.Play(17);
        Assert.Single(keen.Heard(CS_LOGIC_CMD_JINGZHOU_START_IGNORE_PUSH));
        Assert.Single(mute.Heard(CS_LOGIC_CMD_JINGZHOU_START_IGNORE_PUSH));
        Answer(mute, room, true);
        Assert.Single(mute.Heard(CS_LOGIC_CMD_JINGZHOU_START_IGNORE_PUSH));
        Assert.Empty(keen.Heard(CS_LOGIC_CMD_JINGZHOU_START_PUSH));
    }

    [Fact]
    public void A_lost_client_finds_its_battle_again_and_a_restart_forgets_every_queue()
    {
        using var server = new TestServer(isOnDisk: true);
        var hero = server.Join("Lu Bu", StagedHero.Veteran);
        var start = Begin(server, hero);
        Enter(hero, start);
        server.Play(15);
        LeaveCamp(hero);
        hero.Dispose();
        server.Play(5);
        hero = server.Join("Lu Bu");
        var answer = hero.Do(CS_LOGIC_CMD_JINGZHOU_INFO);
        Assert.Equal((3, start.area_id, 10), (answer.jingZhouInfo.status, answer.jingzhouStartPush.area_id,
            answer.jingzhouPointUpdatePush.list.Single(entry => entry.rid == hero.Id).point));
        hero.Do(CS_LOGIC_CMD_JINGZHOU_APPLY);
        Enter(hero, hero.Heard(CS_LOGIC_CMD_JINGZHOU_START_PUSH).Single().jingzhouStartPush);

        var queued = server.Join("Diao Chan", StagedHero.Veteran);
        queued.Do(CS_LOGIC_CMD_JINGZHOU_APPLY);
        Assert.Equal(1, Tell(queued).status);
        server.Restart();
        queued = server.Join("Diao Chan");
        Assert.Equal(0, Tell(queued).status);
        Assert.Equal(0, Tell(server.Join("Lu Bu")).status);
        queued.Do(CS_LOGIC_CMD_JINGZHOU_APPLY);
    }

    [Fact]
    public void Whose_line_is_dead_when_he_is_called_goes_to_his_battle_when_he_is_back()
    {
        using var server = new TestServer();
        var hero = server.Join("LuBu", StagedHero.Veteran);
        Answer(hero, Match(server, hero), true);
        var heard = hero.LastHeard;
        server.Play(20);
        hero.Dispose();
        hero = new(server.Server, "LuBu", isReconnect: true, heard: heard) { Id = hero.Id };
        Enter(hero, hero.Heard(CS_LOGIC_CMD_JINGZHOU_START_PUSH).Single().jingzhouStartPush);
    }

    [Fact]
    public void Who_loses_his_line_while_he_waits_is_called_all_the_same_unless_the_battles_have_closed()
    {
        using var server = new TestServer();
        var hero = server.Join("LuBu", StagedHero.Veteran);
        hero.Do(CS_LOGIC_CMD_JINGZHOU_APPLY);
        ComeBack(TimeSpan.FromSeconds(20));
        server.Play(10);
        Answer(hero, hero.Heard(SC_LOGIC_CMD_JINGZHOU_MATCH_PUSH).Single().jingZhouMatchPush.room_id, true);
        ComeBack(TimeSpan.FromSeconds(1));
        Assert.Equal(1, Tell(hero).status);

        // Who signs in anew has signed up for nothing, whatever happens to his line later.
        hero.Dispose();
        hero = server.Join("LuBu");
        ComeBack(TimeSpan.FromSeconds(1));
        Assert.Equal(0, Tell(hero).status);

        hero.Do(CS_LOGIC_CMD_JINGZHOU_APPLY);
        ComeBack(TimeSpan.FromHours(16.5));
        Assert.Equal((0, 1), (Tell(hero).status, hero.Heard(CS_LOGIC_CMD_JINGZHOU_START_IGNORE_PUSH).Count));

        void ComeBack(TimeSpan away)
        {
            var heard = hero.LastHeard;
            hero.Dispose();
            server.Skip(away);
            hero = new(server.Server, "LuBu", isReconnect: true, heard: heard) { Id = hero.Id };
        }
    }

    /// <summary>Two whose guilds will meet: of four guilds, the best two are of one grade.</summary>
    private static Peer[] Rivals(TestServer server)
    {
        var players = Array.ConvertAll(["LuBu", "DiaoChan", "DongZhuo", "CaoCao"], name => server.Join(name, StagedHero.Veteran));
        players[0].Gm("rounds");
        server.Play(2);
        return Array.FindAll(players, player => player.Do(CS_LOGIC_CMD_GVG_STATUS).gvgStatus!.grade == 1);
    }

    private static SCJingZhouStartPush Begin(TestServer server, params Peer[] players)
    {
        var room = Match(server, players);
        Array.ForEach(players, player => Answer(player, room, true));
        server.Play(6);
        return players[0].Heard(CS_LOGIC_CMD_JINGZHOU_START_PUSH).Single().jingzhouStartPush;
    }

    private static int Match(TestServer server, params Peer[] players)
    {
        Array.ForEach(players, player => player.Do(CS_LOGIC_CMD_JINGZHOU_APPLY));
        server.Play(10);
        return players[0].Heard(SC_LOGIC_CMD_JINGZHOU_MATCH_PUSH)[^1].jingZhouMatchPush.room_id;
    }

    private static void Answer(Peer player, int room, bool isReady) =>
        player.Do(CS_LOGIC_CMD_JINGZHOU_READY_REQ, new() { jingZhouReadyReq = new() { room_id = room, is_ready = isReady } });

    private static void Enter(Peer player, SCJingZhouStartPush start) => player.Area.Do(CS_AREA_CMD_JINGZHOU_ENTER, new()
    {
        areaEnter = new() { aid = start.area_id, pos = new() { x = 17700, y = 17800, z = start.camp == 1 ? 26000 : 8400 } },
    });

    private static void LeaveCamp(Peer player) => player.Area.Do(CS_AREA_CMD_JINGZHOU_ADD_POINTS, new() { jingZhouAddPoints = new() { add_buff = true } });

    private static int PointsOf(Peer player) =>
        player.Do(CS_LOGIC_CMD_JINGZHOU_INFO).jingzhouPointUpdatePush.list.Single(entry => entry.rid == player.Id).point;

    private static SCJingzhouInfo Tell(Peer player) => player.Do(CS_LOGIC_CMD_JINGZHOU_INFO).jingZhouInfo;

    private static CS_ERRNO Take(Peer player, int gift, int type) =>
        player.Try(CS_LOGIC_CMD_JINGZHOU_PICK_REWARD_REQ, new() { jingZhouPickReward = new() { id = gift, type = type } });
}
