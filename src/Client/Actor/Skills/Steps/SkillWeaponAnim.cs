namespace Client;

/// <summary>The moving parts of the weapon play a state.</summary>
public sealed class SkillWeaponAnim(string animName, float time, bool isChargeSkill, int priority) : BaseEffectInfo(time, 0, priority)
{
    public readonly string m_animName = animName;

    /// <summary>The weapon moves again with each round of the caster's animation.</summary>
    public bool m_isRepeat;

    public bool m_isChargeSkill = isChargeSkill;

    public override int m_type => 14;
}
