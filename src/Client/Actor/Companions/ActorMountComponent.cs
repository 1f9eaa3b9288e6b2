namespace Client;

/// <summary>The mount under a player.</summary>
[Pending]
public sealed class ActorMountComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    public bool IsRide => false;

    public void ResgisterChangeMountEvent() { }
}
