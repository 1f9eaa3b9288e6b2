using static Client.TarvoWindowEnum;

namespace Client.Tests;

/// <summary>What comes to the screen by itself comes one after the other, and what wants an answer is not lost.</summary>
public sealed class TurnTests(ClientFixture client) : TownTests(client)
{
    private const int ZhaoYun = 119, HuaTuo = 130, Coat = 841000, Rack = 414341, GiftBag = 414301;

    private static List<int> Lineup => CCardSys.Instance.m_cardTeamList[10];

    private static string? Offered => Shows(new_weapon_get_ui_window) ? TextOf("animation_ui_roo/name") : null;

    [Fact]
    public void A_general_whom_a_journey_carries_off_is_offered_again_and_the_coat_too()
    {
        EnterWith(8);
        Until(() => TarvoWindowMgr.Instance!.SetWindowStatus(msgeverywhere_ui_window, true, 3) != null && Showing("fx_renwuwancheng") != null);
        Welcome(ZhaoYun);
        Until(() => Offered?.Contains("Zhao Yun") == true);
        TarvoWindowMgr.Instance!.ClearWindow();
        Assert.Null(Offered);
        MapMgr.Instance.CurrentMapInstance!.HandleCreatSceneEnd();
        Gm($"item {Coat}");
        Until(() => Lineup.Contains(ZhaoYun) && EquipSys.Instance.GetEquipedEquip(EquipPos.Coat)?.m_equipID.equip_id == Coat, 60);
    }

    [Fact]
    public void Each_finished_task_is_seen_not_only_the_first()
    {
        Enter("adept");
        _client.Frames(100, 0.05);
        for (var task = 0; task < 2; task++)
        {
            TarvoWindowMgr.Instance!.SetWindowStatus(msgeverywhere_ui_window, true, 3);
            _client.Frames(20, 0.05);
            Assert.Equal(1, Showing("fx_renwuwancheng")?.Get<TweenAlpha>()?.Value);
            Until(() => Showing("fx_renwuwancheng") == null);
        }
    }

    [Fact]
    public void Who_stands_in_the_lineup_already_is_not_offered_and_keeps_nobody_back()
    {
        EnterWith(20);
        Welcome(ZhaoYun);
        BaseUI.OpenWindow(newcardSelect_ui_window, 10);
        Settle();
        Press("0_cardHeadItem");
        Until(() => Lineup.Contains(ZhaoYun));
        Welcome(HuaTuo);
        Press(Key.Escape);
        Until(() => Offered != null);
        Assert.Contains("Hua Tuo", Offered);
        TarvoWindowMgr.Instance!.ReturnToMainCity();
        Assert.Null(Offered);
        Until(() => Lineup.Contains(HuaTuo));
    }

    [Fact]
    public void Who_leaves_before_a_general_has_his_place_is_offered_him_again_but_not_whom_he_has_sent_home()
    {
        EnterWith(8);
        // Heroes of other tests were made in the same second.
        Settings.Remove(WrapSys.JointKeyForKeyStore(CCardSys.HomeKey));
        Welcome(ZhaoYun);
        ComeBack();
        Until(() => Lineup.Contains(ZhaoYun));
        BaseUI.OpenWindow(newcardSelect_ui_window, 10);
        Settle();
        Press("0_cardHeadItem");
        Until(() => Lineup.Count == 0);
        Press(Key.Escape);
        Welcome(HuaTuo);
        Until(() => Offered != null);
        Press("closebtn");
        ComeBack();
        _client.Frames(100, 0.05);
        Assert.Null(Offered);

        // A hero of another server can have the same number.
        _world.Server.Run(world => world.Online[0].Get<Server.Hero>().Created++);
        ComeBack();
        Until(() => Offered != null);
    }

    [Fact]
    public void A_place_that_opens_is_offered_to_who_has_waited_for_it()
    {
        EnterWith(19);
        Welcome(ZhaoYun);
        Until(() => Lineup.Contains(ZhaoYun));
        Welcome(HuaTuo);
        Gm("level 20");
        Until(() => Lineup.Contains(HuaTuo), 60);
    }

    [Fact]
    public void Who_opens_a_gift_in_the_bag_is_offered_what_was_in_it()
    {
        EnterWith(10);
        Gm($"item {Rack}");
        Until(() => Offered?.Contains("Rack") == true);
        Press("Inventory_Btn");
        Until(() => Offered == null);
        Gm($"item {Rack} -1");
        Gm($"item {Coat}");
        Settle();
        Press(Key.Escape);
        Until(() => Offered != null);
        Assert.DoesNotContain("Rack", Offered);
        Until(() => EquipSys.Instance.GetEquipedEquip(EquipPos.Coat)?.m_equipID.equip_id == Coat);
    }

    [Fact]
    public void Who_lets_an_offer_pass_is_not_offered_the_next_thing_at_once_nor_the_same_again()
    {
        EnterWith(10);
        Gm($"item {Rack}");
        Gm($"item {GiftBag}");
        Until(() => Offered != null);
        Assert.Contains("Rack", Offered);
        Until(() => Offered == null);
        _client.Frames(60, 0.05);
        Assert.Null(Offered);
        Gm($"item {Rack}");
        Until(() => Offered != null);
        Assert.Contains("Bundle", Offered);
    }

    [Fact]
    public void A_click_where_a_card_has_just_gone_does_not_end_the_walk()
    {
        bool? isThere = null;
        EnterWith(10);
        Gm($"item {Rack}");
        Until(() => Offered != null);
        var place = PlaceOf("animation_ui_roo/btn2");
        Until(() => Offered == null);
        EventSys.Instance.AddEventNow(
            Event.DORNIK2_PlayerGotoPos, new SceneNavRequest(new(-36, 0, 9), arrived => isThere = arrived, 0.5f, SceneNavType.Manual));
        Click();
        Assert.Null(isThere);
        _client.Frames(25, 0.05);
        Click();
        Assert.False(isThere);

        // No blow is ever ignored, but the news beside it are.
        ClickLate("attackBtn");
        Until(() => Hero!.StateType == ActorStateType.Skill, 1);
        ClickLate("youjian_btn");
        Settle();
        Assert.False(Shows(Email_ui_window));

        void ClickLate(string name)
        {
            place = PlaceOf(name);
            LateClick.Note(Showing(name)!.GetAbove<WindowRoot>()!);
            _client.Frames();
            Click();
        }

        void Click() => ClickAt(place);
    }

    [Fact]
    public void Who_clicks_through_a_story_once_too_often_opens_nothing_below_it()
    {
        const int Story = 421251;
        Enter("adept");
        Until(() => Showing("chat_bg") != null);
        var place = PlaceOf("chat_bg");
        CPlotSys.Instance.InitNPCTalkPlot(Story, false);
        Until(() => Shows(plot_ui_window));
        Until(() =>
        {
            ClickAt(place);
            _client.Frames(5, 0.05);
            return !Shows(plot_ui_window);
        });
        ClickAt(place);
        Settle();
        Assert.False(Shows(chat_ui_window));
        _client.Frames(25, 0.05);
        ClickAt(place);
        Until(() => Shows(chat_ui_window));
    }

    [Fact]
    public void Who_closes_a_window_or_has_waited_for_a_map_need_not_wait_to_click_on()
    {
        Enter("adept");
        Open(map_ui_window);
        var cross = PlaceOf("btn_close");
        ClickAt(cross);
        _client.Frames(4, 0.05);
        // Below it lies the small map, which opens the same window.
        ClickAt(cross);
        Settle();
        Assert.False(Shows(map_ui_window));
        ClickAt(cross);
        Until(() => Shows(map_ui_window), 1);
        Settle();
        ClickAt(cross);
        Until(() => Showing("allFunction") != null, 1);

        var menu = PlaceOf("allFunction");
        RawInput.Current.Pointer = new(menu.X, menu.Y);
        HandleLoadingWindow.Open();
        Settle();
        TarvoWindowMgr.Instance!.SetWindowStatus(loading_ui_window, false);
        Settle();
        ClickAt(menu);
        Until(() => Showing("btn_settings") != null, 1);
    }

    private static Vector3 PlaceOf(string path)
    {
        var node = Showing(path)!;
        return node.GetAbove<WindowRoot>()!.m_cameraStruct!.m_camera.WorldToScreen(node.Position);
    }

    private void ClickAt(Vector3 place)
    {
        RawInput.Current.Pointer = new(place.X, place.Y);
        foreach (var isDown in (bool[])[true, false])
        {
            RawInput.Current.Set(MouseButton.Left, isDown);
            _client.Frames();
            RawInput.Current.BeginFrame();
        }
    }

    [Fact]
    public void Nothing_flies_over_a_gift_or_a_card_and_the_gift_rises_once()
    {
        HashSet<Node> lines = [];
        Enter("new");
        Gm("level 10");
        Until(() => Shows(upgrade_ui_window));
        Watch(60);
        Press("btn_lingqu");
        for (var card = 0; card < 2; card++)
        {
            Until(() => Look() && Shows(tip_unlock_ui_window), 60);
            Watch(60);
            Press("btn_ok");
        }
        Until(() => Look() && lines.Count > 0 && !HandleTaskHintWindow.m_isShowItemReward);
        Assert.Single(lines);

        void Watch(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                _client.Frames(1, 0.05);
                Look();
                Assert.False(HandleTaskHintWindow.IsFlying || Shows(combatVauleTips_ui_window), $"Something lies over the card in frame {i}.");
            }
        }

        bool Look()
        {
            lines.UnionWith(TarvoWindowMgr.Instance!.GetWindowRoot(hint_ui_window)!.GetTrans("item_root")!.Children
                .Where(line => line.GetAllBelow<Label>().Exists(label => label.Text.Contains("Manual Page"))));
            return true;
        }
    }

    [Fact]
    public void What_waits_for_a_reader_comes_when_he_has_closed_his_window_and_never_to_another_hero()
    {
        List<string> shown = [];
        foreach (var hero in (string[])["adept", "new"])
        {
            Enter(hero);
            Open(packsack_main_ui_window);
            PopupWindowManager.AfterReading(() => shown.Add(hero));
            Settle();
            Assert.Empty(shown);
            if (hero == "adept")
            {
                SignOut();
            }
        }
        Press(Key.Escape);
        Until(() => shown.Count > 0);
        Assert.Equal(["new"], shown);
    }

    [Fact]
    public void What_a_window_covers_keeps_nothing_else_waiting()
    {
        Enter("adept");
        TaskSys.Instance.ShowGettedRewardItems([new RewardItem(ItemIds.Gold, 100), new(Coat, 1)], showSysMsg: true);
        BaseUI.OpenWindow(packsack_main_ui_window);
        Until(() => !HandleTaskHintWindow.m_isShowItemReward);
    }

    [Theory]
    [InlineData(packsack_main_ui_window, true)]
    [InlineData(task_ui_window, false)]
    public void Gains_rise_over_their_own_window_and_not_over_the_next_one(TarvoWindowEnum next, bool rises)
    {
        Enter("adept");
        Open(packsack_main_ui_window);
        TaskSys.Instance.ShowGettedRewardItems([new RewardItem(ItemIds.Gold, 100)], showSysMsg: true);
        if (next != packsack_main_ui_window)
        {
            TarvoWindowMgr.Instance!.SetWindowStatus(packsack_main_ui_window, false);
            BaseUI.OpenWindow(next);
        }
        var (lines, hasRisen) = (TarvoWindowMgr.Instance!.GetWindowRoot(hint_ui_window)!.GetTrans("item_root")!, false);
        for (var i = 0; i < 100; i++)
        {
            _client.Frames(1, 0.05);
            hasRisen |= lines.Children.Any(line => line.OwnActive);
        }
        Assert.Equal(rises, hasRisen);
    }

    [Fact]
    public void A_card_that_a_fight_has_put_off_does_not_lie_over_a_talk()
    {
        Enter("new");
        Strike();
        HandleUnlockTipWindow.Queue(HandleUnlockTipWindow.Function, (int)EnumFunctionID.SkillSystem);
        TaskNPCSys.Instance.ShowTaskNPCWindow(true, [], true, 0);
        Until(() => Shows(task_npc_ui_window));
        Until(() => !PopupWindowManager.IsFightOn, 60);
        _client.Frames(100, 0.05);
        Assert.False(Shows(tip_unlock_ui_window));
        Press("btn_input_block");
        Until(() => Shows(tip_unlock_ui_window));
    }

    [Fact]
    public void Nothing_is_explained_to_the_hero_as_he_rises_among_his_enemies()
    {
        Enter("adept");
        Gm("die");
        Until(() => Hero!.StateType == ActorStateType.Dead);
        ReviveSys.Instance.MoneyRevive();
        Until(() => Hero!.StateType == ActorStateType.Idle);
        Assert.True(PopupWindowManager.IsFightOn);
    }

    [Fact]
    public void A_card_that_is_being_read_comes_back_after_the_gift_of_the_next_level()
    {
        Enter("new");
        Gm("level 4");
        Until(() => Shows(tip_unlock_ui_window), 60);
        var card = TextOf("skill_name");
        Gm("level 5");
        Until(() => Shows(upgrade_ui_window));
        _client.Frames(20, 0.05);
        Assert.False(Shows(tip_unlock_ui_window));
        Press("btn_lingqu");
        Until(() => Shows(tip_unlock_ui_window), 60);
        Assert.Equal(card, TextOf("skill_name"));
    }

    [Fact]
    public void A_level_gained_in_a_dungeon_shows_though_a_card_waits_for_the_town()
    {
        Enter("adept");
        Until(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(1010201, false), null, false);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && CBaseGameType.m_insceneOver);
        HandleUnlockTipWindow.Queue(HandleUnlockTipWindow.Function, (int)EnumFunctionID.SkillSystem);
        Gm("level 31");
        Until(() => Shows(tip_lvlup_ui_window));
        Assert.False(Shows(tip_unlock_ui_window));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_level_gained_while_a_dungeon_stands_still_shows_to_who_leaves_it_and_keeps_none_back_after_a_sign_out(bool signsOut)
    {
        Enter("adept");
        Until(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(1010201, false), null, false);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && CBaseGameType.m_insceneOver);
        EventSys.Instance.AddEventNow(Event.GamePause, true);
        Gm("level 31");
        _client.Frames(60, 0.05);
        Assert.False(Shows(tip_lvlup_ui_window));
        if (signsOut)
        {
            SignOut();
            EnterAgain("adept");
            Until(() => IsInTown);
            Gm("level 32");
        }
        else
        {
            SceneSys.Instance.curSceneController!.GiveupAndQuitFuben();
        }
        Until(() => IsInTown && Shows(tip_lvlup_ui_window));
        _client.Frames(40, 0.05);
        Assert.True(Shows(tip_lvlup_ui_window));
    }

    [Fact]
    public void An_offer_does_not_lie_over_an_invitation()
    {
        EnterWith(20);
        Gm("residents 1");
        Gm("teaminvite");
        Until(() => Shows(teaminvite_tips_ui_window));
        Gm($"item {Coat}");
        while (Shows(teaminvite_tips_ui_window))
        {
            Assert.Null(Offered);
            _client.Frames(1, 0.05);
        }
        Until(() => Offered != null);
    }

    [Fact]
    public void An_offer_waits_for_who_signs_up_for_a_tournament()
    {
        EnterWith(30);
        Open(bingqi_main_ui_window, 1);
        Gm($"item {Coat}");
        _client.Frames(100, 0.05);
        Assert.Null(Offered);
        Press(Key.Escape);
        Until(() => Offered != null);
    }

    /// <summary>He who lets his hero fight for hours gets it all the same.</summary>
    [Fact]
    public void Nothing_is_offered_over_a_fight_that_has_an_end()
    {
        EnterWith(10);
        _client.Stepping += Strike;
        try
        {
            Gm($"item {Coat}");
            _client.Frames(600, 0.05);
            Assert.Null(Offered);
            Until(() => Offered != null, 300);
            Until(() => EquipSys.Instance.GetEquipedEquip(EquipPos.Coat)?.m_equipID.equip_id == Coat);
        }
        finally
        {
            _client.Stepping -= Strike;
        }
    }

    [Fact]
    public void The_gift_of_a_level_waits_for_the_end_of_a_fight_and_the_level_does_not()
    {
        Enter("new");
        _client.Stepping += Strike;
        try
        {
            Gm("level 5");
            Until(() => Shows(tip_lvlup_ui_window));
            _client.Frames(200, 0.05);
            Assert.False(Shows(upgrade_ui_window) || Shows(tip_unlock_ui_window));
        }
        finally
        {
            _client.Stepping -= Strike;
        }
        Until(() => Shows(upgrade_ui_window));
        Press("btn_lingqu");
        Until(() => Shows(tip_unlock_ui_window));
        Assert.False(Shows(tip_lvlup_ui_window));
    }

    [Fact]
    public void A_gift_and_a_card_leave_the_screen_to_a_fight_that_begins_and_come_back_after_it()
    {
        Enter("new");
        Gm("level 5");
        Until(() => Shows(upgrade_ui_window));
        Strike();
        _client.Frames();
        Assert.False(Shows(upgrade_ui_window));
        Until(() => Shows(tip_lvlup_ui_window), 5);
        Until(() => Shows(upgrade_ui_window));
        Press("btn_lingqu");
        Until(() => Shows(tip_unlock_ui_window), 60);

        // Who hunts by himself waits for the next enemy longer than others rest after a fight.
        Hero!.SendActorComponentEvent(new ActorAIEvent(true));
        Strike();
        for (var i = 0; i < 400; i++)
        {
            _client.Frames(1, 0.05);
            Assert.False(Shows(tip_unlock_ui_window));
        }
        Hero.SendActorComponentEvent(new ActorAIEvent(false));
        Until(() => Shows(tip_unlock_ui_window), 5);
    }

    private static void Strike() => Hero?.SendActorComponentEvent(new HitEvent(true, 0, false, null));

    private static bool Shows(TarvoWindowEnum window) => TarvoWindowMgr.Instance!.CheckWindowOpen(window);

    private void EnterWith(int level)
    {
        Enter("new");
        _world.Server.Run(world => world.Online[0].Get<Server.Hero>().Level = level);
        ComeBack();
    }

    private void ComeBack()
    {
        SignOut();
        EnterAgain("new");
        Until(() => IsInTown);
        Settle();
    }

    private void Welcome(int general)
    {
        _world.Server.Run(world => world.Online[0].Give([(general, 1)]));
        Until(() => Shows(cardGet_ui_window));
        Settle();
        Assert.Null(Showing("fx_renwuwancheng"));
        Press("btn_certain");
    }
}
