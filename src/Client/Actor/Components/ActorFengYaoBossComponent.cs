namespace Client;

/// <summary>A wild boss whose kill belongs to one player.</summary>
[Pending]
public sealed class ActorFengYaoBossComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;
}
