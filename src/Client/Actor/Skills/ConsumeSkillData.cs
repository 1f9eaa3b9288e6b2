namespace Client;

/// <summary>The stored charges of a skill, as the skill bar draws them.</summary>
public sealed class ConsumeSkillData
{
    public int m_weaponType = -1, m_weaponSet = -1;
    public string m_skillKey = "";

    /// <summary>The widgets that show them.</summary>
    public string m_uiButtonRoot = "", m_uiButtonConver = "", m_energyBtn = "";

    public Vector2 m_consumenVector2;

    public ConsumeSkillData(CCombo? combo, int weaponType, int weaponSet, string skillKey)
    {
        if (combo?.m_skill is not { } skill)
        {
            return;
        }
        m_consumeValue = skill.m_consumeValue;
        m_recoverySpeed = m_consumeValue / (skill.m_coolDownTime * GameRoot.ms_gameFPS);
        m_currentConsumeTime = m_totalConsumeTime = (int)(skill.m_consumeTotalValue / m_consumeValue);
        (m_weaponType, m_weaponSet, m_skillKey) = (weaponType, weaponSet, skillKey);
    }

    public float m_consumeValue { get; set; } = 1;

    /// <summary>Energy that comes back in a frame.</summary>
    public float m_recoverySpeed { get; set; }

    public float m_recoveryValue { get; set; }

    /// <summary>How many casts fit in, and how many are left.</summary>
    public int m_totalConsumeTime { get; set; }

    public int m_currentConsumeTime { get; set; }
}
