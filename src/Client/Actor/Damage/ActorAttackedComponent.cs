namespace Client;

/// <summary>Takes hits: reckons, applies and reports their damage.</summary>
[Pending]
public sealed class ActorAttackedComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;
}
