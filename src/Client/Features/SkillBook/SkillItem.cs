namespace Client;

/// <summary>A skill in the list of the skill window.</summary>
public sealed class SkillItem
{
    public string m_strIcon = "";
    public SkillInfo? m_SkillInfo;
    public int m_Index;
    public SkillDetail? m_SkillDetail;
    public bool m_bIfClicked, m_bIfAniUp;
    public bool m_bIfEquip = true, m_bIsLock = true;
}
