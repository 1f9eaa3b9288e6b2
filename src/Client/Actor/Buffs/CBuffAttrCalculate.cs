namespace Client;

/// <summary>Sums up what buffs give.</summary>
[Pending]
public static class CBuffAttrCalculate
{
    /// <summary>Rates are shares: 0.05 is five in a hundred.</summary>
    public sealed class CBuffAttrTable
    {
        public double m_maxHP;
        public float m_attack, m_defense, m_magicDefense, m_crit, m_hit, m_dodge;
        public float m_attackerDamagedAddRate, m_attackedDamagedAddRate, m_physicAttackerAddRate, m_magicAttackerAddRate, m_defenseRate, m_magicDefenseRate;
        public float m_dodgeRate, m_hitRate, m_critRate, m_maxHPRate, m_moveSpeedRate, m_hurtSuperArmorRate;
    }
}
