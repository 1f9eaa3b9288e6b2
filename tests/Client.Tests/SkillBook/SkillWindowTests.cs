namespace Client.Tests;

public sealed class SkillWindowTests(ClientFixture client) : TownTests(client)
{
    private PlayerActor? _double;

    private static PSkillSys Book => PSkillSys.Instance;

    private static int Series => EquipSys.Instance.GetCurMainWeaponSet();

    private static int IdOf(int slot) => 900000 + (10000 * Series) + (100 * slot);

    private static int[] Keys() => [.. "1234".Select(key => Book.GetSkillByWeaponAndBtnKey(Book.m_weaponList, Series, $"{key}")!.m_id % 1000 / 100)];

    [Fact]
    public void A_skill_is_raised_and_advanced_for_the_price_that_is_shown()
    {
        Enter("adept");
        Open(TarvoWindowEnum.skill_interior_ui_window);
        Press("skill_1");
        var (gold, level, power) = (PackSys.Instance.GetMoney(), Book.GetSkillInfoById(IdOf(1))!.lev, CombatSys.Instance.GetNetCombatValue());
        var (price, promised) = (int.Parse(TextOf("CostMoney/value"), null), TextOf("NextInfo/value"));
        Press("buttonLevUp");
        Until(() => Book.GetSkillInfoById(IdOf(1))!.lev == level + 1 && CombatSys.Instance.GetNetCombatValue() > power);
        Assert.Equal((gold - price, promised), (PackSys.Instance.GetMoney(), TextOf("CurInfo/value")));

        Press("SelTabQua");
        Press("buttonstage_Up");
        Until(() => Showing("shuxing2") != null);
        Assert.Equal(("Damage +0%", 1), (TextOf("shuxing1"), Book.GetSkillByWeaponAndBtnKey(Book.m_weaponList, Series, "1")!.m_adv));
        Press("closeBtn");

        // All levels go as far as the gold does, and so much isn't spent unasked, least of all before an advance.
        Gm("item 420001 9");
        Gm($"item {ItemIds.Gold} {20000 - PackSys.Instance.GetMoney()}");
        Press("SelTabLev");
        Press("buttonLevUpAll");
        Until(() => HandleErrorWindow.m_isOpen);
        var question = TextOf("topCotent");
        Press("YesBtn");
        Until(() => PackSys.Instance.GetMoney() < 5000);
        Assert.StartsWith($"This takes up to {20000 - PackSys.Instance.GetMoney()} of your 20000 gold. See \"Advance\" first", question);
    }

    [Fact]
    public void Before_all_gold_goes_into_levels_the_player_may_stop_where_skills_can_advance()
    {
        const int ManualPage = 420001;
        Enter("new");
        Gm("level 20");
        Gm($"item {ItemIds.Gold} 50000");
        Gm($"item {ManualPage} {-PackSys.Instance.GetSPItemCountByID(ManualPage)}");
        var gold = PackSys.Instance.GetMoney();
        Open(TarvoWindowEnum.skill_interior_ui_window);
        Press("skill_1");
        Press("buttonLevUpAll");
        Until(() => HandleErrorWindow.m_isOpen);
        var question = TextOf("topCotent");
        Press("YesBtn");
        Until(() => PackSys.Instance.GetMoney() < gold);
        Assert.StartsWith($"Raise your skills up to level 10 for {gold - PackSys.Instance.GetMoney()} of your {gold} gold?", question);
        Assert.All(Book.m_ListWeaponSkillInfo.Where(skill => skill.id / 10000 == IdOf(0) / 10000), skill => Assert.Equal(10, skill.lev));
        Assert.Contains("10", TextOf("levelText"));

        // Who presses again spends the rest, as he has no pages for an advance.
        Press("buttonLevUpAll");
        Press("YesBtn");
        Until(() => Book.GetSkillInfoById(IdOf(0))!.lev > 10);
    }

    [Fact]
    public void Plans_keep_their_keys_and_the_one_in_use_stays_in_use()
    {
        Enter("adept");
        Open(TarvoWindowEnum.skill_interior_ui_window, NewSkillDetailWindow.KeysPage);
        Press("btnplan_2");
        Press("skill_3");
        Press("equipedSkill_2");
        Press("skill_5");
        Press("btn_shiyong");
        Press("back_btn");
        Until(() => Showing("plan") == null);
        Assert.Equal([3, 5, 1, 4], Keys());
        // The buttons of the main screen come back before the keys are saved.
        Until(() => BaseUI.GetSpriteName(Showing("skill2Btn/btn_bg")) == Book.GetSkillByWeaponAndBtnKey(Book.m_weaponList, Series, "2")!.m_icon, 3);

        // New skills come with the whole list, which must not switch the plan back.
        Gm("level 31");
        Gm("patron 6");

        // His art can't be learnt yet, so nothing calls for him.
        static bool IsOffered() => RedPointSys.Instance.CheckRedPoint(RedPointSys.MainGraph, "ico_skill");
        _client.Frames(60, 0.05);
        Assert.False(IsOffered());
        Gm("level 38");
        Until(IsOffered);
        Book.UnlockVIPSkillReq(Series, IdOf(8), null);
        Until(() => Book.GetSkillInfoById(IdOf(8)) != null);
        Assert.Equal([3, 5, 1, 4], Keys());
        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown && Book.m_weaponList.Count > 0);
        Assert.Equal([3, 5, 1, 4], Keys());
        Assert.Equal(IdOf(1), Book.GetUsingSkillList(null, Series, 3)![1].data!.m_id);
    }

    /// <summary>What helps or heals has no blows to tell of.</summary>
    [Fact]
    public void Each_page_says_what_a_level_and_a_stage_bring()
    {
        const int Staff = 2, SpringRain = 920400;
        Enter("adept");
        Book.GetSkillInfoById(IdOf(1))!.lev = 10;
        Open(TarvoWindowEnum.skill_interior_ui_window);
        Press("skill_1");
        Assert.Equal("At the next stage", TextOf("NextInfo/curDps"));
        Press(Key.Escape);

        NewSkillDetailWindow.SetWeaponSkillType(Staff);
        Book.GetSkillInfoById(SpringRain)!.lev = 10;
        Open(TarvoWindowEnum.skill_interior_ui_window);
        Press("skill_4");
        Assert.Equal(("Mastery now", "At the next level"), (TextOf("CurInfo/curDps"), TextOf("NextInfo/curDps")));
        Assert.Equal(int.Parse(TextOf("CurInfo/value")) + 1, int.Parse(TextOf("NextInfo/value")));
        Press("SelTabQua");
        Assert.Equal(("Power +0", "Power +100"), (TextOf("dangqian/value"), TextOf("xiayiji/value")));
    }

    [Fact]
    public void Others_fight_with_what_they_have_learnt_whatever_lies_on_the_heros_keys()
    {
        const int Level = 7;
        Enter("adept");
        Book.GetSkillInfoById(IdOf(1))!.lev = 30;
        Book.m_skillChangeInfo[Series - 1].skillId[0] = IdOf(5);
        List<PSkillSys.PSkillTree> trees = [];
        Book.InitSkillWithSkillList(trees, [.. Enumerable.Range(0, 5).Select(slot => new SkillInfo { id = IdOf(slot), lev = Level })], Series);
        Assert.All("1234", key => Assert.Equal(Level, CComboMgr.GetComboByWeaponAndKey(trees, Series, $"{key}", 0, "rival", false)?.m_skill!.m_stepLevel));
    }

    [Fact]
    public void Refused_keys_do_not_hold_the_window_open()
    {
        Enter("adept");
        Open(TarvoWindowEnum.skill_interior_ui_window, NewSkillDetailWindow.KeysPage);
        Press("skill_5");
        Book.m_tempEquipedSkill[2] = new(IdOf(5), 1, 2, 0);
        Press("back_btn");
        Until(() => Showing("plan") == null);
        Assert.Equal([1, 2, 3, 4], Keys());
    }

    [Fact]
    public void The_double_casts_and_leaves_nothing_behind()
    {
        Enter("adept");
        Open(TarvoWindowEnum.skill_interior_ui_window);
        Press("skill_2");
        EventSys.Instance.AddHandler(Event.PreviewActorInst, Meet);
        Press("btn_yulan");
        Until(() => _double != null);
        EventSys.Instance.RemoveHander(this);
        var stranger = _double!;
        var id = stranger.m_SerialID;
        Press("playbtn");
        Until(() => stranger.StateType == ActorStateType.Skill, 1);
        Until(() => Showing("playbtn") != null && stranger.StateType == ActorStateType.Idle, 6);
        Assert.InRange(stranger.viewComponent.position.Y, 999, 1001);

        // The plain attack shows its whole chain, also once it is advanced.
        Book.GetSkillInfoById(IdOf(0))!.adv = 1;
        Press("skillitem0");
        Press("playbtn");
        Until(() => stranger.ActiveState is SkillState { CurrentCombo.m_skill.m_id: var step } && step == IdOf(0) + 30, 3);
        Press("closebtn");
        Assert.Null(GameActorManager.ThisInstance.GetActorByID(id));
    }

    private void Meet(PlayerActor? actor) => _double = actor as PlayerActor;
}
