namespace Client;

/// <summary>What an actor says in bubbles over its head.</summary>
[Pending]
public sealed class ActorBubbleComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    /// <summary>It speaks again and again.</summary>
    public bool bubbleAllTime { get; set; }

    public void ShowBubble(SceneActor actor, BubbleMsg message) { }
}
