namespace Client;

/// <summary>The kinds of effects that a crowded scene may have to do without.</summary>
public enum FXPlayType
{
    None = 0,
    SelfAttackEffect = 1,
    SelfHurtEffect = 2,
    HitFireEffect = 3,
    HitWhiteEffect = 4,
    SelfCarryEffect = 5,
    OtherCarryEffect = 6,
}
