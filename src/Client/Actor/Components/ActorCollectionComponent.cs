namespace Client;

/// <summary>Something to gather from.</summary>
[Pending]
public sealed class ActorCollectionComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;
}
