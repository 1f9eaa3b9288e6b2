namespace Client.Tests;

/// <summary>Tasks that begin and end at the townsfolk.</summary>
public sealed class TalkTests(ClientFixture client) : TownTests(client)
{
    private const int Magistrate = 1001;

    private static TaskSys Tasks => TaskSys.Instance;

    [Fact]
    public void The_catch_is_drawn_by_the_server_and_pays_what_the_talk_shows()
    {
        const int Fishing = 2000040, Carp = 421113;
        Enter("adept");
        Until(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(11301, null);
        Await(Event.SceneChangeFinished);
        Tasks.SendTaskAcceptReq(Fishing, null);
        Until(() => Tasks.GetTask(Fishing)?.m_state == TaskStateType.TST_Accepted);
        EventSys.Instance.AddEvent(Event.KZT_HANDLE_MOVE_TO_COLLECTION, Carp, null);

        // The button presses itself.
        Until(() => Showing("paomadeng") != null, 120);
        Until(() => Showing("collectResult") != null);
        var quality = Tasks.GetCurTaskItemQuality(Carp);
        var caught = TableLoader.Instance.Find<ResTaskItem>(new TaskItemID { type = Carp, quality = quality })!;
        Assert.Equal(caught.collectStr, TextOf("collectResult"));

        // He takes it there by himself.
        Until(() => Showing("btn_commit") != null, 120);
        var (promised, gold) = (TaskNPCSys.RewardsByLevel(Tasks.GetResTaskById(Fishing)!)!.Single(line => line.id == ItemIds.Gold).num,
            PackSys.Instance.GetMoney());
        Assert.Equal($"[ffffff]{promised}", Below(Showing("twoItems")!).Last(node => node.Name == "txt").Get<Engine.Label>()!.Text);
        Press("btn_commit");
        Until(() => Tasks.CheckIDCommitted(Fishing) && Showing("task_npc_ui_window") == null);
        Assert.Equal((promised, 0), (PackSys.Instance.GetMoney() - gold, Tasks.GetCurTaskItemQuality(Carp)));
    }

    [Fact]
    public void A_newcomer_who_does_nothing_is_taken_to_the_magistrate_but_not_at_once()
    {
        Enter("new");
        LogUIMgr.IsAutoTest = false;
        var place = Hero!.viewComponent.position;
        _client.Frames(400, 0.05);
        Assert.Equal(place, Hero.viewComponent.position);

        Until(() => Showing("npc_showing_ui_window") != null, 90);
        Until(() => Showing("plot_ui_window") != null);
        Until(() => Showing("chapter_ui_window") != null, 60);
        Press("chapter_ui_window/bg_blk");
        Assert.NotNull(Showing("chapter_ui_window"));
        Until(() => Showing("guanbi") != null);
        Press("chapter_ui_window/bg_blk");
        Assert.Null(Showing("chapter_ui_window"));
    }

    [Fact]
    public void A_click_on_his_words_takes_the_choice_that_is_counted_down()
    {
        var taken = 0;
        Enter("adept");
        TaskNPCSys.Instance.ShowTaskNPCWindow(
            true, [.. Enumerable.Range(1, 3).Select(id => new TaskNPCWindow.NPCDialogButton($"{id}", "", () => taken = id, id))], true, 2);
        Until(() => Showing("choice_0") != null);
        Press(EventCamera.NodeAt(App.ScreenSize * new Vector2(0.55f, 0.22f))!);
        Assert.Equal(2, taken);
    }

    [Fact]
    public void A_click_that_was_meant_for_the_page_before_does_not_end_the_talk()
    {
        const int Offered = 7;
        Enter("adept");
        void Offer() => TaskNPCSys.Instance.ShowCanAcceptTaskNPCWindow(new() { ID = Offered, npcID = Magistrate, taskDialog = "Fetch my hat." });
        TaskNPCSys.Instance.ShowTaskNPCWindow(true, [new("Hats", "", Offer, Offered), new("Shoes", "", () => { }, 0)], true, Offered);
        Until(() => Showing("btn_main") != null);
        Press("btn_input_block");
        Assert.NotNull(Showing("btn_main"));
        _client.Frames(30, 0.05);
        Press("btn_input_block");
        Until(() => Showing("btn_main") == null, 2);

        // Whoever presses Escape means it.
        TaskNPCSys.Instance.ShowTaskNPCWindow(true, [new("Hats", "", Offer, Offered)], true, 0);
        Until(() => Showing("choice_0") != null);
        Press(Key.Escape);
        Assert.Null(Showing("choice_0"));
    }

    [Fact]
    public void A_story_silences_who_was_about_to_say_his_everyday_line()
    {
        Enter("new");
        TaskNPCSys.Instance.ShowTaskNPCWindow(true, [], true, 0);
        TaskNPCSys.Instance.ShowTaskNPCWindow(true, [], true, 0);
        Tasks.TalkToNPC(Tasks.GetMainLine().m_task!);
        Until(() => CPlotSys.Instance.CheckIsPlayingPlot());
        // He arrives just now, with the key of his sword still held.
        TaskNPCSys.Instance.HandleNPCNavSuccess(Magistrate, 0);
        var hasStruck = false;
        RawInput.Current.Set(Key.J, true);
        for (var i = 0; i < 60; i++)
        {
            _client.Frames(1, 0.05);
            RawInput.Current.BeginFrame();
            hasStruck |= Hero!.ActiveState is SkillState;
        }
        RawInput.Current.ReleaseAll();
        RawInput.Current.BeginFrame();
        Assert.False(hasStruck);
        Assert.NotNull(Showing("plot_ui_window"));
        Assert.Null(Showing("task_npc_ui_window"));
    }

    [Fact]
    public void Who_is_spoken_to_stands_and_listens_unless_he_is_beaten_and_goes_on_by_the_same_key()
    {
        Enter("adept");
        TaskNPCSys.Instance.ShowTaskNPCWindow(true, [], true, 0);
        Until(() => Showing("task_npc_ui_window") != null);
        var place = Hero!.viewComponent.position;
        RawInput.Current.Set(Key.D, true);
        _client.Frames(20, 0.05);
        Assert.Equal(place, Hero.viewComponent.position);

        Hero.SendActorComponentEvent(new HitEvent(false, 0, false, null));
        Until(() => HasGone(), 1);
        Hero.SendActorComponentEvent(new HitEvent(true, 0, false, null));
        Settle();
        place = Hero.viewComponent.position;
        _client.Frames(20, 0.05);
        Assert.Equal(place, Hero.viewComponent.position);
        TaskNPCSys.Instance.CloseTaskNPCWindow();
        Until(() => HasGone(), 2);

        bool HasGone() => Vector3.Distance(place, Hero!.viewComponent.position) > 0.5f;
    }

    [Fact]
    public void A_story_whose_window_never_comes_does_not_hold_the_hero()
    {
        Enter("new");
        Tasks.TalkToNPC(Tasks.GetMainLine().m_task!);
        Until(() => CPlotSys.Instance.CheckIsPlayingPlot());
        var windows = TarvoWindowMgr.Instance!;
        windows.DestroyWindow(new(TarvoWindowEnum.plot_ui_window, null), windows.GetWindowRoot(TarvoWindowEnum.plot_ui_window));
        _client.Frames(20, 0.05);
        var place = Hero!.viewComponent.position;
        RawInput.Current.Set(Key.D, true);
        Until(() => Vector3.Distance(place, Hero!.viewComponent.position) > 0.5f, 2);
    }

    [Fact]
    public void A_companion_who_stays_behind_takes_no_townsman_with_him()
    {
        const int WalkWithTian = 1000160, Fields = 113;
        Enter("new");
        var walk = Tasks.GetResTaskById(WalkWithTian);
        TaskEscortSys.Instance.StartEscort(walk);
        Assert.NotNull(TaskEscortSys.Instance.m_npcActor);
        Gm($"map {Fields}");
        Until(() => MapMgr.Instance.CurrentMapID == Fields && IsInTown);
        Assert.Null(TaskEscortSys.Instance.m_npcActor);
        var people = People();
        TaskEscortSys.Instance.StartEscort(walk);
        Assert.Equal(people, People());

        // Who isn't here is said to be away.
        Tasks.GotoTaskNpc(Magistrate, 0, null);
        Until(() => HandleErrTipsWindow.m_contentStr == "Magistrate Lu is not here now.", 5);

        static int[] People() => [.. TableLoader.Instance.All<ResNPC>().Select(row => row.ID)
            .Where(id => TaskNPCSys.Instance.GetNpcSceneActorByID(id) is { attributeComponent.sceneTableData: { } described } && described.Id == id)];
    }

    [Fact]
    public void A_talk_that_waits_for_a_card_is_dropped_when_the_hero_is_carried_off()
    {
        Enter("new");
        Until(() => IsInTown && MapMgr.Instance.CanSendMapReq);
        HandleUnlockTipWindow.Queue(HandleUnlockTipWindow.Function, (int)EnumFunctionID.SkillSystem);
        Until(() => Showing("tip_unlock_ui_window") != null);
        TaskNPCSys.Instance.ShowTaskNPCWindow(true, [], true, 0);
        _client.Frames(20, 0.05);
        Gm("map 113");
        for (var i = 0; i < 200; i++)
        {
            _client.Frames(1, 0.05);
            Assert.Null(Showing("task_npc_ui_window"));
        }
        Assert.True(IsInTown && !TaskNPCSys.Instance.IsTalkDue);
    }

    [Fact]
    public void Who_thinks_an_invitation_over_can_talk_to_people()
    {
        const int Widow = 1103;
        Enter("adept");
        Gm("map 113");
        Until(() => MapMgr.Instance.CurrentMapID == 113 && IsInTown && MapMgr.Instance.CanSendMapReq);
        Gm("residents 1");
        Gm("teaminvite");
        Until(() => Showing("teaminvite_tips_ui_window") != null);
        Tasks.GotoTaskNpc(Widow, 0, null);
        Until(() => Showing("task_npc_ui_window") != null || Showing("teaminvite_tips_ui_window") == null, 60);
        Assert.NotNull(Showing("teaminvite_tips_ui_window"));
    }

    [Theory]
    [InlineData(TarvoWindowEnum.plot_ui_window)]
    [InlineData(TarvoWindowEnum.task_npc_ui_window)]
    public void A_call_in_a_talk_leaves_the_main_screen_hidden(TarvoWindowEnum talk)
    {
        Enter("adept");
        Open(talk);
        Assert.False(IsMainShown());
        Open(TarvoWindowEnum.match_succeeded_ui_window);
        Press("btn_no");
        Until(() => Showing("match_succeeded_ui_window") == null);
        Assert.False(IsMainShown());
        Press(Key.Escape);
        Until(IsMainShown);

        static bool IsMainShown() =>
            TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.primary_ui_window) is { m_open: true, m_cameraStruct.m_camera.Enabled: true };
    }
}
