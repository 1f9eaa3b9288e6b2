namespace Client;

/// <summary>Where a buff comes from.</summary>
public enum BuffCauseType
{
    None = 0,
    Skill = 1,
    Card = 2,
    Pet = 3,
    Equip = 4,
    Suit = 5,
    Avatar_Wing = 6,
    Phalanx = 7,
    PetPhalanx = 8,
    Damage = 9,
    LegendWeapon = 10,
    Other = 11,
}
