using System.Text;

namespace Client;

// Attributes are always told in this order: health, attack, defence, magic defence, hit, dodge, critical.
public partial class WindowRoot
{
    private const string BlockEnd = " \n", RemarkColor = "[0474ff]", LineColor = "[48b4f2]", TitleColor = "[d1ddec]";

    private static readonly EnumText[] s_attributeLines =
    [
        EnumText.ET_MAX_HP_UP, EnumText.ET_WS_ATTACK_UP, EnumText.ET_WS_DEFENSE_UP, EnumText.ET_WS_MAGIC_DEFENSE_UP, EnumText.ET_WS_HIT_UP,
        EnumText.ET_WS_DODGE_UP, EnumText.ET_WS_CRIT_UP,
    ];

    /// <summary>A line for each attribute that an item has; <paramref name="type"/> 0 words them as gains.</summary>
    public static string GetItemPPLabel(ResItem item, int type)
    {
        var first = (int)(type == 0 ? EnumText.ET_PackHp : EnumText.ET_PackHp1);
        // The text of magic attack stands third, and is never shown.
        int[] values = [item.maxHP, item.attack, 0, item.defense, item.magicDefense, item.hit, item.dodge, item.crit];
        return string.Concat(values.Select((value, i) => value == 0 ? "" : TextData.GetText(first + i, $"{value}") + "\n"));
    }

    public static string GetEquipTypeText(EquipPos type, EquipWeaponType set) => type switch
    {
        >= EquipPos.Hat and <= EquipPos.Shoe => TextData.GetText(1172 + (type - EquipPos.Hat)),
        EquipPos.MainWeapon => TextData.GetText(set switch
        {
            EquipWeaponType.Blade => 1180,
            EquipWeaponType.Fan => 1181,
            EquipWeaponType.Bow => 1182,
            EquipWeaponType.DoubleBlade => 1183,
            EquipWeaponType.Box => 1184,
            EquipWeaponType.Gun => 1192,
            _ => 1712,
        }),
        _ => "",
    };

    public static string GetItemTypeText(ITEM_TYPE type) => type switch
    {
        ITEM_TYPE.TYPE_FujiangWeapon => 103015,
        ITEM_TYPE.TYPE_WeaponMaterial => 103016,
        ITEM_TYPE.TYPE_Eternal => 103017,
        ITEM_TYPE.TYPE_Exp or ITEM_TYPE.TYPE_Use or ITEM_TYPE.TYPE_TreasureMap or ITEM_TYPE.TYPE_TreasureMapChip => 103018,
        ITEM_TYPE.TYPE_Pet => 103019,
        ITEM_TYPE.TYPE_Money => 103020,
        ITEM_TYPE.TYPE_StrongMaterial => 103021,
        ITEM_TYPE.TYPE_StoreGive => 103022,
        ITEM_TYPE.TYPE_FuWen or ITEM_TYPE.TYPE_Gems => 103048,
        ITEM_TYPE.TYPE_GemsPatch => 103023,
        ITEM_TYPE.TYPE_FixBag or ITEM_TYPE.TYPE_WeaPonSLBag => 103024,
        ITEM_TYPE.TYPE_RandomBag => 103025,
        ITEM_TYPE.TYPE_ForUse => 103026,
        ITEM_TYPE.TYPE_PetSkill => 103060,
        ITEM_TYPE.TYPE_StrongPatch => 103027,
        ITEM_TYPE.TYPE_17 => 103052,
        ITEM_TYPE.TYPE_AwardPond => 103039,
        ITEM_TYPE.TYPE_WeddingPaper => 2650038,
        ITEM_TYPE.TYPE_WeaponDebris => 103028,
        _ => 0,
    } is > 0 and var text ? TextData.GetText(text) : "";

    public static string GetItemType(int type) => TableLoader.Instance.Find<ResItemsType>(type)?.typeName ?? "";

    public static string GetChapterHard(int difficult) => TextData.GetText(
        difficult switch { 2 => EnumText.ET_CardNormal, 3 => EnumText.ET_CardHard, 4 => EnumText.ET_CardXiuluo, _ => EnumText.ET_CardEasy });

    /// <summary>One line, unless the value is below 1.</summary>
    public static void AddAttrStringBuild(StringBuilder strbuild, EnumText text, int value, int? addValue = null)
    {
        if (value >= 1)
        {
            strbuild.Append(LineColor).Append(TextData.GetText(text, $": {value}")).Append(addValue == null ? "" : $"[19d42b] (+{addValue})").Append('\n');
        }
    }

    public static void AddAttrTitleBuild(StringBuilder strBuild, string title, string content) =>
        strBuild.Append($"{TitleColor}[{title}]\n{content}{BlockEnd}");

    public static void GetAttrStrBuild(StringBuilder strBuild, int hp, int att, int def, int mdef, int hit, int dodge, int crit) =>
        strBuild.Append(AttributeBlock(hp, att, def, mdef, hit, dodge, crit));

    public static void GetAttrStrAddBuild(
        StringBuilder strBuild, int hp, int att, int def, int mdef, int hit, int dodge, int crit, int addhp, int addatt, int adddef, int addmdef, int addhit,
        int adddodge, int addcrit)
    {
        const int WithBonusText = 107004;
        if (AttributeLines([hp, att, def, mdef, hit, dodge, crit], [addhp, addatt, adddef, addmdef, addhit, adddodge, addcrit]) is { Length: > 0 } lines)
        {
            AddAttrTitleBuild(strBuild, TextData.GetText(WithBonusText), lines);
        }
    }

    public static string GetItemDesc(ResItem item) => AttributeBlock(item.Basics())
        + (Remark(item.buff) is { } remark ? remark + "\n" : "") + (item.describe.Length > 0 ? "[ffffff]" + item.describe.Replace("\\n", "\n") : "");

    /// <summary>An item's description, below what it gives if it is a gem. Who has nothing left to learn reads what he gets for its experience.</summary>
    public static string AboutItem(ResItem item)
    {
        const int GoldText = 4014105;
        var lines = CFuWenSys.CFuWenBase.LinesOf(item.ID).Select(CFuWenSys.Instance.GetAttPlusStrByResFuWenShuXing).Append(item.describe);
        return string.Join('\n', CAccMgr.Instance.IsAtTop && item is { Kind: ITEM_TYPE.TYPE_EvilChange, attr: [ItemIds.Experience, var amount, ..] }
            ? lines.Append(TextData.GetText(GoldText, $"{ServerLevelBreakthroughSys.Instance.AsPaid(ItemIds.Experience, amount).m_num}")) : lines);
    }

    /// <summary>The description of an ornament.</summary>
    public static string GetWeaponDesc(Weapon weapon) =>
        BlockWith(AttributeBlock(weapon.hp, weapon.attack, weapon.defense, weapon.magicDefense, weapon.hit, weapon.dodge, weapon.crit), weapon.describ);

    public static string GetGemDesc(ResItem item) => TableLoader.Instance.Find<ResFuWenShuXing>(new FuWenShuXingID { id = item.ID, state = 1 }) is { } row
        ? AttributeBlock(row.Basics()).TrimEnd('\n') : "";

    public static string GetAvatarDesc(Avatar avatar) => TableLoader.Instance.Find<ResAvatar>(avatar.id) is { } row
        ? BlockWith(AttributeBlock(row.Basics()), Remarks(row)) : "";

    public static string GetEuipDataDesc(EquipData equipData)
    {
        var total = equipData.m_totalAttr;
        return BlockWith(AttributeBlock(total.hp, total.attack, total.defense, total.magicDefense, total.hit, total.dodge, total.crit),
            Remark(equipData.m_tableData?.buff ?? 0));
    }

    public static string GetCardDesc(CCardSys.CCard card)
    {
        StringBuilder text = new();
        GetAttrStrBuild(
            text, card.m_maxHP.m_totalValue, card.m_attack.m_totalValue, card.m_defense.m_totalValue, card.m_magicDefense.m_totalValue, card.m_hit.m_totalValue,
            card.m_dodge.m_totalValue, card.m_crit.m_totalValue);
        AddJueXingStrBuild(text, card);
        return $"{text}[ffffff]{card.m_describ}";
    }

    /// <summary>How far a general has awakened, if at all.</summary>
    public static void AddJueXingStrBuild(StringBuilder strBuild, CCardSys.CCard card)
    {
        const int FirstGradeText = 181035, AwakeningText = 181039;
        if (card.m_wakeUpSort > 0 || card.m_wakeUpInputTime > 0)
        {
            AddAttrTitleBuild(
                strBuild.Append('\n'), TextData.GetText(AwakeningText),
                $"[f6b202]{TextData.GetText(FirstGradeText + card.m_wakeUpSort, $"{card.m_wakeUpInputTime}")}\n");
        }
    }

    /// <summary>What another player's look does for him.</summary>
    public static string GetAvatarSysDesc(Opponent basicInfo, DetailInfo detailInfo)
    {
        const int PlainLook = 801000, LevelText = 107003, Total = 9;
        PlayerData player = new(basicInfo.name, basicInfo.level, false);
        var avatar = detailInfo.avatar ?? new();
        var upgrade = TableLoader.Instance.Find<ResAvatarUpgradeItem>(avatar.pos_lev);
        var factor = player.m_level >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.Clothes)
            ? (upgrade?.quality ?? 0) / 1000f : 0;
        var look = TableLoader.Instance.Find<ResAvatar>(ConstantsData.GetIntValue(PlainLook)) ?? new();
        int Own(int type) => (int)player.GetDoubleAttributeValue(type, Total);
        int Bonus(int value) => (int)(value * factor);

        StringBuilder blocks = new();
        AddAttrTitleBuild(blocks, TextData.GetText(LevelText), LineColor + avatar.pos_lev);
        GetAttrStrAddBuild(
            blocks, Own(0), Own(1), Own(2), Own(3), Own(4), Own(5), Own(6), Bonus(look.hp), Bonus(look.attack), Bonus(look.defense), Bonus(look.magicDefense),
            Bonus(look.hit), Bonus(look.dodge), Bonus(look.crit));
        return BlockWith(blocks.ToString(), Remarks(TableLoader.Instance.Find<ResAvatar>(avatar.id)))
            + (upgrade?.describe is { Length: > 0 } extra ? $"\n{TitleColor}{TextData.GetText(EnumText.ET_ExtraEffect)}\n{RemarkColor}{extra}" : "");
    }

    private static string AttributeLines(int[] values, int[]? bonuses)
    {
        StringBuilder lines = new();
        for (var i = 0; i < values.Length; i++)
        {
            AddAttrStringBuild(lines, s_attributeLines[i], values[i], bonuses?[i]);
        }
        return lines.ToString();
    }

    private static string AttributeBlock(params int[] values)
    {
        StringBuilder block = new();
        if (AttributeLines(values, null) is { Length: > 0 } lines)
        {
            AddAttrTitleBuild(block, TextData.GetText(EnumText.ET_Attributes), lines[..^1]);
        }
        return block.ToString();
    }

    /// <summary>A block with nothing behind it loses its last line break.</summary>
    private static string BlockWith(string block, string? rest) =>
        !string.IsNullOrEmpty(rest) ? block + rest : block.EndsWith(BlockEnd, StringComparison.Ordinal) ? block[..^BlockEnd.Length] : block;

    private static string? Remark(int buffId) => TableLoader.Instance.Find<ResBuff>(buffId) is { } buff ? RemarkColor + buff.remark : null;

    private static string Remarks(ResAvatar? look) => string.Join('\n', look?.buffid.Select(Remark) ?? []);
}
