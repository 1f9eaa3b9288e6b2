using Task = tarvo_resource.Task;

namespace Client.Tests;

/// <summary>The story goes on by itself, but never against the player.</summary>
public sealed class AutoRunTests(ClientFixture client) : TownTests(client)
{
    private const int First = 1000010, Aside = 2000010;

    private static TaskSys Tasks => TaskSys.Instance;

    private static Vector3 Place => Hero!.viewComponent.position;

    [Fact]
    public void Story_waits_for_who_reads_a_window()
    {
        Enter("new");
        Open(TarvoWindowEnum.packsack_main_ui_window, WeaponMainUIWindow.BagState);
        var place = Place;
        Gm($"task {First}");
        _client.Frames(100, 0.05);
        Assert.Equal(place, Place);
        Press("back_btn");
        Until(() => Vector3.Distance(place, Place) > 1 || Showing("npc_showing_ui_window") != null, 10);
    }

    [Fact]
    public void Journey_of_the_story_waits_for_who_opens_a_window_after_it_has_begun()
    {
        const int EastRoad = 1000220, Town = 112, Fields = 113;
        Enter("new");
        Gm("level 12");
        Gm($"story {EastRoad}");
        SignOut();
        EnterAgain("new");
        Until(() => IsInTown && MapMgr.Instance.CanSendMapReq);
        Press($"taskitem{EastRoad}");
        Until(() => Hero!.StateType == ActorStateType.Skill);
        Open(TarvoWindowEnum.packsack_main_ui_window, WeaponMainUIWindow.BagState);
        _client.Frames(100, 0.05);
        Assert.Equal((Town, true), (MapMgr.Instance.CurrentMapID, Showing("back_btn") != null));
        Press("back_btn");
        // He may look at another page before the hero is gone.
        _client.Frames(10, 0.05);
        Assert.Equal(ActorStateType.Skill, Hero!.StateType);
        Until(() => MapMgr.Instance.CurrentMapID == Fields, 10);
    }

    [Fact]
    public void Fight_of_the_story_waits_for_who_opens_a_window_on_the_way()
    {
        Enter("new");
        var phase = TableLoader.Instance.All<tarvo_resource.ResSinglePlot>().First();
        Gm($"map {phase.sceneID}");
        Until(() => MapMgr.Instance.CurrentMapID == phase.sceneID && IsInTown && MapMgr.Instance.CanSendMapReq);
        Vector3 goal = new(phase.triggerPosX, phase.triggerPosY, phase.triggerPosZ);
        SinglePlotMap.Instance.GoToTrigger(phase.ID, false, 0);
        Open(TarvoWindowEnum.packsack_main_ui_window, WeaponMainUIWindow.BagState);
        Until(() => Vector3.Distance(goal, Place) < 2 && Hero!.StateType == ActorStateType.Idle);
        _client.Frames(100, 0.05);
        Assert.NotNull(Showing("back_btn"));
        Press("back_btn");
        Until(() => MapMgr.Instance.isSinglePlot(), 10);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Story_that_waits_for_the_card_of_a_general_outlasts_a_look_into_the_menu_but_no_page_that_is_chosen_there(bool isChosen)
    {
        EnterBeforeDungeon();
        CCardSys.Instance.m_hasNewCardWindowWait = true;
        Tasks.AutoRunTask(Tasks.GetMainLine());
        _client.Frames(40, 0.05);
        Press("allFunction");
        CCardSys.Instance.m_hasNewCardWindowWait = false;
        _client.Frames(100, 0.05);
        Assert.True(IsInTown && HandlePrimaryWindow.IsMenuShown);
        if (isChosen)
        {
            Press("xitongwanfa/jineng");
            Settle();
            Press("back_btn");
            Settle();
        }
        Press("allFunction");
        _client.Frames(100, 0.05);
        Until(() => IsInTown == isChosen, 20);
    }

    [Fact]
    public void A_question_keeps_a_general_and_the_story_waiting_for_a_while_only()
    {
        const int ZhaoYun = 119;
        EnterBeforeDungeon();
        Gm($"general {ZhaoYun}");
        Press("btn_certain");
        HandleErrorWindow.Call("Another match?", () => { });
        Tasks.AutoRunTask(Tasks.GetMainLine());
        _client.Frames(200, 0.05);
        Assert.True(IsInTown && CCardSys.Instance.m_hasNewCardWindowWait);
        Until(() => !IsInTown);
        Assert.Contains(ZhaoYun, CCardSys.Instance.m_cardTeamList[10]);
    }

    [Fact]
    public void What_is_to_be_handed_over_does_not_lie_over_the_menu()
    {
        const int Sword = 1000360, Fields = 113;
        Enter("new");
        Gm("level 15");
        Gm($"story {Sword}");
        SignOut();
        EnterAgain("new");
        Until(() => IsInTown && MapMgr.Instance.CanSendMapReq);
        Gm($"map {Fields}");
        Until(() => MapMgr.Instance.CurrentMapID == Fields && IsInTown && MapMgr.Instance.CanSendMapReq);
        Press($"taskitem{Sword}");
        Until(() => Hero!.attributeComponent.IsNav);
        Press("allFunction");
        Until(() => !Hero!.attributeComponent.IsNav, 60);
        _client.Frames(60, 0.05);
        Assert.Equal((true, false), (HandlePrimaryWindow.IsMenuShown, TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.packsack_tips_ui_window)));
        Press("allFunction");
        Until(() => TarvoWindowMgr.Instance.CheckWindowOpen(TarvoWindowEnum.packsack_tips_ui_window), 10);
    }

    [Fact]
    public void Story_that_goes_on_after_a_dungeon_waits_for_who_reads_a_card()
    {
        const int Outpost = 1010201;
        Enter("new");
        Gm("level 5");
        SignOut();
        EnterAgain("new");
        Until(() => IsInTown && MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(Outpost, false), null, false);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && CBaseGameType.m_insceneOver);
        Gm("level 6");
        Gm($"task {First}");
        Until(() => !TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.chapter_ui_window));
        Tasks.SetAutoTaskState(true);
        MapMgr.Instance.ExitCurMap(null);
        Until(() => IsInTown && Showing("tip_unlock_ui_window") != null);
        _client.Frames(60, 0.05);
        Assert.True(Tasks.GetTask(First)?.GetIsFinish());
        while (Showing("tip_unlock_ui_window") != null)
        {
            Press("btn_ok");
        }
        Until(() => Tasks.GetTask(First) == null, 10);
    }

    [Fact]
    public void Story_that_goes_on_after_a_dungeon_waits_for_who_sees_his_new_realm()
    {
        const int Outpost = 1010201;
        Enter("adept");
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(Outpost, false), null, false);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && CBaseGameType.m_insceneOver);
        Tasks.SetAutoTaskState(true);
        Tasks.SetNextAutoTask(Tasks.GetMainLine()!.m_task);
        MapMgr.Instance.ExitCurMap(null);
        Until(() => IsInTown);
        Open(TarvoWindowEnum.LimitBreakSucWindow);
        var place = Place;
        _client.Frames(100, 0.05);
        Assert.Equal(place, Place);
        Array.ForEach(["btn_certain", "btn"], Press);
        Until(() => Vector3.Distance(place, Place) > 1 || !IsInTown, 10);
    }

    /// <summary>What comes up while he casts waits for the end of that, and used to keep the menu from ending it.</summary>
    [Fact]
    public void A_press_on_the_menu_ends_a_journey_that_has_begun_though_a_task_is_due()
    {
        bool? isDone = null;
        Enter("new");
        Until(() => MapMgr.Instance.CanSendMapReq);
        Hero!.SendActorComponentEvent(new PlayerTeleportEvent(done => isDone = done));
        Tasks.AutoRunTask(Tasks.GetMainLine());
        _client.Frames(4, 0.05);
        Assert.True(Tasks.IsNextDue);
        Press("allFunction");
        Assert.False(isDone);
        _client.Frames(100, 0.05);
        Assert.False(Tasks.m_isInAutoTask);
    }

    [Fact]
    public void Journey_of_the_players_own_ends_the_run()
    {
        Enter("new");
        Until(() => MapMgr.Instance.CanSendMapReq);
        Tasks.SetAutoTaskState(true);
        Tasks.SetCurrentTask(Tasks.GetMainLine().m_task);
        MapMgr.Instance.GoToMap(11301, null);
        Until(() => MapMgr.Instance.CurrentMapID == 113 && IsInTown && MapMgr.Instance.CanSendMapReq);
        var place = Place;
        _client.Frames(100, 0.05);
        Assert.Equal((113, place, false), (MapMgr.Instance.CurrentMapID, Place, Tasks.m_isInAutoTask));
    }

    [Fact]
    public void Who_goes_by_the_calendar_is_left_there()
    {
        Enter("adept");
        Until(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(11301, null);
        Until(() => MapMgr.Instance.CurrentMapID == 113 && IsInTown && MapMgr.Instance.CanSendMapReq);
        Press("sysBtnRoot/daily");
        Tasks.SetAutoTaskState(true);
        Tasks.SetCurrentTask(Tasks.GetMainLine().m_task);
        Press("item440015/task_card_1/btn_goahead");
        Until(() => Showing("envelope_ui_window") != null);
        var place = Place;
        _client.Frames(100, 0.05);
        Assert.Equal((place, true), (Place, Showing("envelope_ui_window") != null));
    }

    [Fact]
    public void Side_task_that_a_level_brings_leaves_the_hero_where_he_is()
    {
        Enter("new");
        var place = Place;
        Gm("level 12");
        _client.Frames(200, 0.05);
        Assert.Equal(place, Place);
        Assert.Equal(TaskStateType.TST_Unaccept, Tasks.GetTask(Aside)!.m_state);
    }

    private void EnterBeforeDungeon()
    {
        var dungeon = TableLoader.Instance.All<Task>().First(task => task is { type: TaskKind.Main, completeType: Completion.Dungeon });
        Enter("new");
        Gm("level 12");
        Gm($"story {dungeon.ID}");
        SignOut();
        EnterAgain("new");
        Until(() => IsInTown && MapMgr.Instance.CanSendMapReq);
    }
}
