namespace Client;

/// <summary>What a bond or an awakening raises.</summary>
public enum CardRelationProperty
{
    HP,
    Attack,
    PhysicDefend,
    MagicDefend,
    Hit,
    Dodge,
    Crit,
    HP_Add_Ratio,
    Anger_Add_Ratio,
    Attack_Add_Ratio,
    PhysicDefend_Add_Ratio,
    MagicDefend_Add_Ratio,
    Hit_Add_Ratio,
    Dodge_Add_Ratio,
    Crit_Add_Ratio,
}
