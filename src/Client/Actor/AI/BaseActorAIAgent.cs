namespace Client;

/// <summary>Decides what an actor does by itself.</summary>
[Pending]
public abstract class BaseActorAIAgent
{
    public bool Running => false;

    /// <summary>Which of two enemies it would rather attack; null for the nearer.</summary>
    public Comparison<SceneActor>? TargetPriority => null;

    public SceneActor? GetAITarget() => null;
}
