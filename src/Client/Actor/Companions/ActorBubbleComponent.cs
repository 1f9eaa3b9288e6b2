namespace Client;

/// <summary>What an actor says in bubbles over its head.</summary>
[Pending]
public sealed class ActorBubbleComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;
}
