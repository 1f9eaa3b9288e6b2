using LevelState = Client.GameState.ELevelStateType;

namespace Client.Tests;

/// <summary>The way through levels. The hero walks, and each monster falls to one blow.</summary>
public sealed partial class LevelFlowTests(ClientFixture client) : TownTests(client)
{
    private const int Prologue = 1010101, Outpost = 1010201, Guarded = 1010401, Timed = 1010601;

    private bool _isOver;

    private static SceneBaseMonsterComponent Level => SceneSys.Instance.curSceneController!;

    private static CBaseGameType.state State => Level.getCurrentState()!.Copy();

    private static List<SceneActor> Monsters => SceneSys.Instance.GetEnemys(Hero);

    public override void Dispose()
    {
        EventSys.Instance.RemoveHander(this);
        base.Dispose();
    }

    [Fact]
    public void Every_dungeon_is_played_to_its_end_with_all_its_objectives()
    {
        Arrive();
        foreach (var row in TableLoader.Instance.All<map>().Where(row => row.chapter > 0 && row.ID != Prologue))
        {
            Start(SingleFubenMap.GetEnterInfoByID(row.ID, false));
            var objectives = SceneSys.Instance.targetManager!.mSceneTargetsList.SelectMany(stage => stage).ToList();
            Play();
            Assert.Equal([true, true, true], objectives.Select(objective => objective.m_reachTarget));
            GoHome();
        }
    }

    [Fact]
    public void Every_gate_is_played_to_its_end()
    {
        Arrive();
        foreach (var row in TableLoader.Instance.All<GuoGuanZhanJiang>())
        {
            Start(GuoGuanMap.GetEnterInfoByID(row.ID));
            Play();
            Assert.Contains(new AnalyticsSink.Record(AnalyticsSink.Kind.Level, row.name, nameof(Event.LevelBegin), 1), AnalyticsSink.Records);
            GoHome();
        }
    }

    [Fact]
    public void A_wave_makes_its_entrance_and_then_fights()
    {
        Arrive();
        Start(SingleFubenMap.GetEnterInfoByID(Guarded, false));
        Play(() => State.m_batch > 1);
        Until(() => Monsters.Count > 0 && Monsters.TrueForAll(monster => monster.StateType == ActorStateType.Appear
            && monster.viewComponent.m_AnimationContext.GetCurrentAnimatorStateInfo() is { Name: "appear", Time: > 0.5f }));
        Until(() => Monsters.TrueForAll(monster => monster.StateType != ActorStateType.Appear), 2);
        Until(() => Monsters.TrueForAll(monster => monster.StateType is ActorStateType.Move or ActorStateType.Skill), 10);
    }

    [Fact]
    public void A_lost_line_does_not_cover_a_fight_that_needs_none()
    {
        Arrive();
        Start(SingleFubenMap.GetEnterInfoByID(Guarded, false));
        _world.LogicPlug.FromClient = _world.RouterPlug.FromClient = _ => null;
        _world.LogicPlug.Pull();
        for (var i = 0; i < 60; i++)
        {
            _client.Frames(10, 0.05);
            Assert.DoesNotContain(OpenWindows(), window => window.m_currentWindowEnum is TarvoWindowEnum.wait_ui_window or TarvoWindowEnum.reconnect_ui_window);
        }
        _world.LogicPlug.Repair();
        _world.RouterPlug.Repair();
    }

    [Fact]
    public void The_prologue_leads_to_the_making_of_a_hero()
    {
        List<(int, int)> waves = [];
        void Note(int pass, int batch) => waves.Add((pass, batch));
        EventSys.Instance.AddHandler(Event.SceneNextMonsterFinish, Note);
        BeginPrologue();
        Assert.True(Hero!.attributeComponent.MinHP > 0);
        var weapon = WeaponInHand();
        EquipSys.Instance.ReqSwapWeapon_noWaitSvr(WeaponSwapType.Normal, null, 1);
        Until(() => WeaponInHand() != weapon);
        EquipSys.Instance.ReqSwapWeapon_noWaitSvr(WeaponSwapType.Normal, null, 1);
        Settle();
        Assert.Equal(weapon, WeaponInHand());
        Play(() => State == new CBaseGameType.state(9, 2));
        Assert.True(Scenes.Find("mast")!.Up.Y < 0.3f);
        Settle();
        Until(() =>
        {
            Monsters.ForEach(Remove);
            return GameStateMgr.Instance.GetCurStateType() == EGameStateType.CreateCharacterState && HandleLoadingWindow.m_loadingOver;
        });
        EventSys.Instance.RemoveHandleByEventType(Event.SceneNextMonsterFinish, Note);
        Assert.Equal([(3, 1), (5, 1), (5, 2), (5, 3), (6, 1), (9, 1), (9, 2), (10, 1)], waves);
    }

    private static string? WeaponInHand() => Hero!.GetActorComponent<ActorWeaponControllerComponent>() is { } weapons
        ? (weapons.CurWeaponLeftTrans ?? weapons.CurWeaponRightTrans)?.Name : null;

    [Fact]
    public void The_prologue_is_skipped_and_nothing_of_the_lent_hero_stays()
    {
        HandleErrTipsWindow.m_contentStr = "";
        BeginPrologue();
        Play(() => State.m_pass == 3);
        Assert.Empty(HandleErrTipsWindow.m_contentStr);
        SkipPrologue().CreateAndPlay();
        Until(() => IsInTown && Hero != null);
        Assert.Equal((1, 1f, true), (CAccMgr.Instance.Level, (float)Clock.TimeScale, CAccMgr.Instance.isRealUserInfo));
        Assert.Equal(0, Hero!.attributeComponent.MinHP);
    }

    [Fact]
    public void Who_loses_the_line_as_his_first_hero_sets_out_can_sign_in_with_him()
    {
        BeginPrologue();
        var quality = QualitySys.Instance.EngineLevel;
        SkipPrologue().CreateAndPlay();
        _world.AreaPlug.Delay = static () => 1;
        var lines = _world.AreaPlug.Count;
        Until(() => _world.AreaPlug.Count > lines);
        _world.RouterPlug.FromClient = static _ => null;
        _world.LogicPlug.Pull();
        Until(() => Showing("nobtn") != null);
        _world.RouterPlug.Repair();
        _world.AreaPlug.Repair();
        Press("nobtn");
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState && HandleLoadingWindow.m_loadingOver);
        Assert.Equal(quality, QualitySys.Instance.EngineLevel);
        Assert.DoesNotContain(OpenWindows(), window => window is HandleCreateWindow);
        EnterAgain("newcomer");
        Until(() => IsInTown && Hero != null);
    }

    [Fact]
    public void A_skipped_or_abandoned_cut_scene_gives_everything_back()
    {
        Arrive();
        Start(SingleFubenMap.GetEnterInfoByID(Outpost, false));
        Until(() => Showing("topBlank/btn_pause1") != null);
        Settle();
        Assert.Contains("Cheng the Torch", TextOf("bottomText"));
        var place = Hero!.viewComponent.position;
        RawInput.Current.Set(Key.W, true);
        _client.Frames(20);
        RawInput.Current.Set(Key.W, false);
        Assert.Equal(place, Hero.viewComponent.position);
        Press("topBlank/btn_pause1");
        Until(() => State.m_pass == 2 && Showing("bottomBlank") == null, 1.5);
        Assert.False(MoveCameraEvent.GetCurrentCamera() is { Enabled: true, Node.Active: true });
        GoHome();

        Start(SingleFubenMap.GetEnterInfoByID(Outpost, false));
        Until(() => Showing("topBlank/btn_pause1") != null);
        GoHome();
        Assert.Null(Showing("bottomBlank"));
        Assert.False(MoveCameraEvent.GetCurrentCamera() is { Enabled: true, Node.Active: true });
    }

    [Fact]
    public void A_level_that_was_paused_and_left_on_the_way_can_be_walked_again()
    {
        Arrive();
        for (var visit = 0; visit < 2; visit++)
        {
            Start(SingleFubenMap.GetEnterInfoByID(Timed, false));
            var start = Hero!.viewComponent.position;
            Hero.SendActorComponentEvent(new ActorAIEvent(true));
            Until(() => Vector3.Distance(start, Hero.viewComponent.position) > 1, 10);
            EventSys.Instance.AddEventNow(Event.GamePause, true);
            GoHome();
        }
    }

    [Fact]
    public void A_timed_wave_is_joined_by_the_next_and_a_fallen_ally_loses_the_level()
    {
        Arrive();
        Start(SingleFubenMap.GetEnterInfoByID(Timed, false));
        Play(() => State.m_pass == 3);
        var first = Monsters.Count;
        Until(() => State.m_batch == 2, 21);
        Assert.True(Monsters.Count > first);
        GoHome();

        Start(SingleFubenMap.GetEnterInfoByID(Guarded, false));
        Play(() => State.m_pass == 5);
        EventSys.Instance.AddEventNow(Event.SceneMonsterDeath,
            SceneSys.Instance.GetFriends(CampType.GreenCamp).OfType<NPCActor>().Single(ally => ally != PetSys.Instance.m_PetActor));
        Until(() => _isOver, 1);
        Assert.True(SceneSys.Instance.GameIsPause);
        GoHome();
    }

    [Fact]
    public void Every_kind_of_map_offers_a_way_out_of_every_defeat()
    {
        Enter("veteran");
        foreach (var map in (MapBase[])[SingleFubenMap.Instance, SinglePlotMap.Instance, SingleClimbeTowerMap.Instance, GuoGuanMap.Instance,
            MysteryMap.Instance, OnlineFubenMap.Instance])
        {
            Assert.All(Enum.GetValues<LoseCause>(), cause => Assert.Contains(map.GetLoseWindowConfig(cause, 0, 0).buttonConfigs, button => button.isQuit));
        }
    }

    /// <summary>The hero deals the last blow, from wherever he stands.</summary>
    private static void Remove(SceneActor monster)
    {
        var (hero, blow) = (Hero!, TableLoader.Instance.All<ResDamage>().First(row => row.Buff.Count == 0).ID);
        monster.attributeComponent.creatureData.m_currentHP = Math.Min(1, monster.attributeComponent.creatureData.m_currentHP);
        CAttackedInfo hit = new(blow, [0, 0], 0, 1, 0, 0, 0, blow / 10) { m_attacker = hero.attributeComponent };
        AttackInfoHandle.DoSkillDamage(hero.viewComponent, monster.viewComponent, hero.viewComponent.EulerAngle, hero.viewComponent.position, hit, 0);
    }

    private void BeginPrologue()
    {
        LogUIMgr.IsAutoTest = false;
        EnterAgain("newcomer");
        Until(() => Hero != null && GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState);
        LogUIMgr.IsAutoTest = true;
        // It would stop the fight to explain it.
        NewPlayerGuideSys.Instance.ResetFuBenGuide();
        Until(() => CBaseGameType.m_insceneOver);
    }

    private HandleCreateWindow SkipPrologue()
    {
        Press("guide_zone_pause_btn");
        Settle();
        Press("YesBtn");
        HandleCreateWindow? Maker() => TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.create_role_ui_window) as HandleCreateWindow;
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.CreateCharacterState && HandleLoadingWindow.m_loadingOver
            && Maker()?.m_selfOpenState >= 0);
        Settle();
        return Maker()!;
    }

    private void Arrive()
    {
        Enter("veteran");
        EventSys.Instance.AddHandler(Event.SceneFinish, End);
        EventSys.Instance.AddHandler(Event.ClimbeTowerEnd, End);
    }

    private void End() => _isOver = true;

    private void Start(EnterMapInfo level)
    {
        _isOver = false;
        MapMgr.Instance.GoToMap(level, null, false);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && HandleLoadingWindow.m_loadingOver && Level.loadingProgress == 1);
    }

    private void Play(Func<bool>? isFarEnough = null)
    {
        while (!_isOver && isFarEnough?.Invoke() != true)
        {
            var state = State;
            if (Level.ArrowTarget() is { m_pointType: not (int)PointType.PT_Monster } goal)
            {
                var beyond = goal.m_pointType == (int)PointType.PT_Door
                    ? Vector3.Transform(new(0, 0, -3), Geometry.Rotation(0, goal.m_rotation.y, 0)) : default;
                EventSys.Instance.AddEvent(Event.DORNIK2_PlayerGotoPos,
                    new SceneNavRequest(goal.m_position.GetVector3() + beyond, null, 0.3f, SceneNavType.Manual));
            }
            Until(
                () =>
                {
                    if (State == state)
                    {
                        Monsters.ForEach(Remove);
                    }
                    if (TaskCollectionSys.TaskWinodw is { m_open: true, isInCollecting: false } gathering)
                    {
                        gathering.HanldeActBtnClick();
                    }
                    return _isOver || State != state;
                },
                what: $"{MapMgr.Instance.CurrentMapID} moves on from {state}");
        }
    }

    private void GoHome()
    {
        if (!_isOver || SceneSys.Instance.GameIsPause)
        {
            Level.GiveupAndQuitFuben();
        }
        else
        {
            Settle();
            if (!MapMgr.Instance.IsInMainCity())
            {
                MapMgr.Instance.ExitCurMap(null);
            }
        }
        Until(() => IsInTown && MapMgr.Instance.CanSendMapReq && GameState.GetLevelStateType() == LevelState.Level_Normal);
        Assert.Equal((1, false), (Clock.TimeScale, CBaseGameType.m_insceneOver));
    }
}
