namespace Client.Tests;

/// <summary>From the menu into a level, and with its result back to town.</summary>
public sealed partial class LevelFlowTests
{
    [Fact]
    public void A_dungeon_from_the_menu_is_won_and_paid()
    {
        Arrive();
        var (gold, stamina) = (PackSys.Instance.GetMoney(), PhysicalPower.Instance.getPhysical());
        Press("allFunction");
        Settle();
        Press("adventure");
        SetOut();
        Press(Key.Enter);
        AwaitLevel();
        Until(() => Showing("common_pause") != null && Showing("sceneTarget0") != null && Showing("stop/timer") != null);
        Press("powerup1");
        Settle();
        var attack = Hero!.attributeComponent.creatureData.m_physicalAttack;
        Press("left/buttonOk");
        Until(() => Hero.attributeComponent.creatureData.m_physicalAttack > attack, 2);
        Until(() => TextOf("left/times") == "2/3");
        Press("frame/btn_close");
        Play(() => State.m_pass == 6);
        Until(() => TextOf("target/tlabel") == "The leader", 5);
        Play();
        Until(() => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.hint_ui_window), what: "the loot has flown to the hero");
        Leave();
        Assert.Equal(gold - 300 + 3800 + 6000, PackSys.Instance.GetMoney());
        Assert.Equal(stamina - 6, PhysicalPower.Instance.getPhysical());
    }

    [Fact]
    public void Who_is_back_and_hands_in_the_task_goes_on_without_another_talk()
    {
        const int Temple = 1000770, Hermit = 1104, Fields = 11301;
        Arrive();
        Gm($"story {Temple}");
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown && MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(Fields, null);
        Until(() => TaskNPCSys.Instance.GetNpcSceneActorByID(Hermit) != null && IsInTown && MapMgr.Instance.CanSendMapReq);
        var isThere = false;
        TaskSys.Instance.GotoTaskNpc(Hermit, -1, () => isThere = true);
        Until(() => isThere, 200);
        Press($"taskitem{Temple}");
        AwaitLevel();
        Play();
        Leave();
        Until(() => Showing("btn_commit") != null);
        // He reads what he is told.
        _client.Frames(30, 0.05);
        Press("btn_commit");
        Until(() => MapMgr.Instance.IsSettingOut, 10);
    }

    /// <summary>He may close the game while the Overlord speaks.</summary>
    [Fact]
    public void Who_has_beaten_the_last_boss_has_won_before_the_last_words()
    {
        const int Overlord = 1011301, Speaks = 418028, LastWords = 30006;
        Arrive();
        Start(SingleFubenMap.GetEnterInfoByID(Overlord, false));
        var told = 0;
        EventSys.Instance.AddHandler(Event.NPC_TALK_FINISH, id => told = id);
        Play(() => Level.MapItemsAtState(State).Exists(item => item.m_id == Speaks));
        Until(() => Showing("skipBtn") != null, 10);
        Until(() => CFightInfoSys.Instance.getCurFightAccountInfo()?.body?.pworldFinishRsp is { status: 0 }, 2);
        _client.Frames(60, 0.05);
        Assert.NotEqual(LastWords, told);
        Assert.Null(Showing("btn_fuben_OK"));

        // What he has won may bring a new level. That is told after the last words, and before the result.
        Gm($"level {CAccMgr.Instance.Level + 1}");
        _client.Frames(60, 0.05);
        Assert.False(IsLevelTold());
        Press("skipBtn");
        Until(IsLevelTold, 3);
        _client.Frames(20, 0.05);
        Assert.Null(Showing("btn_fuben_OK"));
        Leave();
        Assert.Equal(LastWords, told);

        static bool IsLevelTold() => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.tip_lvlup_ui_window);
    }

    [Fact]
    public void The_best_of_many_prizes_is_shown()
    {
        const int Scale = 414112;
        Enter("new");
        SCPworldFinishRsp answer = new() { mapID = Outpost, exp = 420 };
        answer.mapDropItem.AddRange([.. Enumerable.Range(414101, 8).Append(Scale).Select(id => new CSItem(id, 1))]);
        CFightInfoSys.Instance.ShowVictory(answer);
        Until(() => Showing("rewards/cell2/icon")?.Get<Sprite>()?.SpriteName == "ico_scale");
    }

    [Fact]
    public void Coins_of_common_monsters_are_not_told_as_if_each_were_all_the_gold()
    {
        Arrive();
        Start(SingleFubenMap.GetEnterInfoByID(Timed, false));
        Play(() => State.m_pass == 3);
        var monster = Monsters[0];
        for (var coin = 0; coin < 20; coin++)
        {
            EventSys.Instance.AddEventNow(Event.SceneMonsterDeath, monster);
        }
        _client.Frames(60, 0.05);
        Assert.Null(Showing("valueLabel"));
        GoHome();
    }

    [Fact]
    public void A_pause_holds_the_clock_and_the_hero_and_then_lets_them_go_on()
    {
        Arrive();
        Start(SingleFubenMap.GetEnterInfoByID(Outpost, false));
        Play(() => State.m_pass == 2);
        Until(() => Showing("common_pause") != null);
        Settle();
        EventSys.Instance.AddEventNow(Event.UI_Msg_LevelLimitTime, 300f - LevelClock.Instance.SecondsLeft!.Value + 3, 0);
        Walk();
        Press("common_pause");
        Hero!.GoIdle();
        var (left, later) = (LevelClock.Instance.SecondsLeft, Engine.Clock.RealTime + 5);
        Until(() => Engine.Clock.RealTime > later);
        Assert.Equal(left, LevelClock.Instance.SecondsLeft);
        Press("ContinueButton");
        var place = Hero.viewComponent.position;
        Walk();
        Until(() => Vector3.Distance(place, Hero.viewComponent.position) > 1, 2);
        Until(() => Showing("btn_lose_1") != null, 5);
        Assert.Equal("Time is up.", TextOf("loseLabel"));
        Leave("btn_lose_1");

        static void Walk() =>
            Hero!.SendStateEvent(new NavEvent
            {
                m_desPos = Hero.viewComponent.position - (4 * Hero.viewComponent.forward),
                m_stopDis = 1,
                m_MoveSpeed = float.NaN
            });
    }

    [Fact]
    public void A_shut_gate_ends_a_walk_and_a_last_click_does_not_hold_up_the_victory()
    {
        Arrive();
        Start(SingleFubenMap.GetEnterInfoByID(Outpost, false));
        var back = Hero!.viewComponent.position;
        Play(() => State.m_pass == 3);
        bool? isThere = null;
        Walk();
        Until(() => isThere != null, 20);
        Assert.False(isThere);

        Walk();
        _client.Frames(10, 0.05);
        Assert.Equal(ActorStateType.Move, Hero.StateType);
        EventSys.Instance.AddEventNow(Event.SceneFinish, 0);
        Until(() => !TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.play_ui_window), 1);
        GoHome();

        void Walk() => EventSys.Instance.AddEventNow(Event.DORNIK2_PlayerGotoPos,
            new SceneNavRequest(back, result => isThere = result, 0.5f, SceneNavType.Manual));
    }

    [Fact]
    public void A_fallen_hero_gets_up_or_leaves_with_what_he_had()
    {
        Arrive();
        var stamina = PhysicalPower.Instance.getPhysical();
        Start(SingleFubenMap.GetEnterInfoByID(Outpost, false));
        Play(() => State.m_pass == 2);
        Fall();
        Until(() => Showing("btn_lose_2") != null);
        Assert.Equal("Defeat", TextOf("ribbon/title"));
        Settle();
        Press("btn_lose_2");
        Until(() => Hero!.attributeComponent.creatureData.m_currentHP > 0, 5);
        Until(() => Showing("btn_lose_2") == null, 5);
        Assert.False(SceneSys.Instance.GameIsPause);
        Play(() => State.m_pass == 3);
        Fall();
        Until(() => Showing("btn_lose_1") != null && TextOf("btn_lose_1/label_text") == "Leave");
        Leave("btn_lose_1");
        Until(() => Hero?.StateType == ActorStateType.Idle && Hero.attributeComponent.creatureData.m_currentHP > 0);
        Assert.Equal(stamina, PhysicalPower.Instance.getPhysical());
    }

    [Fact]
    public void Who_is_not_let_in_keeps_what_he_has_on_him()
    {
        const int Rowdy = 436501;
        Arrive();
        Gm($"item {ItemIds.Stamina} {-PhysicalPower.Instance.getPhysical()}");
        Hero!.SendActorComponentEvent(new ActorNetBuffExcuteEvent(Rowdy, Hero));
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(Outpost, false), null, false);
        _client.Frames(60);
        Assert.True(IsInTown);
        Assert.Contains(Hero.GetActorComponent<ActorBuffComponent>()!.GetEffectBuffs(), buff => buff.m_id == Rowdy);
    }

    [Fact]
    public void Who_falls_together_with_the_last_enemy_has_won_when_he_gets_up()
    {
        Arrive();
        Start(SingleFubenMap.GetEnterInfoByID(Outpost, false));
        Play(() => State.m_pass == 2);
        Fall();
        Until(() => Showing("btn_lose_2") != null);
        EventSys.Instance.AddEventNow(Event.SceneFinish, 0);
        Settle();
        Press("btn_lose_2");
        Until(() => !TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.play_ui_window), 10);
        GoHome();
    }

    [Fact]
    public void The_tower_goes_from_floor_to_floor()
    {
        Arrive();
        // Titles and recipes ask before he has looked at it.
        Until(() => LuaRootSys.Instance.GetLuaSystem("ClimbeTowerSys")!.GetLuaDoubleData("GetHistoryLayer") == 12);
        Open(TarvoWindowEnum.climbetower_ui_window);
        SetOut();
        foreach (var floor in (int[])[13, 14])
        {
            AwaitLevel();
            Until(() => WrapSys.ClimbTowerSys_EnableTimeCount);
            Play();
            Until(() => Showing("btn_next") != null);
            Settle();
            Assert.Equal($"Floor {floor}", TextOf("victory/level_name"));
            Press("btn_next");
        }
        Until(() => WrapSys.ClimbTowerSys_EnableTimeCount);
        // It ended for the fanfare.
        Until(() => Sounds.Voices.Any(voice => voice is { Loops: true, IsPlaying: true } && voice.Clip.Name.Contains(AudioConstants.MUSIC_INSTANCE)), 5);
        // Left to himself he would win.
        Hero!.SendActorComponentEvent(new ActorAIEvent(false));
        Until(() => Showing("btn_lose_2") != null, 125);
        Leave("btn_lose_1");
        Until(() => Showing("btn_go") != null);
        Assert.Equal("Floor 15", TextOf("detail/level_name"));
    }

    [Fact]
    public void Time_that_runs_out_loses_the_level_for_good()
    {
        Arrive();
        Start(SingleFubenMap.GetEnterInfoByID(Timed, false));
        EventSys.Instance.AddEventNow(Event.LevelLimitOver);
        Settle();
        Assert.True(SceneSys.Instance.GameIsPause);
        EventSys.Instance.AddEventNow(Event.SceneFinish, 0);
        _client.Frames(100, 0.05);
        Assert.Equal((GameState.ELevelStateType.Level_TimeOver, true),
            (GameState.GetLevelStateType(), TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.lose_ui_window)));
        Assert.Null(Showing("victory"));
        GoHome();
    }

    [Theory]
    [InlineData(1, "Gate 6")]
    [InlineData(2, "Mystery of the Temple")]
    [InlineData(2, null)]
    public void A_gate_or_a_layer_opens_the_next_and_its_page_unless_a_task_has_sent_the_hero(int page, string? next)
    {
        Arrive();
        Open(TarvoWindowEnum.tips_fuben_ui_window, page);
        SetOut();
        AwaitLevel();
        Play();
        Assert.NotNull(LevelClock.Instance.SecondsLeft);
        TaskSys.Instance.SetAutoTaskState(next == null);
        Leave(page == 2 ? "btn_fuben_OK" : null);
        if (next != null)
        {
            Until(() => Showing("btn_go") != null);
        }
        Assert.Equal(next, Showing("btn_go") == null ? null : TextOf("detail/level_name"));
    }

    [Fact]
    public void An_errand_for_layers_opens_their_page_again_until_it_is_done()
    {
        const int HowItEnds = 2000260;
        Arrive();
        Press($"taskitem{HowItEnds}");
        for (var layer = 3; layer <= 5; layer++)
        {
            SetOut();
            AwaitLevel();
            Play();
            Leave();
        }
        Assert.Null(Showing("btn_go"));
    }

    private static void Fall()
    {
        Hero!.attributeComponent.creatureData.m_currentHP = 0;
        Hero.SendStateEvent(DeadEvent.Default);
    }

    private void SetOut()
    {
        Until(() => Showing("btn_go") != null);
        Settle();
        Press("btn_go");
        Settle();
    }

    private void AwaitLevel()
    {
        _isOver = false;
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && HandleLoadingWindow.m_loadingOver && Level.loadingProgress == 1);
    }

    private void Leave(string? button = "btn_fuben_OK")
    {
        if (button != null)
        {
            Until(() => Showing(button) != null);
            Settle();
            Press(button);
        }
        Until(() => MapMgr.Instance.IsInMainCity() && MapMgr.Instance.CanSendMapReq && HandleLoadingWindow.m_loadingOver);
        Settle();
    }
}
