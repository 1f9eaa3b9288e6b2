namespace Client.Tests;

public sealed partial class MindTests(ClientFixture client) : TownTests(client)
{
    private const int Fields = 113, FirstDungeon = 1010201, Swordsman = 417104;

    private static Vector3 HeroPlace => Hero!.viewComponent.position;

    [Theory]
    [InlineData(417101, 417040)]
    [InlineData(Swordsman, 417001)]
    [InlineData(417105, 417020)]
    [InlineData(417121, 417041)]
    [InlineData(417130, 417021)]
    [InlineData(417132, 417072)]
    [InlineData(417140, 417003)]
    [InlineData(417141, 417061)]
    [InlineData(417142, 417011)]
    [InlineData(417143, 417032)]
    [InlineData(417144, 417050)]
    public void A_monster_comes_into_reach_hurts_the_hero_and_works_through_its_order(int id, int lateSkill)
    {
        EnterDungeon();
        List<int> casts = [];
        var (monster, hero) = (Dummies.Stage(id, 7)!, Hero!.attributeComponent.creatureData);
        Action<PlayAttackEvent> note = cast => casts.Add(cast.m_CurrentCombo.m_id);
        monster.RegisterComponentEvent(note);
        Until(() => casts.Contains(lateSkill) && hero.m_currentHP < hero.m_maxHP);
        monster.UnRegisterComponentEvent(note);
    }

    [Fact]
    public void A_trap_hurts_who_stays_on_it_and_the_keg_of_a_fallen_sapper_bursts_once()
    {
        const int Spikes = 417150, Keg = 417151, Sapper = 418013;
        EnterDungeon();
        var (hero, trap) = (Hero!.attributeComponent, Dummies.Stage(Spikes, 4)!);
        _client.Frames(60, 0.05);
        Assert.Equal((ActorStateType.Idle, 1f), (trap.StateType, hero.HPRatio));
        Hero.viewComponent.position = trap.viewComponent.position;
        Until(() => hero.HPRatio < 1, 3);
        ActorManager.Instance.Destroy(trap.m_SerialID, true);

        Until(() => Hero.StateType == ActorStateType.Idle);
        var health = hero.HPRatio;
        Dummies.Stage(Sapper, 2)!.SendStateEvent(new DeadEvent { killer = Hero });
        Until(() => Find(Keg) != null, 1);
        Until(() => Find(Keg) == null, 5);
        Assert.True(hero.HPRatio < health);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void The_hero_fights_by_himself_with_each_weapon(int series)
    {
        EnterDungeon();
        Hero!.SendActorComponentEvent(new ActorChangeWeaponEvent(new() { weapon = 890000 + (series * 1000) }));
        PSkillSys.Instance.RefreshData(PSkillSys.Instance.m_weaponList, null, series);
        var foes = ((int[])[Swordsman, 417105, 417120]).Select((id, i) => Dummies.Stage(id, 6, (2 * i) - 2)!.attributeComponent.creatureData).ToList();
        Hero.SendActorComponentEvent(new ActorAIEvent(true));
        Until(() => foes.TrueForAll(foe => foe.m_currentHP <= 0), 90);
    }

    /// <summary>A pet does, with its master.</summary>
    [Fact]
    public void Auto_fight_leaves_who_has_changed_sides()
    {
        EnterDungeon();
        var foe = Dummies.Stage(Dummies.Large, 2.5f)!;
        Hero!.SendActorComponentEvent(new ActorAIEvent(true));
        Until(() => Hero.StateType == ActorStateType.Skill);
        foe.attributeComponent.camp = Hero.attributeComponent.camp;
        // He goes on through the level.
        Until(() => Hero.StateType == ActorStateType.Move, 5);
    }

    [Fact]
    public void The_keys_take_over_from_auto_fight_at_once_and_give_back_when_the_player_has_looked_round()
    {
        EnterDungeon();
        var foe = Dummies.Stage(Dummies.Large, 10)!;
        Press(Key.S);
        Hero!.SendActorComponentEvent(new ActorAIEvent(true));
        Until(() => Hero.StateType == ActorStateType.Move, 0.5);
        Press(Key.S);
        var place = HeroPlace;
        _client.Frames(40, 0.05);
        Assert.InRange(Vector3.Distance(place, HeroPlace), 0, 0.3f);
        Until(() => foe.attributeComponent.HPRatio < 1, 6);
    }

    [Fact]
    public void The_card_of_a_new_skill_waits_until_the_level_is_left()
    {
        static bool IsShown() => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.tip_unlock_ui_window);
        EnterDungeon();
        HandleUnlockTipWindow.Queue(HandleUnlockTipWindow.Function, (int)EnumFunctionID.FubenSystem);
        Settle();
        Assert.False(IsShown());
        SceneSys.Instance.curSceneController!.GiveupAndQuitFuben();
        Until(() => IsInTown);
        Settle();
        Assert.True(IsShown());
    }

    [Fact]
    public void Who_is_struck_where_he_came_to_hunt_lays_the_card_aside_and_fights()
    {
        GoHunting("adept");
        EventSys.Instance.AddEventNow(Event.DORNIK2_PlayerGotoPos, TaskSys.WayToFight(Hero!.viewComponent.position + (5 * Hero.viewComponent.forward)));
        HandleUnlockTipWindow.Queue(HandleUnlockTipWindow.Function, (int)EnumFunctionID.SkillSystem);
        Until(() => !Hero.attributeComponent.IsNav);
        Settle();
        Assert.False(Hero.GetActorComponent<ActorAIComponent>()!.EnableAI);
        Hero.SendActorComponentEvent(new HitEvent(true, 0, false, null));
        Until(() => Hero.GetActorComponent<ActorAIComponent>()!.EnableAI, 2);
    }

    [Fact]
    public void A_field_monster_that_others_have_felled_out_of_sight_is_gone()
    {
        GoHunting("new");
        Until(() => Far() != null);
        var monster = Far()!;
        var life = monster.m_SerialID;
        monster.Die(null);
        Settle();
        Assert.Null(ActorManager.Instance.GetActorByID(life));

        static SceneActor? Far() => SceneSys.Instance.GetAllActors()
            .FirstOrDefault(actor => actor is NPCActor { ActiveStateMachine: null, pointType: PointType.PT_Monster });
    }

    [Fact]
    public void A_field_monster_turns_on_who_strikes_it_goes_home_and_returns_after_death()
    {
        GoHunting("new");
        ResRTMonsterID key = new() { type = 2, id = 417201 };
        Until(() => RealTimeMonsterSys.Instance.GetRTCretureByID(2, key) != null);
        var boar = RealTimeMonsterSys.Instance.GetRTCretureByID(2, key)!;
        var (home, life, start) = (boar.viewComponent.position, boar.m_SerialID, HeroPlace);
        Hero!.viewComponent.position = home + new Vector3(0, 0, -8);
        Until(() => boar.StateType == ActorStateType.Move);

        boar.SendActorComponentEvent(new HitEvent(false, 0, false, Hero));
        Until(() => Hero.attributeComponent.HPRatio < 1);
        Hero.viewComponent.position = start with { Z = home.Z - 24 };
        Until(() => boar.StateType == ActorStateType.Idle && Vector3.Distance(boar.viewComponent.position, home) < 4.5f);
        Until(() => Hero.attributeComponent.HPRatio == 1);

        var gold = Gold();
        Hero.viewComponent.position = home + new Vector3(0, 0, -4);
        Hero.SendActorComponentEvent(new ActorAIEvent(true));
        Until(() => RealTimeMonsterSys.Instance.GetRTCretureByID(2, key) == null);
        Hero.SendActorComponentEvent(new ActorAIEvent(false));
        Until(() => RealTimeMonsterSys.Instance.GetRTCretureByID(2, key) is { } next && next.m_SerialID != life);
        Assert.True(Gold() > gold);
        // Out of reach of the rest of the pack.
        Hero.viewComponent.position = start;
        Until(() => Hero.attributeComponent.HPRatio == 1);
        Gm("level 9");
        Settle();
        Assert.Equal(1, Hero.attributeComponent.HPRatio);
        Press("allFunction");
        Until(() => Showing("adventure") != null, 3);
        Assert.Equal("Adventure", TextOf("adventure/label"));

        long Gold() => _world.Server.Run(world => world.Find(CAccMgr.Instance.RID)!.Count(Server.Items.Gold));
    }

    [Fact]
    public void A_field_monster_fights_a_pet_for_as_long_as_its_master_fights()
    {
        GoHunting();
        ResRTMonsterID key = new() { type = 2, id = 417201 };
        Until(() => RealTimeMonsterSys.Instance.GetRTCretureByID(2, key) != null && PetSys.Instance.m_PetActor != null);
        var (boar, pet) = (RealTimeMonsterSys.Instance.GetRTCretureByID(2, key)!, PetSys.Instance.m_PetActor!);
        var home = boar.viewComponent.position;
        Hero!.viewComponent.position = home + new Vector3(0, 0, -8);
        Until(() => boar.StateType == ActorStateType.Move);
        boar.SendActorComponentEvent(new HitEvent(false, 0, false, pet));
        Until(() =>
        {
            Hero.SendActorComponentEvent(new HitEvent(true, 0, false, boar));
            return pet.attributeComponent.HPRatio < 1;
        });
        // From now on she is only grazed by what is meant for it.
        TakeBlows(15);
        var health = pet.attributeComponent.creatureData.m_currentHP;
        TakeBlows(10);
        Assert.True(health > 0 && pet.attributeComponent.creatureData.m_currentHP >= health);

        void TakeBlows(int seconds)
        {
            for (; seconds > 0; seconds--)
            {
                Hero!.SendActorComponentEvent(new HitEvent(false, 0, false, boar));
                _client.Frames(20, 0.05);
            }
        }
    }

    [Fact]
    public void A_walker_who_is_clicked_twice_walks_on_after_the_talk()
    {
        Enter("veteran");
        Hero!.viewComponent.position = new(0, HeroPlace.Y, -8);
        var boy = SceneSys.Instance.GetRangeActors(Hero, 30).Single(actor => actor.attributeComponent.sceneTableData?.m_sceneNPC?.ID == 1006);
        Until(() => boy.StateType == ActorStateType.Move);
        boy.SendActorComponentEvent(default(ActorClickEvent));
        boy.SendActorComponentEvent(default(ActorClickEvent));
        Until(() => boy.StateType == ActorStateType.Idle);
        EventSys.Instance.AddEventNow(Event.CloseNPCTalk);
        Until(() => boy.viewComponent.position.X > 7);
        Until(() => boy.viewComponent.position.X < -6);
    }

    [Fact]
    public void Every_walker_comes_to_the_end_of_his_round_and_back()
    {
        Enter("veteran");
        foreach (var row in TableLoader.Instance.All<ResNPC>().Where(row => row.moveType > 0 && row.sceneID == MapMgr.Instance.CurrentMapID))
        {
            Vector2[] ends = [new(row.movePos[^1].x, row.movePos[^1].z), new(row.bornPos[0].x, row.bornPos[0].z)];
            Hero!.viewComponent.position = new Vector3((ends[0].X + ends[1].X) / 2, HeroPlace.Y, ((ends[0].Y + ends[1].Y) / 2) + 2);
            foreach (var end in ends)
            {
                Until(() => SceneSys.Instance.propManager!.GetSceneTableData(row.ID)?.viewComponent.position is { } place
                    && Vector2.Distance(new(place.X, place.Z), end) < 2, 90, row.name);
            }
        }
    }

    private static SceneActor? Find(int monster) =>
        ActorManager.Instance.GetActorByType(ActorManager.NPCType)?.OfType<SceneActor>()
            .FirstOrDefault(actor => (actor.attributeComponent.creatureData as MonsterData)?.m_ID == monster);

    /// <summary>There the client alone decides what a blow does.</summary>
    private void EnterDungeon(int level = FirstDungeon)
    {
        Enter("veteran");
        Until(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(level, false), null, false);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && HandleLoadingWindow.m_loadingOver);
        Hero!.SendActorComponentEvent(new ActorAIEvent(false));
        _client.Frames(200, 0.05);
    }

    private void GoHunting(string hero = "veteran")
    {
        Enter(hero);
        Until(() => MapMgr.Instance.CanSendMapReq);
        Gm($"map {Fields}");
        Until(() => MapMgr.Instance.CurrentMapID == Fields && Scenes.Active.Name == MapMgr.FindMap(Fields)!.clientFileName && IsInTown);
        Settle();
        Hero!.viewComponent.position = HeroPlace with { X = 0, Z = -112 };
        Hero.viewComponent.Face(Vector3.UnitZ);
    }
}
