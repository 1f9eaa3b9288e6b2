namespace Client;

/// <summary>The chosen skill: what it does now and next, and what that costs.</summary>
public sealed partial class NewSkillDetailWindow
{
    private const int LongNumber = 100000;
    private const int DamageText = 4020005, NextLevelText = 4020006, NextStageText = 4020026, MasteryText = 4020027, PowerText = 4020028;

    /// <summary>The price of what the right side offers.</summary>
    private int m_CostGoldCoins;

    /// <summary>How many skills of patrons come with a rank; further ones are bought.</summary>
    public static int SkillsByRank => ConstantsData.GetIntValue(EnumConstants.EC_PatronSkillsByRank);

    /// <summary>"+25%" for a figure that is a quarter above the first.</summary>
    public static string Gain(int figure, int first) => $"+{(first == 0 ? 0 : (figure - first) * 100L / first)}%";

    /// <summary>What the advances have brought: stronger blows, or mere power where there are none.</summary>
    public static string StageGain(SkillDetail row, SkillDetail first) => first.BaseDamage == 0
        ? TextData.GetText(PowerText, $"{SkillDetail.PowerOfStage * row.stage}")
        : TextData.GetText(2610305) + Gain(row.BaseDamage, first.BaseDamage);

    /// <summary>The element's damage is worth a word where an advance changes it.</summary>
    public static bool ShowsElementGain(SkillDetail row, SkillDetail first) => ShowsElements && row.EleBaseDamage != first.EleBaseDamage;

    public static string ElementSprite(SkillDetail row) => TextData.GetText(1601191 + row.NeedWeapon);

    private static long DamageOf(CreatureData hero, SkillDetail row, int level) =>
        (long)(hero.GetFloatTotal(CreatureAttributeType.PhysicalAttack) * (row.BaseDamage * 0.01f)) + row.AddDamage + ((long)row.AddDamageInc * level);

    private static long GetSkillElementAtk(CreatureData hero, SkillDetail row, int level) =>
        (long)MathF.Round(hero.GetFloatTotal((row.NeedWeapon * 3) + 26) * (row.EleBaseDamage * 0.01f)) + ((long)level * row.EleAddDamageInc);

    private static int Owned(int item) => PackSys.Instance.GetItemByID(item).num;

    private static string Price(long price, int money) => (Owned(money) < price ? Red : "") + GetShowNumberLong(price, LongNumber);

    private static SkillDetail? NextAdvance(SkillInfo record) => PSkillSys.GetSkillDetailTableData(record.id + record.adv + 1);

    /// <summary>What keeps a skill from its next advance; none when only the price does.</summary>
    private static string? Hindrance(SkillInfo record, SkillDetail next)
    {
        var needsRealm = next.breakState != 0 && ConstantsData.CheckFunctionIsOn(LimitBreakFunction);
        return needsRealm && HeroLevel < (BreakState(next)?.openLevel ?? 0) ? TextData.GetText(8003826)
            : needsRealm && (LimitBreakSys.Instance.GetLBData()?.stage ?? 0) < next.breakState ? TextData.GetText(6220030, BreakState(next)?.stateName ?? "")
            : record.lev < next.Levellocked ? TextData.GetText(2610310, $"{next.Levellocked}")
            : null;
    }

    private Node? Bottom(string name) => m_SkillBottomRoot?.Find(name);

    private void UpdateSkillUpState(bool advance)
    {
        if (m_SkillItemData is not { m_SkillDetail: { } row, m_SkillInfo: { } record } item)
        {
            return;
        }
        SetLabel(GetTrans(m_SkillUpRoot, "label"), row.Name);
        SetLabel(GetTrans(m_SkillUpRoot, "des"), row.Describes);
        SetActive(m_SkillEquipRootTrans, false);
        SetActive(m_SkillDetailRootTrans, true);
        Show(m_SkillBottomRoot, false, "cant_activate", "payforactivate", "can_activate", "levelUp", "stageUp");
        Show(m_SkillMidRoot, !advance, "Le_Up");
        Show(m_SkillMidRoot, advance, "stage_up");
        if (advance)
        {
            OfferAdvance(item, record, row);
        }
        else
        {
            OfferLevel(item, record, row);
        }
        InitCostData(advance);
        RefreshSkillDmgData(advance);
    }

    private void OfferAdvance(SkillItem item, SkillInfo record, SkillDetail row)
    {
        m_CostGoldCoins = row.Money;
        if (PSkillSys.GetSkillDetailTableData(row.nextskillID) == null || NextAdvance(record) is not { } next)
        {
            return;
        }
        var (panel, hindrance) = (Bottom("stageUp"), Hindrance(record, next));
        SetActive(panel, true);
        SetLabel(GetTrans(panel, "quaUpTip"), hindrance);
        Show(panel, hindrance != null, "quaUpTip");
        Show(panel, hindrance == null, "cost", "buttonstage_Up");
        Show(GetTrans(panel, "buttonstage_Up"), Book.CheckIfQuaUpLevelReach(item), "redPoint");
    }

    private void OfferLevel(SkillItem item, SkillInfo record, SkillDetail row)
    {
        var panel = Bottom("levelUp");
        m_buttonGroup.ClickButton(GetTrans("SelTabLev"));
        if (item.m_bIsLock && row.ifVIPskill == 1)
        {
            OfferToPatrons(row);
        }
        else
        {
            SetActive(panel, true);
        }
        m_CostGoldCoins = PSkillSys.LevelEntry(record.lev, item.m_Index)?.costMoney ?? m_CostGoldCoins;
        if (PSkillSys.LevelEntry(record.lev + 1, item.m_Index) is { } next)
        {
            var (one, all) = (GetTrans(panel, "buttonLevUp"), GetTrans(panel, "buttonLevUpAll"));
            var (mayRise, anyMayRise) = (HeroLevel >= next.level, Book.HasSkillCanLvUp(m_ListSkillItemData));
            SetGray(one, !mayRise, false);
            SetGray(all, !anyMayRise);
            Show(panel, mayRise, "CostMoney");
            Show(panel, anyMayRise, "AllLevelUpCostMoney");
            SetLabelActive(GetTrans(panel, "fromLevel"), mayRise ? null : TextData.GetText(EnumText.ET_FromLevelOf, $"{next.level}"));
            Show(one, Book.CheckIfCanLevUpSkill(item), "redPoint");
            Show(all, Book.CheckIfCanLevUpSkill(item), "redPoint");
        }
    }

    private void OfferToPatrons(SkillDetail row)
    {
        var (patrons, owned) = (VipSys.Instance, Book.GetCurVIPSkillNum());
        var allowed = patrons.GetCurrentVip()?.VIPskill ?? 0;
        if (owned < allowed && owned < SkillsByRank)
        {
            SetActive(Bottom("can_activate"), true);
            SetLabel(GetTrans(Bottom("can_activate"), "forvip"), TextData.GetText(EnumText.ET_FromPatronRank, $"{patrons.GetVIPSkilllv(owned == 1)}"));
            return;
        }
        var hasBegun = allowed > 0 || owned > 0;
        var isForSale = hasBegun && (allowed > 1 || owned != 1 || owned >= SkillsByRank);
        var panel = Bottom(isForSale ? "payforactivate" : "cant_activate");
        SetActive(panel, true);
        LoadUISprite(GetTrans(panel, "diamond"), EquipSys.GetEquipConfig(ConstantsData.GetIntValue(EnumConstants.EC_PatronSkillMoney))?.icon);
        SetGray(GetTrans(panel, "btnpay"), HeroLevel < row.Levellocked);
        if (!isForSale)
        {
            var price = hasBegun ? EnumConstants.EC_PatronSkillPrice2 : EnumConstants.EC_PatronSkillPrice1;
            SetLabel(GetTrans(panel, "cast_num"), Red + ConstantsData.GetIntValue(price));
            SetLabel(GetTrans(panel, "forvip"), Red + TextData.GetText(EnumText.ET_FromPatronRank, $"{patrons.GetVIPSkilllv(hasBegun)}"));
            SetGray(GetTrans(panel, "btnfree"), HeroLevel < row.Levellocked);
            // Nothing is on offer yet; a click tells from which rank on.
            SetGray(GetTrans(panel, "btnpay"), true, false);
        }
        else if (Book.PatronPrice is { } price)
        {
            SetLabel(GetTrans(panel, "cast_num"), price);
        }
    }

    private void RefreshSkillDmgData(bool advance)
    {
        if (m_SkillItemData is not { m_SkillDetail: { } row, m_SkillInfo: { } record } item
            || GameActorManager.ThisInstance.GetHero()?.attributeComponent.creatureData is not { } hero)
        {
            return;
        }
        SetLabel(GetTrans("levelText"), advance ? Stage(record.adv) : TextData.GetText(1787, $"{record.lev}"));
        SetLabel(Bottom("max"), $"[ff3333]{TextData.GetText(3256)}[-]");
        if (advance)
        {
            ShowAdvances(record, row);
        }
        else
        {
            ShowLevels(hero, record, row, PSkillSys.LevelEntry(record.lev + 1, item.m_Index) == null);
        }
    }

    private void ShowLevels(CreatureData hero, SkillInfo record, SkillDetail row, bool isHighest)
    {
        var root = GetTrans(m_SkillMidRoot, "Le_Up");
        // Who strikes nobody with it still learns something about his weapon.
        var strikes = row.BaseDamage > 0;
        var (nextRow, nextLevel) = strikes && PSkillSys.GetSkillDetailTableData(row.nextskillID) is { } advanced && record.lev == advanced.Levellocked
            ? (advanced, record.lev)
            : (row, record.lev + 1);
        ShowLevel("CurInfo", strikes ? DamageText : MasteryText, row, record.lev);
        ShowLevel("CurInfo_MaxLevel", strikes ? DamageText : MasteryText, row, record.lev);
        ShowLevel("NextInfo", nextRow == row ? NextLevelText : NextStageText, nextRow, nextLevel);
        // A full mastery has nothing more to promise.
        var showsNext = !isHighest && (strikes || Book.GetWeaponMainLevel(m_WeaponSkillType, m_iSkillPoints) < PSkillSys.HighestSeriesLevel);
        Show(root, showsNext, "CurInfo", "NextInfo", "arrow", "label");
        Show(root, !showsNext, "CurInfo_MaxLevel");
        SetActive(Bottom("max"), isHighest);
        if (isHighest)
        {
            SetActive(Bottom("levelUp"), false);
        }

        void ShowLevel(string name, int caption, SkillDetail stage, int level)
        {
            var points = m_iSkillPoints + (level > record.lev ? PSkillSys.LevelEntry(level, row.order)?.costPoint : 0);
            ShowFigures(GetTrans(root, name), row, TextData.GetText(caption), $"{(strikes ? DamageOf(hero, stage, level) : points)}",
                $"+{GetSkillElementAtk(hero, row, level)}", ShowsElements && strikes);
        }
    }

    private void ShowAdvances(SkillInfo record, SkillDetail row)
    {
        var (root, first, next) = (GetTrans(m_SkillMidRoot, "stage_up"), PSkillSys.GetSkillDetailTableData(record.id) ?? row, NextAdvance(record));
        var showsNext = next != null && (next.breakState == 0 || record.lev >= next.Levellocked);
        SetLabel(GetTrans(root, "label"), row.DescribesNext);
        Show(GetTrans(root, "stages"), showsNext, "dangqian", "xiayiji", "arrow", "label");
        Show(root, !showsNext, "max");
        SetActive(Bottom("max"), next == null);
        ShowStage(showsNext ? "dangqian" : "max", row, record.adv);
        if (showsNext)
        {
            ShowStage("xiayiji", next!, record.adv + 1);
        }

        void ShowStage(string name, SkillDetail stage, int advance)
        {
            ShowFigures(GetTrans(root, name), stage, Stage(advance), StageGain(stage, first), Gain(stage.EleBaseDamage, first.EleBaseDamage),
                ShowsElementGain(next ?? row, first));
        }
    }

    private void ShowFigures(Node? node, SkillDetail row, string caption, string damage, string element, bool showsElement)
    {
        SetLabel(GetTrans(node, "curDps"), caption);
        SetLabel(GetTrans(node, "value"), damage);
        SetLabel(GetTrans(node, "value1"), element);
        LoadUISprite(GetTrans(node, "wuxing"), ElementSprite(row));
        Show(node, showsElement, "value1", "wuxing");
    }

    private void InitCostData(bool advance)
    {
        if (m_SkillItemData?.m_SkillDetail is not { } row)
        {
            return;
        }
        var (purse, money) = (GetTrans(Bottom(advance ? "stageUp" : "levelUp"), "CostMoney"), advance ? row.Money_id : ItemIds.Gold);
        SetLabel(GetTrans(purse, "value"), Price(m_CostGoldCoins, money));
        LoadUISprite(GetTrans(purse, "icon"), EquipSys.GetEquipConfig(money)?.icon);
        if (!advance)
        {
            SetLabel(GetTrans("AllLevelUpCostMoney", "value"), Price(PriceOfAllLevels(), ItemIds.Gold));
            return;
        }
        var (consume, cost) = (GetTrans("consume"), row.Item.FirstOrDefault());
        var (material, lacking) = cost == null ? (null, 0) : (EquipSys.GetEquipConfig(cost.id), cost.num - Owned(cost.id));
        if (material != null)
        {
            SetItemIcon(consume, "icon", "square", material.ID);
            SetLabel(GetTrans(consume, "name"), GetQualityColor(material.quality) + material.name);
            SetLabel(GetTrans(consume, "label2"), $"{(lacking > 0 ? Red : Green)}{Owned(material.ID)}/{cost!.num}");
            Show(consume, lacking > 0, "plus");
        }
        InitWinClickShowItem(GetTrans(consume, "icon")?.Parent, material, material == null, false, false, lacking);
    }

    private int PriceOfAllLevels() =>
        (int)Math.Min(m_ListSkillItemData.Where(item => !item.m_bIsLock).Sum(item => (long)Book.GetSkillItemLevelUpFullCostMoney(item, [])), int.MaxValue);
}
