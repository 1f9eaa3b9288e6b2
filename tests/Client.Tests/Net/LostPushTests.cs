using Server;

namespace Client.Tests;

/// <summary>What the server pushes about goods, levels and places reaches the real client, also over a line that breaks.</summary>
public sealed class LostPushTests(ClientFixture client) : TownTests(client)
{
    private const int WelcomeGift = 414900, Ore = 414101;

    [Fact]
    public void Gift_opened_into_a_cut_line_is_there_once()
    {
        Enter("new");
        Until(() => AwardItemSys.Instance.GetOwnAwardItemNum(WelcomeGift) == 1);
        _world.LogicPlug.FromServer = _ => null;
        AwardItemSys.Instance.SendOpenPackage(WelcomeGift);
        Until(() => _world.Server.Run(world => world.Online[0].Count(Ore)) == 9);
        _world.LogicPlug.Repair();
        Until(() => PackSys.Instance.GetSPItemCountByID(Ore) > 0 && AwardItemSys.Instance.GetOwnAwardItemNum(WelcomeGift) == 0);
        _client.Frames(60);
        Assert.Equal((9, 9), (PackSys.Instance.GetSPItemCountByID(Ore), _world.Server.Run(world => world.Online[0].Count(Ore))));
    }

    /// <summary>One whisper meets the dead line, the other finds him away.</summary>
    [Fact]
    public void News_that_find_the_line_down_come_once()
    {
        _world.Server.Stage(StagedHero.Adept, "adept");
        Enter("veteran");
        var (letters, id) = (CEmailSys.Instance.getEmailCount(), CAccMgr.Instance.RID);
        using Peer friend = new(_world.Server, "adept");
        _world.LogicPlug.FromServer = _ => null;
        Whisper("one");
        Until(() => !CNetSys.Instance.CheckConnected());
        Whisper("two");
        _world.Server.Run(world => world.Get<Mail>().Send(world.Find(id)!, 433003, []));
        _world.LogicPlug.Repair();
        Until(() => Whispers().Length == 2);
        _client.Frames(60);
        Assert.Equal(["one", "two"], Whispers());
        Assert.Equal(letters + 1, CEmailSys.Instance.getEmailCount());

        void Whisper(string words) => Assert.Equal(0, friend.Ask(
            CS_CMD.CS_LOGIC_CMD_CHAT_TALK, new() { chatTalk = new() { target = (int)ChatTargetType.Private, type = 1, msg = words, rid = id } }).head!.errno);

        static string[] Whispers() =>
            [.. CChatSys.Instance.GetPrivateChatRoleIDList().SelectMany(CChatSys.Instance.GetPrivateChatListByRoleID).Select(line => line.m_content)];
    }

    /// <summary>Who lives in the fields is still there, and speaks as before.</summary>
    [Fact]
    public void Who_has_gone_while_the_line_was_down_is_no_ghost()
    {
        Enter("adept");
        Until(() => MapMgr.Instance.CanSendMapReq);
        Gm("map 113");
        Until(() => MapMgr.Instance.CurrentMapID == 113 && IsInTown);
        var (room, boss) = _world.Server.Run(world =>
        {
            var place = world.Get<Places>().VisitorOf(world.Online[0])!.Room;
            return (place, world.Get<Troops>().Call(place, 5, 1, [(world.Tables.All<ResWildBoss>()[0].monsterID, Hero!.viewComponent.position)]).Single().Seq);
        });
        Until(() => IsThere(boss) && Monsters().Length > 1);
        var home = Monsters().Except([boss]);
        _world.AreaPlug.FromClient = _ => null;
        _world.AreaPlug.Pull();
        _world.Server.Run(_ => Troops.Dismiss(room));
        _world.AreaPlug.Repair();
        Until(() => !IsThere(boss));
        Assert.All(home, seq => Assert.True(IsThere(seq)));

        static bool IsThere(long seq) => ActorManager.Instance.GetActorByID(seq) != null;
        static long[] Monsters() => [.. ActorManager.Instance.GetActorByType(ActorManager.NPCType)!
            .Where(actor => ((SceneActor)actor).attributeComponent.m_createMonsterData?.IsServers == true).Select(actor => actor.m_SerialID)];
    }

    [Theory]
    [InlineData("teamdungeon 418401", 418401)]
    [InlineData("terrace", 436702)]
    public void Whose_line_breaks_in_a_fight_with_others_is_back_in_it_at_once(string order, int map)
    {
        Enter("veteran");
        Until(() => MapMgr.Instance.CanSendMapReq);
        Gm(order);
        Until(IsThere);
        _world.AreaPlug.Pull();
        Until(() => !IsThere());
        Until(IsThere);
        Assert.Equal(map, MapMgr.Instance.CurrentMapID);

        bool IsThere() => MapMgr.Instance is { m_ChangeMapEnd: true } maps && maps.CurrentMapID == map && Hero is { m_IsActive: true }
            && _world.Server.Run(world => world.Get<Places>().VisitorOf(world.Online[0])?.Room.Map.ID) == map;
    }

    /// <summary>The answer to his wish has come, but not the news that he rises.</summary>
    [Fact]
    public void Who_rose_while_the_line_was_down_has_fallen_once()
    {
        Enter("adept");
        var before = GameState.GetLevelStateType();
        Gm("die");
        Until(() => GameState.GetLevelStateType() == GameState.ELevelStateType.Level_PlayerDie);
        _world.AreaPlug.FromServer = _ => null;
        ReviveSys.Instance.MoneyRevive();
        Until(() => GameState.GetLevelStateType() == before);
        Assert.Equal(ActorStateType.Dead, Hero!.StateType);
        _world.AreaPlug.Pull();
        _world.AreaPlug.Repair();
        Until(() => Hero!.StateType == ActorStateType.Idle);
        Assert.Equal(before, GameState.GetLevelStateType());
    }

    /// <summary>The map describes him as he lay, and only then tells that he rises.</summary>
    [Fact]
    public void Who_rises_while_he_comes_back_to_the_map_is_offered_no_other_way_up()
    {
        Enter("adept");
        var before = GameState.GetLevelStateType();
        Gm("die");
        Until(() => Showing("btn_lose_1") != null);
        _world.AreaPlug.Delay = static () => 0.5;
        MapMgr.Instance.ReEnterMap(null);
        _client.Frames(5, 0.05);
        ReviveSys.Instance.ReviveInSafeZone();
        _client.Frames(60, 0.05);
        Assert.Equal((ActorStateType.Idle, before), (Hero!.StateType, GameState.GetLevelStateType()));
        Assert.Null(Showing("btn_lose_1"));
    }

    /// <summary>What the map told of before, and what it tells as he comes back, arrive together.</summary>
    [Fact]
    public void Power_that_grows_while_he_is_nowhere_is_the_one_that_counts()
    {
        Enter("adept");
        var arrival = _client.Time.Now.AddSeconds(2);
        _world.AreaPlug.Delay = () => Math.Max(0, (arrival - _client.Time.Now).TotalSeconds);
        Gm("level 31");
        _world.Server.Run(world => world.Get<Server.Places>().Quit(world.Find(CAccMgr.Instance.RID)!));
        Gm("level 32");
        var power = CombatSys.Instance.GetNetCombatValue();
        MapMgr.Instance.ReEnterMap(null);
        _client.Frames(60, 0.05);
        Assert.Equal(power, CombatSys.Instance.GetNetCombatValue());
    }

    [Fact]
    public void Commands_change_level_power_map_and_clock()
    {
        Enter("new");
        Gm("level 12");
        var fight = _world.Server.Run(world => world.Online[0].Attributes.Fight);
        Until(() => CAccMgr.Instance.Level == 12 && ActorManager.Instance.GetHeroActor()?.attributeComponent.scenePlayerData?.m_fight == fight);
        // The client asks for a map once a second at the most.
        Until(() => MapMgr.Instance.CanSendMapReq);
        Gm("map 113");
        Until(() => MapMgr.Instance.CurrentMapID == 113 && IsInTown);
        Gm("clock 3d");
        Until(() => Math.Abs(TimerSys.Instance.GetCurrentDateTime() - _world.Server.Run(world => world.Now)) < 2);
    }
}
