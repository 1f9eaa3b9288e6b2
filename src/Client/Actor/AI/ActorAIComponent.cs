namespace Client;

/// <summary>The actor's own will: monsters, generals, and the hero who fights by himself.</summary>
[Pending]
public sealed partial class ActorAIComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    public bool IsAi => GetOwner().attributeComponent.AIType != AIAgentType.None;

    /// <summary>It acts by itself.</summary>
    public bool EnableAI => false;

    public BaseActorAIAgent? AiAgent => null;

    private bool m_isThinking => false;

    public override void Initialize() => InitializeTargets();

    public static void PreloadAITree(string name) { }
}
