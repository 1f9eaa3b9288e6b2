namespace Client;

/// <summary>An effect that a skill shows. Shots carry their hit with them.</summary>
public sealed class CFx : BaseEffectInfo
{
    /// <summary>Values of <see cref="m_position"/>; all others stay on the caster's model.</summary>
    public const int LeftBehind = 0, Follows = 2, OnBone = 3, OnTarget = 4, NearTarget = 5, WhereItHits = 6, Flies = 7, OnCamera = 9;

    public string m_fxName;

    /// <summary>Its place among the skill's effects.</summary>
    public readonly int m_fxIndex;

    /// <summary>Where it shows, and how it moves.</summary>
    public readonly int m_position;

    /// <summary>It comes again with each round of the animation.</summary>
    public readonly bool m_isRepeat;

    /// <summary>1 and 2: it ends with its first hit. 3: it outlives its caster.</summary>
    public int m_isDisappear;

    /// <summary>What it was cast with; by the time that it shows, its caster may do something else.</summary>
    public CSkill? m_skill;

    public readonly List<int> m_triggerBuffIdList;
    public bool m_isThroughResist;

    /// <summary>It lasts as long as the charge is held.</summary>
    public bool m_isChargeSkillFx;

    public readonly string m_boneName;
    public CAttackedInfo? m_hitAttack;

    /// <summary>What shows where it hits.</summary>
    public CFx? m_hitFx;

    /// <summary>Where it begins; zero for at the caster.</summary>
    public Vector3 m_origin;

    /// <summary>Whom it flies after.</summary>
    public SceneActor? m_target;

    public CFx(ResEffect row, int index, CAttackedInfo? hitAttack, int priority)
    {
        m_fxName = row.Type;
        m_fxIndex = index;
        m_time = CSkill.Window(row.Time);
        m_priority = priority;
        m_position = row.Position;
        m_boneName = row.BoneName;
        m_isRepeat = row.IsRepeat == 1;
        m_isDisappear = row.disappear;
        (m_triggerBuffIdList, m_isThroughResist, m_hitAttack) = (row.BuffId, row.IsThroughResist == 1, hitAttack);
    }

    public override int m_type => 1;

    public SkillMessageType m_skillMT
    {
        get;
        set
        {
            field = value;
            m_hitFx?.m_skillMT = value;
            m_hitAttack?.m_skillMT = value;
        }
    }

    public override CFx Clone()
    {
        var copy = (CFx)base.Clone();
        (copy.m_hitAttack, copy.m_hitFx) = (m_hitAttack?.Clone(), m_hitFx?.Clone());
        return copy;
    }
}
