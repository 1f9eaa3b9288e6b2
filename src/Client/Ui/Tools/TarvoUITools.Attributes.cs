/*
 * Turns attribute values into text and rows for windows. Buff tables become coloured lines, from
 * FlatBonuses for plain numbers and RateLines for shares. For generals, CalculateCardAttr sums
 * values into maps, CardAttrDic2List puts a map's keys in order, and InitCardAttrItem builds rows
 * from keys and map, two attributes to a row.
 */
namespace Client;

public static partial class TarvoUITools
{
    /// <summary>A line for each bonus; with <paramref name="checkOwn"/> only for those that there are.</summary>
    public static string GetBuffAttributeShowStr(CBuffAttrCalculate.CBuffAttrTable attrTable, bool checkOwn)
    {
        // These texts are rows of other windows too: name, value and icon.
        static string Line(int text, double value) =>
            string.Concat(TextData.GetText(text, $"{(float)value}").Split(ConstantsData.GetSplitStrConstant()).Take(2)) + "\n";

        // The filter touches the plain bonuses alone; RateLines leaves out rates that are not
        // above 0 in either case.
        return "[05d300]" + string.Concat(FlatBonuses(attrTable).Where(bonus => !checkOwn || bonus.Value > 0).Select(bonus => Line(bonus.Line, bonus.Value)))
            + RateLines(attrTable);
    }

    /// <summary>
    /// Lists the plain bonuses even at 0 and cuts off fractions, so 3.9 is shown as +3.
    /// </summary>
    public static string GetBuffAttributeShowStr_ForAttributeWindow(CBuffAttrCalculate.CBuffAttrTable attrTable) =>
        string.Concat(FlatBonuses(attrTable).Select(bonus => $"[ffe1ad]{TextData.GetText(bonus.Name)}：[05d300]+{(long)bonus.Value}\n")) + RateLines(attrTable);

    /// <summary>Adds a share of what one of the player's generals has to two maps from attribute to value.</summary>
    public static void CalculateCardAttr(int cardID, Dictionary<int, int> basic, Dictionary<int, int> fiveElements, float ratio, bool onlyRunes)
    {
        const int LastType = 48;
        var card = CCardSys.Instance.GetMyCardByID(cardID);
        // Without such a general the loop does not start and both maps stay as they are.
        for (var type = 0; card != null && type <= LastType; type++)
        {
            // The share is cut to a whole number and kept only above 0: 250 at a ratio of 0.25
            // adds 62, while 3 at 0.25 adds no entry.
            if (CCardSys.CCard.IsNeedShowAttrByCreatureAttributeType(type) && card.GetCardAttrByCreatureAttributeType(type, out var part)
                && (int)((onlyRunes ? part!.m_rune_value : part!.m_totalValue) * ratio) is > 0 and var share)
            {
                var map = CreatureAttributeType.IsFiveElementsAttrByCreatureAttributeType(type) ? fiveElements : basic;
                // Adds to what the map already holds, so calls for several generals sum up.
                map[type] = map.GetValueOrDefault(type) + share;
            }
        }
    }

    /// <summary>Plain numbers first, then shares.</summary>
    public static void CardAttrDic2List(Dictionary<int, int> map, out List<int> list) =>
        list = [.. map.Keys.Order().OrderBy(CreatureAttributeType.IsThousandthByCreatureAttributeType)];

    /// <summary>Builds a section of rows with two attributes each.</summary>
    public static void InitCardAttrItem(Node section, int index, Node? template, bool isBasic, List<int> keys, Dictionary<int, int> map, float topY,
        float rowHeight)
    {
        const int BasicText = 6114023, ElementsText = 6114024;
        // Rows from an earlier call are found by the name a copy gets. They are gathered in a list
        // first, because destroying them changes the children being walked.
        section.Children.Where(row => row.Name == template?.Name + "(Clone)").ToList().ForEach(row => row.DestroyNow());
        section.Name = isBasic ? "Jichu" : "FiveElements";
        SetLabel(section, TextData.GetText(isBasic ? BasicText : ElementsText));
        // Five keys give three rows, the last of them half filled.
        for (var row = 0; row * 2 < keys.Count; row++)
        {
            SetCardAttrItem(section, row, template, keys, map, topY, rowHeight);
        }
    }

    /// <summary>
    /// Copies the template and puts it rowIndex heights below topY; without a template it does
    /// nothing. Each key shown must be in the map, since a missing one throws.
    /// </summary>
    public static void SetCardAttrItem(Node section, int rowIndex, Node? template, List<int> keys, Dictionary<int, int> map, float topY, float rowHeight)
    {
        if (template?.Copy(section) is not { } row)
        {
            return;
        }
        row.SetActive(true);
        (row.LocalPosition, row.LocalScale) = (new(0, topY - (rowIndex * rowHeight), 0), Vector3.One);
        // Fields are taken as attr1, attr2 and so on until a name is missing. With five keys, row
        // 2 shows keys[4] in attr1 and turns attr2 off.
        for (var i = 0; Below(row, $"attr{i + 1}") is { } field; i++)
        {
            field.SetActive((2 * rowIndex) + i < keys.Count);
            if (field.OwnActive)
            {
                var type = keys[(2 * rowIndex) + i];
                CCardSys.CCard.GetProperty2AttrStrByCreatureAttributeType(type, out var name);
                SetLabel(field, name);
                // Shares are kept in thousandths, so 125 is shown as 12.5%.
                SetLabel(GetTrans(field, "value"),
                    CreatureAttributeType.IsThousandthByCreatureAttributeType(type) ? $"{map[type] / 10.0:F1}%" : $"{map[type]}");
            }
        }
    }

    /// <summary>
    /// Each entry pairs a value with two texts: Line for GetBuffAttributeShowStr and Name for the
    /// attribute window. The order here is the order on screen.
    /// </summary>
    private static (double Value, int Line, int Name)[] FlatBonuses(CBuffAttrCalculate.CBuffAttrTable of) =>
    [
        (of.m_attack, 188030, 103041), (of.m_crit, 188036, 103042), (of.m_maxHP, 188031, 103043), (of.m_defense, 188032, 103044),
        (of.m_magicDefense, 188033, 103045),
        (of.m_dodge, 188035, 103047), (of.m_hit, 188034, 103046),
    ];

    private static string RateLines(CBuffAttrCalculate.CBuffAttrTable of)
    {
        const int FirstText = 4010900;
        // The place in this array picks the text: m_critRate at index 8 uses 4010908. A rate put
        // in between would shift the texts of those after it. The second is negated, so that a
        // change of -0.25 in damage taken is shown as 25.
        float[] rates =
        [
            of.m_attackerDamagedAddRate, -of.m_attackedDamagedAddRate, of.m_physicAttackerAddRate, of.m_magicAttackerAddRate, of.m_defenseRate,
            of.m_magicDefenseRate,
            of.m_dodgeRate, of.m_hitRate, of.m_critRate, of.m_maxHPRate, of.m_moveSpeedRate, of.m_hurtSuperArmorRate,
        ];
        // The index counts skipped rates too, which keeps each text with its rate.
        return "[37c4ff]" + string.Concat(rates.Select((rate, i) => rate > 0 ? TextData.GetText(FirstText + i, $"{(int)(rate * 100)}") + "\n" : ""));
    }
}
