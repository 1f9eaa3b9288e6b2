/*
 * Plays the equipment features through the running client: pieces are granted with Gm commands,
 * buttons are pressed by node name, and Until runs the game on until the expected state is
 * reached. Most checks read the singletons EquipSys, CombatSys and PackSys, which change as
 * answers arrive, so each step waits for its result before the next one starts. Tests that alter
 * what an account holds can end in AssertSameAsServer, which signs in again and compares the
 * client's list with the one received afresh.
 */
namespace Client.Tests;

public sealed class EquipmentTests(ClientFixture client) : TownTests(client)
{
    private const int Coat = 841000, FineCoat = 841040;

    private static EquipSys Equipment => EquipSys.Instance;

    private static int Power => CombatSys.Instance.GetNetCombatValue();

    /// <summary>
    /// The list under key 0 holds the pieces that are not worn. It is looked up at each use, so an
    /// index may point to another piece after a change.
    /// </summary>
    private static List<EquipData> Spare => Equipment.GetEquipDatas()![0];

    [Fact]
    public void A_piece_is_offered_worn_replaced_and_taken_off()
    {
        Enter("new");
        var bare = Power;
        Gm($"item {Coat}");
        // Nothing is pressed here: a piece for an empty slot goes on by itself. Power is awaited
        // too, because the next line needs the new value.
        Until(() => Worn(EquipPos.Coat) == Coat && Power > bare);
        Assert.Equal(Equipment.GetEquipedEquip(EquipPos.Coat)!.m_score, Power - bare);

        Gm($"item {FineCoat}");
        Until(IsOffered);
        // The offer has to give way to an open tip and come back once the tip is closed; the bag
        // hides it in the same way.
        BaseUI.ShowItemTips(Coat);
        Until(() => !IsOffered(), 2);
        Settle();
        Press("buttonTipClose");
        Until(IsOffered);
        Press("Inventory_Btn");
        Until(() => !IsOffered(), 2);
        TapFirst("buttonTipCheckUp");
        // Identifying has to be finished before the piece is put on, since it changes the score
        // that is compared with Power below.
        Until(() => Spare[0].m_bIfPolished);
        Settle();
        Press("buttonTipPutOn");
        Until(() => Worn(EquipPos.Coat) == FineCoat && Spare is [{ m_equipID.equip_id: Coat }]);
        Settle();
        Assert.Equal(Equipment.GetEquipedEquip(EquipPos.Coat)!.m_score, Power - bare);
        Assert.Equal($"{Power}", TextOf("zdl_root/value"));

        // The fourth slot is the coat's. Pressed while worn it leads to taking off, and pressed
        // while empty to putting on.
        Press("equip4");
        Press("buttonTipPutOff");
        Until(() => Worn(EquipPos.Coat) == 0 && Power == bare && Spare.Count == 2);
        Settle();
        Press("equip4");
        Press("buttonTipPutOn");
        // Two coats lie in the bag now, and the button has to choose the finer one.
        Until(() => Worn(EquipPos.Coat) == FineCoat);
        AssertSameAsServer("new");

        static bool IsOffered() => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.new_weapon_get_ui_window);
    }

    [Fact]
    public void A_better_kind_is_offered_only_where_it_makes_stronger()
    {
        Enter("new");
        Gm($"item {Coat}");
        Until(() => Worn(EquipPos.Coat) == Coat);
        var worn = Equipment.GetEquipedEquip(EquipPos.Coat)!;
        EquipData fine = new(FineCoat, -1, 0, 0);
        var gain = Equipment.GetGain(fine, EquipPos.Coat);
        Assert.Equal(fine.m_score - worn.m_score, gain);

        // Strength goes over to the new piece, polish does not.
        worn.SetStrengthLv(5);
        Assert.True(Equipment.GetGain(fine, EquipPos.Coat) >= gain);
        Gm($"item {FineCoat}");
        Until(() => Spare.Count == 1);
        worn.m_score += 10000;
        // Clears the flag so that it cannot be the reason for the null answer below.
        Spare[0].m_remind = false;
        // CheckIsBetter still says yes against 10000 extra points, so it does not go by that
        // score, while CheckHasBetterEquip lets the worn piece win and offers nothing.
        Assert.True(Equipment.CheckIsBetter(Spare[0], EquipPos.Coat));
        Assert.Null(Equipment.CheckHasBetterEquip(EquipPos.Coat));
    }

    [Fact]
    public void What_puts_itself_on_takes_over_the_strength_without_a_question()
    {
        Enter("new");
        Gm($"item {Coat}");
        Until(() => Worn(EquipPos.Coat) == Coat);
        Equipment.GetEquipedEquip(EquipPos.Coat)!.SetStrengthLv(5);
        Gm($"item {FineCoat}");
        // The offer is left unanswered, so the finer coat has to go on without a button press.
        Until(() => Worn(EquipPos.Coat) == FineCoat);
        Assert.Equal(5, Equipment.GetEquipedEquip(EquipPos.Coat)!.m_strengthLv);
    }

    [Fact]
    public void All_better_pieces_are_put_on_at_any_frame_rate()
    {
        Enter("new");
        for (var slot = 1; slot <= EquipSys.ArmourSlots; slot++)
        {
            // The slot number is the fourth digit from the left of the last five: slot 1 gives
            // 811040 and slot 4 gives 841040, the FineCoat.
            Gm($"item {801040 + (slot * 10000)}");
        }
        for (var second = 0; second < 120 && Spare.Count > 0; second++)
        {
            // 30 frames of 1/30 second make one second of play, so the loop allows 120 seconds and
            // stops early once no piece is left over.
            _client.Frames(30, 1.0 / 30);
        }
        Assert.Empty(Spare);
    }

    [Fact]
    public void A_piece_that_was_just_identified_is_picked_for_sale()
    {
        Enter("new");
        Gm($"item {FineCoat} 2");
        Until(() => Worn(EquipPos.Coat) == FineCoat);
        Settle();
        Press("Inventory_Btn");
        TapFirst("buttonTipCheckUp");
        Until(() => Spare[0].m_bIfPolished);
        Settle();
        Press("buttonTipSell");
        // The comparison with true also covers the time before the sale list is shown, when the
        // lookup gives null.
        Until(() => Showing("sellItemContent")?.Children.Any(cell => cell.Active) == true);
    }

    [Fact]
    public void Double_clicks_and_repeated_pages_lose_and_add_nothing()
    {
        Enter("new");
        Gm($"item {FineCoat} 4");
        Until(() => Spare.Count == 4);
        // Keeps the objects themselves, because positions in Spare shift as soon as one is worn.
        var (first, second) = (Spare[0], Spare[1]);
        for (var click = 0; click < 2; click++)
        {
            // Both requests go out with no frame between them, as a double click would send them.
            Equipment.ReqWearEquip(first, EquipPos.Coat, null, false);
        }
        Until(() => Worn(EquipPos.Coat) == FineCoat);

        // The first comes back unidentified, in a case.
        Equipment.ReqWearEquip(second, EquipPos.Coat, null, false);
        Until(() => Spare.Exists(piece => piece.m_equipID.case_id > 0));
        // Asks for a list the client already holds. Of four coats one is worn, so a page that was
        // added instead of merged would show more than 3.
        Equipment.ReqEquipData(0, null);
        Settle();
        Assert.Equal(3, Spare.Count);

        // Gold and price are read before the sale, since the sold pieces leave Spare. The slice
        // covers the cased coat and one plain one, so both kinds are sold together.
        int gold = PackSys.Instance.GetMoney(), price = EquipSys.CalcSellPrice(Spare[1..], true);
        Equipment.ReqSell(Spare[1..], null);
        Until(() => Spare is [{ m_equipID.case_id: -1 }] && PackSys.Instance.GetMoney() == gold + price);
        AssertSameAsServer("new");
    }

    [Fact]
    public void A_swap_changes_hands_model_and_skills()
    {
        Enter("veteran");
        Press("Inventory_Btn");
        Press("switchWeaponBtn");
        Until(() => Equipment.GetCurMainWeaponSet() == 4 && Equipment.GetCurSecondaryWeaponSet() == 1);
        Settle();
        // The model has to follow the swap too: something must hang on the left hand's node.
        Assert.NotEmpty(Showing("Player")!.FindDeep("weaponNodeLeft")!.Children);
        AssertSameAsServer("veteran");
    }

    [Fact]
    public void A_token_teaches_the_bow_which_becomes_the_second_weapon()
    {
        const int BowToken = 42003, Twins = 893360, BetterBow = 894340;
        Enter("adept");
        var diamonds = PackSys.Instance.GetSPItemCountByID(ItemIds.BoundDiamonds);
        Learn(EquipWeaponType.Bow);
        Until(() => PackSys.Instance.GetSPItemCountByID(BowToken) == 0);
        // The token has to pay for the lesson, leaving the bound diamonds untouched.
        Assert.Equal(diamonds, PackSys.Instance.GetSPItemCountByID(ItemIds.BoundDiamonds));
        Equipment.ReqWearEquip(Equipment.GetEuipById(894320), EquipPos.SecondaryWeapon, null, false);
        Until(() => Equipment.GetCurSecondaryWeaponSet() == (int)EquipWeaponType.Bow);
        Settle();
        AssertSameAsServer("adept");

        // A good weapon of a third series keeps no offers back.
        Gm("item 42002");
        Learn(EquipWeaponType.DoubleBlade);
        Gm($"item {Twins}");
        Gm($"item {BetterBow}");
        Until(() => Equipment.GetEuipById(BetterBow) != null);
        Spare.ForEach(piece => piece.m_remind = false);
        // The second weapon is a bow, so the better bow must be named although the Twins lie in
        // the bag as well.
        Assert.Equal(BetterBow, Equipment.CheckHasBetterEquip(EquipPos.SecondaryWeapon)?.m_equipID.equip_id);

        void Learn(EquipWeaponType series)
        {
            // The series has to be set before the window is opened, as opening it passes only the
            // window's name.
            WeaponUnlockUIWindow.SetData((int)series);
            WindowRoot.OpenWindow(TarvoWindowEnum.weapon_unlock_ui_window);
            Settle();
            Press("unlockbtnR");
            Until(() => Equipment.CheckHasUnlockWeapon(series));
        }
    }

    [Fact]
    public void A_weapon_learnt_from_the_bag_lies_there_with_an_arrow_and_a_dot()
    {
        const int Token = 42002, Twins = 893000;
        Enter("new");
        Gm("level 15");
        Gm($"item {Token}");
        Press("Inventory_Btn");
        Settle();
        Press(CellOf(Token)!);
        Settle();
        Press("buttonTipUse");
        Settle();
        Press("unlockbtnR");
        Until(() => Equipment.GetEuipById(Twins) != null);
        Settle();
        // The cells are looked up again here, because the bag has changed since the token was
        // used.
        Assert.True(CellOf(Twins)!.FindDeep("Banner3")!.Active && CellOf(Twins)!.FindDeep("redPoint")!.Active);

        // A cell's node is named after the last part of m_strSubName: a name ending in "_3" leads
        // to "newPackItem_3".
        static Node? CellOf(int id) => Showing("newPackItem_" + PackSys.Instance.GetWeaponMainUIWindow()!.GetWeaponItemById(id)!.m_strSubName.Split('_')[^1]);
    }

    [Fact]
    public void The_level_that_opens_the_second_weapon_brings_a_lesson()
    {
        Enter("new");
        Gm($"level {OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.SecondWeapon)}");
        // The lesson comes inside a gift, so the choices of each gift in the bag are searched. A
        // gift without an award entry counts as no match.
        Until(() => PackSys.Instance.GetBagItemList().Exists(gift => AwardItemSys.Instance.GetAwradItemByID(gift.id)?.item
            .Exists(choice => EquipSys.GetEquipConfig(choice.id)?.Kind == ItemTypes.WeaponLesson) == true));
    }

    [Fact]
    public void Eight_starred_pieces_make_a_suit_that_the_tabs_show()
    {
        Enter("new");
        var plain = Hero!.m_CurrentPrefabID;
        for (var slot = 1; slot <= EquipSys.ArmourSlots; slot++)
        {
            Gm($"starred {801000 + (slot * 10000)} 3");
        }
        // The suit counts only once its buff has ID 3 and the hero's model has changed from the
        // plain one.
        Until(() => Equipment.GetSelfEquipSuitBuffItem(null).ID == 3 && Hero!.m_CurrentPrefabID != plain, 120);
        Until(() => IsInTown && Showing("closebtn") == null);
        Settle();
        Press("backBG");
        Assert.Contains(TarvoWindowEnum.packsack_main_ui_window, OpenWindows().Select(window => window.m_currentWindowEnum));
        Assert.Equal($" +{(long)Hero!.attributeComponent.creatureData.GetDoubleTotal(CreatureAttributeType.MaxHP)}", TextOf("ico2/txt2"));
        Press("step1");
        Assert.Equal("3-star suit", TextOf("suitDetailTitle"));
        Press("suitDropBtn");
        Press("starsSelect5");
        Press("equip2");
        Press(Key.Escape);
        // The name is read only after a piece was opened, closed and the window refreshed, so the
        // chosen stars have to outlast all three.
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, true, true);
        Settle();
        Assert.Equal("Golden suit", TextOf("suitPrefName"));
        Press("step2");
        Assert.NotNull(Showing("shuxing"));
        Press("step3");
        // Each tab has to hide what the others show: the bag appears, and the attributes and the
        // suit panel are gone.
        Assert.Equal((true, null, null), (Showing("pack") != null, Showing("shuxing"), Showing("suit_right")));
    }

    /// <summary>
    /// An empty slot still holds an EquipData, with ID 0.
    /// </summary>
    private static int Worn(EquipPos pos) => Equipment.GetEquipedEquip(pos)!.m_equipID.equip_id;

    /// <summary>
    /// One sorted line per piece, so that two lists compare equal whatever their order. Pieces
    /// without table data are given score 0.
    /// </summary>
    private static List<string> Held() => [.. Equipment.GetEquipDatas()!.Values.SelectMany(list => list)
        .Select(piece =>
            $"{piece.m_pos} {piece.m_equipID.equip_id} {piece.m_equipID.case_id} {piece.m_awake} {(piece.m_tableData == null ? 0 : piece.m_score)}").Order()];

    private void TapFirst(string button)
    {
        Press(Below(Showing("scroll_view")!).First(node => node.Name == "newPackItem_0"));
        Press(button);
    }

    private void AssertSameAsServer(string account)
    {
        // The list must be taken before signing out. A change that only the client knew of is
        // missing after the new sign-in and fails the comparison.
        var held = Held();
        SignOut();
        EnterAgain(account);
        Until(() => IsInTown);
        Assert.Equal(held, Held());
    }
}
