namespace Client;

/// <summary>Which of the hero's outfits.</summary>
public enum WeaponSwapType
{
    Normal = 0,
    InBattle = 1,
    PVP = 2,
    ArenaDefence = 3,
}
