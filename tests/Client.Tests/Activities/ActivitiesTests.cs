namespace Client.Tests;

public sealed class ActivitiesTests(ClientFixture client) : TownTests(client)
{
    private const int Coin = 100001;

    private static long Coins => PackSys.Instance.GetItemByID(Coin).num;

    [Fact]
    public void The_calendar_leads_to_the_tree_whose_shakes_open_a_box()
    {
        Enter("adept");
        Gm("activity 440001 3");
        Press("sysBtnRoot/daily");
        Until(() => Showing("btn_goahead") != null);
        Assert.True(DailySys.Instance.GetData().Count(status => status.m_state == DailyStateType.DST_CanGoahead) >= 6);
        DailySys.Instance.OnItemClick(DailySys.Instance.GetDailyStatusById(440003)!.m_res);
        Until(() => Showing("btn_once") != null && CGoldTreeSys.Instance.getShakeTime() > 0);
        Settle();
        var gold = PackSys.Instance.GetMoney();
        Press("btn_once");
        Until(() => PackSys.Instance.GetMoney() > gold && DailySys.Instance.ShowDailyBtnRedPoint());

        Press(Key.Escape);
        Until(() => Showing("btn_goahead") != null);
        Press("box_1");
        Until(() => Showing("doubleBtn") != null);
        Press("doubleBtn");
        Until(() => Coins == 40 && !DailySys.Instance.ShowDailyBtnRedPoint());
    }

    [Fact]
    public void Each_go_of_the_calendar_arrives()
    {
        const int CoupleTask = 37, CoupleQuiz = 38;
        Enter("veteran");
        Skip(TimeSpan.FromHours(6.5));
        Settle();
        List<string> lost = [];
        foreach (var row in DailySys.Instance.GetData()
            .Where(status => status.m_state <= DailyStateType.DST_CanGoahead && status.m_res!.ID is not (CoupleTask or CoupleQuiz))
            .Select(status => status.m_res!))
        {
            var before = OpenWindows();
            WindowRoot[] Opened() => [.. OpenWindows().Except(before).Where(window => window is not (HandleErrTipsWindow or HandleLoadingWindow))];
            bool HasArrived() => HandleLoadingWindow.m_loadingOver && (row.uiId > 0 ? Opened().Length > 0
                : row.scenemapID > 0 ? MapMgr.Instance.CurrentMapID == row.scenemapID
                : row.relatedTaskId > 0 ? Hero!.StateType != ActorStateType.Idle || Opened().Length > 0
                : Showing("play_ui_window") != null);
            DailySys.Instance.OnItemClick(row);
            for (var i = 0; i < 120 && !HasArrived(); i++)
            {
                Settle();
                if (!HasArrived() && (Showing("YesBtn") ?? Showing("btn_queren")) is { } yes)
                {
                    Press(yes);
                }
            }
            lost.AddRange(HasArrived() ? [] : [$"{row.name}: {string.Join(' ', Opened().Select(window => window.Node.Name))}"]);
            SignOut();
            EnterAgain("veteran");
            Until(() => HandleLoadingWindow.m_loadingOver && Hero != null && MapMgr.Instance.CanSendMapReq && DailySys.Instance.GetData().Count > 0);
            Settle();
        }
        Assert.Empty(lost);
    }

    [Fact]
    public void An_advert_comes_once_the_purchase_is_read_and_leads_to_its_offer()
    {
        Enter("adept");
        Assert.Null(Showing("ico_jingcai"));
        Gm("buy_diamond 1002");
        Until(() => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.Rechargesuccess_ui_window) && Showing("ico_jingcai") != null);
        _client.Frames(60, 0.05);
        Assert.Null(Showing("poster"));
        Press("frame/btn");
        Press("buttonClose");
        Until(() => Showing("poster") != null);
        Press("btn_close");
        Press("ico_jingcai");
        Press("btn_go");
        Until(() => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.charge_ui_window));
    }

    [Fact]
    public void A_survey_shows_its_icon_which_opens_its_page()
    {
        Enter("adept");
        Assert.Null(Showing("ico_questionnaire"));
        Gm("survey https://example.org/how-was-it");
        Press("ico_questionnaire");
        Press("btn_open");
        Until(() => _client.Pages.Exists(page => page.AbsoluteUri.StartsWith("https://example.org/how-was-it?", StringComparison.Ordinal)
            && page.AbsoluteUri.EndsWith($"rid:{CAccMgr.Instance.RID}", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_breakthrough_takes_materials_and_sends_the_hero_for_more()
    {
        Enter("adept");
        Gm("level 40");
        Gm("item 414105 3");
        Gm($"item 414202 {1 - PackSys.Instance.GetSPItemCountByID(414202)}");
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.cardGet_ui_window, false);
        Press("server_level");
        var gold = PackSys.Instance.GetMoney();
        Press("item_0/btn_commit");
        Until(() => PackSys.Instance.GetMoney() == gold + 10000 && TextOf("item_0/label").EndsWith("4/5", StringComparison.Ordinal));
        Press("item_1/btn_goGet");
        Press("414202/btn2");
        Until(() => MapMgr.Instance.CurrentMapID == 113 && HandleLoadingWindow.m_loadingOver);
        Until(() => PackSys.Instance.GetSPItemCountByID(414202) > 1, 600);
    }

    [Fact]
    public void The_end_of_a_breakthrough_is_told_until_the_player_has_looked()
    {
        Enter("adept");
        Gm("level 40");
        Until(() => ServerLevelBreakthroughSys.Instance.m_isBreakthrough);
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.cardGet_ui_window, false);
        Gm("breakthrough");
        Until(() => Showing("serverLv_complete") != null);
        Assert.Equal("50", TextOf("serverLv_complete/num"));
        Open(TarvoWindowEnum.packsack_main_ui_window, WeaponMainUIWindow.BagState);
        Press("back_btn");
        Until(() => Showing("serverLv_complete") != null);
        Press("serverLv_complete");
        Until(() => TextOf("information3/Next_num") != "");
        Assert.Equal(("100%", "150%"), (TextOf("information3/now_num"), TextOf("information3/Next_num")));
    }

    [Fact]
    public void Who_is_behind_the_server_reads_how_much_experience_he_gets()
    {
        _world.Server.Stage(Server.StagedHero.Veteran, "Lu Bu");
        using Peer strong = new(_world.Server, "Lu Bu");
        Enter("adept");
        Open(TarvoWindowEnum.pveEscort_ui_window);
        Until(() => TextOf("cell1/num") == "19200");
        Press(Key.Escape);
        Open(TarvoWindowEnum.climbetower_ui_window);
        Until(() => TextOf("rewards/cell1/num") == "16600");
    }

    [Fact]
    public void The_seal_grows_and_a_locked_attribute_outlasts_a_roll()
    {
        Enter("veteran");
        Open(TarvoWindowEnum.yuxi_tujian_ui_window);
        Until(() => TextOf("seal_name") != "");
        Press("add_ornament_btn");
        Assert.NotNull(Showing("0_money_notenough_item/mark"));
        Press(Key.Escape);
        Press("btn_step");
        Until(() => DailySys.Instance.yuxiInfo!.yuxiInto > 0);
        Press("btn_gift");
        Until(() => DailySys.Instance.yuxiInfo!.rewardRising == 2);
        Press("btn_spirits");
        Until(() => Showing("line2/lock") != null);
        var before = DailySys.Instance.m_jingpoInfo[0].shuxing;
        Press("line2/lock");
        Until(() => before[1].@lock);
        Press("btn_roll");
        Until(() => Showing("btn_keep") != null);

        // A roll waits for the player's choice, and the better is not lost unasked.
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown && DailySys.Instance.m_newJingpoInfo != null);
        var owned = DailySys.Instance.m_jingpoInfo;
        owned[0].shuxing[0].fight = 10_000;
        Open(TarvoWindowEnum.fabao_xilian_ui_window);
        Press("btn_keep");
        Until(() => HandleErrorWindow.m_isOpen);
        Press("YesBtn");
        Until(() => DailySys.Instance.m_jingpoInfo != owned && DailySys.Instance.m_newJingpoInfo == null);
        Assert.Equivalent(before[1], DailySys.Instance.m_jingpoInfo[0].shuxing[1]);
    }

    [Fact]
    public void A_seed_is_sent_and_grabbed_from_the_banner()
    {
        Enter("adept");
        var diamonds = PackSys.Instance.GetDiamond();
        Gm("seed");
        Open(TarvoWindowEnum.hongbao_special_ui_window);
        Until(() => Showing("btn_give") != null);
        Press("btn_give");
        Until(() => Showing("btn_send") != null);
        Press("btn_send");
        Until(() => Showing("normal_hongbao/btn_bg") != null && Showing("none") != null);
        Press("normal_hongbao/btn_bg");
        Until(() => Showing("mine") != null);
        Assert.Equal($"Your share:\nBound diamonds ×{PackSys.Instance.GetDiamond() - diamonds}", TextOf("mine"));
        Assert.Contains(
            CChatSys.Instance.GetChatDataList(ChatMessageType.All, 999, false), line => line.isRedPacketMsg && line.m_senderName == CAccMgr.Instance.Name);

        Assert.Equal(1, RedPacketSys.Instance.day_get_count);
        Skip(TimeSpan.FromHours(18));
        Until(() => RedPacketSys.Instance.day_get_count == 0, 120);
    }

    [Fact]
    public void The_bag_goes_on_after_an_envelope_also_when_it_is_refused()
    {
        Enter("adept");
        Open(TarvoWindowEnum.envelope_ui_window);
        Settle();
        Press("btn_grab");
        Until(() => Showing("frame/cell") != null);
        HongbaoSys.Instance.SendQiangHongbao(HongbaoSys.Instance.DelayDisplayLoad);
        Settle();
        var coins = Coins;
        Gm($"item {Coin} 5");
        Until(() => Coins == coins + 5);
    }
}
