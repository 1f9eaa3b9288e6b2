namespace Client;

/// <summary>Runs a level that the player plays alone.</summary>
[Pending]
public sealed class SceneSinglePlayerComponent : SceneBaseMonsterComponent
{
    public override void Enter() => m_loadProgress = 1;
}
