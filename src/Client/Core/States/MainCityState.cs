namespace Client;

/// <summary>The player is in the main city, or on another map that an area server runs.</summary>
[Pending]
public sealed class MainCityState : BaseGameState
{
    public override EGameStateType GetStateType() => EGameStateType.MainCityState;
}
