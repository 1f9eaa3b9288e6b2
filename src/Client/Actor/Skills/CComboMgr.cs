using Trees = System.Collections.Generic.List<Client.PSkillSys.PSkillTree>;

namespace Client;

/// <summary>Which chain a button starts, for a weapon and a distance to the target.</summary>
public static class CComboMgr
{
    /// <summary>The owner that is the hero.</summary>
    public const string Self = "self";

    /// <summary>The first steps that each owner may start, in the order of the table.</summary>
    private static readonly Dictionary<string, Dictionary<(int Weapon, string Key), List<CCombo>>> m_comboDictionary = [];

    /// <summary>Every chain built so far.</summary>
    private static readonly Dictionary<ComboID, CCombo> m_comboDic = [];

    private static bool m_hasInit;

    private readonly record struct ComboID(int ID, int comboID, int skill_level, int level);

    private static IEnumerable<ResCombo> Roots => TableLoader.Instance.All<ResCombo>().Where(row => row.Begin == 1);

    public static void InitComboDictionary(Trees? skill_tree_list, string name)
    {
        if (name == Self ? m_hasInit : m_comboDictionary.ContainsKey(name))
        {
            return;
        }
        var combos = m_comboDictionary[name] = [];
        foreach (var row in Roots)
        {
            var (advance, level) = name == Self ? LearntByHero(row) : LearntBy(skill_tree_list, row);
            ComboID id = new(row.ID.ID, row.ID.ComboID, advance, level);
            if (!m_comboDic.TryGetValue(id, out var combo))
            {
                m_comboDic[id] = combo = new(id.ID, id.comboID, id.skill_level, id.level);
            }
            if (id.skill_level >= combo.m_triggerSkillLevel)
            {
                combos.TryAdd((row.NeedWeapon, row.Key), []);
                combos[(row.NeedWeapon, row.Key)].Add(combo);
            }
        }
        m_hasInit |= name == Self;
    }

    /// <summary>The first step of the chain that a button starts; null when the skill isn't learnt.</summary>
    public static CCombo? GetComboByWeaponAndKey(
        Trees? skill_tree_list, int weaponId, string pressedKey, float dis, string name, bool isInAssaultCD)
    {
        InitComboDictionary(skill_tree_list, name);
        var onButton = PSkillSys.Instance.GetSkillByWeaponAndBtnKey(skill_tree_list, weaponId, pressedKey);
        var key = pressedKey is ['1' or '2' or '3' or '4'] ? onButton?.m_skillKey ?? pressedKey : pressedKey;
        var (advance, level) = (0, 0);
        if (MustBeLearnt(skill_tree_list, pressedKey))
        {
            if (onButton is not { m_level: not 0 })
            {
                return null;
            }
            (advance, level) = (onButton.m_adv, onButton.m_level);
        }
        CCombo? choice = null;
        foreach (var combo in m_comboDictionary[name].GetValueOrDefault((weaponId, key)) ?? [])
        {
            if (combo.m_triggerSkillLevel <= advance && (choice == null || IsBetter(combo, choice, dis, isInAssaultCD)))
            {
                choice = combo;
            }
        }
        // What one does with any weapon is asked for with 0, after the weapon's own.
        if (choice == null && weaponId == 0)
        {
            Log.Info("NO such combo");
        }
        for (var step = choice; step != null; step = step.m_nextAttack)
        {
            step.m_level = level;
        }
        return choice;
    }

    public static CCombo? GetPreviewCombo(Trees? skill_tree_list, int weaponId, string skillKey, int skillId, string name)
    {
        InitComboDictionary(skill_tree_list, name);
        // Steps with a condition are for other distances.
        var combos = m_comboDictionary[name].GetValueOrDefault((weaponId, skillKey))?.FindAll(combo => combo.m_conditonValue == default);
        return combos?.ElementAtOrDefault(PSkillSys.Instance.GetSkillInfoById(skillId)?.adv ?? 0) ?? combos?.FirstOrDefault();
    }

    /// <summary>The level of the skill on a button; 1 at least.</summary>
    public static int GetComboLevel(Trees? skill_tree_list, int weaponId, string key) => MustBeLearnt(skill_tree_list, key)
        ? Math.Max(PSkillSys.Instance.GetSkillByWeaponAndBtnKey(skill_tree_list, weaponId, key)?.m_level ?? 1, 1)
        : 1;

    /// <summary>A chain built anew, for whoever has these trees.</summary>
    public static CCombo? GetComboBySkillLs(Trees? skillTree, int weaponSet, string key)
    {
        var skill = PSkillSys.Instance.GetSkillByWeaponAndSkillKey(skillTree, weaponSet, key);
        var rows = Roots.Where(row => row.Key == key && row.NeedWeapon == weaponSet).ToList();
        return (rows.FindLast(row => row.SkillLevel <= (skill?.m_adv ?? 0)) ?? rows.FirstOrDefault())?.ID is { } id
            ? new(id.ID, id.ComboID, skill?.m_adv ?? 0, skill?.m_level ?? 1)
            : null;
    }

    /// <summary>The skill book has changed.</summary>
    public static void RefreshData(Trees? skill_tree_list)
    {
        m_hasInit = false;
        m_comboDictionary.Clear();
        InitComboDictionary(skill_tree_list, Self);
    }

    public static void RemoveOtherCombo() => m_comboDictionary.Keys.Where(name => name != Self).ToList().ForEach(RemoveComboByName);

    public static void RemoveComboByName(string name)
    {
        m_comboDictionary.Remove(name);
        m_hasInit &= name != Self;
    }

    private static (int Advance, int Level) LearntByHero(ResCombo row) =>
        PSkillSys.Instance.GetSkillInfoByWeaponAndSkillKey(row.NeedWeapon, row.Key) is { } skill ? (skill.adv, skill.lev) : (0, 1);

    private static (int Advance, int Level) LearntBy(Trees? trees, ResCombo row) =>
        PSkillSys.Instance.GetSkillByWeaponAndSkillKey(trees, row.NeedWeapon, row.Key) is { } skill ? (skill.m_adv, skill.m_level) : (0, 1);

    private static bool MustBeLearnt(Trees? trees, string key) => trees is { Count: > 0 } && !PSkillSys.default_skill_keys.Contains(key);

    private static bool IsBetter(CCombo combo, CCombo choice, float dis, bool isInAssaultCD) => combo.m_priority == choice.m_priority
        ? Dice.Shared.Range(0, 2) == 1
        : combo.m_priority > choice.m_priority && (combo.m_conditonValue == default || (
            !isInAssaultCD && GameState.GetLevelStateType() != GameState.ELevelStateType.Level_MonsterStandBy
            && dis >= combo.m_conditonValue.X && dis <= combo.m_conditonValue.Y));
}
