namespace Client;

/// <summary>What the skills on the keys score.</summary>
public static partial class CombatValue
{
    private static readonly string[] s_scoringKeys = ["X", "1", "2", "3", "4", "6"];

    private static PSkillSys Skills => PSkillSys.Instance;

    public static int GetTotalSkillCobatByWeapon(CombatValueType type, bool mainOrOffWeapon) =>
        WeaponRow(mainOrOffWeapon) is { } weapon ? s_scoringKeys.Sum(key => GetSkillCombatByIDKey(weapon.set, key)) : 0;

    public static int GetSkillCombatByIDKey(int weaponID, string key) =>
        Skills.GetSkillByWeaponAndBtnKey(Skills.m_weaponList, weaponID, key) is { } skill && Skills.GetSkillInfoById(skill.m_id) is { } learnt
            ? CaculateSkillLvCombat(key, learnt.lev) + CalculateSkillAdvCombat(learnt.id, skill.m_index, learnt.adv)
            : 0;

    public static int CaculateSkillLvCombat(string? key, int lv) =>
        TableLoader.Instance.Find<ResSkillscore>(lv)?.roleskill.ElementAtOrDefault(key switch
        {
            "X" => 0,
            "1" or "2" or "3" or "4" => 1,
            "6" => 2,
            _ => -1
        }) is { } score && lv != 0
            ? score
            : 0;

    public static int CalculateSkillAdvCombat(int id, int index, int adv) =>
        Enumerable.Range(id + 1, Math.Max(adv, 0)).Sum(advance => TableLoader.Instance.Find<SkillDetail>(advance)?.Score ?? 0);

    public static int GetCurrentSkillCombatByKey(string key) => WeaponRow(true) is { } weapon ? GetSkillCombatByIDKey(weapon.set, key) : 0;

    public static int GetNextLvSkillCombatByBtnKey(string key) =>
        WeaponRow(true) is { } weapon && Skills.GetSkillByWeaponAndBtnKey(Skills.m_weaponList, weapon.set, key) is { } skill
            ? CaculateSkillLvCombat(key, Math.Min(skill.m_level + 1, MAX_SKILL_LV)) + CalculateSkillAdvCombat(skill.m_id, skill.m_index, skill.m_adv)
            : 0;

    /// <summary>What the points spent on a series of weapons are rewarded with.</summary>
    public static int CaculateSPACombat(int id, int lv) =>
        TableLoader.Instance.Find<SkillPointAward>(new SkillPointAwardID { id = id, level = lv })?.score ?? 0;

    public static int GetCurrentSPACombatByID(int weaponID) =>
        Skills.GetWeaponLevelById(Skills.m_weaponList, weaponID) is not 0 and var level ? CaculateSPACombat(weaponID, level) : 0;

    public static int GetNextLvSPACombatByID(int weaponID) =>
        CaculateSPACombat(weaponID, Math.Min(Skills.GetWeaponLevelById(Skills.m_weaponList, weaponID) + 1, MAX_SPA_LV));

    public static int GetCurrentTotalSPACombat() => Enumerable.Range(1, 4).Sum(GetCurrentSPACombatByID);
}
