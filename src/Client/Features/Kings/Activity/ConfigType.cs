namespace WeaponKingActivity;

/// <summary>What the tournament is fought for.</summary>
public enum ConfigType
{
    None = 0,
    WeaponKing = 1,
    MarriageContest = 2,
    Count = 3,
}
