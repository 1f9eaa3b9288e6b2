namespace Client;

/// <summary>A monster casts a skill.</summary>
public sealed class BuffEffectSkill(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        if (m_resBuff.effectskill > 0)
        {
            Subject.SendStateEvent(new MonsterSkillEvent { m_skill = new(m_resBuff.effectskill, 0, 1) });
        }
    }
}
