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
        var (own, next) = (row.Basics(), FindStar(star + 1)?.BasicsOf(row, upgrade));
        int[] added = [.. own.Zip(upgrade.Basics(), (value, strength) => (int)(value * (strength - 1)))];
        m_baseAttr.TakeBasics(own);
        m_strengthAttr.TakeBasics(added);
        m_awakeAttr.TakeBasics(own.Select((value, i) => next == null ? 0 : next[i] - value - added[i]));
        m_totalAttr.TakeBasics(current.BasicsOf(row, upgrade));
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
        m_score = polish + star.PowerOf(row, upgrade);
    }

    public void SetTableScore() => m_tableScore = m_tableData?.score ?? 0;

    private EquipAwake? FindStar(int star) =>
        TableLoader.Instance.Find<EquipAwake>(new EquipAwakeID { awakeID = m_tableData?.awakeID ?? 0, star = star });
}
