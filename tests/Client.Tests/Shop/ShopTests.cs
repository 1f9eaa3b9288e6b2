using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Client.Tests;

public sealed class ShopTests(ClientFixture client) : TownTests(client)
{
    private static PackSys Bag => PackSys.Instance;

    [Theory]
    [InlineData(100, 0, 100, true, 105, true)]
    [InlineData(100, 0, 105, false, 100, false)]
    [InlineData(100, 130, 130, true, 135, false)]
    [InlineData(100, 130, 135, false, 135, false)]
    [InlineData(100, 130, 140, false, 135, false)]
    [InlineData(100, 0, 198, true, 200, true)]
    [InlineData(5, 0, 5, true, 6, true)]
    public void Bids_go_in_steps(int min, int price, int offer, bool isAdd, int next, bool canReduce) =>
        Assert.Equal((next, canReduce), SaleBidWindow.Step(min, 2 * min, price, offer, isAdd));

    [Fact]
    public void Products_are_found_that_add_up_to_an_amount()
    {
        List<CIAPSys.IDAndNum> products = [new(1, 6), new(2, 30), new(3, 68)], chosen = [];
        List<int> counts = [];
        Assert.True(CIAPSys.MathSelect(36, products, chosen));
        Assert.Equal([new(1, 1), new(2, 1), new(3, 0)], chosen);
        Assert.True(CIAPSys.DPSelect(36, [.. Enumerable.Reverse(products)], counts));
        Assert.Equal([0, 1, 1, 0], counts);
        Assert.False(CIAPSys.MathSelect(37, products, []));

        Enter("new");
        CIAPSys.Instance.HandleCheckRsp(new() { pay_coin = 3605 });
        Assert.Equal(new() { [1001] = 1, [1002] = 1 }, CIAPSys.Instance.GetBestGroup());
    }

    [Fact]
    public void Treasures_are_paid_with_what_their_bar_counts()
    {
        Enter("adept");
        Gm("item 100073 200");
        Open(TarvoWindowEnum.zhaomuMibao_ui_window);
        Until(() => TextOf("ornament_item") == "200" && Showing("buttonBuy") != null);
        Press("btn_max");
        Press("buttonBuy");
        Until(() => TextOf("ornament_item") == "80", what: "the two that a day has");
    }

    [Fact]
    public void A_purchase_makes_a_patron_who_buys_his_gift_and_takes_what_the_sum_brings()
    {
        Enter("adept");
        var (real, bound) = (Bag.GetActDiamond(), Bag.GetDiamond());
        Open(TarvoWindowEnum.charge_ui_window);
        Press("DiamondItem1/btn_buy");
        Until(() => HandleErrorWindow.m_isOpen);
        Assert.Equal("Pay", TextOf("YesBtn"));
        Press(Key.Escape);
        Until(() => !CIAPSys.Instance.m_isPaying && !HandleErrorWindow.m_isOpen);
        Assert.Equal(real, Bag.GetActDiamond());

        Press("DiamondItem1/btn_buy");
        Confirm();
        Until(() => Showing("reward2") != null && Bag.GetActDiamond() == real + 300);
        Assert.Equal((bound + 300, 1, 1), (Bag.GetDiamond(), VipSys.Instance.GetVipLv(), Bag.GetSPItemCountByID(VipSys.Instance.FFPriceBagId)));
        Press(Key.Escape);
        Until(() => Showing("btn_vipDetail") != null);
        Press("btn_vipDetail");
        Until(() => Showing("gift_back/btn") != null);
        Press("gift_back/btn");
        Until(() => VipSys.Instance.CheckHasTargetPriceBag(1));
        Assert.Equal(real + 270, Bag.GetActDiamond());

        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown);
        Assert.False(VipSys.Instance.CheckHasTargetPriceBagNew(1));
        var gold = Bag.GetMoney();
        Open(TarvoWindowEnum.charge_ui_window, 1);
        Press("item_1/btnGetAccumulativeReward");
        Until(() => Showing("item_1/btnGetAccumulativeReward") == null);
        Assert.Equal(gold + 20000, Bag.GetMoney());
    }

    [Fact]
    public void A_third_art_of_patrons_is_learnt_at_the_price_that_the_player_has_agreed_to()
    {
        Enter("veteran");
        Gm("patron 12");
        Open(TarvoWindowEnum.vip_ui_window);
        Assert.InRange(Showing("ScrollViewList_root")!.ToLocal(Showing("VIPItem_12")!.Position).Y, -214, 214);

        var arts = TableLoader.Instance.All<SkillDetail>()
            .Where(row => row is { ifVIPskill: 1, stage: 0 } && EquipSys.Instance.CheckHasUnlockWeapon(row.NeedWeapon)).Select(row => row.ID).ToList();
        while (PSkillSys.Instance.GetCurVIPSkillNum() is < 2 and var owned)
        {
            var next = arts.First(id => PSkillSys.Instance.GetSkillInfoById(id) == null);
            PSkillSys.Instance.UnlockVIPSkillReq(PSkillSys.GetSkillDetailTableData(next)!.NeedWeapon, next, null);
            Until(() => PSkillSys.Instance.GetCurVIPSkillNum() > owned);
        }
        Open(TarvoWindowEnum.vip_skill_ui_window);
        for (var tab = 0; Showing("can_activate/price") == null; tab++)
        {
            Press($"vipskill_{tab}");
        }
        var real = Bag.GetActDiamond();
        Assert.EndsWith("1200", TextOf("can_activate/price/num"), StringComparison.Ordinal);
        Press("can_activate/btnfree");
        Until(() => HandleErrorWindow.m_isOpen);
        Assert.Equal((real, 2), (Bag.GetActDiamond(), PSkillSys.Instance.GetCurVIPSkillNum()));
        Confirm();
        Until(() => PSkillSys.Instance.GetCurVIPSkillNum() == 3 && Bag.GetActDiamond() == real - 1200);
    }

    [Fact]
    public void What_is_lacking_is_made_up_and_the_purchase_goes_on_once()
    {
        Enter("adept");
        Gm($"item {ItemIds.BoundDiamonds} {1 - Bag.GetDiamond()}");
        Until(() => Bag.GetDiamond() == 1);
        var (real, gold, runs) = (Bag.GetActDiamond(), Bag.GetMoney(), 0);
        WindowRoot.CoinNeedExchange(gold + 3000, () => runs++);
        Until(() => Showing("line3") != null);
        Press("btn_ok");
        Until(() => Showing("line6") != null);
        Press("btn_ok");
        Until(() => runs > 0);
        Settle();
        Assert.Equal((1, gold + 3000, 0, real - 2), (runs, Bag.GetMoney(), Bag.GetDiamond(), Bag.GetActDiamond()));
    }

    [Fact]
    public void Who_lacks_bound_diamonds_for_stamina_or_a_costume_pays_with_real_ones()
    {
        Enter("adept");
        Gm($"item {ItemIds.BoundDiamonds} {-Bag.GetDiamond()}");
        Until(() => Bag.GetDiamond() == 0);
        var (real, stamina) = (Bag.GetActDiamond(), Bag.GetSPItemCountByID(ItemIds.Stamina));
        BaseUI.HandleAddWood();
        Press("Buy/Btn");
        Until(() => Showing("line6") != null);
        Press("btn_ok");
        Until(() => Bag.GetSPItemCountByID(ItemIds.Stamina) == stamina + 60 && Bag.GetActDiamond() == real - 20);
        Press("cancel/Btn");

        Open(TarvoWindowEnum.appearance_ui_window, ShizhuangMainWindow.FashionState);
        Press("fashion_2/cloth");
        Press("btn_huoqu");
        Until(() => HandleErrorWindow.m_isOpen);
        Assert.Contains("(7 days)", TextOf("topCotent"), StringComparison.Ordinal);
        Press("YesBtn");
        Until(() => Showing("line6") != null);
        Press("btn_ok");
        Until(() => FashionSys.Instance.curWearFashionID != 0 && Bag.GetActDiamond() < real - 20);
    }

    [Fact]
    public void The_shop_stamina_plans_and_cards_sell_at_the_price_that_is_shown()
    {
        const int Voucher = 60036;
        Enter("veteran");
        var (bound, stamina) = (Bag.GetDiamond(), Bag.GetSPItemCountByID(ItemIds.Stamina));
        BuyDiamondWindow.InitWindowType(DiamondPopUpWindowType.TYPE_BuyCangbaoge);
        BaseUI.HandleAddWood();
        Until(() => Showing("Buy/Btn") != null);
        Press("Buy/Btn");
        Until(() => Bag.GetSPItemCountByID(ItemIds.Stamina) == stamina + 60 && Bag.GetDiamond() == bound - 20);
        Press("cancel/Btn");

        Open(TarvoWindowEnum.shopping_ui_window, Voucher * 100);
        Press("buyNum");
        Press(Key.Digit7);
        Press("EnsureNum");
        Assert.EndsWith("]210", TextOf("detail/cost/num"), StringComparison.Ordinal);
        Press("btn_buy");
        Until(() => Bag.GetSPItemCountByID(Voucher) == 7 && Bag.GetDiamond() == bound - 230);

        Open(TarvoWindowEnum.vip_weekcard_ui_window);
        Press("btn_begin");
        Until(() => Showing("offer1") != null);
        Press("offer1/btn_offer");
        Until(() => Bag.GetDiamond() == bound - 250);
        Open(TarvoWindowEnum.vip_card_ui_window);
        Press("month/btn_take");
        Until(() => Bag.GetDiamond() == bound - 150);

        Open(TarvoWindowEnum.invest_ui_window, 2);
        Press("top2/btn_buy");
        Confirm();
        Until(() => Showing("diamondItem_0/lingqu") != null);
        Press("diamondItem_0/lingqu");
        Until(() => Bag.GetDiamond() == bound + 350 && InvestSys.Instance.GetRestDiamondNum() == 1500);
    }

    [Fact]
    public void The_shop_tells_what_a_gem_gives()
    {
        const int ChippedJade = 710001;
        Enter("veteran");
        Open(TarvoWindowEnum.shopping_ui_window, ChippedJade * 100);
        Assert.StartsWith("Health +60\n", TextOf("detail/describe"), StringComparison.Ordinal);
    }

    [Fact]
    public void The_patrons_plan_pays_again_on_the_next_day_while_its_page_is_open()
    {
        Enter("adept");
        Gm("patron 2");
        Open(TarvoWindowEnum.invest_ui_window, 1);
        Press("top1/btn_buy");
        Confirm();
        Press("VipItem_0/lingqu");
        Until(() => Showing("VipItem_0/lingqu") == null);
        Skip(TimeSpan.FromDays(1));
        Until(() => Showing("VipItem_0/lingqu") != null);
    }

    [Fact]
    public void A_stage_is_bought_pays_goal_by_goal_and_opens_the_next()
    {
        Enter("adept");
        var (real, bound) = (Bag.GetActDiamond(), Bag.GetDiamond());
        Open(TarvoWindowEnum.invest_ui_window, 2);
        Press($"step{InvestSys.Instance.m_investDatas.FindIndex(entry => entry.investType == InvestType.pve_invest) + 1}");
        Press("banner/btn_buy");
        Confirm();
        Press("frame/btn");
        Press("goal1/btn_take");
        Assert.Equal((real - 200, bound + 150, "0/3"), (Bag.GetActDiamond(), Bag.GetDiamond(), TextOf("goal2/progress")));
        Assert.False(InvestSys.Instance.isStageUnlock(1, 2));
        Assert.DoesNotContain(TaskSys.Instance.GetNeedShowTasks()!, status => status.m_task!.type == Protocol.TaskKind.Plan);

        Gm("task 3900112");
        Gm("task 3900113");
        Press("goal2/btn_take");
        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown);
        Open(TarvoWindowEnum.investPve_ui_window);
        Assert.NotNull(Showing("goal2/taken"));
        Press("goal3/btn_take");
        Press("whole/btn_take");
        Assert.Equal((bound + 600, true), (Bag.GetDiamond(), Showing("whole/taken") != null));
        Press("stage2");
        Assert.Equal("", TextOf("obstacle"));
        Press("stage3");
        Assert.NotEqual("", TextOf("obstacle"));
    }

    [Fact]
    public void Another_editions_order_is_written_at_its_service_and_paid_in_the_browser()
    {
        const string Answer = """{"data":{"order_id":"7","pay_url":"https://example.org/pay/7"}}""";
        Enter("new");
        using TcpListener service = new(IPAddress.Loopback, 0);
        service.Start();
        Settings.Set(CIAPSys.ThaiHostKey, $"http://{service.LocalEndpoint}");
        CIAPSys.Instance.SetOtherPay(PayWay.razerPin);
        Background.IsAtOnce = false;
        try
        {
            CIAPSys.Instance.AnotherPay(1002);
            Assert.True(service.Server.Poll(TimeSpan.FromSeconds(60), SelectMode.SelectRead));
        }
        finally
        {
            Background.IsAtOnce = true;
            Settings.Set(CIAPSys.ThaiHostKey, "");
        }
        using var caller = service.AcceptTcpClient();
        using StreamReader request = new(caller.GetStream());
        Assert.Matches($"^GET /createOrder[?]product_id=1002&zid={CNetSys.Instance.getCurZoneNode()!.sid}&rid={CAccMgr.Instance.RID} ", request.ReadLine());
        caller.GetStream().Write(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {Answer.Length}\r\nConnection: close\r\n\r\n{Answer}"));
        request.ReadToEnd();
        Until(() => _client.Pages.Contains(new("https://example.org/pay/7")), 600);
    }

    [Fact]
    public void A_bidder_is_outbid_bids_again_and_gets_the_lot_by_letter()
    {
        Enter("adept");
        var diamonds = Bag.GetActDiamond();
        Open(TarvoWindowEnum.cross_sale_ui_window);
        Until(() => Showing("member_sale_1") != null);
        var item = WindowRoot.GetResItem(CrossSaleSys.Instance.GetItemData(1)!.item_id)!;
        Press("member_sale_1/offer/btn");
        Press("btnOk");
        Until(() => Showing("member_sale_1/offer/offerlabel") != null && Bag.GetActDiamond() == diamonds - item.saleMinPrice);
        Until(() => Showing("btn_accept") != null && Bag.GetActDiamond() == diamonds);
        Press("btn_accept");
        Until(() => Showing("member_sale_1/offer/btn") != null);
        Press("member_sale_1/offer/btn");
        Press("btnOk");
        Until(() => Bag.GetActDiamond() == diamonds - (item.saleMinPrice * 11 / 10));
        Skip(TimeSpan.FromMinutes(7));
        Until(() => CEmailSys.Instance.getEmailIdList()
            .Exists(id => CEmailSys.Instance.getSingleEmailById(id)!.m_dropItemList.Exists(line => line.id == item.ID)));
    }

    [Fact]
    public void Why_there_is_no_market_gives_way_to_the_share_in_a_guilds_auction()
    {
        Enter("veteran");
        var hero = CAccMgr.Instance.RID;
        var id = _world.Server.Stage(Server.StagedHero.Adept, "Xu Shu");
        using Peer mate = new(_world.Server, "Xu Shu") { Id = id };
        mate.Do(CS_CMD.CS_LOGIC_CMD_GUILD_APPLY, new() { guildApplyReq = new() { gid = _world.Server.Run(world => Server.Guilds.IdOf(world.Find(hero)!)) } });
        _world.Server.Run(world => world.Find(hero)!.Ask(CS_CMD.CS_LOGIC_CMD_GUILD_ACCEPT, new() { guildAcceptReq = new() { rid = id } }));
        mate.Do(CS_CMD.CS_LOGIC_CMD_GUILD_SALE_QUERY, new() { guildSaleQuery = new() });
        Open(TarvoWindowEnum.paimai_ui_window);
        Until(() => Showing("member_sale_1") != null);
        Press("member_sale_1/offer/btn");
        Press("btnOk");
        Until(() => Showing("bottom/num") != null);
        Assert.Null(Showing("steps_below/why"));
        // A click on the grey button tells it too.
        var market = Showing("steps_below/step1")!;
        var pixel = market.GetAbove<WindowRoot>()!.m_cameraStruct!.m_camera.WorldToScreen(market.Position);
        Press(EventCamera.NodeAt(new(pixel.X, pixel.Y))!);
        Assert.Equal(TextData.GetText(2610919), HandleErrTipsWindow.m_contentStr);
    }

    [Fact]
    public void The_gong_opens_the_auction_that_was_looked_at_last()
    {
        Enter("veteran");
        Ring(TarvoWindowEnum.paimai_ui_window);
        Press("world");
        Press(Key.Escape);
        Ring(TarvoWindowEnum.cross_sale_ui_window);
        SignOut();

        // He has no guild.
        Enter("adept");
        Ring(TarvoWindowEnum.cross_sale_ui_window);

        void Ring(TarvoWindowEnum auction)
        {
            EventSys.Instance.AddEventNow(Event.OpenAllFunc);
            Press("ico_trade");
            Until(() => TarvoWindowMgr.Instance!.CheckWindowOpen(auction));
        }
    }

    [Theory]
    [InlineData("success", eResultInfo.Result_Success)]
    [InlineData("order is used", eResultInfo.Result_Success)]
    [InlineData("product_id error", eResultInfo.Result_Pay_Server_Fail)]
    [InlineData("", eResultInfo.Result_Pay_Server_Fail)]
    public void The_pay_server_decides_whether_a_store_receipt_is_good(string verdict, eResultInfo result) =>
        Assert.Equal(result, CIAPSys.ResultOf($$"""{"result":"{{verdict}}"}""").m_eErrorCode);

    private void Confirm()
    {
        Until(() => HandleErrorWindow.m_isOpen);
        Press("YesBtn");
    }
}
