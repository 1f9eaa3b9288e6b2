namespace Server.Tests;

public sealed class DungeonTests : IDisposable
{
    private const int Outpost = 1010201, Overlord = 1011301, Boss = 418101;

    private readonly TestServer _server = new();
    private readonly Peer _player;

    public DungeonTests() => _player = _server.Join("Lu Bu", StagedHero.Adept);

    public void Dispose() => _server.Dispose();

    [Fact]
    public void A_dungeon_pays_once_and_only_after_its_start()
    {
        Assert.Equal(CS_ERRNO.ERRNO_PWORLD_FINISH_CHECK_FAILED, Finish(Boss));
        var (gold, stamina) = (_player.Count(Items.Gold), _player.Count(Items.Stamina));
        var drops = _player.Do(CS_CMD.CS_LOGIC_CMD_PWORLD_START, StartOf(Outpost)).pworldStartRsp!.mapDropItem;
        Assert.Equal(stamina, _player.Count(Items.Stamina));
        Assert.Equal(CS_ERRNO.ERRNO_PWORLD_FINISH_CHECK_FAILED, Finish(418110));
        Assert.Equal(CS_ERRNO.ERRNO_PWORLD_FINISH_CHECK_FAILED, Finish([.. Enumerable.Repeat(Boss, 5)]));

        Assert.Equal(CS_ERRNO.ERRNO_PWORLD_FINISH_CHECK_FAILED, Finish(Boss));
        _server.Skip(TimeSpan.FromSeconds(15));
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Finish(Boss));
        Assert.Equal(CS_ERRNO.ERRNO_PWORLD_FINISH_CHECK_FAILED, Finish(Boss));
        Assert.Equal(gold + drops.Single(drop => drop.id == Items.Gold).num, _player.Count(Items.Gold));
        Assert.Equal(stamina - 6, _player.Count(Items.Stamina));
    }

    /// <summary>Who follows the story would leave them closed. Gear for generals may find its armoury full, and waits in its crate.</summary>
    [Fact]
    public void Surprise_bags_that_always_fall_are_opened_on_the_way()
    {
        const int Ambush = 1010601, Crate = 425012, BrocadeBag = 414314, InTime = 4;
        var row = _player.With(role => role.World.Tables.Find<ValueDrop>(Ambush)!);
        var bags = _player.With(role => row.items.Where(line => line.weight == 0)
            .Select(line => role.World.Tables.Find<ResItem>(line.id)).OfType<ResItem>().Where(item => item.type == (int)Client.ITEM_TYPE.TYPE_RandomBag).ToList());
        Assert.NotEmpty(bags);
        var drops = _player.Do(CS_CMD.CS_LOGIC_CMD_PWORLD_START, StartOf(Ambush)).pworldStartRsp!.mapDropItem;
        Assert.Equal([Crate], bags.Select(bag => bag.ID).Intersect(drops.Select(drop => drop.id)));
        Assert.All(bags.Where(bag => bag.ID != Crate), bag => Assert.Contains(
            drops, drop => _player.With(role => role.World.Tables.Find<ValueDrop>(bag.attr[0])!.items.Exists(line => line.id == drop.id))));

        // So is the bag that a star pays.
        _server.Skip(TimeSpan.FromSeconds(60));
        var stars = _player.Do(CS_CMD.CS_LOGIC_CMD_PWORLD_FINISH, new() { pworldFinishReq = new() { mapID = Ambush, status = 1 } }).pworldFinishRsp!.starCond;
        var prize = Assert.Single(stars, star => star.typeID == InTime).items!.id;
        Assert.Contains(prize, _player.With(role => role.World.Tables.Find<ValueDrop>(BrocadeBag)!.items.ConvertAll(line => line.id)));
    }

    [Fact]
    public void Who_got_up_by_his_own_strength_has_won_all_the_same()
    {
        const int ByStrength = 2;
        _player.With(role => role.Take(Items.Stamina, role.Count(Items.Stamina) - 6));
        _player.Do(CS_CMD.CS_LOGIC_CMD_PWORLD_START, StartOf(Outpost));
        _player.Do(CS_CMD.CS_LOGIC_CMD_REVIVE, new() { reviveReq = new() { revivetype = ByStrength, maptype = 5 } });
        _server.Skip(TimeSpan.FromSeconds(15));
        Assert.Equal((1, CS_ERRNO.COMMON_SUCCESS), ((int)_player.Count(Items.Stamina), Finish(Boss)));
        Assert.Equal(0, _player.Count(Items.Stamina));
    }

    [Fact]
    public void A_challenged_boss_knows_who_is_in_the_challengers_team()
    {
        const int Fields = 113;
        _player.Gm("boss 2");
        _player.Enter(Fields);
        var boss = _player.With(role => Troops.Of(role.World.Get<Places>().Shared(role.Zone, Fields)).Find(monster => monster.Wild?.type == WildBosses.Owned)!);
        _player.Area.Do(CS_CMD.CS_AREA_CMD_AIMONSTER_SNATCH_ASCRIPTION, new() { AImonsterSnatchAscription = new() { seq = boss.Seq } });
        var team = _player.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, minLv = 1, maxLv = 100 } })
            .teamPVECreate.teamInfo.teamID;
        _server.Play(0.3);
        _player.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT);
        _server.Play(0.3);
        Assert.Equal([0, team, 0], _player.Area.Heard(CS_CMD.SC_AREA_CMD_AIMONSTER_ASCRIPTION_CHANGE).Select(push => push.ascriptionChange.owner.team_id));
    }

    [Fact]
    public void Nobody_is_warned_of_a_boss_who_stands_there_already()
    {
        Assert.All([1, 2, 3], boss => _player.Gm($"boss {boss}"));
        _server.Skip(TimeSpan.FromHours(1));
        Assert.Empty(_player.Heard(CS_CMD.SC_LOGIC_CMD_WILD_BOSS_PRE_REFRESH));
    }

    [Fact]
    public void Who_comes_as_a_boss_walks_is_told_where_it_goes()
    {
        const int Fields = 113;
        _player.Gm("boss 1");
        _player.Enter(Fields, 5000, -4800);
        _server.Play(2.5);
        var friend = _server.Join("Zhang Fei", StagedHero.Adept);
        var boss = friend.Area.Do(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = Fields, pos = new() } }).AImonsterList.info.Single();
        Assert.InRange(boss.AImonsterMove.path[0].x, boss.info.pos.x + 100, 5300);
    }

    [Fact]
    public void Who_comes_back_to_a_team_dungeon_that_has_gone_is_sent_home()
    {
        _player.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT_PWORLD);
        Assert.Equal(112, Assert.Single(_player.Heard(CS_CMD.SC_AREA_CMD_ENTER_NOTIFY)).areaEnterNotify.aid);
    }

    [Theory]
    [InlineData("is asked whether to go back", true)]
    [InlineData("says no to that", false)]
    [InlineData("walks away", false)]
    public void Who_is_not_there_when_the_others_win_is_paid_unless_he_has_deserted_them(string friendDoes, bool isPaid)
    {
        const int Dungeon = 418401, Home = 112;
        var friend = _server.Join("Zhang Fei", StagedHero.Adept);
        _player.Enter(Home);
        friend.Enter(Home);
        _player.With(role => role.World.Get<TeamDungeons>().Start([role, role.World.Find(friend.Id)!], Dungeon));
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, GoIn(_player));
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, GoIn(friend));
        if (friendDoes != "walks away")
        {
            friend.Dispose();
            friend = _server.Join("Zhang Fei");
        }
        friend.Enter(Home);
        Assert.Equal(friendDoes == "walks away" ? 0 : 1, friend.Heard(CS_CMD.SC_AREA_CMD_ENTER_NOTIFY).Count);
        if (friendDoes == "says no to that")
        {
            friend.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT_PWORLD);
        }
        Assert.Equal(!isPaid, _player.Heard(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_UPDATE_MEMBER).Exists(news => news.teamPVEUpdateaMember is { key: "left" } left && left.rid == friend.Id));
        var gold = friend.Count(Items.Gold);
        for (var i = 0; i < 60 && _player.Heard(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_END).Count == 0; i++)
        {
            _server.Play(1);
            _player.With(role => Troops.Of(role.World.Get<Places>().Require(role).Room).ToList().ForEach(monster => monster.SetHealth(role.World, 0, role.Id)));
        }
        Assert.Equal(gold + (isPaid ? 3000 : 0), friend.Count(Items.Gold));
        Assert.Equal(CS_ERRNO.ERRNO_MAPFILE, GoIn(friend));

        static CS_ERRNO GoIn(Peer peer)
        {
            var place = peer.Heard(CS_CMD.SC_AREA_CMD_ENTER_NOTIFY) is [.., var order] ? order.areaEnterNotify.pos : new();
            return peer.Area.Try(CS_CMD.CS_AREA_CMD_TPWORLD_ENTER, new() { areaEnter = new() { aid = Dungeon, pos = place } });
        }
    }

    [Fact]
    public void A_victory_tells_the_experience_that_the_hero_gets_for_his_level()
    {
        const int Ambush = 1010601, Usual = 32960;
        _server.Join("Huang Zhong", StagedHero.Veteran);
        var novice = _server.Join("A Dou");
        novice.Gm("level 28");
        var told = Win(Items.Experience);
        Assert.Equal(novice.With(role => role.Get<Hero>().Experience), told);
        Assert.True(told > Usual);
        // Half of it came with the first star.
        Assert.InRange(Win(Items.Experience), told * 0.4, told * 0.6);

        // Behind nobody, and with nothing left to learn, he gets gold for it.
        novice.Gm("level 100");
        var gold = novice.Count(Items.Gold);
        told = Win(Items.Gold);
        Assert.Equal(novice.Count(Items.Gold) - gold, told);
        Assert.True(told > Usual);

        int Win(int id)
        {
            novice.Do(CS_CMD.CS_LOGIC_CMD_PWORLD_START, StartOf(Ambush));
            _server.Skip(TimeSpan.FromSeconds(60));
            var answer = novice.Do(CS_CMD.CS_LOGIC_CMD_PWORLD_FINISH, new() { pworldFinishReq = new() { mapID = Ambush, status = 1 } }).pworldFinishRsp!;
            return (id == Items.Experience ? answer.exp : 0)
                + answer.mapDropItem.Concat(answer.starCond.Select(star => star.items).OfType<CSItem>()).Where(item => item.id == id).Sum(item => item.num);
        }
    }

    [Fact]
    public void What_is_not_open_yet_or_was_given_up_is_refused()
    {
        Assert.Equal(CS_ERRNO.ERRNO_LEVEL_LESS, _player.Try(CS_CMD.CS_LOGIC_CMD_PWORLD_START, StartOf(Overlord)));
        Assert.Equal(CS_ERRNO.ERRNO_GUOGUANZHANJIANG_IDX_NOT_CONSECUTIVE, _player.Try(CS_CMD.CS_LOGIC_CMD_PWORLD_START, StartOf(4, 15)));
        Assert.Equal(CS_ERRNO.ERROR_MYSTERY_NOT_REACH_LAYER, _player.Try(CS_CMD.CS_LOGIC_CMD_PWORLD_START, StartOf(418303, 23)));
        Assert.Equal(CS_ERRNO.ERRNOR_TOWER_LAYER_ERROR, _player.Try(CS_CMD.CS_LOGIC_CMD_TOWER_START, new() { towerStartReq = new() { layer = 8 } }));
        _player.Do(CS_CMD.CS_LOGIC_CMD_PWORLD_START, StartOf(Outpost));
        _player.Do(CS_CMD.CS_LOGIC_CMD_PWORLD_QUIT, new());
        Assert.Equal(CS_ERRNO.ERRNO_PWORLD_FINISH_CHECK_FAILED, Finish(Boss));
        // The prize of a trial that he has already found at home is not doubled.
        Assert.Equal(CS_ERRNO.ERRNO_TASK_TIME_OVER,
            _player.Try(CS_CMD.CS_LOGIC_CMD_TRIAL_GET_PWORLD_REWARD, new() { trialFinishReward = new() { is_double = 1 } }));
    }

    [Fact]
    public void A_floor_pays_only_the_first_time()
    {
        var gold = _player.Count(Items.Gold);
        for (var i = 0; i < 2; i++)
        {
            _player.Do(CS_CMD.CS_LOGIC_CMD_TOWER_START, new() { towerStartReq = new() { layer = 7 } });
            _player.Do(CS_CMD.CS_LOGIC_CMD_TOWER_FINISH, new() { towerFinishReq = new() { layer = 7, status = 1 } });
            Assert.Equal(gold + 2200, _player.Count(Items.Gold));
        }
    }

    private static CSPackageBody StartOf(int level, int kind = 5) => new() { pworldStartReq = new() { mapID = level, mapType = kind } };

    private CS_ERRNO Finish(params int[] kills)
    {
        CSPworldFinishReq report = new() { mapID = Outpost, status = 1, hp = 100 };
        report.killMonsterIDs.AddRange(kills);
        return _player.Try(CS_CMD.CS_LOGIC_CMD_PWORLD_FINISH, new() { pworldFinishReq = report });
    }
}
