namespace Client.Tests;

public sealed class BagTests(ClientFixture client) : TownTests(client)
{
    private const int Bun = 100201, IronOre = 414101, IronBar = 414102, FoldedSteel = 414103, Charcoal = 414108, PineLog = 414109;
    private const int BrokenSword = 414201, ClayPot = 414209, Vase = 414212, Bundle = 414301, SurpriseBag = 414311, BrocadeBag = 414314, Hamper = 414321;
    private const int Duck = 100202, WelcomeGift = 414900, Favour = 414902, SlowGift = 414903;

    private static PackSys Bag => PackSys.Instance;

    private static int Count(int id) => Bag.GetSPItemCountByID(id);

    [Fact]
    public void Things_are_opened_used_composed_and_taken_apart()
    {
        Enter("new");
        Press("Inventory_Btn");
        Tap(WelcomeGift, "okbtn");
        Until(() => Count(IronOre) == 9 && AwardItemSys.Instance.GetOwnAwardItemNum(WelcomeGift) == 0);
        Give((Bundle, 2));
        Tap(Bundle, "okbtn");
        Until(() => Count(Bun) == 15);
        Gm($"item {Bun} -10");

        var stamina = Count(ItemIds.Stamina);
        Tap(Bun, "buttonTipUse", "btn_min", "btn_plus", "btn_plus", "buttonOk");
        Until(() => Count(Bun) == 2 && Count(ItemIds.Stamina) == stamina + 30);

        Tap(Hamper);
        Assert.NotNull(Showing("chest"));
        Click("showItemPre2");
        Assert.Equal((Bag.GetResItem(Duck)!.describe, null), (TextOf("describe"), Showing("chest")));
        Click("selectReqBtn");
        Until(() => Count(Duck) == 1 && Count(Hamper) == 0);

        Tap(BrokenSword, "buttonTipDecompose", "btn_reduce");
        Assert.Equal("1/2", TextOf("ItemNum"));
        Press("buttonOk");
        Until(() => Count(BrokenSword) == 1 && Count(IronOre) == 12);

        var gold = Bag.GetMoney();
        Tap(IronOre, "buttonTipCompose", "btn_reduce");
        Assert.False(Showing("btn_hc")!.Get<Collider>()!.Enabled);
        Press("btn_max");
        Assert.Equal("80", TextOf("money/value"));
        Press("btn_hc");
        Until(() => Count(IronBar) == 4 && Count(IronOre) == 0 && Bag.GetMoney() == gold - 80);
        Press("buttonClose");

        Tap(SurpriseBag, "buttonTipUse", "buttonOk");
        Until(() => Count(SurpriseBag) == 0);

        var owned = Owned();
        SignOut();
        EnterAgain("new");
        Until(() => IsInTown);
        Assert.Equal(owned, Owned());

        static (int, int)[] Owned() => [.. Bag.GetBagItemList().Select(entry => (entry.id, entry.num)).Order()];
    }

    [Fact]
    public void Each_way_to_more_of_a_thing_leads_where_it_is_had()
    {
        const int Composing = 1057, DungeonDrops = 101, TeamDrops = 4184;
        var tables = TableLoader.Instance;
        HashSet<int> Dropped(Func<int, bool> isMeant) =>
            WithContents(tables.All<ValueDrop>().Where(row => isMeant(row.ID)).SelectMany(row => row.items).Select(item => item.id));
        Dictionary<int, HashSet<int>> places = new()
        {
            [(int)EnumFunctionID.FubenSystem] = Dropped(id => id / 10000 == DungeonDrops),
            [(int)EnumFunctionID.TeamFuben] = Dropped(id => id / 100 == TeamDrops),
            [(int)EnumFunctionID.TaskSystem] = WithContents(tables.All<tarvo_resource.Task>().SelectMany(task => task.reward).Select(item => item.id)),
            [(int)EnumFunctionID.Store] = WithContents(tables.All<ResMall>().Select(row => row.item_id)),
            [Composing] = [.. tables.All<Compose>().Select(recipe => recipe.ID)],
        };
        Assert.Empty(tables.All<Currencyguide>().Where(way => way.ID.type == 1).CountBy(way => way.lackitemid).Where(ways => ways.Value < 3)
            .Select(ways => ways.Key));
        Assert.Empty(tables.All<Currencyguide>().Where(way => places.TryGetValue(way.openLevelID, out var had) && !had.Contains(way.lackitemid))
            .Select(way => $"{way.lackitemid} {Bag.GetResItem(way.lackitemid)?.name}: {way.text}"));
        // It opens on a row of its pages that is the thing itself, or holds it.
        var goods = tables.All<ResMall>().Where(row => row.type is >= 1 and <= 4).Select(row => row.item_id).ToHashSet();
        Assert.Empty(tables.All<Currencyguide>().Where(way => way.openLevelID == (int)EnumFunctionID.Store
            && !(goods.Contains(way.jumpOtherWin / 100) && WithContents([way.jumpOtherWin / 100]).Contains(way.lackitemid))).Select(way => way.lackitemid));

        HashSet<int> WithContents(IEnumerable<int> things)
        {
            HashSet<int> all = [];
            for (Queue<int> left = new(things); left.TryDequeue(out var id);)
            {
                if (all.Add(id))
                {
                    var drops = tables.Find<ResItem>(id) is { Kind: ITEM_TYPE.TYPE_RandomBag or ITEM_TYPE.TYPE_AdaptLevelBox } bag
                        ? bag.attr.Select(row => tables.Find<ValueDrop>(row)) : [];
                    var eaten = tables.Find<ResItem>(id) is { Kind: ITEM_TYPE.TYPE_Use or ITEM_TYPE.TYPE_EvilChange } use ? use.attr.Chunk(2).Select(gift => gift[0]) : [];
                    List<int> inside = [.. eaten, .. drops.SelectMany(row => row?.items ?? []).Select(item => item.id),
                        .. (tables.Find<AwardItem>(id)?.item ?? []).Select(item => item.id)];
                    inside.ForEach(left.Enqueue);
                }
            }
            return all;
        }
    }

    [Fact]
    public void The_first_way_to_more_is_a_gift_in_the_bag()
    {
        const int Pouches = 424201, Jade = 710001, Case = 430520, Shard = 430501;
        Enter("new");
        Gm("level 30");
        Gm($"item {Pouches} 2");
        Until(() => Bag.GetSPItemCountByID(Pouches) == 2);
        SignOut();
        EnterAgain("new");
        Until(() => IsInTown);
        WindowRoot.ShowItemTips(Jade, 1, PacksackTipWindow.Material);
        Settle();
        Press("ApproachGuide1");
        Settle();
        Assert.True(TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.shiyong_tips_ui_window));
        Press(Key.Escape);

        Open(TarvoWindowEnum.rune_main_ui_window);
        Press("bagItem_0/addItem/btn_wear");
        Settle();
        Assert.True(TarvoWindowMgr.Instance.CheckWindowOpen(TarvoWindowEnum.shiyong_tips_ui_window));
        Press(Key.Escape);
        Press("bagItem_1/addItem/btn_wear");
        Settle();
        Assert.True(TarvoWindowMgr.Instance.CheckWindowOpen(TarvoWindowEnum.shopping_ui_window));

        // Or one that lies in another.
        Gm("level 45");
        Gm($"item {Case} 1");
        Until(() => Bag.FindGift(static id => id == Shard)?.ID == Case);
    }

    [Fact]
    public void A_tip_without_buttons_takes_none_from_the_next_one()
    {
        Enter("new");
        WeaponBagItem bun = new() { m_item = Bag.GetResItem(Bun), m_num = 1 };
        PacksackTipWindow.SetTipsInfoHideAllBtn(bun);
        BaseUI.OpenWindow(TarvoWindowEnum.packsack_tips_ui_window);
        Settle();
        Assert.Null(Showing("buttonTipShare"));
        Press(Key.Escape);
        PacksackTipWindow.SetTipsInfo(bun, isTip: false);
        BaseUI.OpenWindow(TarvoWindowEnum.packsack_tips_ui_window);
        Settle();
        Assert.NotNull(Showing("buttonTipShare"));
    }

    [Fact]
    public void Selling_asks_about_what_is_precious_and_refuses_what_nobody_buys()
    {
        Enter("new");
        Give((ClayPot, 3), (Vase, 1), (Bundle, 1), (Bun, 2));
        var gold = Bag.GetMoney();
        Press("Inventory_Btn");
        Click("btnCancelSell");
        Assert.Null(Bag.GetWeaponMainUIWindow()!.GetWeaponItemById(Bundle));
        Tap(ClayPot);
        Tap(Bun);
        Tap(Vase, "sellPackItem_1");
        Assert.Equal("8150", TextOf("labelPrice"));
        Click("btnSell");
        Assert.True(HandleErrorWindow.m_isOpen);
        Assert.Equal(gold, Bag.GetMoney());
        ((HandleErrorWindow)TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.error_ui_window)!).HandleOK();
        Until(() => Bag.GetMoney() == gold + 8150 && TextOf("labelPrice") == "0");
        Assert.Equal([0, 0, 1, 2], ((int[])[ClayPot, Vase, Bundle, Bun]).Select(Count));
        Assert.Null(Bag.GetWeaponMainUIWindow()!.GetWeaponItemById(ClayPot));

        Give((ClayPot, 1));
        BaseUI.OpenWindow(TarvoWindowEnum.packsack_main_ui_window, WeaponMainUIWindow.AttributesState);
        Settle();
        Bag.GetWeaponMainUIWindow()!.OfferForSale(new() { m_item = Bag.GetResItem(ClayPot), m_type = Bag.GetResItem(ClayPot)!.type, m_num = 1 });
        Settle();
        Assert.Equal("50", TextOf("labelPrice"));
        Click("btnCancelSell");
    }

    [Fact]
    public void What_leads_to_something_new_is_not_taken_apart_unasked()
    {
        const int BladesToken = 42002, Whetstone = 423001;
        Enter("adept");
        Give((BladesToken, 1));
        Press("Inventory_Btn");
        var stones = Count(Whetstone);
        Tap(BladesToken, "buttonTipDecompose", "buttonOk", "NoBtn");
        Assert.Equal((1, stones), (Count(BladesToken), Count(Whetstone)));
        Tap(BladesToken, "buttonTipDecompose", "buttonOk", "YesBtn");
        Until(() => Count(BladesToken) == 0 && Count(Whetstone) == stones + 5);
    }

    [Fact]
    public void A_friends_name_deed_is_used_and_letters_give_one_lesson_at_a_time()
    {
        const int FriendsDeed = 100150, Letter = 414324, StaffLesson = 42001;
        Enter("new");
        Give((FriendsDeed, 1), (Letter, 2), (StaffLesson, 1));
        Press("Inventory_Btn");
        Tap(FriendsDeed, "buttonTipUse");
        Showing("input_name")!.Get<TextField>()!.Value = "ZhaoYun";
        Press("surebtn1");
        Press("YesBtn");
        Until(() => CAccMgr.Instance.Name == "ZhaoYun" && Count(FriendsDeed) == 0);

        // He has learnt the first, and the lesson of the second is in his bag.
        Tap(Letter, "btn_max", "showItemPre0", "showItemPre1");
        Assert.Equal(("1", null), (TextOf("buyNum"), Showing("bg_selected")));
        Press("showItemPre2");
        Assert.NotNull(Showing("showItemPre2/bg_selected"));
    }

    [Fact]
    public void A_tip_offers_what_fits_its_item()
    {
        Enter("new");
        Give((Charcoal, 2), (BrocadeBag, 1));
        Press("Inventory_Btn");
        Tap(Charcoal);
        Assert.Equal(["buttonTipShare", "buttonTipSell", "buttonTipGet", "buttonTipCompose"], Buttons());
        Click("buttonTipGet", "btn_back", "buttonTipCompose", "Item1");
        Assert.Contains("Folded Steel", TextOf("label_name"));
        Assert.Equal("[f82b2b]0/3", TextOf("model2/EnhanceEquTip1/num"));
        Click("model2/EnhanceEquTip1", "ApproachGuide1");
        Assert.Contains("Iron Bar", TextOf("label_name"));
        Click("buttonClose");
        Assert.Equal((false, true), (IsNew(Charcoal), IsNew(BrocadeBag)));

        Tap(BrocadeBag);
        Assert.Equal(["buttonTipShare", "buttonTipUse"], Buttons());
        Click("buttonTipUse");
        Assert.Equal(TextData.GetText(2949, "25"), HandleErrTipsWindow.m_contentStr);
        Assert.Equal(1, Count(BrocadeBag));
        Assert.Empty(TableLoader.Instance.All<ResItem>().Where(item => item.deequip.Count == 0
            && item.Kind is ITEM_TYPE.TYPE_WingJihuo or ITEM_TYPE.TYPE_Eternal or ItemTypes.WeaponLesson or ITEM_TYPE.TYPE_CardRune).Select(item => item.name));

        static bool IsNew(int id) => Bag.GetWeaponMainUIWindow()!.GetWeaponItemById(id)!.m_isNewGet;

        static IEnumerable<string> Buttons() =>
            Showing("Buttons")!.Children.Where(button => button.OwnActive).OrderBy(button => button.LocalPosition.Y).Select(button => button.Name);
    }

    [Fact]
    public void Tips_tell_of_pieces_with_their_gems_and_of_generals_and_their_gear()
    {
        Enter("new");
        var hat = new EquipData(811000, 0, strengthLv: 5, awake: 3, soulLv: 0, pos: (int)EquipPos.Hat);
        var gem = new CFuWenSys.CFuWenData(IronOre, 1, 0, 0, EquipPos.Hat);
        gem.m_baseData!.m_attList.Add(new() { CritPerc = 150 });
        Dictionary<int, CFuWenSys.CHoleData> holes = new() { [1] = new() { m_open = true, m_data = gem }, [2] = new() { m_openLevel = 40 } };
        PacksackTipWindow.SetTipsInfo([hat], new() { [EquipPos.Hat] = holes }, WeaponBagItem.Take(hat), false, false, false);
        ShowTip();
        Assert.Contains("+60[19d42b](+", TextOf("Attr1/text"));
        Assert.EndsWith("Critical chance +15%", TextOf("Rune1/text"));
        Assert.Contains("40", TextOf("Rune2/text"));
        Assert.Null(PacksackTipWindow.m_holeMap);

        var gear = new CardEquip(811000, 1);
        gear.m_dic_attribute.Clear();
        (gear.m_dic_attribute[CardEquipAttribute.Hp], gear.m_dic_attribute[CardEquipAttribute.SecretAttack]) = (0, 150);
        PacksackTipWindow.SetTipsInfo(gear, 0, false, false, false);
        ShowTip();
        Assert.Contains("+15.0", TextOf("Attr1/text"));
        Assert.Null(Showing("Attr2"));

        PacksackTipWindow.SetTipsInfo(new CCardSys.CCard(new CardInfo_one()) { m_name = "Ma", m_advLevel = 2, m_describ = @"Bold.\nLoud." }, TipsEnum.TE_Card);
        ShowTip();
        Assert.EndsWith("Ma +1", TextOf("ItemHead/name"));
        Assert.Equal("Bold.\nLoud.", TextOf("itemText"));

        static void ShowTip() => BaseUI.OpenWindow(TarvoWindowEnum.packsack_tips_ui_window, PacksackTipWindow.View);
    }

    [Fact]
    public void Packages_wait_are_chosen_from_and_run_out()
    {
        Enter("new");
        Give((Favour, 1), (SlowGift, 1));
        var gold = Bag.GetMoney();
        Press("Inventory_Btn");
        Tap(Favour, "showItemPre0", "selectReqBtn");
        Until(() => Bag.GetMoney() == gold + 20_000);

        Tap(SlowGift);
        Until(() => Showing("time") != null);
        Assert.Null(Showing("okbtn"));
        Click("closebtn");
        Skip(TimeSpan.FromMinutes(11));
        Tap(SlowGift, "okbtn");
        Until(() => Count(Duck) == 2);

        Tap(WelcomeGift);
        Skip(TimeSpan.FromDays(7));
        Until(() => Showing("okbtn") == null && Bag.GetWeaponMainUIWindow()!.GetWeaponItemById(WelcomeGift) == null);
    }

    [Fact]
    public void The_window_of_an_item_leads_down_its_recipes_and_composes_one()
    {
        Enter("new");
        Give((IronOre, 7));
        EquipDescribWindow.InitWindowItemForLua(EquipType.Nowear, FoldedSteel, 1);
        BaseUI.OpenWindow(TarvoWindowEnum.EquipDescrib_ui_window);
        Click("left/Btn", $"{IronBar}_equipItem", "combainBtn");
        Until(() => Count(IronBar) == 1 && TextOf("input_equip_cost_1").Contains("]4/"));
        Click($"{IronOre}_equipItem");
        Assert.Equal("The Rebel Outpost", TextOf("0_path"));
        Click("item1");
        Assert.Equal("Folded Steel", TextOf("right/title"));
    }

    [Fact]
    public void Recipes_are_counted_through_all_their_steps()
    {
        Enter("new");
        Push((IronOre, 20), (IronBar, 1), (PineLog, 3), (Charcoal, 1), (FoldedSteel, 2));
        Assert.Equal(2, Bag.CheckCanCombainNum(FoldedSteel));
        Assert.Equal(4, WrapSys.PackSys_ComposeItemMaxNum(FoldedSteel));
        Assert.Equal([2, 0, 0], WrapSys.PackSys_ComposeItem(FoldedSteel, 2));
        Assert.Equal([4, (2 * 100) + (5 * 20) + (3 * 5), 1], WrapSys.PackSys_ComposeItem(FoldedSteel, 9));

        Push((Charcoal, int.MaxValue), (PineLog, int.MaxValue));
        Assert.Equal([int.MaxValue, 0, 0], WrapSys.PackSys_ComposeMaxItem(Charcoal));
    }

    [Fact]
    public void Held_changes_are_all_shown_and_announced_when_they_apply()
    {
        Enter("new");
        List<int> heard = [];
        EventSys.Instance.AddHandler(Event.BagChange, Hear);
        Bag.m_isNeedDelayRefresh = true;
        Push((IronOre, 5));
        Push((Charcoal, 2));
        Settle();
        Assert.Equal(0, Count(IronOre));

        Bag.m_isNeedDelayRefresh = true;
        Bag.m_isNeedDelayRefresh = false;
        Until(() => Rising("Iron Ore"));
        Until(() => Rising("Charcoal"));
        EventSys.Instance.RemoveHandleByEventType(Event.BagChange, Hear);
        Assert.Equal([0, 5], heard.Distinct());

        void Hear() => heard.Add(Count(IronOre));

        static bool Rising(string name) => Showing("item_root")?.GetAllBelow<Label>().Exists(label => label.Text.Contains(name)) == true;
    }

    [Fact]
    public void Odd_pushes_break_nothing_and_rewards_leave_nothing_behind()
    {
        Enter("new");
        Press("Inventory_Btn");
        Push((IronOre, -4), (987654, 3), (Bun, int.MaxValue), (0, 0));
        Assert.DoesNotContain(Bag.GetBagItemList(), entry => entry.id is IronOre or 0);
        Click("btnCancelSell");
        Tap(Bun);
        Assert.Equal($"{20L * int.MaxValue}", TextOf("labelPrice"));

        HandleTaskHintWindow.AddRewardLabelItem(new(ItemIds.Gold, 1, 77));
        HandleTaskHintWindow.AddZhaocaimaoTipsItem(new() { critnum = 9, goldnum = 5 });
        TaskSys.Instance.ShowGettedRewardItems([.. Enumerable.Range(1, 500).Select(i => new RewardItem(i % 50 == 0 ? 987654 : IronOre, i))], showSysMsg: false);
        var hints = TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.hint_ui_window)!.Node;
        var most = 0;
        Until(() => (most = Math.Max(most, PopUps())) > 0 && !HandleTaskHintWindow.m_isShowItemReward && PopUps() == 0, gameSeconds: 300);
        Assert.InRange(most, 1, 15);

        int PopUps() => new[] { "item_root", "reward_root", "rewardItem_root" }.Sum(root => hints.FindDeep(root)!.ChildCount);
    }

    private static void Push(params (int Id, int Num)[] totals)
    {
        var push = new SCBagChangePush();
        push.items.AddRange(totals.Select(total => new BagItem { id = total.Id, num = total.Num }));
        push.change_items.AddRange(totals.Select(total => new BagItem { id = total.Id, num = total.Num }));
        Bag.onBagChange(new() { body = new() { bagChangePush = push } });
    }

    private void Give(params (int Id, int Num)[] lots)
    {
        foreach (var (id, num) in lots)
        {
            Gm($"item {id} {num}");
        }
    }

    /// <summary>Presses the cell of an item, and then some buttons.</summary>
    private void Tap(int id, params string[] buttons)
    {
        Settle();
        var entry = Bag.GetWeaponMainUIWindow()!.GetWeaponItemById(id)!;
        Click(["newPackItem_" + entry.m_strSubName.Split('_')[^1], .. buttons]);
    }

    private void Click(params string[] buttons)
    {
        foreach (var button in buttons)
        {
            Settle();
            Press(button);
        }
        Settle();
    }
}
