namespace Client.Tests;

public sealed class KingsTests(ClientFixture client) : TownTests(client)
{
    private static WeaponKingSys Kings => WeaponKingSys.Instance;

    private static bool IsOn(int map) => MapMgr.Instance is { m_ChangeMapEnd: true } maps && maps.CurrentMapID == map;

    private static bool IsAsked => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.error_time_ui_window);

    /// <summary>The road from the calendar to the prize, with a connection lost on the way.</summary>
    [Fact]
    public void A_hero_goes_through_a_whole_tournament()
    {
        Enter("veteran");
        Gm("kings");
        Open(TarvoWindowEnum.bingqi_main_ui_window, 1);
        Press("btn_sign");
        Until(() => IsOn(401) && Showing("begins") != null);
        Until(() => TextOf("count") == "Entrants: 20", 180);
        Until(() => IsOn(400), 30);
        var melee = Kings.MeleeMgrModule;
        Until(() => melee.HeroCampType != 0, 40);
        Assert.Equal(10, GameActorManager.ThisInstance.GetActorByType(0)!.Count(actor => Kings.CheckIsEnemy(actor.m_SerialID)));
        Gm("die");
        Until(() => melee.IsHeroDead);
        Assert.False(FightInput.Instance!.CheckCanCastSkill("X"));
        Press(Key.Escape);
        Assert.False(HandleErrorWindow.m_isOpen);
        Until(() => !melee.IsHeroDead, 20);
        Assert.True(FightInput.Instance.CheckCanCastSkill("X"));

        _world.AreaPlug.Pull();
        Until(() => !MapNetSys.Instance.CheckIsConnected());
        _world.AreaPlug.Repair();
        Until(() => IsOn(400) && melee.HeroCampType != 0 && Hero != null, 60);
        Until(() => melee.MeleeTurn == 2, 120);
        Until(() => IsOn(421), 180);
        var duels = Kings.DuelMgrModule;
        Assert.Equal(WeaponKingDuelMgrModule.DuelState.RoundOf16, duels.CurrentDuelState);
        Until(() => duels.IsDuelStart, 40);
        if (duels.IsPlayerOnDuel)
        {
            Assert.Equal(201.22f, Hero!.viewComponent.position.Y, 2);
            Assert.Single(GameActorManager.ThisInstance.GetActorByType(0)!, actor => Kings.CheckIsEnemy(actor.m_SerialID));
        }
        Until(() => duels.CurrentDuelState == WeaponKingDuelMgrModule.DuelState.Final8, 120);
        Until(() => Showing("round16") != null);
        Until(() => duels.IsDuelFinish, 330);

        // Who comes back now sees no other final.
        _world.AreaPlug.Pull();
        Until(() => !MapNetSys.Instance.CheckIsConnected());
        _world.AreaPlug.Repair();
        _client.Frames(100, 0.05);
        Assert.True(MapNetSys.Instance.CheckIsConnected());
        Assert.Equal((true, false), (duels.IsDuelFinish, duels.IsDuelStart));
        Until(() => Showing("sureBtn") != null, 40);
        Press("sureBtn");
        Until(() => IsInTown);
        Assert.Equal(0, QualitySys.Instance.GetLastQualityLevel() - (QualityLevel)QualitySys.Instance.GetQualityLevelByType(QualityType.SceneQuality));
    }

    /// <summary>The other tournament, with so few entrants that nobody meets the hero at first.</summary>
    [Fact]
    public void Who_signs_out_is_asked_whether_he_comes_back()
    {
        Enter("veteran");
        Gm("kings 2 3");
        Open(TarvoWindowEnum.bingqi_main_ui_window, 2);
        // The client learns of the new time with the next heartbeat, and the window shows it within a second.
        Until(() => Kings.CheckIfSignUpBegin(), 40);
        Until(() => TextOf("when").StartsWith("Sign-up closes", StringComparison.Ordinal));
        Press("choice2");
        Press("btn_sign");
        Until(() => IsOn(701) && Showing("begins") != null);
        SignOut();
        EnterAgain("veteran");
        Until(() => IsAsked);
        Until(() => HandleLoadingWindow.m_loadingOver);
        Press(Key.Escape);
        Kings.ReLoginAndReconnectToWeaponKingCamp();
        _client.Frames(60, 0.05);
        Assert.False(IsAsked);
        SignOut();
        EnterAgain("veteran");
        Until(() => IsAsked);
        Press(Below(TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.error_time_ui_window)!.Node).First(node => node.Name == "YesBtn"));
        Until(() => IsOn(701) && Showing("begins") != null);
        Assert.Equal((123, true), (Kings.WeaponType, Kings.IsInBiWuZhaoQin));
        Until(() => IsOn(721), 200);
        Assert.Equal(WeaponKingDuelMgrModule.DuelState.SemiFinal, Kings.DuelMgrModule.CurrentDuelState);
        Until(() => Hero!.viewComponent.position.Y > 201, 40);
        var duels = Kings.DuelMgrModule;
        Until(() => duels.CurrentDuelState == WeaponKingDuelMgrModule.DuelState.Final, 120);
        Until(() => Hero!.viewComponent.position.Y < 200.2f);

        // Back in its second turn he finds the same hours, and the last clock counts to the results.
        var turnEnds = duels.DuelCurTurnBattleTime;
        SignOut();
        EnterAgain("veteran");
        Until(() => IsAsked);
        Press(Below(TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.error_time_ui_window)!.Node).First(node => node.Name == "YesBtn"));
        Until(() => IsOn(721) && duels.CurrentDuelState == WeaponKingDuelMgrModule.DuelState.Final);
        Assert.Equal(turnEnds, duels.DuelCurTurnBattleTime);
        Until(() => duels.IsDuelStart, 40);
        Gm("die");
        Until(() => duels.IsDuelFinish, 10);
        var results = duels.DuelFinishTime - TimerSys.Instance.GetCurrentDateTime();
        Until(() => Showing("sureBtn") != null, results + 3);
        Assert.InRange(duels.DuelFinishTime - TimerSys.Instance.GetCurrentDateTime(), -3, 3);
    }

    [Fact]
    public void Who_comes_back_after_his_duel_watches_until_his_next_one()
    {
        Enter("veteran");
        Gm("kings 1 4");
        Open(TarvoWindowEnum.bingqi_main_ui_window, 1);
        Press("btn_sign");
        var duels = Kings.DuelMgrModule;
        Until(() => IsOn(421) && duels is { IsDuelStart: true, IsPlayerOnDuel: true }, 260);
        // The client's clock may be a second ahead.
        _client.Frames(40, 0.05);
        _world.Server.Run(world =>
        {
            var body = world.Get<Server.Places>().Require(world.Find(CAccMgr.Instance.RID)!);
            world.Get<Server.Health>().Set(body.Room.Visitors.Find(other => world.Get<Server.Combat>().MayStrike(body, other))!, 0, body.Role.Id);
        });
        SignOut();
        EnterAgain("veteran");
        Until(() => IsAsked);
        Press(Below(TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.error_time_ui_window)!.Node).First(node => node.Name == "YesBtn"));
        Until(() => IsOn(421) && Showing("closebtn") != null);
        Assert.Equal((WeaponKingDuelMgrModule.DuelState.SemiFinal, false), (duels.CurrentDuelState, duels.IsPlayerOnDuel));
        Until(() => duels is { CurrentDuelState: WeaponKingDuelMgrModule.DuelState.Final, IsPlayerOnDuel: true }, 100);
    }

    [Fact]
    public void The_question_whether_he_comes_back_keeps_others_waiting_and_ends_with_the_tournament()
    {
        Enter("veteran");
        Gm("kings 1 2");
        Open(TarvoWindowEnum.bingqi_main_ui_window, 1);
        Press("btn_sign");
        Until(() => IsOn(401) && Showing("begins") != null);
        SignOut();
        // As in a game that has just been started.
        CNetSys.Instance.RemoveHander(Kings);
        EnterAgain("veteran");
        // His guild can declare war.
        GuildSys.Instance.ShowCityBattleSignUpNotice(new() { body = new() { cityBattleLoginInfo = new() { notify = 1 } } });
        Until(() => IsAsked && HandleLoadingWindow.m_loadingOver);
        _client.Frames(1000, 0.2);
        Assert.Equal((true, false), (IsAsked, HandleErrorWindow.m_isOpen));
        Press(Key.Escape);
        Until(() => HandleErrorWindow.m_isOpen, 5);
        Press(Key.Escape);
        // He thinks better of it, on the tournament's page.
        Open(TarvoWindowEnum.bingqi_main_ui_window, 1);
        Press("btn_sign");
        Until(() => IsAsked, 5);
        Assert.Equal([TarvoWindowEnum.error_time_ui_window, TarvoWindowEnum.bingqi_main_ui_window], OpenWindows()
            .Select(window => window.m_currentWindowEnum).Where(window => window is TarvoWindowEnum.error_time_ui_window or TarvoWindowEnum.bingqi_main_ui_window));
        Until(() => !IsAsked, 130);
        Assert.True(DailySys.Instance.IsInTime(Kings.CampaignConfig!));
    }

    [Fact]
    public void Who_is_on_his_way_back_as_the_tournament_ends_stays_in_town_and_may_sign_up_anew()
    {
        Enter("veteran");
        var quality = QualitySys.Instance.GetQualityLevelByType(QualityType.SceneQuality);
        Gm("kings 1 2");
        Open(TarvoWindowEnum.bingqi_main_ui_window, 1);
        Press("btn_sign");
        Until(() => IsOn(401) && Showing("begins") != null);
        SignOut();
        EnterAgain("veteran");
        Until(() => IsAsked && HandleLoadingWindow.m_loadingOver);
        // Without him it is over, but he has just heard where it is.
        NetMsgCallBack end = _ => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_KING_OF_ARMS_QUIT_WAIT, null, null);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_PWORLD_INFO, end);
        Press(Below(TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.error_time_ui_window)!.Node).First(node => node.Name == "YesBtn"));
        _client.Frames(200, 0.05);
        CNetSys.Instance.RemoveHander(end.Target!);
        Assert.True(IsInTown);
        Assert.Equal(quality, QualitySys.Instance.GetQualityLevelByType(QualityType.SceneQuality));
        Open(TarvoWindowEnum.bingqi_main_ui_window, 1);
        Press("btn_sign");
        Until(() => IsOn(401) && Showing("begins") != null);
    }

    [Fact]
    public void A_letter_names_the_king_whichever_tournament_was_looked_at_last()
    {
        Enter("veteran");
        Open(TarvoWindowEnum.bingqi_main_ui_window, 2);
        Assert.StartsWith("King of", new CEmailSys.CEmailItem(new() { textid = 93, str_list = { "1", "1" } }).m_selectParaList[1], StringComparison.Ordinal);
    }

    [Fact]
    public void Nobody_comes_down_from_his_stage_into_another()
    {
        List<Vector3> places = [.. Enumerable.Range(1, 4).SelectMany(turn => Enumerable.Range(0, 1 << turn).Select(fighter =>
            WeaponKingDuelMgrModule.PlaceInYard((WeaponKingDuelMgrModule.DuelState)turn, (fighter / 2) + 1, (fighter % 2) + 1)))];
        Assert.Equal(30, places.Count);
        Assert.All(places, place => Assert.Equal(1, places.Count(other => Vector3.Distance(place, other) < 1.2f)));
    }
}
