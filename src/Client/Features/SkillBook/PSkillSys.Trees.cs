namespace Client;

public partial class PSkillSys
{
    /// <summary>The skills of one series of weapons: three plans, each with a slot for every button of <see cref="index_to_key"/>.</summary>
    [ScriptVisible]
    public sealed partial class PSkillTree
    {
        public readonly int m_id;

        /// <summary>The tables know the series.</summary>
        public readonly bool m_available;

        /// <summary>The hero's levels from which it is shown, and can be had.</summary>
        public readonly int m_displayLevel = 999, m_UnlockLevel = 1;

        public readonly string m_name = "", m_nameIcon = "", m_weaponIcon = "", m_attackType = "", m_hardness = "";
        public readonly PPSkill[] m_skillList = NewPlan(), m_skillList2 = NewPlan(), m_skillList3 = NewPlan();

        /// <summary>The reward of the highest level that the series has reached.</summary>
        public int m_buffId = -1;

        /// <summary>Points on the way to its next level, and the length of that way.</summary>
        public int m_ownPointOfNextBuff = -1, m_needPointOfNextBuff = -1;

        /// <summary>Spent on the skills of the first plan.</summary>
        public int m_totalPoint;

        /// <summary>The plan last edited, and the one that counts in fights.</summary>
        public int m_way = 1, m_usingWay = 1;

        public PSkillTree(int series)
        {
            if (GetSkillWeaponSeries(series) is { } row)
            {
                m_id = series;
                m_available = true;
                m_displayLevel = row.DisplayLevel;
                m_UnlockLevel = row.UnlockLevel;
                m_name = row.WeaponName;
                m_nameIcon = row.skill_tittle;
                m_weaponIcon = row.skill_icon;
                m_attackType = row.text1;
                m_hardness = row.text2;
            }
        }

        /// <summary>Grows with the points spent.</summary>
        public int m_level { get; set; }

        public PPSkill[]? PlanOf(int plan) => plan switch { 1 => m_skillList, 2 => m_skillList2, 3 => m_skillList3, _ => null };

        public PPSkill[]? GetUsingSkillList() => PlanOf(m_usingWay);

        public void UpdateData()
        {
            SetTotalPoint();
            SetBuffID();
        }

        public void SetTotalPoint() => m_totalPoint = SkillsOf(m_skillList).Sum(skill => Enumerable.Range(1, Math.Max(skill.m_level, 0))
            .Sum(level => GetSkillLevelUpData(level)?.skill.ElementAtOrDefault(skill.m_index)?.costPoint ?? 0));

        public void SetBuffID()
        {
            m_level = 0;
            for (int level = 1, passed = 0; level <= HighestSeriesLevel && m_totalPoint != 0; level++)
            {
                if (GetSkillWeaponTypePointData(new() { id = m_id, level = level }) is not { } row)
                {
                    m_ownPointOfNextBuff = -1;
                    return;
                }
                m_level = level;
                if (m_totalPoint < row.needpoints)
                {
                    (m_ownPointOfNextBuff, m_needPointOfNextBuff) = (m_totalPoint - passed, row.needpoints - passed);
                    return;
                }
                (m_buffId, passed) = (row.rewardbuff, row.needpoints);
            }
        }

        private static PPSkill[] NewPlan() => Array.ConvertAll(index_to_key, _ => new PPSkill());
    }

    /// <summary>A slot of a plan.</summary>
    public sealed class PPSkill
    {
        public PSkill? data { get; set; }
    }

    /// <summary>A skill in a slot.</summary>
    public sealed class PSkill
    {
        /// <summary>The number of the skill, without its advance.</summary>
        public readonly int m_id;

        public readonly int m_index;

        /// <summary>Its button, and the key under which the combos list it.</summary>
        public readonly string m_key = "", m_skillKey = "";

        public readonly string m_icon = "", m_name = "";

        /// <summary>The cost of the skill's next level.</summary>
        public readonly cost m_cost;

        public PSkill(int id, int level, int index, int adv)
        {
            (m_id, m_level, m_adv) = (id, level, adv);
            if (TableLoader.Instance.Find<ResSkill>(id) is not { } row)
            {
                Log.Error($"skill id error {id}");
                return;
            }
            var now = level == 0 ? 1 : level;
            if (index is not (7 or 8) && now < Instance.skill_max_level && GetSkillLevelUpData(now + 1)?.skill.ElementAtOrDefault(index) is { } next)
            {
                m_cost = new(next.costPoint, next.costMoney);
            }
            m_index = index;
            m_key = index_to_key.ElementAtOrDefault(index) ?? "";
            m_icon = row.SkillIcon;
            m_name = row.Name;
            m_skillKey = row.key;
        }

        /// <summary>0 until it is learnt.</summary>
        public int m_level { get; set; }

        public int m_adv { get; set; }

        public readonly record struct cost(int point, int money);
    }
}
