namespace Client;

/// <summary>The player is in the main city, or on another map that an area server runs.</summary>
[Pending]
public sealed class MainCityState : BaseGameState
{
    public override EGameStateType GetStateType() => EGameStateType.MainCityState;

    /// <summary>All start data must be asked for again.</summary>
    public void ResetNetData() { }

    /// <summary>Asks the server for all that the city shows.</summary>
    public void LoadMainCityData() { }
}
