namespace Client;

/// <summary>A row of the buff table in seconds and shares: all that is known of a buff before somebody carries it.</summary>
public class CBuff
{
    public readonly List<float> m_buffEffectMiscValue;
    public readonly List<BuffParticle> m_buffParticleList;
    public readonly CBuffArea m_buffArea;

    /// <summary>An unknown one is empty.</summary>
    public CBuff(int id)
        : this(TableLoader.Instance.Find<ResBuff>(id) ?? new()) { }

    public CBuff(ResBuff row)
    {
        m_resBuff = row;
        m_duration = row.duration == -1 ? float.PositiveInfinity : row.duration * Constants.TIME_RATIO;
        m_effectTarget = row.effecttarget;
        m_buffArea = new(row.area?.centerType ?? 0, row.area?.type ?? 0, row.area?.attr);
        var ratio = IsFixed || Kind == BuffEffectType.BET_TriggerBuff ? 1 : Constants.VALUE_RATIO;
        m_buffEffectMiscValue = row.effectmiscValue.ConvertAll(value => value * ratio);
        m_buffParticleList = [.. from fx in row.fx where fx.name.Length > 0 select new BuffParticle(fx)];
        mConditions = row.condition.FindAll(condition => condition.type != 0);
    }

    public ResBuff m_resBuff { get; }

    /// <summary>Infinite for one that never ends.</summary>
    public float m_duration { get; set; }

    /// <summary>A <see cref="BuffTargetType"/>.</summary>
    public int m_effectTarget { get; set; }

    public List<ResBuffCondition> mConditions { get; set; }

    public int m_skillLevel { get; set; } = 1;

    public bool m_initSuccess => m_id != 0;

    public int m_id => m_resBuff.ID;

    public string m_name => m_resBuff.name;

    public BuffEffectType Kind => (BuffEffectType)m_effectType;

    public int m_effectType => m_resBuff.effecttype;

    public int m_effectId => m_resBuff.effectid;

    public int m_type => m_resBuff.bufftype;

    /// <summary>1 for a debuff.</summary>
    public int m_buffkind => m_resBuff.buffkind;

    /// <summary>Its values are amounts, not shares.</summary>
    public bool IsFixed => m_resBuff.effectvalueType == (int)BuffValueType.FixedValue;

    public float m_effectRate => m_resBuff.effectrate / 1000f;

    public float m_intervalTime => m_resBuff.intervalTime * Constants.TIME_RATIO;

    public float m_delayTime => m_resBuff.delayTime * Constants.TIME_RATIO;

    public float m_effectStartTime => m_resBuff.effectStartTime * Constants.TIME_RATIO;

    public float m_cooldown => m_resBuff.cooldown * Constants.TIME_RATIO;

    public bool m_isShopBuff => m_resBuff.if_inshop == 1;

    /// <summary>The hero may start it by himself on a shared map.</summary>
    public bool m_isshow => m_resBuff.isshow == 1;

    public bool m_buffIcoIsvisible => m_resBuff.isvisible != 0;

    public string m_buffico => m_resBuff.buffico;

    public string m_detailTitle => m_resBuff.detailTitle;

    public string m_detailText => m_resBuff.detailText;

    public string m_tipTitle => m_resBuff.tipTitle;

    public string m_SkillPrompt => m_resBuff.skillPrompt;

    public string m_BuffPrompt => m_resBuff.buffPrompt;

    public string m_MonsterIcon => m_resBuff.monsterIcon;

    /// <summary>One of its values; 0 beyond the last.</summary>
    public float Misc(int index) => index < m_buffEffectMiscValue.Count ? m_buffEffectMiscValue[index] : 0;
}
