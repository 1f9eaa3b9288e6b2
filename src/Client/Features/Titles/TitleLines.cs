namespace Client;

/// <summary>The attributes of titles as the windows list them. A line holds a name, a value and an icon, with the list separator between them.</summary>
internal static class TitleLines
{
    private const int Health = 188031, Defence = 188032, MagicDefence = 188033, Hit = 188034, Dodge = 188035, Crit = 188036;

    public static List<string> HealthFirst(AttrData of) => Lines(
        (Health, of.m_maxHP), ((int)EnumText.ET_AttackLine, of.m_attack), (Defence, of.m_defense), (MagicDefence, of.m_magicDefense), (Dodge, of.m_dodge),
        (Crit, of.m_crit), (Hit, of.m_hit));

    public static List<string> AttackFirst(AttrData of) => Lines(
        ((int)EnumText.ET_AttackLine, of.m_attack), (Health, of.m_maxHP), (Defence, of.m_defense), (MagicDefence, of.m_magicDefense), (Hit, of.m_hit),
        (Dodge, of.m_dodge), (Crit, of.m_crit));

    /// <summary>What all titles give, with what the buffs of the worn one add in plain numbers.</summary>
    /// <param name="rest">What else those buffs do.</param>
    public static AttrData Total(out CBuffAttrCalculate.CBuffAttrTable rest)
    {
        rest = CBuffAttrCalculate.GetBuffAttrTable(CPlayerTitleSys.Instance.GetCurEquipTitleBufList());
        AttrData flat = new()
        {
            m_maxHP = (int)rest.m_maxHP,
            m_attack = (int)rest.m_attack,
            m_defense = (int)rest.m_defense,
            m_magicDefense = (int)rest.m_magicDefense,
            m_dodge = (int)rest.m_dodge,
            m_crit = (int)rest.m_crit,
            m_hit = (int)rest.m_hit,
        };
        rest.m_maxHP = rest.m_attack = rest.m_defense = rest.m_magicDefense = rest.m_dodge = rest.m_crit = rest.m_hit = 0;
        return CPlayerTitleSys.Instance.GetAllTitleAttr() + flat;
    }

    /// <summary>Rows of a list's template with two lines each.</summary>
    public static CScrollGet InPairs(int template, List<string> lines, Action<Node, string, string> fill) =>
        new(template, (lines.Count + 1) / 2, (row, i) => fill(row, lines[2 * i], lines.ElementAtOrDefault((2 * i) + 1) ?? ""));

    /// <summary>Fills a cell: a label with the name, which holds the value and perhaps the icon "bg". Without a proper line it is hidden.</summary>
    public static void Show(Node? row, string cellName, string valueName, string line)
    {
        var (cell, parts) = (TarvoUITools.GetTrans(row, cellName), line.Split(ConstantsData.GetSplitStrConstant()));
        cell?.SetActive(parts.Length == 3);
        if (parts is [var name, var value, var icon])
        {
            TarvoUITools.SetLabel(cell, name);
            TarvoUITools.SetLabel(TarvoUITools.GetTrans(cell, valueName), value);
            BaseUI.SetSprite(cell?.Find("bg"), icon);
        }
    }

    private static List<string> Lines(params (int Text, int Value)[] attributes) =>
        [.. attributes.Where(attribute => attribute.Value > 0).Select(attribute => TextData.GetText(attribute.Text, $"{attribute.Value}"))];
}
