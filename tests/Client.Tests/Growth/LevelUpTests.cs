namespace Client.Tests;

public sealed class LevelUpTests(ClientFixture client) : TownTests(client)
{
    private static bool Shows(TarvoWindowEnum window) => TarvoWindowMgr.Instance!.CheckWindowOpen(window);

    [Fact]
    public void A_level_is_shown_with_its_power_and_what_it_opens()
    {
        // A card that the last hero left unanswered must not hold up the queue.
        Enter("adept");
        HandleUnlockTipWindow.Queue(HandleUnlockTipWindow.Function, (int)EnumFunctionID.SkillSystem);
        Until(() => Shows(TarvoWindowEnum.tip_unlock_ui_window));

        // A journey closes it, but answers nothing.
        TarvoWindowMgr.Instance!.ClearWindow();
        Assert.False(Shows(TarvoWindowEnum.tip_unlock_ui_window));
        Until(() => Shows(TarvoWindowEnum.tip_unlock_ui_window));
        SignOut();
        Enter("new");
        var power = CombatSys.Instance.GetNetCombatValue();
        Assert.True(power > 0);
        Press("allFunction");
        Press("jineng");
        Assert.False(Shows(TarvoWindowEnum.skill_interior_ui_window));
        Gm("level 2");
        Until(() => Shows(TarvoWindowEnum.combatVauleTips_ui_window));
        Until(() => Shows(TarvoWindowEnum.tip_lvlup_ui_window));
        // What a task shows next waits for the banner.
        var isNext = false;
        TaskNPCSys.Instance.ShowAfterTaskCommit(null, null, (_, _) => isNext = true);
        _client.Frames(60);
        Assert.False(isNext || Shows(TarvoWindowEnum.tip_unlock_ui_window));
        Until(() => isNext && Shows(TarvoWindowEnum.tip_unlock_ui_window));
        Assert.Equal((power, 101), (HandleCombatValueTipsWindow.m_oldCombatValue, PhysicalPower.Instance.getMaxPhysicalNum()));
        Press("btn_ok");
        Until(() => HandleMessageWindow.m_isPlayingAnimation);
        Until(() => !HandleMessageWindow.m_isPlayingAnimation && !Shows(TarvoWindowEnum.tip_lvlup_ui_window)
            && !Shows(TarvoWindowEnum.combatVauleTips_ui_window));
        Assert.Null(OpenFunctionAdvanceSys.Instance.CheckHasNewFunctionOpen());
    }

    [Fact]
    public void Who_is_called_reads_of_his_new_level_afterwards()
    {
        Enter("adept");
        var isCalled = true;
        QuestionSys.Instance.Ask(new(TarvoWindowEnum.match_succeeded_ui_window) { Ends = Clock.RealTime + 30, IsWanted = () => isCalled });
        Gm("level 31");
        _client.Frames(60, 0.05);
        Assert.False(Shows(TarvoWindowEnum.tip_lvlup_ui_window) || Shows(TarvoWindowEnum.combatVauleTips_ui_window));
        isCalled = false;
        Press("btn_no");
        Until(() => Shows(TarvoWindowEnum.combatVauleTips_ui_window));
        Until(() => Shows(TarvoWindowEnum.tip_lvlup_ui_window));
    }

    [Fact]
    public void Who_rises_by_a_battle_reads_its_result_first()
    {
        Enter("adept");
        _client.Stepping += ShowResult;
        Gm("level 31");
        _client.Frames(200, 0.05);
        Assert.False(Shows(TarvoWindowEnum.tip_lvlup_ui_window));
        Press("sureBtn");
        Until(() => Shows(TarvoWindowEnum.tip_lvlup_ui_window));

        void ShowResult()
        {
            if (CAccMgr.Instance.Level == 31)
            {
                _client.Stepping -= ShowResult;
                TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.lianzhan_jiesuan_ui_window, true);
            }
        }
    }

    [Fact]
    public void Power_that_grows_in_a_fight_is_told_after_it_as_one_figure()
    {
        Enter("veteran");
        Gm("teamdungeon 418404");
        Until(() => MapMgr.Instance.isOnlineleFuben() && Hero != null && HandleLoadingWindow.m_loadingOver);
        CombatValue.HandleAttackCombatChange(100, 90);
        CombatValue.HandleAttackCombatChange(90, 110);
        CombatValue.HandleAttackCombatChange(110, 130);
        _client.Frames(60, 0.05);
        Assert.False(Shows(TarvoWindowEnum.combatVauleTips_ui_window));
        WrapSys.QuitFuben();
        Until(() => Shows(TarvoWindowEnum.combatVauleTips_ui_window), 60);
        Assert.Equal((100, 130), (HandleCombatValueTipsWindow.m_oldCombatValue, HandleCombatValueTipsWindow.m_newCombatValue));

        // What comes as he signs out is told to nobody.
        EventSys.Instance.AddEvent(Event.UI_Msg_AttackCombatValueChange, CombatValue.CombatValueType.TempCombat, new Vector2(130, 150));
        SignOut();
        _client.Frames(20, 0.05);
        Assert.False(Shows(TarvoWindowEnum.combatVauleTips_ui_window));
    }

    [Fact]
    public void Cards_of_what_is_new_come_one_after_the_other()
    {
        Enter("new");
        Gm("level 10");

        // They don't hide the gift.
        Until(() => Shows(TarvoWindowEnum.upgrade_ui_window));
        _client.Frames(120, 0.05);
        Assert.False(Shows(TarvoWindowEnum.tip_unlock_ui_window));
        Press("btn_lingqu");
        Until(() => Showing("skill_name") != null, 60);
        Assert.Equal("A new skill is yours", TextOf("skill_name"));
        Press("btn_ok");
        Until(() => Showing("skill_name") != null && TextOf("skill_name").Contains("Forge"), 60);
        Press("btn_ok");

        // What came before its level is offered too. The weapon is one of his own kind, and he puts it on by himself.
        Until(() => Shows(TarvoWindowEnum.new_weapon_get_ui_window) && TextOf("animation_ui_roo/name").Contains("Militia"));
        Until(() => EquipSys.Instance.GetMainWeapon(WeaponSwapType.Normal)!.m_tableData!.equiplevel == 10);
    }

    [Fact]
    public void The_card_of_a_new_skill_names_the_one_that_was_learnt()
    {
        Enter("new");
        Gm("level 15");
        Until(() => Shows(TarvoWindowEnum.upgrade_ui_window));
        Press("btn_lingqu");
        Until(() => Showing("skill_name") != null && TextOf("skill_name") == "A new skill is yours", 60);
        Assert.Equal("Bull Rush", TextOf("wenzi1 (1)"));
    }

    [Fact]
    public void Each_gift_on_the_way_is_paid_once()
    {
        Enter("new");
        var gold = PackSys.Instance.GetMoney();
        Gm("level 10");
        Until(() => Shows(TarvoWindowEnum.upgrade_ui_window));
        Until(() => !Shows(TarvoWindowEnum.upgrade_ui_window));
        Gm("level 4");
        Gm("level 10");
        Assert.Equal(gold + 2000 + 5000, PackSys.Instance.GetMoney());
    }

    [Fact]
    public void Who_has_nothing_left_to_learn_is_promised_gold()
    {
        const int Elixir = 414009, SuppliesPage = 1;
        Enter("veteran");
        Gm("level 100");
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown);
        foreach (var window in (TarvoWindowEnum[])[TarvoWindowEnum.task_npc_ui_window, TarvoWindowEnum.pveEscort_ui_window, TarvoWindowEnum.climbetower_ui_window])
        {
            var page = Open(window);
            bool HasIcon(string icon) => Below(page.Node).Any(node => node.Get<Sprite>()?.SpriteName == icon);
            Until(() => HasIcon("ico_coin") && !HasIcon("ico_experience"), 5, $"{window} shows gold alone");
            Press(Key.Escape);
        }
        Open(TarvoWindowEnum.shopping_ui_window, (Elixir * 100) + SuppliesPage);
        Assert.Contains("80000 gold", TextOf("detail/describe"));
    }

    [Fact]
    public void Two_gifts_at_once_are_shown_one_after_the_other()
    {
        Enter("new");
        List<int> told = [];
        Action<int, int> tell = (_, level) => told.Add(level);
        EventSys.Instance.AddHandler(Event.PlayerLevelUp, tell);
        Gm("level 5");
        Until(() => Shows(TarvoWindowEnum.upgrade_ui_window));
        Gm("level 10");

        // Whoever has to fight hears of both levels at once, and finds the gifts afterwards.
        Hero!.SendActorComponentEvent(new HitEvent(true, 0, false, null));
        Until(() => told.Count == 2, 2);
        foreach (var level in (int[])[5, 10])
        {
            Until(() => Shows(TarvoWindowEnum.upgrade_ui_window) && HandleLevelUpRewardWindow.m_lv == level);
            EventCamera.Click(Showing("btn_lingqu")!);
        }

        // The last one still fades as the next comes.
        CAccMgr.Instance.HandleAttrChange(14, 15, true);
        Until(() => Shows(TarvoWindowEnum.upgrade_ui_window) && HandleLevelUpRewardWindow.m_lv == 15);
        Press("btn_lingqu");
        Until(() => told.Count == 3);
        EventSys.Instance.RemoveHandleByEventType(Event.PlayerLevelUp, tell);
        Assert.Equal([5, 10, 15], told);
    }

    [Fact]
    public void A_point_of_stamina_that_the_server_tells_of_is_counted_once()
    {
        Enter("new");
        PowerTime stamina = new(100, 360, 10, 0, null);
        Skip(TimeSpan.FromSeconds(357));
        stamina.Set(11);
        Skip(TimeSpan.FromSeconds(10));
        Assert.Equal(11, stamina.CurValue);
        stamina.Set(5);
        Skip(TimeSpan.FromSeconds(350));
        Assert.Equal(6, stamina.CurValue);
    }

    [Fact]
    public void Levels_that_come_during_a_banner_are_announced_after_it()
    {
        Enter("new");
        Gm("level 2");
        Until(() => Shows(TarvoWindowEnum.tip_lvlup_ui_window));
        Gm("level 3");
        Gm("level 4");
        Until(() => Shows(TarvoWindowEnum.tip_unlock_ui_window));
        Press("btn_ok");
        Until(() => CAccMgr.Instance.m_lastShowLv == 4 && PhysicalPower.Instance.getMaxPhysicalNum() == 103);
    }

    [Fact]
    public void A_gift_waits_for_its_hero_and_for_nobody_else()
    {
        Enter("new");
        Gm("level 5");
        Until(() => Shows(TarvoWindowEnum.upgrade_ui_window));
        GameActorManager.ThisInstance.ShieldAllPlayer(ShieldType.ShieldAll);
        Press("pack");

        // Before its first second is over.
        TarvoWindowMgr.Instance!.ClearWindow();
        MapMgr.Instance.CurrentMapInstance!.HandleCreatSceneEnd();
        Assert.True(Shows(TarvoWindowEnum.upgrade_ui_window));

        // Nor is it lost to a page that closes all others: it comes back above that one.
        TarvoWindowMgr.Instance.SetWindowStatus(TarvoWindowEnum.appearance_ui_window, true);
        Assert.False(TarvoWindowMgr.Instance.GetWindowRoot(TarvoWindowEnum.upgrade_ui_window)!.m_open);
        Until(() => TarvoWindowMgr.Instance.GetCurWindowRoot()?.m_currentWindowEnum == TarvoWindowEnum.upgrade_ui_window, 2);

        SignOut();
        Enter("adept");
        Settle();
        Assert.False(Shows(TarvoWindowEnum.upgrade_ui_window));
        Assert.Equal(("icon_common_eye", true), (Showing("SeeIcon")!.Get<Engine.Sprite>()!.SpriteName, Showing("MapPanel") != null));
    }

    [Fact]
    public void Stamina_comes_back_while_the_player_is_away()
    {
        Enter("adept");
        Gm($"item {ItemIds.Stamina} {10 - PackSys.Instance.GetSPItemCountByID(ItemIds.Stamina)}");
        SignOut();
        Skip(TimeSpan.FromMinutes(63));
        EnterAgain("adept");
        Until(() => IsInTown);
        Until(() => PhysicalPower.Instance.getMaxPhysicalNum() == 129 && PhysicalPower.Instance.getPhysical() == 20);
        Assert.Matches("^00:0(3:00|2:5)", PhysicalPower.Instance.getNextTime());
        Skip(TimeSpan.FromDays(1));
        Until(() => PackSys.Instance.GetSPItemCountByID(ItemIds.Stamina) == 129);
    }

    [Fact]
    public void A_ban_can_be_lifted()
    {
        Enter("adept");
        Gm("forbid 1");
        Until(() => !OpenFunctionAdvanceSys.Instance.CheckConditionFitById(1));
        Gm("forbid 1 0");
        Until(() => OpenFunctionAdvanceSys.Instance.CheckConditionFitById(1));
    }
}
