namespace Client;

/// <summary>Which of the hero's outfits.</summary>
public enum WeaponSwapType
{
    Normal = 0,
}
