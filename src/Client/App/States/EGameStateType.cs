namespace Client;

/// <summary>The top-level states of the game; exactly one is current.</summary>
public enum EGameStateType
{
    StateNone = 0,
    LoginState = 1,

    /// <summary>A single-player level.</summary>
    GameState = 2,

    LoadingState = 3,

    /// <summary>The main city and every other map that an area server runs.</summary>
    MainCityState = 4,

    CreateCharacterState = 5,
    GuildTerritoryState = 6,
}
