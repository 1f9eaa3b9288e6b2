namespace Client.Tests;

public sealed class BattlefieldTests(ClientFixture client) : TownTests(client)
{
    private const int RobotTask = 2038020, BlueWarden = 30302;

    private static JingZhouBattleSys Battles => JingZhouBattleSys.Instance;

    private static int SceneQuality => QualitySys.Instance.GetQualityLevelByType(QualityType.SceneQuality);

    [Fact]
    public void Signed_up_ready_fought_and_paid_by_clicks()
    {
        Enter("veteran");
        QualitySys.Instance.SetAllLevels(QualityLevel.High, false);
        var before = SceneQuality;
        DailySys.Instance.OnItemClick(TableLoader.Instance.Find<ResCampaign>(JingZhouBattleSys.NCAMPAIGNID));
        Until(() => Showing("btn_apply") != null);
        Press("btn_apply");
        Until(() => Battles.IsMatching());
        Until(() => Showing("btn_yes") != null);
        Press("btn_yes");
        Until(() => MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_Jingzhou && MapMgr.Instance.m_ChangeMapEnd, 60);
        Until(() => Hero != null && Showing("btn_rank") != null);
        var record = Battles.GetBattleInfoMgr()!;
        Assert.Equal((JZState.Started, 40, 2, true, 0),
            (Battles.GetCurrentState(), record.GetRankInfo().Count, record.GetMyCampId(), record.IsInSafeZone, SceneQuality));
        Assert.False(Battles.IsMatching());

        Until(() => GameActorManager.ThisInstance.GetPlayerActorCount(false) > 10);

        // The warden in the gateway lets him out, which earns a few points.
        Until(() => TimerSys.Instance.GetCurrentDateTime() > record.GetBattleInfo().startTime + 12);
        TaskSys.Instance.GotoTaskNpc(BlueWarden, 0, null);
        Until(() => !record.IsInSafeZone, 40);
        Assert.InRange(Hero!.viewComponent.position.Z, 100, 125);
        Until(() => record.GetMyScoreInfo().myScore >= 10);
        Until(() => record.GetBattleInfo().teamInfo!.scoreTeam1 > 0, 60);

        // He falls, and rises in his camp.
        Gm("die");
        Until(() => record.IsInSafeZone && Hero.attributeComponent.creatureData.m_currentHP > 0 && Hero.viewComponent.position.Z < 101, 40);

        var honour = PackSys.Instance.GetSPItemCountByID(100055);
        Gm("battleend");
        Until(() => Showing("btn_leave") != null, 40);
        Until(() => Battles.GetJoinTimes() == 1);
        var result = Battles.GetBattleResult()!;
        Assert.Equal((JZState.Finished, before), (Battles.GetCurrentState(), SceneQuality));
        Assert.Equal(result.hornor, Battles.GetTodayReward());
        Until(() => PackSys.Instance.GetSPItemCountByID(100055) == honour + result.hornor);
        Press("btn_leave");
        Until(() => MapMgr.Instance.IsInMainCity() && MapMgr.Instance.m_ChangeMapEnd, 60);
        Until(() => Showing("NoBtn") != null);
        Press("NoBtn");
        Assert.Equal((JZState.None, false), (Battles.GetCurrentState(), SceneSys.Instance.GameIsPause));
    }

    [Fact]
    public void The_call_stands_again_after_a_journey_and_who_misses_it_may_sign_up_again()
    {
        Enter("veteran");
        DailySys.Instance.OnItemClick(TableLoader.Instance.Find<ResCampaign>(JingZhouBattleSys.NCAMPAIGNID));
        Press("btn_apply");
        Until(() => Showing("btn_yes") != null);
        TarvoWindowMgr.Instance!.ClearWindow();
        Assert.Null(Showing("btn_yes"));
        Until(() => Showing("btn_yes") != null, 3);

        Until(() => Showing("YesBtn") != null && TextOf("topCotent").StartsWith("You did not answer"));
        Until(() => !Battles.IsMatching() && Showing("btn_yes") == null);
        Press("YesBtn");
        Until(() => Showing("btn_yes") != null);
        Press("btn_no");
        Until(() => Battles.GetCurrentState() == JZState.None);

        Battles.RequestApply(JingZhouBattleType.NormalJingZhou, null);
        Until(() => Showing("btn_yes") != null);
        var ends = Battles.GetRoomInfo()!.body!.jingZhouMatchPush.end_time;
        SignOut();
        Enter("adept");
        Until(() => TimerSys.Instance.GetCurrentDateTime() > ends + 3);
        Assert.Null(Showing("YesBtn"));
    }

    [Fact]
    public void The_main_screen_tells_who_waits_for_a_battle_or_a_match()
    {
        Enter("veteran");
        Open(TarvoWindowEnum.jingzhou_participate_ui_window);
        Press("btn_apply");
        Press(Key.Escape);
        Until(() => Showing("matching") != null);
        Assert.Matches("^0:0[0-4]$", TextOf("matching/num"));
        Until(() => Showing("btn_no") != null);
        Press("btn_no");
        Until(() => Showing("matching") == null);

        Open(TarvoWindowEnum.zhengba_ui_window);
        Press("one/btn_look");
        Press(Key.Escape);
        Until(() => Showing("matching") != null);
        Until(() => MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_PVP && MapMgr.Instance.m_ChangeMapEnd, 60);
        Assert.Null(Showing("matching"));
    }

    [Fact]
    public void Whoever_waits_as_the_battles_close_waits_no_longer_and_reads_of_none_that_begins()
    {
        Enter("veteran");
        Skip(new TimeSpan(15, 59, 55));
        DailySys.Instance.OnItemClick(TableLoader.Instance.Find<ResCampaign>(JingZhouBattleSys.NCAMPAIGNID));
        Press("btn_apply");
        Until(() => Showing("btn_yes") != null);
        _world.Server.Run(world => world.Find(CAccMgr.Instance.RID)!.Push(CS_CMD.CS_LOGIC_CMD_JINGZHOU_START_IGNORE_PUSH, null));
        Until(() => !Battles.IsMatching());
        Until(() => TextOf("state").StartsWith("Open from"), 2);
    }

    [Fact]
    public void Signing_out_in_the_middle_gives_all_back_and_offers_the_way_back()
    {
        Enter("veteran");
        QualitySys.Instance.SetAllLevels(QualityLevel.High, false);
        var before = SceneQuality;
        WrapSys.JingZhouBattleSys_RequestApply(null);
        Until(() => Showing("btn_yes") != null);
        Press("btn_yes");
        Until(() => MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_Jingzhou && MapMgr.Instance.m_ChangeMapEnd, 60);
        var left = Battles.GetNromalJZMgr()!;

        // A lost line alone comes back to the same battle.
        var record = left.GetBattleInfoMgr()!;
        _world.AreaPlug.Pull();
        Until(() => !MapNetSys.Instance.CheckIsConnected());
        Until(() => MapNetSys.Instance.CheckIsConnected() && MapNetSys.Instance.m_canSendMsg);
        Until(() => record.GetBattleInfo().teamInfo!.scoreTeam1 > 0, 90);
        Assert.Equal((JZState.Started, 40, 2, enPworldMapType.enPworldMapType_Jingzhou),
            (left.GetCurrentState(), record.GetRankInfo().Count, record.GetMyCampId(), MapMgr.Instance.CurrentMapType));
        Gm("die");
        Until(() => Hero!.StateType == ActorStateType.Dead);
        SignOut();
        Assert.Equal((before, JZState.None, false), (SceneQuality, left.GetCurrentState(), SceneSys.Instance.GameIsPause));

        // What is left of him hears nothing, and fires into no stopped machine.
        EventSys.Instance.AddEventNow(Event.SysResetEvt5AM, []);
        left.HandleRequestApply(new());

        EnterAgain("veteran");
        Until(() => Showing("OKBtn") != null && IsInTown, 40);
        _client.Frames(20, 0.1);
        Press("OKBtn");
        Until(() => MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_Jingzhou && MapMgr.Instance.m_ChangeMapEnd, 60);
        Assert.Equal((JZState.Started, 40), (Battles.GetCurrentState(), Battles.GetBattleInfoMgr()!.GetRankInfo().Count));
        Until(() => Hero is { StateType: not ActorStateType.Dead, attributeComponent.creatureData.m_currentHP: > 0 }, 20);
        _client.Frames(40, 0.1);
        Gm("map 112");
        Until(() => MapMgr.Instance.IsInMainCity() && MapMgr.Instance.m_ChangeMapEnd, 60);
        Assert.Equal((JZState.None, before), (Battles.GetCurrentState(), SceneQuality));
    }

    [Fact]
    public void Who_falls_as_his_line_breaks_rises_when_he_is_back()
    {
        Enter("veteran");
        WrapSys.JingZhouBattleSys_RequestApply(null);
        Until(() => Showing("btn_yes") != null);
        Press("btn_yes");
        Until(() => MapMgr.Instance is { CurrentMapType: enPworldMapType.enPworldMapType_Jingzhou, m_ChangeMapEnd: true } && Showing("btn_leave") != null, 60);
        Settle();
        Gm("die");
        Until(() => Hero!.StateType == ActorStateType.Dead);
        _world.AreaPlug.FromClient = static _ => null;
        _world.AreaPlug.Pull();
        _client.Frames(60, 0.05);
        _world.AreaPlug.Repair();
        Until(() => Hero is { StateType: not ActorStateType.Dead, attributeComponent.creatureData.m_currentHP: > 0 }, 60);
    }

    [Fact]
    public void Who_leaves_a_battle_early_only_gets_its_honour()
    {
        Enter("veteran");
        WrapSys.JingZhouBattleSys_RequestApply(null);
        Until(() => Showing("btn_yes") != null);
        Press(Key.Escape);
        Until(() => Showing("btn_yes") == null);
        Assert.Equal((false, JZState.None), (HandleErrorWindow.m_isOpen, Battles.GetCurrentState()));

        WrapSys.JingZhouBattleSys_RequestApply(null);
        Until(() => Showing("btn_yes") != null);
        Press("btn_yes");
        Until(() => MapMgr.Instance is { CurrentMapType: enPworldMapType.enPworldMapType_Jingzhou, m_ChangeMapEnd: true } && Showing("btn_leave") != null, 60);
        Settle();
        // The key leaves the battle, and not the game; and the way back ends with the battle.
        Press(Key.Escape);
        Press("YesBtn");
        Until(() => IsInTown && Showing("NoBtn") != null, 60);
        Assert.StartsWith("Your battle is still on", TextOf("topCotent"));
        Press("YesBtn");
        Until(() => MapMgr.Instance is { CurrentMapType: enPworldMapType.enPworldMapType_Jingzhou, m_ChangeMapEnd: true } && Showing("btn_leave") != null, 60);
        Settle();

        // It may also end while he is on his way.
        _world.AreaPlug.Delay = static () => 5;
        Press("btn_leave");
        Press("YesBtn");
        Gm("battleend");
        Until(() => IsInTown && Showing("NoBtn") != null, 60);
        _world.AreaPlug.Repair();
        Assert.StartsWith("Sign up for another", TextOf("topCotent"));
        Press("NoBtn");
        Until(() => Battles.GetJoinTimes() == 1 && !HandleErrorWindow.m_isOpen);
        Settle();
        Assert.Equal((JZState.None, false, true), (Battles.GetCurrentState(), SceneSys.Instance.GameIsPause, Battles.CanApply()));
        Assert.Null(Showing("jingzhou_result_ui_window"));
    }

    [Fact]
    public void Nobody_is_asked_back_into_a_battle_that_is_over()
    {
        Enter("veteran");
        WrapSys.JingZhouBattleSys_RequestApply(null);
        Until(() => Showing("btn_yes") != null);
        Press("btn_yes");
        Until(() => MapMgr.Instance is { CurrentMapType: enPworldMapType.enPworldMapType_Jingzhou, m_ChangeMapEnd: true } && Showing("btn_leave") != null, 60);
        Settle();
        SignOut();
        EnterAgain("veteran");
        Until(() => Showing("OKBtn") != null && IsInTown, 40);
        Skip(TimeSpan.FromMinutes(6));
        Until(() => Battles.GetJoinTimes() == 1 && !HandleErrorWindow.m_isOpen);
        _client.Frames(200, 0.05);
        Assert.Equal((JZState.None, false), (Battles.GetCurrentState(), SceneSys.Instance.GameIsPause));
        Assert.True(IsInTown);
    }

    [Fact]
    public void Giving_up_against_robots_is_enough_for_the_task()
    {
        Enter("adept");
        QualitySys.Instance.SetAllLevels(QualityLevel.High, false);
        var before = SceneQuality;
        FightRobots();
        Press("common_pause");
        Until(() => Showing("ExitButton") != null && SceneSys.Instance.GameIsPause);
        Press("ExitButton");
        Until(() => MapMgr.Instance.IsInMainCity() && MapMgr.Instance.m_ChangeMapEnd, 60);
        Until(() => TaskSys.Instance.GetTaskById(RobotTask) is null or { m_progress: >= 1 });
        Assert.Equal((before, false), (SceneQuality, SceneSys.Instance.GameIsPause));
    }

    [Fact]
    public void The_task_leads_into_a_battle_against_robots()
    {
        Enter("adept");
        var alone = FightRobots();
        Assert.Equal((40, int.MaxValue != alone.StartTime), (alone.GetRankInfo().Count, true));
        Until(() => alone.GetBattleInfoOnStart().teamInfo is { scoreTeam1: > 0, scoreTeam2: > 0 }, 120);
        _client.Frames(100, 0.05);
        Assert.False(FightInput.Instance.HasManualOperation(30), "Those who rise were taken for the player's hand.");
        Until(() => Showing("btn_leave") != null, 200);

        var ranks = alone.GetBattleResult().rankInfo;
        Assert.Equal(ranks.OrderByDescending(line => line.score).ThenBy(line => line.playerId), ranks);
        Assert.Equal(30, alone.GetBattleResult().hornor);
        Press("btn_leave");
        Until(() => MapMgr.Instance.IsInMainCity() && MapMgr.Instance.m_ChangeMapEnd, 60);
        Until(() => TaskSys.Instance.GetTaskById(RobotTask) is null or { m_progress: >= 1 });
        Assert.False(SceneSys.Instance.GameIsPause);
    }

    private SingleJingZhouBattleSys FightRobots()
    {
        _world.Ask(CS_CMD.CS_LOGIC_CMD_TASK_ACCEPT, new() { taskAccept = new() { id = RobotTask } });
        TaskSys.Instance.RefreshTaskInfo();
        Until(() => TaskSys.Instance.GetTaskById(RobotTask) != null);
        BaseUI.GoAhead(TaskSys.Instance.GetTaskById(RobotTask)!, true, true);
        var alone = SingleJingZhouBattleSys.Instance;
        Until(() => MapMgr.Instance.isSingleJingZhouBattle() && alone.m_startTime > 0 && Showing("btn_rank") != null, 60);
        return alone;
    }

    [Fact]
    public void Scores_outside_a_battle_or_of_strangers_change_nothing()
    {
        Enter("adept");
        Battles.SetJingZhouBattle(JingZhouBattleType.NormalJingZhou);
        var (battle, own) = (Battles.GetNromalJZMgr()!, CAccMgr.Instance.RID);
        var record = battle.GetBattleInfoMgr()!;
        SCJingZhouStartPush start = new() { camp = 2, finish_time = TimerSys.Instance.GetCurrentDateTimeLong() + 300, addr = new() { ip = "" } };
        start.teams.AddRange([TeamOf(1, 901, 902), TeamOf(2, own, 904)]);
        record.InitBattleInfo(start);
        Assert.Equal([901, 902, own, 904], record.GetRankInfo().ConvertAll(line => line.playerId));
        Assert.Equal([1, 2, 3, 4], record.GetRankInfo().ConvertAll(line => line.rank));

        SCPackage scores = new() { body = new() { jingzhouPointUpdatePush = new() { list = { Score(902, 300, 3), Score(own, 300, 2) } } } };
        battle.OnServerPushBattleDataChanged(scores);
        Assert.Equal(0, record.GetPlayerInfo(902)!.score);
        Expect("cannot find player with rid:7");
        record.UpdatePlayerInfos([.. scores.body.jingzhouPointUpdatePush.list, Score(7, 900, 9)]);
        // Equal scores go by the id.
        Assert.Equal(new[] { own, 902L }.Order(), record.GetRankInfo().Take(2).Select(line => line.playerId));
        Assert.Equal((300, 300), (record.GetBattleInfo().teamInfo!.scoreTeam1, record.GetBattleInfo().teamInfo!.scoreTeam2));
        Assert.Equal((1, 0), (record.GetTeamId(7), new BattleInfoMgr(battle).GetMyCampId()));
        record.CleanMonsterCreatedNotifyTimer();
        record.Reset();

        static JingZhouTeam TeamOf(int camp, params long[] members)
        {
            JingZhouTeam team = new() { camp = camp };
            team.memebers.AddRange(members.Select(id => new JingZhouTeamMember { rid = id, name = $"{id}", zname = "", level = 30, avatar = 101 }));
            return team;
        }

        static JingZhouPointUpdateEntry Score(long rid, int points, int kills) => new() { rid = rid, point = points, total_kill = kills };
    }

    [Theory]
    [InlineData(0, 437001)]
    [InlineData(199, 437001)]
    [InlineData(200, 437002)]
    [InlineData(9000, 437005)]
    public void A_score_earns_the_highest_title_it_reaches(int score, int title) =>
        Assert.Equal(title, new BattleInfoMgr(new NormalJingZhouBattleMgr()).GetChengHao(score, 1)!.ID);

    [Theory]
    [InlineData(1, 40, 400, 120)]
    [InlineData(40, 40, 0, 20)]
    [InlineData(1, 40, 90000, 150)]
    [InlineData(1, 1, 400, 0)]
    public void Honour_goes_by_place_and_score(int rank, int count, int score, int honour) =>
        Assert.Equal(honour, Protocol.BattleHonour.Reckon(1, rank, count, score, 0, 100, 20, 50, 0.5f));
}
