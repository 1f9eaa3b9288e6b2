namespace Client;

/// <summary>The generals, pets and summoned monsters that follow an actor.</summary>
[Pending]
public sealed class ActorFollowerComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    public SceneActor? petActor => null;
}
