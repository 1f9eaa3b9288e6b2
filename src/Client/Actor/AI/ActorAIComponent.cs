namespace Client;

/// <summary>The actor's own will: monsters, generals, and the hero who fights by himself.</summary>
[Pending]
public sealed class ActorAIComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    public bool IsAi => GetOwner().attributeComponent.AIType != AIAgentType.None;

    /// <summary>It acts by itself.</summary>
    public bool EnableAI => false;

    /// <summary>Whom the server lets the monster attack.</summary>
    public SceneActor? TargetByServ { get; set; }

    public float GetDistanceToTarget(bool needDirection) => 0;
}
