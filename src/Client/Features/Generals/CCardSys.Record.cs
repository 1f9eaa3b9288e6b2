namespace Client;

public sealed partial class CCardSys
{
    /// <summary>
    /// A general with what he has become. Each step of growth makes a new record of the old one; only gear, runes and the leap change in place.
    /// </summary>
    [ScriptVisible]
    public sealed partial class CCard
    {
        private const int SkillStars = 5;
        private const int OtherInfusionSwitch = 1038, OtherStarSwitch = 1039, OtherWakeInfusionSwitch = 1040, OtherWakeSwitch = 1041;

        private static readonly string[] s_typeIcons = ["", "NOGRAYlabel_UR", "NOGRAYlabel_SSR", "NOGRAYlabel_SR", "NOGRAYlabel_R", "NOGRAYlabel_N"];

        /// <summary>Stays 0 when the tables lack him or his level.</summary>
        public int m_id;
        public CardState? mResCardState;
        public string m_name = "", m_icon = "", m_describ = "";

        /// <summary>The general's country, from 1 on.</summary>
        public int m_country;

        /// <summary>1 is the rarest, 5 the most common.</summary>
        public int m_cardType;

        /// <summary>The mark of that: a child of the mark's template.</summary>
        public string m_cardTypeIcon = "";
        public int m_quility, m_initStarLv, m_monsterID, m_robId, m_sex;
        public int m_advLevel = 1;
        public float m_modelSize = 1;
        public List<string> m_cardvideoList = [];
        public CSkill? m_showSkill;
        public List<CCardSkill> m_skillList = [];

        /// <summary>Whether the hero can take his shape, as which mount, and from which star on.</summary>
        public int m_isTransformation, m_mountID, m_needStar;

        /// <summary>He is owned.</summary>
        public bool m_hasEnable;

        public int m_level, m_exp, m_levelUpExp;
        public ResItem? m_levelUpItem;

        public int m_starLevel = 1;

        /// <summary>The infusions done towards the next star, and how many it takes.</summary>
        public int m_starLevel_adv, m_starNum = 5;

        /// <summary>The price of the next star, or of summoning him. The second item pays as well as the first.</summary>
        public ResItem? m_starUpItem, m_starUpItem2;
        public int m_starUpItemNum, m_starUpItemNum2, m_starUpCoinNum;

        /// <summary>The price of an infusion.</summary>
        public ResItem? m_zhulingItem, m_zhulingItem2;
        public int m_zhulingItemNum, m_zhulingItemNum2, m_zhulingCoinNum;

        /// <summary>His awakenings so far, and all that he has.</summary>
        public int m_wakeUpSort, m_wakeUpCount;

        /// <summary>The infusions done towards the next awakening, and how many it takes.</summary>
        public int m_wakeUpInputTime, m_wakeUpMaxInputTime;
        public int m_curWakeUpNeedLevel;

        /// <summary>The price of the next step towards it.</summary>
        public List<CardWakeUseItem> m_wakeList = [];

        /// <summary>What stands for the first item of that price, in an infusion and in the awakening.</summary>
        public ResItem? m_wakeInputItem, m_wakeItem;
        public int m_wakeInputItemNum, m_wakeItemNum;

        public float m_attackAddRit = 1, m_fightCombat, m_attributeAddition, m_attackWakePropertyRatio;

        private int _combatValue;

        public CCard(
            int id, int starLevel, bool isSummond, int wakeSort, int wakeInputTime, int level, int exp, int _starLevel_adv,
            Dictionary<CardEquipPos, CardEquip>? dic_card_equip, Dictionary<CardRunePos, CardRune>? dic_card_rune, int leapSuccTime, int leapFailTime)
        {
            if (Tables.Find<CardState>(id) is not { } row)
            {
                if (id != 0)
                {
                    Log.Error($"[INVALID ID] {id}");
                }
                return;
            }
            m_level = level;
            if (Tables.Find<ResCardModel>(level) is not { } model)
            {
                return;
            }
            (m_dic_card_equip, m_dic_card_rune) = (dic_card_equip ?? [], dic_card_rune ?? []);
            ResetAttrs();
            m_id = id;
            m_hasEnable = isSummond;
            m_starLevel = isSummond ? starLevel : row.initStarLevel;
            m_starLevel_adv = _starLevel_adv;
            (m_levelUpItem, m_exp, m_levelUpExp) = (ItemOf(model.ItemId.ElementAtOrDefault(row.country - 1)), exp, model.exp);
            CopyColumns(row);
            if (StarRow(m_starLevel) is not { } star)
            {
                Log.Error($" card start miss: {id} {m_starLevel}");
                return;
            }
            (m_starNum, m_cardTypeIcon) = (star.starNum, s_typeIcons.ElementAtOrDefault(m_cardType) ?? "");
            GeneralGrowth growth = new(star, m_starLevel_adv, model, GeneralGrowth.FactorOf(Tables, row), InitWakeUp(wakeSort, wakeInputTime));
            InitBasicAttrs(growth);
            InitSkills(starLevel);
            m_showSkill = new(row.skillID, 0, 1);
            CaculateStarUpCost();
            if (star.starItem is [var material, var coins, ..])
            {
                (m_zhulingItem, m_zhulingItemNum, m_zhulingCoinNum) = (ItemOf(material.id), material.num, coins.num);
                (m_zhulingItem2, m_zhulingItemNum2) = (ItemOf(star.starItemotherid), star.starItemothernum);
            }
            m_fightCombat = m_attackAddRit = star.startattack * Constants.VALUE_RATIO;
            (m_attributeAddition, m_modelSize) = (star.attributeAddition * Constants.VALUE_RATIO, row.modlesize);
            (m_leapTime_Suc, m_leapTime_Fail) = (leapSuccTime, leapFailTime);
            _combatValue = growth.Power;
        }

        /// <summary>Somebody's general, without gear and runes.</summary>
        public CCard(CardInfo_one info)
            : this(info.id, info.star_level, true, info.jiang_type, info.jiang_adv, info.level, info.exp, info.star_adv, null, null, info.red_level,
                info.up_red_fail_count)
        {
        }

        public CCard(CCard card, SCCardLevelUpRsp rsp)
            : this(card, rsp.id, card.m_starLevel, card.m_starLevel_adv, card.m_wakeUpSort, card.m_wakeUpInputTime, rsp.level, rsp.exp) { }

        public CCard(CCard card, SCCardStarUpRsp rsp)
            : this(card, rsp.id, rsp.star_level, rsp.star_adv, card.m_wakeUpSort, card.m_wakeUpInputTime, card.m_level, card.m_exp) { }

        /// <summary>The general as he is after an awakening (true), or an infusion towards one.</summary>
        public CCard(CCard card, bool wakeORinput)
            : this(card, card.m_wakeUpSort + (wakeORinput ? 1 : 0), wakeORinput ? 0 : card.m_wakeUpInputTime + 1) { }

        internal CCard(CCard card, int wakeSort, int inputTime)
            : this(card, card.m_id, card.m_starLevel, card.m_starLevel_adv, wakeSort, inputTime, card.m_level, card.m_exp) { }

        private CCard(CCard old, int id, int star, int starAdv, int wakeSort, int inputTime, int level, int exp)
            : this(id, star, true, wakeSort, inputTime, level, exp, starAdv, old.m_dic_card_equip, old.m_dic_card_rune, old.m_leapTime_Suc, old.m_leapTime_Fail)
        {
        }

        public int m_combatValue => _combatValue + m_equip_combat_value + m_rune_combat_value;

        /// <summary>The infusions of the next awakening are done.</summary>
        public bool IsWakeDue => m_wakeUpInputTime == m_wakeUpMaxInputTime;

        /// <summary>Whether the next step towards a star may be paid with the second item.</summary>
        public bool MayUseOtherForStar => ConstantsData.CheckFunctionIsOn(ZhulingOrStar() ? OtherInfusionSwitch : OtherStarSwitch);

        public bool MayUseOtherForWake => ConstantsData.CheckFunctionIsOn(IsWakeDue ? OtherWakeSwitch : OtherWakeInfusionSwitch);

        /// <summary>The second item of the next step towards an awakening.</summary>
        public (ResItem? Item, int Count) OtherWakeCost => IsWakeDue ? (m_wakeItem, m_wakeItemNum) : (m_wakeInputItem, m_wakeInputItemNum);

        private static int Coins => Owned(ConstantsData.GetIntValue(EnumConstants.EC_CoinID));

        /// <summary>The price of the next step towards a star, in the first item or the second.</summary>
        public (ResItem? Item, int Count, int Coins) StarCost(bool isOther) => (ZhulingOrStar(), isOther) switch
        {
            (true, false) => (m_zhulingItem, m_zhulingItemNum, m_zhulingCoinNum),
            (true, true) => (m_zhulingItem2, m_zhulingItemNum2, m_zhulingCoinNum),
            (false, false) => (m_starUpItem, m_starUpItemNum, m_starUpCoinNum),
            (false, true) => (m_starUpItem2, m_starUpItemNum2, m_starUpCoinNum),
        };

        /// <summary>The player can pay for summoning him, or, if he is owned, for his next star.</summary>
        public bool CheckCanCall() => Holds(m_starUpItem, m_starUpItemNum) && PackSys.Instance.GetMoney() >= m_starUpCoinNum;

        public bool CheckHasQuest(bool checkEquip) => CheckCanCall();

        public bool CheckCanLevelUp() => m_level < PlayerLevel && m_levelUpItem is { attr: [var gain, ..] }
            && m_exp + ((long)Owned(m_levelUpItem.ID) * gain) >= m_levelUpExp;

        public bool CheckCanStarUp() => CanPayStar(isOther: false);

        public bool CheckOtherCanUp() => CanPayStar(isOther: true) && MayUseOtherForStar;

        /// <summary>True when an infusion comes next, false when the star does.</summary>
        public bool ZhulingOrStar() => m_starLevel_adv < m_starNum;

        public bool CheckCanWake() => CheckCanWakeOrInput() && CheckHaveEnoughResToWakeOrInput();

        public bool CheckCanWakeOrInput() => CheckWakeNextLevel() is >= 0 and var level && PlayerLevel >= level;

        public bool CheckHaveEnoughResToWakeOrInput() => m_wakeList.TrueForAll(cost => Owned(cost.id) >= cost.num);

        /// <summary>The hero's level that the next awakening needs; -1 when stars are missing or there is none.</summary>
        public int CheckWakeNextLevel() => m_starLevel < MaxStarNum || m_wakeUpSort >= m_wakeUpCount ? -1 : m_curWakeUpNeedLevel;

        public bool CheckOtherCanWake() => CheckCanWakeOrInput() && (m_wakeList.Count == 0 || Holds(OtherWakeCost.Item, OtherWakeCost.Count))
            && MayUseOtherForWake && m_wakeList.Skip(1).All(cost => Owned(cost.id) >= cost.num);

        public bool CheckIsWake() => m_wakeUpSort != 0;

        /// <summary>His name without the title of his awakening.</summary>
        public string SplitNameWithAwake()
        {
            var version = Version.Instance;
            var awakening = m_name.Split(
                version.CheckIsEuropeAndAmerica() || version.CheckIsVietnam() || version.CheckIsPersia() ? '-' : version.CheckIsThailand() ? '\uFF1A'
                    : '\u25AA')[0];
            // Our own names have no sign between the two.
            var plain = mResCardState?.name ?? "";
            return awakening.Length > plain.Length && awakening.EndsWith(plain, StringComparison.Ordinal) ? awakening[..^plain.Length] : awakening;
        }

        /// <summary>Appends the skills that he has, and to the second list each with the star or awakening that gave it.</summary>
        public List<int> GetSkillIds(List<int>? list = null, List<Vector3i>? m_openData = null)
        {
            list ??= [];
            for (var star = 1; star <= Math.Min(m_starLevel, SkillStars); star++)
            {
                foreach (var skill in StarRow(star)?.skill ?? [])
                {
                    list.Add(skill);
                    m_openData?.Add(new(skill, star, 0));
                }
            }
            for (var grade = 1; grade <= m_wakeUpSort; grade++)
            {
                if (WakeRow(m_id, grade) is { skill: not 0 } row)
                {
                    if (list.Remove(row.replaceSkill))
                    {
                        m_openData?.RemoveAll(open => open.x == row.replaceSkill);
                    }
                    list.Add(row.skill);
                    m_openData?.Add(new(row.skill, grade, 0));
                }
            }
            return list;
        }

        public void GetOpenSkill(List<int> list, List<Vector3i>? m_openData = null) => GetSkillIds(list, m_openData);

        /// <summary>Appends (skill, star, 0) and (skill, awakening, 1) for those still to come.</summary>
        public void GetUnOpenSkill(List<Vector3i> list)
        {
            list.AddRange(m_skillList.Where(skill => skill.m_openStarLv > m_starLevel).Select(skill => new Vector3i(skill.m_skill.ID, skill.m_openStarLv, 0)));
            for (var grade = m_wakeUpSort + 1; grade <= m_wakeUpCount; grade++)
            {
                if (WakeRow(m_id, grade) is { skill: not 0 } row)
                {
                    list.Add(new(row.skill, grade, 1));
                }
            }
        }

        /// <summary>The skill that the last step has opened and the one that it replaced; -1 for none.</summary>
        public void CalculateNewCardSkill(CCard oldCard, out int newSkill, out int oldSkill)
        {
            newSkill = oldSkill = -1;
            if (oldCard.m_starLevel < m_starLevel)
            {
                newSkill = StarRow(m_starLevel)?.skill.FirstOrDefault(id => Tables.Find<CardSkill>(id) != null, -1) ?? -1;
            }
            else if (oldCard.m_wakeUpSort < m_wakeUpSort && WakeRow(m_id, m_wakeUpSort) is { } row)
            {
                (newSkill, oldSkill) = (row.skill != 0 ? row.skill : -1, row.replaceSkill != 0 ? row.replaceSkill : -1);
            }
        }

        /// <summary>The share of his star's attributes that awakenings and their infusions add.</summary>
        public float CalculateWakeUpRatio(int id, int sort, int inputTime)
        {
            if (sort < 0 || (sort == 0 && m_starLevel != MaxStarNum))
            {
                return 0;
            }
            if (WakeRow(id, Math.Max(sort, 1)) == null)
            {
                Log.Error($"id = {id},sort={Math.Max(sort, 1)} not found in ResCardWakeUpList");
                return 0;
            }
            return GeneralGrowth.ShareOfAwakenings(grade => WakeRow(id, grade), sort, inputTime);
        }

        private static ResItem? ItemOf(int id) => Tables.Find<ResItem>(id);

        private static bool Holds(ResItem? item, int count) => item != null && Owned(item.ID) >= count;

        private bool CanPayStar(bool isOther) =>
            m_starLevel < MaxStarNum && StarCost(isOther) is var cost && Holds(cost.Item, cost.Count) && Coins >= cost.Coins;

        private CardStar? StarRow(int star) => Tables.Find<CardStar>(new CardStarID(m_id, star));

        private void CopyColumns(CardState row)
        {
            mResCardState = row;
            m_name = row.name;
            m_icon = row.icon;
            m_describ = row.describ;
            m_country = row.country;
            m_cardType = row.cardType;
            m_quility = row.quality;
            m_initStarLv = row.initStarLevel;
            m_monsterID = row.monsterID;
            m_robId = row.robID;
            m_sex = row.sex;
            m_mountID = row.mountid;
            m_isTransformation = row.trans;
            m_needStar = row.needStar;
            m_cardvideoList = row.cardaudio;
        }

        /// <returns>The share that they add.</returns>
        private float InitWakeUp(int wakeSort, int inputTime)
        {
            m_wakeUpCount = Tables.All<ResCardWakeUp>().Count(row => row.ID.card == m_id);
            (m_wakeUpSort, m_wakeUpInputTime) = (Math.Min(wakeSort, m_wakeUpCount), inputTime);
            m_name = WakeRow(m_id, m_wakeUpSort)?.name ?? m_name;
            if (WakeRow(m_id, Math.Min(m_wakeUpSort + 1, m_wakeUpCount)) is { } next)
            {
                (m_wakeInputItem, m_wakeInputItemNum) = (ItemOf(next.inputItemotherid), next.inputItemothernum);
                (m_wakeItem, m_wakeItemNum) = (ItemOf(next.wakeItemotherid), next.wakeItemothernum);
                (m_attackWakePropertyRatio, m_curWakeUpNeedLevel, m_wakeUpMaxInputTime) = (next.wakePropertyRatio * Constants.VALUE_RATIO, next.level,
                    next.wakeNum);
                m_wakeList = [.. IsWakeDue ? next.wakeItem : next.inputItem];
            }
            return CalculateWakeUpRatio(m_id, m_wakeUpSort, inputTime);
        }

        private void InitSkills(int starLevel)
        {
            foreach (var id in Enumerable.Range(1, MaxStarNum).SelectMany(star => StarRow(star)?.skill ?? []))
            {
                if (Tables.Find<CardSkill>(id) is { } skill)
                {
                    m_skillList.Add(new(skill, m_id, starLevel));
                }
                else
                {
                    Log.Error($"cardSkillId not in config : {id}");
                }
            }
        }

        private void CaculateStarUpCost()
        {
            if (!m_hasEnable && mResCardState!.cost is [var tokens, var fee, ..])
            {
                (m_starUpItem, m_starUpItemNum, m_starUpCoinNum) = (ItemOf(tokens.id), tokens.num, fee.num);
            }
            else if (m_hasEnable && StarRow(m_starLevel + 1) is { cost: [var material, var coins, ..] } next)
            {
                (m_starUpItem, m_starUpItemNum, m_starUpCoinNum) = (ItemOf(material.id), material.num, coins.num);
                (m_starUpItem2, m_starUpItemNum2) = (ItemOf(next.costotherid), next.costothernum);
            }
        }
    }

    /// <summary>A skill that a general has from so many stars on.</summary>
    [ScriptVisible]
    public sealed class CCardSkill
    {
        public readonly CardSkill m_skill;
        public readonly int m_openStarLv = 1;
        public readonly bool m_isOpen;

        public CCardSkill(CardSkill skill, int cardID, int starLevel)
        {
            m_skill = skill;
            if (Instance.m_cardSkillIDDic.TryGetValue(new(cardID, skill.ID), out var star))
            {
                (m_openStarLv, m_isOpen) = (star, starLevel >= star);
            }
        }
    }

    public readonly record struct CCardSkillID(int m_cardID, int m_skillID)
    {
        public override int GetHashCode() => m_skillID + (m_cardID * 1000);
    }
}
