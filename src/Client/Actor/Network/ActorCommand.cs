namespace Client;

/// <summary>One concern of an actor's traffic with the area server. Handlers are registered in <see cref="Initialize"/>.</summary>
public abstract class ActorCommand
{
    public ActorCommandComponent m_ActorCommandComponent { get; internal set; } = null!;

    protected SceneActor Owner => (SceneActor)m_ActorCommandComponent.GetBaseOwner();

    public virtual void Initialize() { }

    public virtual void OnActorInst() { }

    public virtual void OnActorUnInst() { }

    public virtual void OnActorInSight() { }

    public virtual void OnActorOutSight() { }

    public virtual void UnInitialize() { }

    public virtual void Update(float deltaTime) { }

    /// <summary>The server describes the actor anew, as after a lost connection.</summary>
    public virtual void OnDescribedAnew() { }
}
