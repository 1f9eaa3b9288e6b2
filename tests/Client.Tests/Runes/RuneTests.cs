/*
 * Plays through the windows for gems, selling and star signs, and checks each step against the
 * pack, the gold and the combat value. Every test that plays enters with a freshly staged hero, so
 * the counts it expects don't depend on other tests. Values from before a change are read first,
 * as most checks compare differences. The server answers some frames later, so a press is followed
 * by Until or Settle before its effect is read.
 */
namespace Client.Tests;

public sealed class RuneTests(ClientFixture client) : TownTests(client)
{
    /// <summary>
    /// The next level of a gem has an ID that is 10 higher: Jade 710001 becomes 710011.
    /// </summary>
    private const int Jade = 710001, Ruby = 710002, StarChart = 424002;

    private static CFuWenSys Gems => CFuWenSys.Instance;

    private static int Power => CombatSys.Instance.GetNetCombatValue();

    [Fact]
    public void A_gem_is_inlaid_raised_taken_out_and_composed()
    {
        Enter("adept");
        var (power, gold) = (Power, PackSys.Instance.GetMoney());
        Open(TarvoWindowEnum.rune_main_ui_window);
        Press("bagItem_0/runeItem/btn_wear");
        Until(() => Inlaid(1) == Jade && Gems.GetRuneNumberByID(Jade) == 6);
        Press("rune1/btn_up");
        Settle();
        // The price is read from the window before composing, to be compared with the gold that is
        // really gone.
        var price = int.Parse(TextOf("money/value"));
        Press("btn_compose");
        Until(() => Showing("new/name") != null);
        // Of the six in the pack two are used up, and the inlaid one is the third: three gems make
        // one of the next level.
        Assert.Equal((Jade + 10, 4, gold - price), (Inlaid(1), Gems.GetRuneNumberByID(Jade), PackSys.Instance.GetMoney()));
        Assert.Equal(Gems.GetEquipGemTotalScore(), Power - power);
        // After a new sign-in the raised gem must still be in its hole, or there is nothing to
        // take out below.
        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown);
        Settle();

        Open(TarvoWindowEnum.rune_main_ui_window);
        Press("rune1/btn_del");
        // The gem returns to the pack at its raised level, and the combat value falls back to
        // where it began.
        Until(() => Inlaid(1) == 0 && Gems.GetRuneNumberByID(Jade + 10) == 1 && Power == power);
        Press("rune2");
        Press("bagItem_0/runeItem/icon");
        Settle();
        Press("composebtn");
        Press("btn_all_select");
        // At three for one, two raised gems and one left over come from seven.
        Until(() => Gems.GetRuneNumberByID(Ruby + 10) == 2 && Gems.GetRuneNumberByID(Ruby) == 1);
    }

    [Fact]
    public void One_button_fills_hole_after_hole()
    {
        Enter("adept");
        var owned = Gems.GetRuneNumberByID(Jade) + Gems.GetRuneNumberByID(Ruby);
        Open(TarvoWindowEnum.rune_main_ui_window);
        // No hole is chosen after the first round, so the window itself must move on to the next
        // free one, until each gem owned is inlaid.
        for (var inlaid = 1; inlaid <= owned; inlaid++)
        {
            Press("bagItem_0/runeItem/btn_wear");
            Until(() => Gems.CheckLevelAchieveNum(1) == inlaid);
            if (inlaid == 1)
            {
                // Its like changes nothing, and leads on as well.
                Press("rune1");
                Press("bagItem_0/runeItem/btn_wear");
                Until(() => Showing("rune2/select") != null);
            }
        }
    }

    /// <summary>
    /// Collects the names of gems whose text has no plus sign, so a failure lists the gems
    /// concerned.
    /// </summary>
    [Fact]
    public void Each_gem_tells_what_it_gives() => Assert.Empty(TableLoader.Instance.All<ResItem>().Where(item => item.Kind == ITEM_TYPE.TYPE_FuWen
        && !CFuWenSys.GetBaseAttrText(new(item.ID, 1, 0, 0, EquipPos.Hat), EquipPos.Hat, null, 0, false).Contains('+')).Select(item => item.name));

    [Fact]
    public void Automatic_inlay_serves_the_weapon_first_and_waits_for_the_answer()
    {
        Enter("adept");
        Gm($"item {Ruby + 10}");
        Until(() => Gems.GetRuneNumberByID(Ruby + 10) == 1);
        Assert.Equal([Ruby + 10, Jade], Gems.GetAutoEquipAllList(EquipPos.MainWeapon).Select(inlay => inlay.m_equipInfo.fuwen_id));
        Gems.SendFuWenAutoAllEquipReq(null);
        // Straight after sending no frame has run yet, so the client must not have counted
        // anything before the answer.
        Assert.Equal(0, Gems.CheckLevelAchieveNum(1));
        Until(() => Gems.CheckLevelAchieveNum(1) == 15);
        Assert.Equal((Ruby + 10, 0), (Inlaid(2), Gems.GetRuneNumberByID(Ruby)));
        Assert.Empty(Gems.GetAutoEquipAllList(EquipPos.MainWeapon));
    }

    [Fact]
    public void A_stack_of_gems_is_sold_whole()
    {
        Enter("adept");
        var gold = PackSys.Instance.GetMoney();
        var bag = (WeaponMainUIWindow)Open(TarvoWindowEnum.packsack_main_ui_window, 2);
        bag.OfferForSale(bag.GetWeaponItemById(Jade)!.Clone());
        Settle();
        Press("btnSell");
        Until(() => Gems.GetRuneNumberByID(Jade) == 0);
        // The whole stack is paid for: 7 gems at 20 each bring 140.
        Assert.Equal(gold + (7 * 20), PackSys.Instance.GetMoney());
    }

    [Fact]
    public void Who_cannot_light_a_sign_learns_what_it_takes()
    {
        Enter("adept");
        Gm("level 32");
        // The chart has to be in the pack before the next command can take it away. Without it,
        // sign1 fails for want of the item, while sign2 fails at level 32 because it takes 36.
        Until(() => PackSys.Instance.GetSPItemCountByID(StarChart) == 1);
        Gm($"item {StarChart} -1");
        Open(TarvoWindowEnum.XingZuo_ui_window);
        Press("sign2");
        Press("btn_activate");
        Until(() => HandleErrTipsWindow.m_contentStr == "It takes level 36.");
        Press("sign1");
        Press("btn_activate");
        Until(() => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.packsack_tips_ui_window));
    }

    [Fact]
    public void A_sign_is_lit_and_raised_and_its_luck_is_told_of_before_it_lapses()
    {
        Enter("veteran");
        Gm("item 424001 500");
        var (signs, power) = (XingZuoSys.Instance, Power);
        var score = signs.GetWingCombatValue();
        Open(TarvoWindowEnum.XingZuo_ui_window);
        Press("btn_activate");
        Until(() => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.starshow_ui_window));
        Settle();
        Press(Key.Enter);
        Assert.Null(Showing("starshow_ui_window"));
        Press("go_on");
        Press("btn_raise");
        Until(() => signs.GetWingByType(3)!.m_constellationID == 30102);
        // The signs must add to the combat value exactly what their own score has gained.
        Assert.Equal(signs.GetWingCombatValue() - score, Power - power);

        // Stopped while an answer is on its way, it doesn't go on.
        var (stones, price) = (PackSys.Instance.GetSPItemCountByID(424001), signs.GetWingByType(3)!.m_resConstellationUpgrade!.costItemNum);
        // The first press settles for 10 frames of 0.05 s, half a second, so the second press
        // stops the raising before the answer arrives after one. The 5 s that follow would show
        // any further attempt as a second price paid.
        _world.LogicPlug.Delay = static () => 1;
        Press("btn_raise");
        Press("btn_raise");
        _client.Frames(100, 0.05);
        _world.LogicPlug.Repair();
        Assert.Equal(stones - price, PackSys.Instance.GetSPItemCountByID(424001));
        // Switches the repeating off again, so that each press below is a single attempt.
        Press("go_on");
        // Declared outside the loop, as the last check needs the sign whose luck has grown.
        var sign = 1;
        Press("sign1");
        while (signs.GetWingByType(sign)!.m_wingLuck < 50)
        {
            // It may be complete before it has missed often enough.
            if (Showing("btn_raise") == null)
            {
                Press($"sign{++sign}");
            }
            Press("btn_raise");
            Settle();
        }
        Press(Key.Escape);
        // After 23.8 hours the warning must be up; one more hour, 24.8 in all, and the luck must
        // be gone.
        Skip(TimeSpan.FromHours(23.8));
        Until(() => HandleErrorWindow.m_isOpen);
        Skip(TimeSpan.FromHours(1));
        Until(() => signs.GetWingByType(sign)!.m_wingLuck == 0);
    }

    /// <summary>
    /// The item ID of the gem in that hole of the main weapon, or 0 when the hole is empty.
    /// </summary>
    private static int Inlaid(int key) => Gems.GetHoleDataByPos(EquipPos.MainWeapon)[key].m_data?.m_itemInfo?.ID ?? 0;
}
