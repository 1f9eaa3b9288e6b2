namespace Client;

/// <summary>What the player does himself, as opposed to what the game does for him.</summary>
public enum PlayerManualOperation
{
    Move = 0,
    Cast = 1,
    Count = 2,
}
