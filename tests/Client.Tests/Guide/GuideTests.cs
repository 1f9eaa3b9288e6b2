namespace Client.Tests;

public sealed class GuideTests(ClientFixture client) : TownTests(client)
{
    private static NewPlayerGuideSys Guide => NewPlayerGuideSys.Instance;

    /// <summary>The guides of the town, each with the level that it is for.</summary>
    public static IEnumerable<TheoryDataRow<int, int>> InTown =>
        [new(10, 1), new(13, 2), new(24, 3), new(14, 5), new(57, 7), new(17, 8), new(16, 10), new(69, 16), new(18, 19), new(34, 20), new(19, 26), new(70, 31), new(20, 33)];

    public override void Dispose()
    {
        LogUIMgr.IsAutoTest = true;
        base.Dispose();
    }

    /// <summary>Whatever the veil or the finger asks for is pressed as a player would, until the guide is over.</summary>
    [Theory]
    [MemberData(nameof(InTown))]
    public void A_guide_is_played_to_its_end_by_clicks(int module, int level)
    {
        EnterTaught(module, level);
        Until(() => Guide.GetCurModule() == module && Guide.IsExecutingGuide(), 60, $"guide {module} begins");
        List<int> shown = [];
        while (Guide.GetCurModule() == module)
        {
            Until(() => Guide.GetCurModule() != module || Guide.IsExecutingGuide(), 40, $"the next step after {string.Join(", ", shown)}");
            if (Guide.GetCurGuide() is not { m_step: { } step } entry)
            {
                break;
            }
            shown.Add(step.m_ID);
            _client.Frames(30, 0.05);
            PressWhatIsAsked(step);
            Until(() => Guide.GetCurGuide() != entry || !step.m_isExec, 20, $"step {step.m_ID} ends");
            Assert.True(step.m_isEnd, $"step {step.m_ID} was given up");
        }
        Assert.Equal(TableLoader.Instance.All<ResGuide>().Count(row => row.ID.ModuleID == module), shown.Count);
        Assert.False(WindowRoot.CheckNeedClickBtn());
        Assert.False(TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.guide_ui_window));
    }

    [Fact]
    public void The_better_piece_that_the_lesson_on_the_bag_shows_can_be_put_on()
    {
        const int BagLesson = 24, Coat = 841040;
        EnterTaught(BagLesson, 3);
        Gm($"item {Coat}");
        Until(() => Guide.GetCurModule() == BagLesson, 60);
        while (Guide.GetCurModule() == BagLesson)
        {
            if (Guide.IsExecutingGuide())
            {
                PressWhatIsAsked(Guide.GetCurGuide()!.m_step!);
            }
            _client.Frames(30, 0.05);
        }
        var place = Hero!.viewComponent.position;
        Press(Below(Showing("scroll_view")!).First(node => node.Name == "newPackItem_0"));
        Press("buttonTipCheckUp");
        Until(() => Showing("buttonTipPutOn") != null);
        Settle();
        Press("buttonTipPutOn");
        Until(() => EquipSys.Instance.GetEquipedEquip(EquipPos.Coat)?.m_equipID.equip_id == Coat);
        Settle();
        Assert.Equal(place, Hero.viewComponent.position);
        Press("back_btn");
        Until(() => Vector3.Distance(place, Hero.viewComponent.position) > 1, 20, "the story goes on");
    }

    /// <summary>His first words tell how to walk.</summary>
    [Fact]
    public void The_first_click_only_hurries_the_teacher()
    {
        EnterTaught(10, 1);
        Until(() => Guide.IsExecutingGuide() && Showing("newplayerguidemaskbtn") != null, 60);
        var step = Guide.GetCurGuide()!.m_step!;
        _client.Frames(5, 0.05);
        Press("newplayerguidemaskbtn");
        Until(() => Showing("dialog") is { } speech && speech.Get<Label>()!.Text != "");
        Press("newplayerguidemaskbtn");
        _client.Frames(5, 0.05);
        Assert.False(step.m_isEnd);
        Press("newplayerguidemaskbtn");
        Until(() => step.m_isEnd);
    }

    /// <summary>Neither a window over it, nor one that is gone, nor a sign-out leaves a player who can't click.</summary>
    [Fact]
    public void A_guide_gives_way_and_comes_back()
    {
        const int Skills = 13, OpensMenu = 1301, ShowsSkills = 1302;
        EnterTaught(Skills, 2);
        Until(() => IsShown(OpensMenu), 60);
        Assert.True(WindowRoot.CheckNeedClickBtn());
        Open(TarvoWindowEnum.packsack_main_ui_window);
        Until(() => !Guide.IsExecutingGuide() && !WindowRoot.CheckNeedClickBtn());
        Press("back_btn");
        Until(() => IsShown(OpensMenu));
        Press("allFunction");
        Until(() => IsShown(ShowsSkills));
        Showing("jineng")!.SetActive(false);
        Until(() => !Guide.IsExecutingGuide() && !WindowRoot.CheckNeedClickBtn());
        SignOut();
        Assert.Null(Guide.GetCurGuide());
        EnterAgain("new");
        Until(() => IsInTown);
        Until(() => IsShown(OpensMenu), 60, "the guide begins again where it can be taken up");
    }

    [Fact]
    public void A_lesson_of_one_step_is_not_over_before_it_is_done()
    {
        const int Guilds = 69, ShowsGuilds = 6901;
        EnterTaught(Guilds, 16);
        Until(() => IsShown(ShowsGuilds), 60);
        _client.Frames(100, 0.05);
        SignOut();
        EnterAgain("new");
        Until(() => IsShown(ShowsGuilds), 60);
        Press("bangpai");
        Until(() => !Guide.IsExecutingGuide());
        SignOut();
        EnterAgain("new");
        Until(() => IsInTown);
        _client.Frames(400, 0.05);
        Assert.False(Guide.IsExecutingGuide());
    }

    [Fact]
    public void A_lesson_that_a_talk_or_a_journey_cuts_short_is_given_again()
    {
        const int Forge = 16, Speaks = 1601, Fields = 113;
        EnterTaught(Forge, 10);
        Until(() => IsShown(Speaks), 60);
        TaskNPCSys.Instance.ShowTaskNPCWindow(true, [], true, 0);
        Until(() => Showing("task_npc_ui_window") != null);
        PressWhatIsAsked(Guide.GetCurGuide()!.m_step!);
        _client.Frames(600, 0.05);
        Press("btn_input_block");
        Until(() => Guide.GetCurGuide() == null || IsShown(Speaks), 40);
        Press("Inventory_Btn");
        Press("back_btn");
        Until(() => IsShown(Speaks), 10);
        Gm($"map {Fields}");
        Until(() => MapMgr.Instance.CurrentMapID == Fields && IsInTown);
        Until(() => IsShown(Speaks));
    }

    /// <summary>It would take his clicks while he is beaten, and he would walk on behind it.</summary>
    [Fact]
    public void A_guide_waits_for_the_end_of_a_fight_and_stops_a_walk()
    {
        const int Skills = 13, OpensMenu = 1301;
        EnterTaught(Skills, 2);
        Hero!.SendActorComponentEvent(new HitEvent(true, 0, false, null));
        _client.Frames(160, 0.05);
        Assert.Null(Guide.GetCurGuide());
        Hero.SendStateEvent(new NavEvent
        {
            m_desPos = Hero.viewComponent.position - (30 * Hero.viewComponent.forward),
            m_stopDis = 1,
            m_MoveSpeed = float.NaN
        });
        Until(() => Hero.StateType == ActorStateType.Move);
        Until(() => IsShown(OpensMenu));
        Assert.Equal((ActorStateType.Idle, false), (Hero.StateType, Hero.attributeComponent.IsNav));

        // A talk has just ended, and brings the next task.
        TaskSys.Instance.AutoRunTask(TaskSys.Instance.GetMainLine());
        _client.Frames(60, 0.05);
        Assert.Equal((ActorStateType.Idle, true), (Hero.StateType, IsShown(OpensMenu)));
    }

    /// <summary>The lesson ended the run, and the level was no part of the story. It does not take the menu away from who has opened it.</summary>
    [Fact]
    public void After_a_lesson_in_a_level_the_story_goes_on_in_town()
    {
        EnterTaught(13, 1);
        _client.Frames(100, 0.05);
        var place = Hero!.viewComponent.position;
        Press("allFunction");
        NoInputAutoSys.Instance.GoOnInTown(true);
        _client.Frames(200, 0.05);
        Assert.Equal(place, Hero.viewComponent.position);
        Press("allFunction");
        Until(() => Vector3.Distance(place, Hero.viewComponent.position) > 1, 10);
    }

    /// <summary>Unless she opens a window first: she may wait for a battle then.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_chapter_that_has_been_told_leads_to_the_next_at_any_level(bool turnsAway)
    {
        const int Ending = 1000500;
        Enter("new");
        Gm("level 25");
        Gm($"story {Ending}");
        Gm("tutorial off");
        SignOut();
        LogUIMgr.IsAutoTest = false;
        EnterAgain("new");
        Until(() => CPlotSys.Instance.CheckIsPlayingPlot());
        Until(() => !CPlotSys.Instance.CheckIsPlayingPlot(), 60);
        if (turnsAway)
        {
            Open(TarvoWindowEnum.packsack_main_ui_window, WeaponMainUIWindow.BagState);
            Press("back_btn");
            _client.Frames(200, 0.05);
            Assert.Equal(0, TaskSys.Instance.GetTaskHistoryCommitTimes(Ending));
            return;
        }
        Until(() => TaskSys.Instance.GetTaskHistoryCommitTimes(Ending) > 0, 10);
    }

    /// <summary>It would begin the phase anew.</summary>
    [Fact]
    public void After_a_pause_the_story_does_not_lead_out_of_its_own_phase()
    {
        const int Fields = 113, Bill = 418201;
        Enter("new");
        Gm("level 4");
        Gm("story 1000090");
        Gm("tutorial off");
        SignOut();
        LogUIMgr.IsAutoTest = false;
        EnterAgain("new");
        Until(() => IsInTown && MapMgr.Instance.CanSendMapReq);
        Gm($"map {Fields} 30 -60");
        Until(() => MapMgr.Instance.CurrentMapID == Fields && MapMgr.Instance.CanSendMapReq && HandleLoadingWindow.m_loadingOver);
        MapMgr.Instance.GoToMap(new(enPworldMapType.enPworldMapType_SinglePlot, Bill), null, false);
        Until(() => MapMgr.Instance.isSinglePlot() && HandleLoadingWindow.m_loadingOver);
        TaskSys.Instance.SetAutoTaskState(true);
        Until(() => Showing("common_pause") != null);
        Settle();
        Press("common_pause");
        Settle();
        Press("ContinueButton");
        _client.Frames(200, 0.05);
        Assert.True(MapMgr.Instance.isSinglePlot());
    }

    /// <summary>Whether she does what it asks or leaves it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_lesson_between_a_talk_and_its_reward_holds_the_story_up_no_longer_than_it_lasts(bool isSkipped)
    {
        const int Gems = 19, ShowsGems = 1902, Pupil = 1000590;
        EnterTaught(Gems, 25, Pupil);
        Until(() => Showing($"taskitem{Pupil}") != null && MapMgr.Instance.CanSendMapReq);
        Press($"taskitem{Pupil}");
        Until(() => CPlotSys.Instance.CheckIsPlayingPlot(), 60);
        Gm("level 26");
        Settle();
        // The lesson is faster than the news that the talk was all.
        _world.LogicPlug.Delay = static () => 9;
        Until(() =>
        {
            if ((Showing("skipBtn") ?? Showing("btn_ok") ?? Showing("newplayerguidemaskbtn")) is { } goOn)
            {
                Press(goOn);
            }
            return IsShown(ShowsGems);
        }, 60);
        _world.LogicPlug.Repair();
        Until(() => TaskSys.Instance.GetTask(Pupil)?.GetIsFinish() == true);
        _client.Frames(60, 0.05);
        if (isSkipped)
        {
            Press(Key.Escape);
            Settle();
            Press("YesBtn");
        }
        while (Guide.GetCurModule() == Gems)
        {
            if (Guide.IsExecutingGuide())
            {
                PressWhatIsAsked(Guide.GetCurGuide()!.m_step!);
            }
            _client.Frames(30, 0.05);
        }
        while (TarvoWindowMgr.Instance!.IsWindowInUse())
        {
            Press(Key.Escape);
            Settle();
        }
        Until(() => TaskSys.Instance.GetTaskHistoryCommitTimes(Pupil) > 0, 20);
    }

    [Theory]
    [InlineData(2000010)]
    [InlineData(2000060)]
    public void An_errand_that_a_lesson_has_interrupted_goes_on_before_the_story(int errand)
    {
        const int Guilds = 69, Story = 1000510;
        EnterTaught(Guilds, 18, Story);
        LogUIMgr.IsAutoTest = true;
        Until(() => TaskSys.Instance.GetTask(errand) != null && MapMgr.Instance.CanSendMapReq);
        TaskSys.Instance.SendTaskAcceptReq(errand, null);
        Until(() => TaskSys.Instance.GetTask(errand) is { m_state: TaskStateType.TST_Accepted });
        Press($"taskitem{errand}");
        Until(() => TaskSys.Instance.currentTask?.ID == errand && Hero!.StateType == ActorStateType.Move);
        LogUIMgr.IsAutoTest = false;
        Until(() => IsShown(6901), 60);
        Assert.False(TaskSys.Instance.GetTask(errand)!.GetIsFinish());
        PressWhatIsAsked(Guide.GetCurGuide()!.m_step!);
        Until(() => Guide.GetCurGuide() == null);
        Settle();
        Press(Key.Escape);
        Until(() => TaskSys.Instance.currentTask != null);
        Assert.Equal(errand, TaskSys.Instance.currentTask!.ID);
    }

    [Fact]
    public void A_task_that_is_finished_during_a_lesson_does_not_go_on_between_two_of_its_steps()
    {
        const int Bag = 24, Speaks = 2401, ShowsBag = 2402, Turnips = 1000060, Farmer = 1007;
        EnterTaught(Bag, 3, Turnips);
        Until(() => IsShown(Speaks), 60);
        Hero!.viewComponent.position = TaskNPCSys.Instance.GetNpcSceneActorByID(Farmer)!.viewComponent.position + Vector3.UnitX;
        Gm($"task {Turnips}");
        Until(() => TaskSys.Instance.GetTask(Turnips)?.GetIsFinish() == true);
        _client.Frames(20, 0.05);
        PressWhatIsAsked(Guide.GetCurGuide()!.m_step!);
        Until(() => IsShown(ShowsBag), 10);
        _client.Frames(40, 0.05);
        Assert.True(IsShown(ShowsBag));
    }

    [Fact]
    public void Who_has_just_taken_the_ring_is_not_led_to_the_story_by_a_lesson()
    {
        const int Gear = 70;
        EnterTaught(Gear, 31, 1000590);
        LogUIMgr.IsAutoTest = true;
        Until(() => MapMgr.Instance.CanSendMapReq);
        BaseUI.ClickParentTask(TaskSys.CEMATIANXIA_ID);
        Until(() => TaskSys.Instance.AcceptTaskContainsID(TaskSys.CEMATIANXIA_ID), 60);
        LogUIMgr.IsAutoTest = false;
        Until(() => Guide.IsExecutingGuide(), 60);
        Press(Key.Escape);
        Settle();
        Press("YesBtn");
        Until(() => Guide.GetCurGuide() == null);
        _client.Frames(100, 0.05);
        Assert.NotEqual(TaskKind.Main, TaskSys.Instance.currentTask?.type);
    }

    [Fact]
    public void Escape_asks_whether_to_skip_the_lesson_also_in_the_menu()
    {
        const int OpensMenu = 1301;
        EnterTaught(13, 2);
        Until(() => IsShown(OpensMenu), 60);
        Press("allFunction");
        Until(() => Showing("xitongwanfa") != null);
        RightBtn.Instance.HandleRightBtn(() => Assert.Fail("The key has left the game, not the lesson."));
        Settle();
        Press("YesBtn");
        Until(() => Guide.GetCurGuide() == null);
    }

    [Fact]
    public void Who_wants_no_guides_gets_none_at_any_level()
    {
        EnterTaught(13, 2);
        Until(() => Guide.IsExecutingGuide(), 60);
        Guide.Skip();
        Until(() => Guide.GetCurGuide() == null && !WindowRoot.CheckNeedClickBtn());
        Gm("level 12");
        Guide.CancelGuide(NewPlayerGuideModuleType.Module60, false);
        _client.Frames(60, 0.05);
        string? stored = null;
        CClientStore.Instance.CSClientGet(2, answer => stored = answer.body!.clientstoreGetRsp.value);
        Until(() => stored != null);
        Assert.Equal("-1", stored);
        Assert.Null(Guide.GetCurGuide());
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
        {
            Guide.Update();
        }
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    /// <summary>Each control comes with its moment, and all are back in the end.</summary>
    [Fact]
    public void The_first_fight_shows_its_controls_one_by_one()
    {
        LogUIMgr.IsAutoTest = false;
        EnterAgain("newcomer");
        Until(() => Hero != null && GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState);
        Until(() => CBaseGameType.m_insceneOver);
        var screen = TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.play_ui_window)!;
        bool IsThere(string control) => screen.GetTrans(control)!.OwnActive;
        Until(() => !IsThere("SkillRootRotation") && !IsThere("peerlessRoot") && !IsThere("changeWeaponRoot"));
        // What the teacher says stops the fight, and a click lets it go on.
        Press("skipBtn");
        Until(() => Showing("newplayerguidemaskbtn") != null && GameState.GetLevelStateType() == GameState.ELevelStateType.Level_Pause);
        _client.Frames(60, 0.05);
        HandleErrorWindow.Ask("Not while this is open.", null);
        Press(Key.Space);
        Press(Key.Space);
        Assert.Equal(GameState.ELevelStateType.Level_Pause, GameState.GetLevelStateType());
        Press("NoBtn");
        Until(() =>
        {
            Press("newplayerguidemaskbtn");
            return GameState.GetLevelStateType() != GameState.ELevelStateType.Level_Pause;
        });
        Until(() => Shows("J strikes. Hold it."));
        var events = EventSys.Instance;
        events.AddEventNow(Event.SceneNextMonsterFinish, 5, 1);
        Until(() => IsThere("SkillRootRotation") && Shows("K, L, I and O: your skills."));
        events.AddEventNow(Event.SceneNextMonsterFinish, 5, 3);
        Until(() => IsThere("peerlessRoot") && Shows("Your rage is full. Press V!"));
        Press("peerlessBtn");
        Until(() => !TarvoWindowMgr.Instance.CheckWindowOpen(TarvoWindowEnum.guide_ui_window));
        events.AddEventNow(Event.Black_UI_Window_OnOff, false, TableLoader.Instance.Find<ResSceneTrigger>(5181)!);
        Until(() => IsThere("changeWeaponRoot"));
        Assert.False(IsThere("zidong_btn"));
        var other = EquipSys.Instance.GetSecondaryWeapon(WeaponSwapType.Normal)!.m_tableData!.set;
        Assert.NotNull(PSkillSys.Instance.GetSkillByWeaponAndBtnKey(PSkillSys.Instance.m_weaponList, other, "1"));
        Guide.ResetFuBenGuide();
        Assert.True(IsThere("zidong_btn"));
        LogUIMgr.IsAutoTest = true;
    }

    /// <summary>The fight stands still while he speaks, and no longer.</summary>
    [Fact]
    public void A_dungeon_goes_on_when_the_teacher_has_spoken()
    {
        const int FirstDungeon = 21;
        EnterTaught(FirstDungeon, 8);
        Until(() => MapMgr.Instance.CanSendMapReq && MapMgr.Instance.CanSwitchMap());
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(1010201, false), null, false);
        Until(() => Guide.GetCurModule() == FirstDungeon && Guide.IsExecutingGuide() && SceneSys.Instance.GameIsPause, 60);
        _client.Frames(60, 0.05);
        PressWhatIsAsked(Guide.GetCurGuide()!.m_step!);
        Until(() => Guide.GetCurGuide() == null && !SceneSys.Instance.GameIsPause);
        Assert.True(TaskSys.Instance.m_isInAutoTask, "The story goes on after the dungeon.");
    }

    private static bool Shows(string text) =>
        OpenWindows().SelectMany(window => Below(window.Node)).Any(node => node.Active && node.Get<Label>()?.Text == text);

    private static bool IsShown(int step) => Guide.IsExecutingGuide() && Guide.GetCurGuide()!.m_step!.m_ID == step;

    /// <summary>A hero for whom only one guide is left.</summary>
    private void EnterTaught(int module, int level, int story = 0)
    {
        Enter("new");
        Gm($"level {level}");
        if (story > 0)
        {
            Gm($"story {story}");
        }
        var others = TableLoader.Instance.All<ResGuide>().Select(row => row.ID.ModuleID).Distinct().Where(other => other != module);
        CClientStore.Instance.CSClientSet(2, string.Concat(others.Select(other => $"{other},0,")));
        _client.Frames(10);
        SignOut();
        LogUIMgr.IsAutoTest = false;
        EnterAgain("new");
        Until(() => IsInTown);
    }

    /// <summary>Does what a step of the guide waits for: a click on what it points at, or anywhere.</summary>
    private void PressWhatIsAsked(NewPlayerGuideStep step)
    {
        if (step.m_uiName != "")
        {
            Press(step.m_uiName);
            return;
        }
        // The teacher is hurried first.
        while (!step.m_isEnd)
        {
            Press("newplayerguidemaskbtn");
            _client.Frames(10, 0.05);
        }
    }
}
