namespace Client;

/// <summary>A skill that a race's props have charged.</summary>
public sealed class PropSkillData(int pos, int skillBuffID, int num)
{
    /// <summary>The slot that it got at first.</summary>
    public readonly int m_pos = pos;

    public readonly int m_skillBuffID = skillBuffID;

    /// <summary>The prop's charges, without the one that is running.</summary>
    public int m_ownNum = num;

    /// <summary>Seconds left of the running charge.</summary>
    public float m_workTime;

    public void Activate(float workTime) => (m_workTime, m_ownNum) = (workTime, m_ownNum - 1);
}
