namespace Client;

/// <summary>What can be raised, what that costs, and which red points follow from it.</summary>
public partial class PSkillSys
{
    public const int HighestSeriesLevel = 10;

    /// <summary>The roll and the change of weapons, behind these, never grow.</summary>
    private const int GrowingSlots = 6;

    private static int HeroLevel => CAccMgr.Instance.Level;

    private static int Gold => PackSys.Instance.GetMoney();

    /// <summary>The hero's level that a skill's level takes, and the gold for the level after it.</summary>
    public static PlayerSkillLvUpInfo? LevelEntry(int skillLevel, int slot) => GetSkillLevelUpData(skillLevel)?.skill.ElementAtOrDefault(slot);

    public static bool IsWeaponHasSkillCanLvUp(PSkillTree? tree) => tree != null && EquipSys.Instance.CheckHasUnlockWeapon(tree.m_id)
        && Enumerable.Range(0, Instance.GetUsingSKillList(tree)?.Length ?? 0).Any(tree.IsLvlupble);

    public bool IsSkillLevelMaxed(PSkill skill) => skill.m_level >= skill_max_level;

    public bool IsPeerlessUnlocked(int heroLevel) => heroLevel >= skill_unlock_level[PEERLESS_INDEX];

    /// <summary>How far a skill of this level may go at the hero's; 0 when he can't have it.</summary>
    public int GetMaxLevelByPlayerLevel(int skillLevel, int slot)
    {
        if (skillLevel < 1 || slot >= skill_unlock_level.Length || HeroLevel < skill_unlock_level[slot])
        {
            return 0;
        }
        for (var level = skill_max_level; level > skillLevel; level--)
        {
            if (LevelEntry(level, slot)?.level <= HeroLevel)
            {
                return level;
            }
        }
        return skillLevel;
    }

    public int GetNeedPlayerLvBySkillLv(int skillLevel, int slot) => LevelEntry(skillLevel, slot)?.level ?? int.MaxValue;

    public bool IsLvlupble(PSkill? skill) => skill != null && !IsSkillLevelMaxed(skill) && HeroLevel > skill.m_level
        && HeroLevel >= skill_unlock_level[skill.m_index] && Gold >= skill.m_cost.money && m_remainSkillPoint >= skill.m_cost.point;

    public bool IsMainWeaponHasSkillCanLvUp() => EquipSys.Instance.GetMainWeapon(WeaponSwapType.Normal) is { } weapon
        && (m_weaponList.FindLast(tree => tree.m_id == weapon.m_tableData?.set) ?? m_weaponList.FirstOrDefault()) is { } found
        && Enumerable.Range(0, found.m_skillList.Length).Any(found.IsLvlupble);

    public bool HasSkillCanLvUp(List<SkillItem> items) =>
        items.Where((item, slot) => item is { m_bIsLock: false, m_SkillInfo: { } record } && record.lev < GetMaxLevelByPlayerLevel(record.lev, slot)).Any();

    public bool CheckIfCanLevUpSkill(SkillItem? item) => item is { m_bIsLock: false, m_SkillInfo: { } record }
        && Gold >= LevelEntry(record.lev, item.m_Index)?.costMoney && HeroLevel >= LevelEntry(record.lev + 1, item.m_Index)?.level;

    public bool IsWeaponHasSkillCanAdvUp(PSkillTree? tree) =>
        tree != null && Enumerable.Range(0, GetUsingSKillList(tree)?.Length ?? 0).Any(tree.isSkillCanAdvUp);

    /// <summary>An advance is ready, and can be paid.</summary>
    public bool CheckIfQuaUpLevelReach(SkillItem? item) => NextAdvance(item) is { } next && item!.m_SkillInfo!.lev >= next.Levellocked
        && item.m_SkillDetail!.Item.Take(1).All(Owns) && Gold >= item.m_SkillDetail.Money;

    /// <summary>The next advance of a skill, as soon as it has the level; null when there is none, or none yet for this hero.</summary>
    public SkillDetail? NextAdvance(SkillItem? item) => item is { m_SkillInfo: { } record, m_SkillDetail: not null }
        && GetSkillDetailTableData(record.id + record.adv + 1) is { } next
        && (next.breakState <= 0 || LimitBreakSys.Instance.GetLBData()?.stage >= next.breakState) ? next : null;

    /// <summary>The gold for all levels that the hero's allows. The record joins the list if there are any.</summary>
    public int GetSkillItemLevelUpFullCostMoney(SkillItem item, List<SkillInfo> records)
    {
        long sum = 0;
        for (var level = item.m_SkillInfo!.lev; LevelEntry(level, item.m_Index) is { } entry; level++)
        {
            if (LevelEntry(level + 1, item.m_Index)?.level <= HeroLevel)
            {
                sum += entry.costMoney;
                AddOnce(records, item.m_SkillInfo);
            }
        }
        return (int)Math.Min(sum, int.MaxValue);
    }

    /// <summary>The cheapest next level; 0 when there is none or the gold is short. Those that may rise join the list.</summary>
    public int GetUpgrateSameLevelCostMoney(List<SkillItem> items, List<SkillInfo> records)
    {
        int? cheapest = null;
        foreach (var (slot, item) in items.Index())
        {
            if (item is { m_bIsLock: false, m_SkillInfo: { } record } && LevelEntry(record.lev, slot) is { } now
                && HeroLevel >= LevelEntry(record.lev + 1, slot)?.level)
            {
                cheapest = Math.Min(cheapest ?? int.MaxValue, now.costMoney);
                AddOnce(records, record);
            }
        }
        return cheapest <= Gold ? cheapest.Value : 0;
    }

    public bool CheckSkillIsEquiped(SkillItem item, int series) => Enumerable.Range(1, SkillKeys).Any(slot =>
        GetSkillByWeaponAndBtnKey(m_weaponList, series, index_to_key[slot]) is { m_level: > 0 } skill && skill.m_id / 100 == item.m_SkillDetail?.ID / 100);

    /// <summary>Lists the series that the window turns through.</summary>
    public void RefreshDicSkillIndex()
    {
        m_DicSkillIndex.Clear();
        foreach (var row in TableLoader.Instance.All<ResWeaponSeries>().Where(row => HeroLevel >= row.DisplayLevel && JudgeIfHaveWeaponSkill(row.ID)))
        {
            m_DicSkillIndex[m_DicSkillIndex.Count] = row.ID;
        }
    }

    public bool JudgeIfHaveWeaponSkill(int series) =>
        m_ListWeaponSkillInfo.Exists(record => GetSkillDetailTableData(record.id + record.adv)?.NeedWeapon == series);

    /// <summary>The points in all skills of a series. A skill's id tells its series and its slot.</summary>
    public int GetCurWeaponSkillsPoints(int series) => m_ListWeaponSkillInfo.Where(record => record.id % 900000 / 10000 == series)
        .Sum(record => Enumerable.Range(1, Math.Max(record.lev, 0)).Sum(level => LevelEntry(level, record.id % 1000 / 100)?.costPoint ?? 0));

    public int GetWeaponMainLevel(int series, int points) => Enumerable.Range(1, HighestSeriesLevel)
        .FirstOrDefault(level => GetSkillWeaponTypePointData(new() { id = series, level = level })?.needpoints >= points, HighestSeriesLevel);

    /// <summary>The number of series of which all skills have come this far.</summary>
    public int CheckWeaponAdvCount(int advance) => CountSeries(tree =>
        m_ListWeaponSkillInfo.TrueForAll(record => GetSkillDetailTableData(record.id)?.NeedWeapon != tree.m_id || record.adv >= advance));

    public int CheckWeaponSkillLevelCount(int level) =>
        CountSeries(tree => tree.m_skillList.Take(GrowingSlots).All(slot => GetSkillInfoById(slot.data?.m_id ?? 0)?.lev >= level));

    public bool CheckWeaponAdvCondition(int advance, int weaponCount) => CheckWeaponAdvCount(advance) >= weaponCount;

    public int GetCurVIPSkillNum() => m_ListWeaponSkillInfo.Count(record => GetSkillDetailTableData(record.id)?.ifVIPskill == 1);

    /// <summary>The price of the next skill of patrons, where it is one to buy.</summary>
    public int? PatronPrice => GetCurVIPSkillNum() is >= 2 and <= 4 and var owned
        ? ConstantsData.GetIntValue(EnumConstants.EC_PatronSkillPrice3 + owned - 2) : null;

    /// <summary>Goes on when the player has that much, or when he has made up what he lacks.</summary>
    public static void PayForPatronSkill(int price, Action ok)
    {
        const int RealDiamonds = 100035;
        TarvoTools.DiamondIsNeedBuqi(price, (_, _) => ok(), 2, ConstantsData.GetIntValue(EnumConstants.EC_PatronSkillMoney) == RealDiamonds);
    }

    public bool CheckCanUnlockVIPSkill() => GetCurVIPSkillNum() < Math.Min(VipSys.Instance.GetCurrentVip()?.VIPskill ?? 0, 2);

    /// <summary>He may learn this patron's skill now, for nothing.</summary>
    public bool CanTakeAsPatron(SkillDetail row) => row is { ifVIPskill: 1, stage: 0 } && CAccMgr.Instance.Level >= row.Levellocked
        && EquipSys.Instance.CheckHasUnlockWeapon(row.NeedWeapon) && !m_ListWeaponSkillInfo.Exists(record => record.id == row.ID) && CheckCanUnlockVIPSkill();

    public bool ShouldShowZhuangpeiRedPoint() => false;

    public bool ShouldShowMainCitySkillRedPoint() =>
        OpenFunctionAdvanceSys.Instance.CheckConditionFitById((int)EnumFunctionID.SkillSystem) && m_weaponList.Exists(tree => CheckRedPointByType(tree.m_id));

    /// <summary>The hero carries a weapon of the series, and one of its skills can grow.</summary>
    public bool CheckRedPointByType(int series)
    {
        var (gear, tree) = (EquipSys.Instance, GetPSkillTreeByID(series));
        return (IsOfSeries(gear.GetMainWeapon(WeaponSwapType.Normal)) || IsOfSeries(gear.GetSecondaryWeapon(WeaponSwapType.Normal)))
            && (IsWeaponHasSkillCanLvUp(tree) || IsWeaponHasSkillCanAdvUp(tree));

        bool IsOfSeries(EquipData? weapon) => EquipSys.CheckEquipAvailable(weapon) && weapon!.m_tableData!.set == series;
    }

    private static bool Owns(SkillStepUpCost cost) => PackSys.Instance.GetItemByID(cost.id).num >= cost.num;

    private static void AddOnce(List<SkillInfo> records, SkillInfo record)
    {
        if (!records.Contains(record))
        {
            records.Add(record);
        }
    }

    private int CountSeries(Func<PSkillTree, bool> isMet) =>
        m_weaponList.Count(tree => EquipSys.Instance.CheckHasUnlockWeapon(tree.m_id) && HeroLevel >= tree.m_displayLevel && isMet(tree));

    public sealed partial class PSkillTree
    {
        public bool IsLvlupble(int slot) => Growing(slot) is { } skill && !Instance.IsSkillLevelMaxed(skill)
            && GetSkillDetailTableData(skill.m_id + skill.m_adv) is { } row && skill.m_level < Instance.GetMaxLevelByPlayerLevel(skill.m_level, row.order)
            && Gold >= LevelEntry(skill.m_level, row.order)?.costMoney;

        public bool isSkillCanAdvUp(int slot) => Growing(slot) is { } skill && GetSkillDetailTableData(skill.m_id + skill.m_adv) is { } row
            && skill.m_level >= GetSkillDetailTableData(row.ID + 1)?.Levellocked && Gold >= row.Money && row.Item.TrueForAll(Owns);

        private PSkill? Growing(int slot) => slot is >= 0 and < GrowingSlots ? GetUsingSkillList()?[slot].data : null;
    }
}
