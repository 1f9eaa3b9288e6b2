namespace Client;

/// <summary>One step of a chain: the button and the weapon that cast it, its skill, and the step that follows.</summary>
public sealed class CCombo
{
    /// <summary>Values of <see cref="m_iscleanKey"/>: the chain goes on by itself; other buttons may cut in.</summary>
    public const int RunsOn = 0, WaitsForKey = 1;

    private static readonly ResComboID m_tempId = new();

    public readonly int m_id, m_comboIndex, m_skillID;

    /// <summary>The series of weapons; 0 for any.</summary>
    public readonly int m_weaponID;

    /// <summary>A <see cref="SkillKey"/>.</summary>
    public readonly string m_triggerKey = "";

    public readonly bool m_isRoot;
    public readonly int m_priority;
    public readonly int m_nextAttackIndex;
    public CCombo? m_nextAttack;

    /// <summary>How often the skill must have been advanced.</summary>
    public readonly int m_triggerSkillLevel;

    /// <summary>How near and how far the target may be; zero for anywhere.</summary>
    public readonly Vector2 m_conditonValue;

    /// <summary>Seconds for the rest of the chain.</summary>
    public readonly float m_totalTime;

    public readonly int m_iscleanKey = -1;
    public readonly int m_isHideWeapon;
    public readonly bool m_isBuff;
    public readonly SkillMessageType m_skillMT;
    public int m_level;

    /// <summary>Builds the step and the rest of its chain. An unknown one has no skill.</summary>
    /// <param name="id">The chain.</param>
    /// <param name="comboIndex">The step.</param>
    /// <param name="currentSkillLevel">How often the skill was advanced.</param>
    /// <param name="skillStepLevel">Its level.</param>
    public CCombo(int id, int comboIndex, int currentSkillLevel, int skillStepLevel)
    {
        if (Find(id, comboIndex) is not { } row)
        {
            return;
        }
        m_id = id;
        m_comboIndex = comboIndex;
        m_skillID = row.SkillID;
        m_triggerKey = row.Key;
        m_skillMT = row.Key.StartsWith(SkillKey.ShenqiAttackHead, StringComparison.Ordinal) ? SkillMessageType.FabaoAttack : default;
        m_skill = new(m_skillID, currentSkillLevel, skillStepLevel) { m_skillMT = m_skillMT };
        m_weaponID = row.NeedWeapon;
        m_isRoot = row.Begin == 1;
        m_priority = row.Priority;
        m_triggerSkillLevel = row.SkillLevel;
        (m_nextAttackIndex, m_totalTime, m_level) = (row.NextSkill, m_skill.m_hardTime.Y, skillStepLevel);
        (m_iscleanKey, m_isHideWeapon, m_isBuff) = (row.Iscleankey, row.IsHideWeapon, row.isbuff == 0);
        m_conditonValue = row.Conditon is [var near, var far] ? new Vector2(near, far) * Constants.VALUE_RATIO : default;
        if (m_nextAttackIndex == 0 || Find(id, m_nextAttackIndex) is not { } next || currentSkillLevel < next.SkillLevel)
        {
            return;
        }
        m_nextAttack = new(id, m_nextAttackIndex, currentSkillLevel, skillStepLevel);
        m_totalTime += m_nextAttack.m_totalTime;
        for (var later = m_nextAttack; later != null && IsCurChargeSkill; later = later.m_nextAttack)
        {
            later.m_skill!.m_isChargeSkillDamage = true;
        }
    }

    public CSkill? m_skill { get; }

    /// <summary>It is the stage in which the button is held, or leads into it.</summary>
    public bool IsChargeSkill => IsCurChargeSkill || m_nextAttack is { IsCurChargeSkill: true };

    public bool IsCurChargeSkill => m_skill is { m_chargeSkillType: true };

    private static ResCombo? Find(int id, int comboIndex)
    {
        (m_tempId.ID, m_tempId.ComboID) = (id, comboIndex);
        return TableLoader.Instance.Find<ResCombo>(m_tempId);
    }
}
