namespace Client;

/// <summary>The window of the skill book.</summary>
[Pending]
public static class NewSkillDetailWindow
{
    /// <summary>The series that it opens with; 0 for the weapon in hand.</summary>
    public static int m_WeaponSkillType { get; private set; }

    public static void SetWeaponSkillType(int type) => m_WeaponSkillType = type;
}
