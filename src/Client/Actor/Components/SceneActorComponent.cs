namespace Client;

/// <summary>A component that needs the whole of its actor.</summary>
public abstract class SceneActorComponent : ActorComponent
{
    public SceneActor GetOwner() => (SceneActor)GetBaseOwner();
}
