namespace Client;

/// <summary>Which chain a creature's button starts, for a weapon and a distance to the target.</summary>
public sealed class CMonsterComboMgr
{
    private readonly Dictionary<(int Weapon, string Key), List<CCombo>> m_comboDictionary = [];
    private bool m_hasInit;

    public PMonsterSkillSys m_skillMgr { get; set; } = new();

    public void InitComboDictionary()
    {
        if (m_hasInit)
        {
            return;
        }
        m_hasInit = true;
        foreach (var row in TableLoader.Instance.All<ResCombo>().Where(row => row.Begin == 1))
        {
            var weapon = row.Key is "8" or "10" or "4" ? 0 : row.NeedWeapon;
            var advance = m_skillMgr.GetSkillByWeaponAndKey(weapon, row.Key)?.m_adv ?? 0;
            CCombo combo = new(row.ID.ID, row.ID.ComboID, advance, 1);
            if (advance >= combo.m_triggerSkillLevel)
            {
                m_comboDictionary.TryAdd((weapon, row.Key), []);
                m_comboDictionary[(weapon, row.Key)].Add(combo);
            }
        }
    }

    public void RefreshData()
    {
        m_comboDictionary.Clear();
        m_hasInit = false;
        InitComboDictionary();
    }

    /// <param name="weaponId">The series; 0 for buttons that need no weapon.</param>
    /// <param name="key">The button.</param>
    /// <param name="dis">To the target.</param>
    public CCombo? GetComboByWeaponAndKey(int weaponId, string key, float dis)
    {
        InitComboDictionary();
        var level = m_skillMgr.GetSkillByWeaponAndKey(weaponId, key)?.m_level ?? 0;
        CCombo? choice = null;
        foreach (var combo in m_comboDictionary.GetValueOrDefault((weaponId, key)) ?? [])
        {
            if (combo.m_triggerSkillLevel > level || combo.m_priority < choice?.m_priority)
            {
                continue;
            }
            if (choice == null || combo.m_priority == choice.m_priority)
            {
                choice = choice == null || Dice.Shared.Next(2) == 1 ? combo : choice;
            }
            else if (combo.m_conditonValue == default)
            {
                combo.m_nextAttack ??= choice.m_nextAttack;
                choice = combo;
            }
            else if (dis >= combo.m_conditonValue.X && dis <= combo.m_conditonValue.Y)
            {
                choice = combo;
            }
        }
        if (choice == null)
        {
            Log.Warning("NO such combo");
        }
        return choice;
    }
}
