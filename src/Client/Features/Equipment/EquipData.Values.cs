namespace Client;

[ScriptVisible]
public sealed partial class EquipData
{
    /// <summary>Reckons all blocks. Fractions are cut off at each step, as the server does.</summary>
    /// <param name="iStar">As if it had so many stars; 0 for its own.</param>
    /// <param name="iLev">As if it were strengthened so far; -1 for its own level.</param>
    public void CalcAttr(int iStar, int iLev)
    {
        var star = iStar != 0 ? iStar : m_awake;
        if (m_tableData is not { } row || FindStar(star) is not { } current
            || TableLoader.Instance.Find<EquipUpgrade>(iLev < 0 ? m_strengthLv : iLev) is not { } upgrade)
        {
            return;
        }
        m_text = row.text ?? "";
        var next = FindStar(star + 1);
        foreach (var (read, write, factor) in s_grown)
        {
            var own = read(row);
            var strength = factor(upgrade);
            write(m_baseAttr, own);
            var added = (int)(own * (strength - 1f));
            write(m_strengthAttr, added);
            write(m_awakeAttr, next == null ? 0 : (int)(own * next.fightCoef * strength) - (own + added));
            write(m_totalAttr, (int)(own * current.fightCoef * strength));
        }
    }

    public void CalcScore()
    {
        m_score = 0;
        if (m_tableData is not { } row || FindStar(m_awake) is not { } star || TableLoader.Instance.Find<EquipUpgrade>(m_strengthLv) is not { } upgrade)
        {
            return;
        }
        // Unidentified, it counts for the least that polishing may bring.
        var polish = !m_bIfPolished && TableLoader.Instance.Find<EquipXilian>(m_equipID.equip_id) is { } range ? range.amount * range.lowerlimit : 0;
        var values = GetPolishAttrsDic();
        foreach (var code in values.m_keys)
        {
            polish += EquipSys.GetPolishScore(code, values[code]);
        }
        m_score = polish + (int)(star.fightCoef * row.score * upgrade.score) + star.extrascore;
    }

    public void SetTableScore() => m_tableScore = m_tableData?.score ?? 0;

    /// <summary>The seven values that grow: where they stand in the item's row and in a block, and how strengthening raises them.</summary>
    private static readonly (Func<ResItem, int> Read, Action<EquipAttribute, int> Write, Func<EquipUpgrade, float> Factor)[] s_grown =
    [
        (row => row.maxHP, (block, value) => block.hp = value, upgrade => upgrade.hp),
        (row => row.attack, (block, value) => block.attack = value, upgrade => upgrade.attack),
        (row => row.defense, (block, value) => block.defense = value, upgrade => upgrade.defense),
        (row => row.magicDefense, (block, value) => block.magicDefense = value, upgrade => upgrade.magicDefense),
        (row => row.crit, (block, value) => block.crit = value, upgrade => upgrade.crit),
        (row => row.hit, (block, value) => block.hit = value, upgrade => upgrade.hit),
        (row => row.dodge, (block, value) => block.dodge = value, upgrade => upgrade.dodge),
    ];

    private EquipAwake? FindStar(int star) =>
        TableLoader.Instance.Find<EquipAwake>(new EquipAwakeID { awakeID = m_tableData?.awakeID ?? 0, star = star });
}
