namespace Client;

/// <summary>What the area of a buff lies around.</summary>
public enum EnumCenterType
{
    ECT_FromCreature = 0,
    ECT_EffectCenter = 1,
}
