using static Client.TarvoWindowEnum;

namespace Client.Tests;

public sealed class GeneralsTests(ClientFixture client) : TownTests(client)
{
    private const int GuanYu = 116, ZhangFei = 118, ZhaoYun = 119, HuangGai = 125, HuaTuo = 130, Wine = 425002, ShuBook = 425022, GreenDragon = 425680;

    private static CCardSys Generals => CCardSys.Instance;

    [Fact]
    public void Generals_who_come_together_step_forward_in_turn_and_one_joins_the_lineup()
    {
        Enter("new");
        _world.Server.Run(world => world.Online[0].Get<Server.Hero>().Level = 8);
        Reenter("new");
        _world.Server.Run(world => world.Online[0].Give([(ZhaoYun, 1), (HuaTuo, 1)]));
        foreach (var name in (string[])["Zhao Yun", "Hua Tuo"])
        {
            Until(() => Showing("cardinfo/cardName") != null && TextOf("cardinfo/cardName") == name);
            Press("btn_certain");
        }
        Until(() => Generals.m_cardTeamList[10].Count == 1, 60);
        Assert.Equal([ZhaoYun], Generals.GetCanCallCardLs());
        AssertKept("new");
    }

    [Fact]
    public void A_general_is_summoned_and_grows_by_the_buttons_of_his_window()
    {
        Enter("veteran");
        var gold = Owned(ItemIds.Gold);
        _world.Server.Run(world => world.Online[0].Take(ItemIds.Gold, gold));
        Until(() => Owned(ItemIds.Gold) == 0);
        Open(CardSys_ui_window);
        Assert.Null(Showing("btn_zhaohuan"));
        Gm($"item {ItemIds.Gold} {gold}");
        Press("btn_zhaohuan");
        Confirm();
        Press("btn_certain");
        Assert.True(Generals.CheckCardHasOwnedByID(HuangGai));

        OpenOn(ZhangFei, 1);
        Press("btn_levelUp");
        Press("levelUpBtn");
        Until(() => Owned(ShuBook) == 19 && Card(ZhangFei).m_exp > 0);
        Press("btn_up");
        Until(() => Owned(ShuBook) == 0);
        Press("levelUPBG");
        Infuse(5, () => Card(ZhangFei).m_starLevel_adv);
        Press("commonbtn");
        Confirm();
        Press("btn1");
        Assert.Equal(5, Card(ZhangFei).m_starLevel);

        Press("tnSwitch");
        Infuse(10, () => Card(ZhangFei).m_wakeUpInputTime);
        Press("commonbtn");
        Press("btn1");
        Press("tnSwitch");
        Assert.Equal((40, 5, "Risen "), (Owned(425001), Owned(425118), Card(ZhangFei).SplitNameWithAwake()));
        Assert.Equal([425272, 425273, 425274], Card(ZhangFei).GetSkillIds());
        AssertKept("veteran");

        void Infuse(int times, Func<int> done)
        {
            for (var i = 1; i <= times; i++)
            {
                Press("commonbtn");
                Until(() => done() == i);
            }
        }
    }

    [Fact]
    public void Gear_is_worn_and_fed_and_runes_lead_to_the_leap()
    {
        Enter("veteran");
        Gm("item 425005 20");
        OpenOn(GuanYu, 2);
        var attack = Card(GuanYu).m_attack.m_totalValue;
        Press("but_chuandai");
        Until(() => Card(GuanYu).IsWoreExclusiveWeapon());
        Assert.True(Card(GuanYu).m_attack.m_totalValue != attack);
        Press("but_shengxing");
        Press("btn_pick");
        Press("btn_feed");
        Until(() => Generals.GetCardEquip(GuanYu, CardEquipPos.Weapon)!.m_ID.m_id == GreenDragon + 1);
        Press(Key.Escape);

        BaseUI.OpenWindow(Soldier_ui_window, 0, GuanYu);
        Press("itemRoot/item1");
        Press("Item/Normal/btn_Unload");
        Until(() => Card(GuanYu).card_rune_resonance_level == 1);
        Press("SubItem_1_0/Normal/btn_Unload");
        Until(() => Card(GuanYu).card_rune_resonance_level == 5);
        Press("Item/Normal/btn_Upgrade");
        while (Generals.GetCardRune(GuanYu, CardRunePos.One)!.m_level == 4)
        {
            PressAndPay("btn_raise", 425004);
        }
        Press(Key.Escape);
        Press(Key.Escape);

        Press("btn_Qualitative");
        while (Card(GuanYu).m_leapTime_Suc == 0)
        {
            PressAndPay("btn_leap", 425005);
        }
        Press("btn_certain");
        Until(() => Showing("Curing") != null);
        AssertKept("veteran");
        Open(card_quaLeap_ui_window);
        Press("btn_abandon");
        Confirm();
        Until(() => Card(GuanYu).m_leapTime_Suc == 0);

        void PressAndPay(string button, int item)
        {
            var before = Owned(item);
            Press(button);
            Until(() => Owned(item) < before);
            _client.Frames(3);
        }
    }

    [Fact]
    public void A_step_is_paid_once_over_a_cut_line_and_a_refused_one_is_not_repeated()
    {
        Enter("veteran");
        OpenOn(ZhaoYun, 1);
        var wine = Owned(Wine);
        _world.LogicPlug.FromServer = _ => null;
        Press("commonbtn");
        Press("commonbtn");
        _world.LogicPlug.Repair();
        Until(() => Card(ZhaoYun).m_wakeUpInputTime == 1 && Owned(Wine) == wine - 5, 60);

        Press("btn_levelUp");
        Showing("levelUpBtn")!.Components.OfType<IPointerTarget>().ToList().ForEach(target => target.OnPress(true));
        Until(() => Owned(ShuBook) == 17, 3);
        _world.Server.Run(world => Server.Generals.Owned(world.Online[0], ZhaoYun).Level = 60);
        Until(() => !CNetSys.Instance.NetStateConnect.Awaited.Contains(CS_CMD.CS_LOGIC_CMD_CARD_LEVEL_UP));
        Until(() => CNetSys.Instance.NetStateConnect.Awaited.Contains(CS_CMD.CS_LOGIC_CMD_CARD_LEVEL_UP));
        Until(() => !WindowRoot.m_hasWaitCall);
        _world.Server.Run(world => Server.Generals.Owned(world.Online[0], ZhaoYun).Level = 55);
        _client.Frames(60, 0.05);
        Assert.Equal(17, Owned(ShuBook));
    }

    [Fact]
    public void A_called_general_fights_for_his_time_and_once_a_level()
    {
        Enter("adept");
        Gm("item 425490");
        Generals.OneKeyWearCardEquip(ZhaoYun);
        Until(() => Card(ZhaoYun).IsWoreExclusiveWeapon() && MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(1010201, false), null, false);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && CBaseGameType.m_insceneOver);
        var follower = Hero!.GetActorComponent<ActorFollowerComponent>()!;
        Until(() => Buffs() == 1);
        Generals.SetUseTeamId(11);
        Until(() => Buffs() == 0);
        Generals.SetUseTeamId(10);
        Generals.SetUseTeamId(10);
        _client.Frames(10);
        Assert.Equal(1, Buffs());

        Press("fujiangBtn1");
        var first = follower.cardActor!.m_SerialID;
        var star = ((MonsterData)follower.cardActor.attributeComponent.creatureData).m_cardData!.m_attackAddRit;
        Assert.NotEqual(1, star);
        Assert.Equal(star, follower.cardActor.GetActorComponent<ActorCardComponent>()?.GetStartAttack());
        Press("fujiangBtn2");
        Assert.Equal(first, follower.cardActor.m_SerialID);
        Until(() => Generals.CallCardCD == 0);
        Press("fujiangBtn2");
        Assert.Equal([CCardSys.CardBattleState.Out, CCardSys.CardBattleState.Active], Generals.GetCardBattleStateLs().Select(state => state.State));

        Hero.SendActorComponentEvent(new ActorAIEvent(true));
        Until(() => follower.cardActor is { StateType: ActorStateType.Skill });
        Until(() => follower.cardActor == null);
        Press("fujiangBtn1");
        Assert.Null(follower.cardActor);

        static int Buffs() => Hero!.GetActorComponent<ActorBuffComponent>()!.GetEffectBuffs().Count(buff => buff.m_causeType == BuffCauseType.Card);
    }

    [Fact]
    public void Awakenings_compound_in_one_ratio_and_add_up_in_the_other()
    {
        Enter("veteran");

        // A whole grade gives 100 + 10 × 15 thousandths, four infusions 60.
        Assert.InRange(Generals.GetOtherCardAttributeAddRatio(GuanYu, 1, 4), 325, 326);
        Assert.Equal(233, new CCardSys.CCardPP { m_starBasicValue = 225, m_equip_suit_percent_value = 40 }.m_totalValue);
        Assert.Equal(0.31f, Card(GuanYu).CalculateWakeUpRatio(GuanYu, 1, 4), 4);
        Assert.Equal([425254, 425255], Generals.BaseGetCardWakeUpSkillList(GuanYu, 2));
        Assert.Equal(425001, Generals.getSortCardRelationIdList()[0]);
        Assert.Equal(200, Generals.getAllRelationAddPower());
    }

    [Fact]
    public void Steps_that_are_answered_one_after_the_other_keep_each_other()
    {
        Enter("veteran");
        var before = Card(ZhangFei);
        Generals.OnWakeUpReqSuccess(before, false);
        Generals.LevelUpCard(before, new() { id = ZhangFei, level = before.m_level + 1 });
        Generals.StarUpCard(before, new() { id = ZhangFei, star_level = before.m_starLevel, star_adv = 3 });
        Assert.Equal((before.m_level + 1, before.m_wakeUpInputTime + 1, 3),
            (Card(ZhangFei).m_level, Card(ZhangFei).m_wakeUpInputTime, Card(ZhangFei).m_starLevel_adv));
    }

    private static CCardSys.CCard Card(int id) => Generals.GetEnableCardByID(id)!;

    private static int Owned(int item) => PackSys.Instance.GetSPItemCountByID(item);

    private static string[] Shown() =>
    [
        .. Generals.GetEnableCardList().Select(card => $"{card.m_name} {card.m_level}/{card.m_exp} {card.m_combatValue} {card.m_attack.m_totalValue}"),
        .. Generals.GetListStarUpCardEquipMaterial().Select(piece => $"{piece.m_ID}").Order(), string.Join(' ', Generals.GetCanCallCardLs()),
    ];

    private void OpenOn(int general, int state)
    {
        BaseUI.OpenWindow(CardSys_ui_window, state, general);
        Settle();
    }

    private void Confirm()
    {
        Until(() => HandleErrorWindow.m_isOpen);
        ((HandleErrorWindow)TarvoWindowMgr.Instance!.GetWindowRoot(error_ui_window)!).HandleOK();
        Settle();
    }

    private void Reenter(string hero)
    {
        SignOut();
        EnterAgain(hero);
        Until(() => IsInTown);
        Settle();
    }

    /// <summary>The server counts the power that the windows show, and tells the same after signing in again.</summary>
    private void AssertKept(string hero)
    {
        var shown = Shown();
        Assert.Equal(
            CombatValue.GetCurrentFightCardTeamCombat() + Generals.getAllRelationAddPower(),
            _world.Server.Run(world => world.Online[0].Attributes.FightByBlock[Server.Lineups.FightBlock]));
        Reenter(hero);
        Assert.Equal(shown, Shown());
    }
}
