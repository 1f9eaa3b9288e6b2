namespace Client;

/// <summary>What a click on the actor does.</summary>
[Pending]
public sealed class ActorClickComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;
}
