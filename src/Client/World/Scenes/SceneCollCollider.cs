namespace Client;

/// <summary>The volume around something to gather from.</summary>
[Pending]
public sealed class SceneCollCollider : Component
{
    public void SetInfo(ActorController actorController) { }
}
