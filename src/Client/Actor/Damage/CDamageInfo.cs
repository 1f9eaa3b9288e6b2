namespace Client;

/// <summary>A row of the damage table in metres and seconds: the shape of a hit, its strength, and how those whom it strikes take it.</summary>
public sealed class CDamageInfo
{
    /// <summary>0 when there is no such row.</summary>
    public readonly int m_damageID;

    public readonly string m_hitFx = "";
    public readonly List<string> m_hitSounds = [];
    public readonly int m_formulaID;

    /// <summary>0 physical, 1 magic; else both.</summary>
    public readonly int m_type;

    /// <summary>By the defender's size and state.</summary>
    public readonly CHard m_smallHard = new(), m_middleHard = new(), m_largeHard = new(), m_collapseHard = new(),
        m_collapseBossFloatingHard = new(), m_floatingHard = new(), m_PVPHard = new();

    /// <summary>A <see cref="DamageJudgmentType"/>.</summary>
    public readonly int m_damageScopeType;

    /// <summary>Seconds for which the attacker's animation holds.</summary>
    public readonly float mPauseFrameTime;

    public readonly bool m_backAttack;
    public readonly List<TriggerBuff> mTriggerBuffList = [];

    /// <param name="id">The row.</param>
    /// <param name="level">How often the skill was advanced.</param>
    public CDamageInfo(int id, int level)
    {
        if (TableLoader.Instance.Find<ResDamage>(id) is not { } row)
        {
            return;
        }
        if (row.param is not [{ coef.Count: >= 2 } factor, { coef.Count: >= 2 } basic, ..])
        {
            Log.Error($"The damage {id} needs two params of two coefficients each.");
            return;
        }
        var ratio = Constants.VALUE_RATIO;
        m_damageID = id;
        m_hitFx = row.Effect;
        m_formulaID = row.Formula;
        m_type = row.type;
        m_skillLevel = level;
        m_hitSounds.AddRange(row.Sound.Where(sound => sound.Length > 0));
        (m_damageCoef, m_basicDamage, m_skillLevelCoef) = (Reckon(factor), (int)Reckon(basic), basic.coef[0] * ratio);
        (m_skillElememtFixedCoef, m_skillElememtCoefFactor) = (row.elementvalue * ratio, row.elementcoef * ratio);
        (m_PABodyDamage, m_backAttack, mPauseFrameTime) = (row.PABodyDamage, row.Backbreaker == 1, row.pausetime * ratio);
        m_smallHard = new(row.small);
        m_middleHard = new(row.middle);
        m_largeHard = new(row.large);
        m_PVPHard = new(row.PVP);
        (m_collapseHard, m_collapseBossFloatingHard, m_floatingHard) = (new(row.collapse), new(row.collapseBossFloating), new(row.floating));
        mTriggerBuffList.AddRange(from buff in row.Buff where buff.id != 0 select new TriggerBuff(buff.id, buff.maxNum));
        var isLength = (DamageJudgmentType)row.DamageScopeType is DamageJudgmentType.DJT_Circle or DamageJudgmentType.DJT_Rectangle;
        (m_damageScopeType, m_damageScopeParam1) = (row.DamageScopeType, row.DamageScopeParam1 * ratio);
        (m_damageScopeParam2, m_damageScopeParam3) = (row.DamageScopeParam2 * (isLength ? ratio : 1), row.DamageScopeParam3);
        (m_damageScopeParam4, m_damageScopeParam5, m_damageScopeParam6) = (row.DamageScopeParam4, row.DamageScopeParam5, row.DamageScopeParam6);

        float Reckon(ResDamageCoef by) => TarvoTools.CalculateByFormulaID(by.formula, level, by.coef[0] * ratio, by.coef[1] * ratio);
    }

    public int m_basicDamage { get; set; }

    public float m_damageCoef { get; set; }

    /// <summary>What it takes from a boss's body value.</summary>
    public float m_PABodyDamage { get; set; }

    public int m_skillLevel { get; set; }

    public float m_skillLevelCoef { get; set; }

    public float m_skillElememtFixedCoef { get; set; }

    public float m_skillElememtCoefFactor { get; set; }

    /// <summary>Radius, width or range.</summary>
    public float m_damageScopeParam1 { get; set; }

    /// <summary>How far ahead a circle lies, the opening of a sector in degrees, a length, or the cone of a jumping shot in radians.</summary>
    public float m_damageScopeParam2 { get; set; }

    /// <summary>How often a shot jumps on.</summary>
    public float m_damageScopeParam3 { get; set; }

    /// <summary>Into how many it splits each time.</summary>
    public float m_damageScopeParam4 { get; set; }

    /// <summary>The thousandths of its strength that these keep.</summary>
    public float m_damageScopeParam5 { get; set; }

    public float m_damageScopeParam6 { get; set; }

    /// <summary>How a defender takes the hit.</summary>
    public sealed class CHard(ResHardRelatedShape? resHard = null)
    {
        /// <summary>A <see cref="HitType"/>.</summary>
        public readonly int m_hardType = resHard?.HardType ?? 0;

        /// <summary>How far he is thrown back, how fast up, and the speed of his animation.</summary>
        public readonly float m_hardValue = (resHard?.HardValue ?? 0) * Constants.VALUE_RATIO,
            m_hardYSpeed = (resHard?.HardYSpeed ?? 0) * Constants.VALUE_RATIO, m_hardRSpeed = (resHard?.HardRSpeed ?? 0) * Constants.VALUE_RATIO;
    }

    /// <summary>A buff that the hit brings, and how often within a short while.</summary>
    public sealed record TriggerBuff(int m_id, int m_maxNum);
}
