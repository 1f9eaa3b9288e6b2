/*
 * Plays through the forge and its neighbours: strengthening, stars, inheriting, polishing,
 * devouring, crafting, smelting, epic parts and the red points that announce them. A test enters
 * with a character, hands out materials with Gm commands, presses buttons by node name and
 * compares levels, item counts and combat power. Replies from the server take some frames, so a
 * press is followed by Until or Settle before its result is read. Several tests sign out and in
 * again, which shows that a change was kept by the server and not just in the client's memory. The
 * piece a window works on is held in a static field, which some tests set themselves.
 */
namespace Client.Tests;

public sealed class ForgeTests(ClientFixture client) : TownTests(client)
{
    /// <summary>
    /// Ids for the item command and for Owned. FineHat serves as a base: the tests hand out FineHat
    /// + 20, which is 811560.
    /// </summary>
    private const int Whetstone = 423001, Oilstone = 423002, StarSand = 423011, Essence = 423111, RedHat = 811680, BloodJade = 423031, FineHat = 811540;

    private static EquipSys Equipment => EquipSys.Instance;

    /// <summary>
    /// Asks CombatSys at each read, so a test must store the value before the step whose gain it
    /// wants to measure.
    /// </summary>
    private static int Power => CombatSys.Instance.GetNetCombatValue();

    /// <summary>
    /// The list is fetched at each read. A newly made piece is expected at its end, and a piece
    /// that is put on leaves it.
    /// </summary>
    private static List<EquipData> Spare => Equipment.GetEquipDatas()![0];

    private static EquipData Blade => Worn(EquipPos.MainWeapon);

    [Fact]
    public void A_weapon_is_strengthened_by_click_by_key_and_by_itself()
    {
        Enter("adept");
        var (power, score, stones) = (Power, Blade.m_score, Owned(Whetstone));
        var window = (EnhanceEquipWindow)Open(TarvoWindowEnum.qianghua_ui_window, 10);
        Assert.Equal("Chance: 100%", TextOf("textRate"));
        // The second click comes before the first is answered; one level and one stone in the
        // check below show that it was ignored.
        window.OnClickEnhanceEquOnce(false);
        window.OnClickEnhanceEquOnce(false);
        Settle();
        Assert.Equal((1, stones - 1), (Blade.m_strengthLv, Owned(Whetstone)));

        Assert.Equal("Up to +10", TextOf("buttonEnhanceAuto/btn_title"));
        Press("buttonEnhanceAuto");
        Until(() => Blade.m_strengthLv == 10);
        Settle();
        // At +10 the window has moved on to the hat by itself, and combat power has grown by just
        // what the blade's score gained.
        Assert.Equal((Worn(EquipPos.Hat), Blade.m_score - score), (EnhanceEquipWindow.m_ForgeItemData!.m_EquipData, Power - power));
        // This run goes on until the window ends it. The hat must then be at +10, with fewer than
        // six stones left over.
        window.OnClickEnhanceEquAuto();
        Until(() => !window.m_bAutoEnhance, 120);
        Assert.True(Worn(EquipPos.Hat).m_strengthLv == 10 && Owned(Whetstone) < 6);
        Settle();

        // Failed tries are compared along with the level, as both must survive signing out.
        var (level, misses) = (Blade.m_strengthLv, Blade.m_strength_fail_times);
        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown);
        Settle();
        Assert.Equal((level, misses), (Blade.m_strengthLv, Blade.m_strength_fail_times));
        Gm($"item {Whetstone} 3");
        // The bag is opened beneath the forge, so that it comes into view again when the forge is
        // closed below.
        Open(TarvoWindowEnum.packsack_main_ui_window, WeaponMainUIWindow.BagState);
        Open(TarvoWindowEnum.qianghua_ui_window, 10);
        Press("ForgeEquipItem_3");
        Press("buttonEnhanceAuto");
        // Leftover stones add to the three just given, so the cloak may pass +3; what ends the
        // wait is that none are left.
        Until(() => Worn(EquipPos.Cloak).m_strengthLv >= 3 && Owned(Whetstone) == 0);

        Settle();
        Press("buttonEnhance");
        // With no stones left the press must lead to where more can be had, and either window will
        // do.
        Until(() => OpenWindows().Any(shown => shown is PacksackTipWindow || shown.m_currentWindowEnum == TarvoWindowEnum.quicktobuy_ui_window));
        // The first Escape closes that window and the second the forge, which leaves the bag with
        // the cloak's new level on it.
        Press(Key.Escape);
        Settle();
        Press(Key.Escape);
        Settle();
        Assert.Contains($"{Worn(EquipPos.Cloak).m_strengthLv}", string.Join(' ', Below(Showing("equip3")!).Select(node => node.Get<Label>()?.Text)));
    }

    [Fact]
    public void A_run_that_is_likely_to_miss_says_what_it_may_take_before_it_begins()
    {
        const int Stones = 8, Gold = 40_000;
        Enter("veteran");
        // The command adds, so a difference is sent to reach an exact count: with 3 oilstones
        // owned, 8 - 3 sends 5, and a surplus gives a negative number.
        Gm($"item {Whetstone} {-Owned(Whetstone)}");
        Gm($"item {Oilstone} {Stones - Owned(Oilstone)}");
        Gm($"item {ItemIds.Gold} {Gold - PackSys.Instance.GetMoney()}");
        Until(() => PackSys.Instance.GetMoney() == Gold);
        // The level is changed in the client's data alone, which suffices because the question
        // comes up before anything is asked of the server.
        Blade.m_strengthLv = 48;
        Open(TarvoWindowEnum.qianghua_ui_window, 10);
        Press("buttonEnhanceAuto");
        Until(() => HandleErrorWindow.m_isOpen);
        // From +48 the run aims at +50, where a fresh blade aimed at +10. The text is compared up
        // to the first digit of the amount.
        Assert.StartsWith("Up to +50, for some 2", TextOf("topCotent"));
        Assert.DoesNotContain("lag behind", TextOf("topCotent"));
        Press("NoBtn");
        // A hat at +0 under a blade at +48 makes the gap that the question must now mention.
        Worn(EquipPos.Hat).m_strengthLv = 0;
        Gm($"item {Whetstone} 9");
        Settle();
        Press("buttonEnhanceAuto");
        Until(() => HandleErrorWindow.m_isOpen);
        Assert.Contains("lag behind", TextOf("topCotent"));
        // The warning makes the text longer, and it still has to fit its label.
        Assert.False(Showing("topCotent")!.Get<Label>()!.IsTooLong);
    }

    [Fact]
    public void A_weapon_in_hand_takes_the_looks_of_its_stars()
    {
        Enter("veteran");
        var weapons = Hero!.GetActorComponent<ActorWeaponControllerComponent>()!;
        // Select runs when Distinct counts below, so each star level is set, drawn and read before
        // the next one is set.
        var looks = ((int[])[3, 4, 12]).Select(stars =>
        {
            Blade.m_awake = stars;
            Equipment.RefreshHeroActorEquipWeaponModel(true);
            Settle();
            return weapons.CurWeaponRightTrans!.Name;
        });
        Assert.Equal(3, looks.Distinct().Count());
    }

    [Fact]
    public void The_eighth_starred_armour_reveals_the_suit()
    {
        Enter("veteran");
        Gm($"item {StarSand} 20");
        // The window is kept, because the loop changes the chosen piece under it and has to have
        // it drawn anew.
        var window = Open(TarvoWindowEnum.qianghua_ui_window, 20);
        foreach (var slot in (EquipPos[])[EquipPos.Cloak, EquipPos.Belt])
        {
            EnhanceEquipWindow.m_ForgeItemData = new(Worn(slot));
            ((EnhanceEquipWindow)window).InitDetailByKind(true);
            Press("buttonStarUp");
            Until(() => Showing("buttonEnsureStarUp") != null);
            Settle();
            Assert.Contains("Health +150", TextOf("TipAttrChange/attrBuff"));
            Press(Key.Enter);
            // Checked without waiting: Enter must close the confirmation at once.
            Assert.Null(Showing("buttonEnsureStarUp"));
        }
        Press(Key.Escape);
        // The suit window comes after the forge is closed, and not over it.
        Until(() => IsOpen(TarvoWindowEnum.taozhuang_ui_window));
        Assert.Equal(3, Equipment.historyMaxStarLevel);
        Settle();
        Open(TarvoWindowEnum.qianghua_ui_window, 20);
        Press("previewBtn");
        Until(() => IsOpen(TarvoWindowEnum.appearance_ui_window));
        Settle();
    }

    [Fact]
    public void Who_is_called_from_the_forge_to_a_fight_sees_his_new_suit_when_he_is_back()
    {
        Enter("veteran");
        Open(TarvoWindowEnum.qianghua_ui_window, 20);
        (Worn(EquipPos.Cloak).m_awake, Worn(EquipPos.Belt).m_awake) = (3, 3);
        // The stars were changed while the forge was open, and the hero is called away before he
        // closes it, so the suit's window is still owed to him.
        Gm("teamdungeon 418401");
        Until(() => HandleLoadingWindow.m_loadingOver && MapMgr.Instance.isOnlineleFuben());
        Settle();
        // It must not open over the fight; it has to wait until he is back in town.
        Assert.False(IsOpen(TarvoWindowEnum.taozhuang_ui_window));
        Gm("map 112");
        Until(() => IsOpen(TarvoWindowEnum.taozhuang_ui_window));
        Settle();
        // Looks again after settling, so a window that opens and is closed at once by the map
        // change would fail.
        Assert.True(IsInTown && IsOpen(TarvoWindowEnum.taozhuang_ui_window));
    }

    [Fact]
    public void A_plain_red_piece_inherits_is_polished_and_devours()
    {
        Enter("veteran");
        // The worn hat's levels move to the new one later, so they are kept apart here for the
        // comparison.
        var old = new EquipData(Worn(EquipPos.Hat));
        Gm($"item {RedHat}");
        Until(() => Showing("closebtn") != null);
        Press("closebtn");
        // The first attempt is broken off with Escape. It must leave no pending inheritance, or
        // the second attempt below would not start clean.
        Equipment.ReqWearEquip(Spare.Find(piece => piece.m_equipID.equip_id == RedHat), EquipPos.Hat, null, checkInherit: true);
        Settle();
        Press(Key.Escape);
        Settle();
        Assert.Null(Equipment.mIsAutoInheritEquip);
        Equipment.ReqWearEquip(Spare.Find(piece => piece.m_equipID.equip_id == RedHat), EquipPos.Hat, null, checkInherit: true);
        Settle();
        var before = Power;
        Press("btn_Confirm");
        Until(() => Worn(EquipPos.Hat).m_equipID.equip_id == RedHat);
        Settle();
        // The tip must run from the power before the change to the power now, with no step in
        // between shown as the end.
        Assert.Equal((before, Power), (HandleCombatValueTipsWindow.m_oldCombatValue, HandleCombatValueTipsWindow.m_newCombatValue));
        Equipment.ReqCheckupEquip(Worn(EquipPos.Hat), null, 0);
        Until(() => Worn(EquipPos.Hat).m_bIfPolished);

        // The new hat loses an attribute on both sides, so that the old one has something to give.
        var spare = Spare.Find(piece => piece.m_equipID.equip_id == old.m_equipID.equip_id)!;
        // Inheriting moves the levels: the new hat has both, and the old one is back at +0.
        Assert.Equal((old.m_strengthLv, old.m_awake, 0), (Worn(EquipPos.Hat).m_strengthLv, Worn(EquipPos.Hat).m_awake, spare.m_strengthLv));
        var (kind, value) = spare.GetPolishAttrsDic().First();
        _world.Server.Run(world => world.Online[0]
            .Get<Server.Outfit>().Worn[1].extraAttr.RemoveAll(attribute => attribute.index == kind));
        Worn(EquipPos.Hat).SetPolishAttr(kind, 0);
        // The window takes its piece from this static field when it opens, so the field is set
        // first.
        PolishEquipWindow.m_ChoseItemDataPolish = new(spare);
        BaseUI.OpenWindow(TarvoWindowEnum.xilian_ui_window);
        Settle();
        Press("PolishMatTip/PolishAttrItemAll/PolishAttrItem1");
        Press("buttonPolish");
        // The attribute moves rather than being copied: the hat gains the value and the old piece
        // drops to zero.
        Until(() => Worn(EquipPos.Hat).m_PolishAttr![kind] == value && spare.m_PolishAttr![kind] == 0);
        Press(Key.Escape);
        Settle();

        var power = Power;
        EnhanceEquipWindow.m_ForgeItemData = new(Worn(EquipPos.Hat));
        Open(TarvoWindowEnum.qianghua_ui_window, 40);
        Assert.EndsWith("5%", TextOf("PhageAttr/Attr1/attrNext"));
        Press("buttonPhage");
        Until(() => Power > power && Worn(EquipPos.Hat).m_soul_eater == 1);

        // Without the jade he sees where there is more.
        Gm($"item {BloodJade} {-Owned(BloodJade)}");
        Press("buttonPhage");
        // Which window opens is left free, as long as the press without material leads to one.
        Until(() => IsOpen(TarvoWindowEnum.packsack_tips_ui_window) || IsOpen(TarvoWindowEnum.quicktobuy_ui_window));
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown);
        Settle();
        var hat = Worn(EquipPos.Hat);
        // All three gains are read from the hat after signing in again: inherited level, devouring
        // and polished attribute.
        Assert.Equal((old.m_strengthLv, 1, value), (hat.m_strengthLv, hat.m_soul_eater, hat.m_PolishAttr![kind]));
    }

    [Fact]
    public void A_piece_is_made_and_melted_and_a_soul_rises()
    {
        Enter("veteran");
        Gm("item 414103 30");
        var before = Spare.Count;
        Open(TarvoWindowEnum.dazao_ui_window);
        Press("fanjuTab");
        Press("checkBox");
        Press("btn_compose");
        Until(() => IsOpen(TarvoWindowEnum.dazao_result_ui_window));
        // The made piece is the last in the list, so it can be checked without knowing what was
        // there before.
        Assert.Equal((before + 1, RedHat), (Spare.Count, Spare[^1].m_equipID.equip_id));
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown);
        Settle();

        var (smelt, power) = (SmeltSys.Instance, Power);
        Open(TarvoWindowEnum.qianghua_ui_window, 30);
        Press("btn_ronglian");
        Settle();
        Press("select3");
        // Both are noted before the press, while the selection and the level it promises are still
        // there to read.
        var (chosen, level) = (smelt.SelectSmeltEquipItems.Count, smelt.SmeltYuxiAttribute.NewYuxiLevel);
        // The window behind has a button of the same name, so this one is looked up in the
        // smelting window itself.
        Press(OpenWindows().OfType<SmeltEquipWindow>().Single().GetTrans("btn_lianqi")!);
        // The 1 is the piece made above. Without chosen > 0 an empty selection could satisfy the
        // rest with nothing melted.
        Until(() => smelt.YuxiLevel == level && Spare.Count == before + 1 - chosen && chosen > 0);
        Press(Key.Escape);
        Settle();
        Press("btn_lianqi");
        Settle();
        Press("soul2/btn_raise");
        Until(() => smelt.LiangyihunLevel == 6 && Power > power);
        Press(Key.Escape);
        Settle();
        Assert.Equal("600", TextOf("lianqi/attribute2/num_now"));
    }

    [Fact]
    public void Only_what_is_chosen_is_fed_and_eight_parts_make_the_suit()
    {
        Enter("veteran");
        Gm($"item {FineHat + 20}");
        Gm("item 423108 6");
        Gm($"item {Essence} 300");
        var (epic, power) = (EpicEquipSys.Instance, Power);
        var (score, pieces, essence) = (epic.GetTotalScore(), Spare.Count, Owned(Essence));
        Open(TarvoWindowEnum.epic_ui_window);
        Press("shuxing");
        // The page's content must lie in a panel above the sheet, or the sheet would cover it.
        Assert.True(DepthOf("contentBg_small/content") > DepthOf("epic_tip/sheet"));
        // Escape ends what lies over the window first.
        Press(Key.Escape);
        Press("btn_zhuling");
        Press(Key.Escape);
        Assert.Equal((null, null), (Showing("epic_tip"), Showing("sell")));
        Press("btn_zhuling");
        Press("material_0");
        Press("btn_addEquip");
        // Tiles count from zero, so with two such pieces this presses material_2, the third tile.
        Press($"material_{Spare.Count(piece => piece.m_tableData!.quality >= 7)}");
        Press("select0");
        Press("btn_max");
        Assert.Equal("+11990", TextOf("exp_add"));
        Press("select0");
        Press("btn_max");
        Assert.Equal("+12000", TextOf("exp_add"));
        Press("buyNum");
        Press("7_numBtn");
        Press("EnsureNum");
        Press("btn_plus");
        // Seven typed and one added make 8, and +800 means 100 for each.
        Assert.Equal("+800", TextOf("exp_add"));
        Press("btn_zhuling");
        Settle();
        Press("YesBtn");
        Until(() => epic.GetEpicEquip(1)!.level == 5);
        // The number of spare pieces is unchanged and just the 8 essences are gone, so nothing
        // that was selected earlier and dropped has been fed.
        Assert.Equal((pieces, essence - 8), (Spare.Count, Owned(Essence)));
        Settle();

        Press("Pagesign/step2");
        Press("btn_refine");
        Until(() => IsOpen(TarvoWindowEnum.epicUp_tip_ui_window));
        // What the epic parts gained in score must show up in full in the combat power.
        Assert.Equal(epic.GetTotalScore() - score, Power - power);
        for (var part = 6; part <= 8; part++)
        {
            // Parts are activated one by one, each waiting for its reply, until the eighth
            // completes the suit.
            epic.RequestActivate(part, null);
            Until(() => epic.GetEpicEquip(part)!.active);
        }
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown);
        Settle();
        Open(TarvoWindowEnum.epic_ui_window);
        Press("btn_wear");
        Until(() => Showing("btn_strip") != null);
    }

    [Fact]
    public void Parts_that_sleep_or_are_full_ask_for_nothing()
    {
        Enter("new");
        Gm("item 423113 4");
        Gm("item 414107 2");
        Gm($"item {FineHat + 20}");
        // Waits until the material has arrived, so the dark red point below can't be due to an
        // empty bag.
        Until(() => Owned(414107) == 2 && EpicEquipSys.Instance.hasPourintoMaterial());
        Assert.False(EpicEquipSys.Instance.isShowRedPoint());

        // A hand-made reply goes straight into InitNetData, which spares the test the long way to
        // such a part. At adv 12 the material in the bag lights the red point; at 18 the same part
        // must not.
        EpicEquipInfo full = new();
        full.epicequip_info.Add(new() { part = 1, is_open = true, adv = 12, refine = 1 });
        EpicEquipSys.Instance.InitNetData(new() { body = new() { epicEquipInfo = full } });
        Assert.True(EpicEquipSys.Instance.isShowRedPoint());
        full.epicequip_info[0].adv = 18;
        EpicEquipSys.Instance.InitNetData(new() { body = new() { epicEquipInfo = full } });
        Assert.False(EpicEquipSys.Instance.isShowRedPoint());
    }

    [Fact]
    public void What_opens_at_a_later_level_does_not_light_the_forge()
    {
        const int FabledHelmet = 811380;
        Enter("adept");
        Gm("item 423101 10");
        Gm("item 423031 2");
        Gm($"item {FabledHelmet}");
        Until(() => Spare.Exists(piece => piece.m_equipID.equip_id == FabledHelmet));
        Equipment.ReqWearEquip(Spare.Find(piece => piece.m_equipID.equip_id == FabledHelmet), EquipPos.Hat, null, false);
        // Everything needed is in place before the check, so the level is the one thing that can
        // keep the points dark.
        Until(() => Worn(EquipPos.Hat).m_equipID.equip_id == FabledHelmet && Owned(423101) == 10 && Owned(423031) == 2);
        Assert.Equal((false, false), (EpicEquipSys.Instance.isShowRedPoint(), Equipment.CheckPhageRedPoint()));

        // Nothing but the level changes here, and both points must follow.
        Gm("level 50");
        Until(() => EpicEquipSys.Instance.isShowRedPoint() && Equipment.CheckPhageRedPoint());
    }

    [Fact]
    public void A_recipe_that_can_be_paid_lights_its_button()
    {
        Enter("veteran");
        Gm("guilds");
        Gm("item 414102 6");
        Gm("item 414106 2");
        // The graph is awaited before the window opens, so that the button is drawn with the point
        // already lit.
        Until(() => RedPointSys.Instance.CheckRedPoint(RedPointSys.MainGraph, "dazao"));
        Open(TarvoWindowEnum.qianghua_ui_window, 10);
        Assert.NotNull(Showing("dazao/redPoint"));
    }

    /// <summary>
    /// The slot must hold a piece: the null is waved through here and would surface at the caller.
    /// </summary>
    private static EquipData Worn(EquipPos slot) => Equipment.GetEquipedEquip(slot)!;

    /// <summary>
    /// Depth belongs to the nearest panel above the node, so two nodes under one panel compare as
    /// equal.
    /// </summary>
    private static int DepthOf(string shown) => Showing(shown)!.GetAbove<Panel>()!.Depth;

    private static int Owned(int id) => PackSys.Instance.GetSPItemCountByID(id);

    private static bool IsOpen(TarvoWindowEnum window) => TarvoWindowMgr.Instance!.CheckWindowOpen(window);
}
