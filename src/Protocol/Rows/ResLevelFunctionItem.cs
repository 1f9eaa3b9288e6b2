namespace tarvo_resource;

/// <summary>What a level makes of one fighter's lead over another. Both ends reckon blows by it; each answer is a share between -1 and 1.</summary>
public partial class ResLevelFunctionItem
{
    /// <summary>What hitting over dodging adds to the chance to meet somebody of this level.</summary>
    public float HitShare(float lead) => Share(lead, Math.Abs(lead) + dodge2 + (dodge1 * ID));

    /// <summary>The chance of somebody of this level to strike a critical blow.</summary>
    public float CritShare(float lead) => Share(lead, crit2 + Math.Max(0, lead) + (crit1 * ID));

    /// <summary>What armour takes of a blow at somebody of this level.</summary>
    public float ArmourShare(float armour) => Share(armour, defense3 + Math.Max(0, armour) + (ID * (defense2 + (defense1 * ID))));

    /// <summary>What strength over toughness adds to a hero's blow at a hero of this level.</summary>
    public float StrengthShare(float lead, float perLevel, float offset) => Share(lead, offset + Math.Abs(lead) + (perLevel * ID));

    public static float Share(float part, float whole) => whole == 0 ? 0 : part / whole;
}
