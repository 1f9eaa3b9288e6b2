namespace Client;

/// <summary>The tip of a piece of equipment, beside the one that is worn in its place.</summary>
public sealed partial class PacksackTipWindow
{
    private const int SuitText = 61455, SoulText = 3400006, MayHaveText = 8020548;
    private const int EmptyHoleText = 185078, AttributeTexts = 2659999;
    private const int OrangeQuality = 7, StarsWithBuffs = 3, Holes = 5;

    private EquipData? m_EquDataLeft;

    /// <summary>What the best polish would add to the power of a piece that is only looked at.</summary>
    private int m_Fight;

    /// <summary>The piece has just been identified.</summary>
    private bool m_showPolishFx;

    private static string getStrBgQua(int quality) => quality switch
    {
        < 0 => "",
        0 => "icon_common_color4",
        <= 2 => "icon_common_color3",
        <= 4 => "icon_common_color6",
        <= 6 => "icon_common_color1",
        <= 9 => "icon_common_color5",
        _ => "icon_common_color2",
    };

    private static string LevelLine(int level) => (HeroLevel < level ? ItemColours.Red : ItemColours.Plain) + TextData.GetText(EnumText.ET_LevelPrefix) + level;

    /// <summary>The piece that this one would replace.</summary>
    private static EquipData? WornInPlaceOf(EquipData piece)
    {
        if (piece.m_equipID.case_id == 0 || piece.m_tableData is not { } row)
        {
            return null;
        }
        var second = row.pos == (int)EquipPos.MainWeapon ? Equipment.GetEquipedEquip(EquipPos.SecondaryWeapon) : null;
        var worn = second?.m_tableData?.set == row.set ? second : Equipment.GetEquipedEquip((EquipPos)row.pos);
        return worn?.m_tableData == null ? null : worn;
    }

    /// <summary>The base value of an attribute; -1 for one that rows don't have.</summary>
    private static int GetEquipShuxing(int equipId, int attrId) => EquipSys.GetEquipConfig(equipId) is { } row && attrId is >= 1 and <= 7
        ? ((int[])[row.attack, row.maxHP, row.defense, row.magicDefense, row.hit, row.dodge, row.crit])[attrId - 1]
        : -1;

    /// <summary>By how many thousandths a piece's soul raises its polish.</summary>
    private static int SoulBonus(EquipData piece) =>
        (TableLoader.Instance.Find<equipDevour>(new ResequipDevourID { type = piece.m_tableData?.pos ?? 0, level = piece.m_soul_eater })?.fightCoef
            ?? 1000) - 1000;

    private static string GetSuitText(ResEquipSuitBuff suit, int star, bool isNow)
    {
        if (suit.addbuff == 0)
        {
            return "";
        }
        var line = $"{TextData.GetText(SuitText, $"{star}")} {suit.describeRemark}";
        if (isNow)
        {
            return $"{ItemColours.Bright}{line}\n";
        }
        var count = m_equipData == null ? Equipment.GetSelfEquipSuitBuffEquipCount(star, 0) : Equipment.GetElseEquipSuitBuffEquipCount(m_equipData, star, 0);
        return $"{ItemColours.Grey}{line}{ItemColours.Red} ({count}/{suit.number})";
    }

    private void RefreshWeapon(EquipData piece)
    {
        m_EquDataLeft = WornInPlaceOf(piece);
        ShowPiece(piece, m_ScrollViewR!, m_TipRight);
        if (m_EquDataLeft != null)
        {
            SetActive(m_TipLeft, true);
            ShowPiece(m_EquDataLeft, m_ScrollViewL!, m_TipLeft);
            refreshMoney(m_TipLeft);
        }
    }

    private void ShowPiece(EquipData piece, TarvoScollView list, Node? tip)
    {
        refreshEquScrollView(piece, list, tip);
        SetWeaponElementIcon(GetTrans(tip, "wuxing"), piece);
        refreshFight(tip, piece);
    }

    private void refreshEquScrollView(EquipData piece, TarvoScollView list, Node? tip)
    {
        if (piece.m_tableData is not { } row)
        {
            return;
        }
        initEquipHead(ChooseHead(tip, isEquipment: true), piece, row);
        piece.CalcAttr(0, -1);
        List<CScrollGet> sections = [Part(Section.BasicAttrR, node => initEquBasicAttr(node, piece))];
        if (row is { quality: >= OrangeQuality, buff: not 0 })
        {
            sections.Add(Part(Section.orangeBuffR, node => Write(node, "labelBuff", TableLoader.Instance.Find<ResBuff>(row.buff)?.remark)));
        }
        sections.Add(piece.m_bIfPolished
            ? Part(Section.PolishAttrR, node => initEquPolishAttr(node, piece))
            : Part(Section.PolishNoneR, node => Write(node, "txt", TextData.GetText(MayHaveText) + piece.m_text)));
        if (piece.m_awake >= StarsWithBuffs)
        {
            sections.Add(Part(Section.StarAttrR, node => initEquStarAttr(node, piece.m_awake, row)));
        }
        if (piece.m_pos >= 1)
        {
            sections.Add(Part(Section.SuitAttrR, InitSuit));
            sections.Add(Part(Section.WeaponFuWenR, node => InitGemAttr(node, piece)));
        }
        list.GetScrollView(sections, needRepositon: true);
        ResetRightHight(isMax: true);
    }

    private Node? ChooseHead(Node? tip, bool isEquipment)
    {
        Show(tip, "EquipHead", isEquipment);
        Show(tip, "ItemHead", !isEquipment);
        return GetTrans(tip, isEquipment ? "EquipHead" : "ItemHead");
    }

    /// <summary>What pieces and generals' gear have in common.</summary>
    private void ShowGearHead(Node? head, ResItem row, int stars, string slot, bool isWorn)
    {
        ShowItem(head, "icon", "qua", row);
        SetSprite(GetTrans(head, "bg4"), getStrBgQua(row.quality));
        WriteOrHide(head, "label_star", stars > 0 ? GetEquipStarText(stars) : null);
        Write(head, "type", ItemColours.Plain + slot);
        Show(head, "banner", isWorn);
        Decorate(head, null);
    }

    private void Decorate(Node? head, ResItem? row) => TarvoUITools.CheckGemIsCanShow(GetTrans(head, "icon"), row, row != null, GetTrans(head, "icon"), 0, 2);

    private void initEquipHead(Node? head, EquipData piece, ResItem row)
    {
        ShowGearHead(head, row, piece.m_awake, GetEquipTypeText((EquipPos)row.pos, (EquipWeaponType)row.set), piece.m_pos > 0);
        WriteOrHide(head, "level", LevelLine(row.equiplevel));
        Write(head, "name", row.ColouredName + (piece.m_strengthLv > 0 ? $"{ItemColours.Bright} +{piece.m_realStrengthLv}" : ""));
    }

    /// <summary>Shows the row of a number, from 1.</summary>
    private void ShowAttrRow(Node section, int index, string text, string icon = "")
    {
        var row = TryGetTrans(section, "Attr" + index);
        SetActive(row, true);
        Write(row, "text", text);
        Show(row, "icon", icon.Length > 0);
        SetSprite(GetTrans(row, "icon"), icon);
        Show(row, "fx_jiandingsaoguang", m_showPolishFx);
    }

    private void HideAttrRows(Node section)
    {
        for (var i = 1; TryGetTrans(section, "Attr" + i) is { } row; i++)
        {
            row.SetActive(false);
        }
    }

    private void initAttrItem(Node section, int index, int attrId, string value, string colour = ItemColours.Plain) =>
        ShowAttrRow(section, index, colour + EquipSys.GetAttrStrById(attrId) + value, EquipSys.GetAttrIcon(attrId));

    private void initEquBasicAttr(Node section, EquipData piece)
    {
        HideAttrRows(section);
        var index = 0;
        foreach (var (id, value) in EquipSys.CalAttrByItem(piece))
        {
            var basic = GetEquipShuxing(piece.m_equipID.equip_id, id);
            initAttrItem(section, ++index, id,
                value - basic < 1 ? "  +" + EquipSys.GetAttrValueStr(id, value) : $" +{basic}{ItemColours.Increase}(+{value - basic})");
        }
    }

    private void initEquPolishAttr(Node section, EquipData piece)
    {
        HideAttrRows(section);
        int equipId = piece.m_equipID.equip_id, soul = piece.m_soul_eater, bonus = SoulBonus(piece), index = 0;
        var attrs = piece.m_isFromTaskAndCanPolish ? ShowPolishAttrEquip(equipId) : piece.GetPolishAttrsDic();
        piece.m_isFromTaskAndCanPolish = false;
        if (soul > 0 && attrs.Count > 0)
        {
            ShowAttrRow(section, ++index, TextData.GetText(SoulText, $"{soul}", $"{bonus / 10.0}"));
        }
        foreach (var (id, value) in attrs)
        {
            var more = soul > 0 ? Math.Max(value * 0.001 * bonus, 0.1) : value * 0.001 * bonus;
            var suffix = more == 0 ? "" : $"{ItemColours.Green}(+{EquipSys.GetAttrDoubleValueStr(id, more)})";
            initAttrItem(section, ++index, id, $"  +{EquipSys.GetAttrDoubleValueStr(id, value)}{suffix}",
                GetQualityColor(EquipSys.GetPolishQuality(equipId, id, value)));
        }
        m_showPolishFx = false;
    }

    /// <summary>The best that polishing can bring out.</summary>
    private TarvoDictionary<int, int> ShowPolishAttrEquip(int equipId)
    {
        var best = new TarvoDictionary<int, int>();
        if (TableLoader.Instance.Find<EquipXilian>(equipId) is { } polish)
        {
            foreach (var attribute in polish.attribute.Where(attribute => attribute.score > 0))
            {
                var value = (int)(polish.maxscore / attribute.score);
                m_Fight += (int)(value * attribute.score);
                best[attribute.type] = value;
            }
        }
        return best;
    }

    private void initEquStarAttr(Node section, int stars, ResItem row)
    {
        HashSet<int> seen = [0];
        List<string> lines = [];
        for (var star = 0; star <= stars && TableLoader.Instance.Find<EquipAwake>(new EquipAwakeID { awakeID = row.awakeID, star = star }) is { } step; star++)
        {
            foreach (var buff in step.buff.Where(seen.Add).Select(TableLoader.Instance.Find<ResBuff>).OfType<ResBuff>())
            {
                lines.Add(ItemColours.Bright + star + TextData.GetText(EnumText.ET_StarSign) + buff.remark);
            }
        }
        Write(section, "label_star", GetEquipStarText(stars));
        Write(section, "buffText", string.Join('\n', lines));
    }

    private void InitSuit(Node section)
    {
        var star = Equipment.GetEquipedMinStar(true, m_equipData);
        Write(section, "labelSuit", GetSuitText(Equipment.GetSuitBuff(star, 0), star, true) + GetSuitText(Equipment.GetSuitBuff(star + 1, 0), star + 1, false));
        m_equipData = null;
    }

    private void InitGemAttr(Node section, EquipData piece)
    {
        var holes = CFuWenSys.Instance.GetHoleDataByPos((EquipPos)piece.m_pos, m_holeMap);
        m_holeMap = null;
        for (var i = 1; i <= Holes; i++)
        {
            Show(section, "Rune" + i, holes.TryGetValue(i, out var hole));
            if (hole != null)
            {
                SetGemItem(GetTrans(section, "Rune" + i), hole);
            }
        }
        Show(section, "banner1", holes.Count > 0);
    }

    private void SetGemItem(Node? node, CFuWenSys.CHoleData hole)
    {
        var gem = hole.m_open ? hole.m_data?.m_baseData : null;
        Show(node, "lock", !hole.m_open);
        Show(node, "icon", gem != null);
        if (gem == null || hole.m_data?.m_itemInfo is not { } row)
        {
            SetSprite(GetTrans(node, "frame"), "fram_common_level0");
            Write(node, "text", hole.m_open ? ItemColours.Increase + TextData.GetText(EmptyHoleText)
                : "[ff4a4a]" + TextData.GetText(EnumText.ET_ThatOpensAtLevel, $"{hole.m_openLevel}"));
            return;
        }
        ShowItem(node, "icon", "frame", row);
        TarvoUITools.CheckGemIsCanShow(GetTrans(node, "icon"), row, true, GetTrans(node, "icon"), 0.7f, 2);
        var a = gem.m_attList.FirstOrDefault() ?? new();
        var (id, value) = EquipSys.CalAttrs(
            a.maxHP, a.attack, a.defense, a.magicDefense, a.crit, a.hit, a.dodge, 0, 0, a.HitPerc, a.DodgePerc, a.CritPerc, a.CritDamage, a.EnDmg, a.WkDmg,
            a.speed, a.move, 0, 0, a.pvpAttack, a.pvpDef).FirstOrDefault();
        var amount = id is >= 8 and <= 17 ? $"{value / 10.0}%" : $"{value}";
        Write(node, "text", ItemColours.Plain + row.name + (id == 0 ? "" : $"： {TextData.GetText(AttributeTexts + id)} +{amount}"));
    }

    private void refreshFight(Node? tip, EquipData piece)
    {
        piece.CalcAttr(0, -1);
        piece.CalcScore();
        ShowPower(tip, "[b]" + (piece.m_score + (tip == m_TipRight ? m_Fight : 0)));
        m_Fight = 0;
    }

    private void ShowPower(Node? tip, string? power)
    {
        Show(tip, "Fight", power != null);
        Write(GetTrans(tip, "Fight"), "num", power);
    }

    private void SetWeaponElementIcon(Node? icon, EquipData piece)
    {
        var series = m_isWeaponElementOpen && piece.m_tableData is { pos: >= (int)EquipPos.MainWeapon } row
            ? TableLoader.Instance.Find<ResWeaponSeries>(row.set) : null;
        SetActive(icon, series != null);
        SetSprite(icon, series?.elementIcon);
    }
}
