namespace Client;

/// <summary>What townspeople offer.</summary>
public enum NpcFuncType
{
    /// <summary>The window of a function of the game.</summary>
    Feature = 0,

    Travel = 1,
    ContestBoss = 2,
    SignUpWeaponKing = 3,
    LeaveBattle = 4,
    Propose = 5,
    WeddingParade = 6,
    Divorce = 7,
}
