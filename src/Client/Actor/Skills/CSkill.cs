namespace Client;

/// <summary>A skill at some level, with its steps.</summary>
[Pending]
public class CSkill(int id, int level, int stepLevel)
{
    public int m_ID { get; } = id;

    public int m_level { get; } = level;

    public int m_stepLevel { get; } = stepLevel;

    /// <summary>A monster casts it.</summary>
    public bool m_isMonsterSkill { get; set; }
}
