namespace Client;

/// <summary>A hit of a skill. Whoever it strikes gets a copy that also says from where.</summary>
public sealed class CAttackedInfo : BaseEffectInfo
{
    /// <summary>The row of its damage.</summary>
    public readonly int m_attackedInfoid;

    public readonly CDamageInfo m_attInfo;

    /// <summary>The level of the skill.</summary>
    public int m_stepLevel;

    /// <summary>Its place among the skill's hits.</summary>
    public readonly int m_DamageIndex;

    /// <summary>Where the attacker looks to.</summary>
    public Vector3 m_attackDir;

    /// <summary>Degrees between the way from the attacker and where the defender looks to.</summary>
    public float m_attackAngle;

    /// <summary>The way by which a pull would move the defender.</summary>
    public Vector3 m_adsorptionDir;

    public Vector3 m_attaskPos;
    public ActorAttributeComponent? m_attacker;

    /// <summary>Whom the blow has struck; nobody is struck twice.</summary>
    public List<ActorViewComponent> m_DefenserCreatureDataList = [];

    /// <summary>How many times the blow falls back to back; 0 for once.</summary>
    public readonly int m_repeatTime;

    public int m_skillId;
    public SkillMessageType m_skillMT;
    public bool m_isChargeSkillDamage;
    public float m_chargeSkillDamagePercent = 1;
    public Vector3 m_dirFromAttToDefenser;

    /// <summary>Skill, hit and repetition, joined by "_".</summary>
    public string m_key = "";

    public ActorViewComponent? m_rotationTrans;

    /// <summary>How often the shot that carries it has jumped on, whom its kin are after, and what is left of its strength.</summary>
    public int m_splitSerial;

    public List<long> m_targetedCreatures = [];
    public float m_damageAttenuation = 1;

    /// <summary>Where a shot has burst; zero before.</summary>
    public Vector3 m_FxShowPosition;

    public CAttackedInfo(int id, List<int> time, int level, int stepLevel, int index, int repeatTime, int priority, int skillId)
    {
        m_attackedInfoid = id;
        m_attInfo = new(id, level);
        m_time = CSkill.Window(time);
        m_priority = priority;
        m_stepLevel = stepLevel;
        m_DamageIndex = index;
        m_repeatTime = repeatTime;
        m_skillId = skillId;
    }

    public override int m_type => 0;

    public DamageJudgmentType Scope => (DamageJudgmentType)m_attInfo.m_damageScopeType;

    /// <summary>It has struck nobody and never jumped.</summary>
    public override CAttackedInfo Clone()
    {
        var copy = (CAttackedInfo)base.Clone();
        (copy.m_DefenserCreatureDataList, copy.m_targetedCreatures) = ([], []);
        (copy.m_splitSerial, copy.m_damageAttenuation, copy.m_rotationTrans) = (0, 1, null);
        return copy;
    }
}
