using static tarvo.CS_CMD;

namespace Server.Tests;

public sealed class TerraceTests
{
    private const int DragonScale = 414112, Casket = 414323, Hunt = 2;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whose_game_was_closed_in_the_fight_is_called_back_until_it_is_over(bool hasLeftBefore)
    {
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Veteran);
        hero.Enter();
        hero.Gm("terrace");
        var way = hero.Heard(SC_AREA_CMD_ENTER_NOTIFY).Single().areaEnterNotify;
        hero.Area.Do(CS_AREA_CMD_ACROSS_BOSS_ENTER, new() { areaEnter = new() { aid = way.pword_id, pos = way.pos } });
        if (hasLeftBefore)
        {
            hero.Enter();
        }
        hero.Dispose();
        Assert.Equal(!hasLeftBefore, server.Server.Run(world => world.AwaitsSomebody));
        server.Play(5);
        hero = server.Join("Lu Bu");
        hero.Enter();
        Assert.Equal(hasLeftBefore ? [] : [way.pword_id], hero.Heard(SC_AREA_CMD_ENTER_NOTIFY).ConvertAll(call => call.areaEnterNotify.pword_id));
        server.PlayOn();
        server.Play(1200);
        Assert.Equal(hasLeftBefore ? 0 : 1, hero.Heard(SC_LOGIC_CMD_ACROSS_PVP_STOP_NOTIFY).Count);
    }

    [Fact]
    public void Who_does_not_want_to_go_back_is_not_asked_again_but_can_go()
    {
        using var server = new TestServer();
        var (hero, other) = (Come("Lu Bu"), Come("Diao Chan"));
        hero.Dispose();
        other.Dispose();
        server.Play(5);
        hero = Return("Lu Bu");
        hero.Do(CS_LOGIC_CMD_ACROSS_BOSS_QUIT);
        Assert.Single(hero.Heard(SC_AREA_CMD_ENTER_NOTIFY));
        hero.Dispose();
        server.Play(5);
        hero = Return("Lu Bu");
        Assert.Empty(hero.Heard(SC_AREA_CMD_ENTER_NOTIFY));
        hero.Do(CS_LOGIC_CMD_ACROSS_BOSS_APPLY, new() { acrossBossApply = new() { id = 1 } });
        GoIn(hero);
        Assert.Single(Return("Diao Chan").Heard(SC_AREA_CMD_ENTER_NOTIFY));

        Peer Come(string name)
        {
            var player = server.Join(name, StagedHero.Veteran);
            player.Enter();
            player.Gm("terrace");
            GoIn(player);
            return player;
        }

        Peer Return(string name)
        {
            var player = server.Join(name);
            player.Enter();
            return player;
        }

        static void GoIn(Peer player)
        {
            var way = player.Heard(SC_AREA_CMD_ENTER_NOTIFY)[^1].areaEnterNotify;
            player.Area.Do(CS_AREA_CMD_ACROSS_BOSS_ENTER, new() { areaEnter = new() { aid = way.pword_id, pos = way.pos } });
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_fells_the_boss_of_all_servers_is_hunted_and_who_holds_out_gets_the_casket(bool holdsOut)
    {
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Veteran);
        hero.Gm("clock 11:00");
        Assert.Equal((0, 1), (Status().boss_status, Status().call_status));
        Assert.Equal(CS_ERRNO.ERRNO_MONSTER_NO_EXIST, hero.Try(CS_LOGIC_CMD_ACROSS_BOSS_APPLY, new() { acrossBossApply = new() { id = 1 } }));
        hero.Do(CS_LOGIC_CMD_ACROSS_BOSS_CALL, new() { acrossBossCall = new() { id = 1 } });
        Assert.Single(hero.Heard(SC_LOGIC_CMD_ACROSS_BOSS_START_PUSH));
        hero.Do(CS_LOGIC_CMD_ACROSS_BOSS_APPLY, new() { acrossBossApply = new() { id = 1 } });
        var way = hero.Heard(SC_AREA_CMD_ENTER_NOTIFY)[^1].areaEnterNotify;
        // As his client does after a lost line.
        hero.Do(CS_LOGIC_CMD_ACROSS_BOSS_QUIT);
        Assert.Equal(way.pword_id, hero.Heard(SC_AREA_CMD_ENTER_NOTIFY).Single().areaEnterNotify.pword_id);
        var boss = hero.Area.Do(CS_AREA_CMD_ACROSS_BOSS_ENTER, new() { areaEnter = new() { aid = way.pword_id, pos = way.pos } }).AImonsterList.info.Single();

        server.Play(40);
        Assert.InRange(Status().hp, 0.1f, 0.95f);
        var (scales, caskets) = (hero.Count(DragonScale), hero.Count(Casket));
        Strike(hero, [boss.seq], boss.info.hp);
        Assert.Equal((0, hero.Id, hero.Id), (Status().boss_status, Status().last_kill.rid, Status().max_dmg.rid));
        Assert.Equal([hero.Id], hero.Heard(SC_LOGIC_CMD_ACROSS_BOSS_REFRESH_BUFF)[^1].acrossBossBuffPush.rids);
        Assert.Equal(Hunt, hero.Heard(SC_LOGIC_CMD_ACROSS_BOSS_INFO_PUSH)[^1].acrossBossInfoPush.type);
        Assert.True(hero.Count(DragonScale) > scales);
        var hunters = hero.With(role => role.World.Get<Places>().VisitorOf(role)!.Room.Visitors.ConvertAll(visitor => visitor.Role.Id));
        Assert.Equal(8, hunters.Count);
        for (var second = 0; second < 47; second++)
        {
            if (holdsOut)
            {
                Strike(hero, [.. hunters.Where(id => id != hero.Id)], 10_000_000);
            }
            else if (second == 0)
            {
                hero.Gm("die");
            }
            server.Play(1);
        }
        Assert.Equal(0, hero.Heard(SC_LOGIC_CMD_ACROSS_BOSS_INFO_PUSH)[^1].acrossBossInfoPush.type);
        Assert.Single(hero.Heard(SC_LOGIC_CMD_ACROSS_BOSS_BE_KILLED));
        Assert.Equal(holdsOut ? 1 : 0, hero.Count(Casket) - caskets);
        hero.Do(CS_LOGIC_CMD_ACROSS_BOSS_QUIT);
        Assert.Equal(112, hero.Heard(SC_AREA_CMD_ENTER_NOTIFY)[^1].areaEnterNotify.aid);
        Assert.Equal(1, hero.With(role => role.Zone.Online.Count()));

        AcrossBossStatus Status() => hero.Do(CS_LOGIC_CMD_ACROSS_BOSS_STATUS).acrossBossStatus.list.Single();
    }

    [Fact]
    public void Who_calls_the_boss_again_gets_less_but_at_his_hours_he_pays_the_whole_reward_each_time()
    {
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Veteran);
        Assert.Equal([(true, 1), (false, 0), (true, 1), (true, 1)], ((string[])["11:00", "12:00", "14:01", "17:01"]).Select(Meet));
        // Who holds out into a new day has had nothing of that day's yet.
        hero.Gm("clock 1d");
        hero.Gm("clock 4:59");
        Assert.Equal([(true, 1), (true, 1), (false, 0)], ((string[])["30s", "6:00", "7:00"]).Select(Meet));

        (bool HasScale, long Caskets) Meet(string time)
        {
            hero.Gm($"clock {time}");
            hero.Gm("terrace");
            var way = hero.Heard(SC_AREA_CMD_ENTER_NOTIFY)[^1].areaEnterNotify;
            var boss = hero.Area.Do(CS_AREA_CMD_ACROSS_BOSS_ENTER, new() { areaEnter = new() { aid = way.pword_id, pos = way.pos } }).AImonsterList.info.Single();
            var (scales, caskets) = (hero.Count(DragonScale), hero.Count(Casket));
            Strike(hero, [boss.seq], boss.info.hp);
            var hunters = hero.With(role => role.World.Get<Places>().VisitorOf(role)!.Room.Visitors.ConvertAll(visitor => visitor.Role.Id));
            for (var second = 0; second < 47; second++)
            {
                Strike(hero, [.. hunters.Where(id => id != hero.Id)], 10_000_000);
                server.Play(1);
            }
            hero.Do(CS_LOGIC_CMD_ACROSS_BOSS_QUIT);
            return (hero.Count(DragonScale) > scales, hero.Count(Casket) - caskets);
        }
    }

    private static void Strike(Peer hero, long[] targets, long harm)
    {
        AttackItemInfo item = new() { skill = new() { id = 1, step = 1 } };
        item.damages.AddRange(targets.Select(target => new DamageInfo { targetRid = target, hpChanged = harm }));
        hero.Area.Do(CS_AREA_CMD_NORMAL_ATTACK_DAMAGE,
            new() { normalAttackDamage = new() { attackInfo = { new() { attackerID = hero.Id, attackItems = { item } } } } });
    }
}
