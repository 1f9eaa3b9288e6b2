namespace Client.Tests;

public sealed class LegendWeaponTests(ClientFixture client) : TownTests(client)
{
    private const int Dragon = 1001, Stars = 2001, FirstDungeon = 1010201;

    private static LegendWeaponSys Legends => LegendWeaponSys.Instance;

    private static tarvo.LegendWeapon Blade => Legends.GetlegendweaponInfo(Dragon)!;

    private static bool IsOpen(TarvoWindowEnum window) => TarvoWindowMgr.Instance!.CheckWindowOpen(window);

    private void Close(TarvoWindowEnum window)
    {
        TarvoWindowMgr.Instance!.SetWindowStatus(window, false);
        Until(() => !IsOpen(window));
        Settle();
    }

    [Fact]
    public void Shards_become_a_weapon_that_is_fed_raised_and_kept()
    {
        Enter("adept");
        Assert.Equal((LegendWeaponState.Wait2Active, 0, 0), (Legends.GetWeaponState(Dragon), Legends.GetTotalGrade(), Legends.GetQiheList(Dragon).Count));
        Gm("level 45");
        Until(() => Legends.CheckLegendWeaponHasCanActive(Dragon));
        Open(TarvoWindowEnum.PassingWeapon_ui_window);
        Press("btn_jihuo");
        Until(() => IsOpen(TarvoWindowEnum.passingWeapon_unlock_ui_window) && Legends.GetWeaponState(Dragon) == LegendWeaponState.Wait2Inject);
        Close(TarvoWindowEnum.passingWeapon_unlock_ui_window);
        Wake();

        // By itself: it eats until the star is full, adds the star, and stops.
        Gm("item 430511 40");
        Gm("item 430512 1");
        Press("btn_yijian");
        Until(() => IsOpen(TarvoWindowEnum.chibangupinfo_ui_window), 60);
        Assert.Equal((1, 100), (Blade.star, Blade.exp));
        Close(TarvoWindowEnum.chibangupinfo_ui_window);
        _client.Frames(60, 0.05);
        Assert.Equal(100, Blade.exp);

        // It never goes on behind a closed window.
        Press("btn_yijian");
        Until(() => Blade.exp > 100);
        Close(TarvoWindowEnum.PassingWeapon_ui_window);
        Settle();
        var eaten = Blade.exp;
        Open(TarvoWindowEnum.PassingWeapon_ui_window);
        _client.Frames(60, 0.05);
        Assert.Equal(eaten, Blade.exp);

        SignOut();
        Assert.Equal(0, Legends.GetTotalGrade());
        EnterAgain("adept");
        Until(() => Blade.exp == eaten);
    }

    [Fact]
    public void New_power_waits_until_the_card_of_a_star_is_shut()
    {
        Enter("veteran");
        Gm("item 430511 300");
        Gm("item 430512 9");
        Open(TarvoWindowEnum.PassingWeapon_ui_window);
        Press("btn_yijian");
        Until(() => IsOpen(TarvoWindowEnum.chibangupinfo_ui_window), 120);
        _client.Frames(60, 0.05);
        Assert.False(IsOpen(TarvoWindowEnum.combatVauleTips_ui_window));
        Close(TarvoWindowEnum.chibangupinfo_ui_window);
        Until(() => IsOpen(TarvoWindowEnum.combatVauleTips_ui_window), 5);
    }

    [Fact]
    public void Sleeping_shards_become_no_more_than_a_weapon_takes()
    {
        const int Sleeping = 430521, TigerShard = 430505;
        Enter("veteran");
        Gm($"item {Sleeping} 7");
        Gm($"item {TigerShard} 1");
        var sleeping = PackSys.Instance.GetSPItemCountByID(Sleeping);
        HandleOptionalBagWindow.OpenWeaponSelectPriceBagWin(Sleeping, false);
        Press("btn_max");

        // Of the fourth he has all.
        Press("showItemPre3");
        Assert.Null(Showing("bg_selected"));
        Press("showItemPre4");
        Press("selectReqBtn");
        Until(() => PackSys.Instance.GetSPItemCountByID(TigerShard) == 21);
        Assert.Equal(sleeping - 5, PackSys.Instance.GetSPItemCountByID(Sleeping));
    }

    [Fact]
    public void A_collection_teaches_skills_and_binds_generals()
    {
        Enter("veteran");
        Until(() => Legends.GetTotalGrade() == 6);
        Open(TarvoWindowEnum.PassingWeapon_skill_ui_window);
        Until(() => Showing("430711_skillItem/select") != null);
        Press("btn_jihuo");
        Until(() => LegendWeaponSkillSys.Instance.SkillList[1].level == 2);
        Close(TarvoWindowEnum.PassingWeapon_skill_ui_window);
        Until(() => Showing("skill_name") != null);
        Press("btn_ok");

        // The veteran's own weapon has the third grade, and Guan Yu comes to it.
        Gm("item 116 1");
        Open(TarvoWindowEnum.PassingWeapon_ui_window);
        Press("tab_jinengqihe");
        var power = int.Parse(TextOf("panel3/head/zdl/label_zdl"), null);
        var promise = TextOf("SkillPanel/labelDes1");
        Assert.Equal((true, null), (promise.StartsWith("Next: ", StringComparison.Ordinal), Showing("SkillPanel/labelDes2")));
        Press("btn_qihejihuo");
        Until(() => Legends.GetQiheState(Dragon, 1) == QiheState.Upgrade);
        Assert.Equal(promise.Replace("Next", "Now"), TextOf("SkillPanel/labelDes1"));
        Assert.Equal([430601], Legends.GetQiheList(Dragon));
        Until(() => int.Parse(TextOf("panel3/head/zdl/label_zdl"), null) > power);
    }

    [Fact]
    public void Escape_closes_the_list_of_all_legends_before_their_window()
    {
        Enter("veteran");
        Open(TarvoWindowEnum.PassingWeapon_ui_window);
        Press("btn_detail");
        Assert.NotNull(Showing("weapon_tip"));
        Press(Key.Escape);
        Assert.Equal((true, null), (IsOpen(TarvoWindowEnum.PassingWeapon_ui_window), Showing("weapon_tip")));
        Press(Key.Escape);
        Assert.False(IsOpen(TarvoWindowEnum.PassingWeapon_ui_window));
    }

    [Fact]
    public void A_hit_wakes_the_legend_and_signing_out_ends_it()
    {
        Enter("veteran");
        Until(() => Legends.CheckIsActive(Dragon));
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(FirstDungeon, false), null, false);
        Until(() => MapMgr.Instance.isSingleFuben() && MapMgr.Instance.m_ChangeMapEnd);
        _client.Frames(200, 0.05);
        Wake();
        Until(() => Showing("nengliang") != null);
        Assert.Equal("dadao_06_05", Hero!.attributeComponent.WeaponMogrify?.rightModel);
        SignOut();
        Assert.False(Legends.InWeaponMogrify());

        EnterAgain("veteran");
        Until(() => IsInTown && Legends.CheckIsActive(Dragon));
        Wake();

        Gm("die");
        Until(() => Hero!.StateType == ActorStateType.Dead);
        ReviveSys.Instance.MoneyRevive();
        Until(() => Hero!.StateType == ActorStateType.Idle && !Legends.InWeaponMogrify());
        _client.Frames(900, 0.05);
        Wake();
    }

    [Fact]
    public void A_hand_that_a_spell_empties_gets_its_weapon_back()
    {
        Enter("adept");
        var weapons = Hero!.GetActorComponent<ActorWeaponControllerComponent>()!;
        Until(() => weapons.CurWeaponRightTrans is { IsDestroyed: false });
        Hero.attributeComponent.WeaponMogrify = new() { set = weapons.CurWeapon!.m_tableData!.set };
        Settle();
        Hero.attributeComponent.WeaponMogrify = null;
        Until(() => weapons.CurWeaponRightTrans is { IsDestroyed: false }, 2);
    }

    private void Wake()
    {
        var foe = Dummies.Stage(Dummies.Large, 2.5f)!;
        for (var hit = 0; hit < 300 && !Legends.InWeaponMogrify(); hit++)
        {
            Hero!.SendActorComponentEvent(new HitEvent { sceneActor = foe, isHitOrHited = true });
        }
        Until(Legends.InWeaponMogrify, 2);
    }

    [Fact]
    public void Tables_are_found_by_every_road()
    {
        Enter("new");
        var weapons = Legends.LwTableMgr;
        var steps = Legends.LwUpgradeTableMgr;
        var suits = Legends.LwSuitTableMgr;
        var bonds = Legends.LwQiheTableMgr;
        var skills = LegendWeaponSkillSys.Instance.LwSkillTableMgr;
        Assert.Equal((5001, Dragon, Stars), (weapons.GetInfoBySortIndex(-1)!.ID, weapons.GetInfoBySortIndex(5)!.ID, weapons.GetInfoBySortIndex(1)!.ID));
        Assert.Equal((5, 7, null), (steps.GetMaxGrade(Dragon), steps.GetMaxStar(Dragon, 2), steps.GetInfo(Dragon, 9, 0)));
        Assert.Equal((1, 0), (steps.GetInfoByExp(Dragon, 99)!.ID.grade, steps.GetInfoByExp(Dragon, 99)!.ID.star));
        Assert.Equal((2, 3, null), (suits.GetInfo(3, 10)!.level, suits.GetNextLevelInfo(3, 10)!.level, suits.GetNextLevelInfo(3, 18)));
        Assert.Equal((3, 3), (bonds.GetMaxQiheLevel(Dragon, 1), bonds.GetQiheDic(Dragon)!.Count));
        var top = skills.GetInfo(1, 3)!;
        Assert.Equal((top.ID, top), (skills.GetNextLevelSkillId(top.ID), skills.GetNextLevelSkill(top.ID)));
    }
}
