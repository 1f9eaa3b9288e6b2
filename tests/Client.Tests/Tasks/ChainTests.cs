namespace Client.Tests;

public sealed class ChainTests(ClientFixture client) : TaskPlayer(client)
{
    private const int Ring = TaskSys.CEMATIANXIA_ID, Week = TaskSys.WEEKLYTASK_ID;

    private static int StepOf(int chain) => Tasks.GetChildTask(chain)?.m_task!.ID ?? chain;

    private static int Diamonds => PackSys.Instance.GetDiamond();

    [Fact]
    public void A_ring_is_taken_from_the_guard_and_runs_to_its_end()
    {
        Enter("adept");
        BaseUI.ClickParentTask(Ring);
        Until(() => Tasks.AcceptTaskContainsID(Ring), 60);
        Until(() => Showing("taskitem" + StepOf(Ring)) != null);
        Assert.EndsWith("(1/10)", TextOf($"taskitem{StepOf(Ring)}/ContentContainer/label_content"));
        Play(() => StepOf(Ring), () => Tasks.CheckIDCommitted(Ring), 1500);
        Assert.True(CAccMgr.Instance.Level > 30);
        Until(() => Showing("taskitem" + StepOf(Ring)) != null);
        Assert.EndsWith("(1/10)", TextOf($"taskitem{StepOf(Ring)}/ContentContainer/label_content"));
    }

    [Fact]
    public void A_stretch_of_the_week_is_taken_and_ends_with_its_gift()
    {
        Enter("adept");
        Play(() => StepOf(Week), () => Tasks.GetWeeklyTaskRewardIDList() is [5], 900);
        Until(() => Showing("weeklyreward_ui_window") != null);
        Press(Key.Escape);
        Until(() => Showing("taskitem" + StepOf(Week)) != null);
        Assert.Contains(TextData.GetText(9008), TextOf($"taskitem{StepOf(Week)}/ContentContainer/task_label"));
    }

    [Fact]
    public void The_larger_reward_is_paid_only_when_it_is_wanted_and_can_be_afforded()
    {
        Enter("veteran");
        var before = Diamonds;
        FinishStep();
        Press("checkBox");
        Press("checkBox");
        Assert.Empty(Tasks.m_autoDoubleRewardTasks);
        Press("doubleBtn");
        Until(() => Tasks.GetCemaProgress() == 1);
        Assert.Equal(before - 5, Diamonds);

        Gm($"item {ItemIds.BoundDiamonds} {1 - Diamonds}");
        FinishStep();
        // While he is asked for diamonds, nothing is handed in.
        Press("doubleBtn");
        Until(() => Showing("bangzuanbuqi_ui_window") != null);
        _client.Frames(150, 0.1);
        Assert.Equal(1, Tasks.GetCemaProgress());
        Press(Key.Escape);
        Press("checkBox");
        Until(() => Tasks.GetCemaProgress() == 2);
        Assert.Equal(1, Diamonds);
        Assert.Empty(Tasks.m_autoDoubleRewardTasks);
        Assert.Equal(6, Tasks.GetDoubleRewardTaskDiamond(Tasks.GetChildTask(Ring)!.m_task));

        // Who reads something is not disturbed: it comes when he has done, or is taken unseen.
        Open(TarvoWindowEnum.packsack_main_ui_window, WeaponMainUIWindow.BagState);
        Gm($"task {StepOf(Ring)}");
        _client.Frames(60, 0.05);
        Assert.Null(Showing("task_reward_ui_window"));
        Press(Key.Escape);
        Until(() => Showing("task_reward_ui_window") != null);
        Press("nomalBtn");
        Until(() => Tasks.GetCemaProgress() == 3);
        FinishStep();
        Press("nomalBtn");
        Until(() => Tasks.GetCemaProgress() == 4);

        // The wheel waits for his eyes.
        Open(TarvoWindowEnum.packsack_main_ui_window, WeaponMainUIWindow.BagState);
        Gm($"task {StepOf(Ring)}");
        _client.Frames(200, 0.1);
        Assert.Equal(4, Tasks.GetCemaProgress());
        Press(Key.Escape);
        Press("nomalBtn");
        Until(() => Showing("choujiang_ui_window") != null);

        void FinishStep()
        {
            Gm($"task {StepOf(Ring)}");
            Until(() => Showing("task_reward_ui_window") != null);
        }
    }

    [Fact]
    public void At_the_highest_level_a_bounty_pays_the_gold_that_it_shows()
    {
        Enter("veteran");
        Gm("level 100");
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown);
        Assert.Equal("Highest level", TextOf("exp_speed"));
        Gm($"task {StepOf(Ring)}");
        Until(() => Showing("task_reward_ui_window") != null);
        var (gold, shown) = (PackSys.Instance.GetMoney(), Below(Showing("item_root")!).Where(node => node.Get<Sprite>()?.SpriteName == "ico_coin")
            .Sum(coin => int.Parse(coin.Parent!.Find("txt")!.Get<Label>()!.Text, System.Globalization.CultureInfo.InvariantCulture)));
        Press("nomalBtn");
        Until(() => Tasks.GetCemaProgress() == 1);
        Assert.Equal((true, gold + shown), (shown is > 5000 and < 20000, PackSys.Instance.GetMoney()));
    }

    [Fact]
    public void A_ring_carries_nobody_out_of_the_window_that_he_reads()
    {
        Enter("veteran");
        var town = MapMgr.Instance.CurrentMapID;
        Open(TarvoWindowEnum.packsack_main_ui_window, WeaponMainUIWindow.BagState);
        Gm($"task {StepOf(Ring)}");
        Until(() => Tasks.GetCemaProgress() == 1);
        _client.Frames(200, 0.1);
        Assert.Equal((town, true), (MapMgr.Instance.CurrentMapID, Showing("back_btn") != null));
        Press(Key.Escape);
        Until(() => MapMgr.Instance.CurrentMapID != town);
    }

    [Fact]
    public void Who_pays_for_bounties_is_sent_to_none()
    {
        const int Token = 421501;
        Enter("veteran");
        Gm($"item {Token} 5");
        Until(() => PackSys.Instance.GetSPItemCountByID(Token) >= 5);
        var place = Hero!.viewComponent.position;
        BaseUI.ShowUseItem(StepOf(Ring), Token, 5, 10);
        Until(() => Showing("cema_tips_ui_window") != null);
        Press("btn_plus");
        Press("buttonOk");
        Until(() => Tasks.GetCemaProgress() == 2);
        _client.Frames(200, 0.1);
        Assert.InRange(Vector3.Distance(place, Hero.viewComponent.position), 0, 3);
    }

    [Fact]
    public void Who_pays_for_the_whole_ring_amid_an_errand_fights_on_for_that()
    {
        const int Deserters = 2000090;
        Enter("veteran");
        Tasks.SendTaskAcceptReq(Deserters, null);
        Until(() => Tasks.GetTask(Deserters)?.m_state == TaskStateType.TST_Accepted);
        BaseUI.ClickParentTask(Deserters);
        Until(() => Tasks.GetTask(Deserters)?.m_progress >= 1, 120);
        Press("cemaling");
        Press("btn_max");
        Press("buttonOk");
        Until(() => Tasks.GetCemaProgress() == 10);
        Until(() => Tasks.GetTask(Deserters)?.m_progress >= 5, 90);

        // Now the picture has nothing to settle, and brings the ring's own reward and the next ring.
        Press("cemaling");
        Until(() => Tasks.CheckIDCommitted(Ring) && Tasks.GetCemaProgress() == 0);
    }

    [Fact]
    public void A_bounty_that_is_finished_on_the_way_waits_for_who_has_chosen_an_errand()
    {
        const int OldHabits = 2000090, RiverTolls = 2000100;
        Enter("veteran");
        Tasks.SendTaskAcceptReq(OldHabits, null);
        Until(() => Tasks.GetTask(OldHabits) is { m_state: TaskStateType.TST_Accepted });
        Until(() => Showing("taskitem" + OldHabits) != null && MapMgr.Instance.CanSendMapReq);
        Press("taskitem" + OldHabits);
        Until(() => Tasks.GetTask(OldHabits)!.m_progress > 0, 120);

        // His menu ends the run, but not his fight.
        Press("allFunction");
        var bounty = StepOf(Ring);
        Gm($"task {bounty}");
        Until(() => Tasks.GetTask(OldHabits)!.GetIsFinish(), 200);
        Assert.Equal((bounty, true), (StepOf(Ring), Tasks.GetTask(bounty)!.GetIsFinish()));

        // Who presses its row is paid, and the ring goes on.
        Press("taskitem" + bounty);
        Until(() => Showing("task_reward_ui_window") != null);
        Press("nomalBtn");
        Until(() => Tasks.GetCemaProgress() == 1 && Tasks.currentTask?.hastask == Ring);

        // Now he is at the ring, and an errand waits.
        Gm($"task {RiverTolls}");
        Until(() => Tasks.GetTask(RiverTolls)?.GetIsFinish() == true);
        _client.Frames(40, 0.05);
        Assert.Equal(Ring, Tasks.currentTask?.hastask);
    }

    [Fact]
    public void A_ring_that_waits_for_a_reader_leaves_him_in_the_dungeon_that_he_goes_into_and_rides_on_afterwards()
    {
        const int Outpost = 1010201;
        Enter("veteran");
        var town = MapMgr.Instance.CurrentMapID;
        Open(TarvoWindowEnum.packsack_main_ui_window, WeaponMainUIWindow.BagState);
        Gm($"task {StepOf(Ring)}");
        Until(() => Tasks.GetCemaProgress() == 1);
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(Outpost, false), null, false);
        Until(() => IsInDungeon() && HandleLoadingWindow.m_loadingOver);
        _client.Frames(200, 0.05);
        Assert.True(IsInDungeon());
        SceneSys.Instance.curSceneController!.GiveupAndQuitFuben();
        Until(() => IsInTown);
        Until(() => MapMgr.Instance.CurrentMapID != town && IsInTown);

        static bool IsInDungeon() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState;
    }

    [Fact]
    public void An_errand_whose_time_has_run_out_meanwhile_is_offered_anew_before_he_sets_out()
    {
        Enter("adept");
        Play(() => StepOf(Week), () => Tasks.GetTaskById(Week)?.m_progress >= 1);
        Until(() => StepOf(Week) != Week);
        Tasks.CloseAutoRunTask();
        Skip(TimeSpan.FromMinutes(16));
        var step = Tasks.GetTask(StepOf(Week))!;
        Tasks.AutoRunTask(step);
        Until(() => Showing("timeout_tips_ui_window") != null);
        Press("btn_ok");
        Until(() => Tasks.GetTaskRestTime(step) > 0);
    }

    [Fact]
    public void A_feather_takes_the_hero_to_his_task()
    {
        Enter("new");
        Gm($"item {TaskSys.XIAOFEIXIE_ID} 2");
        Press("taskitem1000010/feixie");
        Until(() => Showing("npc_showing_ui_window") != null, 5);
        Assert.Equal(1, Tasks.GetItemNumInPack(TaskSys.XIAOFEIXIE_ID));
        Assert.Equal("1 feather left.", HandleErrTipsWindow.m_contentStr);
        Assert.False(Tasks.m_isCurrentTaskUseFeiXie);
    }

    [Fact]
    public void A_feather_whose_journey_is_broken_off_is_not_spent_on_a_later_one()
    {
        const int Cart = 1000230;
        static bool IsCasting() => Hero!.ActiveState is SkillState { CurrentCombo.m_triggerKey: SkillKey.Transport };
        Enter("new");
        Gm($"item {TaskSys.XIAOFEIXIE_ID} 2");
        Gm($"story {Cart}");
        Until(() => Showing($"taskitem{Cart}/feixie") != null && MapMgr.Instance.CanSendMapReq);
        Press($"taskitem{Cart}/feixie");
        Until(IsCasting);

        // Once more: that is another journey, and still one with a feather.
        Press($"taskitem{Cart}/feixie");
        Until(IsCasting);
        Assert.True(Tasks.m_isCurrentTaskUseFeiXie);
        Hero!.GoIdle();
        Assert.False(Tasks.m_isCurrentTaskUseFeiXie);

        // A guild that is gone lets nobody in.
        Tasks.GetTask(Cart)!.m_dst_gid = 999;
        Press($"taskitem{Cart}/feixie");
        Until(IsCasting);
        Assert.True(Tasks.m_isCurrentTaskUseFeiXie);
        Until(() => !Tasks.m_isCurrentTaskUseFeiXie);
    }

    [Fact]
    public void A_townsman_calls_only_in_the_hours_of_his_task()
    {
        const int Herbs = 2000070, DoctorAn = 1009;
        Enter("new");
        Gm("level 21");
        Until(() => Tasks.m_canAcceptMaps.ContainsKey(Herbs));
        Assert.Equal(-1, Tasks.NPCTaskState(DoctorAn));
        BaseUI.ClickParentTask(Herbs);
        Assert.Null(Tasks.currentTask);

        var drawn = 0;
        EventSys.Instance.AddHandler(Event.UI_Msg_ChangeNPCTaskLabel, npc => drawn += npc is DoctorAn ? 1 : 0);
        Skip(TimeSpan.FromHours(6.5));
        Until(() => drawn > 0);
        Assert.Equal(0, Tasks.NPCTaskState(DoctorAn));
    }

    [Fact]
    public void A_chapter_ends_with_its_scene_also_for_who_has_put_money_on_himself()
    {
        const int PlansDungeons = 3900112, Ending = 1000300;
        Enter("new");
        Tasks.TaskComplete(new() { body = new() { taskFinish = new() { tasks = { new() { id = PlansDungeons } } } } });
        Gm($"story {Ending}");
        Until(() => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.plot_ui_window));
    }

    [Fact]
    public void People_come_and_go_with_the_story_and_for_each_hero()
    {
        const int Clerk = 421001;
        static bool IsThere() => TaskNPCSys.Instance.GetNpcSceneActorByID(Clerk) != null;
        Enter("new");
        Assert.False(IsThere());
        Gm("story 1000390");
        Until(IsThere);
        Gm("task 1000390");
        Until(() => !IsThere());
        SignOut();
        Assert.Empty(Tasks.npcTask);
    }

    [Fact]
    public void A_finished_gathering_game_does_not_swallow_the_other_tasks_of_its_push()
    {
        const int Turnips = 1000060, Water = 2000010, Mugwort = 2000070;
        static void Set(string field, object value) =>
            typeof(TaskCollectionSys).GetField(field, System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!
                .SetValue(TaskCollectionSys.Instance, value);
        Enter("new");

        // A game that is over holds nothing up.
        Set("m_targetCollection", new tarvo_resource.ResSceneCollection { collType = 1 });
        Tasks.TaskComplete(new() { body = new() { taskFinish = new() { tasks = { new() { id = Mugwort } } } } });
        Assert.False(Tasks.needDelayRefresh);

        Set("m_waitingNetMsgTime", 0f);
        Tasks.TaskComplete(new() { body = new() { taskFinish = new() { tasks = { new() { id = Turnips }, new() { id = Water } } } } });
        Assert.True(Tasks.needDelayRefresh && Tasks.GetTask(Turnips)!.GetIsFinish() && Tasks.GetTask(Water)!.GetIsFinish());
        Assert.Null(Showing("taskitem" + Turnips));
        Tasks.DelayReferesh();
        Assert.NotNull(Showing("taskitem" + Turnips));
    }
}
