namespace Client;

/// <summary>Lets a creature fight as heroes do, with a skill book and chains of its own.</summary>
public sealed class MonsterComboSkill : Component
{
    public CMonsterComboMgr m_comboMgr { get; } = new();

    public PMonsterSkillSys m_skillMgr { get; } = new();

    public void Init(List<SkillInfo> skills, PlayerData? playerData)
    {
        m_skillMgr.InitPSkill(skills, false, playerData);
        m_comboMgr.m_skillMgr = m_skillMgr;
    }
}
