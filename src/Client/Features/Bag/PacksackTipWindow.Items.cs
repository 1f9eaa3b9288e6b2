namespace Client;

/// <summary>The tips of goods, and of generals with their gear and runes.</summary>
public sealed partial class PacksackTipWindow
{
    private const int GeneralText = 1615, DescriptionText = 61441, StoryText = 61450;

    private static string getCarStrBgQua(int quality) => quality switch
    {
        < 0 or > 13 => "",
        0 => "icon_common_Color4",
        <= 2 => "icon_common_Color3",
        <= 5 => "icon_common_Color6",
        <= 9 => "icon_common_Color1",
        _ => "icon_common_Color5",
    };

    private static string KindLine(string kind) => ItemColours.Plain + TextData.GetText(EnumText.ET_Kind) + kind;

    private static string Amount(int value, bool isPerMille) => isPerMille ? $"{value * 0.001:P1}" : $"{value}";

    private CScrollGet TextPart(int heading, string text) => Part(Section.ItemTextR, section =>
    {
        Write(section, "banner", $"【{TextData.GetText(heading)}】");
        Write(section, "itemText", text);
    });

    private void ShowFitted(params List<CScrollGet> sections)
    {
        m_ScrollViewR!.GetScrollView(sections, needRepositon: true);
        ResetRightHight(isMax: false);
    }

    private void refreshItem(Node? tip)
    {
        var head = ChooseHead(tip, isEquipment: false);
        ShowPower(tip, null);
        SetCardTypeActive(tip, false);
        if (m_Item?.m_item is not { } row)
        {
            SetActive(head, false);
            ShowFitted();
            return;
        }
        initItemHeadInfo(head, row);
        List<CScrollGet> sections = [TextPart(DescriptionText, AboutItem(row))];
        if (row.Kind == ITEM_TYPE.TYPE_MountEquip && MountSys.Instance.GetResMountEquipState(row.ID) is { } gear)
        {
            sections.Add(Part(Section.BasicAttrR,
                node => SetAttrs(node, gear.maxHP, gear.attack, gear.defense, gear.magicDefense, gear.hit, gear.dodge, gear.crit)));
        }
        ShowFitted(sections);
        AlignToCaller();
    }

    private void initItemHeadInfo(Node? head, ResItem row)
    {
        SetItemQulity(GetTrans(head, "qua"), row, row.Kind == ITEM_TYPE.TYPE_17);
        SetSprite(GetTrans(head, "icon"), row.icon);
        SetSprite(GetTrans(head, "bg4"), getStrBgQua(row.quality));
        Write(head, "name", row.ColouredName);
        Write(head, "type", KindLine(GetItemType(row.type)));
        Write(head, "level", "");
        WriteOrHide(head, "num", row.equiplevel > 0 ? LevelLine(row.equiplevel) : null);
        Decorate(head, row);
    }

    private void SetAttrs(Node section, int hp, int attack, int defense, int magicDefense, int hit, int dodge, int crit)
    {
        HideAttrRows(section);
        var index = 0;
        foreach (var (id, value) in EquipSys.CalAttrs(hp, attack, defense, magicDefense, crit, hit, dodge))
        {
            initAttrItem(section, ++index, id, "  +" + EquipSys.GetAttrDoubleValueStr(id, value));
        }
    }

    private void RefreshCard(Node? tip, CCardSys.CCard general)
    {
        var head = ChooseHead(tip, isEquipment: false);
        var plus = (int)TarvoUITools.GetCardQualityByAdvLevel(general.m_advLevel).Y;
        Write(head, "name", GetCardColorByQuality(general.m_quility) + general.m_name + (plus > 0 ? $" +{plus}" : ""));
        SetCardItemIcon(head, "icon", "qua", general);
        SetSprite(GetTrans(head, "bg4"), getCarStrBgQua(general.m_quility));
        Write(head, "num", "");
        Write(head, "level", ItemColours.Plain + TextData.GetText(EnumText.ET_LevelPrefix) + 1);
        Write(head, "type", KindLine(TextData.GetText(GeneralText)));
        Decorate(head, null);
        ShowPower(tip, $"{general.m_combatValue}");
        ShowFitted(TextPart(StoryText, general.m_describ.Replace("\\n", "\n")), Part(Section.BasicAttrR, node => SetAttrs(
            node, general.m_maxHP.m_totalValue, general.m_attack.m_totalValue, general.m_defense.m_totalValue, general.m_magicDefense.m_totalValue,
            general.m_hit.m_totalValue, general.m_dodge.m_totalValue, general.m_crit.m_totalValue)));
    }

    private void RefreshCardGear(CardEquip gear)
    {
        var worn = m_curCardID > 0 ? CCardSys.Instance.GetCardEquip(m_curCardID, gear.m_pos) : null;
        if (worn != null && !worn.Equals(gear))
        {
            refreshCardGearScrollView(worn, worn, m_ScrollViewL!, m_TipLeft);
            refreshMoney(m_TipLeft);
        }
        refreshCardGearScrollView(gear, worn, m_ScrollViewR!, m_TipRight);
    }

    private void refreshCardGearScrollView(CardEquip gear, CardEquip? worn, TarvoScollView list, Node? tip)
    {
        if (Bag.GetResItem(gear.m_ID.m_id) is not { } row)
        {
            return;
        }
        SetActive(tip, true);
        var head = ChooseHead(tip, isEquipment: true);
        Show(tip, "bannerTopRight", true);
        ShowGearHead(head, row, gear.m_star, CardEquip.GetPosStrByEnum(gear.m_pos), gear.m_owner > 0);
        Show(head, "level", false);
        Write(head, "name", row.ColouredName);
        ShowPower(tip, $"{gear.m_score}");
        List<CScrollGet> sections = [Part(Section.BasicAttrR, node => InitCardGearBasicAttr(node, gear, worn))];
        if (row.belongcardID > 0 && TableLoader.Instance.Find<ResBuff>(row.belongbuffID) is { } buff)
        {
            sections.Add(Part(Section.exclusive, node => InitCardGearExclusiveAttr(node, row.belongcardID, buff)));
        }
        if (row.SuitID > 0 && TableLoader.Instance.Find<ResCardEquipSuit>(row.SuitID) is { } suit)
        {
            sections.Add(Part(Section.SuiteAttributes, node => InitCardGearSuitAttr(node, gear, suit)));
        }
        list.GetScrollView(sections, needRepositon: true);
        ResetRightHight(isMax: true);
    }

    private void InitCardGearBasicAttr(Node section, CardEquip gear, CardEquip? worn)
    {
        HideAttrRows(section);
        var index = 0;
        foreach (var (kind, value) in gear.m_dic_attribute.Where(attribute => attribute.Value > 0).OrderBy(attribute => attribute.Key))
        {
            var isPerMille = kind is CardEquipAttribute.SecretAttack or CardEquipAttribute.SecretDefense;
            var now = worn?.m_dic_attribute.GetValueOrDefault(kind) ?? value;
            ShowAttrRow(section, ++index, ItemColours.Plain + CardEquip.GetAttText(kind)
                + (value > now ? $" +{Amount(now, isPerMille)}{ItemColours.Increase}(+{Amount(value - now, isPerMille)})" : "  +" + Amount(value, isPerMille)));
        }
    }

    private void InitCardGearExclusiveAttr(Node section, int generalId, ResBuff buff)
    {
        var works = generalId == m_curCardID;
        Write(section, "banner1", ItemColours.Red + TextData.GetText(EnumText.ET_MadeFor, Bag.GetCCardState(generalId)?.name));
        Write(section, "labelSuit", (works ? ItemColours.Green : "") + buff.remark);
        SetGray(GetTrans(section, "labelSuit"), !works, false);
    }

    private void InitCardGearSuitAttr(Node section, CardEquip gear, ResCardEquipSuit suit)
    {
        var worn = gear.m_owner > 0 && gear.m_owner == m_curCardID ? CCardSys.Instance.GetCardEquipsByCardIDAndSuitID(gear.m_owner, suit.ID) : null;
        Write(section, "banner1", suit.suitname);
        Write(section, "labelSuit", TextData.GetText(EnumText.ET_SuitCount, $"{worn?.Count ?? 0}", $"{CardEquip.GetGearSuitMaxAttributeCount(suit.ID)}"));
        Write(section, "labelSuit1", string.Concat(CCardSys.GearSlots.Select(slot =>
            " " + ((worn?.ContainsKey(slot) ?? slot == gear.m_pos) ? ItemColours.Green : ItemColours.Grey) + CardEquip.GetPosStrByEnum(slot))));
        Write(section, "labelSuit2", CardEquip.GetActiveAttributeStr(m_curCardID, suit.ID, gear.m_owner > 0));
    }

    private void RefreshCardRune(Node? tip, ResItem row)
    {
        var rune = CCardSys.Instance.GetCardRune(row.ID);
        var head = ChooseHead(tip, isEquipment: true);
        Show(head, "level", true);
        SetItemIcon_strNum_colorName(head, "icon", "qua", GetTrans(head, "level"), GetTrans(head, "name"), rune.m_ID, 0,
            TextData.GetText(EnumText.ET_LevelPrefix) + rune.m_level);
        Show(head, "banner", false);
        Show(head, "label_star", false);
        SetSprite(GetTrans(head, "bg4"), getCarStrBgQua(row.quality));
        Write(head, "type", KindLine(GetItemType(row.type)));
        ShowPower(tip, $"{rune.m_score}");
        ShowFitted(Part(Section.BasicAttrR, node => RefreshCardRuneBaseAttr(node, rune)), TextPart(DescriptionText, row.describe));
    }

    private void RefreshCardRuneBaseAttr(Node section, CardRune rune)
    {
        HideAttrRows(section);
        foreach (var (i, kind) in rune.m_list_enum_attribute.Index())
        {
            ShowAttrRow(section, i + 1, ItemColours.Green + WrapSys.GetCardAttributeTextByProperty(kind)
                + Amount(rune.m_dic_attribute.GetValueOrDefault(kind), WrapSys.CCardSys_IsThousandthByProperty(kind)));
        }
    }
}
