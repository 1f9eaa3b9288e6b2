namespace Client;

/// <summary>How a hit moves whom it strikes.</summary>
public enum HitType
{
    HT_None = 0,
    HT_ShowAttackedAnim = 1,
    HT_BeatBack = 2,
    HT_BeatDown = 3,
    HT_BeatFloating = 4,
    HT_Adsorption = 5,
    HT_Rotate = 6,
    HT_RotateMoveDown = 7,
    HT_BossBeatBack = 8,
    HT_BossBeatFloating = 9,
    HT_AdsorptionTime = 10,
    HT_AdsorptionEffectTime = 11,
    HT_NewAdsorption = 12,
}
