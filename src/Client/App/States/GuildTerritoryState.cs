namespace Client;

/// <summary>Not used: a guild's land is entered as <see cref="MainCityState"/>.</summary>
public sealed class GuildTerritoryState : SceneBaseState
{
    public override EGameStateType GetStateType() => EGameStateType.GuildTerritoryState;

    public override void GameUpdate() => m_hasInitUI = true;
}
