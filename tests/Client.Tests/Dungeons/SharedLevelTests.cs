namespace Client.Tests;

/// <summary>Levels that the server runs. The hero's blows are reported as his client would report them.</summary>
public sealed class SharedLevelTests(ClientFixture client) : TownTests(client)
{
    [Fact]
    public void The_notice_of_a_wild_boss_goes_as_he_falls()
    {
        Enter("veteran");
        Gm("boss 1");
        Until(() => Notices() == 1);
        Until(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(113, new(36, 0, -40), default, null, default, 0);
        Until(() => Boss() != null);
        Boss()!.Die(null);
        Until(() => Notices() == 0);

        static int Notices() => NoticeSys.Instance.GetNoticeNumByType(NoticeType.WildBossBorn);
        static SceneActor? Boss() => SceneSys.Instance.GetAllActors().FirstOrDefault(actor => actor.attributeComponent.m_createMonsterData?.m_WildBossType > 0);
    }

    [Theory]
    [InlineData(418401, "btn_fuben_OK")]
    [InlineData(418404, "sureBtn")]
    [InlineData(418405, "sureBtn")]
    public void The_waves_come_at_the_hero_and_their_end_pays(int dungeon, string button)
    {
        Arrive();
        var gold = PackSys.Instance.GetMoney();
        Gm($"teamdungeon {dungeon}");
        Until(() => MapMgr.Instance.isOnlineleFuben() && Hero != null);
        Until(() => SceneSys.Instance.GetEnemys(Hero!).Count > 0);
        Until(() => dungeon == 418401 || TextOf(dungeon == 418404 ? "qianrenzhan/kills" : "shilian/kills") == "0");
        Until(() => SceneSys.Instance.GetEnemys(Hero!)
            .Exists(monster => System.Numerics.Vector3.Distance(monster.viewComponent.position, Hero!.viewComponent.position) < 3));
        var leaders = 0;
        Until(() => Count() && StrikeAll() && Showing("victory/" + button) != null | Showing("winPanel/" + button) != null, 400);
        Assert.Equal(dungeon == 418401, leaders > 0);
        Settle();
        Press(button);
        Until(() => MapMgr.Instance.IsInMainCity() && IsInTown, 60);
        Assert.Equal(gold + dungeon switch { 418401 => 3000, 418405 => 9000, _ => 0 }, PackSys.Instance.GetMoney());
        if (dungeon == 418405)
        {
            TakeTheLastBox();
        }

        // Those who leave all the loot are larger than their men, and talk.
        bool Count() => (leaders += SceneSys.Instance.GetEnemys(Hero).Count(enemy => enemy is
        {
            attributeComponent: { creatureData: MonsterData { m_isLastBoss: true }, m_createMonsterData: { m_willChat: true, m_Scale.X: > 1.2f } },
        })) >= 0;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_gives_up_a_trial_or_vanishes_is_paid_for_those_whom_he_has_beaten(bool vanishes)
    {
        Arrive();
        var gold = PackSys.Instance.GetMoney();
        Gm("teamdungeon 418405");
        Until(() => MapMgr.Instance.isOnlineleFuben() && Hero != null && SceneSys.Instance.GetEnemys(Hero).Count > 0);
        Until(() => StrikeAll() && OnlineFuBenSys.Instance.m_shilianKillNum >= 10, 60);
        if (vanishes)
        {
            SignOut();
            EnterAgain("veteran");
        }
        else
        {
            WrapSys.QuitFuben();
        }
        Until(() => MapMgr.Instance.IsInMainCity() && IsInTown, 60);
        Until(() => PackSys.Instance.GetMoney() >= gold + 1000, vanishes ? 130 : 2);
    }

    [Fact]
    public void Who_closes_the_game_before_the_prize_of_his_trial_finds_it_at_home()
    {
        Arrive();
        var gold = PackSys.Instance.GetMoney();
        Gm("teamdungeon 418405");
        Until(() => MapMgr.Instance.isOnlineleFuben() && Hero != null && SceneSys.Instance.GetEnemys(Hero).Count > 0);
        Until(() => StrikeAll() && Showing("winPanel/sureBtn") != null, 400);
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown);
        Until(() => PackSys.Instance.GetMoney() == gold + 9000, 3);
    }

    [Theory]
    [InlineData("a dungeon")]
    [InlineData("a match")]
    public void Whose_game_was_closed_in_a_fight_can_go_back_to_it(string fight)
    {
        Arrive();
        if (fight == "a match")
        {
            Open(TarvoWindowEnum.zhengba_ui_window);
            Press("one/btn_look");
        }
        else
        {
            Gm("teamdungeon 418405");
        }
        Until(() => MapMgr.Instance is { m_ChangeMapEnd: true } maps && !maps.IsInMainCity() && Hero != null && HandleLoadingWindow.m_loadingOver);
        var map = MapMgr.Instance.CurrentMapID;
        if (fight == "a dungeon")
        {
            Until(() => StrikeAll() && OnlineFuBenSys.Instance.m_shilianKillNum >= 10, 60);
        }
        var kills = OnlineFuBenSys.Instance.m_shilianKillNum;
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown);
        Until(() => Showing("error_ui_window") != null || Showing("YesBtn") != null);
        Press("YesBtn");
        Until(() => MapMgr.Instance.CurrentMapID == map && Hero != null && HandleLoadingWindow.m_loadingOver);
        Until(() => fight == "a match" || (OnlineFuBenSys.Instance.m_shilianKillNum == kills && TextOf("lianzhanLabel/number") == $"{kills}"), 2);
    }

    [Theory]
    [InlineData("teamdungeon 418401")]
    [InlineData("teamdungeon 418405")]
    [InlineData("terrace")]
    [InlineData("match")]
    public void Who_has_fallen_and_closes_his_game_gets_up_once_he_is_back_in_the_fight(string fight)
    {
        Arrive();
        if (fight == "match")
        {
            Open(TarvoWindowEnum.zhengba_ui_window);
            Press("one/btn_look");
        }
        else
        {
            Gm(fight);
        }
        Until(IsThere);
        Gm("die");
        Until(() => Showing("btn_lose_1") != null);
        Settle();
        var ways = Ways();
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown && Showing("YesBtn") != null);
        Assert.NotEqual(ActorStateType.Dead, Hero!.StateType);
        Press("YesBtn");
        Until(IsThere);
        Until(() => Hero!.StateType == ActorStateType.Dead && Showing("btn_lose_1") != null, 5);
        Settle();
        Assert.Equal(ways, Ways());
        Press("btn_lose_1");
        Until(() => Hero is { StateType: not ActorStateType.Dead, attributeComponent.HPRatio: 1 });

        static bool IsThere() => MapMgr.Instance is { m_ChangeMapEnd: true } maps && !maps.IsInMainCity() && Hero != null && HandleLoadingWindow.m_loadingOver;
        static int Ways() => Enumerable.Range(1, 3).Count(number => Showing($"btn_lose_{number}") != null);
    }

    [Fact]
    public void The_question_whether_he_goes_back_ends_with_the_dungeon()
    {
        Arrive();
        Gm("teamdungeon 418405");
        Until(() => MapMgr.Instance is { m_ChangeMapEnd: true } maps && !maps.IsInMainCity() && Hero != null && HandleLoadingWindow.m_loadingOver);
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown && Showing("YesBtn") != null);
        // Nobody is there, and after two minutes it has gone.
        Until(() => !HandleErrorWindow.m_isOpen, 130);
    }

    [Fact]
    public void A_wild_boss_is_announced_and_his_fall_pays()
    {
        const int Boss = 418102;
        Arrive();
        NoticeSys.Instance.ClearNoticeByType(NoticeType.RedPacket);
        Gm("boss 1");
        Open(TarvoWindowEnum.notice_ui_window, 1);
        Assert.Equal("One-Eyed Du was seen near Xinye Fields!", TextOf("msg"));
        Press("btn_reject");
        Gm("map 113");
        Until(() => MapMgr.Instance.CurrentMapID == 113 && IsInTown && SceneSys.Instance.GetAllActors()
            .Any(monster => monster.attributeComponent.creatureData is MonsterData { m_ID: Boss }));
        EventSys.Instance.AddEvent(Event.DORNIK2_PlayerGotoPos, new SceneNavRequest(new(36, 0, -48), null, 6, SceneNavType.Manual));
        // From afar he comes into sight and goes again, and blows don't count.
        Until(() => SceneSys.Instance.GetEnemys(Hero).Exists(enemy =>
            enemy.attributeComponent.creatureData is MonsterData { m_ID: Boss } && enemy.viewComponent.GetDistanceToView(Hero!.viewComponent, 0) < 8), 60);
        var (gold, boss, place) = (PackSys.Instance.GetMoney(),
            SceneSys.Instance.GetEnemys(Hero).First(enemy => enemy.attributeComponent.creatureData is MonsterData { m_ID: Boss }),
            Hero!.viewComponent.position);
        Hero.m_ActorCommandComponent.SendCommand(new SendDamageEvent { m_AttackerActor = Hero, m_AttackedActor = boss, m_DamageValue = 1 });
        Hero.viewComponent.position = place with { X = place.X - 45 };
        Until(() => !boss.mIsInSight);
        Settle();
        Assert.NotNull(Showing("miniZoneMap"));
        Hero.viewComponent.position = place;
        Until(() => Showing("miniZoneMap") == null, 3);
        Until(() => StrikeAll() && !SceneSys.Instance.GetEnemys(Hero).Exists(enemy => enemy.attributeComponent.creatureData is MonsterData { m_ID: Boss }));
        Until(() => PackSys.Instance.GetMoney() > gold, 2);
        Assert.Equal(5000, PackSys.Instance.GetMoney() - gold);
    }

    [Fact]
    public void A_boss_of_the_server_burns_and_can_be_frozen_only_while_he_has_collapsed()
    {
        const int Boss = 418102, Burning = 416002, Frozen = 416004;
        Arrive();
        Gm("boss 1");
        Gm("map 113");
        Until(() => MapMgr.Instance.CurrentMapID == 113 && IsInTown && SceneSys.Instance.GetAllActors().Any(IsBoss));
        EventSys.Instance.AddEvent(Event.DORNIK2_PlayerGotoPos, new SceneNavRequest(new(36, 0, -48), null, 6, SceneNavType.Manual));
        Until(() => SceneSys.Instance.GetEnemys(Hero).Exists(enemy => IsBoss(enemy) && enemy.viewComponent.GetDistanceToView(Hero!.viewComponent, 0) < 8), 60);
        var boss = SceneSys.Instance.GetEnemys(Hero).First(IsBoss);
        var (state, data) = (boss.attributeComponent, (MonsterData)boss.attributeComponent.creatureData);

        Strike(Frozen, 1);
        Assert.Equal((false, DamageStateType.CGS_None, (int)data.m_maxPABodyValue - 1),
            (state.isInCollapse, state.m_damageState, (int)data.m_currentPABodyValue));
        Strike(Burning, 0);
        var health = data.m_currentHP;
        Until(() => data.m_currentHP < health, 2);
        Strike(Frozen, data.m_maxPABodyValue);
        Assert.Equal((true, DamageStateType.CGS_Frozen), (state.isInCollapse, state.m_damageState));
        Until(() => !state.isInCollapse && state.m_damageState == DamageStateType.CGS_None, 11);
        Assert.Equal(data.m_maxPABodyValue, data.m_currentPABodyValue, 1f);

        static bool IsBoss(SceneActor actor) => actor.attributeComponent.creatureData is MonsterData { m_ID: Boss };

        void Strike(int buff, float body)
        {
            var hit = TableLoader.Instance.All<tarvo_resource.ResDamage>().First(row => row.Buff is [var only] && only.id == buff);
            Hero!.m_ActorCommandComponent.SendCommand(
                new SendDamageEvent { m_AttackerActor = Hero, m_AttackedActor = boss, m_DamageValue = 1, m_SkillStep = hit.ID, m_PaBodyValue = body });
            Settle();
        }
    }

    [Fact]
    public void The_owned_boss_fights_only_who_has_challenged_him()
    {
        Arrive();
        Gm("boss 2");
        Gm("map 113 70 30");
        static NPCActor? Boss() => SceneSys.Instance.GetAllActors().OfType<NPCActor>().FirstOrDefault(OnlineMonsterSys.Instance.CheckIsFengYaoBoss);
        Until(() => MapMgr.Instance.CurrentMapID == 113 && IsInTown && Boss() != null);
        Assert.Equal((70, 30), (MathF.Round(Hero!.viewComponent.position.X), MathF.Round(Hero.viewComponent.position.Z)));
        Assert.Equal(PointType.PT_Table_NPC, Boss()!.pointType);
        Open(TarvoWindowEnum.notice_ui_window, 1);
        Press("btn_accept");
        Until(() => Showing("task_npc_ui_window") != null || TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.task_npc_ui_window));
        TaskNPCSys.Instance.ExecuteNpcFunc(TableLoader.Instance.Find<tarvo_resource.ResNPC>(100)!.func[0], Boss()!);
        Until(() => Boss()?.pointType == PointType.PT_Monster);
        var gold = PackSys.Instance.GetMoney();
        Until(() => StrikeAll() && PackSys.Instance.GetMoney() >= gold + 5000);
    }

    [Fact]
    public void Who_joins_the_challenger_of_the_owned_boss_fights_him_too()
    {
        Arrive();
        Gm("boss 2");
        Gm("map 113 70 30");
        static NPCActor? Boss() => SceneSys.Instance.GetAllActors().OfType<NPCActor>().FirstOrDefault(OnlineMonsterSys.Instance.CheckIsFengYaoBoss);
        Until(() => MapMgr.Instance.CurrentMapID == 113 && IsInTown && Boss() != null);
        var id = _world.Server.Stage(Server.StagedHero.Veteran, "Lu Bu");
        using Peer friend = new(_world.Server, "Lu Bu") { Id = id };
        friend.Enter(113, 7000, 3000);
        friend.Area.Do(CS_CMD.CS_AREA_CMD_AIMONSTER_SNATCH_ASCRIPTION, new() { AImonsterSnatchAscription = new() { seq = Boss()!.m_SerialID } });
        Until(() => Boss()?.attributeComponent.m_createMonsterData!.m_OwnerInfo?.rid == id);
        friend.Do(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, minLv = 1, maxLv = 100 } });
        Settle();
        Assert.Equal(PointType.PT_Table_NPC, Boss()!.pointType);
        TeamSys.Instance.HandleJoinToTeam(0, 10001, 1, null, null);
        Until(() => TeamSys.Instance.HasTeam() && Boss()?.pointType == PointType.PT_Monster);
        Settle();
        Assert.Equal(PointType.PT_Monster, Boss()?.pointType);
    }

    [Fact]
    public void A_story_of_the_fields_that_is_entered_from_the_town_leads_back_to_it()
    {
        Arrive();
        var town = Engine.Scenes.Active.Name;
        Gm("teamdungeon 418406");
        Until(() => MapMgr.Instance.isOnlineleFuben() && Hero != null && SceneSys.Instance.GetEnemys(Hero).Count > 0, 60);
        Assert.Equal("yewai", Engine.Scenes.Active.Name);
        WrapSys.QuitFuben();
        Until(() => MapMgr.Instance.CurrentMapID == 112 && IsInTown && Showing("taskRoot") != null, 60);
        Assert.Equal(town, Engine.Scenes.Active.Name);
    }

    [Fact]
    public void A_story_is_played_in_the_fields_and_ends_there()
    {
        Arrive();
        Gm("map 113 30 -60");
        Until(() => Engine.Scenes.Active.Name == "yewai" && IsInTown && MapMgr.Instance.m_ChangeMapEnd && MapMgr.Instance.CanSendMapReq);
        Settle();
        Assert.InRange(Hero!.viewComponent.position.Y, 0, 10);
        Assert.Equal(30, Hero!.viewComponent.position.X, 0.1);
        var fields = Engine.Scenes.Active;
        WrapSys.OnlineFuBenSys_PreEnterOnlineFuBen(418406, 20004, true, true);
        Until(() => MapMgr.Instance.isOnlineleFuben() && Hero != null && SceneSys.Instance.GetEnemys(Hero).Count > 0, 60);
        Until(() => StrikeAll() && Showing("victory/btn_fuben_OK") != null, 120);
        Settle();
        Press("btn_fuben_OK");
        Until(() => MapMgr.Instance.CurrentMapID == 113 && IsInTown && Showing("taskRoot") != null, 60);
        Until(() => Showing("btn_fuben_OK") == null, 2);
        Assert.Same(fields, Engine.Scenes.Active);
    }

    /// <summary>A client asks for no two maps within a second.</summary>
    private void Arrive()
    {
        Enter("veteran");
        _client.Frames(30, 0.05);
    }

    private void TakeTheLastBox()
    {
        bool IsTaken() => LuaRootSys.Instance.GetLuaSystem("ShilianSys")!.GetLuaBoolData("CheckShilianRewardHadGet", 3);
        Until(() => Engine.Scenes.Active.Name == "zhucheng" && IsInTown && MapMgr.Instance.m_ChangeMapEnd);
        Settle();
        Until(() => RedPointSys.Instance.CheckRedPoint(RedPointSys.MainGraph, "adventure"));
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.tips_fuben_ui_window, true, 3);
        Until(() => Showing("level_name") != null && TextOf("level_name") == "Trial Box 3");
        Assert.False(IsTaken());
        Settle();
        Press("btn_go");
        Until(IsTaken);
    }

    private static bool StrikeAll()
    {
        foreach (var monster in SceneSys.Instance.GetEnemys(Hero)
            .Where(enemy => enemy.attributeComponent.m_createMonsterData?.m_isSupportNetWork == true && !enemy.IsAuthorizedActor))
        {
            Hero!.m_ActorCommandComponent.SendCommand(new SendDamageEvent { m_AttackerActor = Hero, m_AttackedActor = monster, m_DamageValue = 50000 });
        }
        return true;
    }
}
