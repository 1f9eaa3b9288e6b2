/*
 * Rides horse races against the simulated world, from the ways in, through the results, to the way
 * back to town. A test enters by task, calendar or direct call and waits for the course; then Ride
 * steers the hero with key input, frame by frame, until its condition holds. Race state is read
 * through Logic, whose instance is null once the race is left, so it may be used only between
 * entering and leaving. Prizes and stored choices are asked of the world and not read from the
 * client.
 */
using RideMatchType = Client.RideMatchSys.RideMatchType;

namespace Client.Tests;

public sealed class RaceTests(ClientFixture client) : TownTests(client)
{
    private const int RaceTask = 2038010, Calendar = 21;

    private static RideMatchSys Race => RideMatchSys.Instance;

    private static RideMatchBaseLogicModule Logic => Race.LogicModuleInstance!;

    private static int SceneQuality => QualitySys.Instance.GetQualityLevelByType(QualityType.SceneQuality);

    private static Vector2 Here => new(Hero!.viewComponent.position.X, Hero.viewComponent.position.Z);

    [Fact]
    public void Who_catches_the_speed_ups_beats_the_robots_and_ends_his_task()
    {
        EnterWithTask();
        BaseUI.GoAhead(TaskSys.Instance.GetTaskById(RaceTask)!, true, true);
        Until(() => Showing("saima_control_ui_window") != null);
        Press("check");
        Press("btn1");
        Until(() => Showing("label_peopleNum") != null && TextOf("label_peopleNum") == "Riders: 10 / 10");

        Ride(catches: true, () => Showing("saima_jiesuan_ui_window") != null);

        Assert.Equal("Place 1", TextOf("text_rank_title"));
        Assert.All(Logic.RideMatchEndPushMsg!.ranks, rider => Assert.True(rider is { time: >= 100 and <= 140, name.Length: > 3 }));
        Until(() => IsInTown, 40);
        Assert.True(HasPrize());
        // Null means the finished task has left the list; otherwise its progress must have
        // counted.
        Assert.True(TaskSys.Instance.GetTaskById(RaceTask) is null or { m_progress: >= 1 });
    }

    [Fact]
    public void Who_leaves_the_race_of_his_task_is_not_sent_back_into_it()
    {
        EnterWithTask();
        TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.primary_ui_window)!.OnTaskClicked(RaceTask, false);
        Until(() => Showing("label_peopleNum") != null && TextOf("label_peopleNum") == "Riders: 10 / 10");
        _client.Frames(20, 0.1);
        Race.ExitRideMatch();
        Until(() => IsInTown);
        // Four seconds in which a way still pending for the task would lead him back to the
        // course.
        _client.Frames(40, 0.1);
        Assert.True(IsInTown);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_finished_need_not_wait_for_the_others(bool losesLine)
    {
        EnterWithTask();
        TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.primary_ui_window)!.OnTaskClicked(RaceTask, false);
        Until(() => Showing("label_peopleNum") != null && TextOf("label_peopleNum") == "Riders: 10 / 10");
        // Stops on the last lap after gate 2, so that the line can fail shortly before the finish.
        Ride(catches: true, () => (Race.Laps, 2) == (Logic.CurCircleNum, Logic.CurProgressPoint));
        if (losesLine)
        {
            // Gives null in place of each message from the client: the world doesn't hear of the
            // finish until Repair, yet the prize must still arrive.
            _world.LogicPlug.FromClient = static _ => null;
        }
        Ride(catches: true, () => Logic.HasFinished);
        _world.LogicPlug.Repair();
        Assert.Null(Showing("saima_jiesuan_ui_window"));
        Press("right/btn_close");
        Press("YesBtn");
        Until(() => IsInTown);
        Assert.True(HasPrize());
        Assert.True(TaskSys.Instance.GetTaskById(RaceTask) is null or { m_progress: >= 1 });
    }

    [Fact]
    public void Without_them_he_is_no_faster_and_the_lent_horse_stays_on_the_course()
    {
        Enter("new");
        WrapSys.SinglePeopleSaiMa(null);
        Until(() => Race.IsInSinglePlay && Hero is { viewComponent.RideMount: true });
        Ride(catches: false, () => Showing("saima_jiesuan_ui_window") != null);

        var ranks = Logic.RideMatchEndPushMsg!.ranks;
        // SelfRank counts from 1, the list from 0. The winner's range starts lower, at 115, so the
        // hero without speed-ups needn't come first.
        Assert.InRange(ranks[Logic.SelfRank - 1].time, 120, 135);
        Assert.InRange(ranks[0].time, 115, 127);
        Press("btn_leave");
        Until(() => IsInTown);
        Settle();
        Assert.False(Hero!.viewComponent.RideMount);
        Assert.Equal(1, Hero.attributeComponent.creatureData.m_moveSpeedAdd);
    }

    [Fact]
    public void Who_rides_away_from_his_next_gate_is_warned_until_he_turns()
    {
        Enter("new");
        WrapSys.SinglePeopleSaiMa(null);
        Until(() => Race.IsInSinglePlay && Hero is { viewComponent.RideMount: true });
        Ride(catches: false, () => Logic.CurProgressPoint == 2 && Here.X > -12);
        // Ride can't be used here, since it fails as soon as the hero is astray; a navigation
        // order leads him off instead.
        Hero!.SendStateEvent(new NavEvent { m_desPos = new(-27, 0, 41), m_stopDis = 1, m_MoveSpeed = float.NaN });
        Until(() => Showing("label_astray") != null);
        Hero.SendStateEvent(new NavEvent { m_desPos = new(-8, 0, 37), m_stopDis = 1, m_MoveSpeed = float.NaN });
        Until(() => Showing("label_astray") == null);
    }

    [Fact]
    public void A_rider_comes_back_to_his_race_and_ends_it_after_midnight()
    {
        Enter("veteran");
        var row = TestWorld.Tables.Find<ResCampaign>(Calendar)!;
        Gm("clock 23:59");
        // With the limit off he can enter at 23:59. It is on again before he rides, so the later
        // return into the race happens under the usual rule. The row belongs to shared tables,
        // hence the finally.
        row.ifLimit = 0;
        try
        {
            Until(() => TimerSys.Instance.GetCurrentDate().Hour == 23, 40);
            WrapSys.ManyPeopleSaiMa();
            Until(() => RideMatchSys.IsOnCourse);
        }
        finally
        {
            row.ifLimit = 1;
        }
        Until(() => Showing("label_peopleNum") != null && TextOf("label_peopleNum") == "Riders: 10 / 10");
        Ride(catches: true, () => Logic is { CurCircleNum: 1, CurProgressPoint: 3 });
        var held = ((RideMatchSpeedLogicModule)Logic).CurSkillPoint;
        Assert.InRange(GameActorManager.ThisInstance.GetPlayerActorCount(false), 5, 9);
        Settle();

        SignOut();
        EnterAgain("veteran");
        Until(() => Showing("error_time_ui_window") != null && IsInTown);
        _client.Frames(20, 0.1);
        Press("YesBtn");
        Until(() => RideMatchSys.IsOnCourse && MapMgr.Instance.m_ChangeMapEnd);
        Assert.Equal((1, 3, held), (Logic.CurCircleNum, Logic.CurProgressPoint, ((RideMatchSpeedLogicModule)Logic).CurSkillPoint));
        Ride(catches: true, () => Showing("saima_jiesuan_ui_window") != null);

        Assert.StartsWith("Place", TextOf("text_rank_title"));
        Assert.Equal(10, Logic.RideMatchEndPushMsg!.ranks.Count);
        Press("btn_leave");
        Until(() => IsInTown);
        Assert.True(HasPrize());
    }

    [Fact]
    public void Every_road_back_gives_the_settings_back()
    {
        Enter("veteran");
        QualitySys.Instance.SetAllLevels(QualityLevel.High, false);
        var before = SceneQuality;
        // Taken means scene level 0 and Peace; given back means the level noted in before and
        // Free, so the hero must be set to Free first.
        void AssertTaken(bool isTaken) =>
            Assert.Equal(isTaken ? (0, PvpModel.Peace) : (before, PvpModel.Free), (SceneQuality, PVPSys.Instance.HeroPVPState));
        PVPSys.Instance.HeroPVPState = PvpModel.Free;

        // An order to a map that does not exist leads nowhere.
        Expect("can't be entered");
        // The settings change as soon as the order comes, before the map is known to fail, and 60
        // x 0.1 = 6 seconds later they must be back.
        Race.EnterRideMatch(new() { body = new() { areaEnterNotify = new() { aid = 438999, pos = new(), ip = "" } } });
        AssertTaken(true);
        _client.Frames(60, 0.1);
        AssertTaken(false);

        DailySys.Instance.OnItemClick(TableLoader.Instance.Find<ResCampaign>(Calendar));
        Until(() => Showing("saima_control_ui_window") != null);
        Assert.Equal(0, SceneQuality);
        Press("check");
        _client.Frames(20, 0.1);
        Press("check");
        Assert.Equal("false",
            _world.Ask(CS_CMD.CS_LOGIC_CMD_CLIENT_STORE_GET, new() { clientstoreGetReq = new() { type = 7 } }).body!.clientstoreGetRsp!.value);
        Gm("map 112");
        Until(() => IsInTown && !RideMatchSys.IsOnCourse);
        Settle();
        Assert.Equal(before, SceneQuality);

        PVPSys.Instance.RequestChangePVPModel(true);
        Until(() => PVPSys.Instance.HeroPVPState == PvpModel.Free);
        WrapSys.ManyPeopleSaiMa();
        Until(() => RideMatchSys.IsOnCourse && MapMgr.Instance.m_ChangeMapEnd && Hero is { viewComponent.RideMount: true });
        Settle();
        Assert.Equal(PvpModel.Peace, PVPSys.Instance.HeroPVPState);
        Open(TarvoWindowEnum.set_ui_window);
        Press("btn_tuolikasi");
        Press("YesBtn");
        Until(() => IsInTown);
        Settle();
        AssertTaken(false);
        Assert.Null(Race.LogicModuleInstance);
        Assert.Null(Showing("saima_ui_window"));
    }

    [Fact]
    public void Signing_out_at_the_start_leaves_nothing_on_the_course()
    {
        Enter("veteran");
        _client.Frames(20, 0.1);
        WrapSys.ManyPeopleSaiMa();
        Until(() => RideMatchSys.IsOnCourse && MapMgr.Instance.m_ChangeMapEnd);
        SignOut();
        Enter("new");
        WrapSys.SinglePeopleSaiMa(null);
        Until(() => Race.IsInSinglePlay && Hero is { viewComponent.RideMount: true });
        Ride(catches: false, () => Logic.CurProgressPoint == 2);
    }

    [Fact]
    public void The_calendars_week_begins_on_Monday()
    {
        Enter("veteran");
        var row = TableLoader.Instance.Find<ResCampaign>(Calendar)!;
        // Seven digits, one a day from Monday. The clock stands on a Monday here, so the first
        // digit opens the race; six days later the seventh, 0, closes it.
        row.ifOpen = "1000000";
        try
        {
            Assert.True(WrapSys.SaiMaIsOpen());
            Assert.InRange(WrapSys.GetSaiMaLeftTime(), 7000, 7200);
            Skip(TimeSpan.FromDays(6));
            Assert.False(WrapSys.SaiMaIsOpen());
        }
        finally
        {
            row.ifOpen = "1111111";
        }
    }

    [Fact]
    public void Charges_run_one_after_the_other_in_the_race_of_props()
    {
        const int Prop = 438211;
        Enter("new");
        Race.SelectMatchType(RideMatchType.Prop);
        Assert.Null(Logic.RideMatchEndPushMsg);
        Logic.HandlePropCollider(Prop, null);
        Logic.UsePropSkill(0);
        Assert.False(Logic.AddPropSkill(Prop, 1));

        _client.Frames(30, 0.1);
        // At 3 seconds the charge still gives 1.6; at 4.5 it has run out and the factor is back at
        // 1.
        Assert.Equal(1.6f, Hero!.attributeComponent.creatureData.m_moveSpeedAdd);
        _client.Frames(15, 0.1);
        Assert.Equal(1, Hero.attributeComponent.creatureData.m_moveSpeedAdd);
    }

    private void EnterWithTask()
    {
        Enter("adept");
        Gm("level 25");
        // The task is accepted by a direct request to the world, so the client has to refresh its
        // list before it knows of it.
        _world.Ask(CS_CMD.CS_LOGIC_CMD_TASK_ACCEPT, new() { taskAccept = new() { id = RaceTask } });
        TaskSys.Instance.RefreshTaskInfo();
        Until(() => TaskSys.Instance.GetTaskById(RaceTask) != null);
    }

    /// <summary>
    /// Looks into the mailbox on the world's side, so the answer doesn't depend on an open window.
    /// An empty mailbox gives false.
    /// </summary>
    private bool HasPrize() => _world.Ask(CS_CMD.CS_LOGIC_CMD_MAIL_INFOS).body!.MailInfoRsp!.mails.Exists(letter => letter.textid == 438001);

    /// <summary>Rides the middle way with the four keys, as a careful player would, and may swerve for the speed-ups.</summary>
    private void Ride(bool catches, Func<bool> until)
    {
        Vector2[] way = [.. TableLoader.Instance.Find<ResSaimaRobotWay>(2)!.pos.Select(point => new Vector2(point.X, point.Z))];
        // Before gate 1 the way starts at its first point; later calls take the point after the
        // nearest one. The remainder closes the circle: with 40 points, index 39 leads to 0.
        var next = Logic.CurProgressPoint < 1 ? 0 : (Array.IndexOf(way, way.MinBy(point => Vector2.Distance(point, Here))) + 1) % way.Length;
        for (var frame = 0; !until(); frame++)
        {
            Assert.False(Logic.IsAstray);
            // 4400 frames of 0.05 are 220 seconds, well above the 140 allowed for a race, so a
            // stuck hero ends the test with his place in the message.
            Assert.True(frame < 4400, $"The hero is at {Here}, after gate {Logic.CurProgressPoint} of lap {Logic.CurCircleNum}.");
            next = Vector2.Distance(Here, way[next]) < 5.5f ? (next + 1) % way.Length : next;
            // A speed-up within 11 is preferred; without one, or with catches false,
            // FirstOrDefault falls back to the next point of the way. Subtracting Here makes it an
            // offset from the hero.
            var goal = ActorManager.Instance.GetActorByType(ActorManager.NPCType)!.OfType<SceneActor>()
                .Where(actor => catches && actor.pointType == PointType.PT_RideMatch_Prop)
                .Select(prop => new Vector2(prop.viewComponent.position.X, prop.viewComponent.position.Z))
                .FirstOrDefault(prop => Vector2.Distance(prop, Here) < 11, way[next]) - Here;
            // Turning by the negative camera yaw makes Z the camera's forward and X its right, and
            // dividing by the length leaves values from -1 to 1. With 0.38, about the sine of 22.5
            // degrees, eight directions arise: straight ahead (0, 1) presses W alone, at 45
            // degrees (0.71, 0.71) W and D.
            var keys = Vector3.Transform(new(goal.X, 0, goal.Y), Geometry.Rotation(0, -Geometry.Yaw(Camera.Main!.Node.Forward), 0)) / goal.Length();
            var (input, rides) = (RawInput.Current, Logic.CurCircleNum > 0 && !Logic.HasFinished);
            input.BeginFrame();
            input.Set(Key.W, rides && keys.Z > 0.38f);
            input.Set(Key.S, rides && keys.Z < -0.38f);
            input.Set(Key.D, rides && keys.X > 0.38f);
            input.Set(Key.A, rides && keys.X < -0.38f);
            // Down for one frame in twenty, thus once a second, with a release in between so that
            // it counts as a new press.
            input.Set(Key.Space, catches && Logic.CurCircleNum > 1 && frame % 20 == 0);
            _client.Frames(1, 0.05);
        }
        RawInput.Current.ReleaseAll();
        RawInput.Current.BeginFrame();
    }
}
