namespace Client;

/// <summary>Questions that change nothing.</summary>
public partial class PSkillSys
{
    public static PlayerSkillLevelUp? GetSkillLevelUpData(int level) => TableLoader.Instance.Find<PlayerSkillLevelUp>(level);

    public static SkillPointAward? GetSkillWeaponTypePointData(SkillPointAwardID key) => TableLoader.Instance.Find<SkillPointAward>(key);

    public static ResWeaponSeries? GetSkillWeaponSeries(int series) => TableLoader.Instance.Find<ResWeaponSeries>(series);

    public static SkillDetail? GetSkillDetailTableData(int id) => TableLoader.Instance.Find<SkillDetail>(id);

    public static int GetCurUsingWay(List<PSkillTree> trees, int series) => trees.Find(tree => tree.m_id == series)?.m_usingWay ?? 1;

    /// <summary>The button that a combo's key is cast with, and whose cooldown it uses.</summary>
    public static string SwitchComboKeyToBtnKey(string comboKey, SceneActor actor)
    {
        var weapon = actor.m_IsHero ? EquipSys.Instance.GetMainWeapon(WeaponSwapType.Normal)
            : actor.attributeComponent.scenePlayerData is { } described ? ActorWeaponControllerComponent.GetMainWeaponById(described.m_weapon)
            : null;
        var trees = actor.attributeComponent.creatureData.m_skill_tree_list;
        return Instance.GetSkillByWeaponAndSkillKey(trees, weapon?.m_tableData?.set ?? 0, comboKey)?.m_key ?? comboKey;
    }

    public PSkillTree? GetPSkillTreeByID(int series) => m_weaponList.Find(tree => tree.m_id == series);

    /// <summary>The plan last edited for the weapon in hand, and for the other one; 1 without such a weapon.</summary>
    public int GetCurWeaponWay() => m_weaponList.ElementAtOrDefault(EquipSys.Instance.GetCurMainWeaponSet() - 1)?.m_way ?? 1;

    public int GetSecWeaponWay() => m_weaponList.ElementAtOrDefault(EquipSys.Instance.GetCurSecondaryWeaponSet() - 1)?.m_way ?? 1;

    /// <param name="trees">Null for the hero's.</param>
    /// <param name="series">The tree.</param>
    /// <param name="plan">None or 0 for the one in use.</param>
    public PPSkill[]? GetUsingSkillList(List<PSkillTree>? trees, int series, int? plan = null) =>
        (trees ??= m_weaponList).FindLast(tree => tree.m_id == series)?.PlanOf(plan is null or 0 ? GetCurUsingWay(trees, series) : plan.Value);

    /// <summary>The skills that are laid out for a series, by default in the plan last edited for the weapon in hand.</summary>
    public PPSkill[]? GetSettingSkillList(List<PSkillTree>? trees, int series, int? plan = null) =>
        (trees ?? m_weaponList).FindLast(tree => tree.m_id == series) is { } found
            ? found.PlanOf(plan is null or 0 ? GetCurWeaponWay() : plan.Value) ?? found.m_skillList3
            : null;

    public PPSkill[]? GetUsingSKillList(PSkillTree tree)
    {
        if (tree.GetUsingSkillList() == null)
        {
            Log.Error("PSkillTree usingWay is null");
        }
        return tree.GetUsingSkillList();
    }

    public PSkill? GetSkillByWeaponAndBtnKey(List<PSkillTree>? trees, int series, string key) =>
        InUse(trees, series).FirstOrDefault(skill => skill.m_key == key);

    public PSkill? GetSkillByWeaponAndSkillKey(List<PSkillTree>? trees, int series, string skillKey) =>
        InUse(trees, series).FirstOrDefault(skill => skill.m_skillKey == skillKey);

    /// <summary>What the hero has learnt of the skill that the combos list under a key.</summary>
    public SkillInfo? GetSkillInfoByWeaponAndSkillKey(int series, string skillKey) => m_ListWeaponSkillInfo.Find(learnt =>
    {
        if (GetSkillDetailTableData(learnt.id) is not { } detail)
        {
            Log.Info($"skilldetail is null: {learnt.id}");
            return false;
        }
        var row = TableLoader.Instance.Find<ResSkill>(detail.ID);
        if (detail.NeedWeapon == series && row == null)
        {
            Log.Info($"skill is null: {detail.ID}");
        }
        return detail.NeedWeapon == series && row?.key == skillKey;
    });

    public SkillInfo? GetSkillInfoById(int id) => m_ListWeaponSkillInfo.Find(learnt => learnt.id == id);

    public int GetSkillLvById(List<PSkillTree> trees, int skillId)
    {
        var series = EquipSys.Instance.GetCurMainWeaponSet();
        if (trees.FindLast(tree => tree.m_id == series) is not { } found)
        {
            return Fail($"[SKILL SYS] can't get skill tree by weapon id {series}");
        }
        return SkillsOf(found.m_skillList).FirstOrDefault(skill => skill.m_id == skillId)?.m_level
            ?? (Indexed.GetEntryFromMap(SkillMap, skillId) is not ResCombo row
                ? Fail($"[SKILL SYS] can't get skill by id {skillId}")
                : GetSkillByWeaponAndSkillKey(trees, row.NeedWeapon, row.Key)?.m_level
                    ?? Fail($"[SKILL SYS] can't get skill by weapon {row.NeedWeapon} and key{row.Key} "));

        static int Fail(string why)
        {
            Log.Error(why);
            return 0;
        }
    }

    public int GetWeaponLevelById(List<PSkillTree> trees, int series) => trees.Find(tree => tree.m_id == series)?.m_level ?? 0;

    public PSkill? GetSkillById(int skillId) => SkillsOf(m_currentTree?.m_skillList).FirstOrDefault(skill => skill.m_id == skillId);

    /// <summary>The skills of a series as they are at first.</summary>
    public List<PSkill> GetSkillInfoByWeapon(int series) =>
    [
        .. from row in TableLoader.Instance.All<SkillDetail>()
           where row.NeedWeapon == series && row.stage == 0 && row.order < index_to_key.Length
           select new PSkill(row.ID, 1, row.order, 0),
    ];

    /// <summary>Lists the skills on the buttons of two weapons; series 0 for the hero's own.</summary>
    public void GetWeaponSkills(List<SkillInfo> mainSkills, List<SkillInfo> secSkills, int mainSeries, int secSeries)
    {
        mainSkills.AddRange(Listed(GetUsingSkillList(null, mainSeries == 0 ? EquipSys.Instance.GetMainWeaponSet() : mainSeries)));
        secSkills.AddRange(Listed(GetUsingSkillList(null, secSeries == 0 ? EquipSys.Instance.GetCurSecondaryWeaponSet() : secSeries, GetSecWeaponWay())));

        static IEnumerable<SkillInfo> Listed(PPSkill[]? slots) =>
            SkillsOf(slots).Select(skill => new SkillInfo { id = skill.m_id, adv = skill.m_adv, lev = skill.m_level });
    }

    private static IEnumerable<PSkill> SkillsOf(PPSkill[]? slots) => (slots ?? []).Select(slot => slot.data).OfType<PSkill>();

    private IEnumerable<PSkill> InUse(List<PSkillTree>? trees, int series) => SkillsOf(trees == null ? null : GetUsingSkillList(trees, series));
}
